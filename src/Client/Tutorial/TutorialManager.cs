using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using MobuCore.Singleton;
using UIManagement;
using UIManagement.Helper;

namespace Mobu.Tutorial;

/// <summary>Leads through one tutorial at a time: each step is shown when its screen is before the player.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false, destroyAtScenes: SceneNames.Splash)]
public partial class TutorialManager : VessaSingleton<TutorialManager>
{
    private const int Completed = 2;
    private const float MostLostSeconds = 6;

    /// <summary>News wait until a player who got lost has been found again.</summary>
    private const float Quiet = MostLostSeconds + 2;

    /// <summary>A story, or waiting, is part of the step that is shown.</summary>
    private static readonly string[] PassingViews = ["Story", "SystemLoadingCircle"];

    public TutorialView tutorialView;
    public SceneObject currentRoot;
    public TutorialInfo currentInfo;
    public int currentIndex = -1;
    public bool requiredStepsOnly;

    private bool _isPaused;
    private float _lostSeconds;

    /// <summary>It began by itself, and leads the player until he is through. Others are offered again.</summary>
    private bool Leads => !requiredStepsOnly && string.IsNullOrEmpty(currentInfo.itemId) && currentConfig.steps.Count > 0;

    public TutorialConfig currentConfig { get; private set; }

    public static bool isPlaying => UnsafeInstance is { currentInfo: not null, currentConfig: { } config, currentIndex: var index } && index >= 0 && index < config.steps.Count;

    /// <summary>It shows something, or is about to on this screen. Keys press no button meanwhile, since most buttons are closed to the mouse, too.</summary>
    public static bool TakesKeys => isPlaying
        && (instance.tutorialView.isShown || instance.currentConfig.steps[instance.currentIndex].page == TopView.NameOf(UIManager.GetCurrentView()?.Owner));

    /// <summary>One plays, or will begin as soon as home stands; news can wait.</summary>
    public static bool IsDue => isPlaying || BattleTutorialManager.nextTutorialData != null
        || (ClientData.Progression?.tutorial == 1 || TutorialProgress.Current != null) && !HttpConstants.Current.common.skipTutorial;

    /// <summary>The battle has tutorials of its own, which use the same overlay.</summary>
    public bool IsPaused
    {
        get => _isPaused;
        set
        {
            _isPaused = value;
            if (!value)
            {
                OnUIChange(null, null, UIMotion.Shown);
            }
        }
    }

    /// <summary>The one for whom no item is needed.</summary>
    public static TutorialInfo FirstTutorial() => Locators.DataSystem.Get<TutorialInfos>().FirstOrDefault(info => string.IsNullOrEmpty(info.itemId));

    public static SceneObject GetCurrentUI() => TopView.Find()?.Owner;

    public static int GetNextIndex(List<TutorialStep> steps, bool require, int currentIndex) =>
        steps.FindIndex(Math.Min(currentIndex + 1, steps.Count), step => !require || step.require);

    public static void TrackTutorial(string id) => SignalHub.Emit(new ABTestingStartSignal { feature = "first_tutorial", scenarioId = id });

    /// <summary>What every tutorial ends with, also one that was declined.</summary>
    /// <param name="callback">Gets the items that changed, or none.</param>
    public static void CompleteTutorial(string tutorialId, bool isSkip, bool showRewards, Action<List<UserItem>> callback)
    {
        if (Locators.DataSystem.Get<TutorialInfos>().Get(tutorialId) is not { } info)
        {
            callback?.Invoke(null);
            return;
        }
        var isReplay = GameServerAPI.UserItems.GetQuantity(info.itemId) > 1;
        if (isReplay)
        {
            callback?.Invoke(null);
        }
        else
        {
            var action = FluxActions.CompleteTutorial(info.itemId);
            action.showRewards = showRewards;
            UserDataReducer.FetchAndMonitor(action, callback);
        }
        TutorialProgress.SetDone(info.id);
        if (string.IsNullOrEmpty(info.itemId))
        {
            TutorialProgress.SetCurrent(null);
        }
        if (ClientData.Progression is { } progression && progression.tutorial != Completed)
        {
            progression.tutorial = Completed;
            ClientData.CheckSave();
        }
        SignalHub.Emit(new TutorialStatusSignal());
        SignalHub.Emit(new TutorialCompleteSignal { tutorialId = tutorialId, isReplay = isReplay, isSkip = isSkip });
    }

    /// <summary>A popup would end the step that it covers, and get lost where the tutorial leads into a battle.</summary>
    public static IEnumerator UntilOver()
    {
        for (var quiet = 0f; isPlaying && quiet < Quiet; quiet += Time.UnscaledDelta)
        {
            quiet = instance.tutorialView.isShown ? 0 : quiet;
            yield return null;
        }
        yield return new WaitUntil(() => !UIManager.IsWaiting && !MatchMaker.IsLeaving);
    }

    public void StartTutorial(TutorialInfo info, bool onlyRequiredSteps)
    {
        tutorialView ??= TutorialView.Find();
        (currentInfo, currentConfig, requiredStepsOnly) = (info, info.GetConfig(), onlyRequiredSteps);
        if (currentConfig != null)
        {
            if (!onlyRequiredSteps || currentConfig.hidePopupsOnStart)
            {
                UIManager.HideAll(LayerType.Popup, true);
            }
            currentIndex = GetNextIndex(currentConfig.steps, requiredStepsOnly, FirstIndex() - 1);
        }
        if (currentConfig == null || currentIndex < 0)
        {
            Rest();
        }
        else
        {
            Remember();
            OnUIChange(null, null, UIMotion.Shown);
            if (!onlyRequiredSteps)
            {
                Run(GoBackTo(currentConfig.steps[currentIndex].page));
            }
        }
        SignalHub.Emit(new TutorialStatusSignal());
    }

    public void OnUIChange(BaseLayerView layer, BaseUIView view, UIMotion motion)
    {
        // A waiting sign comes and goes without the player, and a story tells its own end.
        if (!isPlaying || _isPaused || view is StoryView || view?.viewProperty.Layer == LayerType.Loading)
        {
            return;
        }
        var top = GetCurrentUI();
        if (PassingViews.Contains(TopView.NameOf(top)))
        {
            return;
        }
        currentRoot = top;
        // What a message or a friend's challenge covers is shown again behind it.
        if (tutorialView.CurrentStep?.leadsTo != null || view is SystemMessagePopup or ChallengedPopup)
        {
            tutorialView.Clear();
        }
        else
        {
            tutorialView.Finish();
        }
        if (!tutorialView.isShown)
        {
            CheckTriggerStep(currentRoot);
        }
    }

    protected override void Created()
    {
        base.Created();
        tutorialView = TutorialView.Find();
        tutorialView.OnFinish += OnStepFinished;
        UIManager.onUIVisibleChanged += OnUIChange;
        Scenes.Loaded += OnSceneLoaded;
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        UIManager.onUIVisibleChanged -= OnUIChange;
        Scenes.Loaded -= OnSceneLoaded;
        if (!tutorialView.IsMissing())
        {
            tutorialView.OnFinish -= OnStepFinished;
            tutorialView.Clear();
        }
    }

    /// <summary>A screen may have come without a word, as from below a popup that was destroyed.</summary>
    protected override void Update()
    {
        if (!isPlaying || _isPaused || tutorialView.isShown)
        {
            _lostSeconds = 0;
            return;
        }
        CheckTriggerStep(currentRoot = GetCurrentUI());
        _lostSeconds = TopView.Find()?.viewProperty.Layer == LayerType.Panel ? _lostSeconds + Time.UnscaledDelta : 0;
        if (_lostSeconds > MostLostSeconds)
        {
            FindWayBack();
        }
    }

    /// <summary>Closes the screens that have been opened since.</summary>
    private static IEnumerator GoBackTo(string page)
    {
        while (isPlaying && UIManager.GetTopView(LayerType.Panel) is { } top and not HomeCentreView && TopView.NameOf(top.Owner) != page)
        {
            top.Hide();
            yield return new WaitUntil(() => UIManager.GetTopView(LayerType.Panel) != top);
        }
    }

    /// <summary>The player has gone elsewhere. He is led on from there, or left in peace.</summary>
    private void FindWayBack()
    {
        _lostSeconds = 0;
        if (Leads)
        {
            var next = currentConfig.steps.FindIndex(currentIndex, CanBeShown);
            currentIndex = next >= 0 ? next : LastShowable(currentIndex) ?? currentIndex;
        }
        else
        {
            Internal_CompleteTutorial(isSkip: true);
        }
    }

    protected virtual void CheckTriggerStep(SceneObject root)
    {
        if (!isPlaying || _isPaused || root == null)
        {
            return;
        }
        var (step, screen) = (currentConfig.steps[currentIndex], TopView.NameOf(root));
        if (step.leadsTo == screen)
        {
            OnStepFinished(step, root);
        }
        else if (step.page == screen)
        {
            if (step.speaksOf != null && !IsThere(root, step.speaksOf) && LastShowable(currentIndex - 1) is { } asked)
            {
                currentIndex = asked;
                ShowStep(currentConfig.steps[asked], root);
            }
            else if (step.optional && !(CanBeShown(step) && CanBeUsed(root, step)) || Leads && !string.IsNullOrEmpty(step.storyId) && StoryManager.HasSeen(step.storyId))
            {
                // Who has left and come back needn't hear a story again.
                OnStepFinished(step, root);
            }
            else if (!Leads || CanBeShown(step))
            {
                ShowStep(step, root);
            }
        }
    }

    protected virtual void ShowStep(TutorialStep step, SceneObject root) => tutorialView.ShowStep(step, root, () => Internal_CompleteTutorial(isSkip: true));

    protected virtual void OnStepFinished(TutorialStep step, SceneObject root)
    {
        if (!isPlaying || _isPaused)
        {
            return;
        }
        currentIndex = GetNextIndex(currentConfig.steps, requiredStepsOnly, currentIndex);
        if (currentIndex < 0)
        {
            Internal_CompleteTutorial(isSkip: false);
        }
        else
        {
            Remember();
            if (currentRoot == root)
            {
                CheckTriggerStep(currentRoot);
            }
        }
    }

    /// <summary>Who left in the middle goes on there, or at the last step before it that can be reached from where he begins.</summary>
    private int FirstIndex()
    {
        if (!Leads)
        {
            return 0;
        }
        var (steps, left) = (currentConfig.steps, Math.Clamp(TutorialProgress.StepIn(currentInfo.id), 0, currentConfig.steps.Count - 1));
        var first = LastShowable(left) ?? 0;
        return steps.FindIndex(first, left - first, step => step.once) >= 0 && steps.FindIndex(left, CanBeShown) is >= 0 and var next ? next : first;
    }

    private int? LastShowable(int upTo) =>
        currentConfig.steps.FindLastIndex(Math.Clamp(upTo, 0, currentConfig.steps.Count - 1), CanBeShown) is >= 0 and var last ? last : null;

    /// <summary>Its screen is there, with something to light.</summary>
    private static bool CanBeShown(TutorialStep step) => GetCurrentUI() is { } screen && step.page == TopView.NameOf(screen)
        && (step.highlights.Count == 0 || step.highlights.Exists(path => IsThere(screen, path)));

    /// <summary>A craft that the player can't pay doesn't answer.</summary>
    private static bool CanBeUsed(SceneObject screen, TutorialStep step) =>
        step.highlights.SelectMany(path => TutorialView.FindChildAtPath(screen, false, path)).All(found => found.Get<Selectable>() is not { IsInteractable: false });

    private static bool IsThere(SceneObject screen, string path) => TutorialView.FindChildAtPath(screen, false, path).Exists(found => found.ActiveInHierarchy);

    private void Remember()
    {
        if (Leads)
        {
            TutorialProgress.SetCurrent(currentInfo.id, currentIndex);
        }
    }

    /// <summary>A friend's battle may have come between. What doesn't lead the player is offered again at home.</summary>
    private void OnSceneLoaded(Scene scene)
    {
        if (isPlaying && !Leads && scene.Name != SceneNames.Home)
        {
            tutorialView.Clear();
            Rest();
        }
        OnUIChange(null, null, UIMotion.Shown);
    }

    private void Internal_CompleteTutorial(bool isSkip)
    {
        if (currentInfo == null)
        {
            return;
        }
        var (id, sendComplete) = (currentInfo.id, currentConfig?.sendComplete == true);
        Rest();
        // What comes to no end of its own is gone on with elsewhere.
        if (sendComplete)
        {
            CompleteTutorial(id, isSkip, showRewards: true, null);
        }
    }

    private void Rest() => (currentInfo, currentConfig, currentIndex) = (null, null, -1);
}
