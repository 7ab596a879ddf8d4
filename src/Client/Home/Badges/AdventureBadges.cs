using System.Collections.Generic;
using Core;
using Engine;

namespace Mobu;

/// <summary>The creatures have found as much as they can carry.</summary>
public class ForagingBadge : NotificationBadge
{
    protected override void Follow() => AfkRewardsService.instance.onRewardCountChange.Add(this, _ => CheckIfSeen());

    /// <summary>They go on looking while the player stays at home.</summary>
    protected override void Enabled() => this.RunEachSecond(CheckNotify);

    protected override void DoCheckNotify() => Count = AfkRewardsService.instance.IsFullReward() ? 1 : 0;
}

/// <summary>The same for several marks, which stay dark until the player knows the feature.</summary>
public class AFKRewardBadge : Component
{
    public List<SceneObject> fullBadges = [];

    public void ReloadRewardCount(int count)
    {
        var isFull = AfkRewardsService.isFeatureUnlocked() && AfkRewardsService.instance.IsFullReward();
        fullBadges.ForEach(badge => badge.SafeActive(isFull));
    }

    protected override void Created() => AfkRewardsService.instance.onRewardCountChange.Add(this, ReloadRewardCount);

    protected override void Enabled() => ReloadRewardCount(0);
}

/// <summary>A level of the map is open that the player has not seen.</summary>
public class ChimeraNextLevelBadge : NotificationBadge
{
    private const string Record = "roguelike_data";
    private const string NewLevel = "unlock_map_level";

    protected override void Follow() => SignalHub.On<ChimeraMapLevelChanged>(this, _ => CheckIfSeen());

    protected override void DoCheckNotify() => Count = Locators.DataSystem.GetUserNewItemData(Record).itemIds.Contains(NewLevel) ? 1 : 0;
}
