using System;
using System.Collections.Generic;
using Engine;

namespace Core;

/// <summary>Through this a view reaches its widgets: by their place in the list or by their id.</summary>
public class ComponentLinker : Component
{
    private readonly List<ComponentRef> componentRefs = [];

    public IReadOnlyList<ComponentRef> ComponentRefs => componentRefs;

    /// <summary>The component T of the object at a place. An empty place gives null, an object without a T fails.</summary>
    public T? UnsafeGet<T>(int index) where T : class
    {
        var linked = componentRefs[index];
        if (linked.Object is null)
        {
            return null;
        }
        return linked.As<T>() ?? throw new InvalidCastException($"\"{linked.Object.Name}\" at {index} of \"{Owner.Path}\" has no {typeof(T).Name}.");
    }

    /// <summary>The component T of the object with that id, or null.</summary>
    public T? Get<T>(string id) where T : class => componentRefs.Find(r => r.Id == id).As<T>();

    /// <param name="index">Places before it that nobody took stay empty; -1 is the next free one.</param>
    internal void Set(int index, string? id, SceneObject? target)
    {
        if (index < 0)
        {
            index = componentRefs.Count;
        }
        while (componentRefs.Count <= index)
        {
            componentRefs.Add(default);
        }
        componentRefs[index] = new(id, target);
    }
}

public readonly record struct ComponentRef(string? Id, SceneObject? Object)
{
    internal T? As<T>() where T : class => Object as T ?? Object?.Get<T>();
}
