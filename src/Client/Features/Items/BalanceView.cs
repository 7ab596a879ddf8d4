/*
 * Shows the quantity of one item and reads it again when Show sets the item, when the component is
 * enabled and when the player's items change.
 */
using Engine;
using Mobu.Shopping;

namespace Mobu;

/// <summary>How much the player has of an item, at every moment.</summary>
public class BalanceView : Component
{
    public string itemId;
    public Image icon;
    public Label quantity;

    public void OnClickGetMore() => CurrencyStores.Open(itemId);

    public void Show(string item)
    {
        itemId = item;
        UIHelper.LoadSpriteAsync(icon, Locators.DataSystem.Get<ItemInfos>().Get(itemId)?.image);
        if (Get<TooltipSource>() is { } tooltip)
        {
            tooltip.staticText = itemId;
        }
        Refresh();
    }

    protected override void Created()
    {
        GameServerAPI.On<UserItemsData>(this, OnItemsChanged);
        // Uses the id already set on the component, so one that has its id needs no call to Show.
        Show(itemId);
    }

    protected override void Enabled() => Refresh();

    private void OnItemsChanged(UserItemsData old, UserItemsData now) => Refresh();

    private void Refresh() => quantity.SafeText(GameServerAPI.UserItems.GetQuantity(itemId));
}
