using System;
using System.IO;
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>Draws a window with the graphics card, all of it in each frame.</summary>
internal sealed unsafe class CardPicture : IDisposable
{
    /// <summary>What the card may keep of pictures. Beyond it, each frame would send them again.</summary>
    private const long PictureMemory = 512 << 20;
    private const uint Rgba8 = 0x8058, RendererName = 0x1F01;

    /// <summary>Drivers that only imitate a card. The game's own drawing takes a fraction of their time.</summary>
    private static readonly string[] Imitations = ["llvmpipe", "softpipe", "SwiftShader", "GDI Generic", "Microsoft Basic Render", "Software"];

    private readonly SDL_Window* window;
    private readonly SDL_GLContextState* gl;
    private readonly GRContext context;
    private GRBackendRenderTarget? target;
    private SKSurface? surface;

    private CardPicture(SDL_Window* window, SDL_GLContextState* gl, GRContext context)
    {
        this.window = window;
        this.gl = gl;
        this.context = context;
    }

    /// <summary>Whether it is worth to ask: the driver alone takes a tenth of a second and 100 MB.</summary>
    public static bool IsLikely =>
        Environment.GetEnvironmentVariable("LIBGL_ALWAYS_SOFTWARE") is null or "" or "0" or "false"
        && (!OperatingSystem.IsLinux() || Directory.Exists("/dev/dri") || File.Exists("/dev/nvidiactl") || File.Exists("/dev/dxg"));

    /// <summary>Null where there is no card.</summary>
    public static CardPicture? Open(SDL_Window* window)
    {
        var gl = SDL_GL_CreateContext(window);
        if (gl == null)
        {
            return null;
        }
        if (SDL_GL_MakeCurrent(window, gl) && !IsImitation())
        {
            // Names of another library crash the loader under some window systems.
            using var functions = GRGlInterface.Create(static name =>
                name.StartsWith("egl", StringComparison.Ordinal) ? IntPtr.Zero : SDL_GL_GetProcAddress(name));
            if (GRContext.CreateGl(functions) is { } context)
            {
                context.SetResourceCacheLimit(PictureMemory);
                return new(window, gl, context);
            }
        }
        SDL_GL_DestroyContext(gl);
        return null;
    }

    private static bool IsImitation()
    {
        var ask = (delegate* unmanaged<uint, IntPtr>)SDL_GL_GetProcAddress("glGetString");
        string name = ask == null ? "" : Marshal.PtrToStringUTF8(ask(RendererName)) ?? "";
        return Array.Exists(Imitations, imitation => name.Contains(imitation, StringComparison.OrdinalIgnoreCase));
    }

    public void Draw(Action<SKCanvas> draw)
    {
        if (surface is null || target!.Width != Screen.Width || target.Height != Screen.Height)
        {
            DropSurface();
            target = new GRBackendRenderTarget(Screen.Width, Screen.Height, 0, 8, new GRGlFramebufferInfo(0, Rgba8));
            surface = SKSurface.Create(context, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
                ?? throw new InvalidOperationException("The window can't be drawn into.");
        }
        draw(surface.Canvas);
        context.Flush();
        SDL_GL_SwapWindow(window);
    }

    public SKSurface NewSurface(int width, int height) =>
        SKSurface.Create(context, true, new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul))
            ?? throw new InvalidOperationException($"The graphics card has no room for {width} x {height} pixels.");

    private void DropSurface()
    {
        surface?.Dispose();
        target?.Dispose();
        surface = null;
    }

    public void Dispose()
    {
        DropSurface();
        context.Dispose();
        SDL_GL_DestroyContext(gl);
    }
}
