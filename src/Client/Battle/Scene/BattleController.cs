using System.Collections;
using System.Threading.Tasks;
using Core;
using Engine;
using Tovren.State;
using UIManagement;

namespace Mobu;

/// <summary>
/// Holds together what belongs to one battle: its state, where the messages come from, time, playback, and what the
/// screen shows. All of it goes with the scene.
/// </summary>
public partial class BattleController : Component, IBaseLauncher
{
    private const float FirstPause = .3f;
    private const double LongestTurnOrder = 5;

    public BattleViews views;
    public StateListeners listeners;
    public CardCasting casting;
    public BattleEnd end;
    public BattleVfxController vfx;
    public BattleHud hud;
    public CardFactory factory;
    public ChimeraWaves waves;
    public AutoEndturnController autoEndturnController;

    public bool enabled
    {
        get => IsEnabled;
        set => IsEnabled = value;
    }

    public string name => Owner.Name;

    public BattleGameInfo gameInfo { get; private set; }

    public BattleState battleState { get; private set; }

    /// <summary>The place on the map, in the adventure.</summary>
    public PvEBattleStage.NodeData pveNode { get; private set; }

    public ViewRules rules { get; private set; }

    public BattleClock clock { get; } = new();

    public BattlePlayback playback { get; private set; }

    public ActionQueue queue { get; private set; }

    public BattlePrediction prediction { get; private set; }

    public BattleCardDictionary cards { get; private set; }

    public CardHints hints { get; private set; }

    public bool IsOwnTurn => battleState.TurnPlayerIndex == mainViewTeam;

    /// <summary>A turn ends by itself after a while.</summary>
    public bool HasClock => battleState.PveNodeId.IsNone && !rules.IsTutorial && !rules.IsSandbox && !rules.IsRecording;

    public BattleProcessor connection { get; private set; }

    /// <summary>The player whose side is shown as the own one, on the left.</summary>
    public int mainViewTeam { get; set; }

    /// <summary>The battle can be looked at.</summary>
    public bool isBuilt { get; private set; }

    /// <summary>It is said who begins; from now on every frame plays on.</summary>
    public bool initialized { get; private set; }

    /// <summary>Writes the state as it is now, and what led to it, into files, and shows where the state lies.</summary>
    public void LogBattleState()
    {
        BattleConnector.instance.SaveLogToFile();
        AtomicFile.Write(System.IO.Path.Combine(Platform.DataFolder, "battle_state.json"), StateText.Write(battleState).ToString());
        Platform.OpenFolder(Platform.DataFolder);
    }

    /// <summary>The scene has come; the controller still sleeps.</summary>
    protected override void Created()
    {
        ModelEvents.Clear();
        var stage = StageManager.instance.GetStageAs<BattleStage>();
        if (stage?.battleInfo is not BattleGameInfo info)
        {
            return;
        }
        gameInfo = info;
        battleState = info.battleState;
        mainViewTeam = battleState.myIndex;
        pveNode = stage.Node;
        rules = ViewRules.For(BattleData.instance.liveMode, info.battleType);
        ShowMorphAuras(!rules.IsHaunted);
        playback = new(this);
        queue = new(this);
        prediction = new(this);
        cards = new(battleState);
        hints = new(this);
        var isSandbox = rules.Plays && battleState.gameMode.sandboxUI;
        Sandbox.SandboxDefine.isOn = () => isSandbox && !Sandbox.SandboxDefine.isHidden;
        (views.controller, listeners.controller, casting.controller, end.controller) = (this, this, this, this);
        (vfx.controller, hud.controller, waves.controller) = (this, this, this);
        BattleEvents.On<CursorChange>(this, static change => CursorManager.instance?.Ask(change.By, change.Cursor));
    }

    protected override void Start()
    {
        if (battleState != null)
        {
            Run(StartBattle());
        }
    }

    protected override void Update()
    {
        if (battleState != null)
        {
            battleState.turnRemainTime -= Time.UnscaledDelta;
        }
        if (!initialized)
        {
            return;
        }
        clock.RunReactions();
        clock.RunDueWaits();
        if (!end.isGameOver)
        {
            queue.PlayNext();
            UpdateInput();
            views.Refresh();
        }
    }

    /// <summary>A lesson that nobody will finish ends now, so that the next start doesn't lead back into it.</summary>
    protected override void Quitting()
    {
        if (initialized && rules is { Plays: true, IsTutorial: true, IsRecording: false } && battleState.Winner.IsNone)
        {
            connection.RequestQuit();
        }
    }

    protected override void Destroyed()
    {
        clock.Dispose();
        ShowMorphAuras(true);
        ModelEvents.Clear();
        BattleEvents.Clear();
    }

    private static void ShowMorphAuras(bool isOn)
    {
        if (Locator<PexilRenderSystem>.Instance?.GetHandler<MorphVfxRenderHandler>() is { } auras)
        {
            auras.Enable = isOn;
        }
    }

    private IEnumerator StartBattle()
    {
        // Whatever held time at home holds it no longer.
        clock.Speed = 1;
        connection = AddConnection();
        connection.controller = this;
        if (gameInfo.turnEndsAt > 0)
        {
            ShowTimeLeft((gameInfo.turnEndsAt - Time.UtcNow.ToUnixTimeMS()) / 1000f);
        }
        connection.OnNewRawMessage += OnNewMessage;
        connection.InitConnection();
        if (connection is LiveViewBattleProcessor spectator)
        {
            yield return Run(spectator.CatchUp());
        }
        listeners.Listen();
        vfx.Listen();
        BattleTextManager.TouchInstance();
        BattleParticleSystem.TouchInstance();
        TrailManager.TouchInstance();
        SecretCardManager.TouchInstance();
        autoEndturnController.OnReady(this);
        BattleEvents.On<SurrenderBattle>(this, _ => connection.RequestSurrender());
        battleState.SetPlayerNFighterToCards();
        // Who comes back in his own turn gets no message before he plays.
        hints.Apply(battleState.cardPlayHints);
        yield return WaitFor(views.Build());
        listeners.ApplyAll();
        prediction.Reset();
        isBuilt = true;
        if (battleState.startMessageIndex == -1)
        {
            connection.RequestGameReady();
            yield return new WaitSeconds(FirstPause);
            // Who only watches goes neither first nor second.
            if (rules.Plays)
            {
                yield return WaitFor(ShowTurnOrder());
            }
        }
        else
        {
            // The server may wait until the last turn's end has been seen, and the state holds it already.
            connection.RequestAnimateDone();
        }
        clock.Speed = SpeedOfMode();
        hud.replayLayer.Begin(this);
        Add<BattleFunnyController>().Listen(this);
        if (battleState.Winner.IsNone)
        {
            views.ShowMorphEffect();
        }
        initialized = true;
        PvPLoadingView.isJustCancel = false;
        SignalHub.Emit(new MatchStartSignal { battleInfo = gameInfo });
    }

    private IEnumerator WaitFor(Task task)
    {
        while (!task.IsCompleted)
        {
            clock.RunDueWaits();
            yield return null;
        }
        // Tells of a failure; the battle goes on with what stands there.
        yield return task;
    }

    private Task ShowTurnOrder()
    {
        var isHidden = false;
        UIManager.Open(UINames.Battle.BattleTurn, new BattleTurnView.ViewData
        {
            yourTurn = IsOwnTurn,
            userID = battleState.Players[mainViewTeam].Info.UserId,
            onHidden = () => isHidden = true,
        });
        return clock.Until(() => isHidden, LongestTurnOrder, "the turn order");
    }

    /// <summary>Whatever else has the player's attention, he can't take cards meanwhile.</summary>
    private void UpdateInput()
    {
        var isBusy = BattlePanels.IsBattleCovered || Tutorial.BattleTutorialManager.HoldsCards || battleState.Winner.IsSome || casting.IsAsking || waves.changingWave;
        views.BlockOf(mainViewTeam)?.playerInput.OrNull()?.SetBusy(isBusy);
    }

    private void OnNewMessage(ActionMessage message)
    {
        prediction.Follow(message.Actions);
        waves.Follow(message);
        ShowTimeLeft(message.GetTimeToTurnEnd());
    }

    private void ShowTimeLeft(float seconds)
    {
        battleState.turnRemainTime = seconds;
        if (battleState.PveNodeId.IsNone)
        {
            hud.clockView.OrNull()?.Restart(seconds, battleState.gameMode?.alertBelow ?? 0);
        }
    }

    private BattleProcessor AddConnection() => (rules.Mode, rules.IsRecording) switch
    {
        (LiveMode.Replay, _) => Add<ReplayBattleProcessor>(),
        (LiveMode.LiveView, _) => Add<LiveViewBattleProcessor>(),
        (_, true) => Add<ReplayTutorialBattleProcessor>(),
        _ => rules.IsTutorial ? Add<LiveBattleTutorialProcessor>() : Add<LiveBattleProcessor>(),
    };

    private float SpeedOfMode() =>
        battleState.gameMode?.stateMode is { } mode && HttpConstants.Current.gameModeVisualDictV2.TryGetValue(mode, out var visual) ? visual.timeScale : 1;
}
