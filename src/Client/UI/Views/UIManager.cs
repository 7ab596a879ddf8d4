using System;
using MobuCore.Singleton;

namespace UIManagement;

/// <summary>Opens every view by its name and knows what is open.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.LoadedFromResources, true, "UIManager")]
public partial class UIManager : VessaSingleton<UIManager>
{
    public static void Show(string viewName, LayerType layerType = LayerType.Popup, ViewTransitionType transitionType = ViewTransitionType.Active,
        Action<BaseUIView> onShownCompleted = null, object initData = null, LayerQueueType queueType = LayerQueueType.Normal, string BGName = "",
        float faderAlpha = .8f, bool tapFaderToClose = false, Action<BaseUIView> onHidden = null) => throw new NotImplementedException();

    public static void ShowPanel(string viewName, object initData = null, Action<BaseUIView> onHidden = null, Action<BaseUIView> onShown = null) =>
        throw new NotImplementedException();

    public static string GetTopViewName(LayerType layer) => throw new NotImplementedException();

    public static BaseUIView GetCurrentView() => throw new NotImplementedException();

    public static BaseUIView ShowMessagePopup(string title, string message, bool closable = true, Action onCallback = null, bool stackPopup = true) =>
        throw new NotImplementedException();

    public static BaseUIView ShowMessagePopup(string title, string message, string confirmText, bool closable = false, Action onCallback = null, bool stackPopup = true) =>
        throw new NotImplementedException();

    public static BaseUIView ShowConfirmPopup(string title, string message, bool closable, Action<bool> onCallback, bool stackPopup = true) =>
        throw new NotImplementedException();

    public static BaseUIView ShowConfirmPopup(string title, string message, bool closable, string confirmText, Action<bool> onCallback, bool stackPopup = true) =>
        throw new NotImplementedException();

    public static BaseUIView ShowConfirmPopup(string title, string message, bool closable, string confirmText, string cancelText, Action<bool> onCallback, bool stackPopup = true) =>
        throw new NotImplementedException();

    public static BaseUIView ShowLoading(string tag, float timeOutDuration = -1, Action onCompleteAction = null) => throw new NotImplementedException();

    public static void HideLoading(string tag) => throw new NotImplementedException();
}
