using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using Newtonsoft.Json;
using Plenk.State.Event;
using Tovren.State;
using UIManagement;

namespace Mobu.Tutorial;

/// <summary>Explains a battle while it is fought: each step comes at its moment, and the battle waits for it where it has to.</summary>
public partial class BattleTutorialManager : Component
{
    /// <summary>What has been seen for less time is not ended by the battle.</summary>
    private const double MinDuration = .3;
    private const float AutoEndturnDuration = 1;
    private const float SkipDelay = 2;

    private readonly List<OpacityGroup> _locked = [];

    private Queue<TutorialStep> _steps = [];
    private TutorialView _view;
    private BattleController _controller;
    private BattleTutorialConfig _config;
    private ActionTiming _timing = ActionTiming.before;
    private BattleAction _action;
    private float _autoEndturnBefore;
    private bool _isCompleted;

    /// <summary>Its moment has come, but what it lights is still on the way, or the player looks elsewhere.</summary>
    private TutorialStep _due;

    public static BattleTutorialManager instance { get; private set; }

    public static bool isPlaying => instance is { IsDestroyed: false, _steps.Count: > 0 };

    /// <summary>The player is reading, so his cards wait.</summary>
    public static bool HoldsCards => instance is { IsDestroyed: false } own && (own._view?.CurrentStep is { anywhere: true } || own.IsReading);

    private BattleState State => _controller.battleState;

    /// <summary>Only where the battle is a recording, which is played by who has been through it before.</summary>
    private ReplayTutorialBattleProcessor Recording => _controller.connection as ReplayTutorialBattleProcessor;

    private TutorialTipView Tips => _controller.OrNull()?.hud.OrNull()?.tips.OrNull();

    /// <summary>The player looks up what he was told, and nothing closes it for him.</summary>
    private bool IsReading => Tips is { IsShowingPnl: true };

    private bool HasBeenSeen => _view.isShown && _view.shownDuration > MinDuration;

    public static BattleTutorialConfig GetTutorialConfig(string battleType, int nodeId) =>
        GetTutorialConfig(battleType == BattleType.tutorial_pve ? $"battle_{battleType}_{nodeId}" : "battle_" + battleType);

    public static BattleTutorialConfig GetTutorialConfig(string key)
    {
        if (Locators.DataSystem.Get<RawTextInfos>().Get(key)?.text is not { Length: > 0 } text)
        {
            return null;
        }
        var config = JsonConvert.DeserializeObject<BattleTutorialConfig>(text);
        config?.Preprocess(Locators.DataSystem.Get<TutorialInfos>().Get(config.tutorialId));
        return config;
    }

    /// <summary>In the dark only the card that stands in the light can be played.</summary>
    public static bool Holds(CommonCard card) =>
        instance is { IsDestroyed: false, _view: { CurrentStep.transparent: false } view } && !view.Lit.Contains(card.Owner);

    /// <summary>The battle ends with it, on the server too, which would call the player back otherwise.</summary>
    public void OnSkip()
    {
        _steps.Clear();
        Complete(isSkip: true);
        _view.Finish();
        if (Recording != null)
        {
            _controller.end.QuitToHome(0, false);
        }
        else
        {
            _controller.connection.RequestSurrender();
        }
    }

    protected override void Start()
    {
        _controller = Scenes.Find<BattleController>(inactive: true);
        _config = _controller?.battleState == null ? null : GetTutorialConfig(_controller.gameInfo.battleType, (int)State.PveNodeId.ValueOrDefault);
        if (_config == null)
        {
            Destroy();
            return;
        }
        instance = this;
        _steps = new(_config.steps);
        _view = TutorialView.Find();
        TutorialManager.instance.IsPaused = true;
        _view.OnFinish += OnStepFinished;
        UIManager.onUIVisibleChanged += OnUIChange;
        _controller.playback.Gates.Add(BeforeProcessActionChecker);
        _controller.playback.RootEnded += OnActionRootFinished;
        BattleState.OnTurnPlayerIndexUpdate += OnTurnPlayerIndexUpdate;
        Tips?.Setup(_config, isReplayTutorial: Recording != null);
        BattleEvents.On<ShowingGameOver>(this, _ => EndWithBattle());
        BattleEvents.On<ActiveSelectFighter>(this, news => SignalHub.Emit(new ToggleTutorialPointerSignal { isOn = news.IsActive }));
        SignalHub.Emit(new TutorialStatusSignal());
        var common = HttpConstants.Current.common;
        (_autoEndturnBefore, common.autoEndturnDuration) = (common.autoEndturnDuration, AutoEndturnDuration);
        Run(Begin());
    }

    /// <summary>A step's moment may come while its card is still on the way into the hand.</summary>
    protected override void Update()
    {
        if (_view == null)
        {
            return;
        }
        _view.StepAside(IsReading);
        if (!_view.isShown)
        {
            CheckTriggerNextStep();
        }
    }

    protected override void Destroyed()
    {
        if (_view == null)
        {
            return;
        }
        UIManager.onUIVisibleChanged -= OnUIChange;
        BattleState.OnTurnPlayerIndexUpdate -= OnTurnPlayerIndexUpdate;
        HttpConstants.Current.common.autoEndturnDuration = _autoEndturnBefore;
        _steps.Clear();
        if (!_view.IsMissing())
        {
            _view.OnFinish -= OnStepFinished;
            _view.Clear();
        }
        instance = null;
        if (TutorialManager.InstanceExists)
        {
            TutorialManager.instance.IsPaused = false;
        }
        SignalHub.Emit(new TutorialStatusSignal());
    }

    private IEnumerator Begin()
    {
        yield return new WaitUntil(() => _controller.initialized);
        if (Recording is { } recording)
        {
            recording.Moved += _view.Finish;
        }
        else if (State.startMessageIndex >= 0)
        {
            // Who comes back into the battle has missed its beginning.
            _steps.TryPeek(out _due);
        }
        foreach (var target in _config.locks.SelectMany(path => TutorialView.FindChildAtPath(null, true, path)))
        {
            TutorialView.Lock(target, _locked);
        }
        yield return null;
        foreach (var target in _config.disables.SelectMany(path => TutorialView.FindChildAtPath(null, true, path)).ToList())
        {
            target.Add<AlwaysChangeActive>().active = false;
            target.Active = false;
        }
        CheckTriggerNextStep();
        yield return new WaitSeconds(SkipDelay);
        if (BattleTutorialTrigger.ShowSkip(_steps.Any(step => step.skip != null)) is { } trigger)
        {
            var follow = Add<FollowActive>();
            follow.source = new() { sourceObjects = [_view.buttonSkip] };
            follow.reverseTargets = [trigger.buttonSkip];
        }
    }

    /// <summary>A quick player doesn't need the rest.</summary>
    private void EndWithBattle()
    {
        _steps.Clear();
        if (_view.isShown)
        {
            _view.Finish();
        }
        Complete(isSkip: false);
    }

    /// <summary>Asked before each action, and again every frame while the battle waits.</summary>
    private bool BeforeProcessActionChecker(BattleAction action)
    {
        if (_view.CurrentStep is { battle: null or { pause: true } })
        {
            return false;
        }
        // What the card does is to be seen in full light.
        if (action.CardPlayVariant != null && _view.CurrentStep is { transparent: false })
        {
            _view.Finish();
        }
        if (action.EndgameVariant is { } end && _action != action)
        {
            // The end doesn't wait for what was still to be told, and only a winner hears the last words.
            _steps = new(_steps.Where(step => end.Winner == _controller.mainViewTeam && step.battle?.actionName == nameof(BattleAction.Endgame)));
            if (_steps.Count > 0 && Recording == null)
            {
                // No banner follows that would play it.
                AudioManager.instance.PlayMusic("sfx/victory");
            }
        }
        (_action, _timing) = (action, ActionTiming.before);
        return CheckTriggerNextStep();
    }

    private void OnActionRootFinished(BattleAction action)
    {
        if (_action != null && action.ActionIndex < _action.ActionIndex)
        {
            return;
        }
        if (action.CardPlayVariant != null && _controller.IsOwnTurn && HasBeenSeen && !(_steps.TryPeek(out var next) && SaysTheSame(next)))
        {
            _view.Finish();
        }
        (_action, _timing) = (action, ActionTiming.after);
        CheckTriggerNextStep();
    }

    private void OnUIChange(BaseLayerView layer, BaseUIView view, UIMotion motion)
    {
        if (!_view.isShown)
        {
            CheckTriggerNextStep();
        }
        else if (HasBeenSeen && _view.CurrentStep.trackUI)
        {
            _view.Finish();
        }
    }

    private void OnTurnPlayerIndexUpdate(object sender, FieldUpdateEventArgs<uint, BattleState> change)
    {
        if (change.OldValue != change.NewValue)
        {
            _controller.clock.NextFrame(() =>
            {
                if (HasBeenSeen)
                {
                    _view.Finish();
                }
                else
                {
                    CheckTriggerNextStep();
                }
            });
        }
    }

    private void OnStepFinished(TutorialStep step, SceneObject root)
    {
        Tips?.OnStepFinish(step);
        Recording?.AddMessages(step.replay?.postMessageIndex ?? -1);
        // The next step may stand already, though none waits behind it.
        if (_steps.Count == 0 && !_view.isShown)
        {
            Complete(isSkip: false);
        }
        else
        {
            CheckTriggerNextStep();
        }
    }

    /// <returns>Whether the next action may be played.</returns>
    private bool CheckTriggerNextStep()
    {
        if (_controller.IsMissing() || !_controller.initialized)
        {
            return true;
        }
        if (TakeMatchedStep() is not { } step)
        {
            // One that was due when the player skipped the rest holds nothing up.
            return !_steps.Contains(_due) || _due.battle is not { pause: true };
        }
        if (_view.isShown)
        {
            _view.Finish();
        }
        Recording?.AddMessages(step.replay?.preMessageIndex ?? -1);
        _view.ShowStep(step, TutorialManager.GetCurrentUI() ?? _controller.Owner, OnSkip);
        Tips?.OnStepStart(step);
        return step.battle is { pause: false };
    }

    private TutorialStep TakeMatchedStep()
    {
        var screen = TopView.NameOf(TutorialManager.GetCurrentUI() ?? _controller.Owner);
        // A quick player has left that turn behind.
        while (_steps.TryPeek(out var old) && old.battle is { turnNumber: >= 0 } moment && moment.turnNumber < State.TurnNumber)
        {
            _steps.Dequeue();
        }
        while (_steps.TryPeek(out var next) && (next == _due || next.battle == null || Fits(next.battle)) && MayReplace(next))
        {
            if (IsReading || next.page != screen)
            {
                _due = next;
                return null;
            }
            var lit = next.highlights.ConvertAll(path => TutorialView.FindChildAtPath(_controller.Owner, true, path));
            // A card that has been played needs no words any more.
            var isLate = lit.Exists(found => found.Count == 0);
            if (!isLate && lit.Exists(found => !found.Exists(target => target.ActiveInHierarchy)))
            {
                _due = next;
                return null;
            }
            _steps.Dequeue();
            _due = null;
            if (!isLate)
            {
                return next;
            }
        }
        return null;
    }

    /// <summary>What the player reads stays until he has clicked, and all else until the next step's own moment.</summary>
    private bool MayReplace(TutorialStep next) =>
        _view.CurrentStep is not { } shown || !shown.anywhere && !string.IsNullOrEmpty(next.battle?.actionName) && !SaysTheSame(next);

    /// <summary>Then what is shown may as well stay.</summary>
    private bool SaysTheSame(TutorialStep next) => _view.CurrentStep?.ribbon is { } shown && shown.text == next.ribbon?.text;

    private bool Fits(Battle battle) =>
        (battle.actionIndex < 0 || battle.actionIndex == _action?.ActionIndex)
        && (string.IsNullOrEmpty(battle.actionName) || battle.actionName == _action?.CaseName)
        && (battle.turnNumber < 0 || battle.turnNumber == State.TurnNumber)
        && (battle.turnPlayerIndex < 0 || battle.turnPlayerIndex == State.TurnPlayerIndex)
        && (battle.timing == ActionTiming.none || battle.timing == _timing);

    private void Complete(bool isSkip)
    {
        if (_isCompleted)
        {
            return;
        }
        _isCompleted = true;
        if (_config.info != null)
        {
            TutorialManager.CompleteTutorial(_config.info.id, isSkip, showRewards: false, null);
        }
        BattleTutorialTrigger.ShowSkip(false);
        SignalHub.Emit(new TutorialStatusSignal());
        var battle = _controller.connection;
        GoOnAtHome(_config, Recording != null, () => battle.battleReward?.items);
    }
}
