using System;
using System.IO;
using System.Net.WebSockets;
using System.Text;
using System.Threading;
using System.Threading.Tasks;
using Mobu;

namespace MobuCore;

/// <summary>
/// One line to a server, for push messages as well as for battles. It reads on threads of its own and tells everything on
/// the main thread. Once closed it stays closed; who wants to come back makes a new one.
/// </summary>
public sealed class WebSocketMainThread(string url) : IDisposable
{
    private const int BufferSize = 16384;

    /// <summary>A longer message ends the line.</summary>
    private const int LongestMessage = 8 * 1024 * 1024;

    private readonly ClientWebSocket webSocket = new();
    private readonly CancellationTokenSource stop = new();
    private readonly SemaphoreSlim sending = new(1);

    public event Action onOpen;
    public event Action onClose;
    public event Action<Exception> onError;
    public event Action<string> onMessageRawString;
    public event Action<byte[]> onMessageRawBytes;

    public async void ConnectAsync()
    {
        Core.Runner.InitRunner();
        try
        {
            await webSocket.ConnectAsync(SocketAddress(url), stop.Token);
            Tell(() => onOpen?.Invoke());
            while (await Read())
            {
            }
        }
        catch (Exception exception) when (exception is WebSocketException or InvalidOperationException or OperationCanceledException or IOException or UriFormatException)
        {
            Tell(() => onError?.Invoke(exception));
        }
        Tell(() => onClose?.Invoke());
    }

    /// <summary>One text after the other, in the order of the calls.</summary>
    public async void SendAsync(string text)
    {
        try
        {
            await sending.WaitAsync(stop.Token);
            try
            {
                await webSocket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, endOfMessage: true, stop.Token);
            }
            finally
            {
                sending.Release();
            }
        }
        catch (Exception exception) when (exception is WebSocketException or InvalidOperationException or OperationCanceledException or IOException)
        {
            Log.Warning("A message can't be sent: " + exception.Message);
        }
    }

    /// <summary>Nobody is told anything any more.</summary>
    public void Dispose()
    {
        if (!stop.IsCancellationRequested)
        {
            stop.Cancel();
            webSocket.Dispose();
        }
    }

    private static Uri SocketAddress(string url)
    {
        var address = new UriBuilder(url);
        address.Scheme = address.Scheme switch
        {
            "https" => "wss",
            "http" => "ws",
            var scheme => scheme,
        };
        return address.Uri;
    }

    /// <returns>False when the server has closed the line.</returns>
    private async Task<bool> Read()
    {
        using var message = new MemoryStream();
        var buffer = new byte[BufferSize];
        while (true)
        {
            var part = await webSocket.ReceiveAsync(buffer, stop.Token);
            if (part.MessageType == WebSocketMessageType.Close || message.Length + part.Count > LongestMessage)
            {
                return false;
            }
            message.Write(buffer, 0, part.Count);
            if (!part.EndOfMessage)
            {
                continue;
            }
            var bytes = message.ToArray();
            if (bytes.Length > 0 && part.MessageType == WebSocketMessageType.Text)
            {
                Tell(() => onMessageRawString?.Invoke(Encoding.UTF8.GetString(bytes)));
            }
            else if (bytes.Length > 0)
            {
                Tell(() => onMessageRawBytes?.Invoke(bytes));
            }
            return true;
        }
    }

    private void Tell(Action news) => Core.Runner.CallOnMainThread(() =>
    {
        if (!stop.IsCancellationRequested)
        {
            news();
        }
    });
}
