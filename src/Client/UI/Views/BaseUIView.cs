using System;
using System.Collections;
using System.Numerics;
using Engine;

namespace UIManagement;

/// <summary>How a view was opened last.</summary>
public class ViewProperty
{
    public object Data;
    public string Name;
    public ITransitionData TransitionData;
    public float FaderAlpha;
    public LayerType Layer;
}

/// <summary>The base of every screen, panel and popup. A hidden view is kept and opened again.</summary>
public class BaseUIView : Component, ISheet
{
    private ViewProperty _property;
    private Action<BaseUIView> _onViewHidden;
    private int _openings;
    private bool _isOpen;
    private bool _isBlocking;

    public ViewProperty viewProperty => _property ??= new ViewProperty();

    /// <summary>Switched off for as long as another view covers it.</summary>
    public bool isFreezing { get; private set; }

    public BaseLayerView layer { get; private set; }

    public BaseViewTransition transition { get; private set; }

    public bool Active => Owner.Active;

    public double OpenedAt { get; private set; }

    /// <summary>From its opening to its closing, also while it sleeps below another view.</summary>
    public bool IsOpen => _isOpen && !IsDestroyed;

    /// <summary>As long as the view is open: what begins in <see cref="OnShown"/> needn't begin again when it wakes.</summary>
    public override bool KeepsRoutines => IsOpen;

    /// <summary>How the view comes when it is opened by name.</summary>
    public virtual Opening Opening => Opening.Popup;

    /// <summary>Lies beside other views of this kind, with one shade behind them all.</summary>
    public virtual bool StandsBeside => false;

    public virtual BGData defaultBgData => null;

    public virtual LayerType defaultLayerType => LayerType.Popup;

    public virtual ViewTransitionType defaultTransitionType => ViewTransitionType.Active;

    public virtual LayerQueueType defaultQueueType => LayerQueueType.Normal;

    public virtual float defaultFaderAlpha => .5f;

    /// <summary>Comes or goes at this moment, and listens to nobody.</summary>
    internal bool IsBusy => transition is { IsDoingTransition: true };

    internal bool TapFaderToClose { get; set; }

    public virtual void Hide() => Hide(ViewTransitionType.None);

    public void Hide(ViewTransitionType type, float delay = 0) => Close(type, null, AfterViewTransitionBehaviour.Hide, delay);

    public void HideAndDestroy() => HideAndDestroy(ViewTransitionType.None);

    public void HideAndDestroy(ViewTransitionType type, float delay = 0) => Close(type, null, AfterViewTransitionBehaviour.HideAndDestroy, delay);

    public void Hide(ITransitionData transitionData, float delay = 0) =>
        Close(ViewTransitionType.None, transitionData, AfterViewTransitionBehaviour.Hide, delay);

    public void HideAndDestroy(ITransitionData transitionData, float delay = 0) =>
        Close(ViewTransitionType.None, transitionData, AfterViewTransitionBehaviour.HideAndDestroy, delay);

    /// <summary>The view gets its data. It is created by now, and not shown yet.</summary>
    protected virtual void OnBeforeShow(object initData)
    {
    }

    protected virtual void OnBeforeHide()
    {
    }

    protected virtual void OnShown()
    {
    }

    protected virtual void OnHided()
    {
    }

    protected virtual void OnFreezingChanged()
    {
    }

    /// <summary>Tells the player's answer and closes, unless the listener has opened this same view anew with its next question.</summary>
    protected void HideAfter(Action tell)
    {
        var opening = _openings;
        try
        {
            tell?.Invoke();
        }
        finally
        {
            if (opening == _openings)
            {
                Hide();
            }
        }
    }

    /// <summary>Lists begin at their start, however far they were scrolled last time. One that wants to begin elsewhere goes there afterwards.</summary>
    internal void Wake()
    {
        if (_openings > 0)
        {
            Owner.GetAllBelow<ScrollRect>(inactive: true).ForEach(list => list.ToStart());
        }
        Owner.Active = true;
    }

    internal void Init(BaseLayerView layerView, string viewName, object data, float faderAlpha, ITransitionData transitionData)
    {
        // One that is opened anew while it is open begins from the start.
        StopRoutines();
        Unblock();
        (layer, _isOpen, isFreezing, OpenedAt) = (layerView, true, false, Time.RealNow);
        _openings++;
        (viewProperty.Data, viewProperty.Name, viewProperty.FaderAlpha) = (data, viewName, faderAlpha);
        (viewProperty.TransitionData, viewProperty.Layer) = (transitionData, layerView.Type);
        // A view that fails to fill itself can at least be closed again.
        Guard(() => OnBeforeShow(data));
    }

    /// <summary>Told once the view is hidden; replaces that of an earlier opening.</summary>
    internal void SetOnHidden(Action<BaseUIView> onHidden) => _onViewHidden = onHidden;

    internal void UpdateTransition(BaseViewTransition newTransition)
    {
        transition = newTransition;
        transition.Init(this, Finish);
    }

    /// <summary>As a view begins to open or to close.</summary>
    public static event Action<BaseUIView, UIMotion> Moving;

    internal void Show(ViewTransitionType type)
    {
        Log.Info("UI", $"Show {viewProperty.Layer} [{viewProperty.Name}]");
        if (!IsBusy)
        {
            Moving?.Invoke(this, UIMotion.Shown);
            transition.StartTransition(type);
        }
    }

    internal void Show(ITransitionData transitionData)
    {
        if (!IsBusy)
        {
            transition.StartTransition(transitionData);
        }
    }

    internal void DoFreezing(bool isFreeze)
    {
        isFreezing = isFreeze;
        Unblock();
        Owner.Active = !isFreeze;
        OnFreezingChanged();
    }

    private void Close(ViewTransitionType type, ITransitionData data, AfterViewTransitionBehaviour behaviour, float delay)
    {
        if (!_isOpen || IsBusy || transition.IsMissing())
        {
            return;
        }
        if (data == null)
        {
            Log.Info("UI", $"Hide {viewProperty.Layer} [{viewProperty.Name}]");
        }
        else
        {
            viewProperty.TransitionData = data;
        }
        Guard(OnBeforeHide);
        if (delay > 0 && Owner.ActiveInHierarchy)
        {
            _isBlocking = true;
            layer.BlockUI(true);
            Run(CloseLater());
        }
        else
        {
            Start();
        }

        IEnumerator CloseLater()
        {
            yield return new WaitSeconds(delay);
            if (!IsBusy)
            {
                Start();
            }
            Unblock();
        }

        void Start()
        {
            Moving?.Invoke(this, UIMotion.Hidden);
            if (data == null)
            {
                transition.StartTransition(type, behaviour);
            }
            else
            {
                transition.StartTransition(data, behaviour);
            }
        }
    }

    private void Finish(AfterViewTransitionBehaviour behaviour)
    {
        if (IsDestroyed || layer.IsMissing())
        {
            return;
        }
        if (behaviour == AfterViewTransitionBehaviour.Show)
        {
            Guard(OnShown);
            if (_isOpen)
            {
                layer.OnShown(this);
            }
            return;
        }
        (_isOpen, isFreezing) = (false, false);
        Owner.Active = false;
        StopRoutines();
        Unblock();
        Guard(OnHided);
        Guard(() => _onViewHidden?.Invoke(this));
        if (behaviour == AfterViewTransitionBehaviour.HideAndDestroy)
        {
            layer.OnDestroyView(this);
        }
        else
        {
            layer.OnHided(this);
        }
        Transform.LocalScale = Vector3.One;
        viewProperty.TransitionData = null;
        if (behaviour == AfterViewTransitionBehaviour.HideAndDestroy)
        {
            Owner.Destroy();
        }
    }

    private void Unblock()
    {
        if (_isBlocking && !layer.IsMissing())
        {
            layer.BlockUI(false);
        }
        _isBlocking = false;
    }

    /// <summary>A failing hook must not leave the layers half done.</summary>
    private void Guard(Action hook)
    {
        try
        {
            hook();
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, $"View {viewProperty.Name}");
        }
    }
}
