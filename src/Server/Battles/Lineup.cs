/*
 * Turns stored creatures into the setups a battle is built from, and wraps a side's setup in a
 * Seat with its rank and goal. The caller's side comes from his team or his run, while Against
 * mirrors a finished seat into a foe for the computer, so it needs that seat first. Each path ends
 * in the private Of that makes a FighterSetup from a creature and its loadout; Against shapes its
 * creatures with Grown before that. Against locks World for its own lookup, whereas the methods
 * that are given a Call take no lock.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Mobu.Rules;

namespace Mobu.Server;

/// <summary>Who goes into a battle, with everything that the creatures wear.</summary>
internal static class Lineup
{
    /// <summary>Numbers that no starter has.</summary>
    private const int firstNumber = 9001;

    /// <summary>The side of the player who makes the call. In the adventure only those of the run who are awake fight on.</summary>
    public static Seat Of(Call call, BattleClient? client, PlayerState state)
    {
        var me = call.Me;
        var team = Teams.Find(me, state.TeamID);
        // A run replaces the team only in mode "pve"; without a run the whole team is taken there
        // too. Members whose creature can't be found become null and are dropped by OfType below,
        // so a side can be smaller than its team.
        var members = state.Data.Mode == "pve" && me.Roguelike is { } run ? run.Fighters : RunFighter.AllOf(team);
        var (rank, tier) = Ranks.Of(me.Vstar, call.Tables);
        return new(new()
        {
            Fighters = [.. members.Where(member => member.Health != 0).Select(member => Of(call, member)).OfType<FighterSetup>()],
            UserId = me.ID,
            Name = me.Name ?? "",
            TeamId = FormattableString.Invariant($"{team.ID}"),
            TeamName = team.Name,
            Rank = $"{rank}",
            Tier = (byte)tier,
        }, client)
        {
            // Only named players with strictly more Vstar count, so equals share a place: with 50,
            // 40 and 40, both of the latter get 2.
            TopRank = 1 + call.World.Players.Values.Count(player => player.Name != null && player.Vstar > me.Vstar),
            Vstar = me.Vstar,
            Strength = Math.Min((int)rank, Brains.Strongest),
            Friend = state.Data.FriendID,
            Goal = state.Goal,
        };
    }

    /// <summary>The friend of a challenge, if the server makes him up.</summary>
    public static Player? MadeUpFriend(Seat seat, World world) =>
        world.Players.GetValueOrDefault(seat.Friend ?? "") is { MadeUp: not null } friend ? friend : null;

    /// <summary>What a creature of the run has when nothing hurts it.</summary>
    public static int FullHealth(Call call, RunFighter member) => Of(call, member)?.HealthWithRunes(call.Server.BattleTables) ?? 0;

    /// <summary>The side of a made-up player, whom the computer plays.</summary>
    public static Seat OfMadeUp(Call call) => Of(call, null, new() { TeamID = call.Me.Teams[0].ID });

    /// <summary>Somebody for the computer to play, whose creatures are as strong as those of the player.</summary>
    public static Seat Against(Seat rival, ServerContext server)
    {
        var row = server.Content.Opponents[Random.Shared.Next(server.Content.Opponents.Count)];
        Player? friend;
        lock (server.World)
        {
            friend = MadeUpFriend(rival, server.World);
        }
        // No player's id looks so.
        string id = friend?.ID ?? "computer-" + row.Name.ToLowerInvariant().Replace(' ', '-');
        // The rank shown is the friend's where there is one, but the seat's Vstar and Strength
        // stay those of the rival.
        var (rank, tier) = Ranks.Of(friend?.Vstar ?? rival.Vstar, server.Tables);
        // Zip stops at the shorter list, so each fighter has a counterpart. Level and Health are
        // copied from it last, over what the grown creature has itself. Places 0, 1 and 2 get the
        // numbers 9001, 9002 and 9003, which keeps the fighters' ids apart.
        return new(rival.Player with
        {
            UserId = id,
            Name = friend?.Name ?? row.Name,
            Rank = $"{rank}",
            Tier = (byte)tier,
            TeamId = "0",
            TeamName = row.Name,
            Fighters = [.. rival.Player.Fighters.Zip(row.Creatures).Select((pair, place) => Of(Grown(pair.Second, pair.First, id, firstNumber + place), null) with { Level = pair.First.Level, Health = pair.First.Health })],
        })
        { Vstar = rival.Vstar, Strength = rival.Strength };
    }

    /// <summary>The three with whom everybody begins.</summary>
    public static List<FighterSetup> OfNewcomer(ServerContext server, string owner)
    {
        // A temporary player who only collects the starters' creatures; he isn't entered in World.
        var player = new Player { ID = owner };
        foreach (var starter in server.Content.Newcomer.Starters.Take(Teams.Size).Select(id => server.Tables.Starters[id]))
        {
            Starters.Join(player, starter, server.Tables);
        }
        return [.. player.Creatures.Select(creature => Of(creature, null))];
    }

    /// <summary>
    /// Null if the player has no such creature. Callers must expect that: Of drops the member, and
    /// FullHealth gives 0.
    /// </summary>
    private static FighterSetup? Of(Call call, RunFighter member)
    {
        if (Creatures.Find(call.Me, member.MobuType, member.ID) is not { } creature)
        {
            return null;
        }
        var starter = call.Tables.Starters.Values.FirstOrDefault(row => member.MobuType == MobuType.starter && row.MobuID == member.ID);
        // Health stays the creature's full value, while Left carries what the run has left of it.
        return Of(creature, Loadouts.Find(call.Me, creature)) with
        {
            Name = creature.Name == "" && starter != null ? starter.Name : creature.Name,
            Left = member.Health,
            Boons = member.Boons,
        };
    }

    /// <summary>
    /// The Id joins type, number and owner, since numbers alone may repeat between players and the
    /// ids serve as dictionary keys. Without a loadout there are no runes and no charms, and an
    /// empty charm counts as none.
    /// </summary>
    private static FighterSetup Of(Creature creature, Loadout? loadout) => new()
    {
        Id = FormattableString.Invariant($"{creature.MobuType}_{creature.ID}_{creature.UserID}"),
        Name = creature.Name,
        Class = $"{creature.Class}",
        Level = creature.Xp.CurrentLevel,
        Stage = creature.MobuType == MobuType.starter ? Genes.BodyStage(creature.Genes) : creature.Stage,
        Genes = creature.Genes,
        GenesMetamorph = creature.GenesMetamorph,
        Health = creature.Stats.Hp,
        Cards =
        [
            .. CreaturePart.Of(creature).Select(part =>
                new CardSetup(part.AbilityID, part.Stage, loadout?.CharmPoints.GetValueOrDefault(part.Type)?.Charm is { Length: > 0 } charm ? charm : null)),
        ],
        Runes = loadout?.Runes ?? [],
    };

    /// <summary>
    /// Takes the looks from the opponent's row, but the stages of body and parts from the fighter
    /// that it must match.
    /// </summary>
    private static Creature Grown(OpponentCreature creature, FighterSetup like, string owner, int number)
    {
        string genes = Genes.WithBodyStage(creature.Genes, like.Stage);
        foreach (var card in like.Cards)
        {
            // The piece after the first hyphen of the ability's id must name a PartType, in
            // whatever case, or Enum.Parse throws. Each pass builds on the genes of the one
            // before.
            genes = Genes.WithPartStage(genes, Enum.Parse<PartType>(card.Ability.Split('-')[1], ignoreCase: true), card.Stage);
        }
        return new() { ID = number, UserID = owner, Class = GeneText.Decode(genes).@class.ToClass(), Name = creature.Name, Genes = genes };
    }
}
