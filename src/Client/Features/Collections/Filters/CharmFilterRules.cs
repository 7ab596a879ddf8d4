using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu;

public class CharmFilterByRarities : DataFilterRule<CharmInfo>, IFilterToggle
{
    public Dictionary<Rarity, bool> rarities = Enum.GetValues<Rarity>().ToDictionary(rarity => rarity, _ => true);

    public bool IsDirty => rarities.ContainsValue(false);

    public bool IsEnable(Rarity rarity) => rarities[rarity];

    public void SetEnable(Rarity rarity, bool enable) => rarities[rarity] = enable;

    public void Reset()
    {
        foreach (var rarity in rarities.Keys)
        {
            rarities[rarity] = true;
        }
    }

    public override bool IsMatch(CharmInfo item) => IsEnable(item.Item().rarity);
}

/// <summary>Costs no more than a card has left. A class without an entry has nothing left.</summary>
public class CharmFilterByPotentialPoint : DataFilterRule<CharmInfo>
{
    private readonly Dictionary<MobuClass, int> _maxPPs = [];

    public void Set(MobuClass mobuClass, int maxPP) => _maxPPs[mobuClass] = maxPP;

    public override bool IsMatch(CharmInfo item) => _maxPPs.TryGetValue(item.@class, out var most) && most >= item.potentialPoint;
}

/// <summary>Charms without tags hang on every card, and cards without tags take every charm.</summary>
public class CharmFilterByTags : DataFilterRule<CharmInfo>
{
    public List<string> tags = [];

    public override bool IsMatch(CharmInfo item) =>
        tags is not { Count: > 0 } || item.tags is not { Count: > 0 } || item.tags.Exists(tags.Contains);
}
