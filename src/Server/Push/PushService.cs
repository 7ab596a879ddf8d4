/*
 * Delivers messages to players over web sockets. Authorize hands out a token over HTTP; Listen
 * receives it on the socket, TryRead resolves it to a player, and the listener is then tied to
 * that player's channel. Send and the message endpoint both go through Publish, which writes to
 * the sockets on the channel. Tokens and listeners live in memory with a lock each, because
 * sockets aren't handled under the world's lock.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Http;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Mobu.Server;

/// <summary>
/// Tells players what happens outside their own requests. A client opens the socket and sends
/// {"token", "channels"}, again after each new token; it hears {"status": "connected"} and then
/// {"channel", "message"} for each message of its channels. A "ping" is answered with {"status": "alive"}.
/// </summary>
internal sealed class PushService(TimeProvider time)
{
    private static readonly TimeSpan tokenLife = TimeSpan.FromMinutes(30);

    private readonly Dictionary<string, (string Player, DateTimeOffset Until)> tokens = [];
    private readonly List<Listener> listeners = [];

    private sealed record Subscription(string? Token, List<string>? Channels);
    private sealed record Envelope(JObject? Message);

    private sealed class Listener(Line line)
    {
        public Line Line => line;
        /// <summary>
        /// Null until a valid subscription, and so equal to no player's channel.
        /// </summary>
        public string? Channel { get; set; }
    }

    public void Map(Routes push)
    {
        push.Post("/communication/v1/private/auth/authorize", Authorize);
        // Refreshing is the same as authorizing: a new token comes, and the old one stays good
        // until its own end.
        push.Post("/communication/v1/private/auth/refresh", Authorize);
        push.Post("/communication/v1/private/message", call =>
        {
            Publish(call.Me.ID, call.Body<Envelope>().Message?["msg"] ?? throw ApiError.Invalid("There is no message."));
            return null;
        });
    }

    public void Send(string player, string type, object? payload = null) =>
        Publish(player, JObject.FromObject(new { type, payload }, Json.Serializer));

    private object Authorize(Call call)
    {
        string token = Sessions.Secret();
        var until = call.Now + tokenLife;
        lock (tokens)
        {
            // Old tokens are cleared only here, when a new one is made. The limit agrees with
            // TryRead: a token given at 12:00 is over at 12:30 sharp in both.
            foreach (string old in tokens.Where(entry => entry.Value.Until <= call.Now).Select(entry => entry.Key).ToList())
            {
                tokens.Remove(old);
            }
            tokens[token] = (call.Me.ID, until);
        }
        return new { token, channels = new[] { ChannelOf(call.Me.ID) }, ttl = (int)tokenLife.TotalSeconds, expires_at = until.ToUnixTimeSeconds() };
    }

    private void Publish(string player, JToken message)
    {
        string text = Json.Write(new { channel = ChannelOf(player), message });
        lock (listeners)
        {
            // A player may have several sockets open, and each gets the text. With none, the
            // message is dropped: nothing is kept for later.
            foreach (var listener in listeners.Where(listener => listener.Channel == ChannelOf(player)))
            {
                listener.Line.Send(text);
            }
        }
    }

    private static string ChannelOf(string player) => "player." + player;

    public async Task Listen(HttpContext http, CancellationToken stopping)
    {
        await using var line = await Line.Accept(http, stopping);
        if (line == null)
        {
            return;
        }
        var listener = new Listener(line);
        lock (listeners)
        {
            listeners.Add(listener);
        }
        await foreach (string text in line.Receive())
        {
            // Must come before TryRead: a bare ping is no JSON, so it would count as a failed
            // subscription and cut the client off its channel.
            if (text == "ping")
            {
                line.Send("""{"status":"alive"}""");
                continue;
            }
            bool isKnown = TryRead(text, out string? player);
            // A failed attempt also ends an earlier subscription, though the socket stays open.
            listener.Channel = isKnown ? ChannelOf(player!) : null;
            line.Send(isKnown ? """{"status":"connected"}""" : """{"status":"access_denied"}""");
        }
        lock (listeners)
        {
            listeners.Remove(listener);
        }
    }

    private bool TryRead(string text, out string? player)
    {
        player = null;
        try
        {
            var wanted = Json.Read<Subscription>(text);
            lock (tokens)
            {
                // The token alone isn't enough, the client must name its channel too. With a token
                // of player "a", ["player.a"] connects and ["player.b"] doesn't; further names are
                // ignored.
                if (wanted?.Token != null && tokens.TryGetValue(wanted.Token, out var token) && token.Until > time.GetUtcNow() && wanted.Channels?.Contains(ChannelOf(token.Player)) == true)
                {
                    player = token.Player;
                }
            }
        }
        catch (JsonException)
        {
            // Nobody is meant by a damaged message.
        }
        return player != null;
    }
}
