using System;
using System.Numerics;

namespace Engine.Figures;

/// <summary>Keeps its object at a bone of a figure, after all animation of the frame.</summary>
public class BoneFollowerGraphic : Component
{
    private Bone? bone;
    private Skeleton? of;

    public SkeletonGraphic? SkeletonGraphic;
    public string BoneName = "";
    public Vector2 Offset;

    /// <summary>Turns and mirrors the object as well, which stands below the figure.</summary>
    public bool FollowRotation;

    public bool SetBone(string name)
    {
        BoneName = name;
        of = null;
        return FindBone() is not null;
    }

    protected override void LateUpdate()
    {
        if (SkeletonGraphic.IsMissing() || FindBone() is not { } followed)
        {
            return;
        }
        var place = Vector2.Transform(Offset, followed.World);
        Transform.Position = SkeletonGraphic.Transform.PointToWorld(new Vector3(place, 0));
        if (FollowRotation)
        {
            Follow(followed.World);
        }
    }

    private void Follow(in Matrix3x2 bone)
    {
        // A mirrored bone's x axis points backwards, which isn't a turn.
        float side = bone.GetDeterminant() < 0 ? -1 : 1;
        Transform.LocalEuler = new(0, 0, MathF.Atan2(bone.M12 * side, bone.M11 * side) * (180 / MathF.PI));
        var scale = Transform.LocalScale;
        Transform.LocalScale = scale with { X = side * MathF.Abs(scale.X) };
    }

    private Bone? FindBone()
    {
        if (SkeletonGraphic?.Skeleton is not { } skeleton)
        {
            return null;
        }
        if (of != skeleton)
        {
            (of, bone) = (skeleton, skeleton.FindBone(BoneName));
        }
        return bone;
    }
}
