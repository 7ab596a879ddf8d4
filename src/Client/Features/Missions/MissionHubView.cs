/*
 * Shows the missions as tabs, with the active mission's quests, its row of milestone chests and
 * one chest in detail. Opening the view loads the list; ShowMissions then rebuilds the tabs and
 * selects one, and the tab event leads to Refresh, which fills the child views. Claims and changes
 * of UserMissionData end in Refresh as well. The child views only report clicks, through callbacks
 * set in Created, and the active tab's id decides which mission a request is for.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Core;
using Engine;
using MissionUI.Common;
using Mobu;
using UIManagement;

namespace MissionUIV2;

/// <summary>What there is to do today and this week, and the chests that its points open.</summary>
public class MissionHubView : BaseUIView
{
    public Button buttonMissionClaimAll;
    public Button buttonMilestoneClaimAll;
    public Label textNoMilestone;
    public MissionTabManager groupTabManager;
    public MissionMainView missionMainView;
    public MissionMilestoneListView milestoneListView;
    public MissionMilestoneDetailView milestoneDetailView;
    public List<SceneObject> disableDuringLoadingGOs = [];

    /// <summary>The chosen chest of each mission, by its place.</summary>
    private readonly Dictionary<string, int> selectingMilestoneIds = [];
    /// <summary>
    /// Used when the mission that was on screen has left the list, or when no tab is active yet.
    /// SelectTab clamps it, so it may lie beyond the tabs that are left.
    /// </summary>
    private int lastSelectTabIndex;

    public override Opening Opening => Opening.Screen;

    private static Env.Mission Settings => HttpConstants.Current.mission;

    private static UserMissionData Missions => Locators.DataSystem.Get<UserMissionData>();

    /// <summary>
    /// Looked up at each use, so it follows the current data. It needs an active tab, and gives
    /// null once the list no longer holds that tab's mission.
    /// </summary>
    private Mission ActiveMission => Missions.Get(groupTabManager.ActiveTab.Id);

    private string PointIcon => Settings.GetSpritePointName(ActiveMission.id);

    public void OnClickClaimAll() => Claim(Locators.GameAPIService.ClaimAllMissionReward(ActiveMission.id));

    public void OnClickClaimAllMilestones() => Claim(Locators.GameAPIService.ClaimAllMissionMilestoneReward(ActiveMission.id), ofMilestone: true);

    protected override void Created()
    {
        groupTabManager.TabChanged = _ => OnTabChanged();
        missionMainView.OnMissionClaimClick = quest => Claim(Locators.GameAPIService.ClaimMissionReward(ActiveMission.id, quest.questID));
        missionMainView.Renew = Renew;
        Locators.DataSystem.OnChange.On<UserMissionData>(this, _ =>
        {
            // A change can arrive before ShowMissions has built a tab, and Refresh reads the
            // mission of the active one.
            if (IsOpen && Missions.Count > 0 && groupTabManager.ActiveTab != null)
            {
                Refresh(choosesNext: false);
            }
        });
        milestoneDetailView.OnMilestoneClaimClick =
            milestone => Claim(Locators.GameAPIService.ClaimMissionMilestoneReward(ActiveMission.id, milestone.point), ofMilestone: true);
        buttonMissionClaimAll.SafeActive(Settings.enableMissionClaimAll);
        buttonMilestoneClaimAll.SafeActive(Settings.enableMilestoneClaimAll);
    }

    protected override void OnBeforeShow(object initData) => Load();

    private async void Load()
    {
        disableDuringLoadingGOs.ForEach(part => part.Active = false);
        UIManager.ShowLoading();
        await new GetMissionListJob().StartAsync();
        try
        {
            // An empty list counts as a failed connection only if Belongings.Missions isn't known
            // either. Otherwise it goes on to ShowMissions, which shows the empty state.
            if (IsOpen && Missions.Count == 0 && !BelongingsKeeper.instance.Knows(Belongings.Missions))
            {
                Hide();
                UIManager.ShowMessagePopup(I2L.error, I2L.connection_failed);
            }
            else if (IsOpen)
            {
                ShowMissions();
            }
        }
        catch (Exception e)
        {
            Hide();
            UIManager.ShowMessagePopup(I2L.error, I2L.SafeGet("Errors/error.status.ERR_RESOURCE_NOT_FOUND", "Resource not found"));
            EngineLog.Exception(e, "The missions can't be shown");
        }
        finally
        {
            // Also runs when the player closed the view during the wait, because the loading
            // display was raised before IsOpen was asked.
            UIManager.HideLoading();
        }
    }

    /// <summary>The player goes on with what he sees until the server has the next list: its clock may be minutes behind.</summary>
    private async Task Renew()
    {
        await new GetMissionListJob().StartAsync();
        // Rebuilds only when the mission on screen has gone from the list or has got an end that
        // lies ahead. If the server still sends the expired one, nothing changes here and
        // MissionMainView asks again after its pause.
        if (IsOpen && (ActiveMission == null || ActiveMission.endTime > Time.UtcNow))
        {
            ShowMissions();
        }
    }

    private void ShowMissions()
    {
        disableDuringLoadingGOs.ForEach(part => part.Active = Missions.Count > 0);
        if (Missions.Count == 0)
        {
            missionMainView.ShowNothing();
            return;
        }
        // Another one may have gone before the one that the player looks at.
        var shown = Missions.FindIndex(mission => mission.id == groupTabManager.ActiveTab?.Id);
        // The index above has to be found first, since ActiveTab is read from the tabs that this
        // destroys.
        groupTabManager.ClearTabs();
        foreach (var mission in Missions)
        {
            groupTabManager.CreateTab(mission.id).SetName(I2L.SafeGet("Mission/mission_tab_" + mission.id, mission.id.ToLowerInvariant()));
        }
        // The event is what fills the views, through OnTabChanged. With A, B, C and B open, the
        // end of A gives shown = 0, so B stays open, where the old index 1 would open C. If B
        // itself ends, shown is -1 and index 1 opens C.
        groupTabManager.SelectTab(shown < 0 ? lastSelectTabIndex : shown, fireEvent: true);
    }

    private void OnTabChanged()
    {
        lastSelectTabIndex = groupTabManager.ActiveTabIndex;
        Refresh(choosesNext: false);
    }

    private void Refresh(bool choosesNext)
    {
        // ActiveMission and the badges look missions up by tab id, so each id must still be
        // listed. ShowMissions builds the tabs from the list itself and comes back here through
        // the tab event, so this doesn't go round in circles.
        if (!groupTabManager.Tabs.All(tab => Missions.Has(tab.Id)))
        {
            // One has ended, and the server lists it no more.
            ShowMissions();
            return;
        }
        missionMainView.SetData(ActiveMission);
        buttonMissionClaimAll.SafeInteractable(ActiveMission.HasAnyClaimableMissionRewards());
        foreach (var tab in groupTabManager.Tabs)
        {
            tab.ShowBadge(Missions.Get(tab.Id).HasAnyClaimableRewards());
        }
        ShowMilestones(choosesNext);
    }

    /// <param name="choosesNext">Goes on to the chest behind the last one that was taken.</param>
    private void ShowMilestones(bool choosesNext)
    {
        // The click callback below keeps this mission, so the choice is stored under the mission
        // whose chests were drawn.
        var mission = ActiveMission;
        milestoneListView.SetData(mission, PointIcon, milestone =>
        {
            selectingMilestoneIds[mission.id] = milestone.index;
            ShowMilestones(choosesNext: false);
        });
        buttonMilestoneClaimAll.SafeInteractable(mission.HasAnyClaimableMilestoneRewards());
        var hasMilestones = mission.milestones?.Count > 0;
        textNoMilestone.SafeActive(!hasMilestones);
        milestoneDetailView.SafeActive(hasMilestones);
        if (!hasMilestones)
        {
            textNoMilestone.SafeText(I2L.SafeGet("Mission/mission_hub_no_milestone", "No available milestones"));
            return;
        }
        var chosen = ChooseMilestone(mission, choosesNext);
        milestoneListView.SelectMilestone(chosen);
        milestoneDetailView.Show(mission, chosen, PointIcon);
        // Scrolls only after a chest was claimed. A click or a data change leaves the path where
        // the player has put it.
        if (choosesNext)
        {
            milestoneListView.FocusOnSelectingCell();
        }
    }

    private int ChooseMilestone(Mission mission, bool choosesNext)
    {
        // The remembered place counts only while the mission still has a milestone there.
        var isKnown = selectingMilestoneIds.TryGetValue(mission.id, out var known) && known < mission.milestones.Count;
        if (isKnown && !choosesNext)
        {
            return known;
        }
        var lastClaimed = mission.milestones.FindLastIndex(milestone => milestone.isClaimed);
        // With five chests and places 0 to 2 claimed, lastClaimed is 2 and the choice is 3. If
        // none is claimed, or place 4 is, there is nothing to go on to, so the remembered place
        // stays, or 0 without one. The result is stored, so later calls return it until a claim or
        // a click changes it.
        var next = lastClaimed >= 0 && lastClaimed < mission.milestones.Count - 1 ? lastClaimed + 1 : isKnown ? known : 0;
        return selectingMilestoneIds[mission.id] = next;
    }

    private async void Claim(Task<UserMissionData> request, bool ofMilestone = false)
    {
        // The answer isn't read here: Refresh takes the state from UserMissionData. The player may
        // close the view during the wait, hence the check after it. Only a chest claim passes
        // true, which moves the selection on.
        await AwaitedRequest.Until(request);
        if (IsOpen)
        {
            Refresh(ofMilestone);
        }
    }
}
