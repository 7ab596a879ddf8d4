using System;
using System.Collections.Generic;
using System.Linq;
using System.Net.WebSockets;
using System.Text;
using System.Threading;
using System.Threading.Channels;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Mobu.Server;

/// <summary>
/// Tells players what happens outside their own requests. A client opens the socket and sends
/// {"token", "channels"}, again after each new token; it hears {"status": "connected"} and then
/// {"channel", "message"} for each message of its channels.
/// </summary>
sealed class PushService(TimeProvider time)
{
    static readonly TimeSpan tokenLife = TimeSpan.FromMinutes(30);

    readonly Dictionary<string, (string Player, DateTimeOffset Until)> tokens = [];
    readonly List<Listener> listeners = [];

    sealed record Subscription(string? Token, List<string>? Channels);
    sealed record Envelope(JObject? Message);

    sealed class Listener
    {
        public string? Channel { get; set; }
        public Channel<string> Texts { get; } = System.Threading.Channels.Channel.CreateUnbounded<string>();
    }

    public void Map(Routes push)
    {
        push.Post("/communication/v1/private/auth/authorize", Authorize);
        push.Post("/communication/v1/private/auth/refresh", Authorize);
        push.Post("/communication/v1/private/message", call =>
        {
            Publish(call.Me.ID, call.Body<Envelope>().Message?["msg"] ?? throw ApiError.Invalid("There is no message."));
            return null;
        });
    }

    public void Send(string player, string type, object? payload = null) =>
        Publish(player, JObject.FromObject(new { type, payload }, Json.Serializer));

    object Authorize(Call call)
    {
        string token = Sessions.Secret();
        var until = call.Now + tokenLife;
        lock (tokens)
        {
            foreach (string old in tokens.Where(entry => entry.Value.Until <= call.Now).Select(entry => entry.Key).ToList())
                tokens.Remove(old);
            tokens[token] = (call.Me.ID, until);
        }
        return new { token, channels = new[] { ChannelOf(call.Me.ID) }, ttl = (int)tokenLife.TotalSeconds, expires_at = until.ToUnixTimeSeconds() };
    }

    void Publish(string player, JToken message)
    {
        string text = Json.Write(new { channel = ChannelOf(player), message });
        lock (listeners)
            foreach (var listener in listeners.Where(listener => listener.Channel == ChannelOf(player)))
                listener.Texts.Writer.TryWrite(text);
    }

    static string ChannelOf(string player) => "player." + player;

    public async Task Listen(HttpContext http, CancellationToken stopping)
    {
        if (!http.WebSockets.IsWebSocketRequest)
        {
            http.Response.StatusCode = StatusCodes.Status400BadRequest;
            return;
        }
        using var socket = await http.WebSockets.AcceptWebSocketAsync();
        using var end = CancellationTokenSource.CreateLinkedTokenSource(stopping, http.RequestAborted);
        var listener = new Listener();
        lock (listeners)
            listeners.Add(listener);
        try
        {
            var sending = Send(socket, listener, end.Token);
            await Read(socket, listener, end.Token);
            await end.CancelAsync();
            await sending;
        }
        catch (Exception exception) when (exception is WebSocketException or OperationCanceledException)
        {
            // The client is gone, or the server stops.
        }
        finally
        {
            lock (listeners)
                listeners.Remove(listener);
        }
    }

    static async Task Send(WebSocket socket, Listener listener, CancellationToken end)
    {
        await foreach (string text in listener.Texts.Reader.ReadAllAsync(end))
            await socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, endOfMessage: true, end);
    }

    async Task Read(WebSocket socket, Listener listener, CancellationToken end)
    {
        byte[] buffer = new byte[8192];
        while (await socket.ReceiveAsync(buffer, end) is { MessageType: WebSocketMessageType.Text, EndOfMessage: true } frame)
        {
            bool isKnown = TryRead(Encoding.UTF8.GetString(buffer, 0, frame.Count), out string? player);
            listener.Channel = isKnown ? ChannelOf(player!) : null;
            listener.Texts.Writer.TryWrite(isKnown ? """{"status":"connected"}""" : """{"status":"access_denied"}""");
        }
    }

    bool TryRead(string text, out string? player)
    {
        player = null;
        try
        {
            var wanted = Json.Read<Subscription>(text);
            lock (tokens)
                if (wanted?.Token != null && tokens.TryGetValue(wanted.Token, out var token) && token.Until > time.GetUtcNow() && wanted.Channels?.Contains(ChannelOf(token.Player)) == true)
                    player = token.Player;
        }
        catch (JsonException)
        {
            // Nobody is meant by a damaged message.
        }
        return player != null;
    }
}
