/*
 * Plain data for one fighter in an UpdateBattleState, either filled by hand or copied from a
 * FighterState. Every field can be null, which lets an edit name only what it changes.
 */
#nullable enable
using Tovren.State;

namespace Mobu.Sandbox;

public sealed class Fighter
{
    public string? fighter_code;
    public string? character_class;
    public string? genes;
    public int? fighter_index;
    public uint? player_index;
    public int? position;
    public uint? max_hp;
    public uint? hp;
    public uint? disabled;
    public uint? attack_disabled;
    public uint? skill_disabled;
    public uint? shield_disabled;
    public uint? power_disabled;
    public bool? is_alive;
    public uint? shield;
    public uint? meditate;
    public uint? stun;
    public uint? sleep;

    /// <summary>
    /// Leaves every field null, for an edit that sets a few values or describes a new fighter.
    /// </summary>
    public Fighter()
    {
    }

    /// <summary>
    /// Fills every field with the value of this moment; later changes of the state don't reach it.
    /// An edit made from it therefore carries all of them, not just the one changed afterwards.
    /// </summary>
    public Fighter(FighterState state)
    {
        fighter_code = state.Info.FighterCode;
        character_class = state.Info.CharacterClass.ToString();
        genes = state.Info.Genes;
        fighter_index = state.FighterIndex;
        player_index = state.PlayerIndex;
        position = state.Position;
        max_hp = state.MaxHp;
        hp = state.Hp;
        disabled = state.Disabled;
        attack_disabled = state.AttackDisabled;
        skill_disabled = state.SkillDisabled;
        shield_disabled = state.ShieldDisabled;
        power_disabled = state.PowerDisabled;
        is_alive = state.IsAlive;
        shield = state.Shield;
        meditate = state.Meditate;
        stun = state.Stun;
        sleep = state.Sleep;
    }
}
