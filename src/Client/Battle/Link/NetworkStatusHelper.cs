/*
 * Polls the network flag once per update and passes changes to the NetworkStatusTracker that
 * registered last. Trackers enter and leave through the extension methods below, as their
 * component is enabled and disabled. A loss is shown only once a countdown has run out, a return
 * at the next update. A message about a duplicated connection takes its own way, over the JSON
 * event to that same tracker.
 */
using System.Collections.Generic;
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
    /// What the trackers were last told. It lags behind the real flag while a loss is still
    /// counting down.
    /// </summary>
    private bool _rencetNetworkAvailable = true;
    private readonly List<NetworkStatusTracker> _trackers = [];

    /// <summary>That of the view which opened last.</summary>
    private NetworkStatusTracker Tracker => _trackers.Count > 0 ? _trackers[^1].OrNull() : null;

    public void RegisterNetworkTracker(NetworkStatusTracker tracker)
    {
        // Removing first keeps a tracker in the list once and moves it to the end. A second entry
        // would outlive its deregistration.
        _trackers.Remove(tracker);
        _trackers.Add(tracker);
        // Update only speaks on a change, so a view that opens during a loss must be told here.
        tracker.Active(!_rencetNetworkAvailable);
    }

    /// <summary>The view below shows from now on how things are.</summary>
    public void DeregisterNetworkTracker(NetworkStatusTracker tracker)
    {
        _trackers.Remove(tracker);
        Tracker?.Active(!_rencetNetworkAvailable);
    }

    /// <summary>
    /// The event is static and would hold on to this object, so Disabled has to take the handler
    /// off again.
    /// </summary>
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
            _delay -= Time.UnscaledDelta;
        }
        // With updates of 0.5 seconds, the sixth one of a loss brings 3 down to 0 and shows the
        // icon.
        if (available || _delay <= 0)
        {
            _rencetNetworkAvailable = available;
            _delay = DELAYTIME;
            Tracker?.Active(!available);
        }
    }

    private void OnJsonResponse(ResponseJson response)
    {
        if (response.messageType == (int)ResponseMessageType.connection_duplicated)
        {
            Tracker?.DuplicateConnectionDetected();
        }
    }
}

public static class NetworkStatusHelperExtension
{
    public static void RegisterNetworkTracker(this NetworkStatusTracker listener)
    {
        if (!Main.quitting)
        {
            NetworkStatusHelper.instance.RegisterNetworkTracker(listener);
        }
    }

    /// <summary>
    /// Uses UnsafeInstance with a null check, since a tracker may be disabled after
    /// DuplicateConnectionDetected has destroyed the singleton.
    /// </summary>
    public static void DeregisterNetworkTracker(this NetworkStatusTracker listener) =>
        NetworkStatusHelper.UnsafeInstance?.DeregisterNetworkTracker(listener);
}
