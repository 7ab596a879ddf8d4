using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Mouse and keys as they are in this frame. A host fills it before the frame begins; tests fill it by <see cref="Script"/>.</summary>
public static class Input
{
    private static readonly HashSet<Key> Keys = [];
    private static readonly HashSet<Key> KeysPressed = [];
    private static readonly HashSet<Key> KeysReleased = [];
    private static readonly HashSet<MouseButton> Buttons = [];
    private static readonly HashSet<MouseButton> ButtonsPressed = [];
    private static readonly HashSet<MouseButton> ButtonsReleased = [];
    private static readonly List<InputEvent> Waiting = [];
    private static readonly List<InputEvent> Frame = [];

    /// <summary>In pixels from the lower left.</summary>
    public static Vector2 MousePosition { get; private set; } = new(-1, -1);

    /// <summary>Where the mouse was when a button last went down or up. Within the same frame it may have moved on.</summary>
    public static Vector2 ButtonPosition { get; private set; }

    /// <summary>Notches since the last frame; up and right are positive.</summary>
    public static Vector2 Wheel { get; private set; }

    /// <summary>What an input method is composing and has not committed yet.</summary>
    public static string Composition { get; private set; } = "";

    /// <summary>
    /// The caret that typed text goes to, in pixels from the lower left; none when nobody takes text. A window opens
    /// the system's text input for it and shows its suggestions beside it.
    /// </summary>
    public static Rect? TextArea { get; set; }

    /// <summary>What happened since the last frame, in order, for those who need more than the state: text fields, the pointer.</summary>
    public static IReadOnlyList<InputEvent> Events => Frame;

    public static bool AnyKeyHeld => Keys.Count > 0 || Buttons.Count > 0;

    public static bool IsHeld(Key key) => Keys.Contains(key);
    public static bool IsPressed(Key key) => KeysPressed.Contains(key);
    public static bool IsReleased(Key key) => KeysReleased.Contains(key);
    public static bool IsHeld(MouseButton button) => Buttons.Contains(button);
    public static bool IsPressed(MouseButton button) => ButtonsPressed.Contains(button);
    public static bool IsReleased(MouseButton button) => ButtonsReleased.Contains(button);

    public static bool Shift => IsHeld(Key.LeftShift) || IsHeld(Key.RightShift);
    public static bool Control => IsHeld(Key.LeftControl) || IsHeld(Key.RightControl) || IsHeld(Key.LeftCommand) || IsHeld(Key.RightCommand);

    /// <summary>Queues something for the next frame.</summary>
    public static void Script(InputEvent happened) => Waiting.Add(happened);

    /// <summary>The press in this frame isn't meant for anything, so nobody hears of it.</summary>
    internal static void Overlook(MouseButton button) => ButtonsPressed.Remove(button);

    internal static void BeginFrame()
    {
        KeysPressed.Clear();
        KeysReleased.Clear();
        ButtonsPressed.Clear();
        ButtonsReleased.Clear();
        Wheel = Vector2.Zero;
        Frame.Clear();
        // After a long frame several clicks may wait. Each gets a frame of its own, since it may change what the next one meets.
        bool clicked = false;
        foreach (var happened in Waiting)
        {
            if (clicked && happened is MouseDown)
            {
                break;
            }
            clicked |= happened is MouseUp;
            Frame.Add(happened);
        }
        Waiting.RemoveRange(0, Frame.Count);
        for (int i = 0; i < Frame.Count; i++)
        {
            Apply(Frame[i]);
            if (Frame[i] is KeyDown pressed)
            {
                Frame[i] = pressed with { Shift = Shift, Control = Control };
            }
        }
    }

    private static void Apply(InputEvent happened)
    {
        switch (happened)
        {
            case MouseMoved(var position):
                MousePosition = position;
                break;
            case MouseDown(var button):
                Buttons.Add(button);
                ButtonsPressed.Add(button);
                ButtonPosition = MousePosition;
                break;
            case MouseUp(var button):
                Buttons.Remove(button);
                ButtonsReleased.Add(button);
                ButtonPosition = MousePosition;
                break;
            case WheelTurned(var by):
                Wheel += by;
                break;
            case KeyDown(var key, _):
                if (Keys.Add(key))
                {
                    KeysPressed.Add(key);
                }
                break;
            case KeyUp(var key):
                Keys.Remove(key);
                KeysReleased.Add(key);
                break;
            case TextComposed(var text):
                Composition = text;
                break;
            case TextTyped:
                Composition = "";
                break;
        }
    }

    internal static void Reset()
    {
        Waiting.Clear();
        BeginFrame();
        Keys.Clear();
        Buttons.Clear();
        Composition = "";
        TextArea = null;
        MousePosition = new(-1, -1);
    }
}
