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
    public const string Connected = "connected";

    public string status;
    public JToken message;
}

/// <summary>
/// The line on which the push service sends what happens elsewhere. When it breaks, it is made again with the latest subscription.
/// </summary>
public sealed class PushClient(string address) : IDisposable
{
    private const float Pause = 3;

    private WebSocketMainThread _line;
    private string _token;
    private List<string> _channels = [];
    private bool _isOpen;
    private bool _isDisposed;

    public event Action<PushEvent> Received;

    public void SetToken(string token) => _token = token;

    public void Subscribe(List<string> channels)
    {
        _channels = channels;
        if (_line == null)
        {
            Connect();
        }
        else if (_isOpen)
        {
            Send();
        }
    }

    public void Dispose()
    {
        _isDisposed = true;
        _line?.Dispose();
    }

    private void Connect()
    {
        if (_isDisposed)
        {
            return;
        }
        _line = new(address);
        _line.onOpen += () =>
        {
            _isOpen = true;
            Send();
        };
        _line.onMessageRawString += Tell;
        _line.onError += exception => Log.Info("PushRelay", "The line is down: " + exception.Message);
        _line.onClose += () =>
        {
            _isOpen = false;
            _line.Dispose();
            Runner.RunAfterSeconds(Pause, Connect);
        };
        _line.ConnectAsync();
    }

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
