/*
 * Holds the player's choices for sorting and filtering, and decides for one card, rune or charm
 * whether it passes. Cards are tested by lists of classes, parts and attribute words. Runes and
 * charms share a base class that tests rarities and pairs of flags; their own classes only hand in
 * the craftable value. The count of filters is worked out apart from the matching, so a new filter
 * has to be added to both.
 */
using System.Collections.Generic;
using System.Linq;

namespace Mobu;

/// <summary>How the player sorts the creatures.</summary>
public sealed class SortParams
{
    public MobuSortMode sortMode;
    public bool sortDown;
}

/// <summary>Which cards the collection shows. Null tests nothing, and an empty list stands for everything of its kind.</summary>
public sealed class AbilityCardFilterParams
{
    public const string Unplayable = "Unplayable";

    /// <summary>
    /// An empty attribute list is tested against these words, so a card whose only word is
    /// Unplayable doesn't pass it.
    /// </summary>
    private static readonly HashSet<string> everyWord =
        GameDefines.DisplayableAttributes.Select(Word).Where(word => word != Unplayable).ToHashSet();

    public List<MobuClass> classes;
    public List<PartType> parts;
    public List<string> attributes;

    public int GetTotalFiltersApply() => (classes?.Count > 0 ? 1 : 0) + (parts?.Count > 0 ? 1 : 0) + (attributes?.Count > 0 ? 1 : 0);

    /// <summary>
    /// With classes null, parts empty and attributes holding "Attack", a card passes when its
    /// partType isn't None and one of its attributes, say AttackMelee, shortens to "Attack".
    /// </summary>
    public bool IsMatched(CardInfo card) =>
        (classes == null || (classes.Count == 0 ? card.partClass != MobuClass.None : classes.Contains(card.partClass)))
        && (parts == null || (parts.Count == 0 ? card.partType != PartType.None : parts.Contains(card.partType)))
        && (attributes == null || card.attributes.Select(Word).Any(word => attributes.Count == 0 ? everyWord.Contains(word) : attributes.Contains(word)));

    /// <summary>AttackMelee and AttackRanged are both "Attack" here.</summary>
    public static string Word(string attribute) => attribute.SnakeCase().Split('_')[0].ToTitleCase();
}

/// <summary>Which runes or charms a collection shows.</summary>
public abstract class EquipmentFilterParams
{
    /// <summary>Names of rarities; none stands for all.</summary>
    public List<string> selectRarities = [];
    public bool isOwned = true;
    public bool isUnowned = true;
    public bool isNft = true;
    public bool isNonNft = true;
    public bool isCraftable = true;
    public bool isUncraftable = true;
    public bool isDisenchantable = true;

    /// <summary>
    /// Counts kinds, not values: two rarities chosen and isOwned off give 2.
    /// </summary>
    public int GetTotalFiltersApply() =>
        (selectRarities.Count > 0 ? 1 : 0)
        + (isOwned && isUnowned ? 0 : 1)
        + (isNft && isNonNft ? 0 : 1)
        + (isCraftable && isUncraftable ? 0 : 1);

    protected bool IsMatched(IItemRef equipment, bool craftable)
    {
        // Without an item record nothing throws: the equipment then counts as not being an NFT.
        var item = equipment.Item();
        return (selectRarities.Count == 0 || selectRarities.Contains($"{item?.rarity}"))
            && (GameServerAPI.UserItems.HasItem(equipment.ItemId) ? isOwned : isUnowned)
            && (item?.isNft == true ? isNft : isNonNft)
            && (craftable ? isCraftable : isUncraftable)
            && isDisenchantable;
    }
}

public sealed class RuneFilterParams : EquipmentFilterParams
{
    public bool IsMatched(RuneInfo rune) => IsMatched(rune, rune.craftable);
}

public sealed class CharmFilterParams : EquipmentFilterParams
{
    public bool IsMatched(CharmInfo charm) => IsMatched(charm, charm.craftable);
}
