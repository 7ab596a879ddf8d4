using System.Threading.Tasks;

namespace Mobu;

public class FetchStartUserData : OptionalLoadJob
{
    protected override Task Load() => Task.WhenAll(Locators.GameAPIService.GetMyRank(), Locators.GameAPIService.GetRankRewards());
}
