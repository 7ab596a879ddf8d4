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

/// <summary>Uses some keys itself while it is selected, such as a text field; the selection then leaves them alone.</summary>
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
            return;
        var before = current;
        current = to;
        foreach (var component in Listeners(before))
            component.OnDeselected();
        foreach (var component in Listeners(to))
            component.OnSelected();
    }

    internal static void PointerPressed(SceneObject? target)
    {
        ByKeys = false;
        var control = target?.GetAbove<Selectable>();
        Set(control is { IsInteractable: true } ? control.Owner : null);
    }

    internal static void Process()
    {
        if (current is not null && (current.IsMissing() || !current.ActiveInHierarchy))
            Set(null);
        for (int i = 0; i < Input.Events.Count; i++)
        {
            var happened = Input.Events[i];
            bool isUsed = Current is { } selected && Use(selected, happened);
            if (happened is not KeyDown(var key, var repeats))
                continue;
            if (isUsed)
                usedKeys.Add(key);
            else if (!repeats)
                usedKeys.Remove(key);
        }
    }

    /// <summary>Whether the last press of the key did something to the selected control, so that it means nothing else.</summary>
    public static bool HasUsed(Key key) => usedKeys.Contains(key);

    private static bool Use(SceneObject selected, InputEvent happened)
    {
        if (selected.Get<ITypingTarget>() is { } target && target.Takes(happened))
            return true;
        if (happened is not KeyDown(var key, _))
            return false;
        if (selected.Get<IKeyUser>() is { } user && user.Uses(key))
            return true;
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
            case Key.Tab:
                Step(selected, Input.Shift);
                return true;
            case Key.Return or Key.KeypadEnter or Key.Space:
                PointerHandlers.Tell(selected, PointerKind.Click, new PointerEvent());
                return true;
            default:
                return false;
        }
    }

    /// <summary>Goes on to the nearest control in a direction.</summary>
    public static bool Move(SceneObject from, Vector2 way)
    {
        if (from.Get<Selectable>()?.FindNext(way) is not { } next)
            return false;
        ByKeys = true;
        Set(next.Owner);
        return true;
    }

    /// <summary>Goes on to the next control of the same canvas, in the order of the tree, and round at its end.</summary>
    private static void Step(SceneObject from, bool back)
    {
        var all = (from.GetAbove<Canvas>()?.Owner ?? from).GetAllBelow<Selectable>();
        all.RemoveAll(control => control.Owner != from && !control.IsInteractable);
        int index = all.FindIndex(control => control.Owner == from);
        if (index < 0 || all.Count < 2)
            return;
        ByKeys = true;
        Set(all[(index + (back ? all.Count - 1 : 1)) % all.Count].Owner);
    }

    private static IEnumerable<ISelected> Listeners(SceneObject? of) => of.IsMissing() ? [] : of.GetAll<ISelected>();

    internal static void Reset()
    {
        current = null;
        ByKeys = false;
        usedKeys.Clear();
    }
}
