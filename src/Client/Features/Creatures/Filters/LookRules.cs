using System;
using System.Collections.Generic;
using System.Globalization;

namespace Mobu;

/// <summary>Has a part that brings one of these cards.</summary>
public class MobuFilterByCards : DataFilterRule<MobuData>
{
    public List<CardInfo> cardInfos = [];

    public override int Priority => 1;

    public override bool IsMatch(MobuData item) => cardInfos.Count == 0 || cardInfos.Exists(card => item.GetParts().Exists(card.IsEqual));
}

/// <summary>By the class that it was born with. None lets all pass.</summary>
public class MobuFilterByClass : DataFilterRule<MobuData>
{
    public HashSet<MobuClass> classes = [MobuClass.None];

    public override int Priority => 1;

    public override bool IsMatch(MobuData item) => classes.Contains(MobuClass.None) || classes.Contains(item.@class);
}

public class MobuFilterByCollectible : DataFilterRule<MobuData>
{
    public override bool IsMatch(MobuData item) => item.IsCollectible();
}

/// <summary>By the collections that its body and its parts come from.</summary>
public class MobuFilterByCollection : DataFilterRule<MobuData>
{
    public const string TAG_ALL = "all";

    /// <summary>Stands for creatures of no collection.</summary>
    public const string NoTag = "";

    public static readonly IReadOnlyList<string> sListCollectibleTags =
    [
        "Nightmare", "NightmareShiny", "AgamoGenesis", "Mystic", "Summer2022", "Shiny2022", "Japanese", "Xmas2018", "Xmas2019", "Tovren", "Tarvex", "TarvexII", NoTag,
    ];

    public HashSet<string> tags = [.. sListCollectibleTags];

    private readonly Dictionary<MobuData, HashSet<string>> cacheTags = [];

    public override int Priority => 5;

    public override bool IsMatch(MobuData item)
    {
        if (!cacheTags.TryGetValue(item, out var own))
        {
            cacheTags[item] = own = item.GetCollectibleTags();
        }
        return tags.Contains(TAG_ALL) || (own.Count == 0 ? tags.Contains(NoTag) : tags.Overlaps(own));
    }
}

/// <summary>By how many of its parts share a class. 0 lets all pass.</summary>
public class MobuFilterByPureness : DataFilterRule<MobuData>
{
    public int value;

    public override bool IsMatch(MobuData item) => value == 0 || item.pureness == value;
}

/// <summary>By its name or its number.</summary>
public class MobuFilterByKeyword : DataFilterRule<MobuData>
{
    public string keyword;

    private readonly Dictionary<string, string> cacheNames = [];

    public override int Priority => 99;

    public override bool IsMatch(MobuData item) =>
        string.IsNullOrEmpty(keyword)
        || GetName(item).Contains(keyword, StringComparison.OrdinalIgnoreCase)
        || item.id.ToString(CultureInfo.InvariantCulture).Contains(keyword, StringComparison.Ordinal);

    public string GetName(MobuData creature)
    {
        if (!cacheNames.TryGetValue(creature.Id, out var name))
        {
            cacheNames[creature.Id] = name = creature.Name();
        }
        return name;
    }
}
