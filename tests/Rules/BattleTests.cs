/*
 * Checks what battles tell their viewers. A Replica starts from what a viewer knows at first and
 * then plays only the messages sent to him; it must always equal what Seen finds that he may see
 * in the real battle. Others make sure that hidden card order leaves no trace in the messages, and
 * that all abilities and tools can be played. SetupOf makes the battles from a kind and a seed,
 * and EditTests uses it, too.
 */
using System;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Mobu.Rules;
using Mobu.Rules.Model;
using Xunit;

namespace Mobu.Tests.Rules;

/// <summary>Whole battles between computer players.</summary>
public class BattleTests
{
    private static readonly Teams teams = new(Tables.All, Path.Combine(AppContext.BaseDirectory, "tables"));

    /// <summary>
    /// A kind of battle and how many seeds it is played with, so "blitz" runs with the seeds 0 to
    /// 7.
    /// </summary>
    public static TheoryData<string, int> Battles => new()
    {
        { "duel", 20 }, { "blitz", 8 }, { "haunted", 4 }, { "adventure", 20 }, { "gauntlet", 8 },
    };

    [Theory]
    [MemberData(nameof(Battles))]
    public void After_every_message_each_viewer_knows_what_he_may_and_no_more(string kind, int count) => Parallel.For(0, count, seed =>
    {
        var battle = new Battle(Tables.All, SetupOf(kind, seed));
        var replicas = Enum.GetValues<Viewer>().Select(viewer => new Replica(battle.Known(viewer))).ToList();
        int played = 0;
        // The complement gives the second brain a chance of its own: for seed 0 the two get 0 and
        // the largest ulong.
        Arena.Run(battle, new GreedyBrain(new((ulong)seed), mistakes: 30), new GreedyBrain(new((ulong)~seed), mistakes: 30), () =>
        {
            // Chimeras send several messages at once.
            for (; played < battle.Messages(Viewer.Spectator).Count; played++)
            {
                foreach (var (viewer, replica) in replicas.Index())
                {
                    // The position in the list serves as the viewer, which holds as long as the
                    // values of Viewer count up from 0 without gaps.
                    replica.Play(battle.Messages((Viewer)viewer)[played]);
                }
            }
            foreach (var (viewer, replica) in replicas.Index())
            {
                Assert.Equal(Seen.Of(battle, (Viewer)viewer), Seen.In(replica.State));
            }
        });
        Assert.NotNull(battle.Winner);
        foreach (var (viewer, replica) in replicas.Index())
        {
            // A viewer who comes only now must be told the same as one who followed every message.
            Assert.Equal(Seen.In(battle.Known((Viewer)viewer)), Seen.In(replica.State));
        }
    });

    [Fact]
    public void Nothing_tells_in_which_order_the_cards_lie()
    {
        var stories = new[] { 1ul, 2ul }.Select(seed =>
        {
            // Here only the seed of the battle differs, and the log is taken before the first
            // turn.
            var battle = new Battle(Tables.All, SetupOf("duel", 3) with { Seed = seed });
            var told = Enum.GetValues<Viewer>().Select(viewer => Convert.ToHexString(Writer.Bytes(battle.Recording(viewer).InitiateLog))).ToList();

            // The same battle, but for what lies in the draw pile: all of its cards get dearer, and then one creature leaves its cards to another.
            battle = new Battle(Tables.All, SetupOf("duel", 3));
            battle.StartTurn();
            // Only the order of the first side's draw pile depends on the seed here; the setup is
            // the same for both stories.
            battle.Sides[0].Piles.Shuffle(Pile.Draw, new(seed));
            battle.EndTurn(0);
            battle.StartTurn();
            foreach (var (card, effects, target) in new[] { ("skill", "give foes Doubt 1", (int?)null), ("melee attack 999", "", 0) })
            {
                Assert.Equal(Refusal.None, battle.Play(1, new(battle.AddCard(Example.Card("example", card, effects), 3, Pile.Hand).Id, target)));
            }
            return told.Concat(Enum.GetValues<Viewer>().SelectMany(viewer => battle.Messages(viewer)).Select(message => Convert.ToHexString(Writer.Bytes(message)))).ToList();
        }).ToList();
        Assert.Equal(stories[0], stories[1]);
    }

    [Fact]
    public void Every_card_of_every_stage_can_be_played() => Parallel.ForEach(Tables.All.Abilities.Concat(Tables.All.Tools), ability =>
    {
        // The fighters are counted through both sides: Ann 0, Amy 1, Bob 2 and Cid 3. The cards
        // below are given to them by these numbers.
        var battle = Example.Begin("Ann 100 health 60 Rage 1 Poison 1 / Amy 100 health 30", "Bob 300 shield 10 Leaf 1 / Cid 300", "");
        foreach (var other in Tables.All.Abilities.Take(12))
        {
            battle.AddCard(other, 1, Pile.Draw);
        }
        battle.Publish();
        var replicas = Enum.GetValues<Viewer>().Select(viewer => new Replica(battle.Known(viewer))).ToList();
        // The replicas know these messages already from their first description, so they are
        // skipped below; played again, they would be applied twice.
        int told = battle.Messages(Viewer.Spectator).Count;
        battle.Sides[0].Energy = 9;
        var card = battle.AddCard(ability, 0, Pile.Hand);
        // An unplayable card is not among the moves. Find then returns the default, which Play
        // refuses as not in the hand.
        var played = battle.Play(0, battle.Moves().Find(move => move.Card == card.Id));
        // The id stands on both sides only so that a failure names the card.
        Assert.Equal((ability.Id, ability.Has(Traits.Unplayable) ? Refusal.NotInHand : Refusal.None), (ability.Id, played));
        battle.EndTurn(0);
        battle.StartTurn();
        // An answer from Bob to Ann, so that what the card left behind meets an attack, too.
        battle.Play(1, new(battle.AddCard(Tables.All.Tool("Shuriken"), 2, Pile.Hand).Id, 0));
        battle.Publish();
        foreach (var (viewer, replica) in replicas.Index())
        {
            foreach (var message in battle.Messages((Viewer)viewer).Skip(told))
            {
                replica.Play(message);
            }
            Assert.Equal(Seen.Of(battle, (Viewer)viewer), Seen.In(replica.State));
        }
    });

    /// <summary>
    /// All chance comes from the seed, so the same kind and seed give the same battle; the test of
    /// the card order builds on that. A "gauntlet" is a duel in which each player has a boon, and
    /// in an "adventure" one player with a boon meets chimeras.
    /// </summary>
    internal static BattleSetup SetupOf(string kind, int seed)
    {
        var chance = new Chance((ulong)seed);
        var adventure = Tables.All.Teams.SelectMany(teams => teams).ToList();
        string[] boons = [.. Tables.All.Boons.Keys];
        return new()
        {
            Seed = (ulong)seed,
            Mode = kind switch { "blitz" => BattleMode.Blitz, "haunted" => BattleMode.Haunted, "adventure" => BattleMode.Adventure, _ => BattleMode.Duel },
            Chimeras = kind == "adventure" ? chance.Pick(adventure) : null,
            Players = [.. Enumerable.Range(0, kind == "adventure" ? 1 : 2).Select(side =>
                Teams.Player($"Player {side}", teams.Random(chance, seed % 4)) with { Boons = kind is "gauntlet" or "adventure" ? [chance.Pick(boons)] : [] })],
        };
    }
}
