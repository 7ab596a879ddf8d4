#nullable enable
using System.Threading.Tasks;

namespace Mobu;

/// <summary>A spell, on one target after the other.</summary>
public sealed class SkillCastProcessor : StateProcessor<BattleAction.SkillCast>
{
    public override async Task Play(BattleAction.SkillCast cast)
    {
        await PlayLists(cast.BeforeAllSkillCasts);
        foreach (var single in cast.SkillCasts)
        {
            TellCast(cast.SkillCasterIndex, single.TargetIndex, cast.cardUniqueId);
            await PlayLists(single.BeforeSkillCast);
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

public sealed class BloodMoonCurseProcessor : StateProcessor<BattleAction.BloodMoonCurse>
{
    public override Task Play(BattleAction.BloodMoonCurse curse)
    {
        controller.views.ShowBloodMoon();
        delayFinish = HttpConstants.Current.battleSpeed.bloodmoonDuration;
        return PlayLists(curse.Curse);
    }
}
