/*
 * Forms the base of components that measure and place the children of their object. In a rebuild
 * Layout calls MeasureWidth, SetWidths, MeasureHeight and SetHeights in that order. A derived
 * class supplies Measure, which reports the group's own size through SetOwnSize, and Arrange,
 * which can use StartOf and Place to position each child. The children are collected in
 * MeasureWidth alone and serve all four steps. Changes in between only mark the layout dirty.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Where the content of a group, or a text, lies in its room.</summary>
public enum Alignment
{
    /// <summary>
    /// The order is used in arithmetic: the value modulo 3 is the column, divided by 3 the row.
    /// MiddleRight is 5, so it gives 2 / 2 = 1 across and 1 / 2 = 0.5 down.
    /// </summary>
    UpperLeft, UpperCenter, UpperRight,
    MiddleLeft, MiddleCenter, MiddleRight,
    LowerLeft, LowerCenter, LowerRight,
}

/// <summary>Room at the four edges.</summary>
public readonly record struct Padding(float Left, float Right, float Top, float Bottom)
{
    public Padding(float all) : this(all, all, all, all) { }

    public float Along(int axis) => axis == 0 ? Left + Right : Top + Bottom;

    /// <summary>At the left, or at the top.</summary>
    public float Before(int axis) => axis == 0 ? Left : Top;
}

/// <summary>Places its children. Along the vertical axis everything counts from the top.</summary>
public abstract class LayoutGroup : Component, ILayoutElement, ILayoutController
{
    private Padding padding;
    private Alignment childAlignment;
    /// <summary>
    /// X belongs to the width and Y to the height. They keep what SetOwnSize last stored until the
    /// axis is measured again.
    /// </summary>
    private Vector2 min, preferred, flexible;

    public Padding Padding { get => padding; set => Set(ref padding, value); }

    public Alignment ChildAlignment { get => childAlignment; set => Set(ref childAlignment, value); }

    public virtual float MinWidth => min.X;
    public virtual float PreferredWidth => preferred.X;
    public virtual float FlexibleWidth => flexible.X;
    public virtual float MinHeight => min.Y;
    public virtual float PreferredHeight => preferred.Y;
    public virtual float FlexibleHeight => flexible.Y;
    /// <summary>
    /// With 0 the group is measured in the first of Layout's two passes over an object's
    /// components; those above 0 come later and can already read its result.
    /// </summary>
    public virtual int LayoutPriority => 0;

    /// <summary>The children that take part, in order.</summary>
    protected List<Transform> Children { get; } = [];

    public virtual void MeasureWidth()
    {
        FindChildren();
        Measure(0);
    }

    /// <summary>
    /// Works on the children that MeasureWidth found, so that has to run first.
    /// </summary>
    public virtual void MeasureHeight() => Measure(1);

    public virtual void SetWidths() => Arrange(0);

    public virtual void SetHeights() => Arrange(1);

    protected abstract void Measure(int axis);

    protected abstract void Arrange(int axis);

    protected virtual void FindChildren()
    {
        Children.Clear();
        var all = Transform.Children;
        for (int i = 0; i < all.Count; i++)
        {
            if (all[i].Owner.ActiveInHierarchy && !IsIgnored(all[i].Owner))
            {
                Children.Add(all[i]);
            }
        }
    }

    protected void SetOwnSize(int axis, float least, float wanted, float share)
    {
        if (axis == 0)
        {
            (min.X, preferred.X, flexible.X) = (least, wanted, share);
        }
        else
        {
            (min.Y, preferred.Y, flexible.Y) = (least, wanted, share);
        }
    }

    /// <summary>0 at the left or top, 1 at the right or bottom.</summary>
    protected float AlignmentAlong(int axis) => (axis == 0 ? (int)childAlignment % 3 : (int)childAlignment / 3) / 2f;

    /// <summary>Where content of that size begins.</summary>
    protected float StartOf(int axis, float contentSize)
    {
        // In a group 200 wide with 10 of padding on each side, centred content of 100 begins at 10
        // + (180 - 100) * 0.5 = 50. Content larger than the room makes the difference negative
        // and, unless aligned to the start, begins before the padding ends.
        float room = (axis == 0 ? Transform.Size.X : Transform.Size.Y) - padding.Along(axis);
        return padding.Before(axis) + (room - contentSize) * AlignmentAlong(axis);
    }

    /// <summary>Puts a child at a distance from the left or top edge.</summary>
    protected static void Place(Transform child, int axis, float at, float? size = null)
    {
        // Both anchors go to one edge, so that SizeDelta along this axis is the size itself and no
        // longer a difference to the parent. The other axis keeps its values.
        var (min, max, pivot) = (child.AnchorMin, child.AnchorMax, child.Pivot);
        if (axis == 0)
        {
            child.AnchorMin = min with { X = 0 };
            child.AnchorMax = max with { X = 0 };
            if (size is { } width)
            {
                child.SizeDelta = child.SizeDelta with { X = width };
            }
            // The position is that of the pivot: a child 80 wide with its pivot at 0.5, placed at
            // 10, gets 10 + 40 = 50. Size is read only now because the lines above may have
            // changed it.
            child.AnchoredPosition = child.AnchoredPosition with { X = at + child.Size.X * pivot.X };
        }
        else
        {
            child.AnchorMin = min with { Y = 1 };
            child.AnchorMax = max with { Y = 1 };
            if (size is { } height)
            {
                child.SizeDelta = child.SizeDelta with { Y = height };
            }
            // Up is positive and the anchor is at the top, so distances turn negative: 10 from the
            // top, 40 high and a pivot at 0.5 give -10 - 20 = -30.
            child.AnchoredPosition = child.AnchoredPosition with { Y = -at - child.Size.Y * (1 - pivot.Y) };
        }
    }

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
        {
            return;
        }
        field = value;
        MarkDirty();
    }

    protected void MarkDirty()
    {
        // Properties may be set before there is an owner; Enabled then marks the layout.
        if (Owner is not null)
        {
            Layout.MarkDirty(Transform);
        }
    }

    protected override void Enabled() => MarkDirty();

    protected override void Disabled() => MarkDirty();

    /// <summary>
    /// Alignment, and in a grid the number of columns, depends on the group's own size. Layout
    /// drops marks from inside the tree it is rebuilding, so sizes set there don't start another
    /// round.
    /// </summary>
    protected override void RectChanged() => MarkDirty();

    protected override void ChildrenChanged() => MarkDirty();

    /// <summary>An object may carry several marks; it is left out only when all of them say so.</summary>
    private static bool IsIgnored(SceneObject child)
    {
        // Tells a child without enabled marks, which takes part, from one whose marks all say to
        // leave it out.
        bool marked = false;
        var components = child.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not (ILayoutIgnorer mark and Component { IsEnabled: true }))
            {
                continue;
            }
            if (!mark.IgnoresLayout)
            {
                return false;
            }
            marked = true;
        }
        return marked;
    }
}
