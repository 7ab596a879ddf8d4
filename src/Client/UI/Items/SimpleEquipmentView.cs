/*
 * Fills the cards of runes and charms from their data. Each Setup ignores null, so the card keeps
 * what it showed, and otherwise stores its own info and passes it to the shared Fill. Fill finds
 * labels and images by name through Linker, and draws name, icon, paper and rarity with the
 * extension methods for IItemView, which read Item from the card itself. Names in the template
 * must therefore match those used here.
 */
using Core;
using Engine;

namespace Mobu;

/// <summary>The cell of a rune in the lists that show runes.</summary>
public interface ICollectionRuneView
{
    ComponentLinker Linker { get; }

    RuneInfo RuneInfo { get; }

    void Setup(RuneInfo rune);
}

public static class SimpleRuneViewExtensions
{
    /// <summary>Null for another kind of cell.</summary>
    public static SimpleRuneView ToSimpleRuneView(this ICollectionRuneView view) => view as SimpleRuneView;
}

/// <summary>A card that tells about one rune.</summary>
public class SimpleRuneView : SimpleEquipmentView, ICollectionRuneView
{
    public RuneInfo RuneInfo { get; private set; }

    public void Setup(RuneInfo rune)
    {
        if (rune != null)
        {
            RuneInfo = rune;
            Fill(rune, rune.@class, rune.GetRarityText(), rune.starImg, rune.craftable, rune.disenchantable);
        }
    }
}

/// <summary>A card that tells about one charm.</summary>
public class SimpleCharmView : SimpleEquipmentView
{
    public CharmInfo CharmInfo { get; private set; }

    public void Setup(CharmInfo charm)
    {
        if (charm != null)
        {
            CharmInfo = charm;
            Fill(charm, charm.@class, charm.GetRarityText(), charm.starImg, charm.craftable, charm.disenchantable);
            // Only charms have this label, so it is filled here and not in Fill.
            Linker.Get<Label>("TxtPotentialPoint").SafeText(charm.potentialPoint);
        }
    }
}

/// <summary>What the cards of runes and charms have in common.</summary>
public abstract class SimpleEquipmentView : Component, IItemView
{
    private ComponentLinker _linker;

    /// <summary>
    /// Looked up at the first use and then kept, so it works before any Setup.
    /// </summary>
    public ComponentLinker Linker => _linker ??= Get<ComponentLinker>();

    public ItemInfo Item { get; private set; }

    /// <summary>
    /// The two constraints let one method serve runes and charms: IItemRef leads to the item,
    /// ISeasonRef to the season. The rest differs by type and is handed in by the caller.
    /// </summary>
    protected void Fill<T>(T equipment, MobuClass mobuClass, string rarity, string star, bool isCraftable, bool isDisenchantable)
        where T : IItemRef, ISeasonRef
    {
        // Must come first: SetItemName, SetItemIcon, SetItemPaper and SetItemRarity read this
        // property and would otherwise draw the item of the previous Setup, or nothing on a new
        // card.
        Item = equipment.Item();
        this.SetItemName(Linker.Get<Label>("TxtName"));
        Linker.Get<Label>("TxtDesc").SafeText(Item.LDesc());
        // No season and a season with an empty short name both end in the text for "season_none".
        Linker.Get<Label>("TxtSeason").SafeText(equipment.Season()?.LShortName() is { Length: > 0 } season ? season : I2L.SafeGet("season_none"));
        Linker.Get<Label>("TxtRarity").SafeText(rarity.WithoutRichText());
        this.SetItemIcon(Linker.Get<Image>("ImgIcon"));
        this.SetItemPaper(Get<Face>());
        this.SetItemRarity(Linker.Get<Image>("ImgRarity"));
        Linker.Get<Image>("ImgClass").SafeSprite(mobuClass.GetSprite());
        Linker.Get<Image>("ImgBG").SafeSprite(equipment.GetSeasonalBGSprite());
        Linker.Get<Image>("ImgKavri").SafeActive(Item.isNft);
        Linker.Get<Image>("ImgNonCraftable").SafeActive(!isCraftable);
        Linker.Get<Image>("ImgUndisenchantable").SafeActive(!isDisenchantable);
        var stars = Linker.Get<Image>("ImgStar");
        stars.SafeSprite(MasterAssetDB.GetSprite("rarity/" + star));
        // The sprite is read back from the image, so the star is switched on only if there is a
        // picture to show.
        stars.SafeActive(stars?.Sprite != null);
        Linker.Get<TooltipSource>("TooltipSource").staticText = equipment.ItemId;
    }
}
