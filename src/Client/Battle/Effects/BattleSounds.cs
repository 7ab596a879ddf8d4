using System.Collections.Generic;
using System.Linq;
using Engine;
using MobuCore.Singleton;

namespace Mobu.Vfx;

/// <summary>The sounds of the effects, by their names. Only a few are heard at once; the others are left out.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode)]
public class BattleSounds : VessaSingleton<BattleSounds>
{
    public const string Group = "battle-sfx";

    /// <summary>One more may start while so many are heard.</summary>
    private const int MaxConcurrent = 2;

    private readonly List<AudioPlayer> sources = [];

    public static void Play(string key) => instance.PlayOneShot(key);

    /// <summary>Ends the first one of that name.</summary>
    public static void Stop(string key) => instance.sources.Find(source => source.IsPlaying && source.Clip?.Name == key)?.Stop();

    private void PlayOneShot(string key)
    {
        var address = $"{Group}/{key}";
        if (!Locators.AssetDB.IsLoaded(address) || sources.Count(source => source.IsPlaying) > MaxConcurrent)
        {
            return;
        }
        var source = sources.Find(idle => !idle.IsPlaying);
        if (source == null)
        {
            sources.Add(source = Owner.Add<AudioPlayer>());
        }
        (source.Clip, source.Volume) = (Locators.AssetDB.Get<AudioClip>(address), UserSettings.SfxVolume);
        source.Play();
    }
}
