/*
 * Answers, from a product's own fields and the client's UTC clock, whether it can still be bought,
 * and whether a tab is shown. IsSelling rests on IsExpired, which rests on IsNeverExpired.
 */
namespace Mobu.Shopping;

/// <summary>What holds for a product or a tab now.</summary>
public static class ShopExtensions
{
    public static string UniqueId(this Product product) => $"{product.tabID}-{product.id}";

    public static bool IsLimited(this Product product) => product.buyLimitType != Product.LIMIT_TYPE__NO_LIMIT;

    /// <summary>
    /// A buyLimit of 0 means no cap, so remaining counts only above 0.
    /// </summary>
    public static bool IsRemaining(this Product product) => product.buyLimit == 0 || product.remaining > 0;

    public static bool IsFree(this Product product) => product.priceType == Product.PRICE_TYPE__FREE;

    public static bool IsNeverExpired(this Product product) => product.endTime.Year < Product.MIN_YEAR;

    public static bool IsExpired(this Product product) => !product.IsNeverExpired() && product.endTime <= Engine.Time.UtcNow;

    /// <summary>
    /// Both ends are exclusive: at startTime itself it isn't on sale yet, at endTime no longer.
    /// </summary>
    public static bool IsSelling(this Product product) => product.startTime < Engine.Time.UtcNow && !product.IsExpired();

    public static bool IsReachedLimit(this Product product) => product.IsLimited() && product.buyLimit != 0 && product.remaining < 1;

    public static bool IsVisible(this ShopTab tab) =>
        (ShopUtility.IsAnyProductAvailable(tab.products) || tab.behaviorWhenEmpty != ShopTab.EMPTY_BEHAVIOR__HIDE) && ShopUtility.IsSupported_OS(tab.osDisplays);
}
