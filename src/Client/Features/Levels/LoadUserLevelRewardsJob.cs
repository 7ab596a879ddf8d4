/*
 * Reloads the LevelRewards belongings through BelongingsKeeper when the job is run.
 */
using System.Threading.Tasks;

namespace Mobu;

public class LoadUserLevelRewardsJob : OptionalLoadJob
{
    protected override Task Load() => BelongingsKeeper.instance.Renew(Belongings.LevelRewards);
}
