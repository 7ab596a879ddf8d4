/*
 * Draws one treat with the quantity owned and, where its capacity is limited, the number chosen.
 * Setup has to come first, because UsableQuantity and ShowChosen read the potion that it stores.
 * The view doesn't keep the choice: a click only tells the listeners of ClickedEvent, and
 * ShowChosen and SetSelected draw what they are given.
 */
using System;
using Engine;

namespace Mobu;

/// <summary>A kind of treat, and how many of it the creature can take.</summary>
public class ItemView_Potion : Component, IItemView, IPointerClick
{
    [InTemplate] private SceneObject _selected;
    [InTemplate] private Image _imgIcon;
    [InTemplate] private Label _txtQuantity;
    [InTemplate] private Image _imgType;
    [InTemplate] private Image _imgRarity;

    /// <summary>How many are chosen, where only so many can be taken at once.</summary>
    [InTemplate] private Label _txtQuantity2;
    [InTemplate] private UIGrayScale _grayScale;

    private PotionInfo _potion;

    public Listeners<ItemView_Potion> ClickedEvent { get; } = new();

    public ItemInfo Item { get; private set; }

    public UserItem UserItem { get; private set; }

    /// <summary>
    /// A capacity below 1 means no limit. With 5 owned, a capacity of 0 gives 5, 3 gives 3 and 8
    /// gives 5.
    /// </summary>
    public int UsableQuantity => _potion.capacity < 1 ? UserItem.quantity : Math.Min(_potion.capacity, UserItem.quantity);

    public void Setup(ItemInfo item, UserItem userItem, PotionInfo potion)
    {
        (Item, UserItem, _potion) = (item, userItem, potion);
        this.SetItemIcon(_imgIcon);
        this.SetItemRarity(_imgRarity);
        this.SetItemType(_imgType);
        _txtQuantity.SafeText(userItem.quantity);
        ShowChosen(0);
        // Without a limit the text would read 0/0, so it is hidden.
        _txtQuantity2.SafeActive(potion.capacity > 0);
        _grayScale.OrNull()?.SetGrayscaleForce(userItem.quantity < 1);
    }

    public void ShowChosen(int quantity) => _txtQuantity2.SafeText($"{quantity}/{_potion.capacity}");

    public void SetSelected(bool isSelected) => _selected.SafeActive(isSelected);

    public void OnPointerClick(PointerEvent pointer) => ClickedEvent.Invoke(this);
}
