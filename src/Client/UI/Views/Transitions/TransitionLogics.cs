/*
 * Holds the ways in which a view comes and goes. TransitionActive, TransitionDeActivate and
 * DummyTransition call onFinished inside OnStart, so their OnUpdate has nothing to do. The fades
 * and scalings derive from SteppedTransition: Begin prepares the view and gives the range,
 * OnUpdate moves the value by a step and calls Show, and OnFisnished sets the end value, cleans up
 * through End and reports.
 */
using System.Numerics;
using Engine;

namespace UIManagement;

public sealed class TransitionActive : ITransitionLogic
{
    public void OnStart(BaseUIView view, BaseTransitionData data, Action onFinished)
    {
        // Comes before the switch to active, while the screen still shows what was seen before and
        // is to fade.
        view.ComeIntoSight();
        view.Owner.Active = true;
        onFinished();
    }

    public void OnUpdate()
    {
    }
}

public sealed class TransitionDeActivate : ITransitionLogic
{
    public void OnStart(BaseUIView view, BaseTransitionData data, Action onFinished)
    {
        // Comes before the switch, while the view that is to fade is still on the screen.
        view.LeaveSight();
        view.Owner.Active = false;
        onFinished();
    }

    public void OnUpdate()
    {
    }
}

public sealed class DummyTransition : ITransitionLogic
{
    public void OnStart(BaseUIView view, BaseTransitionData data, Action onFinished) => onFinished();

    public void OnUpdate()
    {
    }
}

/// <summary>Goes from one value to another in equal steps; the frame in which it starts fixes their size.</summary>
public abstract class SteppedTransition : ITransitionLogic
{
    private float _value;
    private float _end;
    private float _rate;
    /// <summary>
    /// Null before the start and after the end, which makes a late OnUpdate or a second OnFisnished
    /// do nothing.
    /// </summary>
    private Action _onFinished;

    protected BaseUIView View { get; private set; }

    public void OnStart(BaseUIView view, BaseTransitionData data, Action onFinished)
    {
        View = view;
        _onFinished = onFinished;
        (_value, _end, var way) = Begin();
        // The first frame of all has no length yet.
        var frames = data.Duration / (Time.UnscaledDelta > .001f ? Time.UnscaledDelta : 1 / 60f);
        // With .3 s and frames of .02 s there are 15 steps, so a way of .9 gives .06 a step. At
        // one frame or less the whole way is one step.
        _rate = frames > 1 ? way / frames : way;
    }

    public void OnUpdate()
    {
        if (_onFinished == null)
        {
            return;
        }
        _value += _rate;
        // A missing view or a rate of 0 ends it too, or onFinished would never be called.
        if (View.IsMissing() || _rate == 0 || (_rate > 0 ? _value >= _end : _value <= _end))
        {
            OnFisnished();
        }
        else
        {
            Show(_value);
        }
    }

    public void OnFisnished()
    {
        if (_onFinished == null)
        {
            return;
        }
        if (!View.IsMissing())
        {
            Show(_end);
        }
        var finished = _onFinished;
        // Cleared before the call, so that finished may call back in without being reported twice.
        _onFinished = null;
        End();
        finished();
    }

    /// <summary>Where it starts, where it ends, and how long the way is.</summary>
    protected abstract (float Start, float End, float Way) Begin();

    protected abstract void Show(float value);

    protected virtual void End()
    {
    }
}

public sealed class TransitionFadeIn : SteppedTransition
{
    private OpacityGroup _group;

    protected override (float Start, float End, float Way) Begin()
    {
        View.Owner.Active = true;
        _group = View.Owner.GetOrAdd<OpacityGroup>();
        return (_group.Alpha, 1, _group.Alpha);
    }

    protected override void Show(float value) => _group.Alpha = value;

    protected override void End() => _group.DestroyNow();
}

/// <summary>
/// Ends at alpha 0 and removes its OpacityGroup, but does not switch Owner off itself.
/// </summary>
public sealed class TransitionFadeOut : SteppedTransition
{
    private OpacityGroup _group;

    protected override (float Start, float End, float Way) Begin()
    {
        _group = View.Owner.Add<OpacityGroup>();
        return (1, 0, -1);
    }

    protected override void Show(float value) => _group.Alpha = value;

    protected override void End() => _group.Destroy();
}

public sealed class TransitionScaleIn : SteppedTransition
{
    protected override (float Start, float End, float Way) Begin()
    {
        // Set at once, so that the view does not wait for the first update at full size, or at the
        // 0 where a TransitionScaleOut ended.
        Show(.1f);
        return (.1f, 1, .9f);
    }

    protected override void Show(float value) => View.Transform.LocalScale = new Vector3(value);
}

public sealed class TransitionScaleOut : SteppedTransition
{
    protected override (float Start, float End, float Way) Begin()
    {
        Show(1);
        return (1, 0, -1);
    }

    protected override void Show(float value) => View.Transform.LocalScale = new Vector3(value);
}
