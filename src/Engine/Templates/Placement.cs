/*
 * Turns the placing attributes of a template element into anchors, pivot, offsets, scale and
 * rotation of a Transform. Read works in a fixed order, because later steps build on earlier ones:
 * anchors first, then size, margin and pivot. PointOf turns a place name into a point with y
 * upwards, so top is 1 and bottom is 0. Attributes that are absent leave their part of the
 * transform as it was.
 */
using System;
using System.Numerics;

namespace Engine;

/// <summary>
/// Where an object stands: x, y, w and h count inwards from the corner or edge that "at" names. "fill" stretches it over
/// the parent, its width or its height, "margin" inwards from there.
/// </summary>
internal static class Placement
{
    public static void Read(Transform it, WidgetElement element)
    {
        string? at = element.Take("at"), fill = element.Take("fill"), margin = element.Take("margin");
        // Null means absent, which differs from 0: x="0" alone still anchors the object to the top
        // left.
        float? x = Number("x"), y = Number("y"), w = Number("w"), h = Number("h");
        if (at is not null || fill is not null || x is not null || y is not null)
        {
            var point = PointOf(at ?? "top-left");
            bool wide = fill is "parent" or "width", high = fill is "parent" or "height";
            if (fill is not null && !wide && !high)
            {
                throw new FormatException($"\"{fill}\" can't be filled; \"parent\", \"width\" and \"height\" can.");
            }
            // A stretched axis gets a centred pivot and anchors from 0 to 1; the other axis keeps
            // both at the named point.
            it.Pivot = new(wide ? .5f : point.X, high ? .5f : point.Y);
            it.SetAnchors(new(wide ? 0 : point.X, high ? 0 : point.Y), new(wide ? 1 : point.X, high ? 1 : point.Y));
            // Down counts as inwards from the top and from the middle.
            it.AnchoredPosition = new((x ?? 0) * (point.X == 1 ? -1 : 1), (y ?? 0) * (point.Y == 0 ? 1 : -1));
            it.SizeDelta = new(wide ? 0 : it.SizeDelta.X, high ? 0 : it.SizeDelta.Y);
        }
        if (w is not null || h is not null)
        {
            // Follows the anchors, since the size is set against them. A missing w or h keeps the
            // present size.
            it.SetSize(new(w ?? it.Size.X, h ?? it.Size.Y));
        }
        if (margin is not null)
        {
            // Left, right, top, bottom.
            float[] n = TemplateValues.Numbers(margin, 4);
            // A margin acts only on a stretched axis; elsewhere the offsets would change the
            // object's size.
            if (it.AnchorMin.X != it.AnchorMax.X)
            {
                (it.OffsetMin, it.OffsetMax) = (it.OffsetMin with { X = n[0] }, it.OffsetMax with { X = -n[1] });
            }
            if (it.AnchorMin.Y != it.AnchorMax.Y)
            {
                (it.OffsetMin, it.OffsetMax) = (it.OffsetMin with { Y = n[3] }, it.OffsetMax with { Y = -n[2] });
            }
        }
        if (element.Take("pivot") is { } pivot)
        {
            // Comes after placing, so the object stays where it is and only its turning point
            // moves.
            it.SetPivotInPlace(TemplateValues.Numbers(pivot, 2) is var p ? new(p[0], p[1]) : default);
        }
        if (element.Take("scale") is { } scale)
        {
            // One number scales both axes, as s[^1] is then s[0]: "2" gives (2, 2, 1) and "2 3"
            // gives (2, 3, 1).
            it.LocalScale = TemplateValues.Numbers(scale, scale.Contains(' ') ? 2 : 1) is var s ? new(s[0], s[^1], 1) : default;
        }
        if (element.Take("rotation") is { } rotation)
        {
            it.LocalEuler = new(0, 0, TemplateValues.Numbers(rotation, 1)[0]);
        }

        float? Number(string name) => element.Take(name) is { } text ? TemplateValues.Numbers(text, 1)[0] : null;
    }

    private static Vector2 PointOf(string at)
    {
        // An axis that isn't named stays in the middle: "top" gives (.5, 1) and "center" (.5, .5).
        float x = at.Contains("left") ? 0 : at.Contains("right") ? 1 : .5f;
        float y = at.Contains("top") ? 1 : at.Contains("bottom") ? 0 : .5f;
        // Contains would also accept "topleft", so each word between the hyphens is checked.
        foreach (string word in at.Split('-'))
        {
            if (word is not ("top" or "bottom" or "left" or "right" or "center"))
            {
                throw new FormatException($"\"{at}\" is no place; \"top-left\", \"right\" and \"center\" are.");
            }
        }
        return new(x, y);
    }
}
