/*
 * Turns SDL events of one window into input records for Input.Script, and carries the game's text
 * area and cursor back to SDL. Read handles one event at a time, and LetGo makes up a release of
 * the left button that the window wasn't told of. Update compares the game's wishes with the last
 * applied ones in the fields, and calls SDL only where they differ. SDL counts window units from
 * the top and the game counts pixels from the bottom, so Pixel and PlaceText convert in opposite
 * directions. The SDL cursor made here is owned here until it is replaced or Dispose runs.
 */
using System;
using System.Numerics;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>Brings mouse, keys and typed text of a window to the game, and the cursor and the place of text to the window.</summary>
internal sealed unsafe class WindowInput(SDL_Window* window) : IDisposable
{
    private Texture? cursorPicture;
    private Vector2 cursorHotspot;
    /// <summary>
    /// Null while the system's default cursor is shown; otherwise it must be destroyed here.
    /// </summary>
    private SDL_Cursor* cursor;
    private Rect? textArea;

    /// <summary>Pixels of one of the window's own units.</summary>
    private float Density => SDL_GetWindowPixelDensity(window);

    public void Read(in SDL_Event happened)
    {
        switch (happened.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                Input.Script(new MouseMoved(Pixel(happened.motion.x, happened.motion.y)));
                break;
            // With a button held the leave is ignored, so a drag that goes past the edge keeps its
            // last position.
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE when SDL_GetMouseState(null, null) == 0:
                Input.Script(new MouseMoved(new(-1, -1)));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                // Other buttons are dropped whole, without even the move below.
                if (ButtonOf(happened.button.Button) is not { } button)
                {
                    break;
                }
                // The move goes first, so that the press or release counts at the event's own
                // position and not at that of an earlier motion.
                Input.Script(new MouseMoved(Pixel(happened.button.x, happened.button.y)));
                Input.Script(happened.Type == SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN ? new MouseDown(button) : new MouseUp(button));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                Input.Script(new WheelTurned(new(happened.wheel.x, happened.wheel.y)));
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN:
                Input.Script(new KeyDown(KeyNames.Of(happened.key), happened.key.repeat));
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP:
                Input.Script(new KeyUp(KeyNames.Of(happened.key)));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                Input.Script(new TextTyped(happened.text.GetText() ?? ""));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                Input.Script(new TextComposed(happened.edit.GetText() ?? ""));
                break;
        }
    }

    /// <summary>A button that was let go elsewhere is up here too. The pointer has left, so nothing is hit.</summary>
    public void LetGo()
    {
        // The global state comes from the system and not from this window's events, so it also
        // knows of a release outside. Nothing is done while the button is still down, or when the
        // game doesn't hold it.
        if ((SDL_GetGlobalMouseState(null, null) & SDL_MouseButtonFlags.SDL_BUTTON_LMASK) != 0 || !Input.IsHeld(MouseButton.Left))
        {
            return;
        }
        Input.Script(new MouseMoved(new(-1, -1)));
        Input.Script(new MouseUp());
    }

    /// <summary>Follows what the game has set since the last frame.</summary>
    public void Update()
    {
        if (Input.TextArea != textArea)
        {
            PlaceText(Input.TextArea);
        }
        if (Cursor.Picture != cursorPicture || Cursor.Hotspot != cursorHotspot)
        {
            ShowCursor();
        }
    }

    private void PlaceText(Rect? area)
    {
        // Stored before the early return, so that Update doesn't stop text input again each frame.
        textArea = area;
        if (area is not { } place)
        {
            SDL_StopTextInput(window);
            return;
        }
        // From pixels to window units, with the top edge measured from above: at density 2, a
        // screen height of 1000 and YMax 300, y is (1000 - 300) / 2 = 350.
        float density = Density;
        var inWindow = new SDL_Rect
        {
            x = (int)(place.XMin / density), y = (int)((Screen.Height - place.YMax) / density),
            w = (int)(place.Width / density), h = (int)(place.Height / density),
        };
        SDL_SetTextInputArea(window, &inWindow, 0);
        if (!SDL_TextInputActive(window))
        {
            SDL_StartTextInput(window);
        }
    }

    private void ShowCursor()
    {
        (cursorPicture, cursorHotspot) = (Cursor.Picture, Cursor.Hotspot);
        // The old cursor is destroyed only after another has been set, so that the one in use
        // isn't taken away.
        var before = cursor;
        cursor = cursorPicture is null ? null : MakeCursor(cursorPicture, cursorHotspot, SDL_GetWindowDisplayScale(window));
        // Null stands for no picture and also for a cursor that SDL failed to make; both show the
        // default.
        SDL_SetCursor(cursor == null ? SDL_GetDefaultCursor() : cursor);
        if (before != null)
        {
            SDL_DestroyCursor(before);
        }
    }

    private static SDL_Cursor* MakeCursor(Texture picture, Vector2 hotspot, float scale)
    {
        // The cast cuts off fractions, and a side never falls below one pixel: 32 at scale 1.5
        // gives 48, while 1 at scale 0.5 would give 0 and becomes 1.
        var info = new SKImageInfo(Math.Max(1, (int)(picture.Width * scale)), Math.Max(1, (int)(picture.Height * scale)), SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using var pixels = new SKBitmap(info);
        using (var map = pixels.PeekPixels())
        {
            picture.PixelsAt(new Vector2(scale)).ScalePixels(map, new SKSamplingOptions(SKFilterMode.Linear));
        }
        // The surface borrows the bitmap's memory, so the bitmap must outlive it. SDL names the
        // format from the highest bits down, so on a little-endian machine ABGR8888 is the byte
        // order of Skia's Rgba8888.
        var surface = SDL_CreateSurfaceFrom(info.Width, info.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, pixels.GetPixels(), info.RowBytes);
        var made = SDL_CreateColorCursor(surface, (int)(hotspot.X * scale), (int)(hotspot.Y * scale));
        SDL_DestroySurface(surface);
        return made;
    }

    /// <summary>
    /// At density 2 and a screen height of 1000, the window position (10, 20) becomes (20, 960).
    /// </summary>
    private Vector2 Pixel(float x, float y) => new(x * Density, Screen.Height - y * Density);

    private static MouseButton? ButtonOf(SDLButton button) => button switch
    {
        SDLButton.SDL_BUTTON_LEFT => MouseButton.Left,
        SDLButton.SDL_BUTTON_RIGHT => MouseButton.Right,
        SDLButton.SDL_BUTTON_MIDDLE => MouseButton.Middle,
        _ => null,
    };

    public void Dispose()
    {
        if (cursor != null)
        {
            SDL_DestroyCursor(cursor);
        }
        cursor = null;
    }
}
