using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;

namespace Mobu;

/// <summary>The banners that the configuration has for now, and for the player's language.</summary>
public class HomeBannerView : Component
{
    public HomeBannerCellView template;

    private readonly List<HomeBannerCellView> bannerCells = [];
    private List<Env.HomeBanner> shown;

    public static List<Env.HomeBanner> GetBannerData()
    {
        var (now, language) = (Time.UtcNow, Locator<L10NSystem>.Instance?.CurrentLanguageCode.ToString());
        return HttpConstants.Current.homeBanners
            .Where(banner => banner.enable && banner.startDate <= now && now <= banner.endDate)
            .Where(banner => banner.languages.IsNullOrEmpty() || banner.languages.Contains(language))
            .OrderBy(banner => banner.priority).ToList();
    }

    /// <summary>Banners begin and end at any moment, and the next configuration brings others.</summary>
    protected override void Enabled() => this.RunEachSecond(ShowBanners);

    private void ShowBanners()
    {
        var banners = GetBannerData();
        if (shown?.SequenceEqual(banners) == true)
        {
            return;
        }
        shown = banners;
        Utils.ShowCachedViews(template, banners, bannerCells, (cell, banner) =>
        {
            cell.Owner.Name = "Cell_" + banner.id;
            cell.Setup(banner);
        });
    }
}
