using Engine;
using UIManagement;

namespace Mobu.Sandbox;

/// <summary>How a developer's wishes reach the server of the battle.</summary>
public static class SandboxRequests
{
    /// <summary>The battle shows by itself what has become of it.</summary>
    public static void Send(UpdateBattleState edit) => Scenes.Find<BattleController>().connection.Request(RequestJsons.UpdateBattleState(edit), answer =>
    {
        if (!answer.success)
        {
            UIManager.ShowMessagePopup(I2L.error, answer.error);
        }
    });
}
