using Engine;
using UIManagement;

namespace Mobu;

/// <summary>The sign of a lost connection on a view.</summary>
public sealed class NetworkStatusTracker : Component
{
    /// <summary>Seen while the connection is gone.</summary>
    public SceneObject icon;

    public void Active(bool active) => icon.SafeActive(active);

    /// <summary>Another device plays with this account now, so this one can only quit.</summary>
    public void DuplicateConnectionDetected()
    {
        NetworkStatusHelper.DestroyInstance();
        UIManager.ShowMessagePopup(I2L.notice, $"{I2L.duplicate_login}\n{I2L.exit}", false, Main.Quit);
        Time.Scale = 0;
    }

    protected override void Enabled() => this.RegisterNetworkTracker();

    protected override void Disabled() => this.DeregisterNetworkTracker();
}
