/*
 * Opens system popups and passing messages through what BaseLayerView offers: SystemLayerView
 * gives each popup that is up its own instance, while BroadcastLayerView lets the inherited Show
 * run and then sets the fader so that its hit area takes no pointer.
 */
using System.Linq;
using Engine;

namespace UIManagement;

/// <summary>Several popups of one kind can lie on each other here.</summary>
public class SystemLayerView : BaseLayerView
{
    public BaseUIView ShowStack(string viewName, ViewTransitionType transitionType, object initData, float faderAlpha, bool tapFaderToClose = false)
    {
        // A view that is still active is not reused, so two messages at once get two instances; an
        // idle one is taken before a new one is created.
        var view = ListOf(viewName).FirstOrDefault(idle => !idle.Active)
            ?? Create(viewName, uiResources.GetViewPrefab(viewName) ?? Templates.Load(viewName));
        if (view == null)
        {
            return null;
        }
        return Present(view, viewName, transitionType, null, initData, LayerQueueType.Normal, faderAlpha, tapFaderToClose, null);
    }
}

/// <summary>Short messages that leave the screen below usable.</summary>
public class BroadcastLayerView : BaseLayerView
{
    public override BaseUIView Show(string viewName, ViewTransitionType transitionType, object initData, LayerQueueType queueType, float faderAlpha,
        bool tapFaderToClose = false, System.Action<BaseUIView> onHidden = null) =>
        LetThrough(base.Show(viewName, transitionType, initData, queueType, faderAlpha, tapFaderToClose), faderAlpha);

    public override BaseUIView Show(string viewName, ITransitionData transitionData, object initData, LayerQueueType queueType, float faderAlpha,
        bool tapFaderToClose = false) =>
        LetThrough(base.Show(viewName, transitionData, initData, queueType, faderAlpha, tapFaderToClose), faderAlpha);

    private BaseUIView LetThrough(BaseUIView view, float faderAlpha)
    {
        // With faderAlpha 0 this switches off both the shade and the hit area, where fader.Show
        // would turn the hit area on.
        fader.SetActive(faderAlpha > 0);
        fader.raycastTarget = false;
        return view;
    }
}
