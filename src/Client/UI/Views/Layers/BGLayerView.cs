/*
 * Keeps the backgrounds that were asked for by name and moves its canvas right below the layer
 * that asked last. ShowBackground either opens a prefab view through the base class or puts
 * defaultBG under the requested name, and HideBackground closes by that name. The layer stays
 * switched on as long as _bgDatas has an entry.
 */
using System.Collections.Generic;
using Engine;

namespace UIManagement;

/// <summary>Holds the backgrounds, just below the layer that asked for one.</summary>
public class BGLayerView : BaseLayerView
{
    private const int RestingOrder = 99;

    private readonly Dictionary<string, BGData> _bgDatas = [];

    /// <summary>The plain sheet.</summary>
    public BaseUIView defaultBG;

    public void ShowBackground(BGData bGData, LayerType requestor)
    {
        // Popup is 2, so its background gets 199, one below the 200 that Init gives the popup
        // layer.
        Get<Canvas>().Order = (int)requestor * 100 - 1;
        _bgDatas[bGData.BGName] = bGData;
        if (bGData.Type == BGType.Prefab)
        {
            Show(bGData.BGName, ViewTransitionType.Active, bGData.BGViewData, LayerQueueType.FreezeLayer, 0);
        }
        else
        {
            ShowDefaultBG(bGData.BGName);
        }
    }

    public void HideBackground(BGData bGData)
    {
        Get<Canvas>().Order = RestingOrder;
        if (_bgDatas.Remove(bGData.BGName))
        {
            Hide(bGData.BGName, ViewTransitionType.Deactivate, 0);
        }
    }

    public override void HideAll(bool isDestroy = false)
    {
        base.HideAll(isDestroy);
        _bgDatas.Clear();
    }

    public override void ReCheckVision(bool recheckCurrentView = false) => Owner.Active = _bgDatas.Count > 0;

    protected override SceneObject GetTemplate(string viewName) => uiResources.GetPrefab(viewName);

    protected override bool CanDestroy(BaseUIView view) => view != defaultBG;

    protected override void Created()
    {
        if (defaultBG != null)
        {
            defaultBG.Owner.Active = false;
        }
    }

    private void ShowDefaultBG(string viewName)
    {
        fader.SetAlpha(0);
        var list = ListOf(viewName);
        if (list.Count == 0)
        {
            // Listed under the requested name, so that Hide finds it by that name later.
            list.Add(defaultBG);
        }
        Present(list[0], viewName, ViewTransitionType.Active, null, null, LayerQueueType.FreezeLayer, 0, false, null);
    }
}
