using System.Linq;
using System.Threading.Tasks;
using Core;

namespace Mobu;

/// <summary>What home shows at once should be there at once.</summary>
public class PreloadAssets : AsyncJob
{
    // Cells of items take these without waiting.
    private static readonly string[] _groups = ["item-bg", "rarity"];

    public override float Weight => 2;

    protected override Task ExecuteAsync()
    {
        var env = HttpConstants.Current;
        string[] addresses = [Locators.DataSystem.Get<HomeBGMusicConfig>().bg, env.gauntlet.bgAddress, .. env.common.preloadAssets];
        var assets = Locators.AssetDB;
        return Task.WhenAll([assets.PreloadAssets(addresses.Where(address => !string.IsNullOrEmpty(address)).ToList()), .. _groups.Select(assets.PreloadGroup)]);
    }
}
