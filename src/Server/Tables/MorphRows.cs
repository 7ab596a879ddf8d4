using System.Collections.Generic;

namespace Mobu.Server;

internal sealed class MorphCollectionRow
{
    public string MobuCollection { get; init; } = "";
    public int CollectionID { get; init; }
    public int MaxMagicCard { get; init; }
}

/// <summary>What both kinds of morph cost and how likely they take, in percent.</summary>
internal abstract class MorphRow
{
    public int CollectionID { get; init; }
    public string? RequiredItemPack { get; init; }
    public int SuccessRate { get; init; }

    /// <summary>Paid for each percent above the success rate.</summary>
    public string? AssuranceItemPack { get; init; }

    public int MaxAssuranceRate { get; init; }
    public int MaterialFailureRefundRate { get; init; }
    public int ItemFailureRefundRate { get; init; }
    public string? RevertFeeItemPack { get; init; }
    public int RevertSuccessRate { get; init; }
    public List<string> MorphTickets { get; init; } = [];
}

/// <summary>The price of the morph that leaves a creature with so many morphed parts.</summary>
internal sealed class PartMorphRow : MorphRow
{
    public int NextMagicCardAmount { get; init; }
    public int RequiredMaterialBaseCardClass { get; init; }
    public int RequiredMaterialMagicCardClass { get; init; }
}

internal sealed class BodyMorphRow : MorphRow
{
    public List<MobuClass> FromClasses { get; init; } = [];
    public List<MobuClass> ToClasses { get; init; } = [];
    public int RequireTotalSameParts { get; init; }
    public int RequiredMaterialBaseClass { get; init; }
    public int RequiredMaterialMagicClass { get; init; }
}

internal sealed class ClassMaterialRow
{
    public MobuClass Class { get; init; }
    public string MaterialID { get; init; } = "";
}
