/*
 * Runs a view's transitions, one at a time. Init must have set the view and the callback before
 * either StartTransition is called; the one that takes a type turns it into data, the other picks
 * the ITransitionLogic for that data. Update then drives the logic until it calls back, which
 * clears the state and passes the behaviour on to _onFinished.
 */
using System;
using Engine;

namespace UIManagement;

/// <summary>Brings one view in and out, and tells it when that is done.</summary>
public class BaseViewTransition : Component
{
    private readonly BaseTransitionData _baseTransitionData = new();
    private BaseUIView _view;
    private Action<AfterViewTransitionBehaviour> _onFinished;
    /// <summary>
    /// Set at each show by type and used when a close asks for None: after FadeIn that is FadeOut,
    /// after Active it is Deactivate.
    /// </summary>
    private ViewTransitionType _defaultCloseType;
    private ITransitionLogic _logic;

    public bool IsDoingTransition { get; private set; }

    public void Init(BaseUIView view, Action<AfterViewTransitionBehaviour> onFinished) => (_view, _onFinished) = (view, onFinished);

    /// <param name="type">None closes in the way that fits how the view was shown.</param>
    public void StartTransition(ViewTransitionType type, AfterViewTransitionBehaviour behaviour = AfterViewTransitionBehaviour.Show)
    {
        if (behaviour == AfterViewTransitionBehaviour.Show)
        {
            _defaultCloseType = GetDefaultCloseType(type);
        }
        else if (type == ViewTransitionType.None)
        {
            type = _defaultCloseType;
        }
        // Data that the view carries itself goes before the type, for showing and closing alike.
        if (_view.viewProperty.TransitionData is { } own)
        {
            StartTransition(own, behaviour);
            return;
        }
        (_baseTransitionData.TransitionType, _baseTransitionData.Duration) = (type, .3f);
        StartTransition(_baseTransitionData, behaviour);
    }

    public virtual void StartTransition(ITransitionData transitionData, AfterViewTransitionBehaviour behaviour = AfterViewTransitionBehaviour.Show)
    {
        // Data that this component doesn't know still has to end.
        var data = transitionData as BaseTransitionData ?? new BaseTransitionData();
        // _logic and IsDoingTransition are set before OnStart, because TransitionActive, for one,
        // calls back inside it. Set afterwards, they would describe a transition that has already
        // ended.
        _logic = ProcceedTransition(data);
        IsDoingTransition = true;
        _logic.OnStart(_view, data, () =>
        {
            // Cleared before _onFinished, so that the callback may start the next transition
            // without losing it.
            IsDoingTransition = false;
            _logic = null;
            _onFinished(behaviour);
        });
    }

    /// <summary>Ends what runs at this moment, as if its time were over.</summary>
    public void Complete() => _logic?.OnFisnished();

    public static ViewTransitionType GetDefaultCloseType(ViewTransitionType showType) => showType switch
    {
        ViewTransitionType.FadeIn => ViewTransitionType.FadeOut,
        ViewTransitionType.ScaleIn => ViewTransitionType.ScaleOut,
        _ => ViewTransitionType.Deactivate,
    };

    protected virtual ITransitionLogic ProcceedTransition(BaseTransitionData data) => data.TransitionType switch
    {
        ViewTransitionType.Active => new TransitionActive(),
        ViewTransitionType.Deactivate => new TransitionDeActivate(),
        ViewTransitionType.FadeIn => new TransitionFadeIn(),
        ViewTransitionType.FadeOut => new TransitionFadeOut(),
        ViewTransitionType.ScaleIn => new TransitionScaleIn(),
        ViewTransitionType.ScaleOut => new TransitionScaleOut(),
        _ => new DummyTransition(),
    };

    protected override void Update() => _logic?.OnUpdate();
}
