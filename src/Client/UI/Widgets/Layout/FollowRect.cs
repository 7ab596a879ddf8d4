/*
 * Copies pivot, anchors, size and position from the source to its targets, at the start and again
 * in LateUpdate, so that moves made during Update are still caught. Missing targets are passed
 * over, and without a source the targets stay as they are.
 */
using System.Collections.Generic;
using Engine;

/// <summary>Gives other rectangles the place and size of one.</summary>
public class FollowRect : Component
{
    public Transform source;
    public List<Transform> targets = [];

    protected override void Start() => LateUpdate();

    protected override void LateUpdate()
    {
        if (source.IsMissing())
        {
            return;
        }
        foreach (var target in targets)
        {
            if (!target.IsMissing())
            {
                target.Pivot = source.Pivot;
                target.SetAnchors(source.AnchorMin, source.AnchorMax);
                target.SizeDelta = source.SizeDelta;
                target.AnchoredPosition = source.AnchoredPosition;
            }
        }
    }
}
