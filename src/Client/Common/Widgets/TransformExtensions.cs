using System;
using System.Linq;
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>Searches and walks the tree of objects, and arranges rectangles.</summary>
public static partial class TransformExtensions
{
    /// <summary>A direct child goes first; then each child is searched to its depth before the next one.</summary>
    public static Transform FindChildByRecursion(this Transform parent, string name)
    {
        if (parent.IsMissing())
        {
            return null;
        }
        return parent.Owner.Find(name)?.Transform
            ?? parent.Children.Select(child => child.FindChildByRecursion(name)).FirstOrDefault(found => found != null);
    }

    /// <summary>Covers the parent exactly, whatever the anchors were.</summary>
    public static void SetFullParent(this Transform rect)
    {
        rect.FillParent();
        rect.Pivot = new(.5f, .5f);
    }

    /// <summary>The canvas at the top of the scene that this one lies on.</summary>
    public static Canvas GetRootCanvas(this Component component)
    {
        var top = component.Owner;
        while (top.Parent is { } parent)
        {
            top = parent;
        }
        return top.ActiveInHierarchy ? top.Get<Canvas>() : null;
    }

    /// <summary>Where another pivot lies in the parent's space.</summary>
    public static Vector3 GetNewAnchor(this Transform rect, Vector2 newPivot) =>
        rect.Parent.PointToLocal(rect.PointToWorld(new Vector3((newPivot - rect.Pivot) * rect.Size, 0)));

    /// <summary>Moves the pivot and leaves the rectangle where it is.</summary>
    public static void ChangePivot(this Transform rect, Vector2 newPivot) => rect.SetPivotInPlace(newPivot);

    /// <summary>Calls for the children of this moment; the callback may move, add or destroy them.</summary>
    public static void ForeachChildren(this Transform transform, Action<Transform> callback)
    {
        foreach (var child in transform.Children.ToArray())
        {
            callback?.Invoke(child);
        }
    }

    /// <summary>Each one goes before its own children.</summary>
    public static void ForeachChildrenRecursive(this Transform transform, Action<Transform> callback) =>
        transform.ForeachChildren(child =>
        {
            callback?.Invoke(child);
            child.ForeachChildrenRecursive(callback);
        });

    /// <summary>Every transform has a rectangle.</summary>
    public static Transform ToRectTransform(this Transform transform) => transform;
}
