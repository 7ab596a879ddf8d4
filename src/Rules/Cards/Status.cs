using System;
using System.Linq;

namespace Mobu.Rules;

/// <summary>What can lie on a fighter, with the names of the table of statuses.</summary>
public enum Status
{
    // Ailments.
    Poison, Bleed, Burn, Vulnerable, Weak, Fragile, Fear, Stunned, Sleep, Disarmed, Silence, Doubt, DeathMark, HealBlock,
    Hex, Jinx, Rusty, Stumble, HealingDown,
    // Good effects, and one ailment among them.
    Taunt, Stealth, Rage, Fury, Bloodlust, DamageBoost, ShieldBoost, HealingBoost, DamageUp, HealingUp, ShieldUp, EnergyBoost,
    Leaf, Feather, Bubble, BubbleBomb, Thorn, Stalwart, Regeneration, Cleanser, Immortal, Lifesteal, Meditate, Barricade, Revival,
    // Rules of the whole battle.
    BloodMoon, Solo, HeatWave, BeachBall, CoolRain, SummerBreeze,
    // The adventure: what chimeras have in them, and boons. Nobody takes them away.
    Aimed, AttackBlock, DamageBlock, DamageReflection, TakenDamageReduction, DamageDown, ShieldDown, DamageAscent, ShieldAscent, AutoShield,
    CardDrawer, DrawBinding, MultihitBoost, SingleAttackBoost, EnergyBoostEvenRound, PoisonResistance, DamageBonusPerDeadAlly, TurnScaling,
    ShieldBrokenDamageBoost, AttackedSelfDamageBoost, AttackedWeak, WolfPack, NatureProtection, Regrow, SelfDestruction,
    ExplodeAndShuffleGoo, ExplodeAndApplySleep, ExplodeAndDealDmg, ShieldBrokenAddGoo, Piercing,
}

public static class Statuses
{
    public const int Count = (int)Status.Piercing + 1;

    private static readonly bool[] timed = MarksOf(
        Status.Vulnerable, Status.Weak, Status.Fragile, Status.Stunned, Status.Sleep, Status.Disarmed, Status.Silence, Status.Doubt,
        Status.DeathMark, Status.HealBlock, Status.HealingDown, Status.Taunt, Status.Stealth, Status.Bloodlust, Status.DamageUp,
        Status.HealingUp, Status.ShieldUp, Status.EnergyBoost, Status.BubbleBomb, Status.Stalwart, Status.Regeneration, Status.Immortal,
        Status.Meditate, Status.Barricade, Status.DamageDown, Status.ShieldDown, Status.DrawBinding, Status.SelfDestruction);

    public static bool IsAilment(this Status status) => status is < Status.Taunt or Status.BubbleBomb;

    public static bool IsGood(this Status status) => !status.IsAilment() && status < Status.BloodMoon;

    /// <summary>Whether its number counts turns; otherwise it counts stacks.</summary>
    public static bool IsTimed(this Status status) => timed[(int)status];

    private static bool[] MarksOf(params Status[] statuses) => [.. Enumerable.Range(0, Count).Select(status => statuses.Contains((Status)status))];
}
