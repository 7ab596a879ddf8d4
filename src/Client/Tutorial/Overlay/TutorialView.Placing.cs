using System.Numerics;
using Engine;

namespace Mobu.Tutorial;

/// <summary>Puts the parts of a step beside what they speak of.</summary>
public partial class TutorialView
{
    /// <summary>Puts one point of a rectangle on one of its target's, which may lie on another canvas.</summary>
    /// <param name="dryRun">Only tells the place.</param>
    public static Vector3 PositionRectTransforms(Transform targetRect, Alignment fromAnchor, Vector3 fromOffset, Transform currentRect, Alignment toPivot, bool dryRun = false)
    {
        if (!dryRun)
        {
            var point = (AnchorVector.vectors[toPivot] + Vector2.One) / 2;
            currentRect.SetAnchors(point, point);
            currentRect.Pivot = point;
            currentRect.AnchoredPosition = Vector2.Zero;
        }
        var anchor = (AnchorVector.vectors[fromAnchor] + Vector2.One) / 2;
        var rect = targetRect.Rect;
        var world = targetRect.PointToWorld(new Vector3(rect.X + rect.Width * anchor.X, rect.Y + rect.Height * anchor.Y, 0));
        var place = currentRect.Parent.PointToLocal(world) + fromOffset;
        if (!dryRun)
        {
            currentRect.LocalPosition = place;
        }
        return place;
    }

    /// <summary>Mirrors the hand, which points to the upper left, towards the side of its fingertip.</summary>
    public static void SetScaleByAnchor(Transform transform, Vector2 anchor) => transform.LocalScale = new(anchor.X < 0 ? 1 : -1, anchor.Y < 0 ? -1 : 1, 1);

    private static void Place(Transform placed, SceneObject target, Position at) =>
        PositionRectTransforms(target.Transform, at.anchor, at.getOffset(), placed, at.pivot);
}
