/*
 * Turns changes of the battle state into small effects on the fighters' figures. Listen subscribes
 * to the state and needs controller to be set before it is called. Its handlers show nothing
 * themselves: they hand the picture to clock.NextFrame, and figures are looked up when that
 * reaction runs. A status gets its effect from the table or from its general kind, while a
 * shield's effect follows from its old and new value. ShowDamageVfx and ShowCure are called
 * directly and act at once. Where a view is missing, the effect is left out.
 */
#nullable enable
using System.Collections.Generic;
using System.Linq;
using Engine;
using Mobu.Vfx;
using Plenk.Builtins;
using Tovren.State;

namespace Mobu;

/// <summary>The small effects that follow changes of the state: a new status, a shield that comes or breaks, a fall.</summary>
public class BattleVfxController : Component
{
    /// <summary>
    /// Several statuses may share an effect, so StatusesOf can give more than one: "curse_apply"
    /// leads back to Hex, Jinx and BloodMoon. Each code in Wounds needs an entry here, because
    /// ShowDamageVfx reads the table by index and would throw without one.
    /// </summary>
    private static readonly Dictionary<string, string> EffectOfStatus = new()
    {
        ["Leaf"] = "leaf",
        ["Bubble"] = "bubble",
        ["BubbleBomb"] = "bubble_bomb",
        ["Feather"] = "feather",
        ["Poison"] = "poison_apply",
        ["Bleed"] = "bleed_apply",
        ["Burn"] = "burn",
        ["DeathMark"] = "death_mark_apply",
        ["Hex"] = "curse_apply",
        ["Jinx"] = "curse_apply",
        ["BloodMoon"] = "curse_apply",
        ["Thorn"] = "reflect_damage",
        ["Sleep"] = "sleep",
        ["Stunned"] = "stunned",
        ["Taunt"] = "taunt",
        ["Cleanser"] = "cleanser",
        ["DamageBoost"] = "dmg_boost",
        ["DamageUp"] = "dmg_boost",
        ["HeatWave"] = "dmg_boost",
        ["HealingBoost"] = "healing_boost",
        ["HealingUp"] = "healing_boost",
        ["ShieldBoost"] = "shield_boost",
        ["ShieldUp"] = "shield_boost",
        ["Stalwart"] = "shield_boost",
        ["Barricade"] = "shield_boost",
        ["Immortal"] = "power_awaken",
        ["Regeneration"] = "heal",
        ["CoolRain"] = "heal",
        ["Bloodlust"] = "drain",
        ["Lifesteal"] = "drain",
        ["Revival"] = "summon_on_death",
        ["Fury"] = "fury_on_transfrom",
        ["Vulnerable"] = "vulnerable",
        ["Fragile"] = "fragile",
        ["Weak"] = "weak",
        ["Fear"] = "fear",
        ["Disarmed"] = "disarmed",
        ["Silence"] = "silence",
        ["Doubt"] = "doubt",
        ["HealBlock"] = "heal_block",
        ["HealingDown"] = "heal_block",
    };

    /// <summary>Those that hurt by themselves show it each time.</summary>
    private static readonly HashSet<string> Wounds = ["Poison", "Bleed", "Burn", "DeathMark"];

    /// <summary>Those by which an attacker hurts himself.</summary>
    private static readonly HashSet<string> Answers = ["Thorn", "DamageReflection"];

    [NotInTemplate] public BattleController controller = null!;

    private BattleState battleState => controller.battleState;

    /// <summary>The statuses that have this effect.</summary>
    public static IEnumerable<string> StatusesOf(string effect) => EffectOfStatus.Where(entry => entry.Value == effect).Select(entry => entry.Key);

    /// <summary>
    /// Each handler takes what it needs from the change and defers the rest, as the state doesn't
    /// hold the new value yet while it is being told.
    /// </summary>
    public void Listen()
    {
        battleState.Statuses.OnPush += (_, pushed) => controller.clock.NextFrame(() => ShowStatus(pushed.Item));
        WhenGone(battleState.Statuses.ClearPushHandlers);
        FighterState.OnIsAliveUpdate += (_, change) =>
        {
            // Only a real turn counts: an update from dead to dead or from alive to alive shows
            // nothing.
            if (change.OldValue && !change.NewValue)
            {
                controller.clock.NextFrame(() => controller.views.GetFighterView(change.Container.FighterId)?.EnterDead());
            }
            else if (!change.OldValue && change.NewValue)
            {
                controller.clock.NextFrame(() => controller.views.Revive(change.Container));
            }
        };
        foreach (var player in battleState.Players)
        {
            // Gain is a named function because the removal below needs a delegate equal to the one
            // added. Two separately written lambdas wouldn't match, and the handler would stay on
            // the player.
            player.OnUpdateEnergyClient += Gain;
            WhenGone(() => player.OnUpdateEnergyClient -= Gain);
        }
        FighterState.OnShieldUpdate += (_, change) => FollowShield(change.Container, change.OldValue, change.NewValue);
        // The secret state leads to its fighter, so both kinds of shield update go through the
        // same rules.
        FighterSecretState.OnShieldUpdate += (_, change) => FollowShield(change.Container.fighterState, change.OldValue, change.NewValue);

        void Gain(int energy, int before, PlayerState own) => controller.clock.NextFrame(() => ShowEnergy(own));
    }

    /// <summary>Shows once more what lies on the fighter, when that is what has hurt it.</summary>
    public void ShowDamageVfx(Option<uint> sourceStatus, uint fighter)
    {
        // An absent or unknown status matches neither set and shows nothing. Poison plays
        // "poison_apply" on the hurt fighter, while Thorn only gives the sound.
        var source = Find(sourceStatus)?.Info.statusCode ?? "";
        if (Wounds.Contains(source))
        {
            controller.views.FigureOf(fighter)?.fighterEffect.PlayBuff(EffectOfStatus[source]);
        }
        else if (Answers.Contains(source))
        {
            BattleSounds.PlaySign("counter");
        }
    }

    /// <summary>An ailment was held off.</summary>
    /// <param name="guard">The status that did it.</param>
    public void ShowCure(Option<uint> guard)
    {
        // When the guard isn't found, the list is empty and the loop does nothing.
        foreach (var fighter in Find(guard)?.AffectedFighterIndices.ToList() ?? [])
        {
            controller.views.FigureOf(fighter)?.fighterEffect.PlayBuff("cure");
        }
    }

    private StatusState? Find(Option<uint> status) =>
        status.IsSome ? battleState.GetAllStatuses().FirstOrDefault(known => known.Info.Id == status.ValueOrDefault) : null;

    private void ShowEnergy(PlayerState player)
    {
        // By the time this reaction runs the views may not be there, so each step of the lookup
        // may end it quietly.
        if (controller.initialized && controller.views.BlockOf(player.PlayerIndex)?.energyView.OrNull() is { } energy)
        {
            BuffEffect.PlayBuff(energy.Owner, "gain_energy");
        }
    }

    private void ShowStatus(StatusState status)
    {
        // The table is asked before Invisible is looked at, so an invisible status with an entry
        // of its own still shows. Without an entry, invisible statuses, forms and those that are
        // neither buff nor debuff end here.
        if (EffectOf(status.Info) is not { } effect)
        {
            return;
        }
        foreach (var fighter in status.AffectedFighterIndices)
        {
            controller.views.FigureOf(fighter)?.fighterEffect.PlayBuff(effect);
        }
    }

    /// <summary>Its own, else that of all help or harm. A form is shown for as long as it lasts, by the health bar.</summary>
    private static string? EffectOf(Tovren.State.StatusInfo status) =>
        EffectOfStatus.GetValueOrDefault(status.statusCode)
        ?? (status.Invisible || FighterHpBar.IsForm(status.statusCode) ? null
            : status.StatusType.Tag == StatusType.BuffTag ? "buff_apply"
            : status.StatusType.Tag == StatusType.DebuffTag ? "debuff_apply"
            : null);

    private void FollowShield(FighterState fighter, uint before, uint now)
    {
        // When its own turn begins, a shield fades, and nobody has broken it.
        var isFading = controller.playback.Root?.StartTurnVariant?.TurnPlayerIndex == fighter.PlayerIndex;
        // From 0 to 5 gives "shield", from 5 to 3 nothing, and from 5 to 0 "shield_break" unless
        // the shield is fading. This is settled now and not in the reaction, since playback.Root
        // may have changed by then.
        var effect = now > before ? "shield" : now == 0 && before != 0 && !isFading ? "shield_break" : null;
        if (effect != null)
        {
            controller.clock.NextFrame(() => controller.views.GetFighterView(fighter.FighterId)?.fighterEffect.PlayBuff(effect));
        }
    }
}
