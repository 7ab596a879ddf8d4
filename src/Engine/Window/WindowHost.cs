using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Runtime.CompilerServices;
using System.Runtime.ExceptionServices;
using System.Runtime.InteropServices;
using System.Threading.Tasks;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>Runs the game in a window. Without a graphics card it sends the window only what has changed.</summary>
public sealed unsafe class WindowHost : Host
{
    private const SDL_WindowFlags Flags = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN;

    /// <summary>Under this name the last size is kept, with "full" behind it for a full screen.</summary>
    private const string SizeKey = "Window";

    private readonly FramePacer pacer = new();
    private readonly SDL_Window* window;
    private readonly CardPicture? card;
    private readonly WindowInput input;
    private AudioDevice? sound = AudioDevice.Open();
    private readonly PosixSignalRegistration[] endings;
    private bool screenPaces, isPumping, isHeld;
    private ExceptionDispatchInfo? thrownWhileHeld;

    private SDL_DisplayID display;

    /// <summary>After a change of screens the system takes a while to find the window a place.</summary>
    private double movesUntil;

    /// <param name="width">Without a size it opens as the player left it.</param>
    /// <param name="icon">A picture for the title bar and the task bar.</param>
    public WindowHost(string title, int width = 0, int height = 0, Stream? icon = null)
    {
        // Text fields show themselves what an input method composes.
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition"u8);
        // Or the closed window would also quit by itself.
        SDL_SetHint(SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, "0"u8);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
        {
            throw Failure("The window system can't be reached");
        }
        string state = "";
        if (width <= 0 || height <= 0)
        {
            (width, height, state) = LastSize();
            // The screen may be a smaller one than last time.
            if (RoomOn(SDL_GetPrimaryDisplay()) is var room && (width > room.Width || height > room.Height))
            {
                (width, height) = MiddleSize();
            }
        }
        if (CardPicture.IsLikely)
        {
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DOUBLEBUFFER, 1);
            window = SDL_CreateWindow(title, width, height, Flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
            card = window == null ? null : CardPicture.Open(window);
            if (card is null && window != null)
            {
                SDL_DestroyWindow(window);
            }
        }
        if (card is null)
        {
            // Else the picture would go through an imitated card.
            SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);
            window = SDL_CreateWindow(title, width, height, Flags);
        }
        if (window == null)
        {
            throw Failure("No window can be opened");
        }
        SDL_SetWindowMinimumSize(window, 640, 360);
        if (icon is not null)
        {
            SetIcon(icon);
        }
        Centre();
        if (state == "full")
        {
            SDL_SetWindowFullscreen(window, true);
        }
        else if (state == "max")
        {
            SDL_MaximizeWindow(window);
        }
        SDL_SyncWindow(window);
        input = new WindowInput(window);
        X11Echoes.Silence();
        display = SDL_GetDisplayForWindow(window);
        FitScreen();
        FitPace();
        SDL_AddEventWatch(&RunWhileHeld, 0);
        // The system or the terminal asks the game to end; it saves its things first.
        PosixSignal[] signals = [PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGQUIT, PosixSignal.SIGHUP];
        endings = [.. signals.Select(signal => PosixSignalRegistration.Create(signal, End))];
    }

    /// <summary>Tells what can't be told in the game itself, and waits until it is read.</summary>
    public void Tell(string title, string text)
    {
        EngineLog.Error(text);
        // The message waits for the player, but the system needs no leave to end the program.
        Array.ForEach(endings, ending => ending.Dispose());
        // The letter 0, which stands in some errors, would end the text.
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_INFORMATION, title, text.Replace("\0", ""), window);
    }

    protected internal override string ClipboardText
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public override WindowMode WindowMode => Has(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) ? WindowMode.FullScreen : WindowMode.Windowed;

    public override IReadOnlyList<DisplayMode> DisplayModes => ModesOf(SDL_GetDisplayForWindow(window));

    private static List<DisplayMode> ModesOf(SDL_DisplayID display)
    {
        var found = new List<DisplayMode>();
        using var modes = SDL_GetFullscreenDisplayModes(display);
        var room = RoomOn(display);
        // The largest come first. Displays of virtual machines don't tell how often they draw.
        for (int i = (modes?.Count ?? 0) - 1; i >= 0; i--)
        {
            if (modes![i].w < room.Width && modes[i].h < room.Height)
            {
                found.Add(new(modes![i].w, modes[i].h, modes[i].refresh_rate > 0 ? modes[i].refresh_rate : 60));
            }
        }
        return found;
    }

    public override DisplayMode Room => RoomOn(SDL_GetDisplayForWindow(window));

    private static DisplayMode RoomOn(SDL_DisplayID display)
    {
        SDL_Rect free;
        return SDL_GetDisplayUsableBounds(display, &free) ? new(free.w, free.h, 60) : Unlimited;
    }

    public override DisplayMode WindowSize
    {
        get
        {
            int width, height;
            SDL_GetWindowSize(window, &width, &height);
            // A maximised window comes back to the size that it had.
            if (Has(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED))
            {
                (width, height, _) = LastSize();
            }
            return new(width, height, 60);
        }
    }

    /// <summary>As the player left it; at first a middle one of those that the screen can show.</summary>
    private static (int Width, int Height, string State) LastSize()
    {
        var parts = Preferences.GetText(SizeKey).Split(' ');
        if (parts.Length >= 2 && int.TryParse(parts[0], out int width) && int.TryParse(parts[1], out int height) && width > 0 && height > 0)
        {
            return (width, height, parts.Length > 2 ? parts[2] : "");
        }
        (width, height) = MiddleSize();
        return (width, height, "");
    }

    private static (int Width, int Height) MiddleSize()
    {
        var sizes = ModesOf(SDL_GetPrimaryDisplay()).Select(static mode => (mode.Width, mode.Height)).Distinct().ToList();
        return sizes.Count == 0 ? (1280, 720) : sizes[sizes.Count / 2];
    }

    private void KeepSize()
    {
        string state = WindowMode == WindowMode.FullScreen ? " full" : Has(SDL_WindowFlags.SDL_WINDOW_MAXIMIZED) ? " max" : "";
        // In full screen, the size to come back to stays.
        var (width, height, _) = state.Length > 0 ? LastSize() : (WindowSize.Width, WindowSize.Height, "");
        Preferences.SetText(SizeKey, FormattableString.Invariant($"{width} {height}{state}"));
    }

    private void SetIcon(Stream picture)
    {
        using var codec = SKCodec.Create(picture);
        using var pixels = SKBitmap.Decode(codec, codec.Info.WithColorType(SKColorType.Bgra8888).WithAlphaType(SKAlphaType.Unpremul));
        var surface = SDL_CreateSurfaceFrom(pixels.Width, pixels.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888, pixels.GetPixels(), pixels.RowBytes);
        SDL_SetWindowIcon(window, surface);
        SDL_DestroySurface(surface);
    }

    private void Centre() => SDL_SetWindowPosition(window, (int)SDL_WINDOWPOS_CENTERED, (int)SDL_WINDOWPOS_CENTERED);

    /// <summary>The window stays on the screen where the player saw it last, unless that one is gone.</summary>
    private void ComeIntoSight()
    {
        int left, top, width, height, title;
        SDL_Rect bounds;
        if (!SDL_GetDisplayBounds(display, &bounds))
        {
            display = SDL_GetPrimaryDisplay();
            SDL_GetDisplayBounds(display, &bounds);
        }
        SDL_GetWindowPosition(window, &left, &top);
        SDL_GetWindowSize(window, &width, &height);
        var middle = new SDL_Point { x = left + width / 2, y = top + height / 2 };
        if (WindowMode == WindowMode.Windowed && !SDL_PointInRect(&middle, &bounds))
        {
            SDL_SetWindowPosition(window, bounds.x + (bounds.w - width) / 2, bounds.y + (bounds.h - height) / 2);
        }
        else if (SDL_GetDisplayUsableBounds(display, &bounds) && SDL_GetWindowBordersSize(window, &title, null, null, null)
            && top - title < bounds.y && !Has(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MAXIMIZED))
        {
            // Without its title in sight, nobody could move or close it.
            SDL_SetWindowPosition(window, left, bounds.y + title);
        }
    }

    /// <summary>Runs frames until the game quits.</summary>
    public void Run()
    {
        while (!IsQuitting)
        {
            RunFrame();
        }
    }

    private void RunFrame() => Step(pacer.Next(screenPaces && !Has(SDL_WindowFlags.SDL_WINDOW_MINIMIZED)));

    /// <summary>
    /// Windows and macOS keep this call while the player moves or resizes the window, or has its menu open. Meanwhile
    /// the frames run from <see cref="RunWhileHeld"/>, and make do with what is known already.
    /// </summary>
    private void PumpEvents()
    {
        if (isHeld)
        {
            return;
        }
        isPumping = true;
        SDL_PumpEvents();
        isPumping = false;
        thrownWhileHeld?.Throw();
    }

    /// <summary>Told of every event at once, also on other threads. Of a held window the system says again and again that it may be drawn.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool RunWhileHeld(IntPtr _, SDL_Event* happened)
    {
        const int Held = 1;
        if (happened->Type != SDL_EventType.SDL_EVENT_WINDOW_EXPOSED || happened->window.data1 != Held
            || IsQuitting || Current is not WindowHost { isPumping: true, isHeld: false, thrownWhileHeld: null } host)
        {
            return true;
        }
        host.isHeld = true;
        try
        {
            host.RunFrame();
        }
        catch (Exception exception)
        {
            // It must not cross the system's own code.
            host.thrownWhileHeld = ExceptionDispatchInfo.Capture(exception);
        }
        host.isHeld = false;
        return true;
    }

    public override void SetWindow(int width, int height, WindowMode mode)
    {
        if (mode != WindowMode)
        {
            SDL_SetWindowFullscreen(window, mode == WindowMode.FullScreen);
        }
        if (mode != WindowMode.Windowed || width <= 0 || height <= 0)
        {
            return;
        }
        SDL_SyncWindow(window);
        if (WindowSize is var now && now.Width == width && now.Height == height)
        {
            return;
        }
        SDL_RestoreWindow(window);
        SDL_SetWindowSize(window, width, height);
        Centre();
    }

    protected override void ReadInput()
    {
        PumpEvents();
        SDL_Event next;
        while (SDL_PeepEvents(&next, 1, SDL_EventAction.SDL_GETEVENT, (uint)SDL_EventType.SDL_EVENT_FIRST, (uint)SDL_EventType.SDL_EVENT_LAST) == 1)
        {
            switch (next.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT:
                    Quit();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                    Close();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                    FitScreen();
                    KeepSize();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED:
                case SDL_EventType.SDL_EVENT_WINDOW_ENTER_FULLSCREEN:
                    KeepSize();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_LEAVE_FULLSCREEN:
                    KeepSize();
                    movesUntil = Time.RealNow + 1;
                    break;
                case SDL_EventType.SDL_EVENT_DISPLAY_REMOVED:
                    movesUntil = Time.RealNow + 1;
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                    DrawList.ForgetSeen();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_CHANGED:
                    display = Time.RealNow < movesUntil ? display : (SDL_DisplayID)next.window.data1;
                    FitPace();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                    Tell(Hook.Focused, next.Type == SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED);
                    break;
                case SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED when sound is null && !next.adevice.recording:
                    // The first loudspeakers or headphones. Later ones take over by themselves.
                    sound = AudioDevice.Open();
                    foreach (var music in Scenes.FindAll<AudioPlayer>().Where(static player => player is { Loop: true, IsPlaying: true }))
                    {
                        music.Play();
                    }
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                case SDL_EventType.SDL_EVENT_WINDOW_RESTORED:
                    Tell(Hook.Paused, next.Type == SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED);
                    input.LetGo();
                    break;
                case SDL_EventType.SDL_EVENT_KEY_DOWN when IsAltReturn(next.key):
                    SetWindow(0, 0, WindowMode == WindowMode.FullScreen ? WindowMode.Windowed : WindowMode.FullScreen);
                    break;
                default:
                    input.Read(next);
                    break;
            }
        }
        input.Update();
        if (Time.RealNow < movesUntil)
        {
            ComeIntoSight();
        }
    }

    protected override void Draw()
    {
        if (Has(SDL_WindowFlags.SDL_WINDOW_MINIMIZED))
        {
            return;
        }
        if (card is null)
        {
            base.Draw();
        }
        else if (DrawList.FindChanges().Count > 0)
        {
            card.Draw(DrawTo);
        }
        if (Time.Frame == 1)
        {
            // Nobody sees it empty.
            SDL_ShowWindow(window);
            movesUntil = Time.RealNow + 1;
            EngineLog.Info($"First picture after {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds:F2} s");
        }
    }

    /// <summary>Copies what has changed to the window.</summary>
    private protected override void Show(KeptScreen kept, List<SKRectI> changes)
    {
        var picture = kept.Pixels;
        var shown = SDL_GetWindowSurface(window);
        var drawn = SDL_CreateSurfaceFrom(picture.Width, picture.Height, picture.ColorType == SKColorType.Bgra8888 ? SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888 : SDL_PixelFormat.SDL_PIXELFORMAT_XBGR8888, picture.GetPixels(), picture.RowBytes);
        if (shown == null || drawn == null)
        {
            throw Failure("The window can't be drawn into");
        }
        Span<SDL_Rect> parts = stackalloc SDL_Rect[changes.Count];
        for (int i = 0; i < parts.Length; i++)
        {
            var part = new SDL_Rect { x = changes[i].Left, y = changes[i].Top, w = changes[i].Width, h = changes[i].Height };
            parts[i] = part;
            SDL_BlitSurface(drawn, &part, shown, &part);
        }
        fixed (SDL_Rect* first = parts)
        {
            SDL_UpdateWindowSurfaceRects(window, first, parts.Length);
        }
        SDL_DestroySurface(drawn);
    }

    internal override SKSurface NewSurface(int width, int height) => card?.NewSurface(width, height) ?? base.NewSurface(width, height);

    internal override IVoice NewVoice(AudioClip clip) => sound?.NewVoice(clip) ?? base.NewVoice(clip);

    protected internal override bool Open(Uri place) => SDL_OpenURL(place.AbsoluteUri);

    protected internal override Task<string?> PickFile(string kind, string[] endings) => FileDialog.Open(window, kind, endings);

    public override SKImage Snapshot()
    {
        if (card is null)
        {
            return base.Snapshot();
        }
        using var copy = NewSurface(Screen.Width, Screen.Height);
        DrawTo(copy.Canvas);
        using var seen = copy.Snapshot();
        return seen.ToRasterImage(ensurePixelData: true);
    }

    public override void Dispose()
    {
        SDL_RemoveEventWatch(&RunWhileHeld, 0);
        base.Dispose();
        foreach (var ending in endings)
        {
            ending.Dispose();
        }
        sound?.Dispose();
        input.Dispose();
        card?.Dispose();
        SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    private void End(PosixSignalContext signal)
    {
        signal.Cancel = true;
        MainThread.Post(static _ => Quit(), null);
    }

    private void FitScreen()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        Screen.SetSize(width, height);
    }

    private void FitPace()
    {
        var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window));
        bool usual = mode != null && mode->refresh_rate is > 55 and < 62;
        screenPaces = card is not null && SDL_GL_SetSwapInterval(usual ? 1 : 0) && usual;
    }

    private static bool IsAltReturn(in SDL_KeyboardEvent key) =>
        key.scancode == SDL_Scancode.SDL_SCANCODE_RETURN && (key.mod & SDL_Keymod.SDL_KMOD_ALT) != 0 && !key.repeat;

    private bool Has(SDL_WindowFlags flag) => (SDL_GetWindowFlags(window) & flag) != 0;

    private static InvalidOperationException Failure(string what) => new($"{what}: {SDL_GetError()}");
}
