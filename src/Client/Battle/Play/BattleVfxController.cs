#nullable enable
using System.Collections.Generic;
using System.Linq;
using Engine;
using Plenk.Builtins;
using Tovren.State;

namespace Mobu;

/// <summary>The small effects that follow changes of the state: a new status, a shield that comes or breaks, a fall.</summary>
public class BattleVfxController : Component
{
    private static readonly Dictionary<string, string> EffectOfStatus = new()
    {
        ["Leaf"] = "leaf",
        ["Bubble"] = "bubble",
        ["BubbleBomb"] = "bubble_bomb",
        ["Feather"] = "feather",
        ["Poison"] = "poison_apply",
        ["Bleed"] = "bleed_apply",
        ["DeathMark"] = "death_mark_apply",
        ["Sleep"] = "sleep",
        ["Stunned"] = "stunned",
        ["Taunt"] = "taunt",
        ["Cleanser"] = "cleanser",
        ["DamageBoost"] = "dmg_boost",
        ["HealingBoost"] = "healing_boost",
        ["ShieldBoost"] = "shield_boost",
        ["Vulnerable"] = "vulnerable",
        ["Fragile"] = "fragile",
        ["Weak"] = "weak",
        ["Fear"] = "fear",
        ["Disarmed"] = "disarmed",
        ["Silence"] = "silence",
        ["Doubt"] = "doubt",
        ["HealBlock"] = "heal_block",
    };

    /// <summary>Those that hurt by themselves show it each time.</summary>
    private static readonly HashSet<string> Wounds = ["Poison", "Bleed", "DeathMark"];

    [NotInTemplate] public BattleController controller = null!;

    private BattleState battleState => controller.battleState;

    public void Listen()
    {
        battleState.Statuses.OnPush += (_, pushed) => controller.clock.NextFrame(() => ShowStatus(pushed.Item));
        FighterState.OnIsAliveUpdate += (_, change) =>
        {
            if (change.OldValue && !change.NewValue)
            {
                controller.clock.NextFrame(() => controller.views.GetFighterView(change.Container.FighterId)?.EnterDead());
            }
        };
        FighterSecretState.OnShieldUpdate += (_, change) => controller.clock.NextFrame(() => ShowShield(change.Container, change.OldValue, change.NewValue));
    }

    /// <summary>Shows once more what lies on the fighter, when that is what has hurt it.</summary>
    public void ShowDamageVfx(Option<uint> sourceStatus, uint fighter)
    {
        if (sourceStatus.IsSome
            && battleState.GetAllStatuses().FirstOrDefault(status => status.Info.Id == sourceStatus.ValueOrDefault) is { } source
            && Wounds.Contains(source.Info.statusCode))
        {
            controller.views.FigureOf(fighter)?.fighterEffect.PlayBuff(EffectOfStatus[source.Info.statusCode]);
        }
    }

    private void ShowStatus(StatusState status)
    {
        if (EffectOfStatus.TryGetValue(status.Info.statusCode, out var effect))
        {
            foreach (var fighter in status.AffectedFighterIndices)
            {
                controller.views.FigureOf(fighter)?.fighterEffect.PlayBuff(effect);
            }
        }
    }

    private void ShowShield(FighterSecretState secret, uint before, uint now)
    {
        var effect = now > before ? "shield" : now == 0 && before != 0 ? "shield_break" : null;
        if (effect != null)
        {
            controller.views.GetFighterView(secret.fighterState.FighterId)?.fighterEffect.PlayBuff(effect);
        }
    }
}
