/*
 * Rules for a DataFilter of creatures: IsMatch says of one creature whether it may stay, by its
 * delegation, morph state, type, growth or identity. The opener or a filter screen sets a rule's
 * public members, and IsMatch reads them anew at each call. An empty or missing collection means
 * something different from rule to rule.
 */
using System.Collections.Generic;

namespace Mobu;

public class MobuFilterByDelegation : DataFilterRule<MobuData>
{
    public bool HideDelegating { get; set; }

    public bool HideDelegated { get; set; }

    /// <summary>
    /// Both switches only take away: with both off each creature passes, and with HideDelegating
    /// alone only the delegating ones go.
    /// </summary>
    public override bool IsMatch(MobuData item) => !(HideDelegating && item.IsDelegating()) && !(HideDelegated && item.IsDelegated());
}

/// <summary>Any of these is enough.</summary>
public class MobuFilterByStatus : DataFilterRule<MobuData>
{
    public bool isOwned = true;
    public bool isDelegated = true;
    public bool isMorphed = true;
    public bool isDelegating = true;

    /// <summary>
    /// With isOwned off, a creature without delegation still passes if it is morphed and isMorphed
    /// is on. With all four off nobody passes.
    /// </summary>
    public override bool IsMatch(MobuData item) =>
        (isOwned && !item.HasDelegation())
        || (isDelegated && item.IsDelegated())
        || (isDelegating && item.IsDelegating())
        || (isMorphed && item.IsMorphed());
}

public class MobuFilterByType : DataFilterRule<MobuData>
{
    public HashSet<MobuType> mobuTypes = [MobuType.starter, MobuType.kavri];

    /// <summary>
    /// An empty set means no restriction, not an empty result.
    /// </summary>
    public override bool IsMatch(MobuData item) => mobuTypes.Count == 0 || mobuTypes.Contains(item.mobuType);
}

public class MobuFilterByMorphable : DataFilterRule<MobuData>
{
    public override bool IsMatch(MobuData item) => item.CanMorph();
}

/// <summary>Starters that can grow right now.</summary>
public class MobuFilterByUpgradableStarter : DataFilterRule<MobuData>
{
    public override int Priority => 2;

    public override bool IsMatch(MobuData item) => !item.IsKavri() && item.IsStarterUpgradable();
}

/// <summary>Leaves some creatures out.</summary>
public class MobuFilterByIgnoreList : DataFilterRule<MobuData>
{
    public HashSet<long> ignoreIds = [];

    public override int Priority => 1;

    public override bool IsMatch(MobuData item) => !ignoreIds.Contains(item.id);
}

/// <summary>Only these creatures.</summary>
public class MobuFilterByListMobus : DataFilterRule<MobuData>
{
    public List<MobuData> mobus;

    /// <summary>
    /// A list that is null or empty lets nobody through, unlike the empty set of types above.
    /// </summary>
    public override bool IsMatch(MobuData item) => mobus?.Contains(item) == true;
}
