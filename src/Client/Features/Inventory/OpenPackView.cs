using Engine;

namespace Mobu;

/// <summary>The sheet from which packs of one kind are opened.</summary>
public abstract class OpenPackView : Component, ISheet
{
    public ItemPortrait portrait;
    public FloatingContents contents;
    public Label titleTxt;
    public QuantityUpDown quantitySelector;
    public Button buttonOpen;
    public Label openTxt;

    private int held, ratio;

    public double OpenedAt { get; private set; }

    /// <summary>Scraps and dust make a pack only when there are enough of them.</summary>
    public bool HasPack => currentMaxQuantity > 0;

    protected ItemPackInfo currentItemPack { get; private set; }

    protected int currentMaxQuantity { get; private set; }

    protected int currentQuantity { get; private set; }

    /// <param name="held">How many of the item are in the bag.</param>
    /// <param name="ratio">How many of it one pack takes.</param>
    public void Setup(ItemInfo item, ItemPackInfo pack, int maxQuantity, int held, int ratio)
    {
        portrait.Setup(item);
        (this.held, this.ratio) = (held, ratio);
        Setup(pack, maxQuantity);
    }

    public void Setup(ItemPackInfo pack, int maxQuantity)
    {
        (currentItemPack, currentMaxQuantity) = (pack, maxQuantity);
        var random = pack.GetRandomEntries().OfferedNow();
        contents.Show((random.Count > 0 ? random : pack.entries.OfferedNow()).ConvertAll(entry => entry.Item()));
        ShowContent();
        // The player may have looked at the end of another pack.
        Owner.GetAllBelow<ScrollRect>(inactive: true).ForEach(list => list.ToStart());
    }

    public void Close() => Owner.Active = false;

    protected override void Enabled() => OpenedAt = Time.RealNow;

    protected abstract void ShowContent();

    protected void ShowQuantity(int quantity)
    {
        currentQuantity = quantity;
        titleTxt.SafeText(I2L.total_pack_remain.Replace("{remain}", (held - quantity * ratio).Format()).Replace("{total}", held.Format()));
        openTxt.SafeText(quantity > 0 ? $"{I2L.open} {quantity.Format()}" : I2L.open);
        buttonOpen.SafeInteractable(quantity > 0);
    }
}
