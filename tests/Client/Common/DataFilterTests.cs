/*
 * Checks DataFilter, which passes a list through a chain of rules and keeps the results between
 * runs. The rules here count their calls, so a test can tell a reused result from a new one. Start
 * builds the common chain and filters once through SetItems; the tests then change rules or items
 * and call Apply to bring the result up to date.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Xunit;

namespace Mobu.Tests.Common;

public sealed class DataFilterTests
{
    private static readonly string[] Words = ["pear", "fig", "apple", "plum", "peach", "kiwi"];

    /// <summary>Counts how often it was asked, so that a test sees what was worked out anew.</summary>
    private abstract class Rule : DataFilterRule<string>
    {
        /// <summary>
        /// Grows with each item asked, so it equals the size of the input that reached the rule
        /// since the last reset.
        /// </summary>
        public int Asked;
        public Func<string, bool> Lets = _ => true;

        public override bool IsMatch(string item)
        {
            Asked++;
            return Lets(item);
        }
    }

    private sealed class Last : Rule
    {
        public override int Priority => 9;
    }

    private sealed class First : Rule;

    private sealed class Second : Rule;

    private static (DataFilter<string> Filter, First First, Second Second, Last Last) Start()
    {
        var filter = new DataFilter<string>();
        // Registered in reverse on purpose: the counts 6, 4, 2 show that First still runs first
        // and Last, with priority 9, runs last.
        var (last, second, first) = (filter.EnsureRule<Last>(), filter.EnsureRule<Second>(), filter.EnsureRule<First>());
        first.Lets = word => word.Contains('p');
        second.Lets = word => word.Length > 4;
        last.Lets = word => word != "apple";
        filter.SetItems(Words);
        return (filter, first, second, last);
    }

    [Fact]
    public void What_passes_all_rules_stays_in_its_order()
    {
        var (filter, first, second, last) = Start();
        var shown = filter.FilteredItems;
        Assert.Equal(["peach"], shown);
        // Six words enter, four contain a "p", and two of those, "apple" and "peach", are longer
        // than four letters.
        Assert.Equal((6, 4, 2), (first.Asked, second.Asked, last.Asked));
        filter.RemoveRule<Second>();
        filter.Apply();
        Assert.Equal(["pear", "plum", "peach"], shown);
        filter.EnableAllRules(false);
        Assert.Equal(Words, filter.Apply());
        filter.SetItems(["one"], apply: false);
        // With apply: false the old result of six words stays readable until the next Apply.
        Assert.Equal(6, filter.Count);
        filter.EnableAllRules(true);
        Assert.Empty(filter.Apply());
        filter.RemoveAllRule();
        filter.Apply();
        Assert.Equal("one", filter.Get(0));
        Assert.Empty(new DataFilter<string>().Apply());
    }

    [Fact]
    public void Only_what_follows_a_change_is_worked_out_anew()
    {
        var (filter, first, second, last) = Start();
        var runs = 0;
        // Added after Start, so its first run is not counted. The four calls of Apply raise it
        // four times, even where no rule is asked again.
        filter.OnChange.Add(() => runs++);
        var asked = new List<(int, int, int)>();
        // Swapping Lets through EnsureRule goes unnoticed, so the kept result is used.
        // GetRuleAndModify marks the rule: Second is asked about First's four words, and Last
        // about the four that now pass. Removing by the base type takes no rule away, yet starts
        // the chain afresh.
        foreach (var change in new Action[]
        {
            () => { },
            () => filter.EnsureRule<Second>().Lets = _ => true,
            () => filter.GetRuleAndModify<Second>(),
            () => filter.RemoveRule<DataFilterRule<string>>(),
        })
        {
            first.Asked = second.Asked = last.Asked = 0;
            change();
            filter.Apply();
            asked.Add((first.Asked, second.Asked, last.Asked));
        }
        Assert.Equal([(0, 0, 0), (0, 0, 0), (0, 4, 4), (6, 4, 4)], asked);
        Assert.Equal(4, runs);
    }

    /// <summary>Whoever comes after a rule that is switched off or on gets another input.</summary>
    [Fact]
    public void A_rule_can_be_switched_off_and_on()
    {
        var (filter, _, second, _) = Start();
        second.Enable = false;
        Assert.Equal(["pear", "plum", "peach"], filter.Apply());
        second.Enable = true;
        Assert.Equal(["peach"], filter.Apply());
    }

    [Fact]
    public void After_a_failure_nothing_half_done_is_used()
    {
        var (filter, _, second, _) = Start();
        // Now "fig" and "kiwi" reach Second, which accepts the first and throws at the second.
        filter.GetRuleAndModify<First>().Lets = word => word.Contains('i');
        second.Lets = word => word == "kiwi" ? throw new InvalidOperationException() : true;
        Assert.Throws<InvalidOperationException>(() => filter.Apply());
        // The last complete result survives the exception.
        Assert.Equal(["peach"], filter.FilteredItems);
        second.Lets = _ => true;
        // Second was not marked as changed here, so "kiwi" appears only because the interrupted
        // step is run again.
        Assert.Equal(["fig", "kiwi"], filter.Apply().ToList());
    }
}
