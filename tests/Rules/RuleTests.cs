/*
 * Runs each row of two CSV tables as a test case: Rows reads them, Example.Play returns the faults
 * of the battle, and none may be left.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Mobu.Rules;
using Xunit;

namespace Mobu.Tests.Rules;

public class RuleTests
{
    /// <summary>
    /// The order here must match the parameters of the test.
    /// </summary>
    public static IEnumerable<object[]> Rows(string file) => TableRow.ReadFile(Path.Combine(AppContext.BaseDirectory, file))
        .Select(row => new object[] { row["rule"], row["own"], row["foes"], row["cards"], row["done"], row["then"] });

    [Theory]
    [MemberData(nameof(Rows), "examples.csv")]
    [MemberData(nameof(Rows), "further-examples.csv")]
    public void Battles_go_by_the_rules(string rule, string own, string foes, string cards, string done, string then)
    {
        var faults = Example.Play(own, foes, cards, done, then);
        Assert.True(faults.Count == 0, $"{rule}: {string.Join("; ", faults)}");
    }
}
