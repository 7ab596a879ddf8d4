/*
 * Loads the player's rank rewards by letting BelongingsKeeper renew them.
 */
using System.Threading.Tasks;

namespace Mobu;

public class FetchStartUserData : OptionalLoadJob
{
    protected override Task Load() => BelongingsKeeper.instance.Renew(Belongings.RankRewards);
}
