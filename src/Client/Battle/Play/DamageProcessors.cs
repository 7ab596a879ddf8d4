/*
 * Shows damage, hp removal, healing and shield gain. Each processor first plays the lists up to
 * the change itself, then adds numbers and effects, then plays what follows from it. RevealSource
 * is not awaited, so the status that caused the change lights up a moment later while the next
 * lists may already be playing.
 */
#nullable enable
using System.Linq;
using System.Threading.Tasks;
using Tovren.Common;

namespace Mobu;

public sealed class DamageProcessor : StateProcessor<BattleAction.Damage>
{
    public override async Task Play(BattleAction.Damage damage)
    {
        await PlayLists(damage.BlockDecision, damage.CritDecision, damage.CritBlockDecision, damage.BeforeDamage, damage.TheDamage);
        RevealSource(damage.SourceStatusId);
        if (!damage.IsBlocked)
        {
            // Three things must hold: a crit of 12 that is not blocked shows as Critical, but a
            // crit with an output of 0 falls through to the kind chosen by damage type. The 0
            // itself is still shown.
            var isCritical = damage is { IsCrit: true, IsCritBlocked: false, OutputDamage: not 0 };
            ShowNumber(damage.TargetFighterIndex, damage.OutputDamage, isCritical ? BattleTextKind.Critical : damage.DamageType.Tag switch
            {
                DamageType.NormalTag => BattleTextKind.Harm,
                DamageType.PureTag => BattleTextKind.PureHarm,
                _ => BattleTextKind.Damage,
            });
        }
        // Runs for blocked damage too; only the number depends on the block.
        controller.vfx.ShowDamageVfx(damage.SourceStatusId, damage.TargetFighterIndex);
        await PlayLists(damage.AfterDamage);
        // Some take others along when they fall.
        if (damage.AfterDeathExecution.SelectMany(action => action.GetChildrenActions()).OfType<BattleAction.Damage>()
            .Any(next => next.SourceFighterIndex.IsSome && next.SourceFighterIndex.ValueOrDefault == damage.TargetFighterIndex))
        {
            // Comes before the death list plays, so the blast is seen ahead of the damage it
            // deals. IsSome is asked first so that damage without a source is not matched by a
            // default index.
            FigureOf(damage.TargetFighterIndex)?.fighterEffect?.PlayBuff("blast");
        }
        await PlayLists(damage.AfterDeathExecution);
    }
}

public sealed class HpRemovalProcessor : StateProcessor<BattleAction.HpRemoval>
{
    public override async Task Play(BattleAction.HpRemoval removal)
    {
        await PlayLists(removal.BeforeHpRemoval, removal.TheHpRemoval);
        RevealSource(removal.SourceStatusId);
        // Unlike damage, a removal of 0 shows no number.
        if (removal.RemovedAmount != 0)
        {
            ShowNumber(removal.TargetFighterIndex, removal.RemovedAmount, BattleTextKind.Damage);
        }
        controller.vfx.ShowDamageVfx(removal.SourceStatusId, removal.TargetFighterIndex);
        await PlayLists(removal.AfterHpRemoval, removal.AfterDeathExecution);
    }
}

public sealed class HealingProcessor : StateProcessor<BattleAction.Healing>
{
    public override async Task Play(BattleAction.Healing healing)
    {
        await PlayLists(healing.BeforeHealing, healing.TheHealing);
        if (!healing.IsBlocked)
        {
            ShowNumber(healing.TargetFighterIndex, healing.HealingAmount, BattleTextKind.Healing);
            // Healing of 0 that is not blocked still shows its number, but the figure neither
            // moves nor glows.
            if (healing.HealingAmount != 0 && FigureOf(healing.TargetFighterIndex) is { } figure)
            {
                figure.Play(FigureAnimationList.GetBuff);
                figure.fighterEffect?.PlayBuff("heal");
            }
        }
        RevealSource(healing.SourceStatusId);
        await PlayLists(healing.AfterHealing);
    }
}

public sealed class ShieldGainProcessor : StateProcessor<BattleAction.ShieldGain>
{
    public override async Task Play(BattleAction.ShieldGain gain)
    {
        await PlayLists(gain.BeforeGain, gain.Gain);
        RevealSource(gain.SourceStatusId);
        await PlayLists(gain.AfterGain);
    }
}
