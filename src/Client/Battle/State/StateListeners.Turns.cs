/*
 * Brings turn changes, waves, energy, piles and notices about the players to the HUD and the
 * views. ListenToTurns and ListenToPlayers sign on, and their handlers put the work off with
 * Later. A new turn player runs BeginTurn, which ends what was being cast before it sets up the
 * new turn. Energy has two sources, the state's own value and the client's prediction, and
 * controller.rules.Predicts decides which of them is drawn.
 */
using System.Linq;
using Engine;
using Tovren.State;

namespace Mobu;

// Turns, waves, energy and piles.
public partial class StateListeners
{
    private void ListenToTurns()
    {
        BattleState.OnTurnNumberUpdate += (_, change) =>
        {
            // An update that repeats the same number is ignored.
            if (change.NewValue != change.OldValue)
            {
                Later(() => hud.SetTurnNumber(battleState.TurnNumber));
            }
        };
        BattleState.OnTurnPlayerIndexUpdate += (_, change) =>
        {
            if (change.NewValue != change.OldValue)
            {
                // The index is taken from the change, so each change begins the turn it announced,
                // even if the state has moved on by the next frame.
                Later(() => BeginTurn((int)change.NewValue));
            }
        };
        BattleState.OnChimeraWaveNumberUpdate += (_, change) =>
        {
            // Wave 0 begins nothing: 0 to 1 begins wave 1, 1 to 0 is passed over.
            if (change.NewValue != 0 && change.NewValue != change.OldValue)
            {
                Later(() => controller.waves.Begin(change.NewValue));
            }
        };
    }

    /// <summary>Whatever the player was about to do in his own turn is off.</summary>
    private void BeginTurn(int player)
    {
        // For a watcher, own means the side in main view.
        var isOwn = player == controller.mainViewTeam;
        controller.casting.EndTurn(isOwn);
        if (!isOwn)
        {
            hud.Get<BattlePanels>().CloseRiddle();
        }
        AudioManager.instance.PlaySfxSound(isOwn ? "turn_start" : "turn_foe");
        hud.SetCurrentTurn(player, isOwn);
        controller.views.MoveParallax();
        // Both players' cast cards are forgotten at every turn change, and both blocks are told
        // whether the turn is theirs.
        for (var i = 0; i < battleState.Players.Count; i++)
        {
            battleState.Players[i].castedCards.Clear();
            controller.views.BlockOf(i)?.BeginTurn(i == player, controller.rules.Plays);
        }
        controller.views.BeginRound(player);
        if (isOwn)
        {
            // The hand can hold null entries, which Renew must not get.
            foreach (var card in battleState.Players[player].GetCardsInHand().Where(card => card != null))
            {
                Renew(card);
            }
        }
    }

    private void ListenToPlayers()
    {
        foreach (var player in battleState.Players)
        {
            // This event belongs to the single player object, so it is taken off again by name
            // when the component goes; a lambda written twice would not match.
            player.OnUpdateEnergyClient += Predict;
            WhenGone(() => player.OnUpdateEnergyClient -= Predict);
            ListenTo(player.NewDiscardPile, () => ShowPiles(player));
            ListenTo(player.NewBanishPile, () => ShowPiles(player));
        }
        // Counterpart of Predict below: exactly one of the two draws, depending on Predicts.
        // Without the test, the stored value would overwrite a prediction that is already ahead of
        // it.
        PlayerState.OnEnergyUpdate += (_, change) => Later(() =>
        {
            if (!controller.rules.Predicts)
            {
                ShowEnergy(change.Container, change.NewValue);
            }
        });
        // A watcher reads the name of the player who gave up; a player reads whether it was
        // himself or the opponent.
        PlayerState.OnSurrenderedUpdate += (_, change) => Later(() =>
        {
            // Who skips a lesson doesn't give up.
            if (!controller.rules.IsTutorial)
            {
                BattleEvents.Post(new BattleNotification(
                    !controller.rules.Plays ? Name(I2L.lost_by_surrendered, change.Container)
                    : change.Container.PlayerIndex == controller.mainViewTeam ? I2L.you_surrendered : I2L.opponent_surrendered));
            }
        });
        PlayerState.OnAfkUpdate += (_, change) =>
        {
            // A player hears of the opponent only, both leaving and coming back. A watcher hears
            // of either side, but only when it leaves: false to true is told, true to false is
            // not.
            var isNews = controller.rules.Plays ? change.Container.PlayerIndex != controller.mainViewTeam : change.NewValue;
            if (change.NewValue != change.OldValue && isNews)
            {
                Later(() => BattleEvents.Post(new BattleNotification(
                    !controller.rules.Plays ? Name(I2L.lost_by_afk, change.Container) : change.NewValue ? I2L.opponent_away : I2L.opponent_back)));
            }
        };
        PlayerState.OnCardsInHandSizeUpdate += (_, change) => Later(() => ShowPiles(change.Container));
        PlayerState.OnDrawPileSizeUpdate += (_, change) => Later(() => ShowPiles(change.Container));
        PlayerState.OnSecretDiscardPileSizeUpdate += (_, change) => Later(() => ShowPiles(change.Container));
        PlayerState.OnSecretBanishPileSizeUpdate += (_, change) => Later(() => ShowPiles(change.Container));
        PlayerState.OnRemnantsUpdate += (_, change) => Later(() => ShowEnergyBurst(change.Container));
        PlayerState.OnMaxRemnantsUpdate += (_, change) => Later(() => ShowEnergyBurst(change.Container));
        PlayerState.OnEnergyBurstNumberUpdate += (_, change) => Later(() => ShowEnergyBurst(change.Container));
        // Both displays contain the energy per turn. The current energy is unchanged, so it is
        // read from whichever source the rules draw from.
        PlayerState.OnEnergyPerTurnUpdate += (_, change) => Later(() =>
        {
            ShowEnergyBurst(change.Container);
            ShowEnergy(change.Container, controller.rules.Predicts ? change.Container.EnergyClient : change.Container.Energy);
        });
        PlayerState.OnCardDrawPerTurnUpdate += (_, change) => Later(() => hud.CheckCardBonus(change.Container.PlayerIndex, change.Container.CardDrawPerTurn));

        // Gets the predicted energy as an argument and keeps it until the next frame; the value
        // before it isn't needed.
        void Predict(int energy, int before, PlayerState own) => Later(() =>
        {
            if (controller.rules.Predicts)
            {
                ShowEnergy(own, energy);
            }
        });
    }

    /// <summary>Who only watches has no opponent.</summary>
    private static string Name(string text, PlayerState player) => text.Replace("{name}", TextTags.Escape(player.Info.Name));

    /// <summary>
    /// The caller chooses the energy value, predicted or stored; this method must not read it from
    /// the player. The player's cards are told to refresh along with the number.
    /// </summary>
    private void ShowEnergy(PlayerState player, int energy)
    {
        var index = player.PlayerIndex;
        hud.CheckEnergyBonus(index, player.EnergyPerTurn);
        controller.views.BlockOf(index)?.SetEnergy(energy, player.EnergyPerTurn);
        BattleEvents.Post(new UpdateEnergyParam { teamNo = index, value = energy });
        foreach (var card in player.GetAllCards())
        {
            BattleEvents.Post(new ChangeCardVisualState(card));
        }
    }

    /// <summary>
    /// Redraws all three numbers whichever of them changed; nothing happens when the player has no
    /// block.
    /// </summary>
    private void ShowEnergyBurst(PlayerState player) =>
        controller.views.BlockOf(player.PlayerIndex)?.UpdateBurst(player.Remnants, player.MaxRemnants, player.EnergyBurstNumber);

    /// <summary>While a card is being played, its pile counts it only once it has landed there.</summary>
    private void ShowPiles(PlayerState player) =>
        controller.views.BlockOf(player.PlayerIndex)?.ShowPiles(player, isInCardPlay: controller.playback.Root?.CardPlayVariant != null);
}
