using System.Collections.Generic;
using System.Numerics;
using Engine;
using Tovren.State;

namespace Mobu;

// The kinds of news that BattleEvents carries. A text named fighterId is a packed id.

/// <summary>A card is looked at, or no longer. Its kinds say which card and where.</summary>
public abstract class TransitionCardParam;

/// <summary>The player let a card go to be played.</summary>
public sealed class PickCardParam
{
    public string fighterId;
    public BattleCardInfo cardInfo;
    public float delay;
    public float duration;
    public Vector2 initPosition;
    public float initScale;
}

public sealed class PickCardResponseParam
{
    public string cardUniqueId;
    public bool valid;
}

public sealed record GainFocusCard(string FighterId);

public sealed record LoseFocusCard(string FighterId);

public enum CardEffectType
{
    None,
    Spell,
    Attack,
    Secret,
    SelfSpell,
    Summon,
}

/// <summary>Something for the history: who did what to whom, with which card.</summary>
public sealed class CardActionParam
{
    public bool yourTeam;
    public uint turnNumber;
    public string cardUniqueId;
    public CardEffectType cardEffectType;
    public FighterState attacker;
    public FighterState defender;
    public bool isNewTurn = true;

    /// <summary>The foe's secrets stay secret while one plays: of their cards only the back is known.</summary>
    public bool isHidden;
}

/// <summary>The server says anew whom the card may aim at.</summary>
public sealed record CardChangeHint(CardState Card);

public sealed class SetMobuHPParam
{
    public string fighterId;
    public int hp;
    public int maxHp;
}

public sealed class SetCharacterShieldParam
{
    public string fighterId;
    public int val;
}

public sealed class SetAllBuffsParam
{
    public List<StatusState> statuses = [];
    public string fighterId;
}

public sealed class SetAllIntentsParam
{
    public string fighterId;
    public List<string> intents = [];
}

/// <summary>Statuses that lie on no fighter, as riddles do.</summary>
public sealed record NonFighterStatuses(List<StatusState> Statuses);

public sealed record ShowingGameOver;

public class UpdatePlayerParam
{
    public int teamNo;
    public int value;
}

public sealed class UpdateEnergyParam : UpdatePlayerParam;

public sealed record SurrenderBattle;

/// <summary>The player is choosing fighters, so they answer the pointer in another way.</summary>
public sealed record ActiveSelectFighter(bool IsActive);

public sealed record SelectFighter(FighterFigure Figure);

/// <param name="Key">"tutorial", or "card_" and the card's number. The same key takes it back.</param>
public sealed record BlockTouch(string Key);

public sealed record UnblockTouch(string Key);

public sealed record RevealStatus(uint StatusId);

/// <summary>A line for the notice strip.</summary>
public sealed record BattleNotification(string Text);

/// <param name="Cursor">None when it no longer asks for one.</param>
public sealed record CursorChange(Component By, CursorType? Cursor);

public sealed record SettingChanged;

public sealed record ShowHistory;

public sealed record PointerTargeting(bool IsActive);

/// <summary>The numbers or keywords of a card changed.</summary>
public sealed record CardChanged(CardState Card);

/// <summary>Whether the card can be played may have changed.</summary>
public sealed record ChangeCardVisualState(CardState Card);

/// <param name="Message">Base64 of a direct message's JSON.</param>
public sealed record SendDirectMessage(string Message);

public sealed class DirectMessageData
{
    /// <summary>The viewing player wrote it.</summary>
    public bool isLeft;

    /// <summary>Base64 of a direct message's JSON.</summary>
    public string message;
}
