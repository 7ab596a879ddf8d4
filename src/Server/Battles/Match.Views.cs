using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Mobu.Rules;
using Mobu.Rules.Model;

namespace Mobu.Server;

/// <summary>What players and spectators are told, each as much as he may know.</summary>
internal sealed partial class Match
{
    /// <summary>The longest message that players may send each other.</summary>
    private const int longestMessage = 2000;

    /// <summary>Milliseconds between two messages. Nobody writes faster; more would bury the other player's screen.</summary>
    private const int breath = 200;

    /// <summary>Messages that may come in one breath, from a line that is back.</summary>
    private const int mostAtOnce = 5;

    private readonly List<BattleClient> watchers = [];

    /// <summary>How many words and stickers there were.</summary>
    private int words;

    /// <summary>When each message went out, and how many seconds were left in the turn.</summary>
    private readonly List<(long Time, int SecondsLeft)> stamps = [];

    /// <summary>Sends what has happened since the last time.</summary>
    private void TellNews()
    {
        long now = server.Time.GetUtcNow().ToUnixTimeSeconds();
        int left = HasClock ? (int)Math.Ceiling(Math.Max(0, TimeLeft.TotalSeconds)) : endless;
        int first = stamps.Count, count = battle!.Messages(Viewer.Spectator).Count;
        stamps.AddRange(Enumerable.Repeat((now, left), count - first));
        // Who hears of the end finds the battle in his history, and may queue again.
        if (battle.Winner != null && !IsOver)
        {
            Settle();
        }
        for (int index = first; index < count; index++)
        {
            for (int side = 0; side < seats.Length; side++)
            {
                seats[side].Client?.Line?.Send(Frame((Viewer)side, index));
            }
            ForgetWatchers();
            foreach (var watcher in watchers)
            {
                watcher.Line?.Send(Frame(Viewer.Spectator, index));
            }
        }
    }

    private ActionMessage Message(Viewer viewer, int index) => battle!.Messages(viewer)[index].At(stamps[index].Time, stamps[index].SecondsLeft);

    private byte[] Frame(Viewer viewer, int index) => Writer.Bytes((BinaryMessage)new BinaryMessage.TheActionMessage { Message = Message(viewer, index) });

    /// <summary>Whoever fights or watches elsewhere has left, also without a word.</summary>
    private void ForgetWatchers()
    {
        foreach (var gone in watchers.FindAll(watcher => watcher.Match != this))
        {
            watchers.Remove(gone);
            TellOfWatcher("viewer_left", gone);
        }
    }

    /// <summary>Nobody has to answer it, so who comes back is still told again what he was asked before.</summary>
    private void TellOfWatcher(string message, BattleClient watcher)
    {
        foreach (var seat in seats)
        {
            seat.Client?.Tell(message, new { id = watcher.ID, kind = "player" });
        }
    }

    private void AnswerWaiting()
    {
        while (requests.Reader.TryRead(out var waiting))
        {
            AnswerAnytime(waiting.From, Array.Find(seats, seat => seat.Client == waiting.From), waiting.Request);
        }
    }

    /// <param name="seat">None for a spectator.</param>
    private void AnswerAnytime(BattleClient client, Seat? seat, BattleRequest request)
    {
        if (seat is { HasLostLine: true, Client.Line: not null })
        {
            ComeBack(seat);
        }
        var viewer = seat == null ? Viewer.Spectator : (Viewer)Array.IndexOf(seats, seat);
        switch (request.Wish)
        {
            case "get_battle_state" when battle != null:
                // Who loads the battle anew has left the talk.
                seat?.Words.Clear();
                request.Grant(Describe(client, viewer, battle.Known(viewer), stamps.Count - 1, battle.Hints(viewer)));
                break;
            case "get_initiate_log" when battle != null:
                request.Grant(Describe(client, viewer, battle.Recording(viewer).InitiateLog, -1, []));
                break;
            case "get_action_logs" or "get_action_logs_for_viewer" when battle != null:
                request.Grant();
                if (seat != null)
                {
                    // Whoever asks has missed something, maybe the end, and the boons that came after it.
                    TellGains(seat);
                    seat.Words.RemoveAll(one => one.Place < (request.Number("from") ?? 0));
                    seat.Words.ForEach(one => client.Tell("direct_message", one.Said));
                    if (isOnTheWay)
                    {
                        seat.TellAgain();
                    }
                }
                SendLog(client, viewer, request);
                break;
            case "request_view" when battle != null && seat == null:
                client.WatchedSide = Array.FindIndex(seats, one => one.Player.UserId == request.Text("client_id"));
                request.Grant();
                if (!watchers.Contains(client))
                {
                    watchers.Add(client);
                    TellOfWatcher("viewer_joined", client);
                }
                break;
            case "share_view" when battle != null:
                request.Grant();
                IsShared = true;
                break;
            case "cancel_view" when seat == null:
                client.Match = null;
                request.Grant();
                ForgetWatchers();
                break;
            default:
                if (seat == null || !TryAnswerPlayer(seat, request))
                {
                    request.Refuse("This can't be done now.");
                }
                break;
        }
    }

    private bool TryAnswerPlayer(Seat seat, BattleRequest request)
    {
        if (request.IsStart)
        {
            request.Grant();
            if (battle == null)
            {
                seat.Client!.Tell("rps_started", Meeting);
            }
            seat.TellAgain();
            return true;
        }
        switch (request.Wish)
        {
            // It may come late, since not every battle waits for it.
            case "rps_ready":
                break;
            case "ready":
                seat.IsReady = true;
                break;
            case "animate_done":
                seat.ShownTurn = Math.Max(seat.ShownTurn, request.Number("turn_number") ?? 0);
                break;
            case "break_afk":
                request.Grant();
                ComeBack(seat);
                return true;
            case "surrender" when battle != null:
                request.Grant();
                seat.HasQuit = request.Text("reason") == "quit";
                battle.Surrender(Array.IndexOf(seats, seat));
                TellNews();
                return true;
            case "update_battle_state" when mode == Matches.Sandbox && battle != null:
                Edit(request);
                return true;
            case "direct_message" when request.Text("data") is { Length: <= longestMessage } text && request.IsFrom(seat.Client!.Line) && TakeBreath(seat):
                request.Grant();
                words++;
                // The sender is who is logged in, never who the request says.
                foreach (var other in seats)
                {
                    ForPlayer(other, call =>
                    {
                        // Who already fights elsewhere would take it for the words of his next opponent.
                        if (!call.Me.Blocked.Contains(seat.Client!.ID) && other.Client!.Match == this)
                        {
                            var said = new { sender = seat.Client.ID, data = text, index = words };
                            other.Words.Add((stamps.Count, said));
                            other.Client.Tell("direct_message", said);
                        }
                    });
                }
                return true;
            default:
                return false;
        }
        request.Grant();
        return true;
    }

    private static bool TakeBreath(Seat seat)
    {
        long now = Environment.TickCount64, next = Math.Max(seat.SpokeAt, now - (mostAtOnce * breath)) + breath;
        if (next > now)
        {
            return false;
        }
        seat.SpokeAt = next;
        return true;
    }

    private void SendLog(BattleClient client, Viewer viewer, BattleRequest request)
    {
        int from = (int)Math.Clamp(request.Number("from") ?? 0, 0, stamps.Count);
        int until = (int)Math.Clamp(from + Math.Clamp(request.Number("size") ?? int.MaxValue, 0, int.MaxValue), from, stamps.Count);
        if (from == 0 && request.Wish == "get_action_logs_for_viewer")
        {
            client.Line?.Send(Writer.Bytes((BinaryMessage)new BinaryMessage.TheActionsMessage
            {
                Messages = new(default, Enumerable.Range(0, until).Select(index => Message(viewer, index))),
            }));
        }
        else
        {
            for (int i = from; i < until; i++)
            {
                client.Line?.Send(Frame(viewer, i));
            }
        }
    }

    /// <param name="index">The last message that the state contains.</param>
    private object Describe(BattleClient client, Viewer viewer, BattleState state, int index, IEnumerable<CardPlayHint> hints) => new
    {
        battle_type = TypeName,
        battle_uuid = uuid,
        client_ids = state.Players.Select(player => player.Info.UserId),
        team_ids = state.Players.Select(player => int.TryParse(player.Info.TeamId, NumberStyles.None, CultureInfo.InvariantCulture, out int id) ? id : 0),
        top_ranks = seats.Select(seat => seat.TopRank),
        genes = seats.SelectMany(seat => seat.Genes).ToDictionary(),
        // In milliseconds; 0 while no clock runs.
        turn_ends_at = HasClock && clock.IsRunning ? (server.Time.GetUtcNow() + TimeLeft).ToUnixTimeMilliseconds() : 0,
        player_index = viewer == Viewer.Spectator ? client.WatchedSide : (int)viewer,
        current_index = index,
        card_play_hints = hints.Select(hint => Writer.Bytes(hint).Select(value => (int)value)),
        data = Writer.Bytes(state),
    };
}
