/*
 * Turns an SDL key event into the engine's Key. Of first looks at the letter that the key prints,
 * and only without one from a to z at its place on the keyboard, in a table that is filled once,
 * before the first lookup.
 */
using System.Collections.Generic;
using SDL;
using static SDL.SDL_Scancode;

namespace Engine;

/// <summary>From the window system's keys to the engine's.</summary>
internal static class KeyNames
{
    private static readonly Dictionary<SDL_Scancode, Key> Places = new()
    {
        [SDL_SCANCODE_KP_0] = Key.Keypad0, [SDL_SCANCODE_KP_ENTER] = Key.KeypadEnter,
        [SDL_SCANCODE_0] = Key.Digit0,
        [SDL_SCANCODE_ESCAPE] = Key.Escape, [SDL_SCANCODE_RETURN] = Key.Return, [SDL_SCANCODE_TAB] = Key.Tab,
        [SDL_SCANCODE_SPACE] = Key.Space, [SDL_SCANCODE_BACKSPACE] = Key.Backspace, [SDL_SCANCODE_DELETE] = Key.Delete, [SDL_SCANCODE_INSERT] = Key.Insert,
        [SDL_SCANCODE_LEFT] = Key.Left, [SDL_SCANCODE_RIGHT] = Key.Right, [SDL_SCANCODE_UP] = Key.Up, [SDL_SCANCODE_DOWN] = Key.Down,
        [SDL_SCANCODE_HOME] = Key.Home, [SDL_SCANCODE_END] = Key.End, [SDL_SCANCODE_PAGEUP] = Key.PageUp, [SDL_SCANCODE_PAGEDOWN] = Key.PageDown,
        [SDL_SCANCODE_LSHIFT] = Key.LeftShift, [SDL_SCANCODE_RSHIFT] = Key.RightShift,
        [SDL_SCANCODE_LCTRL] = Key.LeftControl, [SDL_SCANCODE_RCTRL] = Key.RightControl,
        [SDL_SCANCODE_LALT] = Key.LeftAlt, [SDL_SCANCODE_RALT] = Key.RightAlt,
        [SDL_SCANCODE_LGUI] = Key.LeftCommand, [SDL_SCANCODE_RGUI] = Key.RightCommand,
        [SDL_SCANCODE_MINUS] = Key.Minus, [SDL_SCANCODE_EQUALS] = Key.Equal, [SDL_SCANCODE_COMMA] = Key.Comma, [SDL_SCANCODE_PERIOD] = Key.Period,
        [SDL_SCANCODE_SLASH] = Key.Slash, [SDL_SCANCODE_SEMICOLON] = Key.Semicolon, [SDL_SCANCODE_APOSTROPHE] = Key.Quote,
        [SDL_SCANCODE_LEFTBRACKET] = Key.LeftBracket, [SDL_SCANCODE_RIGHTBRACKET] = Key.RightBracket,
        [SDL_SCANCODE_BACKSLASH] = Key.Backslash, [SDL_SCANCODE_GRAVE] = Key.Backquote,
    };

    /// <summary>
    /// The initializer above has run by now, so these loops add to its entries. They count through
    /// both enums in step, so the keys of each run must follow one another in Key as they do in
    /// SDL.
    /// </summary>
    static KeyNames()
    {
        for (int i = 0; i < 9; i++)
        {
            // SDL puts 0 after 9, so both zeros stand in the table above. With i = 2,
            // SDL_SCANCODE_3 becomes Key.Digit1 + 2.
            Places[SDL_SCANCODE_1 + i] = Key.Digit1 + i;
            Places[SDL_SCANCODE_KP_1 + i] = Key.Keypad1 + i;
        }
        for (int i = 0; i < 12; i++)
        {
            Places[SDL_SCANCODE_F1 + i] = Key.F1 + i;
        }
        for (int i = 0; i < 26; i++)
        {
            // Needed for layouts that print no Latin letters: a Cyrillic one still gives Key.A at
            // the place of A.
            Places[SDL_SCANCODE_A + i] = Key.A + i;
        }
    }

    /// <summary>Letters are taken as the player's keyboard prints them, all other keys by their place.</summary>
    public static Key Of(in SDL_KeyboardEvent key)
    {
        uint printed = (uint)key.key;
        // A key that prints 'c' gives 99 - 97 = 2, so Key.A + 2, wherever it lies. A place that
        // isn't in the table gives the default Key.
        return printed is >= 'a' and <= 'z' ? Key.A + (int)(printed - 'a') : Places.GetValueOrDefault(key.scancode);
    }
}
