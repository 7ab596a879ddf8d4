using System.Collections.Generic;

namespace Mobu;

// What they tell through the signal hub. A signal without fields says all by its name.

public class AppOpenSignal;

public class StartDownloadAssetSignal;

public class EndDownloadAssetSignal;

public class EndLoadingSignal;

public class UserLoginSignal
{
    public string userId;
    public string kavriAddress;
    public string language;
    public string quality;
    public string avatar;
    public string border;
}

public class ATTReponseSignal;

public class BypassMaintenanceScreen;

public class EventTrackingSignal
{
    public string eventName;
}

public class InstallAttributionSignal
{
    public Dictionary<string, string> data;
}
