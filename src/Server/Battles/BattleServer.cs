using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Logging;

namespace Mobu.Server;

/// <summary>
/// Where battles are fought. Clients come with a websocket and log in; then they queue, and what they ask for goes to their
/// match. Who loses his connection finds everything as it was.
/// </summary>
internal sealed class BattleServer(ServerContext server)
{
    /// <summary>How long somebody waits for another player until the computer steps in, and for a friend until he gives up.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(3), patienceWithFriends = TimeSpan.FromSeconds(30);

    private readonly ConcurrentDictionary<string, BattleClient> clients = [];
    private readonly List<(Seat Seat, string Mode)> queue = [];

    /// <summary>What made-up players fight among themselves while somebody watches, by their ids.</summary>
    private readonly Dictionary<string, Match> shows = [];

    public async Task Listen(HttpContext http)
    {
        await using var line = await Line.Accept(http, server.Stopping);
        if (line == null)
        {
            return;
        }
        BattleClient? client = null;
        await foreach (string frame in line.Receive())
        {
            if (BattleRequest.Read(frame, line) is not { } request)
            {
                continue;
            }
            if (request.Wish == "ping")
            {
                request.Grant();
            }
            else if (request.Wish == "authenticate")
            {
                client = Admit(request, line) ?? client;
            }
            else if (client == null)
            {
                request.Refuse("Please log in first.");
            }
            else
            {
                Hear(client, request);
            }
        }
        if (client?.Line == line)
        {
            client.Line = null;
        }
    }

    /// <summary>The server closes, and what the battles still change is to be saved.</summary>
    public Task End() => Task.WhenAll(clients.Values.Select(client => client.Match?.End ?? Task.CompletedTask));

    /// <summary>The player waits here for an opponent, or for the battle to begin: his place in the queue doesn't age.</summary>
    public bool Expects(string player) => clients.TryGetValue(player, out var client) && (IsWaiting(client) || client.Match is { IsOver: false });

    private bool IsWaiting(BattleClient client)
    {
        lock (queue)
        {
            return queue.Exists(entry => entry.Seat.Client == client);
        }
    }

    /// <summary>A token counts only for the player it was given to.</summary>
    private BattleClient? Admit(BattleRequest request, Line line)
    {
        string id = request.Text("client_id") ?? "";
        lock (server.World)
        {
            if (server.Sessions.Find(request.Text("access_token") ?? "", server.Time.GetUtcNow())?.PlayerID != id || !server.World.Players.ContainsKey(id))
            {
                request.Refuse("Your login is not valid.");
                return null;
            }
        }
        var client = clients.GetOrAdd(id, static id => new(id));
        if (client.Line is { } old && old != line)
        {
            client.Tell("connection_duplicated");
        }
        client.Line = line;
        request.Grant();
        return client;
    }

    private void Hear(BattleClient client, BattleRequest request)
    {
        try
        {
            // Several lines may ask at once.
            using var turn = client.Gate.EnterScope();
            // Who only watches may go to another battle at any time.
            bool isForAnother = request.IsStart || request.Wish == "request_view";
            if (client.Match is { IsOver: false } match && (match.IsFoughtBy(client.ID) || !isForAnother))
            {
                match.Hear(client, request);
            }
            else if (request.IsStart)
            {
                Enter(client, request);
            }
            else if (request.Wish == "dequeue")
            {
                Leave(client, request);
            }
            else if (request.Wish == "request_view")
            {
                Watch(client, request);
            }
            else if (client.Match is { } last)
            {
                last.Hear(client, request);
            }
            else
            {
                request.Refuse("There is no battle.");
            }
        }
        catch (ApiError error)
        {
            request.Refuse(error.Message);
        }
    }

    private void Enter(BattleClient client, BattleRequest request)
    {
        // An opponent may have been found just now.
        if (IsWaiting(client) || (client.Match is { IsOver: false } match && match.IsFoughtBy(client.ID)))
        {
            request.Grant();
            return;
        }
        Seat seat;
        string mode;
        bool isAlone;
        lock (server.World)
        {
            var call = new Call(server, client.ID);
            var state = States.Of(call, call.Me);
            if (state.State == PlayerState.Idle && server.Options.ForDevelopers)
            {
                Matches.QueueFirstTeam(call, request.Wish);
            }
            if (state.State != PlayerState.Queued)
            {
                throw ApiError.Invalid("You are not in the queue.");
            }
            CheckAgain(call, state);
            mode = state.Data.Mode!;
            seat = Lineup.Of(call, client, state);
            isAlone = mode is "pve" or Matches.Sandbox || Match.IsLesson(mode) || (mode == Matches.Challenge && Lineup.MadeUpFriend(seat, server.World) != null);
        }
        // Who watched a battle has left it.
        client.Match = null;
        // Against another player, the client itself plays who begins the lesson; this kind of answer wakes it.
        request.Grant(id: Match.IsLesson(mode) && seat.Goal.Node == 0 ? (request.ID & ~255L) + 6 : null);
        if (isAlone)
        {
            Begin(mode, seat);
        }
        else
        {
            FindOpponent(seat, mode);
        }
    }

    /// <summary>In the queue one could still change the team, and what it wears.</summary>
    private static void CheckAgain(Call call, PlayerState state)
    {
        try
        {
            Matches.CheckTeam(call, state.TeamID);
            Loadouts.CheckOwned(call);
        }
        catch (ApiError)
        {
            States.GoIdle(call);
            throw;
        }
    }

    private void FindOpponent(Seat seat, string mode)
    {
        Match? match = null;
        lock (queue)
        {
            var other = queue.Find(entry => entry.Mode == mode && (mode != Matches.Challenge || entry.Seat.Client!.ID == seat.Friend));
            if (other.Seat != null)
            {
                queue.Remove(other);
                match = Meet(mode, other.Seat, seat);
            }
            else
            {
                queue.Add((seat, mode));
            }
        }
        _ = match?.Start() ?? GoOnAlone(seat, mode);
    }

    private async Task GoOnAlone(Seat seat, string mode)
    {
        await Task.Delay((mode == Matches.Challenge ? patienceWithFriends : patience) * server.Options.BattlePatience, server.Stopping);
        using (seat.Client!.Gate.EnterScope())
        {
            if (!Forget(waiting => waiting == seat))
            {
                return;
            }
            if (mode != Matches.Challenge && TryBegin(mode, seat))
            {
                return;
            }
        }
        lock (server.World)
        {
            States.GoIdle(new(server, seat.Client!.ID));
        }
        seat.Tell("game_canceled");
    }

    /// <summary>Nobody waits on for a battle that can't begin.</summary>
    private bool TryBegin(string mode, Seat seat)
    {
        try
        {
            Begin(mode, seat);
            return true;
        }
        catch (Exception exception)
        {
            server.Log.LogError(exception, "A {Mode} battle can't begin", mode);
            return false;
        }
    }

    private Match Begin(string mode, Seat seat)
    {
        var match = Meet(mode, seat);
        _ = match.Start();
        return match;
    }

    private Match Meet(string mode, params Seat[] seats)
    {
        var match = new Match(server, mode, seats);
        foreach (var client in seats.Select(seat => seat.Client).OfType<BattleClient>())
        {
            client.Match = match;
        }
        return match;
    }

    private void Leave(BattleClient client, BattleRequest request)
    {
        Forget(waiting => waiting.Client == client);
        lock (server.World)
        {
            var call = new Call(server, client.ID);
            if (call.Me.State.State == PlayerState.Queued)
            {
                States.GoIdle(call);
            }
        }
        request.Grant();
    }

    private bool Forget(Func<Seat, bool> which)
    {
        lock (queue)
        {
            return queue.RemoveAll(entry => which(entry.Seat)) > 0;
        }
    }

    /// <summary>Friends may watch, developers, and everybody once a link to the battle was given away; the player himself must not see more than he knows.</summary>
    private void Watch(BattleClient client, BattleRequest request)
    {
        string id = request.Text("client_id") ?? "";
        var match = clients.GetValueOrDefault(id)?.Match;
        Player player;
        lock (server.World)
        {
            var call = new Call(server, client.ID);
            player = (server.Options.ForDevelopers || match?.IsShared == true) && id != client.ID ? Profiles.Find(call, id) : Friends.Find(call, id);
        }
        if (player.MadeUp?.Online == PlayerState.InBattle)
        {
            match = ShowOf(player);
        }
        if (match is not { IsOver: false } || (player.MadeUp == null && !match.IsFoughtBy(id)))
        {
            throw ApiError.Invalid("There is no battle to watch.");
        }
        client.Match = match;
        match.Hear(client, request);
    }

    private Match ShowOf(Player player)
    {
        lock (shows)
        {
            if (shows.GetValueOrDefault(player.ID) is { IsOver: false } running)
            {
                return running;
            }
            Seat seat;
            lock (server.World)
            {
                seat = Lineup.OfMadeUp(new(server, player.ID));
            }
            return shows[player.ID] = Begin("practice", seat);
        }
    }
}
