using System;
using System.IO;

namespace Mobu.Pack.Sounds;

/// <summary>
/// Plays the music and the sounds into the files that the game ships. Run it after a change here; it needs the program
/// "oggenc" (Debian's package vorbis-tools). The same notes give the same files.
/// </summary>
public static class SoundPass
{
    public static void Run(string folder)
    {
        HomeMusic.Record().Save(Path.Combine(folder, "music", "home.ogg"), .6, quality: 2);
        Save("click", Click(), .3);
        Save("positive_click", PositiveClick(), .4);
        Save("reward", Reward(), .5);

        void Save(string name, Recording sound, double peak) => sound.Save(Path.Combine(folder, "sfx", name + ".ogg"), peak, quality: 4);
    }

    /// <summary>A fingertip on a paper card.</summary>
    private static Recording Click()
    {
        var random = new Random(3);
        var sound = new Recording(.14, loops: false);
        sound.Add(0, Tones.Paper(random, 900, 3200, .002, .009), 1);
        sound.Add(.028, Tones.Paper(random, 1400, 4200, .002, .006), .35);
        sound.Add(0, Tones.Knock(210, .016), .18);
        return sound;
    }

    /// <summary>News from friends.</summary>
    private static Recording PositiveClick()
    {
        var sound = new Recording(1.1, loops: false);
        sound.Add(0, Tones.Paper(new Random(3), 900, 3200, .002, .009), .4);
        sound.Add(.01, Tones.Pluck(Tones.Pitch("a5")), .5, -.2);
        sound.Add(.1, Tones.Pluck(Tones.Pitch("d6")), .45, .2);
        sound.AddRoom(.25, .9);
        return sound;
    }

    /// <summary>Something was won: up the stairs, and a handful of paper shreds.</summary>
    private static Recording Reward()
    {
        var random = new Random(3);
        var sound = new Recording(2.6, loops: false);
        string[] stairs = ["f4", "a4", "c5", "f5", "a5", "c6"];
        for (var i = 0; i < stairs.Length; i++)
        {
            sound.Add(i * .075, Tones.Pluck(Tones.Pitch(stairs[i])), .3 + .04 * i, -.4 + .16 * i);
        }
        sound.Add(.45, Tones.Felt(Tones.Pitch("f5")), .3);
        sound.Add(.45, Tones.Felt(Tones.Pitch("a4")), .25);
        for (var i = 0; i < 9; i++)
        {
            sound.Add(.45 + random.NextDouble() * .7, Tones.Paper(random, 2500, 7000, .004, .012), .12, random.NextDouble() * 1.6 - .8);
        }
        sound.AddRoom(.35, 1.6);
        return sound;
    }
}
