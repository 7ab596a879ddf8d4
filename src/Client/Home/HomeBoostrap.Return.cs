using System.Collections;
using Engine;
using Home.RoguelikePVE;
using UIManagement;

namespace Mobu;

/// <summary>After a battle the player lands where he began it, or goes straight into the next one.</summary>
public partial class HomeBoostrap
{
    private const string GauntletBattle = "gauntlet";
    private const string TutorialBattle = "tutorial";
    private const int IdleWait = 15;

    public static IEnumerator ShowPvPLobby()
    {
        if (!ClientData.CommonData.IsEsportMode)
        {
            HomeCentreUtils.OpenPVPLobby("lobby_home");
            yield return new WaitSeconds(ViewDelay);
        }
    }

    public static IEnumerator ShowGauntletScreen()
    {
        UIManager.Open(UINames.PvP.Gauntlet);
        yield break;
    }

    public static IEnumerator ShowRoguelikeNodes()
    {
        var run = GameServerAPI.PlayerStats?.pveBattleStats;
        if (RoguelikeData.IsValidBattleStats(run))
        {
            HomeCentreUtils.OpenRoguelikeMap(run.level, run.pveStage);
        }
        else
        {
            HomeCentreUtils.OpenRoguelikeLobby();
        }
        yield return new WaitSeconds(ViewDelay);
    }

    public static IEnumerator ShowMatchHistory(bool isPvE)
    {
        // A friend may have asked for a battle meanwhile, and doesn't wait for long.
        yield return new WaitUntil(() => !HasPopup);
        if (isPvE)
        {
            MatchHistoryView.ShowPopupPvE();
        }
        else
        {
            MatchHistoryView.ShowPopupPvP();
        }
        yield return new WaitSeconds(ViewDelay);
    }

    public static IEnumerator QueueNextMatch(GameMode gameMode)
    {
        if (MatchMaker.InstanceExists)
        {
            var isDone = false;
            MatchMaker.QueueMode(gameMode, IdleWait, () => isDone = true);
            // What else waits at home is for the next time.
            yield return new WaitUntil(() => isDone && !MatchMaker.IsLeaving);
        }
    }

    /// <summary>On from the map of the adventure, where the player has just come back to.</summary>
    public static IEnumerator EnterNextLantern()
    {
        var map = UIManager.GetTopView(LayerType.Panel) as RoguelikeMap;
        yield return new WaitUntil(() => map.IsMissing() || !map.Active || map.TryEnterOpenNode());
    }

    private static void AddReturnJobs()
    {
        var battle = StageManager.instance.GetLastStageAs<BattleStage>();
        var battleType = battle?.battleInfo?.battleType ?? "";
        // A lesson begins at home itself.
        if (battleType.Contains(TutorialBattle, System.StringComparison.Ordinal))
        {
            return;
        }
        switch (battle)
        {
            // Links lead to battles of others, from wherever the player was.
            case { battleInfo.viewerId: { } watched } when GameServerAPI.FriendsState.Find(watched) == null:
            case CardBattleReplayStage { replay.InitiateLog: var replayed } when replayed.Players[replayed.myIndex].Info.UserId != GameServerAPI.LoginState.userID:
                break;
            case not null when BattleData.instance.liveMode == LiveMode.LiveView:
            case PvPBattleStage when battleType == BattleType.challenge_pvp:
                Add(ShowView(UINames.Home.Friends, null));
                break;
            case PvPBattleStage:
                Add(ShowPvPLobby());
                if (battleType == GauntletBattle)
                {
                    Add(ShowGauntletScreen());
                }
                break;
            case PvEBattleStage:
                Add(ShowRoguelikeNodes());
                break;
            case CardBattleReplayStage:
                var isPvE = BattleType.IsPvE(battleType);
                Add(isPvE ? ShowRoguelikeNodes() : ShowPvPLobby());
                Add(ShowMatchHistory(isPvE));
                break;
        }

        static void Add(IEnumerator job) => HomeJobSystem.AddJob(job, HomeJobPriority.ShowLastViewInHome);
    }
}
