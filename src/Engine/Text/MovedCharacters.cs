/*
 * Turns moved corners into one rotation and scale for each glyph of a run. The constructor inverts
 * the label's transform once, and Place walks the run character by character, bringing each moved
 * left edge back into the text's space and hanging the glyphs on it. One index serves both arrays,
 * so they must count characters alike.
 */
using System.Numerics;
using SkiaSharp;
using Topten.RichTextKit;

namespace Engine;

/// <summary>Where the glyphs of characters go whose corners a caller has moved.</summary>
internal sealed class MovedCharacters
{
    private readonly TextCharacter[] moved;
    private readonly TextCharacter[] own;
    private readonly Matrix3x2 toText;

    /// <param name="moved">In the label's space.</param>
    /// <param name="own">As the text has set them, in its space.</param>
    public MovedCharacters(TextCharacter[] moved, TextCharacter[] own, in Matrix3x2 toLabel)
    {
        (this.moved, this.own) = (moved, own);
        Matrix3x2.Invert(toLabel, out toText);
    }

    public SKRotationScaleMatrix[] Place(FontRun run, int character, SKPoint[] places)
    {
        var result = new SKRotationScaleMatrix[places.Length];
        for (int from = 0; from < places.Length; character++)
        {
            int to = run.NextCharacter(from);
            var corner = Vector2.Transform(moved[character].BottomLeft, toText);
            var down = corner - Vector2.Transform(moved[character].TopLeft, toText);
            // Its length is now the scale: an edge of 40 where the text had 20 gives 2.
            down /= own[character].BottomLeft.Y - own[character].TopLeft.Y;
            if (!moved[character].IsVisible)
            {
                // At scale 0 nothing is seen, yet each glyph keeps its entry in the result.
                down = Vector2.Zero;
            }
            var right = new Vector2(down.Y, -down.X);
            for (; from < to; from++)
            {
                var inside = new Vector2(places[from].X, places[from].Y) - own[character].BottomLeft;
                var at = corner + inside.X * right + inside.Y * down;
                result[from] = new(right.X, right.Y, at.X, at.Y);
            }
        }
        return result;
    }
}
