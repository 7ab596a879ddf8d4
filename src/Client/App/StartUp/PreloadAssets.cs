using System.Linq;
using System.Threading.Tasks;
using Core;

namespace Mobu;

/// <summary>What home shows at once should be there at once.</summary>
public class PreloadAssets : AsyncJob
{
    public override float Weight => 2;

    protected override Task ExecuteAsync()
    {
        var env = HttpConstants.Current;
        string[] addresses = [Locators.DataSystem.Get<HomeBGMusicConfig>().bg, env.gauntlet.bgAddress, .. env.common.preloadAssets];
        return Locators.AssetDB.PreloadAssets(addresses.Where(address => !string.IsNullOrEmpty(address)).ToList());
    }
}
