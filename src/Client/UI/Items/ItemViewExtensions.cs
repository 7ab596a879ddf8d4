using Engine;

namespace Mobu;

/// <summary>A widget that shows one item, or none.</summary>
public interface IItemView
{
    ItemInfo Item { get; }
}

/// <summary>A widget that shows a craft with several outcomes.</summary>
public interface IRecipeView
{
    RecipeMaterialInfo Recipe { get; }
}

/// <summary>Fills the parts of an item's widget. Without an item nothing changes.</summary>
public static class ItemViewExtensions
{
    public static void SetItemName(this IItemView itemView, Label text)
    {
        if (itemView?.Item is { } item)
        {
            text.SafeText(item.LName());
        }
    }

    public static void SetItemIcon(this IItemView itemView, Image image)
    {
        if (itemView?.Item is { } item)
        {
            image.SetSpriteFromMasterAssetDB(item.image);
        }
    }

    public static void SetItemRarity(this IItemView itemView, Image image)
    {
        if (itemView?.Item is { } item)
        {
            image.SafeSprite(item.GetRaritySprite());
        }
    }

    /// <summary>A cell's sheet, in the colour of the rarity.</summary>
    public static void SetItemPaper(this IItemView itemView, Face paper)
    {
        if (itemView?.Item is { } item && !paper.IsMissing())
        {
            paper.Style = Theme.Current.Face($"cell-{item.rarity}".ToLowerInvariant());
        }
    }

    /// <summary>The icon of the item's category.</summary>
    public static void SetItemType(this IItemView itemView, Image image)
    {
        if (itemView?.Item is { } item)
        {
            image.SafeSprite(FindTypeIcon(item) is { } icon ? MasterAssetDB.GetSprite("icons/" + icon) : null);
        }
    }

    public static void SetItemQuantity(this IItemView itemView, Label text, int quantity)
    {
        if (itemView?.Item != null)
        {
            text.SafeText(quantity);
        }
    }

    private static string FindTypeIcon(ItemInfo item) => item.category switch
    {
        ItemCategory.Resource => "resource",
        ItemCategory.Pack => "pack",
        ItemCategory.Material => "material",
        ItemCategory.Mobu => "mobu",
        ItemCategory.Cosmetic => "cosmetic",
        ItemCategory.Special when Locators.DataSystem.Get<RuneInfos>().Has(item.id) => "rune",
        ItemCategory.Special when Locators.DataSystem.Get<CharmInfos>().Has(item.id) => "charm",
        _ => null,
    };
}
