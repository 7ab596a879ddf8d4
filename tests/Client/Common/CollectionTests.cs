/*
 * Checks the extension methods for lists, dictionaries and queues, along with the comparisons of
 * ranks and of worn accessories. Each test builds its own small data, so no state passes from one
 * to another. Several calls are made on a null collection, which works because an extension method
 * receives it as a plain argument.
 */
using System.Collections.Generic;
using System.Linq;
using Xunit;

namespace Mobu.Tests.Common;

public class CollectionTests
{
    private sealed record Item(string Id, int Value) : IUserData;

    [Fact]
    public void Items_are_the_same_by_their_key()
    {
        List<Item> items = [new("a", 1), new("b", 2), new("c", 3), new("d", 4)];
        Assert.False(items.AddIfNotExist(new("c", 9), item => item.Id));
        // A null list reports that nothing was added instead of throwing.
        Assert.False(((List<Item>)null!).AddIfNotExist(new("c", 9), item => item.Id));
        Assert.True(items.AddIfNotExist(new("e", 5), item => item.Id));
        // An existing key is replaced in its place, so 7 stands third where 3 was, while the new
        // key "f" goes to the end.
        items.Upsert(new("c", 7), item => item.Id);
        items.Upsert(new("f", 6), item => item.Id);
        Assert.Equal([1, 2, 7, 4, 5, 6], items.Select(item => item.Value));
        // Both "c" and "f" score 9, and the earlier one wins.
        Assert.Equal("c", items.FindMax(item => item.Value == 7 ? 9 : item.Value == 6 ? 9 : 0).Id);
        Assert.Equal(0, new List<int>().FindMax(number => number));
    }

    [Fact]
    public void Reads_outside_of_a_list_give_nothing()
    {
        List<string?> texts = [null, "b"];
        Assert.Equal((null, null, "b"), (texts.SafeGet(2), texts.SafeGet(-1), texts.SafeGet(1)));
        // Index 0 lies inside the list, yet it yields false because the element there is null.
        Assert.Equal((false, true, false), (texts.TryGet(0, out _), texts.TryGet(1, out _), new[] { 1 }.TryGet(1, out _)));
        Assert.False(((List<int>)null!).TryGet(0, out _));
        Assert.Equal((5, 1), (new Dictionary<string, int>().SafeGet("x", 5), new Dictionary<string, int> { ["x"] = 1 }.SafeGet("x", 5)));
        Assert.True(((Queue<int>)null!).IsNullOrEmpty() && new Dictionary<int, int>().IsNullOrEmpty() && new[] { 1 }.HasAnyElement());
    }

    [Fact]
    public void Lists_are_the_same_in_any_order()
    {
        List<int> numbers = [3, 1, 2];
        Assert.True(numbers.IsSame([2, 3, 1]));
        // The comparison must not sort the caller's list, hence this look at the old order.
        Assert.Equal([1, 2, 3], numbers);
        Assert.False(numbers.IsSame([1, 2, 4]));
        Assert.False(numbers.IsSame([1, 2]));
        Assert.True(new List<Item> { new("b", 1), new("a", 2) }.IsSameData([new("a", 2), new("b", 1)]));
        Assert.Equal([3, 2, 1], numbers.SortDescBy(number => number));
        Assert.Equal(Enumerable.Range(0, 50), Enumerable.Range(0, 50).ToList().Shuffle().SortAscBy(number => (float)number));
    }

    /// <summary>
    /// Rank decides first and tier only between equal ranks, where the smaller number is higher:
    /// Wolf 1 beats Wolf 3, but Boar 1 loses to Wolf 5.
    /// </summary>
    [Theory]
    [InlineData(SeasonRank.Wolf, 1, SeasonRank.Wolf, 3, 1)]
    [InlineData(SeasonRank.Boar, 1, SeasonRank.Wolf, 5, -1)]
    [InlineData(SeasonRank.Tiger, 2, SeasonRank.Egg, 1, 1)]
    [InlineData(SeasonRank.Tiger, 2, SeasonRank.Tiger, 2, 0)]
    public void Ranks_grow_and_tiers_shrink_on_the_way_up(SeasonRank rank, int tier, SeasonRank otherRank, int otherTier, int expected) =>
        Assert.Equal(expected, new RankTier { rank = rank, tier = tier }.Compare(new RankTier { rank = otherRank, tier = otherTier }));

    [Fact]
    public void Accessories_are_compared_by_place()
    {
        // Neither letter case nor order matters, but moving "leaf" from cheek to ground makes a
        // difference.
        var one = Wear(("Cheek", "Leaf"), ("air", "Kite"));
        Assert.True(one.IsEquals(Wear(("air", "kite"), ("cheek", "leaf"))));
        Assert.False(one.IsEquals(Wear(("air", "kite"), ("ground", "leaf"))));
        Assert.False(one.IsEquals(null));

        static MobuAccessory Wear(params (string Place, string Key)[] things) => new()
        {
            accessories = things.Select(thing => new MobuAccessory.Equipment { attributes = new() { placement = thing.Place, key = thing.Key } }).ToList(),
        };
    }
}
