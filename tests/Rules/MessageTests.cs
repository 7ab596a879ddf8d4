/*
 * Checks the messages that a battle sends to its viewers, and what a viewer may know from them.
 * The long test takes a Replica from the state before the battle, lets two brains play to the end
 * and then feeds it the messages one by one, with CheckPlays looking at each before it is played
 * and CheckHints after. The other tests drive small battles by hand: one compares the announced
 * turn with the real one, two follow a secret from the moment it is played until it is shown.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Mobu.Rules;
using Mobu.Rules.Model;
using Xunit;
using Told = Mobu.Rules.Model.Action;

namespace Mobu.Tests.Rules;

/// <summary>What clients count on when they play the messages of a battle.</summary>
public class MessageTests
{
    [Theory]
    [InlineData("duel")]
    [InlineData("blitz")]
    [InlineData("adventure")]
    public void Messages_have_the_form_that_clients_play(string kind)
    {
        for (int seed = 0; seed < 12; seed++)
        {
            var battle = new Battle(Tables.All, BattleTests.SetupOf(kind, seed));
            // Duel and blitz are watched by both players in turn, even seeds by 0 and odd ones by
            // 1; an adventure is watched by player 0.
            var viewer = (Viewer)(kind == "adventure" ? 0 : seed % 2);
            // Has to be taken before the battle runs, because the messages are replayed onto it
            // from the first one.
            var replica = new Replica(battle.Known(viewer));
            // The complement gives the second brain a seed that differs from the first one's, and
            // the same seeds are used on each run.
            Arena.Run(battle, new GreedyBrain(new((ulong)seed), mistakes: 30), new GreedyBrain(new((ulong)~seed), mistakes: 30));
            // Counted up from zero with nothing but the gains and losses told, so a change of
            // energy that no message tells shows up as a difference below.
            int[] energy = [0, 0];
            uint turn = replica.State.TurnPlayerIndex;
            foreach (var (index, message) in battle.Messages(viewer).Index())
            {
                // The first record is left out, so a message must hold something besides it.
                var records = Replica.Records(message).Skip(1).ToList();
                Assert.Equal((uint)index, message.Index);
                Assert.NotEmpty(records);
                CheckPlays(records);
                foreach (var change in records)
                {
                    if (change is Told.EnergyGain gain)
                    {
                        energy[gain.PlayerIndex] += gain.EnergyAmount;
                    }
                    else if (change is Told.EnergyLoss loss)
                    {
                        energy[loss.PlayerIndex] -= loss.EnergyAmount;
                    }
                }
                // The hand takes no input before it has been dealt.
                foreach (var start in records.OfType<Told.StartTurn>().Where(start => kind != "adventure" || start.TurnPlayerIndex == 0))
                {
                    Assert.Contains(records, record => record is Told.CardDraw draw && draw.PlayerIndex == start.TurnPlayerIndex);
                }

                replica.Play(message);
                var state = replica.State;
                Assert.Equal(state.Players.Select(player => (int)player.Energy), energy);
                // The message with EndTurn already passes the turn on: 1 - turn makes 1 of 0 and 0
                // of 1. Other messages must leave the player as he is.
                Assert.Equal(records.OfType<Told.EndTurn>().Any() ? 1 - turn : turn, state.TurnPlayerIndex);
                turn = state.TurnPlayerIndex;
                CheckHints(message, state, viewer);
                // No two living fighters may share a place. The wave is part of it, since chimeras
                // of different waves can have the same position.
                var places = state.Fighters.Where(fighter => fighter.IsAlive).Select(fighter => (fighter.PlayerIndex, fighter.Position, fighter.ChimeraInfo.ValueOrDefault?.Wave));
                Assert.Equal(places.Distinct().Count(), places.Count());
            }
            Assert.IsType<Told.Endgame>(battle.Messages(viewer)[^1].Actions[^1].Variant);
        }
    }

    /// <summary>A played card goes its way within its play, or it flies back to the hand.</summary>
    private static void CheckPlays(List<object> records)
    {
        foreach (var play in records.OfType<Told.CardPlay>())
        {
            // Single demands exactly one move of the played card out of the hand among the records
            // of this very play; moves of other cards don't count.
            var move = Replica.Records(play).OfType<Told.CardMove>().Single(move => move.CardId == play.CardId && move.SourcePile.PileType.Tag == CardPileType.HandTag);
            Assert.NotEmpty(move.Move);
        }
    }

    /// <summary>Cards of the hand have hints in the own turn, and nothing else has.</summary>
    private static void CheckHints(ActionMessage message, BattleState state, Viewer viewer)
    {
        var hand = state.PlayerSecrets[(int)viewer].FighterSecrets.Values.SelectMany(own => own.NewCardsInHand.Keys).ToList();
        // Subset takes the larger set first: a hint must belong to a card of the hand, but a card
        // of the hand may go without a hint.
        Assert.Subset(hand.ToHashSet(), message.CardPlayHints.Select(hint => hint.CardId).ToHashSet());
        if (state.TurnPlayerIndex != (uint)viewer)
        {
            Assert.Empty(message.CardPlayHints);
        }
        foreach (var hint in message.CardPlayHints)
        {
            // Options are given exactly when there are targets to choose from, and a target is an
            // index into the fighters of the state.
            Assert.Equal(hint.TargetCandidates.Count > 0, hint.NumOptions.IsSome);
            Assert.All(hint.TargetCandidates, target => Assert.True(state.Fighters[(int)target].IsAlive));
        }
    }

    /// <summary>The sign that names the next player comes before his turn, and says what is new in it.</summary>
    [Fact]
    public void A_turn_is_announced_with_what_it_gives()
    {
        var battle = new Battle(Tables.All, BattleTests.SetupOf("duel", 1));
        battle.StartTurn();
        while (battle.Turn < 12)
        {
            battle.EndTurn(battle.Active);
            // Read between EndTurn, which has already made the next player active, and StartTurn,
            // which changes the hand. With 2 cards held and 3 announced, 5 are expected; the
            // announced energy is the whole amount, not an addition.
            var (known, side) = (battle.Known(Viewer.Spectator).Players[battle.Active], battle.Sides[battle.Active]);
            var (energy, cards) = (known.EnergyPerTurn, side.Piles[Pile.Hand].Count + known.CardDrawPerTurn);
            battle.StartTurn();
            Assert.Equal((energy, cards), (side.Energy, side.Piles[Pile.Hand].Count));
        }
    }

    /// <summary>Secrets and what happens in hands and draw piles.</summary>
    [Fact]
    public void The_other_player_sees_a_secret_only_when_it_opens()
    {
        var battle = Example.Begin("Ann 100", "Bob 100", "");
        var secret = battle.AddCard(Example.Card("trap", "secret", "when hit: give self Thorn 2"), 0, Pile.Hand);
        Assert.Equal(Refusal.None, battle.Play(0, new(secret.Id)));
        // The owner sees the real id in the play and finds the card under it in the removal pile,
        // for which PlayOf gives null.
        Assert.Equal([secret.Id, null], PlayOf(battle, Viewer.FirstPlayer, secret.Id));
        var told = PlayOf(battle, Viewer.SecondPlayer, secret.Id);
        Assert.True(told[0] != secret.Id && !battle.Known(Viewer.SecondPlayer).CardDict.ContainsKey(secret.Id));

        battle.EndTurn(0);
        battle.StartTurn();
        // Bob's blow at Ann, fighter 0, sets off "when hit", and only then may the real id reach
        // him.
        var attack = battle.AddCard(Example.Card("bite", "melee attack 10", ""), 1, Pile.Hand);
        battle.Play(1, new(attack.Id, 0));
        var reveal = Replica.Records(battle.Messages(Viewer.SecondPlayer)[^1]).OfType<Told.StatusReveal>().Single();
        Assert.Equal(secret.Id, reveal.CardId.ValueOrDefault);
        Assert.True(battle.Known(Viewer.SecondPlayer).CardDict.ContainsKey(secret.Id));
    }

    /// <summary>
    /// Looks at the newest message, which must hold exactly one play, so call it right after
    /// playing. The second value is null if player 0's removal pile shows the card under its real
    /// id to this viewer, else 0.
    /// </summary>
    private static uint?[] PlayOf(Battle battle, Viewer viewer, uint card)
    {
        var play = Replica.Records(battle.Messages(viewer)[^1]).OfType<Told.CardPlay>().Single();
        return [play.CardId, battle.Known(viewer).PlayerSecrets[0].NewRemovalPile.ContainsKey(card) ? null : 0];
    }

    [Fact]
    public void Revealed_secrets_lie_open()
    {
        var battle = Example.Begin("Ann 100", "Bob 100", "");
        battle.Play(0, new(battle.AddCard(Example.Card("trap", "secret", "when hit: give self Thorn 2"), 0, Pile.Hand).Id));
        battle.EndTurn(0);
        battle.StartTurn();
        battle.Play(1, new(battle.AddCard(Example.Card("look", "skill", "reveal"), 1, Pile.Hand).Id));
        // The id is taken from the message and looked up in what the second player knows, so the
        // test also proves that the shown card can be found there.
        uint shown = Assert.Single(Replica.Records(battle.Messages(Viewer.SecondPlayer)[^1]).OfType<Told.CardRevelation>().Single().Cards);
        Assert.Equal("trap", battle.Known(Viewer.SecondPlayer).CardDict[shown].Info.Source.ToolVariant!.CodeString);
    }
}
