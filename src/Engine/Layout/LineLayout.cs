using System;
using System.Numerics;

namespace Engine;

/// <summary>Puts its children side by side.</summary>
public class RowLayout : LineLayout
{
    protected sealed override int Line => 0;
}

/// <summary>Puts its children one below the other.</summary>
public class ColumnLayout : LineLayout
{
    protected sealed override int Line => 1;
}

/// <summary>
/// A row or a column. A child whose size it controls gets its least size, then room up to what it wants, then its share of
/// what is left; another, and one that says nothing about its size, keeps the size it has.
/// </summary>
public abstract class LineLayout : LayoutGroup
{
    private float spacing;
    private bool controlWidth, controlHeight, expandWidth, expandHeight;

    /// <summary>0 for a row, 1 for a column.</summary>
    protected abstract int Line { get; }

    public float Spacing { get => spacing; set => Set(ref spacing, value); }

    /// <summary>Gives the children their widths.</summary>
    public bool ControlWidth { get => controlWidth; set => Set(ref controlWidth, value); }
    public bool ControlHeight { get => controlHeight; set => Set(ref controlHeight, value); }

    /// <summary>Every child takes a share of the room that is left.</summary>
    public bool ExpandWidth { get => expandWidth; set => Set(ref expandWidth, value); }
    public bool ExpandHeight { get => expandHeight; set => Set(ref expandHeight, value); }

    private bool Controls(int axis) => axis == 0 ? controlWidth : controlHeight;

    private bool Controls(Transform child, int axis) => Controls(axis) && (Expands(axis) || LayoutSize.IsTold(child, axis));

    private bool Expands(int axis) => axis == 0 ? expandWidth : expandHeight;

    protected override void Measure(int axis)
    {
        float least = 0, wanted = 0, share = 0;
        foreach (var child in Children)
        {
            var size = SizesOf(child, axis);
            if (axis == Line)
            {
                least += size.Min + spacing;
                wanted += size.Preferred + spacing;
                share += size.Flexible;
            }
            else
            {
                least = Math.Max(least, size.Min);
                wanted = Math.Max(wanted, size.Preferred);
                share = Math.Max(share, size.Flexible);
            }
        }
        if (axis == Line && Children.Count > 0)
        {
            least -= spacing;
            wanted -= spacing;
        }
        float edges = Padding.Along(axis);
        SetOwnSize(axis, least + edges, Math.Max(least, wanted) + edges, share);
    }

    protected override void Arrange(int axis)
    {
        if (axis == Line)
        {
            ArrangeAlong(axis);
        }
        else
        {
            ArrangeAcross(axis);
        }
    }

    private void ArrangeAcross(int axis)
    {
        float room = Along(Transform.Size, axis) - Padding.Along(axis);
        foreach (var child in Children)
        {
            var (least, wanted, share) = SizesOf(child, axis);
            float taken = Math.Clamp(room, least, Math.Max(least, share > 0 ? Math.Max(room, least) : wanted));
            Put(child, axis, StartOf(axis, taken), taken);
        }
    }

    private void ArrangeAlong(int axis)
    {
        float room = Along(Transform.Size, axis);
        var (least, wanted, shares) = axis == 0 ? (MinWidth, PreferredWidth, FlexibleWidth) : (MinHeight, PreferredHeight, FlexibleHeight);
        float left = Math.Max(0, room - wanted);
        float used = Math.Clamp(room, least, Math.Max(least, wanted)) - Padding.Along(axis);
        float at = shares > 0 ? Padding.Before(axis) : StartOf(axis, used);
        // Between the least and the wanted sizes all children grow evenly.
        float growth = wanted > least ? Math.Clamp((room - least) / (wanted - least), 0, 1) : 0;
        foreach (var child in Children)
        {
            var size = SizesOf(child, axis);
            float taken = float.Lerp(size.Min, size.Preferred, growth) + (shares > 0 ? left * size.Flexible / shares : 0);
            Put(child, axis, at, taken);
            at += taken + spacing;
        }
    }

    /// <summary>A child that keeps its own size is aligned in the room it was given.</summary>
    private void Put(Transform child, int axis, float at, float room)
    {
        if (Controls(child, axis))
        {
            Place(child, axis, at, room);
        }
        else
        {
            Place(child, axis, at + (room - Along(child.Size, axis)) * AlignmentAlong(axis));
        }
    }

    private (float Min, float Preferred, float Flexible) SizesOf(Transform child, int axis)
    {
        float share = Expands(axis) ? 1 : 0;
        if (!Controls(child, axis))
        {
            return (Along(child.Size, axis), Along(child.Size, axis), share);
        }
        // What was stretched before may become small again.
        if (!LayoutSize.IsTold(child, axis))
        {
            return (0, Along(child.Size, axis), share);
        }
        return (LayoutSize.Min(child, axis), LayoutSize.Preferred(child, axis), Math.Max(share, LayoutSize.Flexible(child, axis)));
    }

    private static float Along(Vector2 size, int axis) => axis == 0 ? size.X : size.Y;
}
