using System;
using System.Collections.Generic;
using System.Net.WebSockets;
using System.Text;
using System.Threading;
using System.Threading.Tasks;
using Core;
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
/// Events come on the main thread.
/// </summary>
public sealed class PushClient(string address) : IDisposable
{
    private const int BufferSize = 8192;
    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(3);

    private readonly CancellationTokenSource _stop = new();
    private ClientWebSocket _socket;
    private string _token;
    private List<string> _channels = [];

    public event Action<PushEvent> Received;

    public void SetToken(string token) => _token = token;

    public void Subscribe(List<string> channels)
    {
        _channels = channels;
        if (_socket == null)
        {
            _ = Listen();
        }
        else if (_socket.State == WebSocketState.Open)
        {
            _ = Send();
        }
    }

    public void Dispose()
    {
        _stop.Cancel();
        _socket?.Dispose();
    }

    private async Task Listen()
    {
        while (!_stop.IsCancellationRequested)
        {
            try
            {
                using (_socket = new ClientWebSocket())
                {
                    await _socket.ConnectAsync(new UriBuilder(address) { Scheme = address.StartsWith("https", StringComparison.Ordinal) ? "wss" : "ws" }.Uri, _stop.Token);
                    await Send();
                    while (await ReadText() is { } text)
                    {
                        Tell(text);
                    }
                }
                await Task.Delay(Pause, _stop.Token);
            }
            catch (OperationCanceledException)
            {
                return;
            }
            catch (Exception exception) when (exception is WebSocketException or ObjectDisposedException or InvalidOperationException)
            {
                Log.Info("PushRelay", "The line is down: " + exception.Message);
                await Task.WhenAny(Task.Delay(Pause, _stop.Token));
            }
        }
    }

    private Task Send() => _socket.SendAsync(
        Encoding.UTF8.GetBytes(Json.Shared.Write(new { token = _token, channels = _channels })), WebSocketMessageType.Text, endOfMessage: true, _stop.Token);

    /// <returns>Null when the service has closed the line.</returns>
    private async Task<string> ReadText()
    {
        var bytes = new List<byte>();
        var buffer = new byte[BufferSize];
        while (true)
        {
            var part = await _socket.ReceiveAsync(buffer, _stop.Token);
            if (part.MessageType == WebSocketMessageType.Close)
            {
                return null;
            }
            bytes.AddRange(buffer.AsSpan(0, part.Count));
            if (part.EndOfMessage)
            {
                return Encoding.UTF8.GetString(bytes.ToArray());
            }
        }
    }

    private void Tell(string text)
    {
        try
        {
            var happened = Json.Shared.Read<PushEvent>(text);
            DataStore.Guard(() => Received?.Invoke(happened));
        }
        catch (JsonException exception)
        {
            Log.Exception(exception);
        }
    }
}
