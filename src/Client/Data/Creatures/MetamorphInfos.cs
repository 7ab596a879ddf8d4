/*
 * Defines the rows that set the terms for changing a creature's parts and body: materials by
 * class, limits by collection, and prices. Part and body prices share the fields of MorphPrice and
 * add their own conditions. Prices are plain lists without a key, so a caller has to search them
 * by their fields.
 */
using System.Collections.Generic;

namespace Mobu;

public sealed class MetamorphClassMaterialInfo : IItemRef, IIdentifiable
{
    public MobuClass @class;
    public string materialId;

    /// <summary>
    /// The enum's name is the key, and Get on the table below relies on the same conversion.
    /// </summary>
    public string Id => @class.ToString();

    public string ItemId => materialId;
}

public sealed class MetamorphClassMaterialInfos : DataDict<MetamorphClassMaterialInfo>
{
    public MetamorphClassMaterialInfo Get(MobuClass mobuClass) => Get(mobuClass.ToString());
}

/// <summary>How many cards of a creature may be magic, by its collection.</summary>
public sealed class MetamorphCollectibleInfo : IIdentifiable
{
    public string mobuCollection;
    public int collectionId;
    public int maxMagicCard;

    /// <summary>
    /// The key is the collection's name, not its collectionId.
    /// </summary>
    public string Id => mobuCollection;
}

public sealed class MetamorphCollectibleInfos : DataDict<MetamorphCollectibleInfo>;

/// <summary>What changing a part or a body costs, and how likely it succeeds.</summary>
public abstract class MorphPrice
{
    public int collectionId;
    public string requiredItemPack;
    public int successRate;
    public string assuranceItemPack;
    public int maxAssuranceRate;
    public int materialFailureRefundRate;
    public int itemFailureRefundRate;
    public string revertFeeItemPack;
    public int revertSuccessRate;

    /// <summary>Tickets that pay instead.</summary>
    public List<string> morphTickets = [];
}

public sealed class MetamorphPriceInfo : MorphPrice
{
    public int nextMagicCardAmount;
    public int requiredMaterialBaseCardClass;
    public int requiredMaterialMagicCardClass;
}

public sealed class MetamorphPriceInfos : DataList<MetamorphPriceInfo>;

public sealed class MetamorphBodyInfo : MorphPrice
{
    /// <summary>
    /// Starts as an empty list, so a row that leaves the column out has no classes instead of null.
    /// </summary>
    public List<MobuClass> fromClasses = [];
    public List<MobuClass> toClasses = [];
    public int requireTotalSameParts;
    public int requiredMaterialBaseClass;
    public int requiredMaterialMagicClass;
}

public sealed class MetamorphBodyInfos : DataList<MetamorphBodyInfo>;
