/*
 * Opens the player watching view when KeyCheater runs Execute.
 */
using UIManagement;

namespace Mobu;

public class AdminLiveViewCheater : KeyCheater
{
    protected override void Execute() => UIManager.Open(UINames.Dialog.AdminLiveView);
}
