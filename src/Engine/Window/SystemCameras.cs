/*
 * Gives the game pictures from the first camera that SDL lists. Open starts it and returns a Feed,
 * whose Refresh must be called again and again: each call takes at most one waiting frame and
 * replaces Picture with a copy of it.
 */
using System;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

internal sealed unsafe class SystemCameras : ICameras
{
    /// <summary>
    /// Where the camera system can't start, Count stays 0.
    /// </summary>
    private static readonly bool Works = SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_CAMERA);

    public int Count
    {
        get
        {
            using var cameras = Works ? SDL_GetCameras() : null;
            return cameras?.Count ?? 0;
        }
    }

    public ICameraFeed Open(int width, int height, int picturesPerSecond)
    {
        using var cameras = SDL_GetCameras();
        if (cameras is null || cameras.Count == 0)
        {
            throw new InvalidOperationException("There is no camera.");
        }
        // Only a wish: the camera may deliver another size, so Refresh measures each frame itself.
        var wanted = new SDL_CameraSpec { width = width, height = height, framerate_numerator = picturesPerSecond, framerate_denominator = 1 };
        var camera = SDL_OpenCamera(cameras[0], &wanted);
        return camera == null ? throw new InvalidOperationException($"The camera can't be used: {SDL_GetError()}") : new Feed(camera);
    }

    private sealed class Feed(SDL_Camera* camera) : ICameraFeed
    {
        private SDL_Camera* camera = camera;

        public Texture? Picture { get; private set; }

        public bool Refresh()
        {
            ulong time;
            // Doesn't wait: without a new frame it gives null, and Picture stays as it was.
            var frame = camera == null ? null : SDL_AcquireCameraFrame(camera, &time);
            if (frame == null)
            {
                return false;
            }
            // SDL names the channels from the highest bit, so in little-endian memory this is
            // Skia's Rgba8888.
            var plain = SDL_ConvertSurface(frame, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888);
            // The converted copy stands alone, so the frame goes back even when converting failed.
            SDL_ReleaseCameraFrame(camera, frame);
            if (plain == null)
            {
                return false;
            }
            var info = new SKImageInfo(plain->w, plain->h, SKColorType.Rgba8888, SKAlphaType.Opaque);
            // Copies the pixels, which are destroyed next.
            Picture = new("camera", SKImage.FromPixelCopy(info, plain->pixels, plain->pitch));
            SDL_DestroySurface(plain);
            return true;
        }

        public void Dispose()
        {
            if (camera != null)
            {
                SDL_CloseCamera(camera);
            }
            // Makes a second Dispose harmless and lets a later Refresh return false.
            camera = null;
        }
    }
}
