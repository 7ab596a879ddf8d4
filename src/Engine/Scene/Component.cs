using System;
using System.Collections;
using System.Collections.Generic;

namespace Engine;

/// <summary>Behaviour of a scene object. The engine calls its hooks; all of them are empty here.</summary>
public abstract class Component : Destroyable
{
    private bool isEnabled = true;
    private bool created;
    private bool enabledCalled;
    private List<Action>? endings;
    internal bool Started;

    /// <summary>The object that carries this component.</summary>
    public SceneObject Owner { get; internal set; } = null!;

    public Transform Transform => Owner.Transform;

    /// <summary>Own switch. See <see cref="IsRunning"/> for whether it also stands on an active object.</summary>
    public bool IsEnabled
    {
        get => isEnabled;
        set
        {
            if (isEnabled == value)
            {
                return;
            }
            isEnabled = value;
            if (value)
            {
                CallEnabled();
            }
            else
            {
                CallDisabled();
            }
        }
    }

    /// <summary>Switched on, on an active object.</summary>
    public bool IsRunning => isEnabled && !IsDestroyed && Owner.ActiveInHierarchy;

    /// <summary>Its routines run for as long as this holds.</summary>
    public virtual bool KeepsRoutines => !IsDestroyed && Owner.ActiveInHierarchy;

    /// <summary>Once, when the object is active for the first time, also when the component is switched off.</summary>
    protected virtual void Created() { }
    protected virtual void Enabled() { }
    /// <summary>Once, before the first update.</summary>
    protected virtual void Start() { }
    /// <summary>Once a frame before <see cref="Update"/>, but not while time stands still.</summary>
    protected virtual void FixedUpdate() { }
    protected virtual void Update() { }
    protected virtual void LateUpdate() { }
    protected virtual void Disabled() { }
    /// <summary>Only when <see cref="Created"/> was called.</summary>
    protected virtual void Destroyed() { }
    /// <summary>The size of the own rectangle changed.</summary>
    protected virtual void RectChanged() { }
    /// <summary>An object further up was changed for another.</summary>
    protected virtual void ParentChanged() { }
    /// <summary>A direct child came, went, moved or was switched on or off.</summary>
    protected virtual void ChildrenChanged() { }
    protected virtual void Paused(bool paused) { }
    protected virtual void Focused(bool focused) { }
    protected virtual void Quitting() { }

    /// <summary>
    /// Starts a routine that ends when this object is switched off or destroyed, and never starts on an inactive one, unless
    /// the component <see cref="KeepsRoutines">keeps its routines</see> longer.
    /// </summary>
    public Routine Run(IEnumerator steps)
    {
        if (!KeepsRoutines)
        {
            EngineLog.Warning($"{GetType().Name} on \"{(IsDestroyed ? "?" : Owner.Name)}\" can't run a routine: it is not active.");
            var none = new Routine(steps, this);
            none.Stop();
            return none;
        }
        return Routines.Run(steps, this);
    }

    public void StopRoutines() => Routines.StopAll(this);

    /// <summary>
    /// Has something end together with this component, also when it was never active. Whatever a component signs on to takes
    /// its owner and calls this, so that nobody has to sign off.
    /// </summary>
    public void WhenGone(Action end)
    {
        if (IsDestroyed)
        {
            Guard(end);
        }
        else
        {
            (endings ??= []).Add(end);
        }
    }

    /// <summary>Removes only this component, at the end of the frame.</summary>
    public void Destroy() => Scenes.DestroyLater(this);

    public void DestroyNow()
    {
        if (IsDestroyed)
        {
            return;
        }
        Owner.Remove(this);
        CallDestroyed();
    }

    public T? Get<T>() where T : class => Owner.Get<T>();

    public T Add<T>() where T : Component, new() => Owner.Add<T>();

    public T? GetBelow<T>(bool inactive = false) where T : class => Owner.GetBelow<T>(inactive);

    public T? GetAbove<T>(bool inactive = false) where T : class => Owner.GetAbove<T>(inactive);

    internal bool IsCreated => created;

    internal void CallCreated()
    {
        if (created || IsDestroyed)
        {
            return;
        }
        created = true;
        Call(Hook.Created);
    }

    internal void CallEnabled()
    {
        if (enabledCalled || !created || !IsRunning)
        {
            return;
        }
        enabledCalled = true;
        ComponentLists.Add(this);
        Call(Hook.Enabled);
    }

    internal void CallDisabled()
    {
        if (!enabledCalled)
        {
            return;
        }
        enabledCalled = false;
        ComponentLists.Remove(this);
        Call(Hook.Disabled);
    }

    internal void CallDestroyed()
    {
        if (IsDestroyed)
        {
            return;
        }
        CallDisabled();
        Routines.StopAll(this);
        if (created)
        {
            Call(Hook.Destroyed);
        }
        IsDestroyed = true;
        endings?.ForEach(Guard);
        endings = null;
    }

    private static void Guard(Action end)
    {
        try { end(); }
        catch (Exception e) { EngineLog.Exception(e, "The end of a component"); }
    }

    /// <summary>Calls a hook; a failure is reported and harms nobody else.</summary>
    internal void Call(Hook hook, bool value = false)
    {
        try
        {
            switch (hook)
            {
                case Hook.Created: Created(); break;
                case Hook.Enabled: Enabled(); break;
                case Hook.Start: Start(); break;
                case Hook.FixedUpdate: FixedUpdate(); break;
                case Hook.Update: Update(); break;
                case Hook.LateUpdate: LateUpdate(); break;
                case Hook.Disabled: Disabled(); break;
                case Hook.Destroyed: Destroyed(); break;
                case Hook.RectChanged: RectChanged(); break;
                case Hook.ParentChanged: ParentChanged(); break;
                case Hook.ChildrenChanged: ChildrenChanged(); break;
                case Hook.Paused: Paused(value); break;
                case Hook.Focused: Focused(value); break;
                case Hook.Quitting: Quitting(); break;
            }
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, $"{GetType().Name} on \"{Owner.Name}\"");
        }
    }
}

internal enum Hook
{
    Created, Enabled, Start, FixedUpdate, Update, LateUpdate, Disabled, Destroyed,
    RectChanged, ParentChanged, ChildrenChanged, Paused, Focused, Quitting,
}
