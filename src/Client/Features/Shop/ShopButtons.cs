/*
 * Makes a card for each shop that is meant for this platform, when the component is created. The
 * shops are recast as Env.HomeBanner, so the cells are set up like other banners.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu.Shopping;

/// <summary>A card at home for each shop.</summary>
public class ShopButtons : Component
{
    public ShopBannerCellView template;

    private readonly List<ShopBannerCellView> bannerCells = [];

    protected override void Created()
    {
        // Data must be loaded by now if the shop is enabled; if not, shopsData is left untouched.
        var shops = HttpConstants.Current.common.enableShop ? ShopService.instance.shopsData.Items : [];
        // The banner keeps the id of the shop, by which ShopBannerCellView finds the shop again
        // for its mark.
        var banners = shops.Where(shop => ShopUtility.IsSupported_OS(shop.osDisplays)).Select(shop => new Env.HomeBanner
        {
            id = shop.id,
            enable = true,
            actionType = Env.HomeBanner.ActionType.GotoPath,
            backgroundImage = shop.banner,
            mainImage = shop.icon,
            title1 = shop.name,
            actionData = ShopUtility.GetActionData(shop.id),
        }).ToList();
        Utils.ShowCachedViews(template, banners, bannerCells, (cell, banner) =>
        {
            cell.Owner.Name = "Cell_" + banner.id;
            cell.Setup(banner);
        });
    }
}
