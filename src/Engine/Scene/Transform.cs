using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>
/// Where an object stands below its parent. Every object has a rectangle; a thing of the world is one of size 0.
/// Spaces are x right, y up, and start at the pivot of their rectangle.
/// </summary>
public sealed partial class Transform : Destroyable
{
    private readonly List<Transform> children = [];

    internal Transform(SceneObject owner) => Owner = owner;

    public SceneObject Owner { get; }

    public Transform? Parent { get; private set; }

    /// <summary>In drawing order: the last one lies on top.</summary>
    public IReadOnlyList<Transform> Children => children;

    public int SiblingIndex
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (Parent is null)
            {
                return;
            }
            int from = SiblingIndex;
            int to = Math.Clamp(value, 0, Parent.children.Count - 1);
            if (from == to)
            {
                return;
            }
            Parent.children.RemoveAt(from);
            Parent.children.Insert(to, this);
            Parent.TellChildrenChanged();
        }
    }

    /// <summary>Whether it is the other one or stands somewhere below it.</summary>
    internal bool IsIn(Transform other)
    {
        for (var at = this; at is not null; at = at.Parent)
        {
            if (at == other)
            {
                return true;
            }
        }
        return false;
    }

    public void MoveFirst() => SiblingIndex = 0;

    public void MoveLast() => SiblingIndex = int.MaxValue;

    /// <summary>Puts the object under another one, as its last child.</summary>
    /// <param name="keepWorldPlace">Keep place, turn and scale in the world, else those below the parent.</param>
    public void SetParent(Transform? parent, bool keepWorldPlace)
    {
        if (parent == Parent && (parent is not null || Owner.Scene is not null))
        {
            return;
        }
        if (parent?.IsIn(this) == true)
        {
            throw new InvalidOperationException($"\"{Owner.Name}\" can't stand below itself.");
        }

        var (position, rotation, scale) = keepWorldPlace ? (Position, Rotation, WorldScale) : default;
        Detach();
        Scenes.RemoveRoot(Owner);
        Parent = parent;
        if (parent is null)
        {
            Scenes.AddRoot(Owner);
        }
        else
        {
            parent.children.Add(this);
            SetScene(parent.Owner.Scene);
        }

        UpdateSize();
        MarkMoved();
        if (keepWorldPlace)
        {
            Position = position;
            Rotation = rotation;
            LocalScale = parent is null ? scale : Divide(scale, parent.WorldScale);
        }
        Owner.Refresh();
        TellParentChanged();
        parent?.TellChildrenChanged();
    }

    internal void Detach()
    {
        var old = Parent;
        Parent = null;
        if (old is null)
        {
            return;
        }
        old.children.Remove(this);
        old.TellChildrenChanged();
    }

    internal void SetScene(Scene? scene)
    {
        if (Owner.Scene == scene)
        {
            return;
        }
        Owner.Scene = scene;
        foreach (var child in children)
        {
            child.SetScene(scene);
        }
    }

    internal void TellChildrenChanged() => Owner.CallAll(Hook.ChildrenChanged);

    private void TellParentChanged()
    {
        Owner.CallAll(Hook.ParentChanged);
        for (int i = 0; i < children.Count; i++)
        {
            children[i].TellParentChanged();
        }
    }

    private static Vector3 Divide(Vector3 a, Vector3 b) =>
        new(b.X == 0 ? 0 : a.X / b.X, b.Y == 0 ? 0 : a.Y / b.Y, b.Z == 0 ? 0 : a.Z / b.Z);
}
