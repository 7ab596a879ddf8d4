using System;
using System.Collections.Generic;
using System.Linq;
using Brelvane.MobuMixer;

namespace Mobu.Pack.Creatures;

/// <summary>Writes a motion down as the key frames of a skeleton animation: sampled, then thinned out.</summary>
public static class MotionTracks
{
    const int FramesASecond = 30;

    public static SampleAnimationData Write(Motion motion, Followers followers)
    {
        int frames = Math.Max((int)MathF.Round(motion.Seconds * FramesASecond), 1) + 1;
        float frameSeconds = motion.Seconds / (frames - 1);
        float Time(int frame) => SoftMesh.Round(frame * frameSeconds, 3);

        var follow = followers.Follow(motion, frames);
        var bones = new SortedDictionary<string, SampleAnimationBoneData>(StringComparer.Ordinal);
        foreach (string bone in motion.Bones.Union(follow.Keys))
        {
            float At(string channel, int frame, float rest = 0) => motion.Value(bone, channel, frame * frameSeconds, rest);

            var turn = Thin(frames, 0.35f, frame => (At("turn", frame) + (follow.GetValueOrDefault(bone)?[frame] ?? 0), 0), 0, 0);
            var move = Thin(frames, 0.35f, frame => (At("x", frame), At("y", frame)), 0, 0);
            var scale = Thin(frames, 0.0015f, frame =>
                (At("sx", frame, 1) * (1 + At("squash", frame)), At("sy", frame, 1) * (1 - At("squash", frame))), 1, 1);
            if (turn == null && move == null && scale == null)
                continue;
            bones[bone] = new()
            {
                rotate = turn?.Select(key => new SampleAnimationBoneRotateData { time = Time(key.Frame), angle = SoftMesh.Round(key.X, 1) }).ToList(),
                translate = Transforms(move, 1),
                scale = Transforms(scale, 3),
            };
        }

        List<SampleAnimationBoneTransformData>? Transforms(List<(int Frame, float X, float Y)>? keys, int digits) =>
            keys?.Select(key => new SampleAnimationBoneTransformData
            {
                time = Time(key.Frame),
                x = SoftMesh.Round(key.X, digits),
                y = SoftMesh.Round(key.Y, digits),
            }).ToList();

        return new()
        {
            bones = bones.ToDictionary(),
            slots = motion.Faces.Count == 0 ? null : new()
            {
                ["eyes"] = new()
                {
                    attachment = [.. motion.Faces.Select(face => new SampleAnimationSlotAttachmentData
                    {
                        time = face.Time,
                        name = face.Face == "open" ? "eyes" : "eyes-" + face.Face,
                    })],
                },
            },
            drawOrder = motion.Fronts.Count == 0 ? null : [.. motion.Fronts.SelectMany(front => new SampleAnimationDrawOrderData[]
            {
                new() { time = front.From, offsets = [new() { slot = front.Slot }] },
                new() { time = front.To },
            })],
        };
    }

    /// <summary>Keeps the frames that a straight line between their neighbours would miss. None when nothing ever moves.</summary>
    static List<(int Frame, float X, float Y)>? Thin(int frames, float tolerance, Func<int, (float X, float Y)> at, float restX, float restY)
    {
        var all = Enumerable.Range(0, frames).Select(at).ToArray();
        if (all.All(value => Math.Abs(value.X - restX) < tolerance && Math.Abs(value.Y - restY) < tolerance))
            return null;
        var kept = new SortedSet<int> { 0, frames - 1 };
        void Split(int from, int to)
        {
            int worst = -1;
            float most = tolerance;
            for (int i = from + 1; i < to; i++)
            {
                float part = (i - from) / (float)(to - from);
                float miss = Math.Max(
                    Math.Abs(all[from].X + (all[to].X - all[from].X) * part - all[i].X),
                    Math.Abs(all[from].Y + (all[to].Y - all[from].Y) * part - all[i].Y));
                if (miss > most)
                    (worst, most) = (i, miss);
            }
            // A turn is played the short way round, so no stretch may be half a circle long.
            if (worst < 0 && to - from > 1 && Math.Abs(all[to].X - all[from].X) > 120)
                worst = (from + to) / 2;
            if (worst < 0)
                return;
            kept.Add(worst);
            Split(from, worst);
            Split(worst, to);
        }
        Split(0, frames - 1);
        return [.. kept.Select(frame => (frame, all[frame].X, all[frame].Y))];
    }
}
