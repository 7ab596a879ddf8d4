/*
 * Lays out a mission's chests side by side and tells the walker where each one stands. SetData
 * fills cached views and spreads them; SelectMilestone then marks one, and FocusOnSelectingCell
 * can scroll to it. A change of size spreads them again from the mission that was kept.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using MissionUI.Common;
using Mobu;

namespace MissionUIV2;

/// <summary>The chests of a mission along a path. A creature walks towards them as the points grow.</summary>
public class MissionMilestoneListView : Component
{
    private const float LeastWidth = 270;

    public MilestoneItemView prefabMilestoneItem;
    public ScrollRect scrollRect;
    public MilestoneWalker walker;

    private readonly List<MilestoneItemView> cachedMilestoneItemViews = [];
    private Mission shown;

    /// <summary>
    /// The cache can hold more views than the mission has milestones, so only the active ones
    /// count.
    /// </summary>
    private IEnumerable<MilestoneItemView> Shown => cachedMilestoneItemViews.Where(view => view.Owner.Active);

    public void SetData(Mission mission, string pointIcon, Action<Mission.Milestone> onClick)
    {
        shown = mission;
        Utils.ShowCachedViews(prefabMilestoneItem, mission.milestones ?? [], cachedMilestoneItemViews, (view, milestone) =>
        {
            view.OnSelect = onClick;
            view.Setup(milestone, StateOf(mission, milestone), pointIcon);
        });
        // The widths have to be set before the layout is rebuilt from them.
        Spread();
        this.RebuildLayout_ForChildren_Immediate(scrollRect.Content);
    }

    public void SelectMilestone(int index)
    {
        foreach (var view in Shown)
        {
            view.SetSelected(view.Milestone.index == index);
        }
    }

    /// <summary>Scrolls until the chosen chest is seen.</summary>
    public void FocusOnSelectingCell()
    {
        // The chosen chest is known by its button, which can't be pressed, so SelectMilestone has
        // to run first.
        if (Shown.FirstOrDefault(view => !view.button.Interactable) is { } chosen)
        {
            scrollRect.FocusOnItem(chosen.Transform);
        }
    }

    protected override void RectChanged()
    {
        // The size can change before the first SetData, when there is no mission to walk in.
        if (shown != null)
        {
            Spread();
        }
    }

    /// <summary>The chests share the path, however wide the window is.</summary>
    private void Spread()
    {
        var chests = Shown.ToList();
        // With 1000 units between the margins, two chests get 500 each. Four would get 250, so
        // they are raised to 270 and the path grows to 1080, wider than the view. The inner Max
        // avoids a division by zero.
        var width = Math.Max(LeastWidth, (scrollRect.Viewport.Size.X - MilestoneWalker.Room * 2) / Math.Max(chests.Count, 1));
        chests.ForEach(chest => chest.Transform.SetWidth(width));
        walker.SafeActive(chests.Count > 0);
        if (chests.Count > 0)
        {
            // Half a width leads to the middle of a chest: at width 300 the first stands at Room +
            // 150, the second at Room + 450.
            walker.Walk(shown.id, shown.point, [.. chests.Select((chest, i) => (chest.Milestone.point, MilestoneWalker.Room + width * (i + .5f)))]);
        }
    }

    private static MilestoneItemView.State StateOf(Mission mission, Mission.Milestone milestone) => mission.GetState(milestone) switch
    {
        Mission.State.Claimed => MilestoneItemView.State.Claimed,
        Mission.State.Completed => MilestoneItemView.State.Claimable,
        _ => MilestoneItemView.State.Normal,
    };
}
