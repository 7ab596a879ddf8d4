/*
 * Changes battles from outside through Battle.Edit and checks that the rules and the viewers keep
 * up. One test plays whole battles with random edits and compares a Replica for each viewer with
 * the real battle after every step. The others make single edits in small battles from Example,
 * and look at the fighters or at what Known tells a viewer.
 */
using System;
using System.Linq;
using Mobu.Rules;
using Xunit;
using Status = Mobu.Rules.Status;

namespace Mobu.Tests.Rules;

/// <summary>Battles that somebody changes while they go on.</summary>
public class EditTests
{
    [Fact]
    public void Whatever_is_changed_the_battle_goes_on_and_players_see_it()
    {
        for (int seed = 0; seed < 10; seed++)
        {
            var battle = new Battle(Tables.All, BattleTests.SetupOf("duel", seed));
            var replicas = Enum.GetValues<Viewer>().Select(viewer => (Viewer: viewer, Copy: new Replica(battle.Known(viewer)))).ToList();
            // The edits have a chance of their own, apart from those of the battle and the brains,
            // and the seed makes a failure come again.
            var random = new Random(seed);
            int told = 0;
            Arena.Run(battle, new GreedyBrain(new((ulong)seed), mistakes: 30), new GreedyBrain(new((ulong)~seed), mistakes: 30), () =>
            {
                // After about every third step, but not once somebody has won, as Change needs a
                // living fighter on the side it picks.
                if (battle.Winner == null && random.Next(3) == 0)
                {
                    battle.Edit(() => Change(battle, random));
                }
                // A step and the edit after it may send several messages or none, so all new ones
                // are played before comparing.
                for (; told < battle.Messages(Viewer.Spectator).Count; told++)
                {
                    foreach (var (viewer, copy) in replicas)
                    {
                        copy.Play(battle.Messages(viewer)[told]);
                    }
                }
                Assert.All(replicas, replica => Assert.Equal(Seen.Of(battle, replica.Viewer), Seen.In(replica.Copy.State)));
            });
        }
    }

    private static readonly Pile[] piles = [Pile.Draw, Pile.Hand, Pile.Discard, Pile.Banished];

    private static void Change(Battle battle, Random random)
    {
        int side = random.Next(2);
        var fighter = battle.Living(side)[^1];
        // The upper bound is left out, so BloodMoon and what comes after it are never picked.
        var status = (Status)random.Next((int)Status.BloodMoon);
        // Cards from all piles of the side, in random order, so that the edits below also get some
        // that lie elsewhere.
        uint[] cards = [.. battle.Sides[side].Piles.All.Select(card => card.Id)];
        random.Shuffle(cards);
        switch (random.Next(9))
        {
            case 0: battle.SetEnergy(side, random.Next(12)); break;
            case 1: battle.SetEnergyPerTurn(side, 2 + random.Next(4)); break;
            // Health is 0, 40, 80 or 120 and the second number 20 to 319, so the edit may also
            // kill, or ask for 120 health with a limit of 20.
            case 2: battle.SetHealth(fighter.Index, random.Next(4) * 40, 20 + random.Next(300)); break;
            case 3: battle.SetShield(fighter.Index, random.Next(50)); break;
            // An amount of 0 takes the status away. Only a timed one can be made lasting.
            case 4: battle.SetStatus(fighter.Index, status, random.Next(4), isLasting: status.IsTimed() && random.Next(2) == 0); break;
            case 5: battle.GiveTool(fighter.Index, "Goo"); break;
            // The place may be taken already; then the newcomer replaces who stands there.
            case 6: battle.Summon(side, random.Next(6), "Clover", "Plant", 60, 100, random.Next(9)); break;
            case 7: battle.Arrange(side, piles[random.Next(piles.Length)], cards.Take(2)); break;
            // Next(9) gives 0 to 8, so this is the case 8. It gets all cards of the side, not just
            // those in the draw pile.
            default: battle.OrderDrawPile(cards); break;
        }
    }

    [Fact]
    public void A_newcomer_takes_the_place_and_the_cards_of_who_stood_there()
    {
        var battle = Example.Begin("Ann 100", "Bob 100", "");
        battle.AddCard(Example.Card("bite", "melee attack 10", ""), 0, Pile.Hand);
        battle.Edit(() => battle.Summon(0, 0, "Clover", "Plant", 60, 100, 5));
        // Ann was alone on her side, yet her leaving doesn't lose the battle, since Clover comes
        // in the same edit.
        Assert.Null(battle.Winner);
        // Ann keeps index 0 though she is gone, and the newcomer is added behind Bob as 2.
        var (old, newcomer) = (battle.Fighters[0], battle.Fighters[2]);
        Assert.Equal((false, true, 60, 5), (old.IsAlive, newcomer.IsAlive, newcomer.Health, newcomer.Shield));
        Assert.All(battle.Sides[0].Piles[Pile.Hand], card => Assert.Equal(newcomer.Index, card.Owner));
        Assert.Equal(Refusal.None, battle.Play(0, new(battle.Sides[0].Piles[Pile.Hand][0].Id, 1)));
    }

    [Fact]
    public void A_status_begins_when_its_time_has_come()
    {
        var battle = Example.Begin("Ann 100", "Bob 100", "");
        battle.Edit(() => battle.SetStatus(0, Status.Stunned, 3, delay: 2));
        // Each round of the loop plays a turn of both sides. The countdown goes 2, 1, 0 while the
        // duration stays at 3, and only at 0 is the fighter stunned.
        foreach (int turns in new[] { 2, 1, 0 })
        {
            var told = battle.Known(Viewer.SecondPlayer).Statuses.Single(status => status.Info.CodeString == "Stunned");
            Assert.Equal((turns == 0, turns, 3), (battle.Fighters[0].Has(Status.Stunned), told.Countdown.ValueOrDefault?.TurnsVariant?.NumTurn ?? 0, told.Duration.TurnsVariant!.NumTurn));
            battle.EndTurn(0);
            battle.StartTurn();
            battle.EndTurn(1);
            battle.StartTurn();
        }
        // The last round was the first with the status at work, so one of its three turns is used
        // up.
        Assert.Equal(2, battle.Fighters[0][Status.Stunned]);
    }

    /// <summary>Players see only new ones arrive.</summary>
    [Theory]
    [InlineData(Status.Stunned)]
    [InlineData(Status.Leaf)]
    public void A_status_that_comes_again_is_a_new_one(Status status)
    {
        var battle = Example.Begin("Ann 100", "Bob 100", "");
        foreach (int amount in new[] { 1, 2, 0, 3 })
        {
            battle.Edit(() => battle.SetStatus(0, status, amount));
        }
        var told = battle.Known(Viewer.FirstPlayer).Statuses.Where(known => known.Info.CodeString == $"{status}").ToList();
        // Going from 1 to 2 changes the same entry, 0 ends it, and 3 opens another. The ended one
        // is still told, with 0. Timed statuses are counted in turns, others in stacks.
        Assert.Equal([0u, 3u], told.Select(known => known.Duration.TurnsVariant?.NumTurn ?? known.Stacks));
    }

    /// <summary>Its player would else be offered cards that he can't play.</summary>
    [Theory]
    [InlineData(Status.Stunned)]
    [InlineData(Status.Sleep)]
    [InlineData(Status.Meditate)]
    public void Who_cannot_act_is_told_so(Status status)
    {
        var battle = Example.Begin("Ann 100", "Bob 100", "");
        battle.Edit(() => battle.SetStatus(0, status, 1));
        var told = battle.Known(Viewer.FirstPlayer).Fighters[0];
        // The three statuses may be told in different fields, so the sum shows whether any of them
        // is set.
        Assert.NotEqual(0u, told.Disabled + told.Stun + told.Meditate);
        battle.Edit(() => battle.SetStatus(0, status, 0));
        told = battle.Known(Viewer.FirstPlayer).Fighters[0];
        Assert.Equal(0u, told.Disabled + told.Stun + told.Meditate);
    }
}
