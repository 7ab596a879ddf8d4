using System;
using Engine;
using UIManagement;

namespace Mobu.Shopping;

/// <summary>The order of currencies, and where the player gets more of them.</summary>
public static class CurrencyStores
{
    /// <summary>Unknown ones come first.</summary>
    public static int OrderOf(string itemId) => ItemIds.Currencies.IndexOf(itemId);

    /// <returns>Empty when there is no such place.</returns>
    public static string Find(string itemId) => HttpConstants.Current.currencyStores.Find(store => store.itemId == itemId)?.uri ?? "";

    public static void Open(string itemId) => GoTo(Find(itemId));

    public static void GoTo(string link)
    {
        if (UIManager.GetTopViewName(LayerType.Panel) == UINames.Home.Shop)
        {
            // Its popups would hide where the way leads.
            UIManager.HideAwake(LayerType.Popup);
        }
        if (link.StartsWith("http", StringComparison.Ordinal))
        {
            Platform.OpenAddress(link);
        }
        else if (link.StartsWith("Panel:", StringComparison.Ordinal) || link.StartsWith("View:", StringComparison.Ordinal))
        {
            Main.GoToFeaturePath(link);
        }
    }
}
