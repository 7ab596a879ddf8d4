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

    public static List<Env.HomeBanner> GetBannerData()
    {
        var (now, language) = (Time.UtcNow, Locator<L10NSystem>.Instance?.CurrentLanguageCode.ToString());
        return HttpConstants.Current.homeBanners
            .Where(banner => banner.enable && banner.startDate <= now && now <= banner.endDate)
            .Where(banner => banner.languages.IsNullOrEmpty() || banner.languages.Contains(language))
            .OrderBy(banner => banner.priority).ToList();
    }

    protected override void Created()
    {
        ShowBanners();
        SignalHub.On<LocalizationUpdateSignal>(this, _ => ShowBanners());
        SignalHub.On<DayStartSignal>(this, _ => ShowBanners());
    }

    private void ShowBanners() => Utils.ShowCachedViews(template, GetBannerData(), bannerCells, (cell, banner) =>
    {
        cell.Owner.Name = "Cell_" + banner.id;
        cell.Setup(banner);
    });
}
