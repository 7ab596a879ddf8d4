/*
 * Checks how a label turns text into lines, characters and pictures. NewLabel puts one on a new
 * canvas, and the tests read back ShownText, LineCount, Characters and the measured sizes; a
 * rectangle of 0 by 0 sets no limit. Index and Length of a character refer to the shown text,
 * which lacks the tags and may end in "…". Only the last test draws frames and looks at their
 * pixels.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using SkiaSharp;
using Xunit;

namespace Mobu.Tests;

public sealed class LabelTests
{
    /// <summary>
    /// One visible character of eight UTF-16 units: three pictures of two units each and two
    /// joiners.
    /// </summary>
    private const string Family = "👩‍👩‍👧";

    [Theory]
    [InlineData("Short", 200, 30, "Short", 1)]
    [InlineData("A name that is far too long", 120, 20, "A name that is far…", 1)]
    [InlineData(Family + Family + Family + Family + Family + Family + Family + Family, 80, 20, Family + "…", 1)]
    [InlineData("Words go on below where there is room", 120, 100, "Words go on below where there is room", 3)]
    [InlineData("Words go on below where there is room\nfor them", 120, 40, "Words go on below where there is roo…", 2)]
    [InlineData("灯がともり、門が開きました。なかまを3匹連れて、どこまで行けるでしょう。", 120, 40, "灯がともり、門が開きました。なかま…", 2)]
    [InlineData("Draw a card if this creature already played a card this turn.", 120, 40, "Draw a card if this creature already p…", 2)]
    [InlineData("\n\n\nx", 40, 20, "…", 1)]
    [InlineData("No rectangle, no limit", 0, 0, "No rectangle, no limit", 1)]
    public void ShrinksAndThenEndsAtAWholeCharacter(string text, float width, float height, string shown, int lines)
    {
        using var host = new Host();
        var label = NewLabel(text, width, height);

        // How many pictures fit depends on the fonts of this machine.
        if (text.StartsWith(Family, StringComparison.Ordinal))
        {
            Assert.EndsWith("…", label.ShownText);
        }
        else
        {
            Assert.Equal(shown, label.ShownText);
        }
        // Without "…", a row of families must have a multiple of 8 units, so that none is cut in
        // two. Other texts are divided by 1 and so may have any length.
        Assert.Equal(0, label.ShownText.TrimEnd('…').Length % (text.StartsWith(Family, StringComparison.Ordinal) ? Family.Length : 1));
        Assert.Equal(lines, label.LineCount);
        Assert.Equal(label.ShownText.Length, label.Characters[^1].Index + label.Characters[^1].Length);
        Assert.True(width == 0 || label.TextBounds.Width <= width + .1f);
    }

    [Theory]
    [InlineData("مرحباさんからバトルの誘いが届きました。")]
    [InlineData("こんばんは。\u2028お元気ですか。\u2028灯がともり、門が開きました。")]
    public void WhatPlayersWriteStandsInAnyRoom(string text)
    {
        using var host = new Host();
        for (int width = 40; width < 200; width += 4)
        {
            // The expected start comes first: what is shown, less "…", must open the text in its
            // written order at each of the 40 widths from 40 to 196.
            Assert.StartsWith(NewLabel(text, width, 80).ShownText.TrimEnd('…'), text, StringComparison.Ordinal);
        }
    }

    [Theory]
    [InlineData("<b><size=110%>Crossed</b></size> and <color=#FFE500>unclosed", "Crossed and unclosed")]
    [InlineData("See <Combo>, 3 < 4 and <color=bogus>this", "See <Combo>, 3 < 4 and <color=bogus>this")]
    [InlineData("<sprite name=\"icon#none\">A<space=1em>b", "A\u00A0b")]
    [InlineData("Being typed <color=#FF", "Being typed ")]
    [InlineData("Being typed </co", "Being typed ")]
    [InlineData("<lowercase>LOW</lowercase> <uppercase>high", "low HIGH")]
    public void ReadsTags(string text, string shown)
    {
        // Tags may overlap or stay open to the end. An unknown tag or a bad value stays as text,
        // while a tag that is cut off at the end is left out. With no sheet the sprite adds
        // nothing, and the space tag shows as a no-break space.
        using var host = new Host();
        Assert.Equal(shown, NewLabel(text, 0, 0).ShownText);
    }

    [Fact]
    public void LeavesOutHalvesOfCharacters()
    {
        using var host = new Host();
        // The two halves of a surrogate pair stand apart here, so neither makes a character.
        Assert.Equal("Half a pair", NewLabel("Half\ud83d a pair\ude00", 0, 0).ShownText);
    }

    [Fact]
    public void PlayersCannotWriteTags()
    {
        using var host = new Host();
        const string name = "<size=500><b>Ann</b>";
        // Escape makes the tags in the name show as text, while the ones around it still work.
        Assert.Equal("Hello " + name + "!", NewLabel($"<b>Hello {TextTags.Escape(name)}!</b>", 0, 0).ShownText);
        var label = NewLabel("", 0, 0);
        label.Markup = false;
        label.Text = name;
        Assert.Equal(name, label.ShownText);
        Assert.Equal("Ann <Combo>", TextTags.Strip("<size=500><b>Ann</b> <Combo>"));
    }

    [Fact]
    public void AClosingTagEndsOnlyItsOwnKind()
    {
        using var host = new Host();
        var label = NewLabel("x<size=200%>x<link=\"a\">x</size>x</link>x", 0, 0);
        // Each width is divided by that of the first x and rounded, so 2 means that the size of
        // 200% is in force.
        float[] widths = [.. label.Characters.ToArray().Select(c => MathF.Round((c.TopRight.X - c.TopLeft.X) / (label.Characters[0].TopRight.X - label.Characters[0].TopLeft.X)))];
        string[] links = [.. label.Characters.ToArray().Select(c => label.LinkAt((c.BottomLeft + c.TopRight) / 2) ?? "")];

        Assert.Equal([1, 2, 2, 1, 1], widths);
        Assert.Equal(["", "", "a", "a", ""], links);
    }

    [Fact]
    public void ShowsPicturesOnceTheirSheetIsThere()
    {
        using var host = new Host();
        var label = NewLabel("<sprite name=\"icon#star\">", 0, 0);
        Assert.Equal(0, label.TextBounds.Width);

        using var square = SKImage.Create(new SKImageInfo(10, 10));
        var sheet = new SpriteSheet("main") { Texture = new("square", square) };
        var glyph = new SpriteGlyph { Rect = new(0, 0, 10, 10), Width = 10, Height = 10, BearingY = 10, Advance = 10 };
        sheet.Characters.Add(new("icon#star", glyph));
        // The label was measured at 0 before and must take up the new sheet without being told
        // itself.
        SpriteSheet.Default = sheet;
        float width = label.TextBounds.Width;
        glyph.Scale = 2;
        // The glyph was changed in place, so the sheet has to pass this on before the label
        // measures again.
        sheet.TellChanged();
        Assert.True(width > 10);
        Assert.Equal(2 * width, label.TextBounds.Width, .1f);
        // Default is static and would otherwise reach into the tests that follow.
        SpriteSheet.Default = null;
    }

    [Fact]
    public void ReportsItsHeightAtItsWidth()
    {
        using var host = new Host();
        var label = NewLabel("Some words that need two lines", 500, 0);
        float line = label.PreferredHeight;
        // Less than the whole width forces a break, and .6 rather than half leaves room for words
        // that don't divide evenly.
        label.Transform.SetWidth(label.PreferredWidth * .6f);
        Assert.Equal(2 * line, label.PreferredHeight);
    }

    [Theory]
    [InlineData("ログアウトしますか？なかまたちが席をとっておきます。", "なかまたちが席をとっておきます。")]
    [InlineData("この扉は、まだ閉まっています。もう少し遊ぶとひらきます。", "もう少し遊ぶとひらきます。")]
    [InlineData("Link copied! You can now paste it to share it all", "paste it to share it all")]
    [InlineData("Apply 2 Vulnerable. Draw a card.", "Draw a card.", TextAlign.Center)]
    [InlineData("A solid branch. A solid thump.", "A solid thump.", TextAlign.Center)]
    [InlineData("Extraordinarily ok", "ok", TextAlign.Center)]
    [InlineData("A shield! It takes the blow before anybody's health does it", "health does it", TextAlign.Left)]
    public void AMessageEndsInMoreThanAFewLetters(string text, string last, TextAlign align = TextAlign.Message)
    {
        using var host = new Host();
        var label = NewLabel(text, 0, 0);
        label.Align = align;
        // Just too narrow for one line. Filling the first line would leave a tiny rest such as
        // "all", where the row expects "paste it to share it all"; "ok" may stand alone because
        // its text has no other blank to break at.
        label.Transform.SetWidth(label.PreferredWidth * .95f);
        // Lines count from 0, so this finds the start of the second one.
        Assert.Equal(last, text[label.Characters.ToArray().First(character => character.Line == 1).Index..]);
        Assert.Equal(2, label.LineCount);
    }

    [Theory]
    [InlineData("What does it say? I can take it. I'm fast. |I'm practically back already.", 26.2f)]
    [InlineData("このターン最初の|カードなら、|エネルギーを1得る。", 11)]
    [InlineData("コレクションのなかまは、|パーツを替えて、そのカードを使えます。", 22.5f)]
    [InlineData("対象の体力が半分未満|なら、ダメージ+28。", 12.2f)]
    [InlineData("3匹とも元気いっぱい。「プレイ」を|押して、力を見せてもらいましょう！", 19)]
    [InlineData("はじめたばかり|ですか？練習なら|星は減りません。", 9.9f)]
    [InlineData("カードは、小さな絵のなかま|のもの。眠っていると、|カードも使えません。", 13.1f)]
    [InlineData("Um galho firme. |Uma pancada firme.", 11, TextAlign.Center)]
    public void LinesEndWithPhrases(string lines, float letters, TextAlign align = TextAlign.Left)
    {
        using var host = new Host();
        string text = lines.Replace("|", "", StringComparison.Ordinal);
        // letters gives the width in units of one 字, so the rows don't depend on the font size.
        var label = NewLabel(text, letters * NewLabel("字", 0, 0).PreferredWidth, 200);
        label.Align = align;
        // Cuts the text from the first to the last character of each line and joins the pieces
        // with "|", so a blank at the end of a line counts too.
        Assert.Equal(lines, string.Join('|', label.Characters.ToArray().GroupBy(character => character.Line).Select(line => text[line.First().Index..(line.Last().Index + line.Last().Length)])));
        Assert.Equal(text, label.ShownText);
    }

    [Fact]
    public void DrawsCharactersWhereTheyWereMoved()
    {
        using var host = new Host();
        var label = NewLabel("Moved", 200, 40);
        // Taken by ref, so that the corners are changed in the label's own characters.
        foreach (ref var character in label.Characters)
        {
            character.BottomLeft += new Vector2(300, 0);
            character.TopLeft += new Vector2(300, 0);
            character.TopRight += new Vector2(300, 0);
            character.BottomRight += new Vector2(300, 0);
        }
        label.ApplyCharacters();
        host.Step();
        // The label is 200 wide around 640, the middle of the screen, so it covers 540 to 740, and
        // 840 to 1040 after the move by 300.
        Assert.Equal((false, true), (HasInk(540, 740), HasInk(840, 1040)));

        // Lays the text out anew, which drops the moves.
        label.Regenerate();
        host.Step();
        Assert.Equal((true, false), (HasInk(540, 740), HasInk(840, 1040)));

        bool HasInk(int from, int to)
        {
            using var picture = SKBitmap.FromImage(host.Snapshot());
            // Looks along the middle row only, from "from" up to but not including "to"; any red
            // at all counts as ink.
            return Enumerable.Range(from, to - from).Any(x => picture.GetPixel(x, 360).Red > 0);
        }
    }

    /// <summary>In the middle of the screen.</summary>
    private static Label NewLabel(string text, float width, float height)
    {
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        var label = new SceneObject("Label", canvas.Owner).Add<Label>();
        label.Transform.SizeDelta = new(width, height);
        label.Text = text;
        return label;
    }
}
