/*
 * Watches the network flag each frame and tells the one registered tracker when the state it was
 * last told changes. A loss has to outlast a countdown first, while a return is passed on at once.
 * A server message about a duplicated connection reaches the tracker by a separate way, through
 * the event of WebSocketConnector. Views register and deregister through the extension methods at
 * the end.
 */
using Engine;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>Shows when the link to the battle is gone for longer than a moment, and stops the game when another device takes over.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false, destroyAtScenes: SceneNames.Splash)]
public sealed class NetworkStatusHelper : VessaSingleton<NetworkStatusHelper>
{
    /// <summary>Seconds before a loss is shown.</summary>
    private const float DELAYTIME = 3;

    private float _delay = DELAYTIME;
    /// <summary>
    /// The state last reported, not the present one; during the countdown the two differ.
    /// </summary>
    private bool _rencetNetworkAvailable = true;
    private NetworkStatusTracker _tracker;

    public void RegisterNetworkTracker(NetworkStatusTracker tracker) => _tracker = tracker;

    /// <summary>A view that closes leaves the tracker of the next one alone.</summary>
    public void DeregisterNetworkTracker(NetworkStatusTracker tracker)
    {
        if (_tracker == tracker)
        {
            _tracker = null;
        }
    }

    protected override void Enabled() => WebSocketConnector.jsonResponseEvent += OnJsonResponse;

    protected override void Disabled() => WebSocketConnector.jsonResponseEvent -= OnJsonResponse;

    protected override void Update()
    {
        var available = GlobalFlags.NetworkAvailable;
        if (available == _rencetNetworkAvailable)
        {
            return;
        }
        if (!available)
        {
            // Unscaled time keeps the countdown independent of the speed of the game. With lost
            // frames of half a second, the sixth brings 3 to 0 and the tracker is activated.
            _delay -= Time.UnscaledDelta;
        }
        if (available || _delay <= 0)
        {
            _rencetNetworkAvailable = available;
            _delay = DELAYTIME;
            _tracker.OrNull()?.Active(!available);
        }
    }

    private void OnJsonResponse(IResponseJson response)
    {
        if (response.messageType == (int)ResponseMessageType.connection_duplicated)
        {
            _tracker.OrNull()?.DuplicateConnectionDetected();
        }
    }
}

public static class NetworkStatusHelperExtension
{
    public static void RegisterNetworkTracker(this NetworkStatusTracker listener)
    {
        // The instance getter makes a missing manager, which must not happen while the program
        // shuts down.
        if (!Main.quitting)
        {
            NetworkStatusHelper.instance.RegisterNetworkTracker(listener);
        }
    }

    public static void DeregisterNetworkTracker(this NetworkStatusTracker listener)
    {
        if (!Main.quitting)
        {
            NetworkStatusHelper.UnsafeInstance?.DeregisterNetworkTracker(listener);
        }
    }
}
