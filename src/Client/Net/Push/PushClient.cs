using System;
using System.Collections.Generic;
using Core;
using MobuCore;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Mobu;

/// <summary>What the push service sends: how the subscription stands, or a message.</summary>
public sealed class PushEvent
{
    public const string Connected = "connected", Denied = "access_denied";

    public string status;
    public JToken message;
}

/// <summary>The line on which the push service sends what happens elsewhere. It signs on again whenever it has come back.</summary>
public sealed class PushClient : IDisposable
{
    private readonly WebSocketMainThread _line;
    private string _token;
    private List<string> _channels = [];

    public PushClient(string address)
    {
        _line = new(address, static () => "ping");
        _line.onOpen += Send;
        _line.onMessageRawString += Tell;
        _line.onError += exception => Log.Info("PushRelay", "The line is down: " + exception.Message);
        _line.ConnectAsync();
    }

    public event Action<PushEvent> Received;

    public void SetToken(string token) => _token = token;

    public void Subscribe(List<string> channels)
    {
        _channels = channels;
        Send();
    }

    public void Dispose() => _line.Dispose();

    /// <summary>As long as the line is down nothing goes out; it is sent once it stands.</summary>
    private void Send() => _line.SendAsync(Json.Shared.Write(new { token = _token, channels = _channels }));

    private void Tell(string text)
    {
        try
        {
            var happened = Json.Shared.Read<PushEvent>(text);
            CallQueue.Guard(() => Received?.Invoke(happened));
        }
        catch (JsonException exception)
        {
            Log.Exception(exception);
        }
    }
}
