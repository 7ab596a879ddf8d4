/*
 * Answers what metamorphosis allows for a creature and how far it has gone, without changing
 * anything. The skins of its original parts and its body give tags, the tags pick a collection,
 * and the collection sets the limit on changed parts and the rows for a new body class. Limits and
 * rows come from the data tables, switches from the server's constants. Other checks compare the
 * creature's present genes, class and parts with its original ones.
 */
using System.Collections.Generic;
using System.Linq;

namespace Mobu;

/// <summary>What a metamorphosis may change about a creature, and what it has changed.</summary>
public static class MorphQueries
{
    private const int NoCollection = -1;

    public static HashSet<string> GetCollectibleTags(this MobuData mobu)
    {
        // The body's tags may be empty, and in the set such blanks fall together, so one removal
        // is enough.
        var tags = mobu.GetCollectableTagsOfParts().Append(mobu.BodyContribution).Append(mobu.BodySkin).ToHashSet();
        tags.Remove("");
        return tags;
    }

    /// <summary>
    /// Takes the original parts, not the morphed ones, so a metamorphosis doesn't move the creature
    /// to another collection. Parts with the same skin repeat their tag.
    /// </summary>
    public static List<string> GetCollectableTagsOfParts(this MobuData mobu) => mobu.parts.Select(part => part.SkinName).Where(tag => tag.Length > 0).ToList();

    /// <summary>Of a lent creature, the owner or the borrower may change it, never both.</summary>
    public static bool CanMorph(this MobuData mobu)
    {
        if (!mobu.HasDelegation())
        {
            return true;
        }
        var mayBorrower = HttpConstants.Current.common.enableMorphOption && mobu.ownership.delegateeMorphPermission == DelegateeMorphPermission.Allow;
        // With permission, the borrower gets true ^ false = true and the owner true ^ true =
        // false; without it both turn round. With the option switched off, only the owner may.
        return mayBorrower ^ mobu.IsDelegating();
    }

    /// <summary>
    /// Genes equal to the original ones mean that nothing is changed at present.
    /// </summary>
    public static bool IsMorphed(this MobuData mobu) => !string.IsNullOrEmpty(mobu.genesMetamorph) && mobu.genesMetamorph != mobu.genes;

    public static bool IsClassMorphed(this MobuData mobu) => mobu.morphOrTovrenClass != mobu.tovrenClass;

    public static bool IsOriginalClass(this MobuData mobu, MobuClass mobuClass) => mobuClass == mobu.tovrenClass;

    public static bool IsOriginalPart(this MobuData mobu, Part part) => mobu.parts.Has(part);

    public static bool IsMorphedPart(this MobuData mobu, Part part) => mobu.morphParts.Has(part);

    public static int GetTotalMorphedPart(this MobuData mobu) => mobu.IsMorphed() ? mobu.GetParts().Count(part => part.isMorphed) : 0;

    /// <summary>The collection that allows the most changes; null when the creature belongs to none.</summary>
    public static MetamorphCollectibleInfo GetMorphCollectibleInfo(this MobuData mobu)
    {
        var tags = mobu.GetCollectibleTags();
        // MaxBy gives null when no row is left, and the first row when several allow equally many.
        return Locators.DataSystem.Get<MetamorphCollectibleInfos>().Where(row => tags.Contains(row.mobuCollection)).MaxBy(row => row.maxMagicCard);
    }

    public static int GetMaxMorphedPart(this MobuData mobu) => mobu.GetMorphCollectibleInfo()?.maxMagicCard ?? 0;

    /// <summary>
    /// Reaching the limit is still allowed: 3 changed parts of 3 give false, 4 give true. Without a
    /// collection the limit is 0.
    /// </summary>
    public static bool IsExceedMaxMorph(this MobuData mobu) => mobu.GetMaxMorphedPart() < mobu.GetTotalMorphedPart();

    public static IEnumerable<MetamorphBodyInfo> GetAllBodyInfos(this MobuData mobu)
    {
        var collection = mobu.GetMorphCollectibleInfo()?.collectionId ?? NoCollection;
        // The original class decides, so the choices stay the same after the body has changed.
        return Locators.DataSystem.Get<MetamorphBodyInfos>().Where(row => row.collectionId == collection && row.fromClasses.Contains(mobu.tovrenClass));
    }

    public static MetamorphBodyInfo GetMorphBodyInfo(this MobuData mobu, MobuClass toClass) =>
        mobu.GetAllBodyInfos().FirstOrDefault(row => row.toClasses.Contains(toClass));

    /// <summary>
    /// Finds the row that leads to the class it has now, which is the row its change belongs to.
    /// </summary>
    public static MetamorphBodyInfo GetRevertBodyInfo(this MobuData mobu) => mobu.GetMorphBodyInfo(mobu.morphOrTovrenClass);

    public static bool CanMorphBody(this MobuData mobu) => mobu.GetAllBodyInfos().Any();

    /// <summary>
    /// A class stands here twice when two rows lead to it.
    /// </summary>
    public static List<MobuClass> GetAvailableMorphBodyClasses(this MobuData mobu) => mobu.GetAllBodyInfos().SelectMany(row => row.toClasses).ToList();

    /// <summary>Whether to point the player at metamorphosis: he has a creature for it and has not looked yet.</summary>
    public static bool ShouldShowRedDot(this MobusData mobusData) =>
        HttpConstants.Current.metamorph.enableRedDot
        && ClientData.CommonData?.hasViewedMorphedDetail != true
        && mobusData.HasAnyCollectibleMobu();

    /// <summary>
    /// Compares without the stage, unlike == on parts, so a part still counts as the same after it
    /// has grown.
    /// </summary>
    private static bool Has(this List<Part> parts, Part part) => part is not null && parts?.Exists(own => own.abilityId == part.abilityId) == true;
}
