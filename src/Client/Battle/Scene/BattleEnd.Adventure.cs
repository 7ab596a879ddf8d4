/*
 * Leads from a finished adventure battle to the next screen. GameOverPvE picks one of three ways:
 * straight home, the choice of a boon (ShowPopupChooseBuff, then CheckReward), or the end of the
 * run (EndRun). Both longer ways are coroutines that wait for server data through Await, show what
 * was gained through ShowReward and leave through QuitToHome. The data arrives elsewhere, in
 * stage.ChooseBuffData, reward and GameServerAPI.PlayerStats, and is polled here. The waits for
 * boon and reward can run out, so the steps after them must cope with null.
 */
using System;
using System.Collections;
using System.Linq;
using Core;
using Engine;
using Home.RoguelikePVE;
using UIManagement;

namespace Mobu;

// A battle of the adventure: on with the run after a boon, or the run is over.
public partial class BattleEnd
{
    private const double BuffPatience = 15;
    private const double RewardPatience = 10;
    private const float Poll = .1f;
    private const int MostStatsRequests = 4;

    private void GameOverPvE(BattleResult result)
    {
        if (!controller.rules.Plays || StageManager.instance.GetStageAs<PvEBattleStage>() is not { Node: { } node } stage)
        {
            // The run is somebody else's, or long over.
            GameOverRoguelike.ShowPopup(result, () => QuitToHome(.5f, true));
            return;
        }
        var isVictory = GameServerAPI.LoginState.userID == result.winnerId;
        // A level without map data counts node 1 as its last. If the last node is 12, a win at
        // node 5 leads to the boon, while a win at 12 or a defeat at any node leads to EndRun.
        if (isVictory && node.nodeID != (Locators.RoguelikeData.GetMapData(node.level)?.LastNodeId ?? 1))
        {
            GameOverRoguelike.ShowPopup(result, () => Run(ShowPopupChooseBuff(stage)));
            return;
        }
        // At once: who closes the game now comes back to the lobby, not to the start of this road.
        RoguelikeData.SetLastPlayedUniqueId(RoguelikeData.UNVALID_NODE_ID);
        GameOverRoguelike.ShowPopup(result, () => Run(EndRun(isVictory)));
    }

    private IEnumerator ShowPopupChooseBuff(PvEBattleStage stage)
    {
        // Taken before the wait, from the own seat, so these entries carry the hp with which the
        // battle ended.
        var fighters = battleState.Players[battleState.myIndex].Fighters
            .Select(fighter => new RoguelikeBuffFighter { fighterId = fighter.FighterId, position = (int)fighter.Position, hp = (int)fighter.Hp, maxHp = (int)fighter.MaxHp })
            .ToList();
        yield return Await("wait_for_buff_data", () => stage.ChooseBuffData != null, BuffPatience);
        // Who has fallen has left the battle, and a boon can wake him.
        foreach (var joined in RoguelikeUtils.GetFighters(GameServerAPI.PlayerStats?.pveBattleStats))
        {
            // The stats know type and id apart, the battle a packed id; packing them with the own
            // user id makes the two comparable. A fighter added here gets no hp, which tells him
            // from those who still stood.
            var id = BaseMobuData.ToPackedId(joined.mobu_type, joined.mobu_id, GameServerAPI.LoginState.userID);
            if (!fighters.Exists(fighter => fighter.fighterId == id))
            {
                fighters.Add(new() { fighterId = id, position = joined.position });
            }
        }
        ChooseRoguelikeBuff.ShowPopup(new()
        {
            level = stage.Node.level,
            nodeId = stage.Node.nodeID,
            buffData = stage.ChooseBuffData,
            fighters = fighters,
            requester = request => controller.connection.Request(request),
            // The view also closes when the battle is left while it is open.
            closeCallback = () =>
            {
                if (!IsDestroyed)
                {
                    Run(CheckReward());
                }
            },
        });
    }

    private IEnumerator CheckReward()
    {
        yield return WaitForRewards();
        ShowReward(() =>
        {
            // Fetched after the reward view, not before: where GetRewards subtracts what the
            // player holds, fresh counts would empty the list. Told 12 and holding 10 shows 2;
            // holding 12 already shows nothing.
            UserDataReducer.FetchAllItemsAndMonitor().Watch();
            QuitToHome(0, false);
        });
    }

    private IEnumerator EndRun(bool isVictory)
    {
        yield return WaitForRewards();
        // Stays 0 unless the reward names a higher level than the one already open: with level 3
        // open, a 4 gives 4 and a 3 gives 0. A reward that didn't come in time gives 0 too.
        var unlocked = reward?.acension_level is { } level && level > Locators.RoguelikeData.UnlockedLevel ? level : 0;
        if (unlocked > 0)
        {
            Locators.RoguelikeData.UnlockedLevel = unlocked;
            var news = Locators.DataSystem.GetUserNewItemData(RoguelikeData.NOTIFICATION_TYPE);
            news.itemIds.Add(RoguelikeData.NOTIFICATION_UNLOCKED_LEVEL);
            news.MarkDirty();
            SignalHub.Emit(new ChimeraMapLevelChanged());
        }
        // Two coroutines and the popup share these flags. The loop below ends when the player
        // closes the popup, or when WaitForPvEStageChange gives up. If the stats do change,
        // isFetching stays true and closing the popup is what goes on.
        var (isFetching, isShowing) = (true, true);
        Run(WaitForPvEStageChange(() => isFetching = false));
        RoguelikeEnd.ShowPopup(isVictory, unlocked, () => isShowing = false);
        while (isFetching && isShowing)
        {
            yield return new WaitSeconds(Poll);
        }
        ShowReward(() =>
        {
            UserDataReducer.FetchAllItemsAndMonitor().Watch();
            QuitToHome(.5f, true);
        });
    }

    /// <param name="callback">Only called when the server still tells of the old run after some requests.</param>
    private static IEnumerator WaitForPvEStageChange(Action callback)
    {
        var before = GameServerAPI.PlayerStats?.pveBattleStats;
        for (var i = 0; i < MostStatsRequests; i++)
        {
            var (isDone, isChanged) = (false, false);
            GameServerAPI.Dispatch(FluxActions.GetPlayerStats(), _ =>
            {
                // The old run is over when there are no stats, or their level has dropped: from 3
                // to 1 counts, 3 again doesn't. Without stats before, the comparison with null is
                // false, so then just missing stats count.
                var now = GameServerAPI.PlayerStats?.pveBattleStats;
                (isDone, isChanged) = (true, now == null || now.level < before?.level);
            });
            while (!isDone)
            {
                yield return new WaitSeconds(Poll);
            }
            if (isChanged)
            {
                yield break;
            }
            yield return new WaitSeconds(1);
        }
        callback();
    }

    private IEnumerator WaitForRewards() => Await("wait_for_reward_data", () => reward != null, RewardPatience);

    /// <summary>
    /// Looks once per frame and returns without a word when patience runs out, so the caller can't
    /// tell that from success except by the data itself. If the data is there already, no frame is
    /// spent.
    /// </summary>
    private static IEnumerator Await(string tag, Func<bool> isThere, double patience)
    {
        UIManager.ShowLoading(tag);
        var start = Time.RealNow;
        while (!isThere() && Time.RealNow - start < patience)
        {
            yield return null;
        }
        UIManager.HideLoading(tag);
    }

    /// <summary>
    /// The callback carries the way home, so it runs in both cases: when the view hides, or at once
    /// if there is nothing to show.
    /// </summary>
    private void ShowReward(Action callback)
    {
        if (GetRewards() is { Count: > 0 } items)
        {
            RewardsView.ShowPopup(new() { items = items, onHide = callback });
        }
        else
        {
            callback();
        }
    }
}
