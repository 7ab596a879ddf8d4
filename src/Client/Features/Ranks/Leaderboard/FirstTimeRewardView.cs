/*
 * Shows one rank's reward by the first guaranteed item of its pack, with a check mark once it is
 * claimed. A reward without a pack hands null to the item view.
 */
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>What the player receives when he first reaches a rank.</summary>
public class FirstTimeRewardView : Component
{
    public Label textName;
    public ItemView itemView;
    public SceneObject checkMark;

    public void Setup(SeasonRankRewardInfo reward)
    {
        itemView.Setup(reward.ItemPack()?.GetGuaranteedEntries().FirstOrDefault().ToUserItem());
        textName.SafeText(reward.LRankTier());
        checkMark.SafeActive(Locators.DataSystem.Get<UserRankRewardData>().HasClaimed(reward));
    }
}
