/*
 * Shows an item's icon and name beside two amounts that the caller works out. MassUpgradeControl
 * passes what is held and what would be left, so the second can be negative.
 */
using Engine;

namespace Mobu.Crafting;

/// <summary>An item with two amounts, such as before and after.</summary>
public class GainedItemView : Component
{
    [InTemplate] private Image _imgIcon;
    [InTemplate] private Label _txtName;
    [InTemplate] private Label _txtQuantity;
    [InTemplate] private Label _txtQuantity2;

    private ItemInfo _item;

    public ItemInfo Item => _item;

    public void Setup(ItemInfo item, int quantity, int quantity2)
    {
        _item = item;
        // The name label is optional in a template.
        if (!_txtName.IsMissing())
        {
            _txtName.SafeText(item?.LName());
        }
        _txtQuantity.SafeText(quantity);
        _txtQuantity2.SafeText(quantity2);
        _imgIcon.AwaitSprite(item?.image ?? "", _imgIcon.SafeSprite);
    }
}
