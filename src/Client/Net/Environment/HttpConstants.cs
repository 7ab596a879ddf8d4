using Core;
using Engine;

namespace Mobu;

/// <summary>The environments that the client knows and the one in force.</summary>
public static class HttpConstants
{
    public static readonly Env DevEnv = EnvPresets.Dev();
    public static readonly Env TestEnv = EnvPresets.Test();
    public static readonly Env ProductionEnv = EnvPresets.Production();
    public static readonly Env ProductionTestEnv = EnvPresets.ProductionTest();
    public static readonly string[] RemoteConfigUrls =
    [
        ServiceSettings.Current["content.legacy"] + "/tovren/config",
        ServiceSettings.Current["content.production"] + "/config",
        ServiceSettings.Current["content.staging"] + "/config",
        ServiceSettings.Current["content.development"] + "/config",
    ];
    public static readonly Env StoreAndroidEnv = EnvPresets.Store("production-android-store", "GooglePlay");
    public static readonly Env StoreIOSEnv = EnvPresets.StoreIOS();

    private static Env currentEnv;

    /// <summary>A part of the configuration file's name with which someone tries out a configuration of their own.</summary>
    public static string ProfileTag
    {
        get => Preferences.GetText(nameof(ProfileTag)).Trim();
        set => Preferences.SetText(nameof(ProfileTag), value.Trim());
    }

    /// <summary>Moves on when a folder has no configuration.</summary>
    public static int RemoteConfigUrlIndex { get; set; }

    public static Env Current
    {
        get => currentEnv ??= StoreAndroidEnv;
        set => currentEnv = value;
    }

    public static Env Builtin => StoreAndroidEnv;

    public static Env CloneBuiltin() => Json.Copy(Builtin);

    /// <summary>Where the remote configuration is looked for next.</summary>
    public static string GetRemoteConfigUrl() =>
        $"{RemoteConfigUrls[RemoteConfigUrlIndex % RemoteConfigUrls.Length]}/{Current.profile}{ProfileTag}.json".NoCache();
}
