using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>Finding components by class or interface, and objects by path.</summary>
public sealed partial class SceneObject
{
    /// <summary>The first own component that is a <typeparamref name="T"/>, or null.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
        {
            if (component is T found)
            {
                return found;
            }
        }
        return Transform as T;
    }

    public Component? Get(Type type)
    {
        foreach (var component in components)
        {
            if (type.IsInstanceOfType(component))
            {
                return component;
            }
        }
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    public IEnumerable<T> GetAll<T>() where T : class
    {
        foreach (var component in components)
        {
            if (component is T found)
            {
                yield return found;
            }
        }
    }

    /// <summary>The first one on this object or below it, depth first. Whether this object itself is on makes no difference.</summary>
    /// <param name="inactive">Also look at objects below it that are switched off.</param>
    public T? GetBelow<T>(bool inactive = false) where T : class
    {
        if (Get<T>() is { } own)
        {
            return own;
        }
        var children = Transform.Children;
        for (int i = 0; i < children.Count; i++)
        {
            if ((inactive || children[i].Owner.Active) && children[i].Owner.GetBelow<T>(inactive) is { } found)
            {
                return found;
            }
        }
        return null;
    }

    /// <summary>All on this object and below it, depth first, as <see cref="GetBelow{T}"/> finds them.</summary>
    public List<T> GetAllBelow<T>(bool inactive = false) where T : class
    {
        var found = new List<T>();
        Collect(found, inactive);
        return found;
    }

    private void Collect<T>(List<T> found, bool inactive) where T : class
    {
        foreach (var component in components)
        {
            if (component is T wanted)
            {
                found.Add(wanted);
            }
        }
        if (Transform is T place)
        {
            found.Add(place);
        }
        foreach (var child in Transform.Children)
        {
            if (inactive || child.Owner.Active)
            {
                child.Owner.Collect(found, inactive);
            }
        }
    }

    /// <summary>The nearest one, on this object or above it.</summary>
    public T? GetAbove<T>(bool inactive = false) where T : class
    {
        for (var at = this; at is not null; at = at.Parent)
        {
            if ((inactive || at.ActiveInHierarchy) && at.Get<T>() is { } found)
            {
                return found;
            }
        }
        return null;
    }

    public SceneObject? Parent => Transform.Parent?.Owner;

    /// <summary>The object at a path of names such as "Panel/Title", counted from this one; switched-off ones count.</summary>
    public SceneObject? Find(string path)
    {
        var at = this;
        foreach (var name in path.Split('/', StringSplitOptions.RemoveEmptyEntries))
        {
            at = at.Child(name);
            if (at is null)
            {
                return null;
            }
        }
        return at;
    }

    /// <summary>The first object of that name below this one, depth first; switched-off ones count.</summary>
    public SceneObject? FindBelow(string name)
    {
        foreach (var child in Transform.Children)
        {
            if (child.Owner.Name == name)
            {
                return child.Owner;
            }
            if (child.Owner.FindBelow(name) is { } found)
            {
                return found;
            }
        }
        return null;
    }

    private SceneObject? Child(string name)
    {
        foreach (var child in Transform.Children)
        {
            if (child.Owner.Name == name)
            {
                return child.Owner;
            }
        }
        return null;
    }

    /// <summary>"/Root/Panel/Title".</summary>
    public string Path => (Parent?.Path ?? "") + "/" + Name;
}
