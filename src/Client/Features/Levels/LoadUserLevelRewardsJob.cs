using Core;

namespace Mobu;

public class LoadUserLevelRewardsJob : Job
{
    private const int Rewards = 100;

    public override bool CompleteAfterExecution => false;

    protected override void Execute() => GameServerAPI.Dispatch(FluxActions.GetUserLevelRewards(0, Rewards), _ => Complete());
}
