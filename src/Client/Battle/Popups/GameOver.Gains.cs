/*
 * Shows the creatures that fought and what a live battle brought them and their player. ShowGains
 * waits for the reward, fills items, experience and the next-match button, and then lets
 * ShowButtons uncover them. A click in OnClickNext may have called ShowButtons before that, so it
 * has to bear running twice. Creatures are matched to widgets by position alone: mobuSlots,
 * mxpChips, mxpTexts and limitLabels must line up index by index.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Mobu.Look;
using Tovren.State;

namespace Mobu;

// What the battle brought: items, experience, and the way to the next one.
public partial class GameOver
{
    public SceneObject rankPanel;
    public Label starsText;
    public List<PexilRenderer> mobuSlots = [];

    /// <summary>What makes the creatures answer to a click.</summary>
    public List<SceneObject> mobuButtons = [];
    public List<SceneObject> mxpChips = [];
    public List<Label> mxpTexts = [];
    public List<SceneObject> limitLabels = [];
    public Color mxpColor = Color.White;
    public Color noMxpColor = Color.White;

    public void OnClickNextMatch()
    {
        if (!HearsClicks)
        {
            return;
        }
        // Queued before leaving, because BackToLobby invokes onConfirmed, which ends the stay
        // here.
        HomeJobSystem.AddJob(HomeBoostrap.QueueNextMatch(battleState.gameMode), HomeJobPriority.RetryOrNextMatch);
        BackToLobby();
    }

    /// <summary>At home the player can leaf through all who fought for him.</summary>
    /// <param name="slot">From the left.</param>
    public void OnClickMobu(int slot)
    {
        // A creature that isn't found stays in the list as null, so that the slot still points to
        // the right one. OfType drops these nulls from the list to leaf through.
        var team = CreaturesOf(battleState.myIndex).ConvertAll(fighter => GameServerAPI.MobusData.Find(fighter.FighterId));
        if (team.ElementAtOrDefault(slot) is { } clicked)
        {
            BackToLobbyAndShowView(UINames.Home.MobuProfile, new MobuProfileView.ViewData { mobuData = clicked, totalMobus = [.. team.OfType<MobuData>()] });
        }
    }

    private IEnumerator ShowGains()
    {
        CheckShowImproveTeam();
        if (BattleType.hasReward(battleType))
        {
            var start = Time.RealNow;
            // Waits in real time, ten seconds at most, and looks once a frame. A reward that is
            // there already costs no wait; without one the player is told, and the screen goes on
            // with whatever GetRewards gives.
            while (controller.end.reward == null && Time.RealNow - start < RewardPatience)
            {
                yield return null;
            }
            if (controller.end.reward == null)
            {
                PlayerNotices.Tell(I2L.battle_reward_timeout);
            }
        }
        var items = controller.end.GetRewards();
        rewardTitle.SafeActive(items.Count > 0);
        Utils.ShowCachedViews(rewardTemplate, items, listItemView, (view, item) => view.Setup(item));
        ShowMxpChanges();
        SyncUserDataChanges();
        SetupButtonNextMatch();
        ShowButtons();
    }

    /// <summary>
    /// Holds only in a live battle seen from the user's own side, and only once the reward carries
    /// experience.
    /// </summary>
    private bool ShouldShowMxp() => IsLive && controller.end.reward?.mxp != null
        && battleState.Players[controller.mainViewTeam].Info.UserId == GameServerAPI.ProfileState?.userID;

    /// <summary>
    /// Starts the deaf time anew, because buttons now appear where the player may still be
    /// clicking.
    /// </summary>
    private void ShowButtons()
    {
        (deafSince, oldPointer) = (Time.RealNow, Input.MousePosition);
        buttonsPanel.Active = true;
        tapToContinue.SafeActive(false);
        // Depends on the item views that ShowGains has filled. Who skips the wait gets no panel
        // yet; it appears when ShowGains calls this again.
        rewardsPanel.SafeActive(listItemView.Exists(view => view.Owner.Active));
        mobuButtons.ForEach(button => button.Active = !IsLesson);
        ShowStars();
    }

    /// <summary>Only ranked battles win and lose stars.</summary>
    private async void ShowStars()
    {
        // Stays hidden until the rank has been asked for, and for good if the reward has no ranked
        // data.
        rankPanel.SafeActive(false);
        if (controller.end.reward?.ranked_data is not { } ranked)
        {
            return;
        }
        // Only whole stars count.
        var points = Math.Max(HttpConstants.Current.battle.starPerPoint, 1);
        // Both totals are cut to whole stars before they are subtracted. At 100 points a star,
        // going from 190 to 210 wins one, while going from 110 to 190 wins none.
        var won = ranked.new_vstar / points - ranked.old_vstar / points;
        // The words carry the sign, so the number is shown without it. A change of 0 reads as lost
        // after a defeat and as won otherwise.
        starsText.SafeText((won < 0 || (won == 0 && viewData.battleResult.type == BattleResultType.Lose) ? I2L.stars_lost : I2L.stars_won).Replace("{number}", $"{Math.Abs(won)}"));
        // The panel tells the rank that the player has now.
        await Locators.GameAPIService.GetMyRank();
        // Without an answer the rank is still that of before.
        if (Locators.DataSystem.Get<UserRankData>()?.yourRank is { } own && ProfileService.GetVstarRank(ranked.new_vstar) is { } row)
        {
            (own.vstar, own.rank, own.tier) = (ranked.new_vstar, row.rank, row.tier);
        }
        // The view may be gone by the time the answer comes.
        if (!this.IsMissing())
        {
            rankPanel.SafeActive(true);
        }
    }

    /// <summary>Who fought for the player, or for the winner whom he watched.</summary>
    private List<FighterState> ShownTeam() =>
        CreaturesOf(viewData.battleResult is { isLiveView: true, type: BattleResultType.Lose } ? 1 - controller.mainViewTeam : controller.mainViewTeam);

    private void ShowTeam()
    {
        var team = ShownTeam();
        for (var i = 0; i < mobuSlots.Count; i++)
        {
            // Slots without a creature are hidden. Chips and limits start switched off for all,
            // and ShowMxpChanges later turns on the ones it needs.
            mobuSlots[i].SafeActive(i < team.Count);
            mxpChips[i].SafeActive(false);
            limitLabels[i].SafeActive(false);
            if (i < team.Count)
            {
                var info = team[i].Info;
                var (type, id, user) = info.Id.UnpackId();
                mobuSlots[i].RenderAsync(new FighterMobuData
                {
                    // Starters are drawn by their id, whatever their genes say.
                    mobuType = info.IsMorphed() ? MobuType.kavri : type,
                    id = id,
                    userID = user,
                    genes = info.MorphedOrTovrenGene,
                    isMoprhed = info.IsMorphed() && !controller.rules.IsHaunted,
                });
            }
        }
    }

    /// <summary>All who are still on their feet.</summary>
    private void Cheer()
    {
        // Zip pairs slots and creatures in the order ShowTeam used and stops at the shorter list,
        // so empty slots are passed over.
        foreach (var (slot, _) in mobuSlots.Zip(ShownTeam()).Where(shown => shown.Second.IsAlive))
        {
            slot.Pexil.PlayOnce(FigureAnimationList.VictoryPoseBackFlip);
        }
    }

    /// <summary>
    /// Keeps the order of battleState.Fighters. That order ties a creature to its slot, so sorting
    /// here would move it on screen and change what a click opens.
    /// </summary>
    private List<FighterState> CreaturesOf(int player) => [.. battleState.Fighters.Where(fighter => fighter.Info.IsMobu() && fighter.PlayerIndex == player)];

    private void ShowMxpChanges()
    {
        if (!ShouldShowMxp() || !HttpConstants.Current.mxp.gameOverMXP)
        {
            return;
        }
        var (gained, team) = (controller.end.reward.mxp ?? 0, CreaturesOf(battleState.myIndex));
        // Min covers a team smaller than the row of slots as well as a larger one.
        for (var i = 0; i < Math.Min(mobuSlots.Count, team.Count); i++)
        {
            if (team[i].Info.Id.IsStarterMobuId())
            {
                // Starters have no levels.
                continue;
            }
            mxpChips[i].SafeActive(true);
            mxpTexts[i].SafeText($"+{gained}");
            // A gain of 0 still shows, as "+0" in noMxpColor.
            mxpTexts[i].SafeColor(gained < 1 ? noMxpColor : mxpColor);
            // A creature that isn't found counts as below its limit, since null == true is false.
            limitLabels[i].SafeActive(GameServerAPI.MobusData.Find(team[i].FighterId)?.xp.LimitReached == true);
        }
    }

    /// <summary>After a defeat: what could make the next battle better.</summary>
    private void CheckShowImproveTeam() => improveTeamPanel.SafeActive(
        viewData.battleResult is { isLiveView: false, type: BattleResultType.Lose }
        && HttpConstants.Current.battle.showSuggestionImproveTeam
        && !IsLesson
        && GameServerAPI.UserItems.GetQuantity("feature_crafting_tutorial") > 0
        && !ClientData.CommonData.IsEsportMode);

    private void SetupButtonNextMatch()
    {
        var mode = battleState.gameMode;
        // Null without a mode, in a pve battle, or for a mode that has no visual; the button then
        // stays hidden.
        var text = mode != null && battleType != BattleType.pve && HttpConstants.Current.gameModeVisualDictV2.TryGetValue(mode.stateMode, out var visual) ? visual.nextMatch : null;
        nextActionButton.SafeActive(!string.IsNullOrEmpty(text));
        if (!string.IsNullOrEmpty(text))
        {
            nextActionText.SafeText(I2L.SafeGet(text, text));
        }
    }
}
