/*
 * Lists the quests of one mission, each with its progress, rewards and a button that fits its
 * state, under a countdown to the mission's end. SetData or ShowNothing sets the mission field,
 * which the cell callback, the countdown and the claims all read. FollowTime runs from each
 * enabling on: it updates the countdown every second and, once the time is up, calls Renew at
 * intervals until a mission with time left is set. Renew must therefore be set before a shown
 * mission can run out.
 */
using System;
using System.Collections;
using System.Threading.Tasks;
using Core;
using Engine;
using MissionUI.Common;
using Mobu;

namespace MissionUIV2;

/// <summary>The quests of a mission, and the time that is left for them.</summary>
public class MissionMainView : Component
{
    private const string CellType = "item";

    /// <summary>Seconds between the questions for the next list. The server's clock may be a little behind.</summary>
    private const float Pause = 2;

    public Label textTitle;
    public Label textInfo;
    public Label textNoMission;
    public SceneObject empty;
    public ScrollView scrollView;

    private Mission mission;

    /// <summary>Told the quest whose reward the player takes.</summary>
    public Action<Mission.Quest> OnMissionClaimClick { get; set; }

    /// <summary>Asked when the mission's time has run out, and again for as long as the same one is shown.</summary>
    public Func<Task> Renew { get; set; }

    /// <summary>
    /// Zero for no mission as well as for a mission without a quest list, so both show the empty
    /// sign.
    /// </summary>
    public int QuestCount => mission?.quests?.Count ?? 0;

    /// <summary>There are no missions at all.</summary>
    public void ShowNothing()
    {
        mission = null;
        textTitle.SafeText(I2L.SafeGet("missions"));
        // With the mission set to null this counts as no time left and hides the countdown.
        ShowTimeLeft();
        empty.SafeActive(true);
    }

    public void SetData(Mission shown)
    {
        // Must come before scrollView.Show, because the cell callback picks its quest from this
        // field by the item's index.
        mission = shown;
        empty.SafeActive(QuestCount == 0);
        textTitle.SafeText(I2L.SafeGet("Mission/mission_title_" + mission.id, mission.id.ToLowerInvariant()));
        scrollView.Show(mission.quests ?? [], (mission.id, mission.endTime));
        ShowTimeLeft();
    }

    protected override void Created()
    {
        textNoMission.SafeText(I2L.SafeGet("Mission/mission_hub_no_mission", "You don't have any available missions"));
        scrollView.FuncItemType = _ => CellType;
        scrollView.ActionItemDisplay = item => ShowQuest(item.Get<MissionCellViewV2>(), mission.quests[item.Index]);
    }

    protected override void Enabled() => Run(FollowTime());

    /// <summary>Leads to where the quest is done, unless that is still closed.</summary>
    private static void GoToAction(string action)
    {
        action = action.ToLowerInvariant();
        // The dry run comes first so that the hub is hidden only if the action can be carried out.
        // Without it, a closed destination would cost the player this screen and lead nowhere.
        if (HomeCentreUtils.IsActionSupported(action) && HomeCentreUtils.TryExecuteAction(action, dryRun: true))
        {
            UIManagement.UIManager.Hide(UINames.Home.MissionHub, UIManagement.LayerType.Panel);
            HomeCentreUtils.TryExecuteAction(action);
        }
    }

    private IEnumerator FollowTime()
    {
        while (true)
        {
            // ShowTimeLeft stands first so that the label is updated on each round. Without a
            // mission the loop just idles, as there is nothing to renew.
            if (ShowTimeLeft() || mission == null)
            {
                yield return new WaitSeconds(1);
                continue;
            }
            // The pause comes before each question, so a server that goes on sending the expired
            // mission isn't asked without a break.
            yield return new WaitSeconds(Pause);
            yield return Renew();
        }
    }

    private bool ShowTimeLeft()
    {
        // The cast drops the fraction: 61.7 seconds give 61, and .9 gives 0, which already counts
        // as run out. A past end gives zero or less, with the same effect.
        var seconds = mission == null ? 0 : (long)(mission.endTime - Time.UtcNow).TotalSeconds;
        textInfo.SafeActive(seconds >= 1);
        textInfo.SafeText(I2L.SafeGet("Mission/mission_countdown", "Ends after: <b><color=#FFE500>{time}").Replace("{time}", ExtensionUtils.GetTimeLeft(seconds)));
        return seconds >= 1;
    }

    private void ShowQuest(MissionCellViewV2 cell, Mission.Quest quest)
    {
        var settings = HttpConstants.Current.mission;
        // The quest's points are shown as the first reward, ahead of its items. The mission's id
        // picks their picture and goes along for the tooltip.
        var points = new RewardPoint
        {
            itemId = settings.GetSpritePointName(mission.id), quantity = quest.point, tooltipType = TooltipType.MissionPoint, missionType = mission.id,
        };
        cell.SetName(quest.Name, quest.Desc, quest.total);
        cell.SetProgress(quest.progress, quest.total);
        cell.BuildRewardsLayout([points, .. quest.GetRewards()], quest.isClaimed ? ItemView_Mission.IconType.Check : ItemView_Mission.IconType.None);
        cell.SetBorder(quest.isBonus ? I2L.SafeGet("Mission/mission_hub_mission_bonus", "Bonus") : null, settings.colorBonusBorder);
        cell.ShowCompletedOverlay(quest.isClaimed);
        switch (quest.State)
        {
            case Mission.State.Claimed:
                cell.TextProgress.SafeText(I2L.SafeGet("Mission/mission_completed", "Completed"));
                cell.ShowActionButton(null, settings.actionSprNameCompleted, isCompleted: true);
                break;
            case Mission.State.Completed:
                cell.TextProgress.SafeText(I2L.SafeGet("Mission/mission_hub_click_to_claim", "Claim your rewards"));
                cell.ShowActionButton(() => OnMissionClaimClick?.Invoke(quest), settings.actionSprNameClaim, isCompleted: true, playShakingAnim: true);
                break;
            // A quest still in progress gets a button only if its action leads somewhere;
            // otherwise the button is hidden, which also clears what a reused cell may have shown.
            default:
                if (HomeCentreUtils.IsActionSupported(quest.action))
                {
                    cell.ShowActionButton(() => GoToAction(quest.action), MissionUtils.GetActionSpriteNames(quest.action), isCompleted: false);
                }
                else
                {
                    cell.HideActionButton();
                }
                break;
        }
    }
}
