/*
 * Starts home up: Created wakes services and sets the after-image's hold, then Init finds the
 * launchers, sets up the UI, fills the job queue and starts loading and music. Analytics and the
 * return jobs ask StageManager for the last BattleStage, so they run before Init pushes HomeStage
 * at its end. HomeJobSystem later takes the queued jobs by priority, and among equals the one
 * added first.
 */
using System.Collections;
using System.Collections.Generic;
using Core;
using Engine;
using Mobu.Tutorial;
using UIManagement;

namespace Mobu;

/// <summary>Wakes home up: its services, its views, what opens by itself, and its music.</summary>
public partial class HomeBoostrap : BaseBoostrapScene
{
    private const float TutorialDelay = .3f;
    private const float MusicDelay = 5;

    public List<IBaseLauncher> launchers = [];

    protected override IBaseLauncher[] GetLaunchers() => [.. launchers];

    protected override void Created()
    {
        TokenRefresher.TouchInstance();
        PushRelayService.instance.InitializePushRelay();
        // Another panel on top ends the hold at once, HomeCentreView only when IsStanding is true;
        // an InstallerView popup on top prolongs it in both cases.
        AfterImage.HoldUntil(static () => UIManager.GetTopView(LayerType.Panel) is not (null or HomeCentreView { IsStanding: false })
            && UIManager.GetTopViewName(LayerType.Popup) != UINames.Dialog.InstallerView);
        base.Created();
    }

    protected override void Init()
    {
        base.Init();
        launchers = Scenes.FindAll<IBaseLauncher>(inactive: true);
        UIManager.Init(Get<UIResourcesLoader>());
        LogAnalytic();
        AddInitalJobs();
        EsportService.Finish().Watch();
        Run(LoadProcess());
        Run(BeginMusic());
        // Who comes home without a battle, as from a search, is not led back to the last one.
        StageManager.instance.PushStage(new HomeStage());
    }

    /// <summary>From lantern to lantern home is passed in a moment, too short for its music.</summary>
    private static IEnumerator BeginMusic()
    {
        // Remembered before the wait, so that a track begun during those five seconds is noticed
        // below and left playing. Without a PvE battle there is no wait.
        var before = AudioManager.instance.currentBGMName;
        if (StageManager.instance.GetLastStageAs<BattleStage>() is { type: GameStage.StageType.BattlePvE })
        {
            yield return new WaitSeconds(MusicDelay);
        }
        if (AudioManager.instance.currentBGMName != before)
        {
            // The player is in the shop by now, which has its own.
            yield break;
        }
        AudioManager.instance.PlayMusic(Locators.DataSystem.Get<HomeBGMusicConfig>().music, false);
    }

    private static void LogAnalytic()
    {
        var battle = StageManager.instance.GetLastStageAs<BattleStage>();
        SignalHub.Emit(new ScreenChangeSignal("lobby_home", battle == null ? "login" : "match_ended"));
        if (battle is { type: GameStage.StageType.BattlePvE })
        {
            SignalHub.Emit(new ScreenChangeSignal("lobby_home", "stage"));
        }
    }

    private static void AddInitalJobs()
    {
        HomeJobSystem.AddJob(JobShowHomeCenter, HomeJobPriority.ShowHomeCentre);
        // The queue is static and outlives a visit to home, so a job still waiting from before
        // would otherwise get a double.
        HomeJobSystem.AddJob(TutorialTrigger.JobCheckAndShow(TutorialDelay), HomeJobPriority.FirstTutorial, onePerPriority: true);
        HomeJobSystem.AddJob(JobShowDailyReward(), HomeJobPriority.ShowDailyReward, onePerPriority: true);
        HomeJobSystem.AddJob(JobShowBlessings(), HomeJobPriority.ShowBlessings, onePerPriority: true);
        HomeJobSystem.AddJob(JobUnequipAllRuneCharm(), HomeJobPriority.UnequipAll);
        if (!checkDelegatingUnequipRC)
        {
            checkDelegatingUnequipRC = true;
            HomeJobSystem.AddJob(JobShowDelegatingMobuUnequipRuneCharm(), HomeJobPriority.ShowUnequipRCFromDelegating);
        }
        // A waiting ImproveTeam job takes the place of the way back to the last battle's screens.
        if (!HomeJobSystem.AnyJobWith(HomeJobPriority.ImproveTeam))
        {
            AddReturnJobs();
        }
        // Has the same priority as the return jobs and is added after them, so they go first.
        HomeJobSystem.AddJob(JobHearOfBattles(), HomeJobPriority.ShowLastViewInHome);
    }
}
