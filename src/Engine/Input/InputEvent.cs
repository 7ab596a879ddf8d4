/*
 * Describes single happenings of mouse, keys and text input as immutable messages. Input.Script
 * queues them, Input.BeginFrame plays them in order into the state of the frame, and Pointer then
 * goes through the same list to tell objects.
 */
using System.Numerics;

namespace Engine;

public abstract record InputEvent;

/// <param name="Position">In pixels from the lower left.</param>
public sealed record MouseMoved(Vector2 Position) : InputEvent;
public sealed record MouseDown(MouseButton Button = MouseButton.Left) : InputEvent;
public sealed record MouseUp(MouseButton Button = MouseButton.Left) : InputEvent;
/// <summary>
/// Several in one frame add up in Input.Wheel.
/// </summary>
public sealed record WheelTurned(Vector2 By) : InputEvent;
/// <summary>
/// Input.BeginFrame swaps it for a copy with Shift and Control as they are right after this key
/// went down, so values set when queuing are overwritten.
/// </summary>
public sealed record KeyDown(Key Key, bool Repeated = false) : InputEvent
{
    /// <summary>Held at that moment. By the end of a long frame they may be up again.</summary>
    public bool Shift { get; init; }
    public bool Control { get; init; }
}
public sealed record KeyUp(Key Key) : InputEvent;
public sealed record TextTyped(string Text) : InputEvent;
public sealed record TextComposed(string Text) : InputEvent;

public enum MouseButton { Left, Right, Middle }

public enum Key
{
    None,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
    Keypad0, Keypad1, Keypad2, Keypad3, Keypad4, Keypad5, Keypad6, Keypad7, Keypad8, Keypad9, KeypadEnter,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Escape, Return, Tab, Space, Backspace, Delete, Insert,
    Left, Right, Up, Down, Home, End, PageUp, PageDown,
    LeftShift, RightShift, LeftControl, RightControl, LeftAlt, RightAlt, LeftCommand, RightCommand,
    Minus, Equal, Comma, Period, Slash, Semicolon, Quote, LeftBracket, RightBracket, Backslash, Backquote,
}
