/*
 * Drives one player through a battle on a test server, over HTTP for matchmaking and a WebSocket
 * for play. Connect starts Read in the background; it passes whole frames to Keep, which sorts
 * them under the gate into replies, pushes and numbered battle messages. The calling test takes
 * them out again through Wait, which polls those collections. Queue connects by itself, but Load
 * must have filled Battle before Input, Watch or Fight is called. From then on Watch plays
 * messages strictly by index, and Fight picks moves from the hints they carry.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Net.WebSockets;
using System.Text;
using System.Threading;
using System.Threading.Tasks;
using Mobu.Rules.Model;
using Mobu.Server;
using Mobu.Tests.Rules;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Plenk.Codec;
using Xunit;

namespace Mobu.Tests;

/// <summary>A player at the battle server, who keeps a copy of the battle as the game does.</summary>
public sealed class BattleVisitor(LocalServer server, Visitor visitor) : IAsyncDisposable
{
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(20);
    /// <summary>
    /// Static, so visitors running side by side draw from one counter, hence the interlocked
    /// increment in Ask.
    /// </summary>
    private static long sequence;

    /// <summary>
    /// Guards replies, pushes and messages, which the reading task fills while the test searches
    /// them.
    /// </summary>
    private readonly Lock gate = new();
    private readonly Dictionary<long, JObject> replies = [];
    private readonly List<JObject> pushes = [];
    private readonly SortedDictionary<uint, ActionMessage> messages = [];
    private ClientWebSocket socket = new();

    internal Replica? Battle { get; private set; }

    /// <summary>The next message to play.</summary>
    public uint Next { get; private set; }

    public int Side { get; private set; }

    /// <summary>
    /// Reads the current socket, so after a new Connect the status of the earlier one is gone.
    /// </summary>
    public WebSocketCloseStatus? Closed => socket.CloseStatus;

    /// <summary>Opens a socket, a new one after the first, and logs in.</summary>
    public async Task Connect()
    {
        socket = new();
        // Replacing only the prefix turns http into ws and https into wss.
        await socket.ConnectAsync(new(server.Address.Replace("http", "ws") + "/battle"), default);
        // Reading must start before the login is sent, since Do gets its answer only from what
        // Read has stored.
        _ = Read(socket);
        await Do(1, new { module = "authenticate", client_id = visitor.ID, access_token = visitor.Token });
    }

    /// <summary>As when the network breaks.</summary>
    public void Break() => socket.Abort();

    /// <summary>Puts the first team into a battle of the mode; for the adventure, at a place of the first level.</summary>
    public async Task Queue(string mode, string start, int node = 0)
    {
        var teamID = (await visitor.Do("GET /game/v2/users/me/teams"))["_items"]![0]!["id"];
        if (mode == "pve")
        {
            await visitor.Do("POST /game/v2/users/me/matches/pve/tickets", new { teamID, nodeID = node, level = 1, deviceID = "d" });
        }
        else
        {
            await visitor.Do("POST /game/v2/users/me/matches", new { teamID, gameMode = mode, deviceID = "d" });
        }
        await Connect();
        await Do(8, new { module = "client_input", type = start, device_id = "d" });
    }

    public async Task<JObject> Ask(int type, object data)
    {
        // The type sits in the low byte and the counter above it: counter 3 with type 22 gives 3 *
        // 256 + 22 = 790. The server's answer carries the same id, which is how it is found among
        // the replies.
        long id = Interlocked.Increment(ref sequence) * 256 + type;
        await Send(JsonConvert.SerializeObject(new { data, id }));
        return await Wait(() => replies.GetValueOrDefault(id), $"The answer to {JsonConvert.SerializeObject(data)}");
    }

    /// <summary>
    /// Unlike Ask, which hands a refusal back for the test to examine, this throws when success is
    /// false.
    /// </summary>
    public async Task<JObject> Do(int type, object data)
    {
        var reply = await Ask(type, data);
        return (bool)reply["success"]! ? reply : throw new InvalidOperationException($"{JsonConvert.SerializeObject(data)} was refused: {reply}");
    }

    public Task<JObject> Input(string input, object? more = null)
    {
        // The turn number comes from the local copy, so messages not yet played leave it behind
        // the server's.
        var data = JObject.FromObject(new { module = "client_input", type = "game_input", action = "player_input", input, turn_number = Battle!.State.TurnNumber, device_id = "d" });
        if (more != null)
        {
            // Merging last lets the extra fields override the standard ones, such as a
            // deliberately wrong turn_number.
            data.Merge(JObject.FromObject(more));
        }
        return Ask(22, data);
    }

    public Task Send(string text) => socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, true, default);

    /// <summary>Waits for a push, and takes it off the list.</summary>
    public Task<JObject> Hear(string message) => Wait(() =>
    {
        var push = pushes.Find(push => (string?)push["message"] == message);
        // When nothing matched, push is null and removes nothing; Wait then tries again.
        pushes.Remove(push!);
        return push;
    }, message);

    public int Pushes(string message)
    {
        lock (gate)
        {
            return pushes.Count(push => (string?)push["message"] == message);
        }
    }

    /// <summary>Begins or resumes a battle as the game does after "game_started" and after a lost connection.</summary>
    public async Task Load(string action = "get_battle_state")
    {
        var data = (await Do(12, new { module = "client_input", type = "game_input", action, device_id = "d" }))["data"]!;
        Battle = new(BattleState.Deserialize(new ByteReader(Convert.FromBase64String((string)data["data"]!))));
        // The state already includes the message at current_index, so play goes on one later: 7
        // gives 8, and -1 would give 0.
        Next = (uint)((int)data["current_index"]! + 1);
        Side = (int)data["player_index"]!;
    }

    public Task Ready() => Do(21, new { module = "client_input", type = "game_input", action = "ready", device_id = "d" });

    /// <summary>Plays the next message into the copy of the battle, and tells the server when a turn has been shown.</summary>
    public async Task<ActionMessage> Watch()
    {
        uint turn = Battle!.State.TurnNumber;
        // A message that arrives ahead of its turn stays stored until the ones before it have been
        // played.
        var message = await Wait(() => messages.GetValueOrDefault(Next), $"Message {Next}");
        Next++;
        Battle.Play(message);
        if (Battle.State.TurnNumber != turn)
        {
            // Sent after playing, so it carries the new turn number. Input rather than Do is used,
            // so a refusal does not throw.
            await Input("animate_done");
        }
        return message;
    }

    /// <summary>Plays what can be played until the battle is over, or until something else has happened.</summary>
    public async Task Fight(Func<bool>? until = null)
    {
        while (!Battle!.State.Winner.IsSome && until?.Invoke() != true)
        {
            var message = await Watch();
            // The condition is asked again because Watch may just have fulfilled it, and then no
            // move may be sent. Otherwise a move needs the player's own turn and no further
            // message waiting.
            if (until?.Invoke() == true || Battle.State.Winner.IsSome || Battle.State.TurnPlayerIndex != Side || !IsOn(message))
            {
                continue;
            }
            // Takes the first hint the player can pay for; with 2 energy, a card costing 3 is
            // passed over. No such hint means ending the turn.
            var hint = message.CardPlayHints.FirstOrDefault(hint => Cost(hint.CardId) <= Battle.State.Players[Side].Energy);
            var reply = hint == null ? await Input("end_turn") : await Input("play_card", new { card_id = hint.CardId, target_fighter_indices = hint.TargetCandidates.Take(1) });
            // On a busy machine the clock may have ended the turn meanwhile.
            Assert.True((bool)reply["success"]! || !IsOn(message), $"{reply}");
        }
    }

    /// <summary>Takes part in the hand signs.</summary>
    public async Task Order(string sign)
    {
        await Hear("rps_started");
        await Do(15, new { module = "client_input", type = "rps_input", action = "ready", device_id = "d" });
        await Hear("rps_go");
        await Do(16, new { module = "client_input", type = "rps_input", action = sign, device_id = "d" });
    }

    /// <summary>
    /// Wait needs a non-null result, so this visitor itself stands for true. The condition runs
    /// while the gate is held, and may still call Pushes because the same thread can enter the lock
    /// again.
    /// </summary>
    public Task Until(Func<bool> condition) => Wait(() => condition() ? this : null, "It");

    public async ValueTask DisposeAsync()
    {
        // Aborting makes the pending receive fail, which ends the Read loop.
        socket.Abort();
        await Task.CompletedTask;
    }

    /// <summary>The turn has begun, and no newer message is on its way.</summary>
    private bool IsOn(ActionMessage message)
    {
        lock (gate)
        {
            return !messages.ContainsKey(Next) && !message.Actions.Any(action => action.EndTurnVariant != null);
        }
    }

    /// <summary>
    /// A card whose energy cost is not a plain number counts as 0, hence as affordable.
    /// </summary>
    private int Cost(uint card) => Battle!.State.CardDict[card].EnergyCost.NumberVariant?.Energy ?? 0;

    private async Task Read(ClientWebSocket from)
    {
        byte[] buffer = new byte[4 << 20];
        try
        {
            while (true)
            {
                int length = 0;
                WebSocketReceiveResult part;
                do
                {
                    // A message may come in several parts, so each is written behind the previous
                    // one until EndOfMessage.
                    part = await from.ReceiveAsync(new ArraySegment<byte>(buffer, length, buffer.Length - length), default);
                    length += part.Count;
                }
                while (!part.EndOfMessage);
                if (part.MessageType == WebSocketMessageType.Close)
                {
                    return;
                }
                // The range copies the bytes, so the buffer can be reused for the next message.
                Keep(part.MessageType, buffer[..length]);
            }
        }
        catch (Exception exception) when (exception is WebSocketException or OperationCanceledException)
        {
            // Broken off.
        }
    }

    private void Keep(WebSocketMessageType type, byte[] frame)
    {
        lock (gate)
        {
            if (type == WebSocketMessageType.Binary)
            {
                var message = BinaryMessage.Deserialize(new ByteReader(frame));
                foreach (var one in message.TheActionsMessageVariant?.Messages ?? [message.TheActionMessageVariant!.Message])
                {
                    // Assigning by index, not adding, lets a message sent again after a reconnect
                    // replace its earlier copy.
                    messages[one.Index] = one;
                }
            }
            else if (JObject.Parse(Encoding.UTF8.GetString(frame)) is var text && text["message"] != null)
            {
                pushes.Add(text);
            }
            else
            {
                replies[(long)text["id"]!] = text;
            }
        }
    }

    private async Task<T> Wait<T>(Func<T?> find, string what) where T : class
    {
        // Looks every 2 ms or so, and waits outside the lock so that Keep can get in between.
        for (var end = DateTime.UtcNow + patience; DateTime.UtcNow < end; await Task.Delay(2))
        {
            lock (gate)
            {
                if (find() is { } found)
                {
                    return found;
                }
            }
        }
        throw new TimeoutException($"{what} never came.");
    }
}
