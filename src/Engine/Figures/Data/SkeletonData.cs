using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Engine.Figures;

/// <summary>What of its parent's place a bone takes on.</summary>
public enum TransformMode { Normal, OnlyTranslation, NoRotationOrReflection, NoScale, NoScaleOrReflection }

public enum BlendMode { Normal, Additive, Multiply, Screen }

/// <summary>A bone as it stands before any animation. Angles are degrees, counter-clockwise.</summary>
public sealed class BoneData(int index, string name, BoneData? parent)
{
    public int Index { get; } = index;
    public string Name { get; } = name;
    public BoneData? Parent { get; } = parent;
    public float Length, X, Y, Rotation, ShearX, ShearY;
    public float ScaleX = 1, ScaleY = 1;
    public TransformMode TransformMode;
    public bool SkinRequired;

    internal BonePose Setup => new(X, Y, Rotation, ScaleX, ScaleY, ShearX, ShearY);
}

/// <summary>A place for a picture, tied to a bone. The order of slots is the order of drawing.</summary>
public sealed class SlotData(int index, string name, BoneData bone)
{
    public int Index { get; } = index;
    public string Name { get; } = name;
    public BoneData Bone { get; } = bone;
    public Color Color = Color.White;
    public string? AttachmentName;
    public BlendMode BlendMode;
}

/// <summary>Turns one or two bones so that their end reaches for a target.</summary>
public sealed class IkConstraintData(string name)
{
    public string Name { get; } = name;
    public int Order;
    public List<BoneData> Bones { get; } = [];
    public BoneData Target = null!;
    public float Mix = 1;
    public int BendDirection = 1;
}

public sealed class EventData(string name)
{
    public string Name { get; } = name;
}

/// <summary>Which picture a slot shows under which name.</summary>
public sealed class Skin(string name)
{
    private readonly Dictionary<(int Slot, string Name), Attachment> attachments = [];

    public string Name { get; } = name;

    public IReadOnlyDictionary<(int Slot, string Name), Attachment> Attachments => attachments;

    public void SetAttachment(int slot, string name, Attachment attachment)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(slot);
        attachments[(slot, name)] = attachment;
    }

    public Attachment? GetAttachment(int slot, string name) => attachments.GetValueOrDefault((slot, name));
}

/// <summary>A figure's bones, pictures and animations, shared by all figures that are made of it.</summary>
public sealed class SkeletonData
{
    /// <summary>Units for one pixel of its pictures.</summary>
    public float Scale = 1;

    public List<BoneData> Bones { get; } = [];
    public List<SlotData> Slots { get; } = [];
    public List<Skin> Skins { get; } = [];
    public Skin? DefaultSkin;
    public List<EventData> Events { get; } = [];
    public List<Animation> Animations { get; } = [];
    public List<IkConstraintData> IkConstraints { get; } = [];

    public BoneData? FindBone(string name) => Bones.Find(b => b.Name == name);
    public SlotData? FindSlot(string name) => Slots.Find(s => s.Name == name);
    public Skin? FindSkin(string name) => Skins.Find(s => s.Name == name);
    public EventData? FindEvent(string name) => Events.Find(e => e.Name == name);
    public Animation? FindAnimation(string? name) => Animations.Find(a => a.Name == name);

    /// <summary>Forgets the painted pictures. They are painted again when the figure is drawn once more.</summary>
    public void DropPictures()
    {
        foreach (var texture in Skins.SelectMany(static skin => skin.Attachments.Values).OfType<TexturedAttachment>().Select(static worn => worn.Region.Texture).Distinct())
        {
            texture.Dispose();
        }
    }
}

/// <summary>Where a bone stands below its parent.</summary>
internal record struct BonePose(float X, float Y, float Rotation, float ScaleX, float ScaleY, float ShearX, float ShearY)
{
    public static BonePose Mix(in BonePose a, in BonePose b, float t) => new(
        float.Lerp(a.X, b.X, t), float.Lerp(a.Y, b.Y, t), a.Rotation + MathF.IEEERemainder(b.Rotation - a.Rotation, 360) * t,
        float.Lerp(a.ScaleX, b.ScaleX, t), float.Lerp(a.ScaleY, b.ScaleY, t),
        float.Lerp(a.ShearX, b.ShearX, t), float.Lerp(a.ShearY, b.ShearY, t));

    /// <summary>Turn, scale and shear as a map; the place is left out.</summary>
    public readonly Matrix3x2 Linear
    {
        get
        {
            var (sinX, cosX) = MathF.SinCos((Rotation + ShearX) * (MathF.PI / 180));
            var (sinY, cosY) = MathF.SinCos((Rotation + 90 + ShearY) * (MathF.PI / 180));
            return new(cosX * ScaleX, sinX * ScaleX, cosY * ScaleY, sinY * ScaleY, 0, 0);
        }
    }
}
