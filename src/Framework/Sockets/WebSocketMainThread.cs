using System;
using System.IO;
using System.Net.WebSockets;
using System.Text;
using System.Threading;
using System.Threading.Channels;
using System.Threading.Tasks;

namespace MobuCore;

/// <summary>
/// A line to a server, for push messages as well as for battles. It asks for a sign of life when nothing comes, and comes
/// back when it breaks, until it is disposed of. It reads on threads of its own and tells everything on the main thread.
/// </summary>
/// <param name="ping">A message that the server answers.</param>
public sealed class WebSocketMainThread(string url, Func<string> ping) : IDisposable
{
    private const int BufferSize = 16384;

    /// <summary>A longer message ends the line.</summary>
    private const int LongestMessage = 8 * 1024 * 1024;

    /// <summary>After so many in a row the player is asked.</summary>
    private const int MostTries = 2;

    private static readonly TimeSpan AnswerTime = TimeSpan.FromSeconds(6), Pause = TimeSpan.FromSeconds(1);

    private readonly CancellationTokenSource stop = new();

    /// <summary>There from <see cref="onOpen"/> on, so that nothing overtakes what its listeners send first.</summary>
    private Channel<string>? outgoing;

    /// <summary>Without a message for so long the server is asked for a sign of life.</summary>
    public static TimeSpan PingInterval { get; set; } = TimeSpan.FromSeconds(4);

    /// <summary>Without a message for so long the line counts as dead.</summary>
    public static TimeSpan PingTimeout { get; set; } = TimeSpan.FromSeconds(16);

    /// <summary>Tries again once it calls what it is given.</summary>
    public Action<Action> onRetryConfirm { get; init; } = retry => retry();

    /// <summary>Again each time the line comes back.</summary>
    public event Action? onOpen;

    /// <summary>The line is gone, and nobody here has closed it.</summary>
    public event Action? onClose;
    public event Action<Exception>? onError;
    public event Action<string>? onMessageRawString;
    public event Action<byte[]>? onMessageRawBytes;

    public void ConnectAsync()
    {
        Core.Runner.InitRunner();
        Task.Run(KeepUp);
    }

    /// <returns>False when the line is down; nothing was sent then.</returns>
    public bool SendAsync(string text) => outgoing?.Writer.TryWrite(text) == true;

    /// <summary>Nobody is told anything any more.</summary>
    public void Dispose() => stop.Cancel();

    private async Task KeepUp()
    {
        try
        {
            for (var tries = 1; ; tries++)
            {
                if (tries > MostTries)
                {
                    await Confirm();
                    tries = 1;
                }
                tries = await Live(tries);
                await Task.Delay(Pause * (tries + 1), stop.Token);
            }
        }
        catch (OperationCanceledException)
        {
            // Nobody wants it any more.
        }
    }

    /// <summary>One connection, from its first moment to its last.</summary>
    /// <returns>How many tries in a row have failed.</returns>
    private async Task<int> Live(int tries)
    {
        using var socket = new ClientWebSocket();
        Channel<string>? texts = null;
        try
        {
            // A connection may take longer with each try.
            await socket.ConnectAsync(SocketAddress(), stop.Token).WaitAsync(AnswerTime * (tries + 1));
            tries = 0;
            texts = Channel.CreateUnbounded<string>();
            Tell(() =>
            {
                outgoing = texts;
                onOpen?.Invoke();
            });
            await await Task.WhenAny(ReadAll(socket), SendAll(socket, texts.Reader));
        }
        catch (Exception exception)
        {
            // A line that breaks while something is sent may call that cancelled, although nobody has closed it.
            Tell(() => onError?.Invoke(exception));
            // Who stays silent won't be there in a moment either.
            tries = texts != null && exception is TimeoutException ? MostTries : tries;
        }
        if (texts != null)
        {
            texts.Writer.Complete();
            Tell(() => onClose?.Invoke());
        }
        return tries;
    }

    private Task Confirm()
    {
        var agreed = new TaskCompletionSource();
        Tell(() => onRetryConfirm(() => agreed.TrySetResult()));
        return agreed.Task.WaitAsync(stop.Token);
    }

    private Uri SocketAddress()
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

    private async Task SendAll(ClientWebSocket socket, ChannelReader<string> texts)
    {
        await foreach (var text in texts.ReadAllAsync(stop.Token))
        {
            await socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, endOfMessage: true, stop.Token);
        }
    }

    /// <summary>Until the server closes the line.</summary>
    private async Task ReadAll(ClientWebSocket socket)
    {
        var buffer = new byte[BufferSize];
        var message = new MemoryStream();
        while (await Receive(socket, buffer) is { MessageType: not WebSocketMessageType.Close } part && message.Length + part.Count <= LongestMessage)
        {
            message.Write(buffer, 0, part.Count);
            if (part.EndOfMessage)
            {
                Tell(message.ToArray(), part.MessageType);
                message.SetLength(0);
            }
        }
    }

    /// <summary>Asks for a sign of life as long as nothing comes.</summary>
    private async Task<WebSocketReceiveResult> Receive(ClientWebSocket socket, byte[] buffer)
    {
        var part = socket.ReceiveAsync(buffer, stop.Token);
        for (var silence = PingInterval; await Task.WhenAny(part, Task.Delay(PingInterval)) != part; silence += PingInterval)
        {
            if (silence > PingTimeout)
            {
                throw new TimeoutException("The server is silent.");
            }
            Tell(() => SendAsync(ping()));
        }
        return await part;
    }

    private void Tell(byte[] message, WebSocketMessageType type) => Tell(() =>
    {
        if (message.Length > 0 && type == WebSocketMessageType.Text)
        {
            onMessageRawString?.Invoke(Encoding.UTF8.GetString(message));
        }
        else if (message.Length > 0)
        {
            onMessageRawBytes?.Invoke(message);
        }
    });

    private void Tell(Action news) => Core.Runner.CallOnMainThread(() =>
    {
        if (!stop.IsCancellationRequested)
        {
            news();
        }
    });
}
