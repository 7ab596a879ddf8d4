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
            return;
        // Groups that hold each other are worked out together, from the topmost one.
        var top = transform;
        for (var above = transform.Parent; above is not null && Controls(above); above = above.Parent)
            top = above;
        // What a rebuild changes below itself is its own doing.
        if (rebuilding is not null && IsBelow(top, rebuilding))
            return;
        if (!Dirty.Contains(top))
            Dirty.Add(top);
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
        for (int round = 0; round < MostRounds && Dirty.Count > 0; round++)
        {
            Round.Clear();
            Round.AddRange(Dirty);
            Dirty.Clear();
            foreach (var transform in Round)
                if (!transform.IsDestroyed && transform.Owner.ActiveInHierarchy)
                    Rebuild(transform);
        }
    }

    private static void Measure(Transform transform, int axis)
    {
        if (!transform.Owner.ActiveInHierarchy)
            return;
        // Children first: a group sums up what they want.
        for (int i = 0; i < transform.Children.Count; i++)
            Measure(transform.Children[i], axis);
        var components = transform.Owner.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not (ILayoutElement element and Component { IsEnabled: true }))
                continue;
            if (axis == 0)
                element.MeasureWidth();
            else
                element.MeasureHeight();
        }
    }

    private static void Arrange(Transform transform, int axis)
    {
        if (!transform.Owner.ActiveInHierarchy)
            return;
        var components = transform.Owner.Components;
        // What sizes the object itself goes before what places its children in it.
        for (int pass = 0; pass < 2; pass++)
        {
            for (int i = 0; i < components.Count; i++)
            {
                if (components[i] is not (ILayoutController controller and Component { IsEnabled: true }) || controller is ILayoutSelfController == (pass == 1))
                    continue;
                if (axis == 0)
                    controller.SetWidths();
                else
                    controller.SetHeights();
            }
        }
        for (int i = 0; i < transform.Children.Count; i++)
            Arrange(transform.Children[i], axis);
    }

    private static bool Controls(Transform transform)
    {
        var components = transform.Owner.Components;
        for (int i = 0; i < components.Count; i++)
            if (components[i] is ILayoutController and Component { IsEnabled: true })
                return true;
        return false;
    }

    private static bool IsBelow(Transform transform, Transform other)
    {
        for (var at = transform; at is not null; at = at.Parent)
            if (at == other)
                return true;
        return false;
    }

    internal static void Reset()
    {
        Dirty.Clear();
        rebuilding = null;
    }
}
