/*
 * Runs the creature filter rules one by one over four fixed creatures and compares the ids that
 * come through, in list order and joined by spaces. The constructor sets up the DataSystem, the
 * static GameServerAPI.MobuConfigs and the shared filter; Check then sets a rule, applies it, and
 * applies the same rule again with nothing set. The creatures differ in class, genes, loan and
 * equipment, so an expected string tells which difference a rule looks at.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using Mobu.Tests.Net;
using Xunit;

namespace Mobu.Tests.Features;

/// <summary>Which creatures the filters let through.</summary>
public sealed class CreatureFilterTests : IDisposable
{
    private const string Me = "me", Friend = "friend";

    private static readonly string Mixed = CreatureTests.Genes("plant-02 plant-04 plant-06 plant-08 beast-02 beast-04");

    private readonly DataFilter<MobuData> filter = new();
    private readonly Host host = new();

    public CreatureFilterTests()
    {
        Locator<DataSystem>.Set(new());
        // Both loans end at long.MaxValue, so they can't run out during a test.
        var lent = new Ownership { delegatorID = Me, delegateeID = Friend, delegationExpireAt = long.MaxValue };
        var borrowed = new Ownership { delegatorID = Friend, delegateeID = Me, delegationExpireAt = long.MaxValue };
        var pure = CreatureTests.Genes("bird-02 bird-04 bird-06 bird-08 bird-02 bird-04");
        List<MobuData> creatures =
        [
            new() { id = 12, name = "Abc", @class = MobuClass.Plant, genes = Mixed, mobuType = MobuType.kavri },
            new() { id = 3, name = "Starling", @class = MobuClass.Bird, genes = pure, mobuType = MobuType.starter },
            new() { id = 4, name = "Lent", @class = MobuClass.Beast, genes = Mixed, genesMetamorph = pure, mobuType = MobuType.kavri, ownership = lent },
            new() { id = 5, name = "Borrowed", @class = MobuClass.Plant, genes = CreatureTests.Genes("plant-02 plant-04 plant-06 plant-08 beast-02 beast-04", skin: 1, bodySkin: 1), mobuType = MobuType.kavri, ownership = borrowed },
        ];
        // The borrowed creature gets this userID too, so only its ownership tells the direction of
        // the loan.
        creatures.ForEach(creature => creature.userID = Me);
        GameServerAPI.MobuConfigs.Add(new(creatures[0]) { runes = ["rune"] });
        // An empty charm must count as no charm: creature 3 still passes below when hasRune and
        // hasCharm are off. Creature 4 gets no config at all.
        GameServerAPI.MobuConfigs.Add(new(creatures[1]) { charmPoints = { [PartType.Tail] = new() { charm = "" } } });
        GameServerAPI.MobuConfigs.Add(new(creatures[3]) { charmPoints = { [PartType.Tail] = new() { charm = "charm" } } });
        filter.SetItems(creatures);
    }

    public void Dispose()
    {
        host.Dispose();
        Locator<DataSystem>.Set(null!);
    }

    [Fact]
    public void Each_rule_lets_all_through_until_it_is_set()
    {
        Check<MobuFilterByClass>("3", rule => rule.classes = [MobuClass.Bird]);
        Check<MobuFilterByType>("3", rule => rule.mobuTypes = [MobuType.starter]);
        // Creature 3 has six bird parts and passes at 6, but nobody reaches 7. Creature 4 has the
        // same pure set only as genesMetamorph, which doesn't count here.
        Check<MobuFilterByPureness>("3", rule => rule.value = 6);
        Check<MobuFilterByPureness>("", rule => rule.value = 7);
        Check<MobuFilterByIgnoreList>("4 5", rule => rule.ignoreIds = [3, 12]);
        Check<MobuFilterByKeyword>("12", rule => rule.keyword = "aB");
        // The keyword is also looked for in the id: "2" is in 12 and in none of the names.
        Check<MobuFilterByKeyword>("12", rule => rule.keyword = "2");
        Check<MobuFilterByCollection>("12 3 4", rule => rule.tags = [""]);
        Check<MobuFilterByCollection>("5", rule => rule.tags = ["Mystic"]);
        Check<MobuFilterByCollection>("12 3 4 5", rule => rule.tags = ["all"]);
        Check<MobuFilterByDelegation>("12 3 5", rule => rule.HideDelegating = true);
        Check<MobuFilterByDelegation>("12 3 4", rule => rule.HideDelegated = true);
        // Flags that aren't named stay on. Here isMorphed is left, so 4 passes although it is
        // lent; in the next line isOwned is left, which lets neither 4 nor 5 in.
        Check<MobuFilterByStatus>("4", rule => (rule.isOwned, rule.isDelegated, rule.isDelegating) = (false, false, false));
        Check<MobuFilterByStatus>("12 3", rule => (rule.isMorphed, rule.isDelegated, rule.isDelegating) = (false, false, false));
        Check<MobuFilterByEquipment>("12", rule => (rule.hasCharm, rule.hasNone) = (false, false));
        Check<MobuFilterByEquipment>("3 4", rule => (rule.hasRune, rule.hasCharm) = (false, false));
        Check<MobuFilterByEquipRune>("12 5", rule => rule.runeInfo = new() { @class = MobuClass.Plant });
        // A changed creature has the cards of its changed parts, and the stage counts.
        Check<MobuFilterByCards>("4", rule => rule.cardInfos = [CardOf("bird", 1), CardOf("beast", 2)]);
    }

    private static CardInfo CardOf(string mobuClass, int stage) =>
        new() { partClass = Enum.Parse<MobuClass>(mobuClass, ignoreCase: true), partType = PartType.Eyes, partValue = 2, stage = stage };

    private void Check<TRule>(string expected, Action<TRule> set)
        where TRule : DataFilterRule<MobuData>, new()
    {
        set(filter.GetRuleAndModify<TRule>());
        Assert.Equal(expected, string.Join(' ', filter.Apply().Select(creature => creature.id)));
        filter.RemoveRule<TRule>();
        // Asking again after the removal puts the rule back with nothing set, so this tests the
        // rule's defaults and not an empty filter. The last removal keeps the rule out of the next
        // check.
        filter.GetRuleAndModify<TRule>();
        Assert.Equal(4, filter.Apply().Count);
        filter.RemoveRule<TRule>();
    }
}
