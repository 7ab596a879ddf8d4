/*
 * Gives each sprite a numbered glyph, and a character that carries its name, in a sheet over one
 * texture. CreateSpriteAsset makes the sheet and hands it to UpdateSpriteAsset, which also takes a
 * sheet that is already filled. New glyphs get their numbers from FindGaps, Show writes the
 * measures of new and known ones alike, and the change is told last.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

/// <summary>Makes the sheets of little pictures that stand between the letters of texts.</summary>
public static class SpriteAssetBuilder
{
    public static SpriteSheet CreateSpriteAsset(Texture target, IReadOnlyList<Sprite> sprites)
    {
        var sheet = new SpriteSheet(target.Name) { Texture = target };
        UpdateSpriteAsset(sheet, sprites);
        return sheet;
    }

    /// <summary>Adds what is new; a sprite of a known name replaces that one.</summary>
    public static void UpdateSpriteAsset(SpriteSheet spriteAsset, IReadOnlyList<Sprite> sprites)
    {
        if (sprites.IsNullOrEmpty())
        {
            Log.Debug($"The sheet \"{spriteAsset.Name}\" has no sprites defined in its texture.");
            return;
        }
        // The queue reads the gaps before the loop adds glyphs. With indices 0, 1 and 4, new
        // glyphs get 2 and 3, then the count, which is 5 by then; an empty sheet starts at 0.
        var freeIndices = new Queue<uint>(FindGaps(spriteAsset.Glyphs));
        foreach (var sprite in sprites)
        {
            var glyph = spriteAsset.Characters.Find(character => character.Name == sprite.Name)?.Glyph;
            if (glyph == null)
            {
                glyph = new() { Index = freeIndices.TryDequeue(out var index) ? index : (uint)spriteAsset.Glyphs.Count };
                spriteAsset.Glyphs.Add(glyph);
                spriteAsset.Characters.Add(new(sprite.Name, glyph));
            }
            Show(glyph, sprite);
        }
        // Glyphs that filled a gap were appended at the end, so the order by index has to be
        // restored.
        spriteAsset.Glyphs.Sort((one, other) => one.Index.CompareTo(other.Index));
        spriteAsset.TellChanged();
    }

    /// <summary>Numbers below the highest that no glyph has.</summary>
    private static IEnumerable<uint> FindGaps(List<SpriteGlyph> glyphs)
    {
        var used = glyphs.Select(glyph => glyph.Index).ToHashSet();
        return Enumerable.Range(0, (int)used.DefaultIfEmpty().Max()).Select(index => (uint)index).Except(used);
    }

    private static void Show(SpriteGlyph glyph, Sprite sprite)
    {
        var (rect, pivot) = (sprite.Rect, sprite.Pivot);
        glyph.Sprite = sprite;
        // Truncated to whole pixels, 10.6 to 10, while the measures below keep their fractions.
        glyph.Rect = new(MathF.Truncate(rect.X), MathF.Truncate(rect.Y), MathF.Truncate(rect.Width), MathF.Truncate(rect.Height));
        (glyph.Width, glyph.Height, glyph.Advance) = (rect.Width, rect.Height, rect.Width);
        (glyph.BearingX, glyph.BearingY) = (-pivot.X, rect.Height - pivot.Y);
    }
}
