/*
 * Draws a sprite or a plain colour into a rectangle: stretched, with fixed borders, in tiles, or
 * only in part. Draw settles the area, clips round corners and hands over to a private Draw that
 * picks one way by type; with an enabled Gradient that happens twice, once for each half. Partial
 * fills are made by clipping: the picture is laid out at full size and only a strip or slice of it
 * is let through. Look and IsOpaque sum up the same settings that Draw reads, so a new setting
 * that changes the picture belongs in them too.
 */
using System;
using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Engine;

public enum ImageType { Simple, Sliced, Tiled, Filled }

public enum FillMethod { Horizontal, Vertical, Radial90, Radial180, Radial360 }

/// <summary>Shows a sprite in its rectangle; without one, the plain colour.</summary>
public class Image : Graphic
{
    /// <summary>
    /// Inner cuts of the three by three grid for sliced drawing. DrawSliced refills them on each
    /// call, so they hold nothing worth keeping between calls.
    /// </summary>
    private readonly int[] columns = new int[2], rows = new int[2];
    private float fillAmount = 1;

    public virtual Sprite? Sprite { get; set; }

    public ImageType Type { get; set; }

    /// <summary>Fits the sprite into the rectangle and keeps its shape.</summary>
    public bool PreserveAspect { get; set; }

    /// <summary>Radius of its corners; half its size makes it round.</summary>
    public float Corner { get; set; }

    /// <summary>How much of a filled image is seen, from 0 to 1.</summary>
    public float FillAmount
    {
        get => fillAmount;
        // Draw relies on this range: 0 draws nothing, and 1 takes the path without a fill clip.
        set => fillAmount = Math.Clamp(value, 0, 1);
    }

    public FillMethod FillMethod { get; set; } = FillMethod.Radial360;

    /// <summary>
    /// Where a fill begins: 0 at the left or the bottom, 1 at the right or the top. Round fills count the sides from
    /// the bottom, clockwise, and quarters the corners from the lower left.
    /// </summary>
    public int FillOrigin { get; set; }

    public bool FillClockwise { get; set; } = true;

    /// <summary>Gives the rectangle the size in which the sprite was drawn.</summary>
    public virtual void SetNativeSize()
    {
        if (Sprite is { } sprite)
        {
            Transform.SetSize(sprite.NativeSize);
        }
    }

    protected override float Reach => 2;

    protected internal override int? Look
    {
        get
        {
            var hash = new HashCode();
            // The sprite counts by identity, so another sprite object with equal contents still
            // gives another hash.
            hash.Add(Sprite is null ? 0 : RuntimeHelpers.GetHashCode(Sprite));
            hash.Add(Sprite?.Texture.Look);
            hash.Add((Corner, Type, PreserveAspect, fillAmount, FillMethod, FillOrigin, FillClockwise));
            if (Get<Gradient>() is { IsEnabled: true } gradient)
            {
                hash.Add((gradient.FromColor, gradient.ToColor));
            }
            return hash.ToHashCode();
        }
    }

    /// <summary>
    /// True only where the rectangle gets covered to its edges. Round corners and the margins of a
    /// kept aspect leave gaps, and a Gradient component rules it out even while it is disabled.
    /// </summary>
    protected internal override bool IsOpaque => Type == ImageType.Simple && Corner <= 0 && Get<Gradient>() is null
        && (Sprite is null || !PreserveAspect && Sprite.Texture.IsOpaque);

    protected internal override void Draw(Painter painter)
    {
        if (painter.Area.Width <= 0 || painter.Area.Height <= 0 || Type == ImageType.Filled && fillAmount <= 0)
        {
            return;
        }
        var area = Sprite is not null && PreserveAspect ? painter.Area.AspectFit(new(Sprite.Rect.Width, Sprite.Rect.Height)) : painter.Area;
        // Restoring to this count undoes the corner clip, and does nothing when no corner was
        // clipped.
        int whole = painter.Canvas.SaveCount;
        if (Corner > 0)
        {
            painter.Canvas.Save();
            // The radius stops at half the shorter side: a corner of 50 in an area of 100 by 40
            // becomes 20, which gives round ends.
            using var outline = new SKRoundRect(area, Math.Min(Corner, Math.Min(area.Width, area.Height) / 2));
            painter.Canvas.ClipRoundRect(outline, antialias: true);
        }
        if (Get<Gradient>() is { IsEnabled: true } gradient)
        {
            DrawHalves(painter, area, gradient);
        }
        else
        {
            Draw(painter, area, Color);
        }
        painter.Canvas.RestoreToCount(whole);
    }

    private void DrawHalves(Painter painter, SKRect area, Gradient gradient)
    {
        // Both halves draw the picture over the full area and clip it, so a sprite runs on
        // unbroken across the middle instead of being squeezed into each half. Each tone is
        // multiplied with the image's own colour.
        var (upper, lower) = (area, area);
        upper.Bottom = lower.Top = area.MidY;
        DrawHalf(upper, gradient.FromColor);
        DrawHalf(lower, gradient.ToColor);

        void DrawHalf(SKRect half, Color color)
        {
            int before = painter.Canvas.Save();
            painter.Canvas.ClipRect(half);
            Draw(painter, area, color * Color);
            painter.Canvas.RestoreToCount(before);
        }
    }

    private void Draw(Painter painter, SKRect area, Color tint)
    {
        // A filled image at 1 falls through to the branches below and is drawn whole, as is a
        // sliced one whose sprite has no border.
        if (Type == ImageType.Filled && fillAmount < 1)
        {
            DrawFilled(painter, area, tint);
        }
        else if (Sprite is not { } sprite)
        {
            painter.Canvas.DrawRect(area, painter.Fill(tint));
        }
        else if (Type == ImageType.Sliced && sprite.Border != Vector4.Zero)
        {
            DrawSliced(painter, sprite, area, tint);
        }
        else if (Type == ImageType.Tiled)
        {
            DrawTiled(painter, sprite, area, tint);
        }
        else
        {
            painter.Draw(sprite.Texture, sprite.Source, area, tint);
        }
    }

    private void DrawSliced(Painter painter, Sprite sprite, SKRect area, Color tint)
    {
        // Corners keep their size until they no longer fit beside each other.
        var border = sprite.Border * sprite.CanvasScale;
        // Borders that add up to 40 units in a width of 20 halve the scale, for both directions
        // alike. Where an axis has no border, the division gives infinity and the 1 wins.
        float scale = sprite.CanvasScale * Math.Min(1, Math.Min(area.Width / (border.X + border.Z), area.Height / (border.Y + border.W)));
        var pixels = sprite.Texture.PixelsAt(new Vector2(scale * painter.PictureScale));
        float x = (float)pixels.Width / sprite.Texture.Width, y = (float)pixels.Height / sprite.Texture.Height;

        var source = sprite.Source;
        // Borders are X left, Y bottom, Z right and W top, while source rows count downwards. The
        // factors x and y turn texture units into pixels of the picture at hand: a border of 16
        // with x at 2 cuts 32 pixels in.
        columns[0] = (int)MathF.Round((source.Left + sprite.Border.X) * x);
        columns[1] = (int)MathF.Round((source.Right - sprite.Border.Z) * x);
        rows[0] = (int)MathF.Round((source.Top + sprite.Border.W) * y);
        rows[1] = (int)MathF.Round((source.Bottom - sprite.Border.Y) * y);
        var lattice = new SKLattice
        {
            XDivs = columns,
            YDivs = rows,
            Bounds = SKRectI.Round(new SKRect(source.Left * x, source.Top * y, source.Right * x, source.Bottom * y)),
        };
        // A lattice draws its corners pixel by unit.
        float unitsX = scale / x, unitsY = scale / y;
        int before = painter.Canvas.Save();
        // With scale .5 and x 2, a unit becomes .25, so those 32 pixels cover 8 units, which is 16
        // times the scale. The target area is divided by the same factors to stay in place.
        painter.Canvas.Scale(unitsX, unitsY);
        painter.Canvas.DrawImageLattice(pixels, lattice,
            new SKRect(area.Left / unitsX, area.Top / unitsY, area.Right / unitsX, area.Bottom / unitsY), SKFilterMode.Linear, painter.Tint(tint));
        painter.Canvas.RestoreToCount(before);
    }

    private void DrawTiled(Painter painter, Sprite sprite, SKRect area, Color tint)
    {
        int before = painter.Canvas.Save();
        painter.Canvas.ClipRect(area, antialias: true);
        var size = sprite.NativeSize;
        // Each reaches a pixel below the next one, or what lies behind them shines through where they meet.
        float more = 1 / painter.PictureScale;
        // Tiles start at the upper left, and the clip cuts those that stick out at the right and
        // the bottom. Both sides of the native size must be above zero, or the loops would not
        // end.
        for (float y = area.Top; y < area.Bottom; y += size.Y)
        {
            for (float x = area.Left; x < area.Right; x += size.X)
            {
                painter.Draw(sprite.Texture, sprite.Source, SKRect.Create(x, y, size.X + more, size.Y + more), tint);
            }
        }
        painter.Canvas.RestoreToCount(before);
    }

    private void DrawFilled(Painter painter, SKRect area, Color tint)
    {
        int before = painter.Canvas.Save();
        if (FillMethod is FillMethod.Horizontal or FillMethod.Vertical)
        {
            painter.Canvas.ClipRect(FilledPart(area), antialias: true);
        }
        else
        {
            using var slice = Slice(area);
            painter.Canvas.ClipPath(slice, antialias: true);
        }
        if (Sprite is { } sprite)
        {
            painter.Draw(sprite.Texture, sprite.Source, area, tint);
        }
        else
        {
            painter.Canvas.DrawRect(area, painter.Fill(tint));
        }
        painter.Canvas.RestoreToCount(before);
    }

    private SKRect FilledPart(SKRect area)
    {
        // Any origin but 0 counts as the far side. At .25, a width of 200 shows its last 50 units
        // from there.
        bool far = FillOrigin != 0;
        if (FillMethod == FillMethod.Horizontal)
        {
            float width = area.Width * fillAmount;
            return SKRect.Create(far ? area.Right - width : area.Left, area.Top, width, area.Height);
        }
        float height = area.Height * fillAmount;
        return SKRect.Create(area.Left, far ? area.Top : area.Bottom - height, area.Width, height);
    }

    /// <summary>A slice of an oval that reaches past the corners, so that equal steps of the amount look equal in a square.</summary>
    private SKPath Slice(SKRect area)
    {
        // Keeps the origin within 0 to 3, so 4 is 0 again and -1 is 3.
        int origin = FillOrigin & 3;
        // The side or corner that the fill leans on, y down, seen from the middle.
        var (center, start, range) = FillMethod switch
        {
            FillMethod.Radial90 => (origin switch
            {
                0 => new SKPoint(area.Left, area.Bottom),
                1 => new SKPoint(area.Left, area.Top),
                2 => new SKPoint(area.Right, area.Top),
                _ => new SKPoint(area.Right, area.Bottom),
            }, -90 + 90 * origin, 90),
            FillMethod.Radial180 => (origin switch
            {
                0 => new SKPoint(area.MidX, area.Bottom),
                1 => new SKPoint(area.Left, area.MidY),
                2 => new SKPoint(area.MidX, area.Top),
                _ => new SKPoint(area.Right, area.MidY),
            }, 180 + 90 * origin, 180),
            _ => (new SKPoint(area.MidX, area.MidY), 90 + 90 * origin, 360),
        };
        // Angles are degrees clockwise from the right. Counterclockwise fills start at the other
        // end of the range: a quarter from the lower left at .5 runs from 0 to -45 instead of from
        // -90 to -45.
        float sweep = range * fillAmount;
        if (!FillClockwise)
        {
            (start, sweep) = (start + range, -sweep);
        }
        // Half axes of twice the width and height hold even the corner opposite a centre that lies
        // in a corner. The sweep stays below a full turn, as an amount of 1 is drawn without a
        // slice.
        var reach = new SKRect(center.X - 2 * area.Width, center.Y - 2 * area.Height, center.X + 2 * area.Width, center.Y + 2 * area.Height);
        using var path = new SKPathBuilder();
        path.MoveTo(center);
        // The arc is joined to the centre by a line, and closing the path leads back there, which
        // makes the wedge. The caller owns the path and disposes it.
        path.ArcTo(reach, start, sweep, false);
        path.Close();
        return path.Detach();
    }
}
