/*
 * Reads rectangles and moves anchored positions of objects that may be missing: the getter logs an
 * error and returns a default rectangle, while the setters silently do nothing.
 */
using Engine;

/// <summary>The rectangle of something that may be missing.</summary>
public static partial class GeneralExtensions
{
    public static Rect GetRect(this Destroyable target)
    {
        if (target.ObjectOf() is { } found)
        {
            return found.Transform.Rect;
        }
        EngineLog.Error("GetRect: the component is null");
        return default;
    }

    public static void SetAnchoredPositionX(this Transform target, float x)
    {
        if (!target.IsMissing())
        {
            // Copies the current position with only X replaced, so Y keeps its value.
            target.AnchoredPosition = target.AnchoredPosition with { X = x };
        }
    }

    public static void SetAnchoredPosition(this Transform target, float x, float y)
    {
        if (!target.IsMissing())
        {
            target.AnchoredPosition = new(x, y);
        }
    }
}
