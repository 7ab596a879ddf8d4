using Core;
using UIManagement;

namespace Mobu;

// The ways out of home that the server's word opens, and the door to all of them.
public partial class MatchMaker
{
    private static bool HasActiveTeam => ClientData.CommonData.GetActiveTeamId() > 0;

    /// <summary>A battle, a queue or a challenge that goes on takes the player along.</summary>
    public static void OnGotRemoteState(RemoteStateData state)
    {
        switch (state.state)
        {
            case RemoteStateType.viewing when HasActiveTeam:
                LoadBattleScene(state);
                break;
            case RemoteStateType.challenged when HasActiveTeam:
                UIManager.Open(UINames.Home.ChallengedPopup, new ChallengedPopup.ViewData { challengerStateData = state });
                break;
            case RemoteStateType.challenging when HasActiveTeam:
                OnChallenging(state, state.data.friendID);
                break;
            default:
                if (state.isInGame() || state.isInQueue())
                {
                    LoadBattleScene(state);
                }
                break;
        }
    }

    /// <summary>Into a battle or a queue that the server knows of.</summary>
    public static void LoadBattleScene(RemoteStateData state)
    {
        if (string.IsNullOrEmpty(state?.data?.connection))
        {
            Log.Error("Invalid state.data: " + Json.Plain.Write(state));
            return;
        }
        LoadingController.stateData = state;
        GoToLoading();
    }

    /// <summary>Into a queue.</summary>
    /// <param name="startBattle">Goes over the battle's own line once that stands.</param>
    public static void LoadBattleScene(FluxAction queueAction, RequestJson startBattle)
    {
        (LoadingController.queueAction, LoadingController.startBattle) = (queueAction, startBattle);
        GoToLoading();
    }

    /// <summary>Into a recording.</summary>
    public static void LoadBattleScene(BattleStage stage)
    {
        LoadingController.battleStage = stage;
        BattleData.instance.liveMode = stage.isReplay && !BattleType.IsRecordedLesson(stage.battleInfo?.battleType ?? "") ? LiveMode.Replay : LiveMode.Live;
        StageManager.instance.PushStage(stage);
        GoToLoading();
    }

    private static void GoToLoading()
    {
        Main.LoadScene(SceneNames.Loading);
        isLockCheck = true;
    }

    private static void OnChallenging(RemoteStateData state, string friendId) =>
        UIManager.Open(UINames.Home.ChallengingPopup, new ChallengingPopup.ViewData { remoteState = state, friendID = friendId });
}
