/*
 * Samples a motion at even steps and keeps just the frames that straight lines cannot stand in
 * for. Write adds the late swing from Followers to the written turns, so both must use the same
 * number of frames. Every bone goes through Thin three times, for turn, move and scale, and a bone
 * at rest in all three is left out. Looks of eyes and mouth and spells in front of the body are
 * copied without sampling.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Brelvane.MobuMixer;

namespace Mobu.Pack.Creatures;

/// <summary>Writes a motion down as the key frames of a skeleton animation: sampled, then thinned out.</summary>
public static class MotionTracks
{
    private const int FramesASecond = 30;
    private const string Shadow = "shadow";

    public static SampleAnimationData Write(Motion motion, Followers followers)
    {
        // There is at least one step, so the division below never meets zero, and the last frame
        // falls on the end: 0.5 seconds give 15 steps and 16 frames.
        int frames = Math.Max((int)MathF.Round(motion.Seconds * FramesASecond), 1) + 1;
        float frameSeconds = motion.Seconds / (frames - 1);
        float Time(int frame) => SoftMesh.Round(frame * frameSeconds, 3);

        // What belongs to one body has no parts that could follow.
        var follow = motion.Body == null ? followers.Follow(motion, frames) : [];
        var bones = new SortedDictionary<string, SampleAnimationBoneData>(StringComparer.Ordinal);
        foreach (string bone in motion.Bones.Union(follow.Keys).Append(Shadow))
        {
            // Sampling uses the exact time; only the written key is rounded.
            float At(int frame) => frame * frameSeconds;

            // The angle travels in X, with Y at 0, so that Thin serves all three channels.
            var turn = Thin(frames, 0.35f, frame => new(motion.Turn(bone, At(frame)) + (follow.GetValueOrDefault(bone)?[frame] ?? 0), 0), default);
            var move = Thin(frames, 0.35f, frame => bone == Shadow ? new(motion.Travel(At(frame)).X, 0) : motion.Move(bone, At(frame)), default);
            // At a height of 100 the shadow is 400 / 500 = 0.8 of its size. The tolerance is small
            // because scales lie around 1.
            var scale = Thin(frames, 0.0015f, frame => bone == Shadow ? ShadowOf(motion, At(frame)) : motion.Scale(bone, At(frame)), Vector2.One);
            if (turn == null && move == null && scale == null)
            {
                continue;
            }
            bones[bone] = new()
            {
                rotate = turn?.Select(key => new SampleAnimationBoneRotateData { time = Time(key.Frame), angle = SoftMesh.Round(key.Value.X, 1) }).ToList(),
                translate = Transforms(move, 1),
                scale = Transforms(scale, 3),
            };
        }

        List<SampleAnimationBoneTransformData>? Transforms(List<(int Frame, Vector2 Value)>? keys, int digits) =>
            keys?.Select(key => new SampleAnimationBoneTransformData
            {
                time = Time(key.Frame),
                x = SoftMesh.Round(key.Value.X, digits),
                y = SoftMesh.Round(key.Value.Y, digits),
            }).ToList();

        var faces = motion.Faces.GroupBy(face => face.Part).ToDictionary(part => part.Key, part => new SampleAnimationSlotData
        {
            attachment = [.. part.Select(face => new SampleAnimationSlotAttachmentData
            {
                time = face.Time,
                name = (face.Part, face.Face) is ("eyes", "open") or ("mouth", "closed") ? face.Part : $"{face.Part}-{face.Face}",
            })],
        });
        // The same looks are entered under the slot's name too. The copy is needed because the
        // dictionary grows inside the loop.
        foreach (var (part, looks) in faces.ToList())
        {
            faces.Add(ChimeraRig.SlotOf(part), looks);
        }
        return new()
        {
            bones = bones.ToDictionary(),
            slots = faces.Count == 0 ? null : faces,
            drawOrder = motion.Fronts.Count == 0 ? null : [.. motion.Fronts.SelectMany(front => new SampleAnimationDrawOrderData[]
            {
                new() { time = front.From, offsets = [new() { slot = front.Slot }] },
                new() { time = front.To },
            })],
        };
    }

    /// <summary>The shadow stays on the ground below the body and shrinks while that is in the air.</summary>
    private static Vector2 ShadowOf(Motion motion, float time) =>
        Vector2.One * (400 / (400 + Math.Max(0, motion.Travel(time).Y)));

    /// <summary>Keeps the frames that a straight line between their neighbours would miss. None when nothing ever moves.</summary>
    private static List<(int Frame, Vector2 Value)>? Thin(int frames, float tolerance, Func<int, Vector2> at, Vector2 rest)
    {
        static float Miss(Vector2 a, Vector2 b) => Math.Max(Math.Abs(a.X - b.X), Math.Abs(a.Y - b.Y));
        var all = Enumerable.Range(0, frames).Select(at).ToArray();
        // A bone that holds still away from its rest is not dropped: a constant turn of 5 keeps
        // its first and last frame.
        if (all.All(value => Miss(value, rest) < tolerance))
        {
            return null;
        }
        var kept = new SortedSet<int> { 0, frames - 1 };
        void Split(int from, int to)
        {
            int worst = -1;
            float most = tolerance;
            for (int i = from + 1; i < to; i++)
            {
                // The worst frame lies strictly between the ends, so each split is shorter and the
                // recursion ends.
                float miss = Miss(Vector2.Lerp(all[from], all[to], (i - from) / (float)(to - from)), all[i]);
                if (miss > most)
                {
                    (worst, most) = (i, miss);
                }
            }
            // A turn is played the short way round, so no stretch may be half a circle long.
            if (worst < 0 && to - from > 1 && Miss(all[from], all[to]) > 120)
            {
                // An even turn of 360 over frames 0 to 30 misses nothing, yet it is halved until
                // each stretch is at most 120: frames 0, 7, 15, 22 and 30 stay.
                worst = (from + to) / 2;
            }
            if (worst < 0)
            {
                return;
            }
            kept.Add(worst);
            Split(from, worst);
            Split(worst, to);
        }
        Split(0, frames - 1);
        return [.. kept.Select(frame => (frame, all[frame]))];
    }
}
