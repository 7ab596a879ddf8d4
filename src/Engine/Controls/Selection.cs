using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Hears when keys go to its object, and when they don't any more.</summary>
public interface ISelected
{
    void OnSelected();
    void OnDeselected();
}

/// <summary>Uses some keys itself while it, or something below it, is selected; the selection then leaves them alone.</summary>
public interface IKeyUser { bool Uses(Key key); }

/// <summary>Takes what is typed while it is selected.</summary>
public interface ITypingTarget
{
    /// <summary>False leaves it to the selection.</summary>
    bool Takes(InputEvent happened);
}

/// <summary>Which control the keys go to.</summary>
public static class Selection
{
    private static readonly HashSet<Key> usedKeys = [];
    private static SceneObject? current;

    public static SceneObject? Current => current.OrNull();

    /// <summary>Whether the player steers by keys just now, which a ring around the selected control shows.</summary>
    public static bool ByKeys { get; private set; }

    public static void Set(SceneObject? to)
    {
        to = to.OrNull();
        if (current == to)
        {
            return;
        }
        var before = current;
        current = to;
        Tell(before, isSelected: false);
        // Whoever heard of it may have chosen another one.
        if (current == to)
        {
            Tell(to, isSelected: true);
        }
    }

    private static void Tell(SceneObject? it, bool isSelected)
    {
        if (it.IsMissing())
        {
            return;
        }
        for (int i = 0; i < it.Components.Count; i++)
        {
            if (it.Components[i] is not ISelected listener)
            {
                continue;
            }
            try
            {
                if (isSelected)
                {
                    listener.OnSelected();
                }
                else
                {
                    listener.OnDeselected();
                }
            }
            catch (Exception e)
            {
                EngineLog.Exception(e, $"{listener.GetType().Name} on \"{it.Name}\" and the selection");
            }
        }
    }

    /// <summary>Where keys can go now, in reading order.</summary>
    internal static List<Selectable> Controls => Host.Current?.DrawList.FindControls() ?? [];

    internal static void PointerPressed(SceneObject? target)
    {
        ByKeys = false;
        var control = target?.GetAbove<Selectable>();
        if (control is { TakesFocus: false })
        {
            return;
        }
        Set(control is { IsInteractable: true } ? control.Owner : null);
    }

    internal static void Process()
    {
        if (current is not null && (current.IsMissing() || !current.ActiveInHierarchy))
        {
            Set(null);
        }
        for (int i = 0; i < Input.Events.Count; i++)
        {
            var happened = Input.Events[i];
            bool isUsed = Current is { } selected ? Use(selected, happened) : happened is KeyDown { Key: Key.Tab } first && Step(null, first.Shift);
            if (happened is not KeyDown(var key, var repeats))
            {
                continue;
            }
            if (isUsed)
            {
                usedKeys.Add(key);
            }
            else if (!repeats)
            {
                usedKeys.Remove(key);
            }
        }
    }

    /// <summary>Whether the last press of the key did something to the selected control, so that it means nothing else.</summary>
    public static bool HasUsed(Key key) => usedKeys.Contains(key);

    /// <summary>Whether the key was pressed in this frame and did nothing to the selected control, such as a text that is typed.</summary>
    public static bool Leaves(Key key) => Input.IsPressed(key) && !HasUsed(key);

    private static bool Use(SceneObject selected, InputEvent happened)
    {
        if (selected.Get<ITypingTarget>() is { } target && target.Takes(happened))
        {
            return true;
        }
        if (happened is not KeyDown(var key, var repeats) pressed)
        {
            return false;
        }
        for (var at = selected; at is not null; at = at.Parent)
        {
            if (at.Get<IKeyUser>() is { } user && user.Uses(key))
            {
                return true;
            }
        }
        if (key == Key.Tab)
        {
            return Step(selected, pressed.Shift);
        }
        // Who steers by mouse doesn't see what is selected, and means the view that he looks at.
        if (!ByKeys)
        {
            return false;
        }
        switch (key)
        {
            case Key.Left:
                return Move(selected, -Vector2.UnitX);
            case Key.Right:
                return Move(selected, Vector2.UnitX);
            case Key.Up:
                return Move(selected, Vector2.UnitY);
            case Key.Down:
                return Move(selected, -Vector2.UnitY);
            case Key.Return or Key.KeypadEnter or Key.Space:
                return Click(selected, repeats);
            default:
                return false;
        }
    }

    private static bool Click(SceneObject selected, bool repeats)
    {
        if (!Controls.Exists(control => control.Owner == selected))
        {
            return false;
        }
        if (!repeats)
        {
            PointerHandlers.Tell(selected, PointerKind.Click, new PointerEvent());
        }
        return true;
    }

    /// <summary>Goes on to the nearest control in a direction.</summary>
    public static bool Move(SceneObject from, Vector2 way)
    {
        if (from.Get<Selectable>()?.FindNext(way) is not { } next)
        {
            return false;
        }
        GoTo(next);
        return true;
    }

    /// <summary>Goes on to the next control, and round at the end. From nowhere it goes to the first.</summary>
    private static bool Step(SceneObject? from, bool back)
    {
        var all = Controls;
        if (all.Count == 0)
        {
            return false;
        }
        int index = all.FindIndex(control => control.Owner == from);
        int next = index < 0 ? back ? all.Count - 1 : 0 : (index + (back ? all.Count - 1 : 1)) % all.Count;
        GoTo(all[next]);
        return true;
    }

    private static void GoTo(Selectable next)
    {
        ByKeys = true;
        Set(next.Owner);
        for (var at = next.Owner.Parent; at is not null; at = at.Parent)
        {
            at.Get<ScrollRect>()?.BringIntoView(next.Transform);
        }
    }

    internal static void Reset()
    {
        current = null;
        ByKeys = false;
        usedKeys.Clear();
    }
}
