/*
 * Checks two kinds of container: the pool that reuses copied rows, and the small helpers for
 * ranges and lists without doubles.
 */
using System.Linq;
using Core;
using Engine;
using Xunit;

namespace Mobu.Tests.Framework;

public class PoolTests
{
    [Fact]
    public void Rows_are_copied_once_and_shown_in_the_order_of_use()
    {
        using var host = new Host();
        var row = Templates.Read(
            """
            <Object name="Rows">
              <Object name="List"><Object name="Row"/></Object>
              <Add class="Core.VormBehaviourPool" tfRoot="List" tfPrefab="Row"/>
            </Object>
            """).Copy();
        var pool = row.Get<VormBehaviourPool>()!;
        var first = pool.Get();
        var second = pool.Get();
        pool.Clear();
        Assert.False(second.Owner.Active);
        Assert.Same(first, pool.Get());
        // The prefab itself stays inactive as the first child, and both rows are clones. Clear
        // only hides them; the next Get takes the first again and moves it to the end, so the
        // order of children is the order of use.
        Assert.Equal(["Row False", "Row(Clone) False", "Row(Clone) True"], pool.Root.Children.Select(child => $"{child.Owner.Name} {child.Owner.Active}"));
        Assert.Same(first, pool.Root.Children[^1]);
    }

    [Fact]
    public void Ranges_and_lists_without_doubles()
    {
        // The doubles in the starting sequence are kept, and only later additions are checked: 2
        // is skipped, 3 is added.
        var list = new HashSetList<int>([1, 1, 2]) { 2, 3 };
        Assert.Equal(new[] { 1, 1, 2, 3 }, list);
        // A range is a start and a length: (3, 4) covers 3 to 6. FromTo includes both ends, so 3
        // to 5 has length 3.
        Assert.Equal([0, 1, 2, 7, 8, 9], new Core.Range(0, 10).GetExclusive(new Core.Range(3, 4)));
        Assert.Equal(new Core.Range(3, 3), Core.Range.FromTo(3, 5));
        Assert.False(Core.Range.FromTo(5, 3).IsValid);
    }
}
