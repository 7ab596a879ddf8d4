using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using SkiaSharp;

namespace Engine.Figures;

/// <summary>A bone of one figure, as it stands now.</summary>
public sealed class Bone(BoneData data, Bone? parent)
{
    internal BonePose Pose = data.Setup;

    public BoneData Data { get; } = data;
    public Bone? Parent { get; } = parent;

    /// <summary>From the bone's space to the figure's.</summary>
    public Matrix3x2 World { get; internal set; } = Matrix3x2.Identity;

    public float WorldX => World.M31;
    public float WorldY => World.M32;
    public float WorldRotation => MathF.Atan2(World.M12, World.M11) * (180 / MathF.PI);

    internal void UpdateWorld(in Matrix3x2 root)
    {
        var above = Parent?.World ?? root;
        var place = Vector2.Transform(new Vector2(Pose.X, Pose.Y), above);
        var linear = Pose.Linear * Inherited(above);
        World = linear with { M31 = place.X, M32 = place.Y };
    }

    private Matrix3x2 Inherited(Matrix3x2 above)
    {
        above.M31 = above.M32 = 0;
        if (Data.TransformMode == TransformMode.Normal)
        {
            return above;
        }
        if (Data.TransformMode == TransformMode.OnlyTranslation)
        {
            return Matrix3x2.Identity;
        }
        float determinant = above.M11 * above.M22 - above.M12 * above.M21;
        if (Data.TransformMode == TransformMode.NoRotationOrReflection)
        {
            // The parent's map with its x axis turned back onto x.
            float length = new Vector2(above.M11, above.M12).Length();
            if (length == 0)
            {
                return default;
            }
            return new(length, 0, (above.M11 * above.M21 + above.M12 * above.M22) / length, MathF.Abs(determinant) / length, 0, 0);
        }
        // Only the turn of the bone's own x axis is kept, and its mirror image if asked.
        var (sin, cos) = MathF.SinCos(Pose.Rotation * (MathF.PI / 180));
        var axis = Vector2.Transform(new Vector2(cos, sin), above);
        if (axis == Vector2.Zero)
        {
            return default;
        }
        axis = Vector2.Normalize(axis);
        float side = Data.TransformMode == TransformMode.NoScale && determinant < 0 ? -1 : 1;
        var turned = new Matrix3x2(axis.X, axis.Y, -axis.Y * side, axis.X * side, 0, 0);
        return Matrix3x2.CreateRotation(-Pose.Rotation * (MathF.PI / 180)) * turned;
    }
}

/// <summary>A slot of one figure.</summary>
public sealed class Slot(SlotData data, Bone bone)
{
    private Color ownColor = data.Color;
    private Attachment? worn;

    public SlotData Data { get; } = data;
    public Bone Bone { get; } = bone;

    /// <summary>What is shown now. An animation may change it for its own time.</summary>
    public Attachment? Attachment
    {
        get => Shown;
        set => worn = Shown = value;
    }

    public Color Color
    {
        get => ShownColor;
        set => ownColor = ShownColor = value;
    }

    internal Attachment? Shown;
    internal Color ShownColor = data.Color;

    /// <summary>Forgets what animations did.</summary>
    internal void Reset() => (Shown, ShownColor) = (worn, ownColor);
}

/// <summary>One figure in its present pose. x right, y up, the root at (0, 0).</summary>
public sealed class Skeleton
{
    private readonly int[] order;
    private FigurePainter? painter;

    public Skeleton(SkeletonData data)
    {
        Data = data;
        var bones = new List<Bone>(data.Bones.Count);
        foreach (var bone in data.Bones)
        {
            bones.Add(new(bone, bone.Parent is null ? null : bones[bone.Parent.Index]));
        }
        Bones = bones;
        Slots = data.Slots.ConvertAll(slot => new Slot(slot, bones[slot.Bone.Index]));
        order = new int[Slots.Count];
        SetToSetupPose();
        UpdateWorld();
    }

    private FigurePainter Painter => painter ??= new();

    public SkeletonData Data { get; }
    public IReadOnlyList<Bone> Bones { get; }
    public IReadOnlyList<Slot> Slots { get; }
    public Skin? Skin { get; private set; }

    /// <summary>Indices of the slots, from the lowest to the highest.</summary>
    public ReadOnlySpan<int> DrawOrder => order;

    /// <summary>-1 mirrors the figure.</summary>
    public float ScaleX = 1, ScaleY = 1;

    public Bone? FindBone(string name) => Data.FindBone(name) is { } bone ? Bones[bone.Index] : null;

    public Slot? FindSlot(string name) => Data.FindSlot(name) is { } slot ? Slots[slot.Index] : null;

    /// <summary>What it covers in its present pose.</summary>
    public Rect GetBounds() => Painter.GetBounds(this);

    /// <summary>Draws it outside of any scene, y down from the root.</summary>
    /// <param name="pixelsPerUnit">Pixels of one of its units.</param>
    public void Draw(SKCanvas canvas, float pixelsPerUnit) => Painter.Draw(canvas, this, pixelsPerUnit, 1, null);

    /// <summary>Takes the names that slots show from another skin; what a skin lacks comes from the default one.</summary>
    public void SetSkin(string name)
    {
        Skin = Data.FindSkin(name) ?? throw new ArgumentException($"The figure has no skin \"{name}\".", nameof(name));
        foreach (var slot in Slots)
        {
            if (slot.Attachment is { } worn && FindAttachment(slot.Data.Index, worn.Name) is { } other)
            {
                slot.Attachment = other;
            }
        }
    }

    /// <summary>Puts a picture into a slot, or none.</summary>
    public void SetAttachment(string slot, string? attachment)
    {
        var found = FindSlot(slot) ?? throw new ArgumentException($"The figure has no slot \"{slot}\".", nameof(slot));
        found.Attachment = attachment is null ? null : FindAttachment(found.Data.Index, attachment)
            ?? throw new ArgumentException($"Slot \"{slot}\" has no picture \"{attachment}\".", nameof(attachment));
    }

    public Attachment? FindAttachment(int slot, string? name) =>
        name is null ? null : Skin?.GetAttachment(slot, name) ?? Data.DefaultSkin?.GetAttachment(slot, name);

    public void SetToSetupPose()
    {
        foreach (var bone in Bones)
        {
            bone.Pose = bone.Data.Setup;
        }
        SetSlotsToSetupPose();
    }

    public void SetSlotsToSetupPose()
    {
        SetDrawOrder(null);
        foreach (var slot in Slots)
        {
            slot.Color = slot.Data.Color;
            slot.Attachment = FindAttachment(slot.Data.Index, slot.Data.AttachmentName);
        }
    }

    /// <summary>Forgets what animations did, so that the next pose starts clean.</summary>
    public void BeginPose()
    {
        for (int i = 0; i < Bones.Count; i++)
        {
            Bones[i].Pose = Bones[i].Data.Setup;
        }
        for (int i = 0; i < Slots.Count; i++)
        {
            Slots[i].Reset();
        }
        SetDrawOrder(null);
    }

    internal void SetDrawOrder(int[]? slots)
    {
        for (int i = 0; i < order.Length; i++)
        {
            order[i] = slots?[i] ?? i;
        }
    }

    /// <summary>Works out where every bone stands, parents first, then the constraints in their order.</summary>
    public void UpdateWorld()
    {
        var root = Matrix3x2.CreateScale(ScaleX, ScaleY);
        UpdateBones(root);
        if (Data.IkConstraints.Count == 0)
        {
            return;
        }
        foreach (var constraint in Data.IkConstraints.Count > 1 ? Data.IkConstraints.OrderBy(c => c.Order) : (IEnumerable<IkConstraintData>)Data.IkConstraints)
        {
            Reach.Apply(this, constraint);
            UpdateBones(root);
        }
    }

    private void UpdateBones(in Matrix3x2 root)
    {
        for (int i = 0; i < Bones.Count; i++)
        {
            Bones[i].UpdateWorld(root);
        }
    }
}
