using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Numerics;

namespace Mobu.Pack.Creatures;

/// <summary>One value of one bone over time.</summary>
public sealed class MotionCurve
{
    private readonly List<(float Time, float Value, char Ease)> keys = [];

    public float LastTime => keys[^1].Time;

    public void Add(string key)
    {
        string[] pair = key.Split(':');
        char ease = pair[1][^1];
        string value = char.IsDigit(ease) ? pair[1] : pair[1][..^1];
        float time = float.Parse(pair[0], CultureInfo.InvariantCulture);
        if (keys.Count > 0 && time < LastTime)
        {
            throw new InvalidDataException($"{key} comes too late");
        }
        keys.Add((time, float.Parse(value, CultureInfo.InvariantCulture), ease));
    }

    public float At(float time)
    {
        int next = keys.FindIndex(key => key.Time > time);
        if (next == 0)
        {
            return keys[0].Value;
        }
        if (next < 0)
        {
            return keys[^1].Value;
        }
        var (from, to) = (keys[next - 1], keys[next]);
        float part = (time - from.Time) / (to.Time - from.Time);
        return from.Value + (to.Value - from.Value) * Eased(part, to.Ease);
    }

    private static float Eased(float t, char ease)
    {
        float rest = 1 - t;
        return ease switch
        {
            '!' => t * t * t,
            '~' => 1 - rest * rest * rest,
            '^' => 1 - rest * rest * (rest * 2.7f - 1.7f),
            '-' => t,
            _ => t * t * (3 - 2 * t),
        };
    }
}

/// <summary>
/// An animation as it is written down. A file holds several, each with a first line of name and seconds, then "loop" for
/// one that repeats and "for" with a body that has this animation for itself. The lines below it tell
/// <list type="bullet">
/// <item>bone channel time:value time:value ...: the channels are x, y, turn (forwards, as creatures look to the left), sx,
/// sy, squash, which makes a bone lower and wider, and spin, a turn around the middle of the creature. A sign behind the value tells how it gets there: ! hits, ~ settles, ^ overshoots, - is even, none is soft;</item>
/// <item>eyes face time:name ... and mouth face time:name ...: their look from then on. Open eyes and a closed mouth are the creature's own;</item>
/// <item>tail front from to: the part is drawn in front of the body meanwhile.</item>
/// </list>
/// Ears, tails, backs and soft horns need no lines: they follow late by themselves.
/// </summary>
public sealed class Motion
{
    private static readonly string[] Channels = ["x", "y", "turn", "sx", "sy", "squash", "spin"];

    /// <summary>How high above the feet a creature has its middle.</summary>
    private const float Middle = 210;

    /// <summary>How far the outer feet stand from the middle.</summary>
    private const float HalfStance = 105;

    public string Name = "";
    public float Seconds;
    public bool Loops;
    public string? Body;

    private readonly Dictionary<(string Bone, string Channel), MotionCurve> curves = [];
    public readonly List<(string Part, float Time, string Face)> Faces = [];
    public readonly List<(string Slot, float From, float To)> Fronts = [];

    /// <summary>
    /// Arms need no lines: they swing as fins do, or else a little as wings do. A hand above its shoulder comes down where
    /// a hanging one goes up, and what is held in front of the body hardly moves.
    /// </summary>
    private static readonly Dictionary<string, (string Fin, float Share)> Arms = new()
    {
        ["arm-near"] = ("fin-near", 1),
        ["arm-far"] = ("fin-far", 1),
        ["raised-near"] = ("fin-near", -1),
        ["raised-far"] = ("fin-far", -0.8f),
        ["held-near"] = ("fin-near", -0.15f),
        ["held-far"] = ("fin-near", -0.15f),
    };

    public IEnumerable<string> Bones => curves.Keys.Select(key => key.Bone).Union(Arms.Keys);

    private float Value(string bone, string channel, float time, float rest = 0)
    {
        if (curves.TryGetValue((bone, channel), out var curve))
        {
            return curve.At(Wrapped(time));
        }
        if (channel != "turn" || !Arms.TryGetValue(bone, out var arm))
        {
            return rest;
        }
        return arm.Share * (curves.TryGetValue((arm.Fin, channel), out curve) || curves.TryGetValue(("fin-near", channel), out curve)
            ? curve.At(Wrapped(time)) : Value("wing", channel, time) * 0.5f);
    }

    private float Wrapped(float time) => Loops ? (time % Seconds + Seconds) % Seconds : time;

    public float Turn(string bone, float time) => Value(bone, "turn", time) + Value(bone, "spin", time);

    /// <summary>Where the whole creature is, whatever it does there. Its shadow stays below.</summary>
    public Vector2 Travel(float time) => new(Value("body", "x", time), Value("body", "y", time));

    public Vector2 Move(string bone, float time)
    {
        var move = new Vector2(Value(bone, "x", time), Value(bone, "y", time));
        var (sin, cos) = MathF.SinCos(Value(bone, "spin", time) * MathF.PI / 180);
        move += Middle * new Vector2(sin, 1 - cos);
        // A body that leans stands on the outer foot instead of pushing it into the ground.
        if (bone == "body")
        {
            move.Y += HalfStance * Math.Abs(MathF.Sin(Value(bone, "turn", time) * MathF.PI / 180));
        }
        return move;
    }

    public Vector2 Scale(string bone, float time)
    {
        float squash = Value(bone, "squash", time);
        return new(Value(bone, "sx", time, 1) * (1 + squash), Value(bone, "sy", time, 1) * (1 - squash));
    }

    public static List<Motion> Read(string file)
    {
        var motions = new List<Motion>();
        foreach (var (number, line) in File.ReadLines(file).Index())
        {
            string[] words = line.Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0)
            {
                continue;
            }
            try
            {
                if (char.IsWhiteSpace(line[0]))
                {
                    motions[^1].Add(words);
                }
                else
                {
                    motions.Add(Start(words));
                }
            }
            catch (Exception e)
            {
                throw new InvalidDataException($"{file}({number + 1}): {e.Message}", e);
            }
        }
        return motions;
    }

    private static Motion Start(string[] words) => new()
    {
        Name = words[0],
        Seconds = float.Parse(words[1], CultureInfo.InvariantCulture),
        Loops = words.Contains("loop"),
        Body = words.Contains("for") ? words[^1] : null,
    };

    private void Add(string[] words)
    {
        string bone = words[0], channel = words[1];
        switch (channel)
        {
            case "face":
                Faces.AddRange(words.Skip(2).Select(word => word.Split(':'))
                    .Select(pair => (bone, float.Parse(pair[0], CultureInfo.InvariantCulture), pair[1])));
                break;
            case "front":
                Fronts.Add((bone, float.Parse(words[2], CultureInfo.InvariantCulture), float.Parse(words[3], CultureInfo.InvariantCulture)));
                break;
            default:
                if (!Channels.Contains(channel))
                {
                    throw new InvalidDataException($"{channel} is no channel");
                }
                var curve = new MotionCurve();
                foreach (string key in words.Skip(2))
                {
                    curve.Add(key);
                }
                if (curve.LastTime > Seconds + 0.001f)
                {
                    throw new InvalidDataException($"{bone} {channel} goes on after the end");
                }
                curves.Add((bone, channel), curve);
                break;
        }
    }
}
