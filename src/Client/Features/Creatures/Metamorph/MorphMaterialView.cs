/*
 * Shows one item with its picture and quantity, and colours the number by comparing it with the
 * player's stock when asked to.
 */
using Engine;

namespace Mobu;

/// <summary>An item that something takes. The number is red while the player has less.</summary>
public class MorphMaterialView : Component
{
    public Image image;
    public Label text;
    public TooltipSource tooltip;

    private static readonly Color Missing = Color.Parse("#E2566A");
    private Color? _enough;

    public void Setup(ItemQuantity item, bool checkUserItem)
    {
        UIHelper.LoadSpriteAsync(image, Locators.DataSystem.Get<ItemInfos>().Get(item.itemId)?.image);
        text.SafeText(item.quantity.Format());
        // Remembers the label's own colour on the first Setup, before red can replace it, so a
        // reused view can return to it.
        _enough ??= text.Color;
        text.SafeColor(checkUserItem && GameServerAPI.UserItems.GetQuantity(item.itemId) < item.quantity ? Missing : _enough.Value);
        if (!tooltip.IsMissing())
        {
            tooltip.staticText = item.itemId;
        }
    }
}
