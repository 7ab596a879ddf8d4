/*
 * Puts one filter rule at a time over three fixed runes and compares the ids that are left, then
 * checks how an upgrade plan deals copies into batches. The constructor fills state that lives
 * outside the instance: the data system behind its locator, the owned items and the creature
 * configs. xUnit builds a new instance for each test, so the constructor and Dispose frame every
 * one of them. Filter tests go through Check, which adds the rule, applies the filter and takes
 * the rule out again.
 */
using System;
using System.Linq;
using Core;
using Engine;
using Mobu.Tests.Common;
using Xunit;

namespace Mobu.Tests.Features;

/// <summary>Which runes and charms the filters let through, and which copies an upgrade takes.</summary>
public sealed class EquipmentFilterTests : IDisposable
{
    private readonly DataFilter<RuneInfo> filter = new();
    private readonly Host host = new();
    /// <summary>
    /// The expected strings below list ids in the order of this array. Only "a" is owned, and it is
    /// worn by creature 1.
    /// </summary>
    private readonly RuneInfo[] runes =
    [
        new() { itemId = "a", seasonId = -1, @class = MobuClass.Beast, upgradeRefId = "up" },
        new() { itemId = "b", seasonId = -1, @class = MobuClass.None, tier = 1, craftable = false, upgradeRefId = "up" },
        new() { itemId = "c_s8", seasonId = 3, @class = MobuClass.Bird, tier = 2, disenchantable = false },
    ];

    public EquipmentFilterTests()
    {
        Locator<DataSystem>.Set(new());
        Locators.DataSystem.Get<RuneInfos>().SetItems(runes);
        Locators.DataSystem.Get<ItemInfos>().SetItems(
        [
            new() { id = "a", rarity = Rarity.Common, isNft = true, liDesc = 0 },
            new() { id = "b", rarity = Rarity.Epic, collectionDisplay = true },
            new() { id = "c_s8", rarity = Rarity.Epic },
        ]);
        Locators.DataSystem.Get<UpgradeRuneInfos>().SetItems([new() { upgradeFromId = "up", copyRequired = 3 }]);
        GameServerAPI.UserItems.Add(new() { itemID = "a", quantity = 1 });
        GameServerAPI.MobuConfigs.Add(new(new MobuData { id = 1 }) { runes = ["a"] });
        filter.SetItems(runes);
    }

    public void Dispose()
    {
        host.Dispose();
        Locator<DataSystem>.Set(null!);
    }

    [Fact]
    public void Each_rule_hides_what_it_is_for()
    {
        Check<FilterByCraftable<RuneInfo>>("b", rule => rule.include = false);
        Check<FilterByUndisenchantable<RuneInfo>>("a b", rule => rule.include = false);
        Check<FilterByKavri<RuneInfo>>("b c_s8", rule => rule.include = false);
        Check<FilterByUnowned<RuneInfo>>("a", rule => rule.include = false);
        Check<FilterByClass<RuneInfo>>("c_s8", rule => (rule.isAll, rule.@class) = (false, MobuClass.Bird));
        Check<FilterByClasses<RuneInfo>>("a b", rule => rule.classes = [MobuClass.None, MobuClass.Beast]);
        Check<FilterBySeason<RuneInfo>>("a b", rule => rule.seasonId = SeasonDropdown.NoSeason);
        Check<FilterBySeason<RuneInfo>>("c_s8", rule => rule.seasonId = 3);
        // Both "b" (tier 1) and "c_s8" (tier 2) are Epic. Switching off 2 stars hides "b", so the
        // star count is one above the tier.
        Check<FilterByRarityStars<RuneInfo>>("a c_s8", rule => rule.SetEnable(Rarity.Epic, 2, false));
        Check<FilterByExcludeRegexes<RuneInfo>>("a b", rule => rule.excludeRegexes = ["s8$"]);
        Check<FilterByCollectionDisplay<RuneInfo>>("a b", _ => { });
        // "a" and "b" name an upgrade row in upgradeRefId; "c_s8" names none and stays.
        Check<RuneFilterByUpgradable>("c_s8", rule => (rule.upgradable, rule.readyToUpgrade) = (false, false));
        // The only copy is worn.
        Check<FilterByEquipping<RuneInfo>>("a", _ => { });
        Check<FilterByAvailable<RuneInfo>>("", _ => { });
    }

    /// <summary>Marked words lie between others.</summary>
    [Fact]
    public void A_search_finds_what_is_read()
    {
        using var speech = new Speech(("a", "Begins with 1 <b>Feather</b>."));
        // The match ignores case and runs across the closing tag, while a piece of the tag itself
        // finds nothing.
        Check<FilterByKeyword<RuneInfo>>("a", rule => rule.keyword = "1 feather.");
        Check<FilterByKeyword<RuneInfo>>("", rule => rule.keyword = "b>");
    }

    [Fact]
    public void Copies_fill_one_upgrade_after_the_other()
    {
        // Three copies make one upgrade. Of 4 "a" and 3 "b", the first batch takes three "a", the
        // second the last "a" and two "b"; 7 - 2 * 3 leaves one "b" beyond the limit.
        var plan = new RuneUpgradePlan(Locators.DataSystem.Get<UpgradeRuneInfos>().Get("up"), runes[..2], mostUpgrades: 2) { [runes[0]] = 4, [runes[1]] = 3 };
        Assert.Equal(2, plan.Upgrades);
        Assert.Equal("a3, a1 b2", string.Join(", ", plan.Batches.Select(batch => string.Join(' ', batch.Select(item => item.itemID + item.quantity)))));
        Assert.Equal(1, plan.CopiesBeyondLimit);
    }

    /// <summary>
    /// The filter is shared by the checks of a test, so the rule has to go at the end, or it would
    /// narrow the next result as well.
    /// </summary>
    private void Check<TRule>(string expected, Action<TRule> set)
        where TRule : DataFilterRule<RuneInfo>, new()
    {
        set(filter.GetRuleAndModify<TRule>());
        Assert.Equal(expected, string.Join(' ', filter.Apply().Select(rune => rune.itemId)));
        filter.RemoveRule<TRule>();
    }
}
