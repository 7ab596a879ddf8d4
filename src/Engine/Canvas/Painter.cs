using System;
using System.Collections.Generic;
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>What a graphic draws with.</summary>
public sealed class Painter
{
    /// <summary>Smooth at any size; a picture that is shown much smaller is shrunk in steps first.</summary>
    private static readonly SKSamplingOptions Near = new(SKFilterMode.Linear), Far = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    /// <summary>A sheet with more pictures than that isn't recoloured for one of them.</summary>
    private const int MostInPicture = 4;

    private const int MostSeenOnce = 500;

    private readonly HashSet<PictureKey> seenOnce = [];
    private readonly SKPaint paint = new() { IsAntialias = true };
    private readonly Dictionary<Color, SKColorFilter> tints = [];
    private Material? material;
    private SKShader? backdropShader;

    /// <summary>Drawn small, to be out of focus, a picture needs no care.</summary>
    private bool isSmall;

    public SKCanvas Canvas { get; internal set; } = null!;

    /// <summary>Whether it is worth while to keep what is drawn: a graphics card draws anew as quickly.</summary>
    internal bool CanKeepPictures => Canvas.Context is null && !isSmall && Canvas.TotalMatrix is { SkewX: 0, SkewY: 0 };

    /// <summary>The rectangle of the graphic, y down.</summary>
    public SKRect Area { get; private set; }

    /// <summary>What the groups above leave of the graphic, from 0 to 1. It goes into the graphic's own paint.</summary>
    public float Alpha { get; private set; }

    /// <summary>Pixels of one unit along the graphic's larger scale.</summary>
    public float PixelsPerUnit { get; private set; }

    /// <summary>
    /// Pixels of one unit for pictures that are made in the size of use. It moves in steps, so that a graphic that
    /// grows and shrinks doesn't need a new picture in each frame, and is exact for one that has its normal size.
    /// </summary>
    public float PictureScale { get; private set; }

    /// <summary>The one shared paint, filled with a colour and changed by the graphic's material. Nothing else of it may stay changed.</summary>
    public SKPaint Fill(Color color)
    {
        paint.ColorF = color.WithAlpha(color.A * Alpha);
        paint.ColorFilter = backdropShader is null ? material?.FilterFor(Color.White) : null;
        return paint;
    }

    /// <summary>The same paint for a picture, whose colours are multiplied by this one.</summary>
    public SKPaint Tint(Color color)
    {
        paint.ColorF = Color.White.WithAlpha(color.A * Alpha);
        paint.ColorFilter = FilterOf(color);
        return paint;
    }

    /// <summary>What tint and material make of a picture's colours; none when they stay as they are.</summary>
    internal SKColorFilter? FilterOf(Color tint)
    {
        tint = tint.WithAlpha(1);
        return material?.FilterFor(tint) ?? TintOf(tint);
    }

    /// <summary>Draws a part of a picture, given in its pixels.</summary>
    public void Draw(SKImage picture, SKRect part, SKRect to, Color tint)
    {
        bool shrunk = !isSmall && (part.Width > 1.5f * to.Width * PixelsPerUnit || part.Height > 1.5f * to.Height * PixelsPerUnit);
        var look = Tint(tint);
        if (look.ColorFilter is not null && part.Width * part.Height * MostInPicture >= picture.Width * picture.Height && Recoloured(picture, look.ColorFilter, tint) is { } recoloured)
        {
            picture = recoloured;
            look.ColorFilter = null;
        }
        Canvas.DrawImage(picture, part, to, shrunk ? Far : Near, look);
    }

    /// <summary>
    /// Without a graphics card, another colour for each pixel takes longer than all the rest. So a picture that keeps its
    /// colours gets a copy in them; one that is seen for the first time may be changing them.
    /// </summary>
    private SKImage? Recoloured(SKImage picture, SKColorFilter colours, Color tint)
    {
        if (Canvas.Context is not null)
        {
            return null;
        }
        var key = new PictureKey(picture, picture.Width, picture.Height, Colours: HashCode.Combine(material, material?.Version, tint.WithAlpha(1)));
        if (PictureCache.Find(key) is { } known)
        {
            return known;
        }
        if (seenOnce.Add(key))
        {
            if (seenOnce.Count > MostSeenOnce)
            {
                seenOnce.Clear();
            }
            return null;
        }
        seenOnce.Remove(key);
        return PictureCache.Make(key, (picture, colours), static (canvas, of) =>
        {
            using var paint = new SKPaint { ColorFilter = of.colours };
            canvas.DrawImage(of.picture, 0, 0, SKSamplingOptions.Default, paint);
        });
    }

    public void Draw(SKImage picture, SKRect to, Color tint) => Draw(picture, new(0, 0, picture.Width, picture.Height), to, tint);

    /// <summary>Draws a part of a texture, given in its own units, y down.</summary>
    public void Draw(Texture texture, SKRect part, SKRect to, Color tint)
    {
        texture = texture.Find(ref part);
        var pixels = texture.PixelsNear(new Vector2(to.Width / part.Width, to.Height / part.Height) * PictureScale);
        var (x, y) = ((float)pixels.Width / texture.Width, (float)pixels.Height / texture.Height);
        Draw(pixels, new SKRect(part.Left * x, part.Top * y, part.Right * x, part.Bottom * y), to, tint);
    }

    internal void Begin(in DrawItem item, in Matrix3x2 toTarget, Backdrop? backdrop)
    {
        isSmall = toTarget != Matrix3x2.Identity;
        var rect = item.Graphic.Transform.Rect;
        Area = new(rect.XMin, -rect.YMax, rect.XMax, -rect.YMin);
        Alpha = item.Alpha;
        PixelsPerUnit = float.Max(new Vector2(item.Map.M11, item.Map.M12).Length(), new Vector2(item.Map.M21, item.Map.M22).Length());
        PictureScale = Screen.PixelsPerUnit * Step(PixelsPerUnit / Screen.PixelsPerUnit);
        Canvas.SetMatrix(ToSkia(item.Map * toTarget));
        material = item.Graphic.Material;
        paint.BlendMode = material?.Blend ?? SKBlendMode.SrcOver;
        if (backdrop is not null && material is not null && Matrix3x2.Invert(item.Map, out var toGraphic))
        {
            backdropShader = backdrop.PictureFor(material, item.Graphic.Color.WithAlpha(1)).ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, Near, ToSkia(backdrop.ToScreen * toGraphic));
            paint.Shader = backdropShader;
        }
    }

    internal void End()
    {
        if (backdropShader is null)
        {
            return;
        }
        // It holds on to memory of the graphics card.
        paint.Shader = null;
        backdropShader.Dispose();
        backdropShader = null;
    }

    /// <summary>A power of the square root of 2 that is no smaller than the scale, or 6 % at most.</summary>
    private static float Step(float scale)
    {
        const float Slack = .17f;
        return scale <= 1 / 64f ? 1 / 64f : MathF.Pow(2, MathF.Ceiling(MathF.Log2(scale) * 2 - Slack) / 2);
    }

    private SKColorFilter? TintOf(Color color)
    {
        if (color == Color.White)
        {
            return null;
        }
        if (tints.TryGetValue(color, out var filter))
        {
            return filter;
        }
        if (tints.Count > 200)
        {
            foreach (var old in tints.Values)
            {
                old.Dispose();
            }
            tints.Clear();
        }
        return tints[color] = SKColorFilter.CreateBlendMode(color, SKBlendMode.Modulate);
    }

    internal static SKMatrix ToSkia(in Matrix3x2 m) => new(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1);
}
