using System;

namespace Mobu;

/// <summary>The file with which the makers steer clients that are out in the world.</summary>
public sealed class RemoteConfigData : ResponseData
{
    /// <summary>Replaces members of the built-in environment.</summary>
    public Env env;
    public MaintenanceData qj;
    public VersionData android;
    public VersionData ios;
    public VersionData linux;
    public VersionData osx;
    public VersionData windows;

    public VersionData GetCurrentVersionData() =>
        OperatingSystem.IsMacOS() ? osx
        : OperatingSystem.IsWindows() ? windows
        : OperatingSystem.IsLinux() ? linux
        : null;
}

/// <summary>A time in which nobody can play, in Unix seconds.</summary>
public sealed class MaintenanceData
{
    /// <summary>A developer plays on all the same.</summary>
    public static bool passed;

    public long from;
    public long to;
    public string message;

    public bool isInMaintenance
    {
        get
        {
            var now = Engine.Time.UtcNow;
            return !passed && DateTimeExtension.FromUnixTimeS(from) <= now && now <= DateTimeExtension.FromUnixTimeS(to);
        }
    }
}

/// <summary>Build numbers: of the newest client, and of the oldest that may still play.</summary>
public sealed class VersionData
{
    public int cver;
    public int rver;
}
