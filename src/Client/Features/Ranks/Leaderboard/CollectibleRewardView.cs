/*
 * Turns the items of a collectors' reward into user items, so that RankRangeView can show them
 * with their range.
 */
using System.Linq;

namespace Mobu;

/// <summary>What a range of collectors receives.</summary>
public class CollectibleRewardView : RankRangeView
{
    public void Setup(CollectibleRewardInfo reward) =>
        Show(reward.fromRank, reward.toRank, reward.items.Select(item => new UserItem { itemID = item.itemID, quantity = item.quantity }).ToList());
}
