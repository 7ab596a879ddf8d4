/*
 * Tests equipment of any kind by class, season, keyword, rarity and stars, copies, id patterns or
 * display flag. The rules are generic over IEquipment, so runes and charms can share them. A rule
 * holds only its own choice and judges one item per IsMatch call, while facts such as ownership or
 * the recent season are asked for during that call.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;

namespace Mobu;

public class FilterByClass<T> : DataFilterRule<T>
    where T : class, IEquipment
{
    public bool isAll = true;
    public MobuClass @class;

    public override bool IsMatch(T item) => isAll || item.Class == @class;
}

/// <summary>Without classes nothing is left.</summary>
public class FilterByClasses<T> : DataFilterRule<T>
    where T : class, IEquipment
{
    public List<MobuClass> classes = [];

    public override bool IsMatch(T item) => classes.Contains(item.Class);
}

/// <summary>All seasons means those whose equipment can be worn now.</summary>
public class FilterBySeason<T> : DataFilterRule<T>
    where T : class, IEquipment
{
    public int seasonId;

    public override int Priority => 4;

    /// <summary>
    /// A missing recent season gives a null id through the ?. instead of an exception. Any other
    /// seasonId asks for exactly that season, so the extra pass for items without a season is gone.
    /// </summary>
    public override bool IsMatch(T item) => seasonId == SeasonDropdown.AllSeasons
        ? item.IsNonSeason() || item.SeasonId == SeasonService.instance.GetRecentSeason()?.id
        : item.SeasonId == seasonId;
}

public class FilterByKeyword<T> : KeywordRule<T>
    where T : class, IEquipment
{
    protected override string[] TextsOf(T item)
    {
        var row = item.Item();
        return [row.EngName(), row.LName(), row.EngDesc(), row.LDesc()];
    }
}

public class FilterByRarityStars<T> : DataFilterRule<T>, IFilterToggle
    where T : class, IEquipment
{
    /// <summary>
    /// Holds what is switched off, so a new rule hides nothing and clearing the set is a full
    /// reset. After SetEnable(Rarity.Rare, 2, false) rare items with two stars fail, while those
    /// with one or three still pass.
    /// </summary>
    private readonly HashSet<(Rarity rarity, int star)> _hidden = [];

    public override int Priority => 3;

    public bool IsDirty => _hidden.Count > 0;

    public bool IsEnable(Rarity rarity, int star) => !_hidden.Contains((rarity, star));

    public bool SetEnable(Rarity rarity, int star, bool enable)
    {
        // Add and Remove on a set may be repeated without harm, so setting the same state twice
        // changes nothing.
        _ = enable ? _hidden.Remove((rarity, star)) : _hidden.Add((rarity, star));
        return enable;
    }

    public void Reset() => _hidden.Clear();

    public override bool IsMatch(T item) => IsEnable(item.Item().rarity, item.Star());
}

/// <summary>Somebody wears it.</summary>
public class FilterByEquipping<T> : DataFilterRule<T>
    where T : class, IEquipment
{
    public override bool IsMatch(T item) => item.Copies().equipped > 0;
}

/// <summary>A copy is left for somebody else.</summary>
public class FilterByAvailable<T> : DataFilterRule<T>
    where T : class, IEquipment
{
    public override bool IsMatch(T item) => item.Copies().free > 0;
}

/// <summary>Leaves out items by patterns of their ids.</summary>
public class FilterByExcludeRegexes<T> : DataFilterRule<T>
    where T : class, IEquipment
{
    /// <summary>
    /// Limit for matching one pattern against one id; beyond it Regex.IsMatch throws
    /// RegexMatchTimeoutException and gives no answer.
    /// </summary>
    private static readonly TimeSpan MostTime = TimeSpan.FromMilliseconds(50);

    public string[] excludeRegexes;

    /// <summary>
    /// Null or an empty array excludes nothing, hence the comparison with true. A pattern matches
    /// anywhere in the id unless it has its own anchors.
    /// </summary>
    public override bool IsMatch(T item) => excludeRegexes?.Any(pattern => Regex.IsMatch(item.ItemId, pattern, RegexOptions.None, MostTime)) != true;
}

/// <summary>Some items are a surprise until the player owns them.</summary>
public class FilterByCollectionDisplay<T> : DataFilterRule<T>
    where T : class, IEquipment
{
    public override bool IsMatch(T item) => item.Item().collectionDisplay || GameServerAPI.UserItems.HasItem(item.ItemId);
}
