/*
 * Ties a follower and an optional child to the first bone in a list of candidates that the
 * figure's skeleton really has. Update searches in each frame until one is found and then rests;
 * SetBoneOffset puts a new candidate in front and starts the search again.
 */
using System.Collections.Generic;
using System.Numerics;
using Engine;
using Engine.Figures;

namespace Mobu;

/// <summary>Keeps something at the first of some bones that a figure has.</summary>
public class SafeBoneFollowerGraphic : Component
{
    public BoneFollowerGraphic follower;
    public Transform child;
    public List<FollowInfo> followInfos = [];

    private bool found;

    public sealed class FollowInfo
    {
        public string bone;
        public Vector2 offset;
    }

    /// <summary>Comes before the others.</summary>
    public void SetBoneOffset(string bone, float x, float y)
    {
        followInfos.Insert(0, new() { bone = bone, offset = new(x, y) });
        found = false;
    }

    /// <summary>The figure may come late.</summary>
    protected override void Update()
    {
        // Without a skeleton or a matching bone nothing changes, and the next frame tries again.
        if (found || follower.SkeletonGraphic?.Skeleton is not { } skeleton || followInfos.Find(info => skeleton.FindBone(info.bone) != null) is not { } first)
        {
            return;
        }
        found = true;
        follower.SetBone(first.bone);
        follower.IsEnabled = true;
        if (!child.IsMissing())
        {
            child.AnchoredPosition = first.offset;
        }
    }
}
