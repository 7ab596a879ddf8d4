/*
 * Runs one battle from its setup to a winner. Fight builds it through Begin and Plan, waits until
 * the clients are ready, then gives each turn to the chimeras, the computer or a player, depending
 * on battle.Active. A seat's index in seats is also its side in the battle, so the seats must have
 * their final order before Fight starts. The methods share battle, and the clock with its limit
 * turnTime. A turn is over once battle.Turn has moved on or there is a winner, which is tested
 * again after each wait, since requests are served meanwhile.
 */
using System;
using System.Diagnostics;
using System.Linq;
using System.Threading.Tasks;
using Mobu.Rules;

namespace Mobu.Server;

/// <summary>The battle itself: whose turn it is, and how long.</summary>
internal sealed partial class Match
{
    /// <summary>
    /// The first two are full turns, the third is the turn of a player who is away, and the last is
    /// how often Play looks whether the line still stands.
    /// </summary>
    private const int duelSeconds = 40, blitzSeconds = 15, awaySeconds = 5, lineSeconds = 3;

    /// <summary>Between two moves of a battle that is only watched.</summary>
    private const double showPause = 3.5;

    /// <summary>What clients are told where there is no clock.</summary>
    private const int endless = 3600;

    /// <summary>Own turns in a row without a sign of life, after which a player is away, and after which he has given up.</summary>
    private const int silentTurns = 2, mostSilentTurns = 5;

    private readonly Stopwatch clock = new();
    /// <summary>
    /// The limit for the running turn, counted from the last restart of the clock. SetAway may
    /// replace it in mid-turn without a restart.
    /// </summary>
    private TimeSpan turnTime;
    /// <summary>
    /// Null until Fight has begun the battle; the turn methods rely on its being set.
    /// </summary>
    private Battle? battle;
    /// <summary>
    /// Set before Begin, because Plan writes it into the setup.
    /// </summary>
    private long startedAt;

    /// <summary>
    /// Without a clock, Play waits for as long as the player likes, and neither a lost line nor
    /// silence counts against him.
    /// </summary>
    private bool HasClock => mode is not ("pve" or Matches.Sandbox) && !IsLesson(mode);

    private int TurnSeconds => mode == "blitz" ? blitzSeconds : duelSeconds;

    private TimeSpan TimeLeft => turnTime - clock.Elapsed;

    private async Task Fight()
    {
        startedAt = server.Time.GetUtcNow().ToUnixTimeSeconds();
        battle = Begin();
        foreach (var seat in seats)
        {
            ForPlayer(seat, call => call.Me.State.Become(mode == "pve" ? PlayerState.InAdventure : PlayerState.InBattle, call.Seconds, call.Me.State.Data));
        }
        TellAll("game_started");
        // Without a clock this waits with no limit; with one, the battle goes on to the check
        // below even if somebody isn't ready.
        await Serve(HasClock ? Patience(20) : TimeSpan.MaxValue, () => Array.TrueForAll(seats, seat => seat.IsReady) || battle.Winner != null, (_, _) => false);
        if (battle.Winner == null && !IsAgainstComputer && seats.Length > 1 && Array.FindAll(seats, seat => !seat.IsReady) is { Length: > 0 } missing)
        {
            // With both missing nobody can be called the loser, and outside ranked battles a
            // missing player costs nothing, so the battle is cancelled.
            if (missing.Length > 1 || !IsForRank)
            {
                Cancel();
                return;
            }
            // Who has seen his opponent and leaves has given up.
            battle.Surrender(Array.IndexOf(seats, missing[0]));
            TellNews();
        }
        try
        {
            while (battle.Winner == null)
            {
                // The chimeras' side comes after those of the seats: with one seat it is side 1. A
                // seat without a client is played by the computer.
                await (battle.Active == seats.Length ? LetChimerasAct() : seats[battle.Active].Client == null ? LetComputerPlay(seats[battle.Active]) : Play(seats[battle.Active]));
            }
        }
        catch (OperationCanceledException) when ((IsForRank || mode == "gauntlet") && Array.Find(seats, IsHost) is { } leaver)
        {
            // Reached only in ranked and gauntlet battles with the host in a seat. The
            // cancellation ends here as his surrender; in other cases it passes on to the caller.
            battle.Surrender(Array.IndexOf(seats, leaver));
            TellNews();
        }
    }

    /// <summary>He closes the server with his game. Others only lose their battle.</summary>
    private bool IsHost(Seat seat) => seat.Client != null && seat.Client.ID == server.Options.Host?.Invoke();

    /// <summary>The first lesson speaks of certain cards, so they are dealt first, where the team has them.</summary>
    private Battle Begin()
    {
        // Each try calls Plan for a new seed. The first turn is started on a copy to see the
        // opening hand, so the battle returned is still before its first turn. After 300 failures
        // the lesson takes whatever is dealt.
        for (int tries = 0; MeetsChimeras && IsLesson(mode) && tries < 300; tries++)
        {
            var dealt = new Battle(server.BattleTables, Plan());
            var trial = dealt.Copy();
            trial.StartTurn();
            if (lessonCards.All(id => trial.Sides[0].Piles[Pile.Hand].Any(card => card.Ability.Id == id)))
            {
                return dealt;
            }
        }
        return new(server.BattleTables, Plan());
    }

    /// <summary>The slime strikes who stands in front, so that must be who has the shield.</summary>
    internal static PlayerSetup InLessonOrder(PlayerSetup player) =>
        player with { Fighters = [.. player.Fighters.OrderByDescending(fighter => fighter.Cards.Any(card => card.Ability == lessonCards[1]))] };

    /// <summary>
    /// Each call draws a new seed and also sets the field chimeras, so the field belongs to the
    /// plan made last, which is the one Begin returns.
    /// </summary>
    private BattleSetup Plan() => new()
    {
        Mode = mode switch { "blitz" => BattleMode.Blitz, "haunted" => BattleMode.Haunted, _ when MeetsChimeras => BattleMode.Adventure, _ => BattleMode.Duel },
        Players = [.. seats.Select(seat => IsLesson(mode) ? InLessonOrder(seat.Player) : seat.Player)],
        Chimeras = chimeras = MeetsChimeras ? PickChimeras() : null,
        Node = seats[0].Goal.Node,
        Seed = (ulong)Random.Shared.NextInt64(),
        BattleType = TypeName,
        Uuid = uuid,
        CreatedAt = FormattableString.Invariant($"{startedAt}"),
    };

    /// <summary>
    /// For example, "ranked" gives "ranked_pvb" against the computer and "ranked_pvp" otherwise; a
    /// lesson is "tutorial_pve" only if its node is above 0.
    /// </summary>
    private string TypeName => mode switch
    {
        "practice" or "ranked" or "blitz" => mode + (IsAgainstComputer ? "_pvb" : "_pvp"),
        "challenge" => "challenge_pvp",
        _ when IsLesson(mode) => seats[0].Goal.Node > 0 ? "tutorial_pve" : "tutorial_pvp",
        _ => mode,
    };

    private Task LetChimerasAct()
    {
        // StartTurn plays the foe's whole turn, so there is no move to wait for and no EndTurn.
        battle!.StartTurn();
        TellNews();
        return Task.CompletedTask;
    }

    private async Task LetComputerPlay(Seat seat)
    {
        int turn = battle!.Turn;
        StartClock(TurnSeconds);
        battle.StartTurn();
        TellNews();
        var brain = Brains.Of(IsLesson(mode) ? 0 : seat.Strength, (ulong)Random.Shared.NextInt64());
        while (!HasEnded(turn))
        {
            // The brain thinks on another thread, so it gets a copy and the live battle stays with
            // this method.
            var copy = battle.Copy();
            var move = skipsComputer ? null : await Task.Run(() => brain.Choose(copy)).WaitAsync(server.Stopping);
            AnswerWaiting();
            // The move was chosen for the state before the wait. If the turn is over by now, it
            // must not be played.
            if (HasEnded(turn))
            {
                return;
            }
            // A skip asked for during the thinking throws the move away too. Clearing the flag
            // makes one skip end only one turn.
            if (skipsComputer)
            {
                (skipsComputer, move) = (false, null);
            }
            // A refused move ends the turn as well; otherwise the loop could choose the same move
            // for ever.
            if (move is not { } play || battle.Play(battle.Active, play) != Refusal.None)
            {
                battle.EndTurn(battle.Active);
            }
            TellNews();
            if (IsShow)
            {
                await Serve(Patience(showPause), () => false, (_, _) => false);
            }
        }
    }

    private async Task Play(Seat seat)
    {
        int side = battle!.Active, turn = battle.Turn;
        // The player first sees what happened before; only then the time runs.
        await Serve(Patience(20), () => seat.ShownTurn >= turn || turn == 1 || !battle.IsBetweenTurns || seat.Client!.Line == null || battle.Winner != null, (_, _) => false);
        if (battle.Winner != null)
        {
            return;
        }

        bool isLost = HasClock && seat.Client!.Line == null;
        if (isLost)
        {
            // Done before the clock starts, so that the player gets the short turn at once.
            Miss(seat);
        }
        bool isThere = false;
        StartClock(seat.IsAway ? awaySeconds : TurnSeconds);
        battle.StartTurn();
        TellNews();
        while (!HasEnded(turn) && (!HasClock || TimeLeft > TimeSpan.Zero))
        {
            var look = Patience(lineSeconds);
            // Wakes after the shorter of the look interval and the time left, so that the line is
            // checked even if no request comes.
            await Serve(!HasClock ? TimeSpan.MaxValue : look < TimeLeft ? look : TimeLeft, () => HasEnded(turn), (from, request) =>
            {
                bool isMove = from == seat && TryMove(side, request);
                // TryMove is also true for a refused move, so a mistaken attempt still counts as a
                // sign of life.
                isThere |= isMove;
                return isMove;
            });
            // A line that is back at the second look was no loss worth a word.
            bool wasLost = isLost;
            isLost = HasClock && seat.Client!.Line == null;
            if (isLost && wasLost && !HasEnded(turn))
            {
                Miss(seat);
            }
        }
        if (battle.Winner != null)
        {
            return;
        }
        // Only turns in a row count: after the second silent one the player is away and his turns
        // are short, and after the fifth he surrenders. One move sets the count back to 0.
        seat.SilentTurns = isThere ? 0 : seat.SilentTurns + 1;
        if (HasEnded(turn))
        {
            return;
        }
        // Only a turn whose time ran out gets here, so it must be ended for the player.
        if (seat.SilentTurns >= silentTurns)
        {
            SetAway(seat, true);
        }
        if (seat.SilentTurns >= mostSilentTurns)
        {
            battle.Surrender(side);
        }
        else
        {
            battle.EndTurn(side);
        }
        TellNews();
    }

    /// <summary>The other player needn't wonder for whom he waits.</summary>
    private void Miss(Seat seat)
    {
        seat.HasLostLine = true;
        SetAway(seat, true);
    }

    /// <summary>The player gives a sign of life.</summary>
    private void ComeBack(Seat seat)
    {
        (seat.SilentTurns, seat.HasLostLine) = (0, false);
        SetAway(seat, false);
    }

    private void SetAway(Seat seat, bool isAway)
    {
        if (seat.IsAway == isAway || battle?.Winner != null)
        {
            return;
        }
        seat.IsAway = isAway;
        int side = Array.IndexOf(seats, seat);
        // If it is his turn, he gets the full limit back, but the clock runs on: back after 3
        // seconds, he has those 3 already used up.
        if (!isAway && side == battle!.Active)
        {
            turnTime = Patience(TurnSeconds);
        }
        battle!.SetAway(side, isAway);
        TellNews();
    }

    private bool HasEnded(int turn) => battle!.Winner != null || battle.Turn != turn;

    private void StartClock(int seconds)
    {
        turnTime = Patience(seconds);
        clock.Restart();
    }

    /// <summary>What only the player whose turn it is may do.</summary>
    /// <returns>Whether the request was of that kind.</returns>
    private bool TryMove(int side, BattleRequest request)
    {
        if (request.Wish is not ("play_card" or "lunar_tribute" or "end_turn"))
        {
            return false;
        }
        // Stops a late request from acting in a later turn. It returns true because the request
        // was of this kind and has had its answer.
        if (request.Number("turn_number") != battle!.Turn)
        {
            request.Refuse("This turn is over.");
            return true;
        }
        var refusal = request.Wish switch
        {
            "play_card" => PlayCard(side, request),
            "lunar_tribute" => request.Numbers("card_ids") is { Count: > 0 } cards ? battle.PayTribute(side, [.. cards.Distinct()]) : Refusal.NotInHand,
            _ => battle.EndTurn(side),
        };
        if (refusal != Refusal.None)
        {
            request.Refuse($"{refusal}");
            return true;
        }
        request.Grant();
        TellNews();
        // After "end_turn" the side may no longer be active, and then SetAway leaves the new
        // turn's limit alone.
        ComeBack(seats[side]);
        return true;
    }

    private Refusal PlayCard(int side, BattleRequest request)
    {
        // The pattern turns away a missing number as well, and its range lets the cast to uint
        // keep the value.
        if (request.Number("card_id") is not (>= 0 and <= uint.MaxValue and var card))
        {
            return Refusal.NotInHand;
        }
        var targets = request.Numbers("target_fighter_indices")?.Distinct().ToList();
        // Repeated targets count once, so [2, 2] means fighter 2. An empty list plays the card
        // without a target, but a missing list is refused.
        return targets switch
        {
            null or { Count: > 1 } => Refusal.WrongTarget,
            [] => battle!.Play(side, new((uint)card)),
            [var target] when target < battle!.Fighters.Count => battle.Play(side, new((uint)card, (int)target)),
            _ => Refusal.WrongTarget,
        };
    }
}
