using System;
using System.Collections.Generic;
using System.Linq;
using Brelvane.MobuMixer;
using Mobu.Look;
using SkiaSharp;

namespace Mobu.Pack.Creatures;

/// <summary>
/// Turns the drawing of a body part into its sample skeleton. The part hangs on the body's bone of the same place; soft
/// parts have more bones towards their tip, which follow late.
/// </summary>
public static class PartRig
{
    /// <summary>Where the further bones of a soft part sit, as shares of its length.</summary>
    private static readonly Dictionary<string, float[]> Joints = new()
    {
        ["tail"] = [0.36f, 0.68f],
        ["ear"] = [0.45f],
        ["back"] = [0.45f],
        ["horn"] = [0.5f],
    };

    /// <param name="faces">The looks that all eyes and mouths can take, by name.</param>
    public static SampleBuilder Build(string name, string type, PaperDrawing drawing, PaperDrawing? otherEar,
        IReadOnlyDictionary<string, PaperSprite> faces)
    {
        var rig = new SampleBuilder(name);
        rig.Bone("root", null, default);
        rig.Bone("body", "root", default);
        switch (type)
        {
            case "eyes":
                rig.Slot(SampleBuilder.InFrontOfBody);
                // Glasses and brows stay on, whatever the eyes do.
                var worn = drawing.Groups.FindAll(group => group.Bone == "worn");
                if (worn.Count > 0)
                {
                    Sheet(rig, "eyes-worn", name + "-worn", drawing, false, worn);
                }
                if (worn.Count == drawing.Groups.Count)
                {
                    break;
                }
                Sheet(rig, "eyes", name, drawing, false, drawing.Groups.Except(worn));
                foreach (var (face, sprite) in faces.Where(face => face.Key != SampleBuilder.WideMouth))
                {
                    rig.Attach("eyes", face, sprite);
                }
                break;
            case "mouth":
                rig.Slot(SampleBuilder.InFrontOfBody);
                Sheet(rig, "mouth", name, drawing, false, drawing.Groups.Where(group => group.Bone == ""));
                rig.Attach("mouth", SampleBuilder.WideMouth,
                    drawing.Groups.Find(group => group.IsHidden) is { } wide ? rig.Sprite(name + "-wide", wide.Shapes) : faces[SampleBuilder.WideMouth]);
                // Whiskers and cheeks stay as they are.
                foreach (var kept in drawing.Groups.Where(group => group.Bone is "worn" or "nose").GroupBy(group => group.Bone))
                {
                    Sheet(rig, "mouth-" + kept.Key, $"{name}-{kept.Key}", drawing, false, kept);
                }
                break;
            case "ears":
                rig.Slot("shadow", "root");
                var right = drawing.Groups.Find(group => group.Bone == "right") is { } drawn ? [drawn] : otherEar!.Groups;
                Sheet(rig, "ear-l", name + "-l", drawing, true, drawing.Groups.Where(group => group.Bone != "right"));
                Sheet(rig, "ear-r", name + "-r", drawing, true, right);
                rig.Slot(SampleBuilder.BehindBody);
                break;
            default:
                rig.Slot("shadow", "root");
                Sheet(rig, type, name, drawing, soft: type != "horn");
                rig.Slot(SampleBuilder.BehindBody);
                break;
        }
        return rig;
    }

    /// <summary>The name of a grown part is that of its better card.</summary>
    public const string Grown = "-02";

    /// <summary>How much larger a grown part is. A face keeps its size.</summary>
    private const float Growth = 1.2f;

    /// <summary>The sample and the one that it grows into.</summary>
    public static IEnumerable<SampleSkeletonData> Stages(SampleBuilder rig)
    {
        var young = rig.Build();
        yield return young;
        yield return new()
        {
            name = young.name + Grown,
            bones = young.bones.ConvertAll(bone => bone.parent is "@ear-l" or "@ear-r" or "@horn" or "@back" or "@tail"
                ? new SampleBoneData { name = bone.name, parent = bone.parent, scaleX = Growth, scaleY = Growth }
                : bone),
            slots = young.slots,
            skins = young.skins,
        };
    }

    /// <summary>One slot with the whole drawing on a bone of the same name.</summary>
    private static void Sheet(SampleBuilder rig, string slot, string spriteName, PaperDrawing drawing, bool soft,
        IEnumerable<PaperGroup>? groups = null)
    {
        var sprite = rig.Sprite(spriteName, [.. (groups ?? drawing.Groups).SelectMany(group => group.Shapes)]);
        rig.Bone(slot, slot.StartsWith("eyes", StringComparison.Ordinal) ? "@eyes" : slot.StartsWith("mouth", StringComparison.Ordinal) ? "@mouth" : "@" + slot, default);
        rig.Slot(slot, slot);
        float softness = drawing.Attribute("data-soft") is { } given ? PaperDrawing.Numbers(given)[0] : soft ? 1 : 0;
        if (softness == 0)
        {
            rig.Attach(slot, slot, sprite);
            return;
        }

        float[] ways = Joints[slot.Split('-')[0]];
        float length = Length(sprite);
        var joints = new List<(int Bone, SKPoint At)> { (rig.IndexOfBone(slot), default) };
        string parent = slot;
        for (int i = 0; i < ways.Length; i++)
        {
            string bone = $"{slot}-{i + 1}";
            var at = MiddleAt(sprite, ways[i] * length);
            rig.Bone(bone, parent, at);
            joints.Add((rig.IndexOfBone(bone), at));
            parent = bone;
        }
        // Each bone holds fully from the middle of its own stretch on.
        float[] stations = [ways[0] * 0.4f, .. ways.Select((way, i) => (way + ways.ElementAtOrDefault(i + 1, 1)) / 2)];
        rig.Attach(slot, slot, SoftMesh.Over(sprite, joints, point =>
        {
            float[] shares = SoftMesh.AlongChain(point.Length / length, stations);
            for (int i = shares.Length - 1; i > 0; i--)
            {
                shares[i - 1] += shares[i] * (1 - softness);
                shares[i] *= softness;
            }
            return shares;
        }));
    }

    private static float ElementAtOrDefault(this float[] values, int index, float missing) => index < values.Length ? values[index] : missing;

    /// <summary>How far the drawing reaches from its root.</summary>
    private static float Length(PaperSprite sprite) => Pixels(sprite).Max(pixel => pixel.Length);

    /// <summary>The middle of what is drawn at this distance from the root.</summary>
    private static SKPoint MiddleAt(PaperSprite sprite, float distance)
    {
        var ring = Pixels(sprite).Where(pixel => Math.Abs(pixel.Length - distance) < 5).ToList();
        return ring.Count == 0 ? default : new(ring.Average(pixel => pixel.X), ring.Average(pixel => pixel.Y));
    }

    private static IEnumerable<SKPoint> Pixels(PaperSprite sprite)
    {
        for (int y = sprite.Place.Top; y < sprite.Place.Bottom; y += 3)
        {
            for (int x = sprite.Place.Left; x < sprite.Place.Right; x += 3)
            {
                if (sprite.Covers(x, y))
                {
                    yield return new(x, y);
                }
            }
        }
    }
}
