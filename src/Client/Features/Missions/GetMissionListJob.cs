/*
 * Reloads the Missions belongings through BelongingsKeeper when the job is run.
 */
using System.Threading.Tasks;

namespace Mobu;

public class GetMissionListJob : OptionalLoadJob
{
    protected override Task Load() => BelongingsKeeper.instance.Renew(Belongings.Missions);
}
