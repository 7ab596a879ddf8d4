using System;
using System.Collections.Generic;
using Brelvane.MobuMixer;
using Mobu.Look;
using SkiaSharp;

namespace Mobu.Pack.Creatures;

/// <summary>Collects one sample skeleton: bones given by their place in the drawing, slots in drawing order.</summary>
public sealed class SampleBuilder(string name)
{
    /// <summary>Slots of the body without a picture. A part that stands before one of them is drawn below it.</summary>
    public const string BehindBody = "body-behind", InFrontOfBody = "body";

    /// <summary>The look of a mouth that is wide open. Its drawing is as high as motions stretch it then.</summary>
    public const string WideMouth = "mouth-wide";

    private const float StretchOfWideMouth = 2.3f;

    private readonly Dictionary<string, SKPoint> places = [];
    private readonly SampleSkinData skin = new() { name = "default" };

    public readonly SampleSkeletonData Sample = new() { name = name };
    public readonly List<PaperSprite> Sprites = [];

    /// <param name="at">The place in the drawing, y down. The skeleton's y runs up.</param>
    public SampleBoneData Bone(string name, string? parent, SKPoint at, float turn = 0, float scale = 1)
    {
        var from = parent == null ? at : places.GetValueOrDefault(parent);
        var bone = new SampleBoneData
        {
            name = name,
            parent = parent,
            x = NotZero(at.X - from.X),
            y = NotZero(from.Y - at.Y),
            rotation = NotZero(-turn),
            scaleX = scale,
            scaleY = scale,
        };
        places[name] = at;
        Sample.bones.Add(bone);
        return bone;
    }

    public int IndexOfBone(string name) => Sample.bones.FindIndex(bone => bone.name == name);

    /// <summary>Where a mystic creature wears its number.</summary>
    public SKPoint PlaceOfNumber { get; set; }

    public SKPoint PlaceOfBone(string name) => places[name];

    public void Slot(string name, string bone = "body", string? color = null) =>
        Sample.slots.Add(new() { name = name, bone = bone, color = color });

    /// <summary>Hangs a picture into a slot; the first one is what the slot shows at rest.</summary>
    public void Attach(string slotName, string attachment, SampleSkinAttachmentData data)
    {
        var slot = Sample.slots.Find(slot => slot.name == slotName)!;
        slot.attachment ??= attachment;
        if (!skin.attachments.TryGetValue(slotName, out var attachments))
        {
            skin.attachments.Add(slotName, attachments = []);
        }
        attachments.Add(attachment, data);
    }

    /// <summary>A sprite as one stiff sheet on the slot's bone.</summary>
    public void Attach(string slotName, string attachment, PaperSprite sprite)
    {
        var bone = places[Sample.slots.Find(slot => slot.name == slotName)!.bone];
        float stretch = attachment == WideMouth ? StretchOfWideMouth : 1;
        Attach(slotName, attachment, new SampleSkinAttachmentData
        {
            path = sprite.Name,
            x = sprite.Place.Left + sprite.Place.Width / 2f - bone.X,
            y = (bone.Y - (sprite.Place.Top + sprite.Place.Height / 2f)) / stretch,
            width = sprite.Place.Width,
            height = (int)MathF.Round(sprite.Place.Height / stretch),
        });
    }

    public PaperSprite Sprite(string name, IReadOnlyCollection<PaperShape> shapes)
    {
        var sprite = new PaperSprite(name, shapes);
        Sprites.Add(sprite);
        return sprite;
    }

    public SampleSkeletonData Build()
    {
        Sample.skins.Add(skin);
        return Sample;
    }

    private static float? NotZero(float value) => SoftMesh.Round(value, 1) is var rounded and not 0 ? rounded : null;
}
