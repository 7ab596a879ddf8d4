using System;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Runs the home scene.</summary>
public partial class HomeController : Component
{
    private const string LogoutTag = "logout";

    /// <summary>Ends the login and goes back to the start.</summary>
    public static void Logout(Action callback = null)
    {
        Core.SignalHub.Emit(new UserLogoutSignal { userId = GameServerAPI.LoginState.userID });
        DataStore.Guard(() => UIManager.ShowLoading(LogoutTag));
        GameServerAPI.instance.Logout(() =>
        {
            DataStore.Guard(() => UIManager.HideLoading(LogoutTag));
            Scenes.Load(SceneNames.Splash);
            callback?.Invoke();
        });
    }
}
