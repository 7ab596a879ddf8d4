/*
 * Binds handlers to the SignalHub that turn signals of the program into analytics events and user
 * properties. Execute registers one callback with AppServiceManager, which runs SetHooks once the
 * service reports that it is initialized. After that nothing here is called directly: each later
 * event comes from a signal that other code emits.
 */
using System;
using System.Globalization;
using Analytic;
using Core;
using Engine;

namespace Mobu;

/// <summary>Tells the hosted analytics service how the start goes. Its hooks are set once, also when the start repeats.</summary>
public class InitTelemetryJob : Job
{
    private static bool isInitialized;

    protected override void Execute()
    {
        if (isInitialized)
        {
            return;
        }
        // Set before the callback runs, so a start repeated in the meantime doesn't register a
        // second one, which would log each event twice.
        isInitialized = true;
        AppServiceManager.WhenInitialized(() =>
        {
            // An exception from the analytics ends here in the log and doesn't reach the code that
            // runs the callback.
            try
            {
                if (AppServiceManager.IsInitialized)
                {
                    SetHooks();
                }
            }
            catch (Exception e)
            {
                Log.Exception(e);
            }
        });
    }

    private static void SetHooks()
    {
        AppService.LogEvent("loading_start");
        SignalHub.Bind<StartDownloadAssetSignal>(_ => AppService.LogEvent("loading_download_asset_start"));
        SignalHub.Bind<EndDownloadAssetSignal>(_ => AppService.LogEvent("loading_download_asset_end"));
        SignalHub.Bind<UserRegisterSignal>(signal => AppService.LogEvent("user_register", "method", signal.method switch
        {
            FluxActions.Type.LoginBySocial => "social",
            FluxActions.Type.LoginAnonymous => "guest",
            _ => "email",
        }));
        SignalHub.Bind<EventTrackingSignal>(signal => AppService.LogEvent(signal.eventName));
        SignalHub.Bind<ABTestingStartSignal>(signal => AppService.LogEvent("start_tutorial", "scenario", signal.scenarioId));
        SignalHub.Bind<UserLoginSignal>(signal => AppService.SetUserId(signal.userId));
        SignalHub.Bind<TutorialCompleteSignal>(signal =>
        {
            // A skipped tutorial is a parameter of one common event, a completed one is part of
            // the event's name: tutorialId 3 gives complete_tutorial_3.
            if (signal.isSkip)
            {
                AppService.LogEvent("skip_tutorial", "scenario", signal.tutorialId);
            }
            else
            {
                AppService.LogEvent("complete_tutorial_" + signal.tutorialId);
            }
        });
        AppService.SetUserProperty("install_source", HttpConstants.Current.GetInstallSource());
        SignalHub.Bind<EndLoadingSignal>(_ =>
        {
            AppService.LogEvent("loading_end");
            AppService.SetUserProperty("language", Platform.Language);
            // Shifting by 20 bits turns bytes into whole mebibytes: 8589934592 becomes 8192.
            AppService.SetUserProperty("device_memory", (GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20).ToString(CultureInfo.InvariantCulture));
        });
    }
}
