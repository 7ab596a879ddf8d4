/*
 * Fills the pack sheet with two sections, the guaranteed entries and the random ones, and tells
 * listeners how many packs to open. The inherited Setup stores the pack and its maximum before it
 * calls ShowContent, which reads both. From then on the quantity selector feeds ShowQuantity, and
 * the click sends the number stored there.
 */
using System.Collections.Generic;
using Engine;
using Mobu;

/// <summary>Shows what is always in a pack and what may be, and asks how many to open.</summary>
public class OpenRandomItemView : OpenPackView
{
    public SceneObject guarantineView;
    public ItemView guarantineItemTemplate;
    public SceneObject randomView;
    public ItemView randomItemTemplate;
    public SceneObject contentNoHaveItem;

    private readonly List<ItemView> listGuarantineItems = [];
    private readonly List<ItemView> listRandomItems = [];

    public Listeners<int> onOpenPackEvent { get; } = new();

    public void OnClickOpenRandomPack() => onOpenPackEvent.Invoke(currentQuantity);

    protected override void Created() => quantitySelector.ValueChangedEvent.Add(() => ShowQuantity(quantitySelector.Value));

    protected override void ShowContent()
    {
        var hasGuaranteed = Show(currentItemPack.GetGuaranteedEntries(), guarantineView, guarantineItemTemplate, listGuarantineItems);
        var hasRandom = Show(currentItemPack.GetRandomEntries(), randomView, randomItemTemplate, listRandomItems);
        contentNoHaveItem.SafeActive(!hasGuaranteed && !hasRandom);
        // The count starts again at 0 for each pack, which keeps the open button disabled until
        // the player raises it.
        quantitySelector.Setup(0, 0, currentMaxQuantity);
        ShowQuantity(0);
    }

    /// <summary>
    /// Hides the section when none of its entries is offered now, and returns whether any is.
    /// </summary>
    private static bool Show(List<ItemPackEntry> entries, SceneObject section, ItemView template, List<ItemView> cells)
    {
        var offered = entries.OfferedNow();
        section.SafeActive(offered.Count > 0);
        Utils.ShowCachedViews(template, offered, cells, static (cell, entry) =>
        {
            cell.Setup(entry.Item());
            cell.SetQuantity(entry.Quantity());
        });
        return offered.Count > 0;
    }
}
