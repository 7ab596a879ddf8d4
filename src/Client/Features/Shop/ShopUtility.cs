using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Shopping;

/// <summary>What the shop's screens, its banners and its badges ask alike.</summary>
public static class ShopUtility
{
    /// <summary>A gift that waits.</summary>
    public static bool HasNotification(Product product) => product.IsSelling() && product.IsFree() && product.IsRemaining();

    /// <summary>Something to buy that wasn't looked at today, or a gift.</summary>
    public static bool HasNotification(ShopTab tab)
    {
        var selling = tab?.products.Where(product => product.IsSelling()).ToList() ?? [];
        return selling.Count > 0 && (!ShopService.instance.IsShowed(tab.id) || selling.Exists(HasNotification));
    }

    public static bool HasNotification(Shop shop) => shop?.tabs.Exists(HasNotification) ?? false;

    public static bool IsAnyProductAvailable(List<Product> products) => products.Exists(product => product.IsSelling());

    /// <summary>This client only runs on computers.</summary>
    public static bool IsSupported_OS(List<string> osDisplays) => osDisplays?.Contains(ShopTab.OS_PC) ?? false;

    /// <summary>The way to a shop.</summary>
    public static string GetActionData(string shopId) => "Panel:ShopView:" + shopId;

    public static ShopView.ProductSize GetProductSize(string frameSize) => frameSize switch
    {
        Product.FRAME_SIZE__REGULAR => ShopView.ProductSize.Size_1x1,
        Product.FRAME_SIZE__NORMAL => ShopView.ProductSize.Size_1x2,
        Product.FRAME_SIZE__COMPACT => ShopView.ProductSize.Size_2x1,
        _ => ShopView.ProductSize.Size_2x2,
    };

    /// <param name="resetTime">The moment that all products share, or the earliest date.</param>
    public static bool IsSameResetTime(List<Product> products, out DateTime resetTime)
    {
        resetTime = DateTime.MinValue;
        foreach (var product in products)
        {
            if (resetTime == DateTime.MinValue)
            {
                resetTime = product.resetTime;
            }
            else if (product.resetTime != resetTime)
            {
                resetTime = DateTime.MinValue;
                return false;
            }
        }
        return true;
    }

    /// <summary>The same for their ends. Products without an end don't count.</summary>
    public static bool IsSameExpireTime(List<Product> products, ref DateTime endTime)
    {
        var first = DateTime.MinValue;
        foreach (var product in products.Where(product => !product.IsNeverExpired()))
        {
            endTime = product.endTime;
            if (first == DateTime.MinValue)
            {
                first = endTime;
            }
            else if (endTime.Year > Product.MIN_YEAR && endTime != first)
            {
                endTime = DateTime.MinValue;
                return false;
            }
        }
        return true;
    }

    public static bool IsAllLimited(List<Product> products) => products.TrueForAll(product => product.buyLimitType == Product.LIMIT_TYPE__ACCOUNT);
}
