using System;
using System.Collections.Generic;
using System.IO;
using System.Net.WebSockets;
using System.Text;
using System.Threading;
using System.Threading.Channels;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Http;

namespace Mobu.Server;

/// <summary>An open websocket. What is sent from any thread goes out in order; what comes in arrives in whole frames.</summary>
internal sealed class Line : IAsyncDisposable
{
    private const int longestFrame = 8 << 20;

    /// <summary>Frames that may wait for a client. Who takes so few of them is let go.</summary>
    private const int mostWaiting = 10_000;

    private readonly WebSocket socket;
    private readonly CancellationTokenSource end;
    private readonly Channel<(byte[] Content, WebSocketMessageType Type)> outgoing = Channel.CreateBounded<(byte[], WebSocketMessageType)>(mostWaiting);
    private readonly Task sending;

    private Line(WebSocket socket, CancellationTokenSource end)
    {
        (this.socket, this.end) = (socket, end);
        sending = SendAll();
    }

    /// <returns>None when the request is for something else than a websocket; it is answered then.</returns>
    public static async Task<Line?> Accept(HttpContext http, CancellationToken stopping)
    {
        if (http.WebSockets.IsWebSocketRequest)
        {
            return new(await http.WebSockets.AcceptWebSocketAsync(), CancellationTokenSource.CreateLinkedTokenSource(stopping, http.RequestAborted));
        }
        http.Response.StatusCode = StatusCodes.Status400BadRequest;
        return null;
    }

    public void Send(string text) => Send(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text);

    public void Send(byte[] bytes) => Send(bytes, WebSocketMessageType.Binary);

    /// <summary>Every frame until the connection ends, for whatever reason.</summary>
    public async IAsyncEnumerable<string> Receive()
    {
        var frame = new MemoryStream();
        byte[] buffer = new byte[8192];
        while (await ReceivePart(buffer) is { MessageType: not WebSocketMessageType.Close } part)
        {
            if (frame.Length + part.Count > longestFrame)
            {
                await Close(WebSocketCloseStatus.MessageTooBig);
                yield break;
            }
            frame.Write(buffer, 0, part.Count);
            if (!part.EndOfMessage)
            {
                continue;
            }
            yield return Encoding.UTF8.GetString(frame.GetBuffer(), 0, (int)frame.Length);
            frame = new();
        }
    }

    public async ValueTask DisposeAsync()
    {
        await end.CancelAsync();
        await sending;
        socket.Dispose();
        end.Dispose();
    }

    private void Send(byte[] content, WebSocketMessageType type)
    {
        if (!outgoing.Writer.TryWrite((content, type)))
        {
            socket.Abort();
        }
    }

    private async Task<WebSocketReceiveResult?> ReceivePart(byte[] buffer)
    {
        try
        {
            return await socket.ReceiveAsync(buffer, end.Token);
        }
        catch (Exception exception) when (IsEnd(exception))
        {
            return null;
        }
    }

    private async Task SendAll()
    {
        try
        {
            await foreach (var (content, type) in outgoing.Reader.ReadAllAsync(end.Token))
            {
                await socket.SendAsync(content, type, endOfMessage: true, end.Token);
            }
        }
        catch (Exception exception) when (IsEnd(exception))
        {
            // Nobody is there any more; the receiving side notices it too.
        }
    }

    private async Task Close(WebSocketCloseStatus status)
    {
        try
        {
            await socket.CloseOutputAsync(status, null, end.Token);
        }
        catch (Exception exception) when (IsEnd(exception))
        {
            // It was closed already.
        }
    }

    private static bool IsEnd(Exception exception) => exception is WebSocketException or OperationCanceledException or ObjectDisposedException;
}
