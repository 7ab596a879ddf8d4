using System;
using System.Collections;
using Core;
using Engine;

namespace Mobu.Tutorial;

/// <summary>Lies over every screen and shows one step of a tutorial at a time.</summary>
public partial class TutorialView
{
    private const float DelayDuration = .5f;

    public Canvas canvas;
    public OpacityGroup canvasGroup;
    public Graphic fader;
    public SceneObject blocker;

    /// <summary>Keeps a click that was meant for the last step from ending this one.</summary>
    public SceneObject blockerDelay;
    public SceneObject buttonSkip;

    private Action _onSkip;
    private TutorialStep _currentStep;
    private SceneObject _currentRoot;
    private Routine _showing;
    private Routine _delaying;

    /// <summary>Lets time run again, where a step has stopped it.</summary>
    private Action _resume;
    private double _timeToFinish = double.MaxValue;
    private double _startShowTime;
    private double _clock;

    /// <summary>The step's words and signs are up.</summary>
    private bool _isSpeaking;

    /// <summary>Told the step that is over, and the screen on which it stood.</summary>
    public event Action<TutorialStep, SceneObject> OnFinish;

    public bool isShown => canvas.TakesHits && _currentStep != null;

    public double shownDuration => _clock - _startShowTime;

    public TutorialStep CurrentStep => isShown ? _currentStep : null;

    /// <summary>The one that all share. It is made when it is first needed.</summary>
    public static TutorialView Find()
    {
        if (Scenes.Find<TutorialView>(inactive: true) is { } view)
        {
            return view;
        }
        var made = Templates.Create("Prefabs/Tutorial/Tutorial");
        made.KeepAcrossScenes();
        return made.Get<TutorialView>();
    }

    public void ShowStep(TutorialStep step, SceneObject root, Action onSkipFunc)
    {
        _onSkip = onSkipFunc;
        Clear();
        _startShowTime = _clock;
        blockerDelay.SafeActive(true);
        _delaying = Run(DelayInput());
        _showing = Run(Show(step, root));
    }

    /// <summary>Ends the step, if there is one.</summary>
    public void Finish()
    {
        if (!isShown)
        {
            return;
        }
        var (step, root) = (_currentStep, _currentRoot);
        Clear();
        OnFinish?.Invoke(step, root);
    }

    /// <summary>Makes room for what the player looks at meanwhile.</summary>
    public void StepAside(bool isAside)
    {
        if (_isSpeaking)
        {
            canvasGroup.Alpha = isAside ? 0 : 1;
        }
    }

    public void OnClickSkip()
    {
        var skip = _onSkip;
        Clear();
        skip?.Invoke();
    }

    public void Clear()
    {
        _showing?.Stop();
        EndDelay();
        ClearElements();
        canvas.TakesHits = false;
        canvasGroup.Alpha = 0;
        _isSpeaking = false;
        if (_currentStep != null && !_currentRoot.IsMissing())
        {
            RunScripts(_currentStep.postScripts);
        }
        // Scripts run once, though the step is remembered until the next one.
        _currentStep = null;
        _timeToFinish = double.MaxValue;
        _resume?.Invoke();
        _resume = null;
    }

    protected override void Created()
    {
        _clock = Time.RealNow;
        canvasGroup.Alpha = 0;
        canvas.TakesHits = false;
        SignalHub.On<ToggleTutorialPointerSignal>(this, signal => pointerRect.SafeActive(signal.isOn && _placed.Exists(placing => placing.Placed == pointerRect)));
    }

    protected override void Update()
    {
        if (blocker.ActiveInHierarchy && !blockerDelay.ActiveInHierarchy && Input.IsReleased(Key.Return) && !Selection.HasUsed(Key.Return))
        {
            Finish();
        }

        _clock += Time.UnscaledDelta;
        if (isShown && _clock >= _timeToFinish)
        {
            Finish();
        }
    }

    protected override void LateUpdate()
    {
        if (isShown && canvasGroup.Alpha > 0 && !_currentRoot.IsMissing())
        {
            FollowTargets();
            RunScripts(_currentStep.updateScripts);
        }
    }

    private void CallFinish(TutorialStep step)
    {
        if (step == _currentStep)
        {
            Finish();
        }
    }

    private IEnumerator Show(TutorialStep step, SceneObject root)
    {
        (_currentStep, _currentRoot) = (step, root);
        // Only among things of one camera can something be lifted above the shade.
        canvas.Camera = root.GetAbove<Canvas>(inactive: true) is { } sheet ? sheet.Root.Camera : Camera.Main;
        canvas.TakesHits = true;
        _timeToFinish = step.timeout > 0 ? _clock + step.delay + step.timeout : double.MaxValue;
        fader.SafeActive(!step.transparent);
        fader.Alpha = step.alpha;
        blocker.SafeActive(step.anywhere);
        if (step.delay > 0)
        {
            yield return new WaitSeconds(step.delay);
        }
        else
        {
            yield return null;
        }
        if (string.IsNullOrEmpty(step.storyId))
        {
            InjectUI(step, root);
            canvasGroup.Alpha = 1;
            _isSpeaking = true;
            yield break;
        }
        var scene = Scenes.Current;
        yield return StoryManager.JobShowStory(step.storyId, (_, _) =>
        {
            // Its last picture stays until the next thing is lit, or the battle to which it leads is on its way.
            AfterImage.HoldUntil(() => Scenes.Current != scene || !TutorialManager.isPlaying || _isSpeaking && !_currentStep.transparent);
            CallFinish(step);
        });
    }

    private IEnumerator DelayInput()
    {
        yield return new WaitRealSeconds(DelayDuration);
        blockerDelay.SafeActive(false);
    }

    private void EndDelay()
    {
        _delaying?.Stop();
        blockerDelay.SafeActive(false);
    }
}
