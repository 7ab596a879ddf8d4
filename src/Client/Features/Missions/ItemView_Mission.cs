/*
 * Shows a mission's reward as picture, quantity and tooltip, with a lock or a check mark when
 * asked. SetItem chooses picture and tooltip by the reward's type and passes them to Show.
 * ShowIconInfo touches just the two marks, so it can be called before or after SetItem.
 */
using Engine;
using Mobu;

namespace MissionUI.Common;

/// <summary>The icon of a mission's reward.</summary>
public partial class ItemView_Mission : Component, IItemView
{
    public enum IconType
    {
        None,
        Lock,
        Check,
    }

    public Image imageItemIcon;
    public Label textQuantity;
    public SceneObject locked;
    public SceneObject received;
    public TooltipSource tooltipSource;

    public TooltipSource TooltipSource => tooltipSource;

    /// <summary>Null when no item has its id.</summary>
    public ItemInfo Item { get; private set; }

    public void SetItem(RewardItem reward)
    {
        switch (reward)
        {
            // Points and chests are not looked up as items: they bring their own picture name and
            // leave Item null.
            case RewardPoint point:
                Show(null, point.itemId, point.quantity, point.tooltipType);
                tooltipSource.additionType = point.missionType;
                break;
            case ChestRewardItem chest:
                Show(null, chest.chestImage, chest.quantity, TooltipType.Node);
                break;
            default:
                // Without an ItemInfo, or without an image in it, the item's id itself is used as
                // the picture name.
                var item = reward.Item();
                Show(item, item?.image ?? reward.itemId, reward.quantity, TooltipType.MissionItem);
                break;
        }
    }

    public void ShowIconInfo(IconType icon)
    {
        // None turns both marks off, which also clears a mark left from an earlier use of the
        // view.
        locked.SafeActive(icon == IconType.Lock);
        received.SafeActive(icon == IconType.Check);
    }

    private void Show(ItemInfo item, string picture, int quantity, TooltipType tooltip)
    {
        Item = item;
        UIHelper.LoadSpriteAsync(imageItemIcon, picture);
        textQuantity.SafeText(quantity);
        if (!tooltipSource.IsMissing())
        {
            tooltipSource.type = tooltip;
        }
    }
}
