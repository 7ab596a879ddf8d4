/*
 * Shows one milestone with its title, the points it needs, its rewards, and the progress, claim
 * button or completed mark that fits its state. Show keeps the milestone in a field; the button is
 * wired once, in Created, and hands over whichever milestone is there when it is pressed.
 */
using System;
using System.Collections.Generic;
using Engine;
using MissionUI.Common;
using Mobu;

namespace MissionUIV2;

/// <summary>What the chosen chest asks for and holds.</summary>
public class MissionMilestoneDetailView : Component
{
    public Label textTitle;
    public Label textInfo;
    public ItemView_Mission prefabRewardItem;
    public Slider imageProgress;
    public Image imageProgressIcon;
    public Label textProgress;
    public Button buttonClaim;
    public SceneObject tfProgressGroup;
    public SceneObject textCompleted;

    private readonly List<ItemView_Mission> cachedItemViews = [];
    private Mission.Milestone milestone;

    public Action<Mission.Milestone> OnMilestoneClaimClick { get; set; }

    public void Show(Mission mission, int index, string pointIcon)
    {
        // The mission needs at least one milestone: for an empty list the upper bound would be -1
        // and Clamp would throw. MissionHubView returns before calling this in that case.
        milestone = mission.milestones[Math.Clamp(index, 0, mission.milestones.Count - 1)];
        textTitle.SafeText(I2L.SafeGet("Mission/mission_hub_milestone_title", "Milestone {num}").Replace("{num}", $"{milestone.index + 1}"));
        textInfo.SafeText(I2L.SafeGet("Mission/mission_hub_milestone_info", "Earn {num} {type} Point(s)")
            .Replace("{num}", milestone.point.Format())
            .Replace("{type}", mission.id.Capitalize()));
        var state = mission.GetState(milestone);
        Utils.ShowCachedViews(prefabRewardItem, milestone.GetRewards(), cachedItemViews, (view, reward) =>
        {
            view.SetItem(reward);
            view.ShowIconInfo(state == Mission.State.Claimed ? ItemView_Mission.IconType.Check : ItemView_Mission.IconType.Lock);
        });
        textCompleted.SafeActive(state == Mission.State.Claimed);
        buttonClaim.SafeActive(state == Mission.State.Completed);
        tfProgressGroup.SafeActive(state == Mission.State.InProgress);
        textProgress.SafeText($"{mission.point.Format()}/{milestone.point.Format()}");
        // The cast comes before the division, so 30 of 120 points give .25 and not a whole-number
        // 0. Points beyond the goal give more than 1.
        imageProgress.SafeValue((float)mission.point / milestone.point);
        UIHelper.LoadSpriteAsync(imageProgressIcon, pointIcon);
    }

    protected override void Created() => buttonClaim.AddClickListener(() => OnMilestoneClaimClick?.Invoke(milestone));
}
