using System.Collections.Generic;
using System.Linq;
using Engine;
using MobuCore.Singleton;

namespace Mobu.Vfx;

/// <summary>The sounds of the effects, by their names. Only a few blows and a few signs are heard at once; the others are left out.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode)]
public class BattleSounds : VessaSingleton<BattleSounds>
{
    public const string Group = "battle-sfx";

    /// <summary>One more may start while so many are heard.</summary>
    private const int MaxConcurrent = 2;

    /// <summary>Seconds in which the same sound is heard once: what happens to a whole team isn't three times as loud.</summary>
    private const double Moment = .05;

    private readonly List<AudioPlayer> blows = [];
    private readonly List<AudioPlayer> signs = [];
    private readonly Dictionary<string, double> begun = [];

    /// <summary>Of a skill: how it winds up, flies and lands.</summary>
    public static void PlayBlow(string key) => instance.PlayOneShot(key, instance.blows);

    /// <summary>Of all else that is seen on a fighter, a place or a counter.</summary>
    public static void PlaySign(string key) => instance.PlayOneShot(key, instance.signs);

    /// <summary>Ends the first blow of that name.</summary>
    public static void Stop(string key) => instance.blows.Find(source => source.IsPlaying && source.Clip?.Name == key)?.Stop();

    private void PlayOneShot(string key, List<AudioPlayer> sources)
    {
        if (!Locators.AssetDB.IsLoaded($"{Group}/{key}") || Time.RealNow - begun.GetValueOrDefault(key, double.MinValue) < Moment
            || sources.Count(source => source.IsPlaying) > MaxConcurrent)
        {
            return;
        }
        begun[key] = Time.RealNow;
        var source = sources.Find(idle => !idle.IsPlaying);
        if (source == null)
        {
            sources.Add(source = Owner.Add<AudioPlayer>());
        }
        var take = $"{Group}/{AudioManager.instance.NextTake(Group, key)}";
        (source.Clip, source.Volume) = (Locators.AssetDB.Get<AudioClip>(take), UserSettings.SfxVolume);
        source.Play();
    }
}
