using System.Threading.Tasks;

namespace Mobu;

public class LoadBlessingData : OptionalLoadJob
{
    protected override Task Load() => HttpConstants.Current.common.enableBlessings
        ? Task.WhenAll(Locators.GameAPIService.GetBlessingInfos(), Locators.GameAPIService.GetUserBlessingData())
        : Task.CompletedTask;
}
