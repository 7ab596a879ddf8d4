using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Channels;
using System.Threading.Tasks;
using Microsoft.Extensions.Logging;

namespace Mobu.Server;

/// <summary>
/// Two sides from the moment they have met until nobody asks for their battle any more. What the clients want waits in a
/// line and is done one after the other, by this one task; so nothing here needs a lock but the players' world.
/// </summary>
internal sealed partial class Match
{
    /// <summary>After the end clients may still have lost connections, and questions.</summary>
    private static readonly TimeSpan farewell = TimeSpan.FromMinutes(10);

    private readonly ServerContext server;
    private readonly string mode;
    private readonly Channel<(BattleClient From, BattleRequest Request)> requests = Channel.CreateUnbounded<(BattleClient, BattleRequest)>();
    private readonly string uuid = Guid.NewGuid().ToString();

    /// <summary>Once it is known who begins, that one comes first.</summary>
    private Seat[] seats;

    public Match(ServerContext server, string mode, Seat[] seats)
    {
        (this.server, this.mode, this.seats) = (server, mode, seats);
        // Chimeras have no seat.
        if (!MeetsChimeras && seats.Length == 1)
        {
            this.seats = [seats[0], Lineup.Against(seats[0], server)];
        }
    }

    /// <summary>Its players are free to queue again.</summary>
    public bool IsOver { get; private set; }

    /// <summary>Somebody who sees it has given away a link to it, and whoever follows that may watch.</summary>
    public bool IsShared { get; private set; }

    /// <summary>Comes at the latest when the server closes.</summary>
    public Task End { get; private set; } = Task.CompletedTask;

    /// <summary>Nobody but spectators is here.</summary>
    private bool IsShow => Array.TrueForAll(seats, seat => seat.Client == null);

    /// <summary>Lessons with a place on the map, too.</summary>
    private bool MeetsChimeras => mode == "pve" || IsLesson(mode) && seats[0].Goal.Node > 0;

    private bool IsForRank => mode is "ranked" or "tournament";

    private bool IsAgainstComputer => Array.Exists(seats, seat => seat.Client == null);

    public static bool IsLesson(string mode) => mode is "tutorial" or "pvpTutorial";

    public bool IsFoughtBy(string player) => Array.Exists(seats, seat => seat.Client?.ID == player);

    public void Hear(BattleClient client, BattleRequest request) => requests.Writer.TryWrite((client, request));

    public Task Start() => End = Run();

    private async Task Run()
    {
        try
        {
            await DecideWhoBegins();
            await ChooseGauntletBoons();
            await Fight();
            await OfferBoon();
            await Serve(farewell, () => false, (_, _) => false);
        }
        catch (OperationCanceledException) when (server.Stopping.IsCancellationRequested)
        {
            // The server closes.
        }
        catch (Exception exception)
        {
            server.Log.LogError(exception, "A {Mode} battle failed", mode);
            Cancel();
        }
        Close();
    }

    /// <summary>Nobody belongs to this battle any longer.</summary>
    private void Close()
    {
        IsOver = true;
        foreach (var client in seats.Select(seat => seat.Client).OfType<BattleClient>().Concat(watchers).Where(client => client.Match == this))
        {
            client.Match = null;
        }
    }

    private void Cancel()
    {
        Close();
        foreach (var seat in seats.Where(seat => seat.Client != null))
        {
            ForPlayer(seat, States.GoIdle);
            seat.Tell("game_canceled");
        }
    }

    /// <summary>Answers the clients until something has happened, or the time is up.</summary>
    /// <param name="answer">Takes what belongs to the moment. The rest is the same all the time.</param>
    private async Task Serve(TimeSpan time, Func<bool> isDone, Func<Seat, BattleRequest, bool> answer)
    {
        using var late = CancellationTokenSource.CreateLinkedTokenSource(server.Stopping);
        if (time < TimeSpan.MaxValue)
        {
            late.CancelAfter(time > TimeSpan.Zero ? time : TimeSpan.Zero);
        }
        try
        {
            while (!isDone())
            {
                var (client, request) = await requests.Reader.ReadAsync(late.Token);
                var seat = Array.Find(seats, seat => seat.Client == client);
                if (seat == null || !answer(seat, request))
                {
                    AnswerAnytime(client, seat, request);
                }
            }
        }
        catch (OperationCanceledException) when (!server.Stopping.IsCancellationRequested)
        {
            // Time is up.
        }
    }

    /// <summary>Waits for a choice before the battle. Who comes back to it sees a full clock, and has so much time again, but only once.</summary>
    private async Task ServeChoice(TimeSpan time, Func<bool> isDone, Func<Seat, BattleRequest, bool> answer)
    {
        var returned = new HashSet<Seat>();
        bool isBack;
        do
        {
            isBack = false;
            await Serve(time, () => isBack || isDone(), (seat, request) =>
            {
                isBack = request.IsStart && returned.Add(seat);
                return !request.IsStart && answer(seat, request);
            });
        }
        while (isBack);
    }

    /// <summary>How long to wait for people. Tests have less time.</summary>
    private TimeSpan Patience(double seconds) => TimeSpan.FromSeconds(seconds) * server.Options.BattlePatience;

    private void ForPlayer(Seat seat, Action<Call> act)
    {
        if (seat.Client != null)
        {
            lock (server.World)
            {
                act(new(server, seat.Client.ID));
            }
        }
    }

    private void TellAll(string message, object? data = null)
    {
        foreach (var seat in seats)
        {
            seat.Tell(message, data);
        }
    }
}
