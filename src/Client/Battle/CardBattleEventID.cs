/*
 * Keys for the events of a battle; the dispatcher is handed only the number, so ShowHistory
 * reaches it as 26.
 */
namespace Mobu;

/// <summary>What the parts of a battle tell each other.</summary>
public enum CardBattleEventID
{
    /// <summary>
    /// Numbers may have gaps but must stay unique: two names with one number would share their
    /// listeners.
    /// </summary>
    FocusingCard = 1,
    OnGainFocusCard = 4,
    OnLoseFocusCard = 5,
    OnCardEffect = 6,
    OnSetFighterHP = 8,
    OnSetFighterShield = 9,
    OnSetFighterStatuses = 10,
    OnSetFighterIntents = 11,
    OnShowingGameOver = 13,
    OnSurrenderBattle = 16,
    ActiveSelectFighter = 17,
    OnSelectFighter = 18,
    BlockTouch = 19,
    UnblockTouch = 20,
    OnHoverEndturn = 21,
    RevealStatus = 22,
    BattleNotification = 23,
    CursorChange = 24,
    OnSettingChanged = 25,
    ShowHistory = 26,
    PointerTargeting = 27,
    SendDirectMessage = 29,
    ReceiveDirectMessage = 30,
}
