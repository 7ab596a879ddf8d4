using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Threading.Tasks;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>Runs the game in a window, drawn by the graphics card.</summary>
public sealed unsafe class WindowHost : Host
{
    /// <summary>What the card may keep of pictures. Beyond it, each frame would send them again.</summary>
    private const long PictureMemory = 512 << 20;
    private const uint Rgba8 = 0x8058;

    private readonly FramePacer pacer = new();
    private readonly SDL_Window* window;
    private readonly SDL_GLContextState* gl;
    private readonly GRContext context;
    private readonly WindowInput input;
    private readonly AudioDevice? sound = AudioDevice.Open();
    private GRBackendRenderTarget? target;
    private SKSurface? surface;
    private readonly PosixSignalRegistration[] endings;
    private bool screenPaces;

    public WindowHost(string title, int width = 1280, int height = 720) : base(width, height)
    {
        // Text fields show themselves what an input method composes.
        SDL_SetHint(SDL_HINT_IME_IMPLEMENTED_UI, "composition"u8);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw Failure("The window system can't be reached");
        // Where windows are measured in pixels, a fine screen needs more of them.
        float scale = Math.Max(1, SDL_GetDisplayContentScale(SDL_GetPrimaryDisplay()));
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_DOUBLEBUFFER, 1);
        window = SDL_CreateWindow(title, (int)(width * scale), (int)(height * scale),
            SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);
        if (window == null)
            throw Failure("No window can be opened");
        SDL_SetWindowMinimumSize(window, 640, 360);
        gl = SDL_GL_CreateContext(window);
        if (gl == null || !SDL_GL_MakeCurrent(window, gl))
            throw Failure("The window can't be drawn with OpenGL");

        // Names of another library crash the loader under some window systems.
        using var functions = GRGlInterface.Create(static name =>
            name.StartsWith("egl", StringComparison.Ordinal) ? IntPtr.Zero : SDL_GL_GetProcAddress(name));
        context = GRContext.CreateGl(functions) ?? throw new InvalidOperationException("The graphics card's OpenGL can't be used.");
        context.SetResourceCacheLimit(PictureMemory);
        input = new WindowInput(window);
        FitScreen();
        FitPace();
        // The system asks the game to end; it saves its things first.
        endings = [PosixSignalRegistration.Create(PosixSignal.SIGTERM, End), PosixSignalRegistration.Create(PosixSignal.SIGINT, End)];
    }

    protected internal override string ClipboardText
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public override WindowMode WindowMode => Has(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) ? WindowMode.FullScreen : WindowMode.Windowed;

    public override IReadOnlyList<DisplayMode> DisplayModes
    {
        get
        {
            var found = new List<DisplayMode>();
            using var modes = SDL_GetFullscreenDisplayModes(SDL_GetDisplayForWindow(window));
            // The largest come first. Displays of virtual machines don't tell how often they draw.
            for (int i = (modes?.Count ?? 0) - 1; i >= 0; i--)
                found.Add(new(modes![i].w, modes[i].h, modes[i].refresh_rate > 0 ? modes[i].refresh_rate : 60));
            return found;
        }
    }

    /// <summary>Runs frames until the game quits.</summary>
    public void Run()
    {
        while (!IsQuitting)
            Step(pacer.Next(screenPaces && !Has(SDL_WindowFlags.SDL_WINDOW_MINIMIZED)));
    }

    public override void SetWindow(int width, int height, WindowMode mode)
    {
        SDL_SetWindowFullscreen(window, mode == WindowMode.FullScreen);
        if (mode == WindowMode.Windowed && width > 0 && height > 0)
        {
            SDL_SyncWindow(window);
            SDL_SetWindowSize(window, width, height);
        }
    }

    protected override void ReadInput()
    {
        SDL_Event next;
        while (SDL_PollEvent(&next))
        {
            switch (next.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT:
                case SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                    Quit();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
                    FitScreen();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_CHANGED:
                    FitPace();
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                    Tell(Hook.Focused, next.Type == SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED);
                    break;
                case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                case SDL_EventType.SDL_EVENT_WINDOW_RESTORED:
                    Tell(Hook.Paused, next.Type == SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED);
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
    }

    protected override void Draw()
    {
        if (Has(SDL_WindowFlags.SDL_WINDOW_MINIMIZED))
            return;
        if (surface is null || target!.Width != Screen.Width || target.Height != Screen.Height)
        {
            DropSurface();
            target = new GRBackendRenderTarget(Screen.Width, Screen.Height, 0, 8, new GRGlFramebufferInfo(0, Rgba8));
            surface = SKSurface.Create(context, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
                ?? throw new InvalidOperationException("The window can't be drawn into.");
        }
        DrawTo(surface.Canvas);
        context.Flush();
        SDL_GL_SwapWindow(window);
        if (Time.Frame == 1)
            EngineLog.Info($"First picture after {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds:F2} s");
    }

    internal override SKSurface NewSurface(int width, int height) =>
        SKSurface.Create(context, true, new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul))
            ?? throw new InvalidOperationException($"The graphics card has no room for {width} x {height} pixels.");

    internal override IVoice NewVoice(AudioClip clip) => sound?.NewVoice(clip) ?? base.NewVoice(clip);

    protected internal override bool Open(Uri place) => SDL_OpenURL(place.AbsoluteUri);

    protected internal override Task<string?> PickFile(string kind, string[] endings) => FileDialog.Open(window, kind, endings);

    public override SKImage Snapshot()
    {
        using var seen = surface?.Snapshot() ?? throw new InvalidOperationException("No frame has been drawn yet.");
        return seen.ToRasterImage(ensurePixelData: true);
    }

    public override void Dispose()
    {
        base.Dispose();
        foreach (var ending in endings)
            ending.Dispose();
        sound?.Dispose();
        input.Dispose();
        DropSurface();
        context.Dispose();
        SDL_GL_DestroyContext(gl);
        SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    private void End(PosixSignalContext signal)
    {
        signal.Cancel = true;
        MainThread.Post(static _ => Quit(), null);
    }

    private void DropSurface()
    {
        surface?.Dispose();
        target?.Dispose();
        surface = null;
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
        screenPaces = SDL_GL_SetSwapInterval(usual ? 1 : 0) && usual;
    }

    private static bool IsAltReturn(in SDL_KeyboardEvent key) =>
        key.scancode == SDL_Scancode.SDL_SCANCODE_RETURN && (key.mod & SDL_Keymod.SDL_KMOD_ALT) != 0 && !key.repeat;

    private bool Has(SDL_WindowFlags flag) => (SDL_GetWindowFlags(window) & flag) != 0;

    private static InvalidOperationException Failure(string what) => new($"{what}: {SDL_GetError()}");
}
