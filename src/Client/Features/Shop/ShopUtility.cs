using System.Linq;
using Core;

namespace Mobu.Shopping;

/// <summary>Where the shop has something new for the player.</summary>
public static partial class ShopUtility
{
    /// <summary>A gift that waits.</summary>
    public static bool HasNotification(Product product) => product.IsSelling() && product.IsFree() && product.IsRemaining();

    /// <summary>Something to buy that wasn't looked at today, or a gift.</summary>
    public static bool HasNotification(ShopTab tab)
    {
        var selling = tab?.products.Where(product => product.IsSelling()).ToList() ?? [];
        return selling.Count > 0 && (!Locators.DataSystem.Get<UserShopData>().viewItemIds.Contains(tab.id) || selling.Exists(HasNotification));
    }

    public static bool HasNotification(Shop shop) => shop?.tabs.Exists(HasNotification) ?? false;
}
