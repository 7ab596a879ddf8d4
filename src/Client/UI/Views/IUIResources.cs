using System;
using Engine;

namespace UIManagement
{
    /// <summary>Where the view manager gets templates and the names of the system's own views from.</summary>
    public interface IUIResources
    {
        SceneObject GetViewPrefab(string viewName);

        SceneObject GetPrefab(string prefabName);

        string GetMessagePopupName();

        string GetBigMessagePopupName();

        string GetConfirmPopupName();

        string GetLoadingViewName();

        string GetBroadcastViewName();

        Type GetTransitionComponentType();
    }

    public static class UISystemViewName
    {
        public const string LoadingCircle = "SystemLoadingCircle";
        public const string Broadcast = "SystemBroadcast";
    }
}

namespace Mobu
{
    using UIManagement;

    /// <summary>Takes all views from the templates, and binds the view manager to the scene that it stands in.</summary>
    public class UIResourcesLoader : Component, IUIResources
    {
        public SceneObject GetViewPrefab(string viewName) => GetPrefab(viewName);

        public SceneObject GetPrefab(string prefabName) => Templates.Load("Prefabs/" + prefabName);

        public string GetMessagePopupName() => UINames.Dialog.CommonMessagePopup;

        public string GetBigMessagePopupName() => UINames.Dialog.BigMessagePopup;

        public string GetConfirmPopupName() => UINames.Dialog.CommonConfirmPopup;

        public string GetLoadingViewName() => UISystemViewName.LoadingCircle;

        public string GetBroadcastViewName() => UISystemViewName.Broadcast;

        public Type GetTransitionComponentType() => typeof(BaseViewTransition);

        protected override void Created() => UIManager.Init(this);
    }
}
