/*
 * Answers a click with a coming-soon message, then emits a ScreenChangeSignal; it opens no view
 * itself.
 */
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Tournaments are announced, and no more.</summary>
public class ButtonTournament : Component
{
    public void OnClick()
    {
        UIManager.ShowMessagePopup(I2L.notice, I2L.coming_soon);
        SignalHub.Emit(new ScreenChangeSignal("queue_tournament", "lobby_arena"));
    }
}
