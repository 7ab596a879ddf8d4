/*
 * Checks that a sprite sheet gives its glyphs unique indexes and keeps them when sprites are added
 * or replaced later. One sheet is built, given a gap, and then updated twice.
 */
using System.Linq;
using Engine;
using Xunit;

namespace Mobu.Tests.Common;

public class SpriteAssetTests
{
    [Fact]
    public void A_sheet_takes_new_sprites_into_its_gaps()
    {
        var texture = Texture.FromSvg("sheet", """<svg xmlns="http://www.w3.org/2000/svg" width="128" height="64"><rect width="128" height="64"/></svg>""");
        Sprite New(string name, float x) => new(texture, new(x, 0, 32, 32), default, name: name);
        var sheet = SpriteAssetBuilder.CreateSpriteAsset(texture, [New("a", 0), New("b", 32), New("c", 64)]);
        Assert.Equal([0u, 1u, 2u], sheet.Glyphs.Select(glyph => glyph.Index));
        var first = sheet.Find("a")!.Glyph;
        Assert.Equal((0f, 32f, 32f, texture), (first.BearingX, first.BearingY, first.Advance, sheet.Texture));

        // Leaves 2 and 3 free between "b" and "c".
        sheet.Find("c")!.Glyph.Index = 4;
        // "a" is known and keeps index 0 while its area moves to x = 96. The new ones fill the
        // gaps in turn: "d" takes 2, "e" takes 3, and "f" has to skip 4 and takes 5.
        SpriteAssetBuilder.UpdateSpriteAsset(sheet, [New("d", 96), New("a", 96), New("e", 0), New("f", 0)]);
        // An empty update removes nothing.
        SpriteAssetBuilder.UpdateSpriteAsset(sheet, []);
        Assert.Equal("a0 b1 d2 e3 c4 f5", string.Join(' ', sheet.Glyphs.Select(glyph => $"{glyph.Sprite!.Name}{glyph.Index}")));
        Assert.Equal((96f, 6), (first.Rect.X, sheet.Characters.Count));
        Assert.NotNull(sheet.Find("f"));
    }
}
