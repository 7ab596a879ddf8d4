/*
 * Composes a looping piece of 48 bars from written chords and tunes. Record lays out six sections
 * of eight bars: Accompany plays the chords of each, and Sing puts a tune over all but the first.
 * Both add tones to one Recording and draw small differences in time and loudness from one Random,
 * so the order of the calls shapes the result.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Mobu.Pack.Sounds;

/// <summary>The music of the home screen: quiet enough for hours. It comes and goes, and takes a breath before it begins again.</summary>
internal static class HomeMusic
{
    /// <summary>
    /// In seconds, at 74 beats a minute: about .81, which makes a bar about 3.24 and the whole
    /// piece about 156.
    /// </summary>
    private const double Beat = 60 / 74.0;
    private const double Bar = 4 * Beat;

    // Bass note, then the tones above it; a bar each.
    private static readonly string[] walk =
    [
        "f3 c4 e4 a4", "e3 c4 g4 c5", "d3 c4 f4 a4", "bb2 d4 f4 a4",
        "f3 c4 e4 a4", "a3 c4 e4 g4", "bb2 d4 f4 a4", "c3 d4 f4 g4",
    ];

    private static readonly string[] hill =
    [
        "d3 c4 f4 a4", "g3 bb3 d4 f4", "c3 bb3 d4 e4", "f3 a3 c4 e4",
        "bb2 a3 d4 f4", "a2 g3 c4 e4", "g2 bb3 d4 f4", "c3 bb3 d4 g4",
    ];

    private static readonly string[] rest =
    [
        "bb2 f3 a3 d4", "a2 e3 g3 c4", "g2 f3 bb3 d4", "f2 e3 a3 c4",
        "bb2 f3 a3 d4", "a2 e3 g3 c4", "g2 f3 a3 bb3", "c3 f3 bb3 d4",
    ];

    // A note and its beats.
    private const string WalkTune = """
        c5 1.5 a4 .5 g4 1 a4 1    g4 2 - 1 e4 .5 g4 .5     a4 1.5 f4 .5 e4 1 f4 1    d4 3 - 1
        c5 1.5 a4 .5 g4 1 c5 1    e5 2 - 1 d5 .5 c5 .5     d5 1.5 c5 .5 a4 1 f4 1    g4 3 - 1
        """;

    /// <summary>
    /// Like the other tunes it must fill 32 beats, eight bars of four, to end with its section.
    /// Spacing and line breaks only help the eye.
    /// </summary>
    private const string WalkTuneAgain = """
        c5 1 d5 .5 c5 .5 a4 2     g4 1.5 a4 .5 c5 1 g4 1   a4 1 c5 .5 a4 .5 f4 2     d4 1 f4 1 a4 2
        c5 1 d5 .5 e5 .5 c5 2     e5 1.5 d5 .5 c5 1 g4 1   a4 1.5 g4 .5 f4 1 d4 1    f4 1 g4 3
        """;

    private const string HillTune = """
        f5 1 e5 .5 d5 .5 a4 2     bb4 1 a4 .5 g4 .5 d5 2   e5 1 d5 .5 c5 .5 g4 2     a4 3 - 1
        d5 1 c5 .5 bb4 .5 f4 1 a4 1   c5 2 e4 1 g4 1       bb4 1.5 a4 .5 g4 1 f4 1   g4 2 - 2
        """;

    private const string RestTune = """
        - 2 a5 2     - 1 g5 1 e5 2     - 2 d5 2     - 1 c5 1 a4 2
        - 2 f5 1 a5 1     - 2 g5 2     - 1 d5 1 f5 2     - 4
        """;

    public static Recording Record()
    {
        // The fixed seed gives the same performance at each run. Another call in between shifts
        // all draws after it.
        var random = new Random(7);
        var music = new Recording(48 * Bar, loops: true);
        Accompany(music, random, 0, walk, plucks: .6, brush: false);
        Accompany(music, random, 8, walk, plucks: .8, brush: false);
        Accompany(music, random, 16, hill, plucks: .9, brush: true);
        Accompany(music, random, 24, walk, plucks: .9, brush: true);
        // With plucks at 0 no draw is ever below it, so the broken chords fall silent here.
        Accompany(music, random, 32, rest, plucks: 0, brush: false);
        Accompany(music, random, 40, hill, plucks: .7, brush: true);
        Sing(music, random, 8, WalkTune, Tones.Felt, .42, -.1);
        Sing(music, random, 16, HillTune, Tones.Felt, .42, -.1);
        Sing(music, random, 24, WalkTuneAgain, Tones.Felt, .4, -.1);
        // A faint second voice at twice the pitch, on the other side. It draws its own delays, so
        // the two don't strike as one.
        Sing(music, random, 24, WalkTuneAgain, pitch => Tones.Pluck(pitch * 2), .07, .35);
        Sing(music, random, 32, RestTune, Tones.Pluck, .26, .25);
        Sing(music, random, 40, HillTune, Tones.Felt, .36, -.1);
        // Comes last, since a tone added later would have no echo.
        music.AddRoom(.3, 2.2);
        return music;
    }

    /// <param name="plucks">How many of the broken chords' notes are played.</param>
    private static void Accompany(Recording music, Random random, int firstBar, string[] bars, double plucks, bool brush)
    {
        for (var i = 0; i < bars.Length; i++)
        {
            var start = (firstBar + i) * Bar;
            var notes = bars[i].Split(' ').Select(Tones.Pitch).ToArray();
            // Loose delays a tone by up to 18 ms and never brings it forward.
            music.Add(start + Loose(random), Tones.Bass(notes[0], 2.6 * Beat), .24);
            // Only sections at .8 and .9 get this second bass note, on the fourth beat.
            if (plucks > .7)
            {
                music.Add(start + 3 * Beat + Loose(random), Tones.Bass(notes[0], .9 * Beat), .12);
            }
            for (var n = 1; n < notes.Length; n++)
            {
                // Begins half a second before the bar. In bar 0 that is a negative time, which the
                // looping Recording wraps around to its end. The three tones sit at -.6, 0 and .6
                // from left to right.
                music.Add(start - .5, Tones.Breath(notes[n], Bar), .055, (n - 2) * .6);
            }
            // Indexes into notes for the eight eighths. 0 is the bass and 3 the highest used, so
            // each bar needs four notes.
            int[] order = [1, 2, 3, 2, 1, 3, 2, 3];
            for (var eighth = 0; eighth < order.Length; eighth++)
            {
                if (random.NextDouble() < plucks)
                {
                    var accent = eighth % 4 == 0 ? .24 : .17;
                    // The first and third beats are stronger: .24 varies between about .19 and
                    // .29. The place moves through .3, .1 and -.1.
                    music.Add(start + eighth * Beat / 2 + Loose(random), Tones.Pluck(notes[order[eighth]]), accent * (.8 + .4 * random.NextDouble()), .3 - .2 * (eighth % 3));
                }
            }
            if (brush)
            {
                // The brush falls on the second and fourth beats.
                music.Add(start + Beat + Loose(random), Tones.Paper(random, 1500, 6000, .03, .05), .2, -.3);
                music.Add(start + 3 * Beat + Loose(random), Tones.Paper(random, 1500, 6000, .04, .07), .25, -.3);
            }
        }
    }

    private static void Sing(Recording music, Random random, int firstBar, string tune, Func<double, float[]> instrument, double loudness, double pan)
    {
        var at = firstBar * Bar;
        foreach (var (note, beats) in Notes(tune))
        {
            if (note != "-")
            {
                music.Add(at + Loose(random), instrument(Tones.Pitch(note)), loudness * (.85 + .3 * random.NextDouble()), pan);
            }
            // Moves on by the written length, for rests too, and leaves out the random delay, so
            // that delays don't add up.
            at += beats * Beat;
        }
    }

    /// <summary>
    /// Reads words in pairs: "a4 .5 - 1" gives a4 for half a beat, then a rest of one. A note
    /// without its beats throws.
    /// </summary>
    private static IEnumerable<(string Note, double Beats)> Notes(string tune) =>
        tune.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Chunk(2).Select(pair => (pair[0], double.Parse(pair[1], CultureInfo.InvariantCulture)));

    /// <summary>No hand plays like a clock.</summary>
    private static double Loose(Random random) => random.NextDouble() * .018;
}
