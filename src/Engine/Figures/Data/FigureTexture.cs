using System;
using System.Collections.Generic;
using SkiaSharp;

namespace Engine.Figures;

/// <summary>A picture that figures wear, possibly kept in several sizes.</summary>
public class FigureTexture(Func<int, SKImage> image) : IDisposable
{
    private readonly Dictionary<int, SKShader> shaders = [];

    public FigureTexture(SKImage image) : this(_ => image) { }

    /// <summary>The picture for a size on screen.</summary>
    /// <param name="pixels">Screen pixels of one pixel of the full picture.</param>
    internal SKShader ShaderFor(float pixels)
    {
        int shrink = pixels > .5f ? 1 : pixels > .25f ? 2 : 4;
        if (!shaders.TryGetValue(shrink, out var shader))
        {
            var picture = image(shrink);
            // A source that knows one size only is used as it is.
            float scale = ReferenceEquals(picture, shrink == 1 ? picture : image(1)) ? 1 : shrink;
            shader = picture.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear),
                SKMatrix.CreateScale(scale, scale));
            shaders[shrink] = shader;
        }
        return shader;
    }

    public virtual void Dispose()
    {
        foreach (var shader in shaders.Values)
            shader.Dispose();
        shaders.Clear();
        GC.SuppressFinalize(this);
    }
}

/// <summary>A part of a texture.</summary>
/// <param name="Area">In pixels of the full picture, y running down: YMin is the top.</param>
public sealed record TextureRegion(FigureTexture Texture, Rect Area);
