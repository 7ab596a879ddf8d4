using Engine;

namespace Mobu.Shopping;

/// <summary>An amount of an item: its icon and a number.</summary>
public class PriceItemView : Component
{
    [InTemplate] private Image _imgIcon;
    [InTemplate] private Label _txtPrice;

    public Label TxtPrice => _txtPrice;

    public void SetUserItem(string itemId, int quantity, bool balanceCheck)
    {
        SetQuantityText(balanceCheck ? Utils.FormatQuantity(quantity, GameServerAPI.UserItems.GetQuantity(itemId) >= quantity) : quantity.Format());
        SetIcon(itemId);
    }

    /// <summary>An unknown item leaves the icon as it is.</summary>
    public void SetIcon(string itemId)
    {
        if (Locators.DataSystem.Get<ItemInfos>().Get(itemId) is { } item)
        {
            _imgIcon.SafeActive(true);
            UIHelper.LoadSpriteAsync(_imgIcon, item.image);
        }
    }

    public void SetQuantityText(string text) => _txtPrice.SafeText(text);

    /// <summary>A word in place of an amount.</summary>
    public void SetTextOnly(string text)
    {
        SetQuantityText(text);
        _imgIcon.SafeActive(false);
    }
}
