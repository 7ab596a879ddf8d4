/*
 * Keeps the settings in one Data object and offers them as static properties. Getters read the
 * object's fields directly; setters go through Set, which stores the value and then reports the
 * change under the property's name. A new setting needs a field, whose initial value is the
 * default, and a property that follows this pattern.
 */
using System;
using System.Runtime.CompilerServices;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>What the player has chosen on this machine.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false, destroyAtScenes: SceneNames.Splash)]
public sealed class UserSettings : BaseUserData<UserSettings, UserSettings.Data>
{
    public class Data
    {
        /// <summary>Cards are played as on a touch screen.</summary>
        public bool mobileInput = OperatingSystem.IsAndroid() || OperatingSystem.IsIOS();

        /// <summary>Number keys pick cards.</summary>
        public bool quickSelectKeys;

        // From 0 to 1.
        public float musicVolume = .5f;
        public float sfxVolume = .5f;
        public bool showOpponentSticker = true;

        /// <summary>Loads all creatures, however many there are.</summary>
        public bool unlimitedMobus;
    }

    public static bool MobileInput
    {
        get => instance.data.mobileInput;
        set => Set(ref instance.data.mobileInput, value);
    }

    public static bool QuickSelectKeys
    {
        get => instance.data.quickSelectKeys;
        set => Set(ref instance.data.quickSelectKeys, value);
    }

    /// <summary>
    /// The value is stored as it comes, without clamping, so callers keep it from 0 to 1.
    /// </summary>
    public static float MusicVolume
    {
        get => instance.data.musicVolume;
        set => Set(ref instance.data.musicVolume, value);
    }

    public static float SfxVolume
    {
        get => instance.data.sfxVolume;
        set => Set(ref instance.data.sfxVolume, value);
    }

    public static bool ShowOpponentSticker
    {
        get => instance.data.showOpponentSticker;
        set => Set(ref instance.data.showOpponentSticker, value);
    }

    public static bool UnlimitedMobus
    {
        get => instance.data.unlimitedMobus;
        set => Set(ref instance.data.unlimitedMobus, value);
    }

    /// <summary>There are more creatures than are loaded by default.</summary>
    public static bool ShouldConfigUnlimitedMobus =>
        HttpConstants.Current.common is { unlimitedMobus: true } common && common.mobuMaxLoad < GameServerAPI.MobusData.Range.total;

    /// <summary>
    /// The stored choice counts only while the configuration allows it and the limit is exceeded:
    /// with mobuMaxLoad at 100, a total of 100 gives false and 101 gives true. The choice itself
    /// stays stored.
    /// </summary>
    public static bool WillUnlimitedMobus => UnlimitedMobus && ShouldConfigUnlimitedMobus;

    public override string SaveTag() => "user_settings.json";

    /// <summary>
    /// Callers leave out the name, so the compiler fills in the property's: MusicVolume, not
    /// musicVolume. Renaming a property therefore changes what Changed receives.
    /// </summary>
    private static void Set<TValue>(ref TValue setting, TValue value, [CallerMemberName] string name = null)
    {
        // Stored before the report, so that Changed finds the new value in data. An equal value is
        // reported too.
        setting = value;
        instance.Changed(name);
    }
}
