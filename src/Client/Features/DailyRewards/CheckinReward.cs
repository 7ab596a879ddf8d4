/*
 * Gathers a collection's rewards by following ids through the data tables: the collection's name
 * finds its row, the collectionId finds the reward row, and the pack ids there find item packs. An
 * unknown collection, or one without a reward row, gives empty lists, no fee and no bonus.
 */
using System.Collections.Generic;
using System.Linq;
using Mobu;

namespace Home.Rewards;

/// <summary>What a day gives to the creatures of a collection, and what making up for it costs.</summary>
public sealed record CheckinReward(List<UserItem> ClaimItems, List<UserItem> ReclaimItems, UserItem Fee, bool HasBonus)
{
    public static CheckinReward Of(string collection)
    {
        var group = Locators.DataSystem.Get<MobuCheckinCollectionInfos>().FirstOrDefault(row => row.mobuCollection == collection);
        var reward = group == null ? null : Locators.DataSystem.Get<MobuCheckinRewardInfos>().FirstOrDefault(row => row.collectionId == group.collectionId);
        return reward == null ? new([], [], null, false) : new(
            ItemsOf(reward.baseRewardPack),
            ItemsOf(reward.reclaimRewardPack),
            ItemsOf(reward.reclaimFee).FirstOrDefault(),
            reward.allowVstarBonusPercent + reward.allowVstarBonusStat + reward.allowCollectiblePartBonusPercent + reward.allowCollectiblePartBonusStat > 0);
    }

    /// <summary>
    /// A pack that isn't found gives an empty list, which turns into a null Fee.
    /// </summary>
    private static List<UserItem> ItemsOf(string packId) => Locators.DataSystem.Get<ItemPackInfos>().Get(packId)?.GetGuaranteedEntries().ToUserItems().ToList() ?? [];
}
