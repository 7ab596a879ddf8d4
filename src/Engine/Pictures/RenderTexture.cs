using System;
using System.Collections.Generic;
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A texture that a camera draws into. It lives on the graphics card, so whoever makes it disposes it.</summary>
public sealed class RenderTexture : Texture, IDisposable
{
    private static readonly List<RenderTexture> Alive = [];

    private SKSurface? surface;
    private SKImage? drawn;
    private int version;

    public RenderTexture(int width, int height, string name = "") : base(name, width, height) => Alive.Add(this);

    internal override int Look => HashCode.Combine(base.Look, version);

    internal Vector2 Size => new(Width, Height);

    /// <summary>Makes it transparent.</summary>
    public void Clear() => Draw(static _ => { });

    internal void Draw(Action<SKCanvas> draw)
    {
        ObjectDisposedException.ThrowIf(!Alive.Contains(this), this);
        drawn?.Dispose();
        drawn = null;
        surface ??= Host.Current!.NewSurface(Width, Height);
        surface.Canvas.Clear(SKColors.Transparent);
        draw(surface.Canvas);
        drawn = surface.Snapshot();
        version++;
    }

    /// <summary>What is in it now, as a texture that stays.</summary>
    public Texture Copy() => new(Name, CopyPixels());

    public override SKImage PixelsAt(Vector2 scale)
    {
        if (drawn is null)
        {
            Clear();
        }
        return drawn!;
    }

    public void Dispose()
    {
        drawn?.Dispose();
        surface?.Dispose();
        (drawn, surface) = (null, null);
        Alive.Remove(this);
    }

    internal static void DisposeAll()
    {
        foreach (var texture in Alive.ToArray())
        {
            texture.Dispose();
        }
    }
}
