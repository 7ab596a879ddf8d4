using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>A named node of a scene: a place, children and components.</summary>
public sealed partial class SceneObject : Destroyable
{
    private readonly List<Component> components = [];
    private bool active = true;

    /// <summary>A new, active object; without a parent it stands at the top of the current scene.</summary>
    public SceneObject(string name, SceneObject? parent = null) : this(name, true)
    {
        if (parent is not null)
        {
            Transform.SetParent(parent.Transform, keepWorldPlace: false);
        }
        else
        {
            Scenes.AddRoot(this);
        }
    }

    private SceneObject(string name, bool active)
    {
        Name = name;
        this.active = active;
        Transform = new Transform(this);
    }

    /// <summary>An object in no scene, as templates are made of. It sleeps until it or one above it is put into a scene.</summary>
    public static SceneObject Detached(string name, bool active = true) => new(name, active);

    /// <summary>Part of the paths by which the game finds its widgets.</summary>
    public string Name { get; set; }

    public Transform Transform { get; }

    /// <summary>The scene it stands in; none while it belongs to a template.</summary>
    public Scene? Scene { get; internal set; }

    /// <summary>Own switch. An object also is off when one above it is.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value || IsDestroyed)
            {
                return;
            }
            active = value;
            Refresh();
            Transform.Parent?.TellChildrenChanged();
        }
    }

    public bool ActiveInHierarchy { get; private set; }

    public IReadOnlyList<Component> Components => components;

    /// <summary>Keeps the object, which must stand at the top, when scenes change.</summary>
    public void KeepAcrossScenes() => Scenes.Keep(this);

    /// <summary>Destroys it with all below it at the end of the frame. Until then it is still there.</summary>
    public void Destroy() => Scenes.DestroyLater(this);

    public void DestroyNow()
    {
        if (IsDestroyed)
        {
            return;
        }
        Active = false;
        DestroyTree();
        Transform.Detach();
        Scenes.RemoveRoot(this);
    }

    private void DestroyTree()
    {
        if (IsDestroyed)
        {
            return;
        }
        foreach (var component in components.ToArray())
        {
            component.CallDestroyed();
        }
        for (int i = Transform.Children.Count - 1; i >= 0; i--)
        {
            Transform.Children[i].Owner.DestroyTree();
        }
        IsDestroyed = true;
        Transform.IsDestroyed = true;
    }

    public T Add<T>() where T : Component, new()
    {
        var component = new T();
        Attach(component);
        return component;
    }

    public Component Add(Type type)
    {
        var component = (Component)Activator.CreateInstance(type)!;
        Attach(component);
        return component;
    }

    /// <summary>Events that the template bound; copies bind them again.</summary>
    internal List<EventBinding>? Bindings;

    /// <summary>
    /// A copy of this object and all below it, as it is now. It is named with "(Clone)" behind. Listeners, routines and tweens
    /// that code started stay behind.
    /// </summary>
    /// <param name="parent">None puts the copy to the top of the current scene.</param>
    public SceneObject Copy(SceneObject? parent = null)
    {
        var copy = Copier.Copy(this);
        copy.Name += "(Clone)";
        copy.Transform.SetParent(parent?.Transform, keepWorldPlace: false);
        return copy;
    }

    internal void AddCopy(Component component, bool enabled)
    {
        component.Owner = this;
        components.Add(component);
        component.IsEnabled = enabled;
    }

    internal void Attach(Component component)
    {
        component.Owner = this;
        components.Add(component);
        if (!ActiveInHierarchy)
        {
            return;
        }
        component.CallCreated();
        component.CallEnabled();
    }

    internal void Remove(Component component) => components.Remove(component);

    private bool IsMeantToRun => active && Scene is not null && Transform.Parent?.Owner.ActiveInHierarchy != false;

    /// <summary>Brings "active in hierarchy" and the hooks of this subtree up to date.</summary>
    internal void Refresh()
    {
        if (IsMeantToRun == ActiveInHierarchy)
        {
            return;
        }
        if (IsMeantToRun)
        {
            Wake([this]);
        }
        else
        {
            Pointer.LeaveAll(this);
            // Whoever heard of it may have switched it on again.
            if (IsMeantToRun || !ActiveInHierarchy)
            {
                return;
            }
            SwitchOff();
            Disable();
            Routines.StopInactive();
        }
    }

    /// <summary>
    /// Switches subtrees on together. Everything counts as active before the first creation hook, so that hooks find each
    /// other's objects, and everything is created before anything is told that it is on.
    /// </summary>
    internal static void Wake(ReadOnlySpan<SceneObject> tops)
    {
        foreach (var top in tops)
        {
            top.SwitchOn();
        }
        foreach (var top in tops)
        {
            top.Create();
        }
        foreach (var top in tops)
        {
            top.Enable();
        }
    }

    private void SwitchOn()
    {
        if (!active || IsDestroyed)
        {
            return;
        }
        ActiveInHierarchy = true;
        for (int i = 0; i < Transform.Children.Count; i++)
        {
            Transform.Children[i].Owner.SwitchOn();
        }
    }

    private void Create()
    {
        for (int i = 0; i < components.Count && ActiveInHierarchy; i++)
        {
            components[i].CallCreated();
        }
        // A creation hook may switch this object or some of its children off.
        for (int i = 0; i < Transform.Children.Count && ActiveInHierarchy; i++)
        {
            Transform.Children[i].Owner.Create();
        }
    }

    private void Enable()
    {
        for (int i = 0; i < components.Count && ActiveInHierarchy; i++)
        {
            components[i].CallEnabled();
        }
        for (int i = 0; i < Transform.Children.Count && ActiveInHierarchy; i++)
        {
            Transform.Children[i].Owner.Enable();
        }
    }

    private void SwitchOff()
    {
        ActiveInHierarchy = false;
        for (int i = 0; i < Transform.Children.Count; i++)
        {
            if (Transform.Children[i].Owner.ActiveInHierarchy)
            {
                Transform.Children[i].Owner.SwitchOff();
            }
        }
    }

    private void Disable()
    {
        for (int i = 0; i < components.Count; i++)
        {
            components[i].CallDisabled();
        }
        for (int i = 0; i < Transform.Children.Count; i++)
        {
            Transform.Children[i].Owner.Disable();
        }
    }

    internal void CallAll(Hook hook, bool value = false)
    {
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i].IsCreated)
            {
                components[i].Call(hook, value);
            }
        }
    }

    public override string ToString() => Name;
}
