using UIManagement;

namespace Mobu;

/// <summary>For developers: gives the player all that there is.</summary>
public class CommandPopup : BaseUIView
{
    public void OnUnlockAllItemsClicked() => Unlock(FluxActions.UnlockAllItemsForTest(), I2L.notice);

    public void OnUnlockAllNodesClicked() => Unlock(FluxActions.UnlockAllNodesForTest(), I2L.success);

    /// <summary>Much of what the client knows of the player is only asked at the start, so the game ends.</summary>
    private static void Unlock(FluxAction cheat, string title) =>
        AwaitedRequest.Send(cheat, () => UIManager.ShowMessagePopup(title, I2L.notice_restart_to_apply, false, Main.Quit));
}
