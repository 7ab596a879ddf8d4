/*
 * Holds the start while the remote configuration reports maintenance. Each round shows the notice,
 * waits, fetches the configuration anew and looks again. The loop ends when the report is gone or
 * a BypassMaintenanceScreen signal sets _bypass.
 */
using System;
using System.Collections;
using Core;
using Engine;

namespace Mobu;

/// <summary>Holds the start behind a notice for as long as the servers rest.</summary>
public class CheckMaintenanceJob : CoroutineJob
{
    private MaintenancePopup _maintenancePopup;
    private bool _bypass;

    public override float Weight => 0;

    public void ShowMaintenancePopup(long from, long to, string message)
    {
        if (_maintenancePopup.IsMissing())
        {
            _maintenancePopup = Templates.Create("Prefabs/MaintenancePopup").Get<MaintenancePopup>();
        }
        _maintenancePopup.Show(from, to, message, null);
    }

    protected override IEnumerator ExecuteCoroutine()
    {
        SignalHub.BindOnce<BypassMaintenanceScreen>(OnBypass);
        while (!_bypass && GameServerAPI.RemoteConfigData?.qj is { isInMaintenance: true } maintenance)
        {
            ShowMaintenancePopup(maintenance.from, maintenance.to, maintenance.message);
            var left = maintenance.to - Time.UtcNow.ToUnixTimeS();
            // Looks again at the announced end, but no later than the interval: with an interval
            // of 300, 1000 s left wait 300 and 40 s left wait 40. An end already past counts as 0.
            var next = Time.RealNow + Math.Clamp(left, 0, HttpConstants.Current.common.loadConfigInterval);
            yield return new WaitUntil(() => _bypass || Time.RealNow >= next);
            if (!_bypass)
            {
                // Not required, so a failed fetch asks the player nothing and the loop goes by the
                // data at hand.
                yield return new FetchRemoteConfigJob().StartAndWait();
            }
        }
        Hide();
    }

    private void OnBypass(BypassMaintenanceScreen signal)
    {
        // Hides at once, because the coroutine may be in the middle of a fetch and gets to its own
        // Hide only later.
        _bypass = true;
        Hide();
    }

    private void Hide() => _maintenancePopup.OrNull()?.Hide();
}
