using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Turns the mouse into events of the objects below it.</summary>
public static class Pointer
{
    /// <summary>Canvas units that a press may move before it becomes a drag.</summary>
    private const float DragDistance = 6;

    /// <summary>Seconds in which a second press at the same place belongs to the first one.</summary>
    private const double DoubleClickTime = .3;

    /// <summary>Seconds until somebody can have seen what is new.</summary>
    private const double ReactionTime = .2;

    private static readonly PointerEvent Now = new();
    private static readonly List<SceneObject> Hovered = [];
    private static readonly List<SceneObject> Above = [];
    private static SceneObject? pressHandler, clickHandler, dragOwner;
    private static bool isPressing, mayClick;
    private static SceneObject? clickedLast;
    private static double pressedAt;

    /// <summary>Whether the pointer has been on what was clicked last ever since.</summary>
    private static bool isStillThere;

    /// <summary>The object under the pointer, or null.</summary>
    public static SceneObject? Target => Now.Target.OrNull();

    public static bool IsDragging => Now.IsDragging;

    /// <summary>Whether the last press was the second one of a double click.</summary>
    public static bool IsDoubleClick { get; private set; }

    /// <summary>Whether the pointer is on an object or on something below it.</summary>
    public static bool IsOver(SceneObject sceneObject) => Hovered.Contains(sceneObject);

    internal static void Process(DrawList drawn)
    {
        var events = Input.Events;
        for (int i = 0; i < events.Count; i++)
        {
            switch (events[i])
            {
                case MouseMoved(var position):
                    Move(drawn, position);
                    break;
                case MouseDown(var button):
                    Press(drawn, button);
                    break;
                case MouseUp(var button):
                    Release(drawn, button);
                    break;
                case WheelTurned(var by):
                    Now.Wheel = by;
                    PointerHandlers.Tell(PointerHandlers.Find(Now.Target, PointerKind.Scroll), PointerKind.Scroll, Now);
                    break;
                case KeyDown:
                    // A key may press a button too, and means it.
                    IsDoubleClick = false;
                    break;
            }
        }
        // Things also come and go under a resting pointer.
        Hover(drawn);
    }

    private static void Move(DrawList drawn, Vector2 position)
    {
        Now.Delta = position - Now.Position;
        Now.Position = position;
        if (dragOwner.IsMissing())
        {
            Hover(drawn);
            return;
        }
        if (!Now.IsDragging)
        {
            if (Vector2.Distance(position, Now.PressPosition) < DragDistance * Screen.PixelsPerUnit)
            {
                return;
            }
            BeginDrag();
        }
        PointerHandlers.Tell(dragOwner, PointerKind.Drag, Now);
    }

    private static void BeginDrag()
    {
        Now.IsDragging = true;
        mayClick = false;
        pressedAt = double.NegativeInfinity;
        if (pressHandler != dragOwner)
        {
            PointerHandlers.Tell(pressHandler, PointerKind.Up, Now);
            pressHandler = null;
        }
        PointerHandlers.Tell(dragOwner, PointerKind.BeginDrag, Now);
    }

    private static void Press(DrawList drawn, MouseButton button)
    {
        if (isPressing)
        {
            // One button at a time, and the left one before the others.
            if (button != Now.Button && button != MouseButton.Left)
            {
                return;
            }
            LetGo();
        }
        Hover(drawn);
        if (IsBlind(button))
        {
            Input.Overlook(button);
            return;
        }
        isPressing = true;
        Now.Button = button;
        Now.Pressed = Now.Target;
        Now.PressPosition = Now.Position;
        Now.IsDragging = false;
        mayClick = true;
        Selection.PointerPressed(Now.Target);
        clickHandler = PointerHandlers.Find(Now.Target, PointerKind.Click);
        pressHandler = PointerHandlers.Find(Now.Target, PointerKind.Down) ?? clickHandler;
        dragOwner = PointerHandlers.Find(Now.Target, PointerKind.Drag);
        PointerHandlers.Tell(pressHandler, PointerKind.Down, Now);
        TellUpToOwner(PointerKind.PotentialDrag);
    }

    /// <summary>
    /// Who presses something hasn't seen yet a sheet that came at this moment. And a double click means what its first click pressed, not
    /// what that one has opened, uncovered or put in its place. A row that was covered while its answer came may be the next one by now.
    /// </summary>
    private static bool IsBlind(MouseButton button)
    {
        var sheet = Now.Target.OrNull()?.GetAbove<ISheet>();
        var clicked = PointerHandlers.Find(Now.Target, PointerKind.Click);
        // It was pressed at some time since the last frame, which may have been a long one.
        double pressed = Time.RealNow - Time.UnscaledDelta;
        bool isSecond = button == Now.Button
            && pressed - pressedAt < DoubleClickTime
            && Vector2.Distance(Now.Position, Now.PressPosition) < DragDistance * Screen.PixelsPerUnit;
        IsDoubleClick = isSecond && !IsDoubleClick;
        if (pressed - sheet?.OpenedAt < ReactionTime || isSecond && (!isStillThere || sheet?.OpenedAt > pressedAt))
        {
            return true;
        }
        (clickedLast, pressedAt, isStillThere) = (clicked, Time.RealNow, true);
        return false;
    }

    private static void Release(DrawList drawn, MouseButton button)
    {
        if (!isPressing || button != Now.Button)
        {
            return;
        }
        TellUp();
        if (mayClick && !clickHandler.IsMissing())
        {
            Hover(drawn);
            if (PointerHandlers.Find(Now.Target, PointerKind.Click) == clickHandler)
            {
                PointerHandlers.Tell(clickHandler, PointerKind.Click, Now);
            }
        }
        LetGo();
    }

    /// <summary>Ends a press without a click.</summary>
    private static void LetGo()
    {
        TellUp();
        EndDrag();
        Now.Pressed = clickHandler = null;
        isPressing = mayClick = false;
    }

    private static void TellUp()
    {
        var handler = pressHandler;
        pressHandler = null;
        PointerHandlers.Tell(handler, PointerKind.Up, Now);
    }

    private static void EndDrag()
    {
        if (Now.IsDragging)
        {
            TellUpToOwner(PointerKind.EndDrag);
        }
        Now.IsDragging = false;
        dragOwner = null;
    }

    /// <summary>What is about to be switched off is neither pressed nor pointed at any more. It still runs, so it hears of it.</summary>
    internal static void LeaveAll(SceneObject below)
    {
        if (IsIn(pressHandler, below))
        {
            TellUp();
        }
        if (IsIn(dragOwner, below))
        {
            EndDrag();
        }
        for (int i = Hovered.Count - 1; i >= 0; i--)
        {
            if (i < Hovered.Count && IsIn(Hovered[i], below))
            {
                Leave(i);
            }
        }
    }

    private static bool IsIn(SceneObject? it, SceneObject top) => it?.Transform.IsIn(top.Transform) == true;

    private static void Leave(int index)
    {
        var left = Hovered[index];
        Hovered.RemoveAt(index);
        PointerHandlers.Tell(left, PointerKind.Exit, Now);
    }

    /// <summary>Objects between the pressed one and the owner of the drag are told too, and take nothing away.</summary>
    private static void TellUpToOwner(PointerKind kind)
    {
        if (dragOwner.IsMissing())
        {
            if (kind == PointerKind.PotentialDrag)
            {
                PointerHandlers.Tell(PointerHandlers.Find(Now.Pressed, kind), kind, Now);
            }
            return;
        }
        for (var at = Now.Pressed.OrNull(); at is not null && at != dragOwner; at = at.Parent)
        {
            PointerHandlers.Tell(at, kind, Now);
        }
        PointerHandlers.Tell(dragOwner, kind, Now);
    }

    private static void Hover(DrawList drawn)
    {
        var (target, canvas) = drawn.Find(Now.Position);
        target ??= Colliders.Find(Now.Position);
        Now.Target = target;
        isStillThere = isStillThere && PointerHandlers.Find(target, PointerKind.Click) == clickedLast;
        if (!isPressing)
        {
            Now.PressCanvas = canvas;
        }
        Above.Clear();
        for (var at = target; at is not null; at = at.Parent)
        {
            Above.Add(at);
        }
        // The innermost one is left first and the outermost one entered first.
        for (int i = Hovered.Count - 1; i >= 0; i--)
        {
            if (i < Hovered.Count && !Above.Contains(Hovered[i]))
            {
                Leave(i);
            }
        }
        for (int i = Above.Count - 1; i >= 0; i--)
        {
            if (Hovered.Contains(Above[i]) || !Above[i].ActiveInHierarchy)
            {
                continue;
            }
            Hovered.Add(Above[i]);
            PointerHandlers.Tell(Above[i], PointerKind.Enter, Now);
        }
    }

    internal static void Reset()
    {
        Hovered.Clear();
        Now.Target = Now.Pressed = pressHandler = clickHandler = dragOwner = null;
        Now.PressCanvas = null;
        Now.IsDragging = isPressing = mayClick = IsDoubleClick = false;
        Now.Position = new(-1, -1);
        (clickedLast, pressedAt) = (null, double.NegativeInfinity);
    }
}
