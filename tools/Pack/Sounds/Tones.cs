using System;

namespace Mobu.Pack.Sounds;

/// <summary>The instruments: wooden bars, a felt piano, breath, a soft bass, and paper.</summary>
internal static class Tones
{
    /// <summary>The pitch of a note such as "c4" or "bb3".</summary>
    public static double Pitch(string note)
    {
        var step = "c d ef g a b".IndexOf(note[0]) + (note.Length > 2 ? note[1] == 'b' ? -1 : 1 : 0);
        return 440 * Math.Pow(2, (step - 9) / 12.0 + (note[^1] - '4'));
    }

    /// <summary>A small bar of wood and metal, plucked by a thumb.</summary>
    public static float[] Pluck(double pitch)
    {
        var decay = .9 * Math.Pow(330 / pitch, .6);
        var tone = new float[Samples(decay * 6)];
        AddPartial(tone, pitch, 1, decay);
        AddPartial(tone, pitch * 2, .12, decay * .4);
        AddPartial(tone, pitch * 5.4, .12, .05);
        return Soften(tone, .003);
    }

    /// <summary>A piano whose hammers wear thick felt.</summary>
    public static float[] Felt(double pitch)
    {
        var decay = 1.1 * Math.Pow(330 / pitch, .5);
        var tone = new float[Samples(decay * 5)];
        for (var n = 1; n <= 8 && pitch * n < 5000; n++)
        {
            var stretched = pitch * n * Math.Sqrt(1 + .0004 * n * n);
            AddPartial(tone, stretched, .75 / Math.Pow(n, 1.6), decay / Math.Pow(n, .8));
            AddPartial(tone, stretched * 1.0007, .25 / Math.Pow(n, 1.6), decay * 1.6 / Math.Pow(n, .8));
        }
        return Soften(tone, .009);
    }

    /// <summary>A held tone that swells and goes, like breath.</summary>
    public static float[] Breath(double pitch, double seconds)
    {
        var tone = new float[Samples(seconds + 2)];
        for (var n = 1; n <= 4; n++)
        {
            AddPartial(tone, pitch * n * .999, .65 / Math.Pow(n, 2.4), double.PositiveInfinity);
            AddPartial(tone, pitch * n * 1.0015, .35 / Math.Pow(n, 2.4), double.PositiveInfinity);
        }
        for (var i = 0; i < tone.Length; i++)
        {
            var time = (double)i / Recording.Rate;
            tone[i] *= (float)(Smooth(time / 1.6) * Smooth((seconds + 2 - time) / 2.4));
        }
        return tone;
    }

    public static float[] Bass(double pitch, double seconds)
    {
        var tone = new float[Samples(seconds + .3)];
        AddPartial(tone, pitch, 1, 1.6);
        AddPartial(tone, pitch * 2, .22, .7);
        AddPartial(tone, pitch * 3, .05, .3);
        for (var i = 0; i < tone.Length; i++)
        {
            tone[i] *= (float)Smooth((seconds + .3 - (double)i / Recording.Rate) / .3);
        }
        return Soften(tone, .015);
    }

    /// <summary>Paper that is touched, brushed or folded.</summary>
    /// <param name="low">The band that is heard, from here</param>
    /// <param name="high">to here.</param>
    public static float[] Paper(Random random, double low, double high, double attack, double decay)
    {
        var tone = new float[Samples(attack + decay * 7)];
        var (dull, duller, hum) = (0.0, 0.0, 0.0);
        var (top, bottom) = (Follow(high), Follow(low));
        for (var i = 0; i < tone.Length; i++)
        {
            dull += top * (random.NextDouble() * 2 - 1 - dull);
            duller += top * (dull - duller);
            hum += bottom * (duller - hum);
            var time = (double)i / Recording.Rate;
            tone[i] = (float)((duller - hum) * Smooth(time / attack) * Math.Exp(-Math.Max(0, time - attack) / decay));
        }
        return tone;

        static double Follow(double pitch) => 1 - Math.Exp(-2 * Math.PI * pitch / Recording.Rate);
    }

    /// <summary>A knock on something small.</summary>
    public static float[] Knock(double pitch, double decay)
    {
        var tone = new float[Samples(decay * 7)];
        AddPartial(tone, pitch, 1, decay);
        return Soften(tone, .002);
    }

    private static int Samples(double seconds) => (int)(seconds * Recording.Rate);

    private static double Smooth(double part) => part <= 0 ? 0 : part >= 1 ? 1 : part * part * (3 - 2 * part);

    private static void AddPartial(float[] tone, double pitch, double loudness, double decay)
    {
        // A point on a circle that shrinks: far cheaper than a sine for each sample.
        var (turn, shrink) = (2 * Math.PI * pitch / Recording.Rate, Math.Exp(-1 / (decay * Recording.Rate)));
        var (cos, sin) = (Math.Cos(turn) * shrink, Math.Sin(turn) * shrink);
        var (x, y) = (loudness, 0.0);
        for (var i = 0; i < tone.Length; i++)
        {
            tone[i] += (float)y;
            (x, y) = (x * cos - y * sin, x * sin + y * cos);
        }
    }

    private static float[] Soften(float[] tone, double attack)
    {
        // The end of a tone must not click either.
        var fade = Math.Min(tone.Length, Samples(.05));
        for (var i = 0; i < Math.Min(tone.Length, Samples(attack)); i++)
        {
            tone[i] *= (float)Smooth(i / (attack * Recording.Rate));
        }
        for (var i = 0; i < fade; i++)
        {
            tone[^(i + 1)] *= (float)i / fade;
        }
        return tone;
    }
}
