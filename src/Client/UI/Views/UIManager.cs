/*
 * Opens views by name on the layer of their type, and keeps what spans several layers:
 * backgrounds, transitions and views put to sleep. Open, Show and ShowExtend end in Present, which
 * registers a background and lets the layer show the view. The layers report back through
 * ILayerEvents, and those handlers give the view its transition, put others to sleep, wake them
 * and tell the listeners. _backgroundList and _freezingViews are keyed by view name, _transitions
 * by the view itself. Init has to come first, since it sets _uiResources and connects the layers.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using MobuCore.Singleton;
using UIManagement.Helper;

namespace UIManagement;

/// <summary>A layer, and the camera that sees it.</summary>
public class LayerViewGroup
{
    /// <summary>
    /// The first group of a type counts; LayerAsDict passes over later ones.
    /// </summary>
    public LayerType Type;
    public BaseLayerView Layer;
    /// <summary>
    /// Compared with the id of each CameraId that is found; null or an unknown id gives
    /// Camera.Main.
    /// </summary>
    public string cameraId;
}

/// <summary>Opens every view by its name, knows what is open, and tells when that changes.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.LoadedFromResources, false, "UIManager")]
public class UIManager : VessaSingleton<UIManager>, ILayerEvents
{
    /// <summary>In the order in which walks over all layers go.</summary>
    public List<LayerViewGroup> layers = [];

    /// <summary>
    /// By view name. An entry lives from Present until the view is hidden, or is taken back when no
    /// view came.
    /// </summary>
    private readonly Dictionary<string, BGData> _backgroundList = [];
    /// <summary>
    /// One component per view, made in OnViewCreated and destroyed in OnViewHided.
    /// </summary>
    private readonly Dictionary<BaseUIView, BaseViewTransition> _transitions = [];
    /// <summary>
    /// By the name of the covering view, the views that it put to sleep. OnPriorityTookover fills
    /// it, Unfreeze empties it, and LeaveSleepers moves sleepers on when the covering view itself
    /// sleeps.
    /// </summary>
    private readonly Dictionary<string, List<BaseUIView>> _freezingViews = [];
    private Dictionary<LayerType, BaseLayerView> _layerAsDict;
    private SceneObject _transitionContainer;
    private SceneObject _blockUI;
    private IUIResources _uiResources;

    public delegate void UIVisibleChangeEvent(BaseLayerView layer, BaseUIView view, UIMotion motion);

    public delegate void UIChangeEvent(BaseLayerView layer, BaseUIView view);

    /// <summary>After a view was shown, and after one was hidden.</summary>
    public static event UIChangeEvent onUIChanged;

    /// <summary>
    /// Raised at the same moments as onUIChanged, after its listeners, and says which of the two it
    /// was.
    /// </summary>
    public static event UIVisibleChangeEvent onUIVisibleChanged;

    private Dictionary<LayerType, BaseLayerView> LayerAsDict
    {
        get
        {
            if (_layerAsDict != null)
            {
                return _layerAsDict;
            }
            // Built at the first use, which also switches off each layer it takes in. Entries are
            // added and not removed, so walks go in the order of layers; GetCurrentView and
            // HideAllButSystem depend on that.
            _layerAsDict = [];
            foreach (var group in layers)
            {
                if (_layerAsDict.TryAdd(group.Type, group.Layer))
                {
                    group.Layer.Owner.Active = false;
                }
            }
            return _layerAsDict;
        }
    }

    /// <summary>
    /// Null when no layer has this type or the layer is not a BGLayerView.
    /// </summary>
    private BGLayerView BackgroundLayer => LayerAsDict.GetValueOrDefault(LayerType.Background) as BGLayerView;

    /// <summary>Binds the manager to the templates of a scene.</summary>
    public static void Init(IUIResources uiResources)
    {
        instance._uiResources = uiResources;
        foreach (var (type, layer) in instance.LayerAsDict)
        {
            layer.Init(uiResources, type, instance);
        }
    }

    /// <summary>Opens a view as it states itself.</summary>
    public static void Open(string viewName, object initData = null, Action<BaseUIView> onHidden = null, Action<BaseUIView> onShown = null)
    {
        // Reads the Opening from the template, before a view is created. Without a template, a
        // BaseUIView on it or an Opening, it falls back to a popup with shade .8.
        var opening = instance._uiResources.GetViewPrefab(viewName)?.Get<BaseUIView>()?.Opening ?? Opening.Popup;
        Show(viewName, opening.Layer, onShownCompleted: onShown, initData: initData, queueType: opening.Queue, faderAlpha: opening.Shade,
            tapFaderToClose: opening.TapCloses, onHidden: onHidden);
    }

    /// <summary>For callers who know better than the view.</summary>
    public static void Show(string viewName, LayerType layerType = LayerType.Popup, ViewTransitionType transitionType = ViewTransitionType.Active,
        Action<BaseUIView> onShownCompleted = null, object initData = null, LayerQueueType queueType = LayerQueueType.Normal, string BGName = "",
        float faderAlpha = .8f, bool tapFaderToClose = false, Action<BaseUIView> onHidden = null)
    {
        var background = string.IsNullOrEmpty(BGName) ? null : new BGData { BGName = BGName };
        instance.Present(viewName, background, layerType, faderAlpha, (layer, alpha) =>
            layer.Show(viewName, transitionType, initData, queueType, alpha, tapFaderToClose, onHidden), onShownCompleted);
    }

    /// <summary>What is not given comes from the view's own defaults.</summary>
    public static void Show(string viewName, BGData backgroundData, LayerType layerType = LayerType.Popup,
        ViewTransitionType transitionType = ViewTransitionType.Active, Action<BaseUIView> onShownCompleted = null, object initData = null,
        LayerQueueType queueType = LayerQueueType.Normal, float faderAlpha = .5f, bool tapFaderToClose = false)
    {
        var view = instance._uiResources.GetViewPrefab(viewName)?.Get<BaseUIView>();
        if (view != null)
        {
            // Only null, None and a negative alpha count as not given. A left-out layerType is
            // Popup and a left-out faderAlpha is .5, so these go before the view's defaults;
            // passing -1 takes defaultFaderAlpha, while 0 stays 0.
            backgroundData ??= view.defaultBgData;
            layerType = layerType == LayerType.None ? view.defaultLayerType : layerType;
            transitionType = transitionType == ViewTransitionType.None ? view.defaultTransitionType : transitionType;
            queueType = queueType == LayerQueueType.None ? view.defaultQueueType : queueType;
            faderAlpha = faderAlpha < 0 ? view.defaultFaderAlpha : faderAlpha;
        }
        instance.Present(viewName, backgroundData, layerType, faderAlpha, (layer, alpha) =>
            layer.Show(viewName, transitionType, initData, queueType, alpha, tapFaderToClose), onShownCompleted);
    }

    /// <summary>A whole screen, in front of which everything else sleeps.</summary>
    public static void ShowPanel(string viewName, object initData = null, Action<BaseUIView> onHidden = null, Action<BaseUIView> onShown = null) =>
        Show(viewName, LayerType.Panel, ViewTransitionType.Active, onShown, initData, LayerQueueType.FreezeAllOthers, "", 0, false, onHidden);

    public static void ShowExtend(string viewName, ITransitionData transitionData, LayerType layerType = LayerType.Popup,
        Action<BaseUIView> onShownCompleted = null, object initData = null, LayerQueueType queueType = LayerQueueType.Normal, string BGName = "",
        float faderAlpha = .5f, bool tapFaderToClose = false) =>
        ShowExtend(viewName, transitionData, string.IsNullOrEmpty(BGName) ? null : new BGData { BGName = BGName }, layerType, onShownCompleted, initData,
            queueType, faderAlpha, tapFaderToClose);

    public static void ShowExtend(string viewName, ITransitionData transitionData, BGData backgroundData, LayerType layerType = LayerType.Popup,
        Action<BaseUIView> onShownCompleted = null, object initData = null, LayerQueueType queueType = LayerQueueType.Normal, float faderAlpha = .5f,
        bool tapFaderToClose = false) =>
        instance.Present(viewName, backgroundData, layerType, faderAlpha, (layer, alpha) =>
            layer.Show(viewName, transitionData, initData, queueType, alpha, tapFaderToClose), onShownCompleted);

    /// <summary>
    /// Throws when no layer has this type, where GetTopView gives null. In BaseViewTransition, None
    /// stands for the close that fits the way the view was shown.
    /// </summary>
    public static void Hide(string viewName, LayerType layerType, ViewTransitionType transitionType = ViewTransitionType.None, float delay = 0) =>
        instance.LayerAsDict[layerType].Hide(viewName, transitionType, delay);

    public static void HideAll(LayerType layer, bool isDestroy = false) => instance.LayerAsDict[layer].HideAll(isDestroy);

    /// <summary>Those that sleep stay where they are.</summary>
    public static void HideAwake(LayerType layer) => instance.LayerAsDict[layer].HideAwake();

    public static void HideAll(bool isDestroy = false)
    {
        foreach (var layer in instance.LayerAsDict.Values)
        {
            layer.HideAll(isDestroy);
        }
    }

    /// <summary>All layers below that of the system.</summary>
    public static void HideAllButSystem(bool isDestroy = false)
    {
        // Stops at the first layer of type Sytem, so those after it are spared as well: with
        // Panel, Popup, Sytem, Loading just the first two are hidden. Without such a layer all are
        // hidden.
        foreach (var layer in instance.LayerAsDict.TakeWhile(entry => entry.Key != LayerType.Sytem))
        {
            layer.Value.HideAll(isDestroy);
        }
    }

    /// <summary>
    /// Gives an empty string for a missing layer or name, and not null, so RecheckBackground can
    /// use it as a key.
    /// </summary>
    public static string GetTopViewName(LayerType layer) => instance.LayerAsDict.GetValueOrDefault(layer)?.CurrentViewName ?? "";

    public static BaseUIView GetTopView(LayerType layer) => instance.LayerAsDict.GetValueOrDefault(layer)?.CurrentView.OrNull();

    /// <summary>The highest view of all; waiting signs don't count.</summary>
    public static BaseUIView GetCurrentView() =>
        instance.LayerAsDict.Where(entry => entry.Key != LayerType.Loading).Select(entry => entry.Value.CurrentView.OrNull()).LastOrDefault(view => view is { Active: true });

    /// <summary>A view lies before the scene; passing messages don't count.</summary>
    /// <param name="beside">A popup that leaves the scene free.</param>
    public static bool IsCovered(string beside = null) =>
        GetTopView(LayerType.Panel) != null || GetTopView(LayerType.Sytem) != null || (GetTopView(LayerType.Popup) != null && GetTopViewName(LayerType.Popup) != beside);

    /// <summary>A waiting sign keeps mouse and keys from everything below it.</summary>
    public static bool IsWaiting => InstanceExists && instance.LayerAsDict.GetValueOrDefault(LayerType.Loading)?.fader is { IsShowing: true };

    /// <summary>
    /// Popup fills the view after it is shown. With stackPopup it lies on those that are open;
    /// without it, it is shown with HideAll. The result is null when no view came.
    /// </summary>
    public static BaseUIView ShowMessagePopup(string title, string message, bool closable = true, Action onCallback = null, bool stackPopup = true) =>
        Popup<SystemMessagePopup>(instance._uiResources.GetMessagePopupName(), stackPopup, popup => popup.Show(title, message, closable, onCallback));

    public static BaseUIView ShowMessagePopup(string title, string message, string confirmText, bool closable = false, Action onCallback = null, bool stackPopup = true) =>
        Popup<SystemMessagePopup>(instance._uiResources.GetMessagePopupName(), stackPopup, popup => popup.Show(title, message, closable, confirmText, onCallback));

    public static BaseUIView ShowBigMessagePopup(string title, string message, bool showButtonOk = true, Action onCallback = null, bool stackPopup = true) =>
        Popup<SystemMessagePopup>(instance._uiResources.GetBigMessagePopupName(), stackPopup, popup => popup.ShowNotice(title, message, showButtonOk, onCallback));

    public static BaseUIView ShowConfirmPopup(string title, string message, bool closable, Action<bool> onCallback = null, bool stackPopup = true) =>
        ShowConfirmPopup(title, message, closable, I2L.ok, onCallback, stackPopup);

    public static BaseUIView ShowConfirmPopup(string title, string message, bool closable, string confirmText, Action<bool> onCallback = null, bool stackPopup = true) =>
        ShowConfirmPopup(title, message, closable, confirmText, I2L.cancel, onCallback, stackPopup);

    public static BaseUIView ShowConfirmPopup(string title, string message, bool closable, string confirmText, string cancelText, Action<bool> onCallback = null, bool stackPopup = true) =>
        Popup<SystemConfirmPopup>(instance._uiResources.GetConfirmPopupName(), stackPopup, popup => popup.Show(title, message, closable, confirmText, cancelText, onCallback));

    /// <param name="timeOutDuration">Seconds; 0 and less waits until it is hidden.</param>
    public static BaseUIView ShowLoading(string theTag = "", float timeOutDuration = -1, Action<BaseUIView> onCompleteAction = null)
    {
        Log.Info("[UIManager] Show loading: " + theTag);
        // The Loading layer must exist and be a LoadingLayerView, or the lookup or the cast
        // throws. Calls with an empty theTag share one tag among them.
        return ((LoadingLayerView)instance.LayerAsDict[LayerType.Loading]).Show(theTag, timeOutDuration, onCompleteAction);
    }

    /// <summary>
    /// Needs the tag that ShowLoading got, once per call: two signs for one tag take two calls. A
    /// tag that nobody waits for closes nothing.
    /// </summary>
    public static void HideLoading(string theTag = "")
    {
        Log.Info("[UIManager] Hide loading: " + theTag);
        ((LoadingLayerView)instance.LayerAsDict[LayerType.Loading]).Hide(theTag);
    }

    public static BaseUIView ShowBroadcast(string message, float duration = 3, int loopTime = 1) =>
        ShowBroadcast(new BroadCastTextItemData { message = message, duration = duration }, loopTime);

    public static BaseUIView ShowBroadcast(BroadCastItemData data, int loopTime = 1)
    {
        // A message that comes while the last one's view fades away must not be lost with it.
        GetTopView(LayerType.Broadcast)?.transition.OrNull()?.Complete();
        // Alpha 0 keeps the layer's fader off, so the screen below can still be used.
        var view = instance.LayerAsDict[LayerType.Broadcast].Show(instance._uiResources.GetBroadcastViewName(), ViewTransitionType.FadeIn, null, LayerQueueType.Normal, 0);
        view?.Get<SystemBroadcast>()?.ShowBroadcast(data, loopTime);
        return view;
    }

    protected override void Created()
    {
        base.Created();
        Owner.Name = "UIManager";
        _transitionContainer = new SceneObject("Transition", Owner);
        _blockUI = Owner.Find("blockUI");
        _blockUI.Active = false;
        BindCameras();
        SignalHub.On<LocalizationUpdateSignal>(this, _ => DropHidden());
    }

    /// <summary>They would open again with texts of the language before.</summary>
    private void DropHidden()
    {
        foreach (var layer in LayerAsDict.Values)
        {
            layer.DropHidden();
        }
    }

    private static BaseUIView Popup<T>(string viewName, bool stackPopup, Action<T> fill)
        where T : BaseUIView
    {
        if (Selection.Current?.Get<InputField>() != null)
        {
            // Or Enter would mean the text that is typed, and not the message before it.
            Selection.Set(null);
        }
        var layer = (SystemLayerView)instance.LayerAsDict[LayerType.Sytem];
        var view = stackPopup
            ? layer.ShowStack(viewName, ViewTransitionType.Active, null, .5f)
            : layer.Show(viewName, ViewTransitionType.Active, null, LayerQueueType.HideAll, .5f);
        // A view on which no T is found is not filled, but still returned.
        if (view?.Get<T>() is { } popup)
        {
            fill(popup);
        }
        return view;
    }

    private void Present(string viewName, BGData background, LayerType layerType, float faderAlpha, Func<BaseLayerView, float, BaseUIView> show,
        Action<BaseUIView> onShownCompleted)
    {
        // Without a layer of that type nothing opens, and onShownCompleted is not called.
        if (!LayerAsDict.TryGetValue(layerType, out var layer))
        {
            return;
        }
        // Registered before show, so that OnPriorityTookover and OnViewShown find it if the layer
        // calls them on the way. A name that is already registered keeps its first background. A
        // newly registered one replaces the dimming: a faderAlpha of .8 becomes 0.
        var isRegistered = background != null && _backgroundList.TryAdd(viewName, background);
        var view = show(layer, isRegistered ? 0 : faderAlpha);
        // With no view there is no hiding that would remove the entry, so it has to go here, or
        // the next try would find the name taken.
        if (view == null && isRegistered)
        {
            _backgroundList.Remove(viewName);
        }
        if (view != null)
        {
            onShownCompleted?.Invoke(view);
        }
    }

    private void BindCameras()
    {
        var cameras = new Dictionary<string, Camera>();
        foreach (var camera in Scenes.FindAll<Camera>())
        {
            if (camera.Get<CameraId>() is { id: not null } named)
            {
                cameras[named.id] = camera;
            }
        }
        foreach (var group in layers)
        {
            group.Layer.Get<Canvas>().Camera = cameras.GetValueOrDefault(group.cameraId ?? "") ?? Camera.Main;
        }
    }

    void ILayerEvents.OnViewCreated(BaseLayerView layer, BaseUIView view)
    {
        if (!_transitions.TryGetValue(view, out var transition) || transition.IsMissing())
        {
            // A type that is null or does not derive from BaseViewTransition is replaced by
            // BaseViewTransition itself.
            var type = _uiResources.GetTransitionComponentType();
            transition = _transitionContainer.Add(typeof(BaseViewTransition).IsAssignableFrom(type) ? type : typeof(BaseViewTransition)) as BaseViewTransition;
            _transitions[view] = transition;
        }
        view.UpdateTransition(transition);
        // The view may have been asleep under another; opened anew, it must not be woken together
        // with that one's sleepers.
        LeaveSleepers(view);
        layer.ReCheckVision();
    }

    void ILayerEvents.OnViewShown(BaseLayerView layer, BaseUIView view)
    {
        // Comes before the listeners are told, so that they find the background in place.
        CheckBackground(view);
        TellChanged(layer, view, UIMotion.Shown);
    }

    void ILayerEvents.OnViewHided(BaseLayerView layer, BaseUIView view)
    {
        // Taken out before Unfreeze, whose RecheckBackground looks backgrounds up by name and
        // could bring this one back.
        if (_backgroundList.Remove(view.viewProperty.Name, out var background))
        {
            BackgroundLayer.HideBackground(background);
            BackgroundLayer.Owner.Active = _backgroundList.Count > 0;
        }
        // Must come before Unfreeze: if this view slept itself, its own sleepers pass to the view
        // that covers it, and Unfreeze finds none to wake.
        LeaveSleepers(view);
        Unfreeze(layer, view);
        Run(CheckBlocker());
        if (_transitions.Remove(view, out var transition))
        {
            transition.Destroy();
        }
        // Comes last, so that listeners meet the state after the hiding, with the sleepers awake
        // and the transition gone.
        TellChanged(layer, view, UIMotion.Hidden);
    }

    void ILayerEvents.OnPriorityTookover(BaseLayerView layer, BaseUIView view)
    {
        // A second call for the same name must not replace the list, or the views already asleep
        // in it would not be woken.
        if (_freezingViews.ContainsKey(view.viewProperty.Name))
        {
            return;
        }
        var frozen = _freezingViews[view.viewProperty.Name] = [];
        // With a layer given, its views alone are put to sleep; null stands for all layers but
        // those passed over below.
        if (layer != null)
        {
            frozen.AddRange(layer.FreezeLayer(view));
            return;
        }
        var keepsBackground = _backgroundList.ContainsKey(view.viewProperty.Name);
        foreach (var (type, other) in LayerAsDict)
        {
            // The && binds before the ||, so the background layer is passed over only when the
            // covering view has a background of its own.
            if (type is LayerType.Sytem or LayerType.Loading or LayerType.Broadcast || type == LayerType.Background && keepsBackground)
            {
                continue;
            }
            frozen.AddRange(other.FreezeLayer(view));
        }
        if (!keepsBackground && BackgroundLayer != null)
        {
            // CheckBackground switches it on again when a view with a background wakes.
            BackgroundLayer.Owner.Active = false;
        }
    }

    void ILayerEvents.OnBlockUI(BaseLayerView layer, bool isBlock)
    {
        // Any layer can lift the block, but only an active one can set it, since the blocker then
        // becomes a child of that layer.
        if (!isBlock)
        {
            _blockUI.Active = false;
        }
        else if (layer.Owner.Active)
        {
            _blockUI.Active = true;
            _blockUI.Transform.SetParent(layer.Transform, keepWorldPlace: true);
        }
    }

    /// <summary>A failing listener keeps no view open and stops no other listener.</summary>
    private static void TellChanged(BaseLayerView layer, BaseUIView view, UIMotion motion)
    {
        // Each listener is called by itself, because raising the event as a whole would stop at
        // the first one that throws. With no listeners the walk is empty.
        foreach (var listener in Delegate.EnumerateInvocationList(onUIChanged))
        {
            CallQueue.Guard(() => listener(layer, view));
        }
        foreach (var listener in Delegate.EnumerateInvocationList(onUIVisibleChanged))
        {
            CallQueue.Guard(() => listener(layer, view, motion));
        }
    }

    /// <summary>One that closes or opens anew in its sleep wakes nobody: those below it now sleep below whoever covered it.</summary>
    private void LeaveSleepers(BaseUIView view)
    {
        // One of the same name may be who covered it.
        if (_freezingViews.Values.FirstOrDefault(frozen => frozen.Remove(view)) is { } others
            && _freezingViews.TryGetValue(view.viewProperty.Name, out var below) && below != others)
        {
            // If Menu put Map to sleep and Shop then did so to Menu, closing Menu moves Map to
            // Shop's list, and closing Shop wakes it.
            _freezingViews.Remove(view.viewProperty.Name);
            others.AddRange(below);
        }
    }

    private void Unfreeze(BaseLayerView layer, BaseUIView view)
    {
        // Nothing is found when the view covered nobody, or when LeaveSleepers has just moved its
        // list.
        if (_freezingViews.Remove(view.viewProperty.Name, out var frozen))
        {
            foreach (var sleeper in frozen.Where(sleeper => !sleeper.IsMissing()))
            {
                sleeper.DoFreezing(false);
                CheckBackground(sleeper);
            }
            // The sleepers can lie in any layer, so all are checked, with their current view too;
            // in the other case the view's own layer is enough.
            foreach (var other in LayerAsDict.Values)
            {
                other.ReCheckVision(true);
            }
        }
        else
        {
            layer.ReCheckVision();
        }
        // RecheckBackground looks at the top views of these two types alone, so a view hidden
        // elsewhere needs no such check.
        if (layer.Type is LayerType.Panel or LayerType.Popup)
        {
            RecheckBackground();
        }
    }

    private void CheckBackground(BaseUIView view)
    {
        if (_backgroundList.TryGetValue(view.viewProperty.Name, out var background))
        {
            BackgroundLayer.Owner.Active = true;
            BackgroundLayer.ShowBackground(background, view.layer.Type);
        }
    }

    /// <summary>The popup's background goes before the panel's.</summary>
    private void RecheckBackground()
    {
        foreach (var type in new[] { LayerType.Popup, LayerType.Panel })
        {
            // Goes by the name of the top view; if neither type has a background there, what is
            // shown stays as it is.
            if (_backgroundList.TryGetValue(GetTopViewName(type), out var background))
            {
                BackgroundLayer.ShowBackground(background, type);
                return;
            }
        }
    }

    /// <summary>Nothing may stay blocked when no view is left.</summary>
    private IEnumerator CheckBlocker()
    {
        // The wait of about one frame lets a view that opens right after this one switch its layer
        // on, so that a block it needs is kept.
        yield return new WaitRealSeconds(Time.UnscaledDelta);
        if (LayerAsDict.Values.All(layer => !layer.Owner.Active))
        {
            _blockUI.Active = false;
        }
    }
}
