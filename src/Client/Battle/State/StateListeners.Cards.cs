/*
 * Turns changes in the battle's cards into news for the widgets. ListenToCards subscribes to the
 * card dictionary, for cards that are replaced whole, and to the single fields of CardState; both
 * ways end in Renew, which posts through BattleEvents.
 */
using Tovren.State;

namespace Mobu;

// Cards that change while they are looked at.
public partial class StateListeners
{
    private void ListenToCards()
    {
        ListenTo(battleState.CardDict, battleState.SetPlayerNFighterToCards);
        battleState.CardDict.OnUpdate += (_, change) =>
        {
            // The card comes anew as a whole, its hint apart from it.
            change.NewValue.SetHint(change.OldValue.hint);
            // The new card object needs its player and fighter before it is announced: visualState
            // reads the energy from them, and a playable, enabled card without an owner counts as
            // Playable whatever it costs.
            Later(battleState.SetPlayerNFighterToCards);
            Renew(change.NewValue);
        };
        WhenGone(battleState.CardDict.ClearUpdateHandlers);
        CardState.OnEnergyCostUpdate += (_, change) => Renew(change.Container);
        CardState.OnBanishUpdate += (_, change) => Renew(change.Container);
        CardState.OnRetainUpdate += (_, change) => Renew(change.Container);
        CardState.OnEtherealUpdate += (_, change) => Renew(change.Container);
        CardState.OnDisabledUpdate += (_, change) => Renew(change.Container);
        CardState.OnDamageUpdate += (_, change) => Renew(change.Container);
        CardState.OnHitsUpdate += (_, change) => Renew(change.Container);
        CardState.OnShieldUpdate += (_, change) => Renew(change.Container);
        CardState.OnHealingUpdate += (_, change) => Renew(change.Container);
        CardState.OnCustom1Update += (_, change) => Renew(change.Container);
        CardState.OnCustom2Update += (_, change) => Renew(change.Container);
        CardState.OnCustom3Update += (_, change) => Renew(change.Container);
        CardState.OnInnateUpdate += (_, change) => Renew(change.Container);
        CardState.OnNoDiscardUpdate += (_, change) => Renew(change.Container);
        CardState.OnUnstableUpdate += (_, change) => Renew(change.Container);
        CardState.OnDegradeUpdate += (_, change) => Renew(change.Container);
        CardState.OnLimitUpdate += (_, change) => Renew(change.Container);
        CardState.OnHaltUpdate += (_, change) => Renew(change.Container);
        CardState.OnKeepInHandUpdate += (_, change) => Renew(change.Container);
    }

    /// <summary>
    /// Two posts, because a changed cost or Disabled alters both what the card shows and whether it
    /// can be played. Each changed field calls this by itself, so two fields changed on one card
    /// ask for two renewals.
    /// </summary>
    private void Renew(CardState card) => Later(() =>
    {
        BattleEvents.Post(new CardChanged(card));
        BattleEvents.Post(new ChangeCardVisualState(card));
    });
}
