using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>Brings the sizes and places of what changed up to date, once a frame or at once when asked.</summary>
public static class Layout
{
    /// <summary>A layout that changes itself again and again goes on in the next frame.</summary>
    private const int MostRounds = 4;

    private static readonly List<Transform> Dirty = [];
    private static readonly List<Transform> Round = [];
    private static Transform? rebuilding;

    /// <summary>Something about the size of this object, or its children, changed.</summary>
    public static void MarkDirty(Transform transform)
    {
        if (!transform.Owner.ActiveInHierarchy)
        {
            return;
        }
        // Groups that hold each other are worked out together, from the topmost one.
        var top = transform;
        for (var above = transform.Parent; above is not null && Controls(above); above = above.Parent)
        {
            top = above;
        }
        // Where nobody asks for sizes, nothing can change.
        if (top == transform && !Controls(top))
        {
            return;
        }
        // What a rebuild changes below itself is its own doing.
        if (rebuilding is not null && top.IsIn(rebuilding))
        {
            return;
        }
        if (!Dirty.Contains(top))
        {
            Dirty.Add(top);
        }
    }

    /// <summary>A group that leaves children their sizes closes up around a new size.</summary>
    internal static void ChildResized(Transform parent)
    {
        if (parent.Owner.ActiveInHierarchy && Controls(parent))
        {
            MarkDirty(parent);
        }
    }

    /// <summary>Works the layout of an object and all below it out now.</summary>
    public static void Rebuild(Transform transform)
    {
        var before = rebuilding;
        rebuilding = transform;
        try
        {
            Measure(transform, 0);
            Arrange(transform, 0);
            Measure(transform, 1);
            Arrange(transform, 1);
        }
        finally
        {
            rebuilding = before;
        }
        Dirty.Remove(transform);
    }

    /// <summary>Works out all that is dirty now.</summary>
    public static void Update()
    {
        // Who hears of a new size may ask for this again.
        if (rebuilding is not null)
        {
            return;
        }
        for (int round = 0; round < MostRounds && Dirty.Count > 0; round++)
        {
            Round.Clear();
            Round.AddRange(Dirty);
            Dirty.Clear();
            foreach (var transform in Round)
            {
                if (transform.IsDestroyed || !transform.Owner.ActiveInHierarchy)
                {
                    continue;
                }
                try { Rebuild(transform); }
                catch (Exception e) { EngineLog.Exception(e, $"Layout of \"{transform.Owner.Path}\""); }
            }
        }
    }

    private static void Measure(Transform transform, int axis)
    {
        if (!transform.Owner.ActiveInHierarchy)
        {
            return;
        }
        // Children first: a group sums up what they want.
        for (int i = 0; i < transform.Children.Count; i++)
        {
            Measure(transform.Children[i], axis);
        }
        MeasureOwn(transform, axis, first: true);
        // Those that overrule others, such as a limit, ask them first.
        MeasureOwn(transform, axis, first: false);
        // What takes its own size has it before a group above adds it up.
        Set(transform, axis, ownSize: true);
    }

    private static void MeasureOwn(Transform transform, int axis, bool first)
    {
        var components = transform.Owner.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not (ILayoutElement element and Component { IsEnabled: true }) || element.LayoutPriority <= 0 != first)
            {
                continue;
            }
            if (axis == 0)
            {
                element.MeasureWidth();
            }
            else
            {
                element.MeasureHeight();
            }
        }
    }

    private static void Arrange(Transform transform, int axis)
    {
        if (!transform.Owner.ActiveInHierarchy)
        {
            return;
        }
        // What sizes the object itself goes before what places its children in it.
        Set(transform, axis, ownSize: true);
        Set(transform, axis, ownSize: false);
        for (int i = 0; i < transform.Children.Count; i++)
        {
            Arrange(transform.Children[i], axis);
        }
    }

    private static void Set(Transform transform, int axis, bool ownSize)
    {
        var components = transform.Owner.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not (ILayoutController controller and Component { IsEnabled: true }) || controller is ILayoutSelfController != ownSize)
            {
                continue;
            }
            if (axis == 0)
            {
                controller.SetWidths();
            }
            else
            {
                controller.SetHeights();
            }
        }
    }

    private static bool Controls(Transform transform)
    {
        var components = transform.Owner.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is ILayoutController and Component { IsEnabled: true })
            {
                return true;
            }
        }
        return false;
    }

    internal static void Reset()
    {
        Dirty.Clear();
        rebuilding = null;
    }
}
