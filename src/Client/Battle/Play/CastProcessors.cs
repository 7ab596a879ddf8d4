/*
 * Shows spells, powers, applied statuses, cleanses and the blood moon curse. Each processor awaits
 * the lists of its record in their order, because nested actions are shown by playing the list
 * that holds them, and sets its own pictures between two lists. The two casts go target by target:
 * the history is told first, then room is made for new cards, then the target's lists play. A
 * picture whose figure is not there is skipped, while the lists play regardless.
 */
#nullable enable
using System.Linq;
using System.Threading.Tasks;
using Tovren.State;

namespace Mobu;

/// <summary>A spell, on one target after the other.</summary>
public sealed class SkillCastProcessor : StateProcessor<BattleAction.SkillCast>
{
    public override async Task Play(BattleAction.SkillCast cast)
    {
        await PlayLists(cast.BeforeAllSkillCasts);
        foreach (var single in cast.SkillCasts)
        {
            // Posted before the target's lists, so that what they trigger is told to the history
            // after the cast itself.
            TellCast(cast.SkillCasterIndex, single.TargetIndex, cast.cardUniqueId);
            await PlayLists(single.BeforeSkillCast);
            // Takes the configured wait only when the list brings cards to make room for,
            // otherwise 0 seconds.
            await WaitForNewCards(single.SkillCast, HttpConstants.Current.battleSpeed.skillCastWait);
            await PlayLists(single.SkillCast, single.AfterSkillCast);
        }
        await PlayLists(cast.AfterAllSkillCasts);
    }
}

/// <summary>A power, for one fighter after the other.</summary>
public sealed class PowerCastProcessor : StateProcessor<BattleAction.PowerCast>
{
    public override async Task Play(BattleAction.PowerCast cast)
    {
        await PlayLists(cast.BeforeAllPowerCasts);
        foreach (var single in cast.PowerCasts)
        {
            TellCast(cast.PowerCasterIndex, single.TargetIndex, cast.cardUniqueId);
            await PlayLists(single.BeforePowerCast);
            await WaitForNewCards(single.PowerCast, HttpConstants.Current.battleSpeed.powerCastWait);
            await PlayLists(single.PowerCast);
            FigureOf(single.TargetIndex)?.fighterEffect?.PlayBuff("power_gain");
            await PlayLists(single.AfterPowerCast);
        }
        await PlayLists(cast.AfterAllPowerCasts);
    }
}

public sealed class ApplyStatusProcessor : StateProcessor<BattleAction.ApplyStatus>
{
    public override async Task Play(BattleAction.ApplyStatus status)
    {
        await PlayLists(status.BeforeApplyStatus, status.TheApplyStatus);
        if (status.IsBlocked)
        {
            // Only the picture depends on the block. The lists before and after play either way.
            controller.vfx.ShowCure(status.StatusId);
        }
        await PlayLists(status.AfterApplyStatus);
    }
}

/// <summary>A fighter is rid of all that harms it, or of all that helps it.</summary>
public sealed class CleanseProcessor : StateProcessor<BattleAction.Cleanse>
{
    public override async Task Play(BattleAction.Cleanse cleanse)
    {
        await PlayLists(cleanse.BeforeCleanse);
        // Has to be counted before TheCleanse plays, since that list changes the statuses. With 2
        // ailments before and 1 after, "cleanse" is shown; with 2 before and 2 after, "dispel".
        var ailments = CountAilments(cleanse.FighterIndex);
        await PlayLists(cleanse.TheCleanse);
        if (cleanse.TheCleanse.Count > 0)
        {
            FigureOf(cleanse.FighterIndex)?.fighterEffect?.PlayBuff(CountAilments(cleanse.FighterIndex) < ailments ? "cleanse" : "dispel");
        }
        await PlayLists(cleanse.AfterCleanse);
    }

    /// <summary>
    /// A debuff that shows neither stacks nor turns does not count, so losing only such a one still
    /// reads as "dispel".
    /// </summary>
    private int CountAilments(uint fighter) => battleState.GetAllStatuses().Count(status =>
        status.Info.StatusType.Tag == StatusType.DebuffTag && status.AffectedFighterIndices.Contains(fighter) && (status.ShouldShowStacks || status.ShouldShowTurns));
}

public sealed class BloodMoonCurseProcessor : StateProcessor<BattleAction.BloodMoonCurse>
{
    public override Task Play(BattleAction.BloodMoonCurse curse)
    {
        controller.views.ShowBloodMoon();
        delayFinish = HttpConstants.Current.battleSpeed.bloodmoonDuration;
        return PlayLists(curse.Curse);
    }
}
