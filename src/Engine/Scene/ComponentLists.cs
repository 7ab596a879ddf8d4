/*
 * Keeps one list of running components for each per-frame hook, and a queue of those whose Start
 * is still due. A component is added when it is enabled and removed when it is disabled; CallStart
 * works off the queue, and Run walks one list. Reflection finds once per class which hooks it
 * overrides.
 */
using System;
using System.Collections.Generic;
using System.Reflection;

namespace Engine;

/// <summary>Which running components want which per-frame hook. A class that doesn't override a hook costs nothing.</summary>
internal static class ComponentLists
{
    private static readonly Hook[] FrameHooks = [Hook.FixedUpdate, Hook.Update, Hook.LateUpdate];
    private static readonly Dictionary<Type, Hook[]> HooksOfType = [];
    private static readonly List<Component> Starting = [];
    /// <summary>
    /// Parallel to FrameHooks: the list for a hook has the same index.
    /// </summary>
    private static readonly List<Component?>[] Lists = [[], [], []];

    public static void Add(Component component)
    {
        if (!component.Started)
        {
            Starting.Add(component);
        }
        foreach (var hook in HooksOf(component.GetType()))
        {
            ListOf(hook).Add(component);
        }
    }

    public static void Remove(Component component)
    {
        if (!component.Started)
        {
            Starting.Remove(component);
        }
        foreach (var hook in HooksOf(component.GetType()))
        {
            // Only emptied here, since the list may be running; Run closes the gaps.
            var list = ListOf(hook);
            int index = list.LastIndexOf(component);
            if (index >= 0)
            {
                list[index] = null;
            }
        }
    }

    /// <summary>
    /// The queue can shrink during the loop: if the first of 3 switches the other two off, Remove
    /// takes them out and the loop ends with left at 2.
    /// </summary>
    public static void CallStart()
    {
        // What a start hook switches on starts in the next frame.
        for (int left = Starting.Count; left > 0 && Starting.Count > 0; left--)
        {
            var component = Starting[0];
            Starting.RemoveAt(0);
            // Set before the hook, so that a component that switches itself off and on in Start is
            // not queued again.
            component.Started = true;
            component.Call(Hook.Start);
        }
    }

    public static void Run(Hook hook)
    {
        var list = ListOf(hook);
        bool gaps = false;
        // The count is taken first, so components that a hook adds wait for the next Run.
        for (int i = 0, count = list.Count; i < count; i++)
        {
            if (list[i] is not { } component)
            {
                gaps = true;
            }
            else if (component.Started)
            {
                component.Call(hook);
            }
        }
        if (gaps)
        {
            list.RemoveAll(static c => c is null);
        }
    }

    public static void Reset()
    {
        Starting.Clear();
        foreach (var list in Lists)
        {
            list.Clear();
        }
    }

    private static List<Component?> ListOf(Hook hook) => Lists[Array.IndexOf(FrameHooks, hook)];

    private static Hook[] HooksOf(Type type)
    {
        if (!HooksOfType.TryGetValue(type, out var hooks))
        {
            HooksOfType[type] = hooks = FindHooks(type);
        }
        return hooks;
    }

    /// <summary>
    /// The enum names must equal the method names in Component, or an override is not found.
    /// </summary>
    private static Hook[] FindHooks(Type type) => Array.FindAll(FrameHooks, hook => Overrides(type, hook.ToString()));

    private static bool Overrides(Type type, string hook)
    {
        for (var t = type; t is not null && t != typeof(Component); t = t.BaseType)
        {
            // Sees only what t itself declares, hence the climb; the base definition tells an
            // override from a new method of the same name.
            var method = t.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.DeclaredOnly, []);
            if (method?.GetBaseDefinition().DeclaringType == typeof(Component))
            {
                return true;
            }
        }
        return false;
    }
}
