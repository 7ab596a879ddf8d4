/*
 * Checks the game's own typeface against the glyph sheet it is made from. Each letter is drawn
 * twice, from its outline in the sheet and through the finished font, and the two pictures are
 * compared. Further tests look at coverage of the game's texts, digit widths and kerning, and at
 * the messages for wrong lines in a sheet. The font itself is made once, when the test assembly
 * starts.
 */
using System;
using System.IO;
using System.Linq;
using Engine;
using Mobu.Pack;
using Mobu.Pack.Letters;
using SkiaSharp;
using Xunit;

namespace Mobu.Tests.Pack;

public sealed class TypefaceTests
{
    private const int Size = 250;

    private static string Sheet => Path.Combine(TestRun.ContentFolder, "letters", "mobu.glyphs");

    /// <summary>An outline that was cut, joined or turned wrongly shows here.</summary>
    [Fact]
    public void Each_letter_looks_as_it_was_drawn()
    {
        var sheet = new LetterSheet(Sheet, new());
        // Hinting would shift edges towards the pixel grid, and the outline from the sheet has
        // none.
        using var font = new SKFont(Fonts.Own, Size) { Hinting = SKFontHinting.None };
        Assert.Equal(383, sheet.Letters.Count);
        Assert.All(sheet.Letters.Values, letter =>
        {
            using var drawn = Draw((canvas, paint) =>
            {
                // The sheet uses 1000 units to the em with y upwards, the canvas has y downwards.
                // At size 250 the point (100, 700) becomes (25, -175), and after the shift made in
                // Draw it lies at (45, 95).
                canvas.Scale(Size / 1000f, -Size / 1000f);
                canvas.DrawPath(letter.Outline, paint);
            });
            using var written = Draw((canvas, paint) => canvas.DrawText(char.ConvertFromUtf32(letter.Character), 0, 0, SKTextAlign.Left, font, paint));
            // Alpha8 has one byte per pixel. Edges may differ slightly through smoothing, so a
            // pixel counts from a difference above 128, and up to 20 such pixels are accepted.
            int different = drawn.GetPixelSpan().ToArray().Zip(written.GetPixelSpan().ToArray()).Count(pair => Math.Abs(pair.First - pair.Second) > 128);
            Assert.True(different <= 20, $"{(char)letter.Character} differs in {different} places");
        });
    }

    private static SKBitmap Draw(Action<SKCanvas, SKPaint> draw)
    {
        var picture = new SKBitmap(new SKImageInfo(300, 360, SKColorType.Alpha8));
        using var canvas = new SKCanvas(picture);
        using var paint = new SKPaint { IsAntialias = true };
        // Moves the origin to the baseline, with room for parts that reach left of it or below it.
        canvas.Translate(20, 270);
        draw(canvas, paint);
        return picture;
    }

    [Fact]
    public void It_has_all_letters_of_the_game_and_digits_of_one_width()
    {
        using var font = new SKFont(Fonts.Own, 100);
        // Japanese is left out of the demand. Characters below the space, such as line breaks,
        // need no glyph.
        string[] lacking = [.. Directory.GetFiles(Path.Combine(TestRun.ContentFolder, "texts"), "*.csv").Where(file => Path.GetFileNameWithoutExtension(file) != "ja")
            .SelectMany(File.ReadAllText).Where(letter => letter >= ' ').Distinct().Where(letter => !font.ContainsGlyph(letter)).Select(letter => $"U+{(int)letter:X4}")];
        Assert.Empty(lacking);
        Assert.Single("0123456789".Select(digit => font.MeasureText(digit.ToString())).Distinct());

        using var host = new Host();
        // At size 100 the pair must be more than 5 narrower than its letters measured apart, which
        // needs kerning in the label's layout as well as in the font.
        Assert.True(Width("To") < Width("T") + Width("o") - 5, "The gap in \"To\" is as wide as any");

        static float Width(string text)
        {
            var label = new SceneObject("Label", new SceneObject("Canvas").Add<Canvas>().Owner).Add<Label>();
            (label.Text, label.FontSize) = (text, 100);
            return label.PreferredWidth;
        }
    }

    [Theory]
    [InlineData("b 598 M129 691 V49 M129 371 Q", "\"M129 691 V49 M129 371 Q\" is no path")]
    [InlineData("b", "Something is missing at the end")]
    [InlineData("letters é", "é is made of nothing that is drawn")]
    [InlineData("kern a b -20", "b isn't drawn")]
    public void A_wrong_line_is_told_with_its_number(string line, string fault)
    {
        string file = Path.GetTempFileName();
        // The blank line counts, so the line under test is number 4. The letter a is valid, which
        // leaves b as the fault in the kerning case.
        File.WriteAllText(file, "grid x 540 cap 700 pen 114\n\na 532 M118 441 H200\n" + line);
        var faults = new Faults();
        _ = new LetterSheet(file, faults);
        // Deleted before the assertion, so a failure leaves no file behind; the message needs just
        // the path.
        File.Delete(file);
        Assert.Equal([$"{file}(4): error CONTENT: {fault}"], faults.Found);
    }
}
