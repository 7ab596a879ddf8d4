/*
 * Renews the player's blessings as a load job, or finishes at once if blessings are disabled.
 */
using System.Threading.Tasks;

namespace Mobu;

public class LoadBlessingData : OptionalLoadJob
{
    protected override Task Load() => HttpConstants.Current.common.enableBlessings ? BelongingsKeeper.instance.Renew(Belongings.Blessings) : Task.CompletedTask;
}
