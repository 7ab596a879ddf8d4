namespace Analytic;

/// <summary>The hosted service for statistics and crash reports. Here it is the log, and ready at once.</summary>
public static class AppServiceManager
{
    public static event Action OnInitialized;

    public static bool IsInitialized { get; private set; }

    static AppServiceManager()
    {
        IsInitialized = true;
        OnInitialized?.Invoke();
    }

    public static void WhenInitialized(Action action)
    {
        if (IsInitialized)
        {
            action?.Invoke();
        }
        else
        {
            OnInitialized += action;
        }
    }
}

public static class ATTrackingHelper
{
    /// <summary>Phones ask before a player is followed across programs. A desktop has nothing to ask.</summary>
    public static void ShowIDFAConsent()
    {
    }

    public static int IDFAConsentStatus() => 0;
}
