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
            return;
        var place = Vector2.Transform(Offset, followed.World);
        Transform.Position = SkeletonGraphic.Transform.PointToWorld(new Vector3(place, 0));
        if (FollowRotation)
            Transform.Rotation = SkeletonGraphic.Transform.Rotation * Angles.ToRotation(new(0, 0, followed.WorldRotation));
    }

    private Bone? FindBone()
    {
        if (SkeletonGraphic?.Skeleton is not { } skeleton)
            return null;
        if (of != skeleton)
            (of, bone) = (skeleton, skeleton.FindBone(BoneName));
        return bone;
    }
}
