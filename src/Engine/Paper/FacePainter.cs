/*
 * Turns a face style and a size into a picture of the face with its edge and shadow, which is
 * drawn once and then found again in PictureCache. PictureOf works out margins and key, and draws
 * when the cache has nothing: the shadow first, then the face over it. The face is drawn in units
 * from 0, 0, on a canvas already moved by the margins and scaled to pixels. The caller gets the
 * margins back as the corner in pixels and divides them by the scale to place the picture, as
 * Face.Draw does.
 */
using System;
using SkiaSharp;

namespace Engine;

/// <summary>Draws faces and their shadows into pictures that are kept for each style and size.</summary>
internal static class FacePainter
{
    /// <summary>The crease rises 6 degrees to the right.</summary>
    private const float CreaseX = .105f, CreaseY = .995f;
    private const float LitLineHeight = 1.5f;

    /// <summary>Beyond so many sigmas nothing of a shadow is seen.</summary>
    private const float ShadowReach = 2.6f;

    /// <summary>A face with its edge and shadow.</summary>
    /// <param name="corner">Where the face begins in the picture, in pixels.</param>
    public static SKImage PictureOf(FaceStyle style, SKSize size, float scale, out SKPointI corner)
    {
        var (left, top, right, bottom) = MarginsOf(style, scale);
        corner = new(left, top);
        var key = new PictureKey(style, left + Pixels(size.Width, scale) + right, top + Pixels(size.Height, scale) + bottom, scale);
        // An out parameter can't be captured by a lambda, so corner and the rest go in as state.
        return PictureCache.Find(key) ?? PictureCache.Make(key, (style, size, scale, corner), static (canvas, at) =>
        {
            canvas.Translate(at.corner.X, at.corner.Y);
            canvas.Scale(at.scale);
            var face = SKRect.Create(at.size);
            if (at.style.Shadow is { } shadow)
            {
                DrawShadow(canvas, shadow, CornerOf(at.style, at.size), face, at.scale);
            }
            DrawFace(canvas, at.style, face);
        });
    }

    /// <summary>
    /// The hundredth taken off keeps a rounding error from adding a pixel: 100.004 gives 100, not
    /// 101. An empty length still gives 1.
    /// </summary>
    private static int Pixels(float units, float scale) => Math.Max(1, (int)MathF.Ceiling(units * scale - .01f));

    /// <summary>Room for what lies around a face, in pixels.</summary>
    private static (int Left, int Top, int Right, int Bottom) MarginsOf(FaceStyle style, float scale)
    {
        float reach = style.Shadow is { } shadow ? ShadowReach * shadow.Blur : 0;
        float x = style.Shadow?.X ?? 0, y = style.Shadow?.Y ?? 0;
        // The offset moves room from one side to the other: blur 10 and Y 4 at scale 2 reach 26
        // units, so 44 pixels above and 60 below. The edge shares the room below, so the larger of
        // the two counts.
        return (Whole(reach - x), Whole(reach - y), Whole(reach + x), Whole(Math.Max(reach + y, style.Thickness)));

        int Whole(float units) => (int)MathF.Ceiling(Math.Max(units, 0) * scale);
    }

    /// <summary>
    /// Half the shorter side is the limit: a corner of 18 on a face of 100 by 24 becomes 12.
    /// </summary>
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
            // The paint's alpha also thins what a shader draws, so a half-clear edge colour must
            // not stay for the gradient.
            paint.ColorF = SKColors.Black;
        }

        using (paint.Shader = Gradient(style, face))
        {
            canvas.DrawRoundRect(outline, paint);
        }
        // The shader is disposed by now, and the rim below needs the plain colour.
        paint.Shader = null;

        if (style.Sunk > 0)
        {
            DrawInnerShadow(canvas, outline, style.Sunk);
        }
        if (style.LitLine.A > 0)
        {
            // What is inside the outline but not inside its copy 1.5 units lower is a thin strip
            // along the top, which runs out at the sides.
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
        {
            // Two stops at .5 make a sharp change of tone instead of a blend.
            return SKShader.CreateLinearGradient(new(0, face.Top), new(0, face.Bottom), colors, null, [0, .5f, .5f, 1], SKShaderTileMode.Clamp);
        }
        // Half the length of the face as measured across the crease, so that the gradient begins
        // at the upper left corner and ends at the lower right one. For 200 by 100 it is (21 +
        // 99.5) / 2 = 60.25. The short step from .54 to .546 keeps the slanting crease smooth.
        float half = (CreaseX * face.Width + CreaseY * face.Height) / 2;
        var along = new SKPoint(CreaseX * half, CreaseY * half);
        var middle = new SKPoint(face.MidX, face.MidY);
        return SKShader.CreateLinearGradient(middle - along, middle + along, colors, null, [0, .54f, .546f, 1], SKShaderTileMode.Clamp);
    }

    /// <summary>The surroundings lie higher and throw their shadow down into the face.</summary>
    private static void DrawInnerShadow(SKCanvas canvas, SKRoundRect outline, float opacity)
    {
        // With even-odd filling only the frame between rectangle and hole is dark. The hole lies 2
        // lower, so most of the blur falls in at the top; the 20 units around keep the frame's
        // outer edge, which blurs too, out of sight.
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
    /// To blur a large face takes long, so its shadow is that of a small one, with the straight parts stretched. Soft
    /// as it is, it needs few pixels.
    /// </summary>
    private static void DrawShadow(SKCanvas canvas, PaperShadow shadow, float corner, SKRect face, float scale)
    {
        // Leaves a sigma of at most 4 pixels: blur 10 brings a scale of 2 down to .4.
        scale = Math.Min(scale, 4 / Math.Max(shadow.Blur, 1));
        // Room for a corner and the blur on both sides, plus 4 pixels that are the same all along
        // and can be stretched. With corner 18, blur 10 and scale .4 that is 88 + 10 = 98 units,
        // however wide the face is.
        float reach = ShadowReach * shadow.Blur, straight = 2 * (corner + reach) + 4 / scale;
        var shape = SKRect.Create(reach, reach, Math.Min(face.Width, straight), Math.Min(face.Height, straight));
        var info = new SKImageInfo(Pixels(shape.Width + 2 * reach, scale), Pixels(shape.Height + 2 * reach, scale));
        using var surface = SKSurface.Create(info);
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, shadow.Blur);
        using var paint = new SKPaint { IsAntialias = true, ColorF = shadow.Color, MaskFilter = blur };
        surface.Canvas.Scale(scale);
        surface.Canvas.DrawRoundRect(shape, corner, corner, paint);

        using var picture = surface.Snapshot();
        // Only the row and column of this pixel are stretched, so corners and soft edges keep
        // their shape.
        var middle = SKRectI.Create(picture.Width / 2, picture.Height / 2, 1, 1);
        canvas.Save();
        // The shape begins at reach within the picture, hence the step back.
        canvas.Translate(face.Left + shadow.X - reach, face.Top + shadow.Y - reach);
        canvas.Scale(1 / scale);
        canvas.DrawImageNinePatch(picture, middle, SKRect.Create((face.Width + 2 * reach) * scale, (face.Height + 2 * reach) * scale), SKFilterMode.Linear);
        canvas.Restore();
    }
}
