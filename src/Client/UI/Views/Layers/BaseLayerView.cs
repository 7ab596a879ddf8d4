/*
 * Opens, stacks, freezes and closes the views of one layer and reports to ILayerEvents. Init must
 * come first, as it sets the resources, the events and the fader. Show goes through Open, which
 * reuses or creates a view, to Present, which fills it, deals with the others by queue type and
 * starts its transition. When a view has closed, it reports back through OnHided or OnDestroyView,
 * and ForceCheckCurrentView picks the new top view. Sibling order below safeArea is the stacking
 * order.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace UIManagement;

/// <summary>What a layer tells the view manager.</summary>
public interface ILayerEvents
{
    /// <summary>
    /// Comes with each opening, also of a reused view: after it has its data, before its transition
    /// starts.
    /// </summary>
    void OnViewCreated(BaseLayerView layer, BaseUIView view);

    void OnViewShown(BaseLayerView layer, BaseUIView view);

    void OnViewHided(BaseLayerView layer, BaseUIView view);

    /// <param name="layer">None when the view covers all layers.</param>
    void OnPriorityTookover(BaseLayerView layer, BaseUIView view);

    void OnBlockUI(BaseLayerView layer, bool isBlock);
}

/// <summary>
/// One sheet of views. It makes and keeps them, and decides what a new one does to the others. The fader lies just below
/// the top view.
/// </summary>
public class BaseLayerView : Component
{
    /// <summary>
    /// By view name. Closed views stay listed, so that the next opening takes them again.
    /// </summary>
    protected readonly Dictionary<string, List<BaseUIView>> views = [];

    protected ILayerEvents Events { get; private set; }

    protected IUIResources uiResources { get; private set; }

    protected SceneObject safeArea { get; private set; }

    public UIFader fader { get; private set; }

    public LayerType Type { get; private set; }

    public BaseUIView CurrentView { get; protected set; }

    public string CurrentViewName => CurrentView.OrNull()?.viewProperty.Name ?? "";

    public IEnumerable<BaseUIView> GetActiveViews() => AllViews.Where(view => view.Active);

    /// <summary>
    /// A copy, as hiding and dropping change the lists while a caller still loops over them.
    /// </summary>
    private IEnumerable<BaseUIView> AllViews => views.Values.SelectMany(list => list).Where(view => !view.IsMissing()).ToList();

    public void Init(IUIResources resources, LayerType layerType, ILayerEvents events)
    {
        (uiResources, Type, Events) = (resources, layerType, events);
        safeArea ??= Owner.Find("safeArea") ?? Owner;
        if (fader == null)
        {
            fader = Owner.GetBelow<UIFader>(inactive: true) ?? Templates.Create("UIFader", safeArea).Get<UIFader>();
            fader.Owner.Name = "UIFader";
            fader.Hide();
            fader.Transform.SetParent(safeArea.Transform, keepWorldPlace: false);
        }
        // Popup is 2 and gets 200; the hundred between layers leaves room, which BGLayerView uses
        // for the order just below a layer.
        Get<Canvas>().Order = (int)layerType * 100;
    }

    public virtual BaseUIView Show(string viewName, ViewTransitionType transitionType, object initData, LayerQueueType queueType, float faderAlpha,
        bool tapFaderToClose = false, Action<BaseUIView> onHidden = null) =>
        Open(viewName, transitionType, null, initData, queueType, faderAlpha, tapFaderToClose, onHidden);

    public virtual BaseUIView Show(string viewName, ITransitionData transitionData, object initData, LayerQueueType queueType, float faderAlpha,
        bool tapFaderToClose = false) =>
        Open(viewName, ViewTransitionType.None, transitionData, initData, queueType, faderAlpha, tapFaderToClose, null);

    /// <summary>Hides the uppermost view of that name.</summary>
    public virtual void Hide(string viewName, ViewTransitionType transitionType, float delay)
    {
        if (views.TryGetValue(viewName, out var list))
        {
            list.Where(view => !view.IsMissing()).MaxBy(view => view.Transform.SiblingIndex)?.Hide(transitionType, delay);
        }
    }

    public virtual void HideAll(bool isDestroy = false)
    {
        foreach (var view in AllViews)
        {
            // A view in transition ignores Hide, so the transition is completed first.
            view.transition.OrNull()?.Complete();
            // Who opened one that sleeps waits for it, too.
            if (view.IsOpen)
            {
                view.Hide(ViewTransitionType.Deactivate);
            }
            else
            {
                // Hide returns at once for a view that isn't open and would report nothing, so the
                // layer reports it here.
                OnHided(view);
            }
            if (isDestroy && CanDestroy(view))
            {
                Drop(view);
            }
        }
        // Whoever waited for one of them may have opened the next.
        ForceCheckCurrentView();
    }

    public void HideAwake()
    {
        foreach (var view in GetActiveViews())
        {
            view.transition.OrNull()?.Complete();
            view.Hide(ViewTransitionType.Deactivate);
        }
    }

    /// <summary>Those that are opened again are made anew.</summary>
    public void DropHidden()
    {
        // A frozen view is still open and stays.
        foreach (var view in AllViews.Where(view => !view.IsOpen && CanDestroy(view)))
        {
            Drop(view);
        }
    }

    /// <summary>The sheet itself is there only while it shows something.</summary>
    public virtual void ReCheckVision(bool recheckCurrentView = false)
    {
        if (recheckCurrentView)
        {
            ForceCheckCurrentView();
        }
        Owner.Active = views.Count > 0 && !CurrentView.IsMissing();
    }

    public virtual void BlockUI(bool isBlock) => Events.OnBlockUI(this, isBlock);

    public virtual void OnShown(BaseUIView view) => Events.OnViewShown(this, view);

    public virtual void OnHided(BaseUIView view)
    {
        // The current view is settled before the event, so a listener already sees the one that is
        // on top now.
        ForceCheckCurrentView();
        Events.OnViewHided(this, view);
    }

    public virtual void OnDestroyView(BaseUIView view)
    {
        // Taken out before the event, so that a listener who opens the same name gets a new view
        // and not this one, which is about to be destroyed.
        views.GetValueOrDefault(view.viewProperty.Name)?.Remove(view);
        OnHided(view);
    }

    /// <summary>Switches the other views off until the new one is gone.</summary>
    public List<BaseUIView> FreezeLayer(BaseUIView exceptView)
    {
        fader.Hide();
        // The list is fixed before freezing: the filter looks at Active, which DoFreezing switches
        // off, so a lazy one would come out empty for the caller.
        var frozen = GetActiveViews().Where(view => view != exceptView).ToList();
        frozen.ForEach(view => view.DoFreezing(true));
        return frozen;
    }

    /// <summary>The active view that lies highest.</summary>
    public void ForceCheckCurrentView()
    {
        // With no active view this is null, and the fader goes off. Otherwise the fader takes over
        // the settings of the view that is on top again: if one with alpha 0.8 closes above one
        // with 0.5, it returns to 0.5.
        CurrentView = GetActiveViews().MaxBy(view => view.Transform.SiblingIndex);
        fader.SetActive(CurrentView != null);
        BringToFront(CurrentView);
        if (CurrentView != null)
        {
            fader.SetAlpha(CurrentView.viewProperty.FaderAlpha);
            fader.ProcceedFaderButton(CurrentView.TapFaderToClose, OnTapFader);
        }
    }

    /// <summary>Makes an instance of a view, or gives null when nobody has drawn it.</summary>
    protected BaseUIView Create(string viewName, SceneObject template)
    {
        if (template == null)
        {
            Log.Error("Not found view: " + viewName);
            return null;
        }
        // The sheet must be on before the view comes, so that the view is created before it gets its data.
        Owner.Active = true;
        var copy = template.Copy(safeArea);
        var view = copy.Get<BaseUIView>() ?? copy.Add<BaseUIView>();
        ListOf(viewName).Add(view);
        return view;
    }

    protected List<BaseUIView> ListOf(string viewName)
    {
        if (!views.TryGetValue(viewName, out var list))
        {
            views[viewName] = list = [];
        }
        list.RemoveAll(static view => view.IsMissing());
        return list;
    }

    protected BaseUIView Present(BaseUIView view, string viewName, ViewTransitionType transitionType, ITransitionData transitionData, object initData,
        LayerQueueType queueType, float faderAlpha, bool tapFaderToClose, Action<BaseUIView> onHidden)
    {
        Owner.Active = true;
        CurrentView = view;
        // Wake must come before Init: it scrolls lists back only if the view was opened before,
        // and Init counts the opening.
        view.Wake();
        if (transitionData == null)
        {
            view.SetOnHidden(onHidden);
        }
        view.TapFaderToClose = tapFaderToClose;
        view.Init(this, viewName, initData, faderAlpha, transitionData);
        // Show needs view.transition, which this class doesn't set; a listener can give a new view
        // its transition here, through UpdateTransition.
        Events.OnViewCreated(this, view);
        ProceedQueue(view, queueType);
        // What the queue closed has left its own view and shade behind.
        CurrentView = view;
        fader.SetAlpha(faderAlpha);
        BringToFront(view);
        fader.ProcceedFaderButton(tapFaderToClose, OnTapFader);
        if (transitionData == null)
        {
            view.Show(transitionType);
        }
        else
        {
            view.Show(transitionData);
        }
        return view;
    }

    /// <summary>A view that belongs to the layer itself outlives its closing.</summary>
    protected virtual bool CanDestroy(BaseUIView view) => true;

    private void Drop(BaseUIView view)
    {
        ListOf(view.viewProperty.Name).Remove(view);
        view.Owner.Destroy();
    }

    private BaseUIView Open(string viewName, ViewTransitionType transitionType, ITransitionData transitionData, object initData,
        LayerQueueType queueType, float faderAlpha, bool tapFaderToClose, Action<BaseUIView> onHidden)
    {
        // An existing view of this name is used again even if it is open, so it then starts anew
        // with the new data. The template is only looked up when there is none.
        var view = ListOf(viewName).FirstOrDefault() ?? Create(viewName, GetTemplate(viewName));
        if (view == null)
        {
            return null;
        }
        return Present(view, viewName, transitionType, transitionData, initData, queueType, faderAlpha, tapFaderToClose, onHidden);
    }

    protected virtual SceneObject GetTemplate(string viewName) => uiResources.GetViewPrefab(viewName);

    /// <summary>The shade goes right below it.</summary>
    private void BringToFront(BaseUIView view)
    {
        // Each MoveLast puts its object on top, so the calls run from bottom to top: with A and B
        // beside the new C, the result is fader, A, B, C.
        fader.Transform.MoveLast();
        if (view is { StandsBeside: true })
        {
            foreach (var other in GetActiveViews().Where(other => other.StandsBeside && other != view).OrderBy(other => other.Transform.SiblingIndex).ToList())
            {
                other.Transform.MoveLast();
            }
        }
        view?.Transform.MoveLast();
    }

    private void ProceedQueue(BaseUIView view, LayerQueueType queueType)
    {
        // Normal and None leave the others alone.
        switch (queueType)
        {
            case LayerQueueType.HidePrevious:
                GetActiveViews().Where(other => other != view).MaxBy(other => other.Transform.SiblingIndex)?.Hide();
                break;
            case LayerQueueType.HideAll:
                // AllViews also has the frozen ones, so they are closed as well.
                foreach (var other in AllViews.Where(other => other != view))
                {
                    other.Hide();
                }
                break;
            case LayerQueueType.FreezeLayer:
                // The layer only reports this and freezes nothing itself; the next case passes
                // null to mean all layers.
                Events.OnPriorityTookover(this, view);
                break;
            case LayerQueueType.FreezeAllOthers:
                Events.OnPriorityTookover(null, view);
                break;
        }
    }

    private void OnTapFader()
    {
        if (CurrentView.OrNull() is { IsBusy: false } view)
        {
            // Cleared first, so that a second tap finds no view; ForceCheckCurrentView sets it
            // again once the view is hidden.
            CurrentView = null;
            view.Hide(ViewTransitionType.None);
        }
    }
}
