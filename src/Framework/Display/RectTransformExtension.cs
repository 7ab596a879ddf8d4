/*
 * Sets a transform's anchored position, one axis at a time or both, optionally measured from
 * another pivot.
 */
using Engine;

namespace Core;

public static class RectTransformExtension
{
    public static void SetAnchorPosX(this Transform rt, float x) => rt.AnchoredPosition = rt.AnchoredPosition with { X = x };

    public static void SetAnchorPosY(this Transform rt, float y) => rt.AnchoredPosition = rt.AnchoredPosition with { Y = y };

    public static void SetAnchorPos(this Transform rt, float x, float y) => rt.AnchoredPosition = new(x, y);

    /// <summary>As if the pivot were another one.</summary>
    public static void SetAnchorPosX(this Transform rt, float x, float pivot) => rt.SetAnchorPosX(x - (pivot - rt.Pivot.X) * rt.SizeDelta.X);

    /// <summary>
    /// With y 100, pivot 1, own pivot .5 and SizeDelta.Y 40, the position becomes 100 - .5 * 40 =
    /// 80.
    /// </summary>
    public static void SetAnchorPosY(this Transform rt, float y, float pivot) => rt.SetAnchorPosY(y - (pivot - rt.Pivot.Y) * rt.SizeDelta.Y);
}
