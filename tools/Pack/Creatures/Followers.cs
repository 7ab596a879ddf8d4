using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using SkiaSharp;

namespace Mobu.Pack.Creatures;

/// <summary>
/// What hangs on a creature follows late: each bone of an ear or a tail is a weight on a spring, shaken by the motion of
/// the bone that carries it. The springs run over the written motion once, while the content is packed.
/// </summary>
public sealed class Followers(SampleBuilder body)
{
    /// <param name="Carrier">The bone of the body that shakes it.</param>
    /// <param name="Direction">Where the part points at rest, in degrees from the right, counter-clockwise.</param>
    /// <param name="Stiffness">How hard it is pulled back; its own beat is the root of this, divided by 6.3, in a second.</param>
    /// <param name="Inertia">Degrees of swing for each unit of the carrier's speed change.</param>
    /// <param name="Furthest">The first bone turns no further than this, the others less.</param>
    private sealed record Chain(string Carrier, float Direction, float Stiffness, float Damping, float Inertia, float Furthest, params string[] Bones)
    {
        /// <summary>Its weight keeps it upright, however the creature leans.</summary>
        public bool Hangs;
    }

    private static readonly Chain[] Chains =
    [
        new("@ear-l", 110, 460, 17, 0.4f, 28, "ear-l", "ear-l-1"),
        new("@ear-r", 70, 400, 16, 0.4f, 28, "ear-r", "ear-r-1"),
        new("@tail", 25, 210, 11, 0.42f, 32, "tail", "tail-1", "tail-2"),
        new("@back", 50, 340, 17, 0.2f, 13, "back", "back-1"),
        new("@horn", 90, 500, 15, 0.25f, 18, "horn", "horn-1"),
        new("@horn", 90, 420, 15, 0.12f, 9, "hat"),
        new("@ear-l", -90, 110, 7, 0.3f, 38, "lamp") { Hangs = true },
    ];

    private const int StepsAFrame = 8;

    private static readonly string[] Carriers = ["head", "torso", "body"];

    /// <summary>The turn of every following bone at each frame of the motion, without what is written for it.</summary>
    public Dictionary<string, float[]> Follow(Motion motion, int frames)
    {
        float step = motion.Seconds / (frames - 1) / StepsAFrame;
        var turns = new Dictionary<string, float[]>();
        foreach (var chain in Chains)
        {
            var angle = new float[chain.Bones.Length];
            var speed = new float[chain.Bones.Length];
            var recorded = chain.Bones.Select(_ => new float[frames]).ToArray();
            void Record(int frame)
            {
                for (int bone = 0; bone < angle.Length; bone++)
                {
                    float furthest = chain.Furthest * Firmness(bone);
                    recorded[bone][frame] = furthest * MathF.Tanh(angle[bone] / furthest);
                }
            }
            // A loop has to come round to where it began, so its springs get some rounds to settle.
            for (int round = motion.Loops ? 4 : 1; round > 0; round--)
            {
                for (int i = 0; i < (frames - 1) * StepsAFrame; i++)
                {
                    if (i % StepsAFrame == 0)
                    {
                        Record(i / StepsAFrame);
                    }
                    Swing(motion, chain, i * step, step, angle, speed);
                }
            }
            Record(frames - 1);
            for (int bone = 0; bone < angle.Length; bone++)
            {
                if (motion.Loops)
                {
                    recorded[bone][^1] = recorded[bone][0];
                }
                turns[chain.Bones[bone]] = recorded[bone];
            }
        }
        return turns;
    }

    private void Swing(Motion motion, Chain chain, float time, float step, float[] angle, float[] speed)
    {
        (Vector2 At, float Turn) before = Carry(motion, chain.Carrier, time - step),
            now = Carry(motion, chain.Carrier, time),
            after = Carry(motion, chain.Carrier, time + step);
        var push = -(after.At - 2 * now.At + before.At) / (step * step);
        float turning = (after.Turn - 2 * now.Turn + before.Turn) / (step * step);
        float direction = now.Turn + chain.Direction;
        for (int bone = 0; bone < angle.Length; bone++)
        {
            float Written(float at) => motion.Turn(chain.Bones[bone], at);
            direction += angle[bone] + Written(time);
            var (sin, cos) = MathF.SinCos(direction * MathF.PI / 180);
            float swing = cos * push.Y - sin * push.X;
            float rest = chain.Hangs ? -now.Turn : 0;
            float force = -chain.Stiffness * Firmness(bone) * (angle[bone] - rest) - chain.Damping * speed[bone] + chain.Inertia * swing - turning * 0.8f;
            speed[bone] += force * step;
            angle[bone] += speed[bone] * step;
            // What is written for this bone shakes the next one.
            turning += (Written(time + step) - 2 * Written(time) + Written(time - step)) / (step * step);
        }
    }

    /// <summary>Further bones are softer, so the tip comes last.</summary>
    private static float Firmness(int bone) => 1 / (1 + 0.35f * bone);

    /// <summary>Where the motion carries a bone of the body, y up, and how far it turns it.</summary>
    private (Vector2 At, float Turn) Carry(Motion motion, string bone, float time)
    {
        var at = Up(body.PlaceOfBone(bone));
        float turned = 0;
        foreach (string carrier in Carriers)
        {
            if (carrier == "head" && bone is "@tail" or "@back")
            {
                continue;
            }
            var pivot = Up(body.PlaceOfBone(carrier));
            float turn = motion.Turn(carrier, time);
            at = Vector2.Transform((at - pivot) * motion.Scale(carrier, time), Matrix3x2.CreateRotation(turn * MathF.PI / 180));
            at += pivot + motion.Move(carrier, time);
            turned += turn;
        }
        return (at, turned);
    }

    private static Vector2 Up(SKPoint point) => new(point.X, -point.Y);
}
