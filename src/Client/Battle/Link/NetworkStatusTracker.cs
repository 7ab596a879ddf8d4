using Engine;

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
        PushRelayService.TellOfOtherDevice();
    }

    protected override void Enabled() => this.RegisterNetworkTracker();

    protected override void Disabled() => this.DeregisterNetworkTracker();
}
