/*
 * Build lays the bones first, from the root through torso and head to the anchors, and then the
 * slots with their sprites, since slots and the bending mesh refer to bones. Positions come from
 * the pivots of the groups and from data attributes that Place reads. Where Build asks for an
 * attribute beforehand, its absence only leaves something out; elsewhere it ends in a
 * FormatException. Shadow and Nodding also serve ChimeraRig, which lays bones of its own.
 */
using System;
using System.Linq;
using Mobu.Look;
using SkiaSharp;

namespace Mobu.Pack.Creatures;

/// <summary>
/// Turns the drawing of a body into its sample skeleton. All bodies share the names of their bones, so that one set of
/// animations moves them all: body at the feet carries the legs and the torso, the torso carries the head.
/// </summary>
public static class BodyRig
{
    /// <summary>Where parts hang. A body that wears none of a kind has no such place.</summary>
    private static readonly (string Bone, string Parent, string Attribute)[] Anchors =
    [
        ("@eyes", "head", "data-eyes"),
        ("@mouth", "head", "data-mouth"),
        ("@horn", "head", "data-horn"),
        ("@ear-l", "head", "data-ear-left"),
        ("@ear-r", "head", "data-ear-right"),
        ("@back", "torso", "data-back"),
        ("@tail", "torso", "data-tail"),
    ];

    public static SampleBuilder Build(string name, PaperDrawing drawing)
    {
        var rig = new SampleBuilder(name);
        SKPoint Point(string attribute) => Place(drawing, attribute).At;
        var feet = Point("data-feet");
        var torso = drawing.Groups.Single(group => group.Bone == "torso");
        var head = drawing.Groups.Find(group => group.Bone == "head");

        rig.Bone("root", null, feet).x = null;
        rig.Sample.bones[0].y = null;
        rig.Bone("shadow", "root", feet);
        rig.Bone("@shadow", "shadow", feet);
        rig.Bone("body", "root", feet);
        rig.Bone("torso", "body", torso.Pivot);
        // A body without a neck still nods: its torso bends around this point.
        if (head != null || drawing.Attribute("data-neck") != null)
        {
            rig.Bone("head", "torso", head?.Pivot ?? Point("data-neck"));
        }
        // Wings and collar follow the torso when it moves; all other groups hang on the body and
        // stay behind.
        foreach (var group in drawing.Groups.Where(group => group != torso && group != head))
        {
            rig.Bone(group.Bone, group.Bone is "wing" or "collar" ? "torso" : "body", group.Pivot);
        }

        // The middle of the box around all torso shapes: from 100 to 300 across, the bone sits at
        // 200. A torso without shapes makes Aggregate throw.
        var bounds = torso.Shapes.Select(shape => shape.Path.TightBounds).Aggregate(SKRect.Union);
        rig.Bone("@body", "torso", new(bounds.MidX, bounds.MidY));
        foreach (var (bone, parent, attribute) in Anchors)
        {
            if (drawing.Attribute(attribute) == null)
            {
                continue;
            }
            var (at, turn, scale) = Place(drawing, attribute);
            rig.Bone(bone, parent, at, turn, scale);
        }
        // A body with a mouth must also have data-eyes and data-tail, or Point throws. The offsets
        // are in units of the drawing: with eyes at 200 across, the cheek sits at 295, level with
        // the mouth.
        if (drawing.Attribute("data-mouth") != null)
        {
            var (eyes, mouth) = (Point("data-eyes"), Point("data-mouth"));
            rig.Bone("@body-cheek", "head", new(eyes.X + 95, mouth.Y));
            rig.Bone("@body-neck", "torso", new(mouth.X + 60, mouth.Y + 75));
            rig.Bone("@body-hip", "torso", Point("data-tail"));
            rig.Bone("@body-air", "body", new(feet.X + 190, 240));
            rig.Bone("@body-ground", "root", feet);
        }

        if (drawing.Attribute("data-number") != null)
        {
            rig.PlaceOfNumber = Point("data-number");
        }

        rig.Slot("shadow", "shadow", "ffffff57");
        // Without the attribute the shadow is drawn; with "none" its slot stays, but empty.
        if (drawing.Attribute("data-shadow") != "none")
        {
            rig.Attach("shadow", "shadow", Shadow(rig, drawing, feet));
        }
        rig.Slot(SampleBuilder.BehindBody);
        foreach (var group in drawing.Groups)
        {
            string slot = "body-" + group.Bone;
            rig.Slot(slot, group.Bone);
            var sprite = rig.Sprite($"{name}-{group.Bone}", group.Shapes);
            // The head is drawn as part of the torso here, so the one sprite has to bend between
            // two bones.
            if (group == torso && head == null && drawing.Attribute("data-neck") != null)
            {
                rig.Attach(slot, slot, Nodding(rig, sprite));
            }
            else
            {
                rig.Attach(slot, slot, sprite);
            }
        }
        // Tells that the nose of a mouth isn't needed.
        if (drawing.Attribute("data-nose") == "own")
        {
            rig.Slot("body-nose");
        }
        rig.Slot(SampleBuilder.InFrontOfBody);
        return rig;
    }

    /// <summary>
    /// Needs the bones torso and head to exist already. The value given to AlongChain grows
    /// upwards: 0 at 90 below the neck, 90 at the neck and 180 at 90 above it, so the bend is
    /// centred on the neck.
    /// </summary>
    internal static Brelvane.MobuMixer.SampleSkinAttachmentData Nodding(SampleBuilder rig, PaperSprite sprite)
    {
        const float neck = 90;
        var head = rig.PlaceOfBone("head");
        return SoftMesh.Over(sprite,
            [(rig.IndexOfBone("torso"), rig.PlaceOfBone("torso")), (rig.IndexOfBone("head"), head)],
            point => SoftMesh.AlongChain(head.Y + neck - point.Y, [0, 2 * neck]));
    }

    /// <summary>Below everything that touches the ground.</summary>
    internal static PaperSprite Shadow(SampleBuilder rig, PaperDrawing drawing, SKPoint feet)
    {
        // Only shapes that reach lower than 40 above the feet count: with feet at 400, a bottom
        // edge at 370 does and one at 350 doesn't. If none does, Aggregate throws.
        var ground = drawing.Groups.SelectMany(group => group.Shapes).Select(shape => shape.Path.TightBounds)
            .Where(bounds => bounds.Bottom > feet.Y - 40).Aggregate(SKRect.Union);
        var oval = new SKPathBuilder();
        // For ground from 100 to 300 and feet at 400, the oval spans 78 to 348 across and 383 to
        // 415 down.
        oval.AddOval(new(ground.Left - 22, feet.Y - 17, ground.Right + 48, feet.Y + 15));
        return rig.Sprite(rig.Sample.name + "-shadow", [new(oval.Detach(), Paper.Dark)]);
    }

    /// <summary>
    /// Reads "x y", optionally followed by turn and scale. "120 80" gives no turn and scale 1,
    /// which can't be left to the default of 0.
    /// </summary>
    private static (SKPoint At, float Turn, float Scale) Place(PaperDrawing drawing, string attribute)
    {
        float[] n = PaperDrawing.Numbers(drawing.Attribute(attribute) ?? throw new FormatException($"a body without {attribute}"));
        return (new(n[0], n[1]), n.ElementAtOrDefault(2), n.Length > 3 ? n[3] : 1);
    }
}
