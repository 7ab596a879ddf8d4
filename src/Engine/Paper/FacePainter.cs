using System;
using SkiaSharp;

namespace Engine;

/// <summary>Draws faces and their shadows into pictures that are kept for each style and size.</summary>
internal static class FacePainter
{
    /// <summary>The crease rises 6 degrees to the right.</summary>
    private const float CreaseX = .105f, CreaseY = .995f;
    private const float LitLineHeight = 1.5f;

    /// <summary>A face with its edge, from its upper left corner on; <see cref="FaceStyle.Thickness"/> higher than the face.</summary>
    public static SKImage FaceOf(FaceStyle style, SKSize size, float scale)
    {
        var key = new PictureKey(style, Pixels(size.Width, scale), Pixels(size.Height + style.Thickness, scale), scale);
        return PictureCache.Find(key) ?? PictureCache.Make(key, (style, size, scale), static (canvas, at) =>
        {
            canvas.Scale(at.scale);
            DrawFace(canvas, at.style, SKRect.Create(at.size));
        });
    }

    public static int Pixels(float units, float scale) => Math.Clamp((int)MathF.Ceiling(units * scale - .01f), 1, PictureCache.LongestSide);

    public static float CornerOf(FaceStyle style, SKSize size) =>
        Math.Min(style.CornerShare > 0 ? style.CornerShare * size.Height : style.Corner, Math.Min(size.Width, size.Height) / 2);

    private static void DrawFace(SKCanvas canvas, FaceStyle style, SKRect face)
    {
        float corner = CornerOf(style, face.Size);
        using var paint = new SKPaint { IsAntialias = true };
        using var outline = new SKRoundRect(face, corner);
        if (style.Thickness > 0)
        {
            // One body from the face down, so that no light comes through between the two.
            paint.ColorF = style.Edge;
            canvas.DrawRoundRect(SKRect.Create(0, 0, face.Width, face.Height + style.Thickness), corner, corner, paint);
            paint.ColorF = SKColors.Black;
        }

        using (paint.Shader = Gradient(style, face))
            canvas.DrawRoundRect(outline, paint);
        paint.Shader = null;

        if (style.Sunk > 0)
            DrawInnerShadow(canvas, outline, style.Sunk);
        if (style.LitLine.A > 0)
        {
            using var below = new SKRoundRect(outline);
            below.Offset(0, LitLineHeight);
            canvas.Save();
            canvas.ClipRoundRect(outline, antialias: true);
            canvas.ClipRoundRect(below, SKClipOperation.Difference, antialias: true);
            canvas.DrawColor(style.LitLine, SKBlendMode.SrcOver);
            canvas.Restore();
        }
        if (style.RimWidth > 0)
        {
            paint.ColorF = style.Rim;
            using var inner = new SKRoundRect(outline);
            inner.Deflate(style.RimWidth, style.RimWidth);
            canvas.DrawRoundRectDifference(outline, inner, paint);
        }
    }

    private static SKShader Gradient(FaceStyle style, SKRect face)
    {
        var (lit, litEnd, shade, shadeEnd) = style.Fill;
        SKColorF[] colors = [lit, litEnd, shade, shadeEnd];
        if (style.Level)
            return SKShader.CreateLinearGradient(new(0, face.Top), new(0, face.Bottom), colors, null, [0, .5f, .5f, 1], SKShaderTileMode.Clamp);
        float half = (CreaseX * face.Width + CreaseY * face.Height) / 2;
        var along = new SKPoint(CreaseX * half, CreaseY * half);
        var middle = new SKPoint(face.MidX, face.MidY);
        return SKShader.CreateLinearGradient(middle - along, middle + along, colors, null, [0, .54f, .546f, 1], SKShaderTileMode.Clamp);
    }

    /// <summary>The surroundings lie higher and throw their shadow down into the face.</summary>
    private static void DrawInnerShadow(SKCanvas canvas, SKRoundRect outline, float opacity)
    {
        using var path = new SKPathBuilder { FillType = SKPathFillType.EvenOdd };
        path.AddRect(SKRect.Inflate(outline.Rect, 20, 20));
        using var hole = new SKRoundRect(outline);
        hole.Offset(0, 2);
        path.AddRoundRect(hole);
        using var around = path.Detach();
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2);
        using var paint = new SKPaint { IsAntialias = true, ColorF = PaperShadow.Dark.WithAlpha(opacity), MaskFilter = blur };
        canvas.Save();
        canvas.ClipRoundRect(outline, antialias: true);
        canvas.DrawPath(around, paint);
        canvas.Restore();
    }

    /// <summary>
    /// Draws the shadow that a face of this size throws. It is a small picture, since a soft thing needs few pixels, and only
    /// its straight parts are stretched.
    /// </summary>
    public static void DrawShadow(Painter painter, FaceStyle style, SKRect face, Color tint)
    {
        var shadow = style.Shadow!;
        float corner = CornerOf(style, face.Size);
        float scale = Math.Min(painter.PictureScale, 4 / Math.Max(shadow.Blur, 1));
        float reach = 3 * shadow.Blur;
        // A shorter face throws the same shadow with less of the straight part.
        float straight = 2 * (corner + reach + Math.Max(Math.Abs(shadow.X), Math.Abs(shadow.Y))) + 4 / scale;
        var shape = new SKSize(Math.Min(face.Width, straight), Math.Min(face.Height, straight));

        var key = new PictureKey(shadow, Pixels(shape.Width + 2 * reach, scale), Pixels(shape.Height + 2 * reach, scale), scale + corner * 1000);
        var picture = PictureCache.Find(key) ?? PictureCache.Make(key, (shadow, shape, corner, reach, scale), static (canvas, at) =>
        {
            using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, at.shadow.Blur);
            using var paint = new SKPaint { IsAntialias = true, ColorF = at.shadow.Color, MaskFilter = blur };
            canvas.Scale(at.scale);
            var thrown = SKRect.Create(at.reach, at.reach, at.shape.Width, at.shape.Height);
            canvas.DrawRoundRect(thrown, at.corner, at.corner, paint);
            // Nothing of it is seen through a face that fades.
            thrown.Offset(-at.shadow.X, -at.shadow.Y);
            thrown.Inflate(-2, -2);
            paint.BlendMode = SKBlendMode.Clear;
            paint.MaskFilter = null;
            canvas.DrawRoundRect(thrown, at.corner, at.corner, paint);
        });

        var canvas = painter.Canvas;
        canvas.Save();
        canvas.Translate(face.Left + shadow.X - reach, face.Top + shadow.Y - reach);
        canvas.Scale(1 / scale);
        var center = SKRectI.Create(picture.Width / 2, picture.Height / 2, 1, 1);
        canvas.DrawImageNinePatch(picture, center, SKRect.Create((face.Width + 2 * reach) * scale, (face.Height + 2 * reach) * scale),
            SKFilterMode.Linear, painter.Tint(tint));
        canvas.Restore();
    }
}
