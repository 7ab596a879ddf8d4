using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Brelvane.MobuMixer;
using Mobu.Look;
using SkiaSharp;

namespace Mobu.Pack.Creatures;

/// <summary>
/// Turns the drawing of a chimera into its sample skeleton. Chimeras wear no parts: all that they have is in one drawing,
/// each group on its own bone and drawn in this order. The bones are named as those of creatures, so that the same
/// animations move them.
/// </summary>
public static class ChimeraRig
{
    /// <summary>Where the second bone of a soft part sits, as a share of its length.</summary>
    private const float Joint = 0.42f;

    public static SampleBuilder Build(string name, PaperDrawing drawing)
    {
        var rig = new SampleBuilder(name);
        var feet = Point(drawing.Attribute("data-feet") ?? throw new InvalidDataException($"{name} has no feet"));
        var groups = drawing.Groups.FindAll(group => !group.IsHidden);
        var torso = groups.Find(group => group.Bone == "torso") ?? throw new InvalidDataException($"{name} has no torso");

        rig.Bone("root", null, feet).x = null;
        rig.Sample.bones[0].y = null;
        rig.Bone("shadow", "root", feet);
        rig.Bone("@shadow", "shadow", feet);
        rig.Bone("body", "root", feet);
        rig.Bone("torso", "body", torso.Pivot);
        string? neck = drawing.Attribute("data-neck");
        if (neck != null)
        {
            rig.Bone("head", "torso", Point(neck));
        }
        // A bone comes after the one that carries it.
        var waiting = groups.Where(group => group != torso).ToList();
        while (waiting.Count > 0)
        {
            var next = waiting.Find(group => group.On == null || rig.IndexOfBone(group.On) >= 0)
                ?? throw new InvalidDataException($"nothing in {name} carries {waiting[0].Bone}");
            rig.Bone(next.Bone, next.On ?? "body", next.Pivot);
            waiting.Remove(next);
        }

        rig.Slot("shadow", "shadow", "ffffff57");
        rig.Attach("shadow", "shadow", BodyRig.Shadow(rig, drawing, feet));
        rig.Slot(SampleBuilder.BehindBody);
        foreach (var group in groups)
        {
            string slot = SlotOf(group.Bone);
            rig.Slot(slot, group.Bone);
            var sprite = rig.Sprite($"{name}-{group.Bone}", group.Shapes);
            if (group == torso && neck != null)
            {
                rig.Attach(slot, group.Bone, BodyRig.Nodding(rig, sprite));
            }
            else if (group.Softness > 0)
            {
                rig.Attach(slot, group.Bone, Soft(rig, group, sprite));
            }
            else
            {
                rig.Attach(slot, group.Bone, sprite);
            }
        }
        foreach (var face in drawing.Groups.Where(group => group.IsHidden))
        {
            rig.Attach(SlotOf(face.Bone.Split('-')[0]), face.Bone, rig.Sprite($"{name}-{face.Bone}", face.Shapes));
        }
        // The mixer keeps the order of what belongs to the body up to its last entry, so that has to be one of them.
        var bounds = torso.Shapes.Select(shape => shape.Path.TightBounds).Aggregate(SKRect.Union);
        rig.Bone("@body", "torso", new(bounds.MidX, bounds.MidY));
        rig.Slot(SampleBuilder.InFrontOfBody);
        return rig;
    }

    /// <summary>Not the slot of the part of that name: eyes and mouth keep their place among the groups.</summary>
    public static string SlotOf(string group) => "body-" + group;

    private static SampleSkinAttachmentData Soft(SampleBuilder rig, PaperGroup group, PaperSprite sprite)
    {
        var pixels = Pixels(sprite).Select(pixel => pixel - group.Pivot).ToList();
        float length = pixels.Max(pixel => pixel.Length);
        var ring = pixels.Where(pixel => Math.Abs(pixel.Length - length * Joint) < 6).DefaultIfEmpty().ToList();
        var joint = group.Pivot + new SKPoint(ring.Average(pixel => pixel.X), ring.Average(pixel => pixel.Y));
        string tip = group.Bone + "-1";
        rig.Bone(tip, group.Bone, joint);
        return SoftMesh.Over(sprite, [(rig.IndexOfBone(group.Bone), group.Pivot), (rig.IndexOfBone(tip), joint)], point =>
        {
            float[] shares = SoftMesh.AlongChain((point - group.Pivot).Length / length, [Joint * 0.4f, (1 + Joint) / 2]);
            return [1 - shares[1] * group.Softness, shares[1] * group.Softness];
        });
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

    private static SKPoint Point(string text)
    {
        float[] n = PaperDrawing.Numbers(text);
        return new(n[0], n[1]);
    }
}
