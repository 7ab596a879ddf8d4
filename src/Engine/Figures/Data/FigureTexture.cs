using System;
using System.Collections.Generic;
using System.Linq;
using SkiaSharp;

namespace Engine.Figures;

/// <summary>A picture that figures wear. Portraits are drawn beside the main thread, so several may ask for it at once.</summary>
public sealed class FigureTexture : IDisposable
{
    /// <summary>Seconds after which a painted picture that nobody draws gives way to a new one.</summary>
    private const double Patience = 10;

    private static readonly HashSet<FigureTexture> Painted = [];

    private readonly Func<int, SKImage> paint;
    private readonly bool isPainted;
    private readonly Dictionary<int, Size> sizes = [];

    /// <param name="paint">Paints it 1, 2, 4 or 8 times smaller than it is. What is out of use is forgotten and painted again.</param>
    public FigureTexture(Func<int, SKImage> paint) => (this.paint, isPainted) = (paint, true);

    /// <summary>A picture that is there in one size.</summary>
    public FigureTexture(SKImage image) => paint = _ => image;

    private sealed class Size(SKShader shader)
    {
        public readonly SKShader Shader = shader;
        public double LastUse;
    }

    /// <summary>The picture for a size on screen.</summary>
    /// <param name="pixels">Screen pixels of one pixel of the full picture.</param>
    internal SKShader ShaderFor(float pixels)
    {
        int shrink = !isPainted || pixels > .5f ? 1 : pixels > .25f ? 2 : pixels > .125f ? 4 : 8;
        lock (Painted)
        {
            if (sizes.TryGetValue(shrink, out var known))
            {
                known.LastUse = Time.RealNow;
                return known.Shader;
            }
        }
        var made = new Size(Read(shrink)) { LastUse = Time.RealNow };
        lock (Painted)
        {
            if (isPainted)
            {
                ForgetOld();
                Painted.Add(this);
            }
            return (sizes[shrink] = made).Shader;
        }
    }

    private SKShader Read(int shrink)
    {
        var picture = paint(shrink);
        var shader = picture.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear),
            SKMatrix.CreateScale(shrink, shrink));
        // The shader keeps what it needs.
        if (isPainted)
        {
            picture.Dispose();
        }
        return shader;
    }

    private static void ForgetOld()
    {
        foreach (var texture in Painted.ToList())
        {
            texture.Forget(size => Time.RealNow - size.LastUse > Patience);
        }
    }

    private void Forget(Predicate<Size> isOld)
    {
        foreach (var (shrink, size) in sizes.Where(pair => isOld(pair.Value)).ToList())
        {
            size.Shader.Dispose();
            sizes.Remove(shrink);
        }
        if (sizes.Count == 0)
        {
            Painted.Remove(this);
        }
    }

    public void Dispose()
    {
        lock (Painted)
        {
            Forget(_ => true);
        }
    }
}

/// <summary>A part of a texture.</summary>
/// <param name="Area">In pixels of the full picture, y running down: YMin is the top.</param>
public sealed record TextureRegion(FigureTexture Texture, Rect Area);
