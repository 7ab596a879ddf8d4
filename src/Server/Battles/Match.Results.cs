/*
 * Settles a finished battle once: TellNews calls Settle as soon as there is a winner, before it
 * sends out the last messages. For each seat Settle takes a snapshot with Record, then changes the
 * player's state, missions, items and rating under ForPlayer's lock, and leaves the outcome in
 * seat.Gains. A computer's seat is only recorded. Afterwards Keep archives the battle, except for
 * lessons and battles without a player, and TellGains sends the gains. The code relies on battle
 * being set, and place is the index into both seats and battle.Sides.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Microsoft.Extensions.Logging;
using Mobu.Rules;
using Mobu.Rules.Model;

namespace Mobu.Server;

/// <summary>What a battle changes for its players, and what is kept of it.</summary>
internal sealed partial class Match
{
    /// <summary>Who gives up earlier than this, or with fewer cards played, gets nothing.</summary>
    private const int earlyTurn = 15, fewCards = 5;

    /// <summary>One slime, as weak as they come.</summary>
    internal static readonly ChimeraTeam LessonFoe = new(101, [("SlimeLantern", 0, 0)]);

    /// <summary>A bite, and a shield against the answer.</summary>
    private static readonly string[] lessonCards = ["beast-mouth-05", "plant-ears-02"];

    /// <summary>Two of it tell that the player has had the first lesson, and what it gives.</summary>
    private const string lessonMark = "feature_combat_tutorial";

    /// <summary>
    /// Must be set before a pve battle is settled. Keep also accepts null, and then stores the team
    /// 0 with no members.
    /// </summary>
    private ChimeraTeam? chimeras;

    /// <summary>The player goes on to another place of the adventure.</summary>
    private bool isOnTheWay;

    private void Settle()
    {
        // Set before anything else, since TellNews tests it: a battle whose end has been handled
        // must not pay out again.
        IsOver = true;
        List<RecordedPlayer> players = [];
        for (int place = 0; place < seats.Length; place++)
        {
            var seat = seats[place];
            // Taken outside ForPlayer, so a computer's seat gets a record too; its NewVstar stays
            // equal to OldVstar.
            var player = Record(seat, place);
            ForPlayer(seat, call =>
            {
                call.Me.State.Become(PlayerState.Idle, call.Seconds);
                (int? mxp, int level) = (null, 0);
                // Giving up too early costs the deeds and the mode's reward only. Rating, gauntlet
                // score and adventure are settled below anyway, and in pve Roguelike.Settle
                // replaces mxp.
                if (HasEarned(place))
                {
                    CountDeeds(call, place);
                    mxp = Reward(call, place, player);
                }
                // The mark is given together with the reward, so a repeated tutorial doesn't pay
                // again. Who quit gets neither, and can still earn both later.
                if (mode == "tutorial" && !seat.HasQuit && call.Items[lessonMark] == 0)
                {
                    call.Items.Add(lessonMark, 2);
                    call.Items.Give("tutorial_reward");
                }
                Era.Remember(call);
                if (IsForRank)
                {
                    // A seat's Vstar is fixed when the seat is made, so the second player is rated
                    // against the first one's old value, not the one just changed here.
                    call.Me.Vstar = Ranks.After(call.Me.Vstar, seats[1 - place].Vstar, ScoreOf(place));
                }
                else if (mode == "gauntlet")
                {
                    Gauntlets.Count(call, ScoreOf(place));
                }
                else if (mode == "pve")
                {
                    (isOnTheWay, mxp, level) = Roguelike.Settle(call, battle!, seat, chimeras!);
                }
                call.Server.Store.SaveSoon();
                // Has to follow the steps above that can give items. The closure changes the outer
                // player, so the list gets this version.
                player = player with { NewVstar = call.Me.Vstar, Rewards = [.. call.Items.Deltas.Where(item => item.Quantity > 0)] };
                seat.Gains = new
                {
                    mxp,
                    ranked_data = IsForRank ? new { old_vstar = player.OldVstar, new_vstar = player.NewVstar } : null,
                    items = player.Rewards,
                    acension_level = level,
                };
            });
            players.Add(player);
        }
        if (!IsLesson(mode) && !IsShow)
        {
            Keep(players);
        }
        Array.ForEach(seats, TellGains);
    }

    /// <summary>
    /// Also called when a player asks for the action logs, so Gains may be null because the battle
    /// still goes on. Only ForPlayer's callback fills it, and that needs a client, hence Client!.
    /// </summary>
    private static void TellGains(Seat seat)
    {
        if (seat.Gains != null)
        {
            seat.Client!.Tell("reward_items", seat.Gains);
        }
    }

    /// <returns>The experience that each creature has gained; none in modes that give nothing.</returns>
    private int? Reward(Call call, int place, RecordedPlayer player)
    {
        if (!server.Content.BattleRewards.TryGetValue(mode, out var row))
        {
            return null;
        }
        var reward = battle!.Winner == place ? row.Win : battle.Winner == Battle.Draw ? row.Draw : row.Loss;
        // The row belongs to the content that all battles share, so the raised amounts go into
        // copies.
        var items = reward.Items.ConvertAll(item => item with { Quantity = Blessings.Raise(call, "battle", item.ItemID, item.Quantity) });
        call.Items.Add(items);
        // If CountHaunted returns true, the same raised items are given a second time: 3 of an
        // item become 6. Experience isn't doubled.
        if (mode == "haunted" && PlayerStats.CountHaunted(call))
        {
            call.Items.Add(items);
        }
        int experience = Blessings.Raise(call, "growth", "mxp", reward.Mxp);
        Potions.Teach(call, player.Fighters.Select(fighter => (Enum.Parse<MobuType>(fighter.MobuType), fighter.MobuID)), experience);
        return experience;
    }

    /// <summary>1 for a win, 0 for a loss.</summary>
    private double ScoreOf(int place) => battle!.Winner == place ? 1 : battle.Winner == Battle.Draw ? 0.5 : 0;

    /// <summary>
    /// Who doesn't surrender has earned it, even by losing. After a surrender 5 cards are needed,
    /// and also turn 15 or at most a quarter of the health: 6 cards on turn 8 with 20% left will
    /// do, 4 cards on turn 20 won't.
    /// </summary>
    private bool HasEarned(int place)
    {
        var side = battle!.Sides[place];
        return !side.HasSurrendered || side.AllCardsPlayed >= fewCards && (battle.Turn >= earlyTurn || HealthLeft(place) <= 0.25);
    }

    private void CountDeeds(Call call, int place)
    {
        // These modes leave missions and mails untouched. Elsewhere a draw counts as a battle, but
        // neither as a win nor as a loss.
        if (mode is Matches.Challenge or Matches.Sandbox || IsLesson(mode))
        {
            return;
        }
        Missions.Count(call, Deed.Battle);
        if (battle!.Winner == place)
        {
            Missions.Count(call, Deed.Win);
            Mails.Send(call, "first_win");
        }
        else if (battle.Winner != Battle.Draw)
        {
            Mails.Send(call, "first_loss");
        }
    }

    /// <summary>
    /// The share of the whole side, not of one fighter: 50 of 100 and 0 of 100 give 0.25. The cast
    /// keeps the division from dropping the fraction.
    /// </summary>
    private double HealthLeft(int place)
    {
        var fighters = battle!.Fighters.Where(fighter => fighter.Side == place).ToList();
        return fighters.Sum(fighter => fighter.Health) / (double)fighters.Sum(fighter => fighter.MaxHealth);
    }

    /// <summary>
    /// NewVstar starts as the old value until Settle replaces it. TeamId must be a whole number, or
    /// int.Parse throws. The health is kept as a rounded percentage: 0.256 becomes 26.
    /// </summary>
    private RecordedPlayer Record(Seat seat, int place) => new()
    {
        UserID = seat.Player.UserId,
        IsComputer = seat.Client == null,
        Rank = seat.Player.Rank,
        Tier = seat.Player.Tier ?? 0,
        TopRank = seat.TopRank,
        OldVstar = seat.Vstar,
        NewVstar = seat.Vstar,
        CardsPlayed = battle!.Sides[place].AllCardsPlayed,
        HealthLeft = Math.Round(HealthLeft(place) * 100),
        TeamID = int.Parse(seat.Player.TeamId, System.Globalization.CultureInfo.InvariantCulture),
        TeamName = seat.Player.TeamName,
        Fighters = [.. seat.Player.Fighters.Select(Record)],
    };

    /// <summary>
    /// An Id like "Beast_1234" is split into type and number. A charm's key is the second piece of
    /// the ability, "mouth" for "beast-mouth-05"; two charmed cards with the same piece would make
    /// ToDictionary throw.
    /// </summary>
    private static RecordedFighter Record(FighterSetup fighter, int position)
    {
        string[] id = fighter.Id.Split('_');
        return new()
        {
            MobuType = id[0],
            MobuID = long.Parse(id[1], System.Globalization.CultureInfo.InvariantCulture),
            Name = fighter.Name,
            Genes = fighter.Genes,
            Position = position,
            Charms = fighter.Cards.Where(card => card.Charm != null).ToDictionary(card => card.Ability.Split('-')[1], card => card.Charm!),
            Runes = fighter.Runes,
        };
    }

    private void Keep(List<RecordedPlayer> players)
    {
        // The log holds what a spectator may see. Its messages are built anew to carry their
        // times; TellNews has stamped the last ones before it calls Settle.
        var told = battle!.Recording(Viewer.Spectator);
        var recording = new BattleLog
        {
            InitiateLog = told.InitiateLog,
            ActionLogs = new(default, Enumerable.Range(0, stamps.Count).Select(index => Message(Viewer.Spectator, index))),
        };
        // Winner must be decided by now. For EndReason silence is tested first, so "Afk" wins over
        // "Surrender" when both apply.
        var record = new BattleRecord
        {
            Uuid = uuid,
            Mode = mode,
            Type = TypeName,
            StartedAt = startedAt,
            EndedAt = server.Time.GetUtcNow().ToUnixTimeSeconds(),
            Winner = battle.Winner!.Value,
            EndReason = Array.Exists(seats, seat => seat.SilentTurns >= mostSilentTurns) ? "Afk" : battle.Sides.Any(side => side.HasSurrendered) ? "Surrender" : "Normal",
            Turns = battle.Turn,
            Node = seats[0].Goal.Node,
            ChimeraTeam = chimeras?.Id ?? 0,
            Chimeras = [.. chimeras?.Members.Select(member => member.Chimera) ?? []],
            Players = players,
        };
        // A failed write costs the history entry only: Settle goes on and the players still hear
        // of their gains. Other exceptions pass to the caller.
        try
        {
            server.Archive.Add(record, Writer.Bytes(recording));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            server.Log.LogError(exception, "A battle can't be kept for the history");
        }
    }
}
