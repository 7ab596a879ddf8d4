/*
 * Plays a sandbox battle by itself and compares, whenever nothing moves, the cards on the screen
 * with those in the battle state. Watch is the loop that checks, then plays a card or ends the
 * turn, until two draws and three plays have been seen. The first two plays each take a detour,
 * through OpenSecret and RunOutOfCards, which change the battle state by hand while the play is
 * going on.
 */
using System.Linq;
using Engine;
using Xunit;

namespace Mobu.Playthrough;

/// <summary>At its true speed: only then what was played last is still in the air when the next turn begins.</summary>
public sealed class HandTests
{
    /// <summary>
    /// In the player's seconds. The loop in Watch has no other limit, so a battle that stands still
    /// ends there with a message.
    /// </summary>
    private const double LongestBattle = 60;

    [Fact]
    public void The_hand_shows_what_the_player_holds_after_each_draw_and_each_play()
    {
        // The arguments belong to the whole process, so they are put back even if the test fails,
        // or later tests would run with them.
        var usual = Platform.Arguments;
        Platform.Arguments = ["-developer"];
        try
        {
            using var player = new Player(Player.NewHome());
            player.GoToArena();
            player.Press("Sandbox/Button");
            player.WaitFor(() => Scenes.Find<BattleController>() is { initialized: true }, "The battle");
            // The way into the battle still runs at the usual haste. True speed begins with the
            // battle itself.
            player.Haste = 1;
            Watch(player, Scenes.Find<BattleController>()!);
        }
        finally
        {
            Platform.Arguments = usual;
        }
    }

    private static void Watch(Player player, BattleController battle)
    {
        var (state, hand) = (battle.battleState, battle.views.BlockOf(battle.mainViewTeam)!.handController);
        var own = state.Players[battle.mainViewTeam];
        var (draws, plays) = (0, 0);
        // Counts a draw when the start of an own turn has been shown to its end. Other actions
        // have no such variant and add 0.
        battle.playback.RootEnded += action => draws += action.StartTurnVariant?.TurnPlayerIndex == battle.mainViewTeam ? 1 : 0;
        var menu = battle.hud.optionButton;
        // The pointer is laid on the menu button once and isn't moved again, as cards are played
        // through the connection. A card that covers the button on its way is noticed in the loop.
        Input.Script(new MouseMoved(menu.GetAbove<Canvas>()!.WorldToScreen(menu.Transform.PointToWorld(menu.Transform.Rect.Center))));
        for (var end = player.Seconds + LongestBattle; ;)
        {
            Assert.True(player.Seconds < end, $"The battle stands still after {draws} draws and {plays} plays.");
            player.Wait(.05);
            Assert.True(Pointer.IsOver(menu.Owner), "Also while cards are dealt, the menu opens.");
            Assert.False(battle.playback.Root?.StartTurnVariant != null && battle.hud.lunarTributeButton.Interactable, "Nothing can be kept before the turn's cards are there.");
            // While something is shown, drawn or unanswered, the screen may rightly differ from
            // the state, so nothing is compared or played.
            if (battle.playback.IsBusy || hand.IsDrawing || battle.connection.pendingActions.Count > 0)
            {
                continue;
            }
            // Both sides are sorted as text, so 9 and 10 come as 10, 9 on either side. The place
            // of a card in the hand isn't checked, but a missing or doubled one is.
            Assert.Equal(own.GetCardsInHand().Select(card => $"{card.uniqueId}").Order(), Shown(hand));
            // Stands behind the comparison, so the hand after the last play has been checked too.
            if (draws >= 2 && plays >= 3)
            {
                return;
            }
            if (!battle.IsOwnTurn)
            {
                continue;
            }
            // Takes the first card that has a hint and a cost in numbers that can be paid. A cost
            // without a number compares as false and is passed over.
            if (own.GetCardsInHand().FirstOrDefault(card => card.hint != null && card.EnergyCost.NumberVariant?.Energy <= own.Energy) is { } card)
            {
                // Aims at the first candidate, or at nobody if the hint names none.
                battle.connection.RequestCastCard((int)card.uniqueId, [.. card.hint.TargetCandidates.Take(1).Select(fighter => (int)fighter)], []);
                // The first play goes to OpenSecret and the second to RunOutOfCards. Both do their
                // own waiting, so they skip the wait at the end of the loop, which later plays
                // reach.
                switch (plays++)
                {
                    case 0:
                        OpenSecret(player, battle);
                        continue;
                    case 1:
                        RunOutOfCards(player, battle);
                        continue;
                }
            }
            else
            {
                // Done before the turn ends, so that the next draw can't rely on cards lying ready
                // in the factory.
                EmptyBox(battle.factory);
                battle.casting.EndTurnClick();
            }
            // Otherwise the loop could come round and act again before the first act has begun to
            // show.
            player.WaitFor(() => battle.playback.IsBusy, "What comes of it");
        }
    }

    /// <summary>The other side's card comes to its pile while one is played, and nobody sees it fly.</summary>
    private static void OpenSecret(Player player, BattleController battle)
    {
        var foe = battle.battleState.Players[1 - battle.mainViewTeam];
        var block = battle.views.BlockOf(foe.PlayerIndex)!;
        player.WaitFor(() => battle.playback.Root?.CardPlayVariant != null, "The play");
        // Changes the state as if the card had arrived, and the pile is then told to show itself
        // in the middle of the play.
        foe.SecretDiscardPileSize++;
        block.ShowPiles(foe, isInCardPlay: true);
        player.WaitFor(() => block.discardPileView.text.Text == $"{foe.DiscardPileSize}", "The secret in the count of its pile");
    }

    /// <summary>Cards may still come with what was played, so the turn isn't over before all is shown.</summary>
    private static void RunOutOfCards(Player player, BattleController battle)
    {
        var (isHeld, countdown) = (true, battle.autoEndturnController.autoEndturn);
        // The gate holds the playback for as long as the flag is set. It stays in the list
        // afterwards, but lets everything pass.
        battle.playback.Gates.Add(_ => !isHeld);
        player.WaitFor(() => battle.connection.pendingActions.Count > 0, "The play");
        // The player can do nothing more from here, yet the held play is unfinished, so the
        // countdown must not have started .2 seconds later.
        Exhaust();
        player.Wait(.2);
        Assert.False(countdown.Active);
        isHeld = false;
        player.WaitFor(() => !battle.playback.IsBusy && battle.connection.pendingActions.Count == 0, "The end of the play");
        // What came with the play may have set the numbers anew, so they are taken away a second
        // time before the countdown is expected.
        Exhaust();
        player.WaitFor(() => countdown.Active, "The countdown");

        // Some cards cost nothing.
        void Exhaust()
        {
            // Read anew at each call. An energy of 0 would still pay for a card that costs 0,
            // while -1 pays for none.
            var own = battle.battleState.Players[battle.mainViewTeam];
            (own.EnergyClient, own.keepableCardsClient) = (-1, 0);
        }
    }

    /// <summary>
    /// Cards that are inactive or fully faded may still lie in the holder, but the player doesn't
    /// see them, so they don't count.
    /// </summary>
    private static IOrderedEnumerable<string> Shown(HandController hand) => hand.cardHolder.Children
        .Where(child => child.Owner.Active).Select(child => child.Owner.Get<CommonCard>()!).Where(card => card.canvasGroup.Alpha > 0).Select(card => card.uniqueId).Order();

    /// <summary>From now on every card that has flown off is needed again at once.</summary>
    private static void EmptyBox(CardFactory factory)
    {
        var table = new SceneObject("Table").Transform;
        while (factory.Transform.Children.Any(child => !child.Owner.Active && child.Owner.Get<CommonCard>() != null))
        {
            // Counts on the factory to hand out one of its hidden cards and to put it under the
            // table. Thus the factory has one fewer after each round, and the loop ends when none
            // is left.
            factory.NewNormalCard(null, table).Owner.Active = false;
        }
    }
}
