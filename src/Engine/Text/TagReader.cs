/*
 * Walks a text once and gathers letters until a used tag, a line feed or the end closes their
 * stretch. EndStretch then hands them to the current paragraph in the style and letter case of the
 * open tags, so it has to run before either changes. TryUse decides whether a tag counts or stays
 * text, and Restyle works the style out anew from the tags still open. A paragraph is made with
 * its first content, or at its end if it has none.
 */
using System;
using System.Collections.Generic;
using System.Text;

namespace Engine;

/// <summary>
/// Turns a text with tags into paragraphs. All open tags are applied in the order of their opening, and a closing one
/// ends the last of its name: so crossed and unclosed tags do what their writer hoped for.
/// </summary>
internal sealed class TagReader
{
    /// <summary>Behind a "&lt;" it says that no tag begins there.</summary>
    public const char NoTag = '\u2060';

    private readonly LetterStyle plain;
    private readonly TextAlign plainAlign;
    private readonly List<Tag> open = [];
    private readonly List<Paragraph> paragraphs = [];
    private readonly StringBuilder letters = new();
    private LetterStyle style;
    private Paragraph? paragraph;
    /// <summary>
    /// Set by a picture and kept over further tags until letters come.
    /// </summary>
    private bool followsPicture;

    private TagReader(LetterStyle plain, TextAlign align) => (this.plain, style, plainAlign) = (plain, plain, align);

    public static List<Paragraph> Read(string text, bool markup, LetterStyle plain, TextAlign align)
    {
        var reader = new TagReader(plain, align);
        reader.Read(text, markup);
        return reader.paragraphs;
    }

    private void Read(string text, bool markup)
    {
        for (int i = 0; i < text.Length; i++)
        {
            char c = text[i];
            if (c == '\n')
            {
                EndParagraph();
            }
            else if (c == '<' && markup)
            {
                int end = i;
                var tag = Tag.Read(text, ref end);
                // Null with end moved means that the text stops inside a tag, and the rest is
                // dropped. Null with end in place, or a tag that TryUse refuses, shows the bracket
                // as a letter, and reading goes on right behind it.
                if (tag is null ? end > i : TryUse(tag))
                {
                    i = end - 1;
                }
                else
                {
                    letters.Append(c);
                    if (i + 1 < text.Length && text[i + 1] == NoTag)
                    {
                        i++;
                    }
                }
            }
            else if (char.IsHighSurrogate(c) && i + 1 < text.Length && char.IsLowSurrogate(text[i + 1]))
            {
                letters.Append(c).Append(text[++i]);
            }
            else if (!char.IsControl(c) && !char.IsSurrogate(c))
            {
                // Lone halves of surrogate pairs are left out, since Paragraph.Add throws on them.
                // Control characters such as a carriage return go too.
                letters.Append(c);
            }
            else if (c == '\t')
            {
                letters.Append(' ');
            }
        }
        EndParagraph();
    }

    private bool TryUse(Tag tag)
    {
        if (tag.Closes)
        {
            int last = open.FindLastIndex(t => t.Name == tag.Name);
            if (last >= 0)
            {
                EndStretch();
                open.RemoveAt(last);
                Restyle();
            }
            return true;
        }
        if (tag.Name == "space")
        {
            if (!TextLength.TryParse(tag.Value, out var gap))
            {
                return false;
            }
            EndStretch();
            Current.AddGap(gap.Of(style.Size, plain.FullSize), style);
            return true;
        }
        if (tag.Name == "sprite")
        {
            // One that is not there yet takes no room; the text is read again when the sheet changes.
            EndStretch();
            if (TextPicture.Find(tag["name"]) is not { } picture)
            {
                return true;
            }
            Current.AddGap(picture.Advance * style.Size, style with { Picture = picture });
            followsPicture = true;
            return true;
        }
        // Align and indent don't touch the style, so Apply would pass them with any value; they
        // are checked by themselves. What is refused here is never opened.
        if (tag.Name == "align" ? AlignOf(tag) is null : tag.Name == "indent" ? !TextLength.TryParse(tag.Value, out _) : Apply(tag, style) is null)
        {
            return false;
        }
        EndStretch();
        open.Add(tag);
        Restyle();
        // Without a paragraph nothing stands on the line yet, and the first one made takes the
        // indent itself. Closing an indent splits nothing: the outer one counts from the next
        // paragraph made.
        if (tag.Name == "indent" && paragraph is not null && NewParagraph(continues: true) is var beside && beside.Indent != paragraph.Indent)
        {
            // What follows stands on the same line, but wraps at its own left edge.
            paragraphs.Add(paragraph);
            paragraph = beside;
        }
        return true;
    }

    private void Restyle()
    {
        // Starting over from plain is what lets crossed tags work: with b and i open, closing b
        // leaves i alone, whichever came first.
        style = plain;
        foreach (var tag in open)
        {
            style = Apply(tag, style) ?? style;
        }
    }

    private Paragraph Current => paragraph ??= NewParagraph(continues: false);

    private Paragraph NewParagraph(bool continues)
    {
        // Read only when a paragraph is made, so an align tag in the middle of a line counts from
        // the next one.
        var align = open.FindLast(t => t.Name == "align") is { } tag ? AlignOf(tag) : null;
        // With no indent open this fails on null and leaves a length of 0.
        TextLength.TryParse(open.FindLast(t => t.Name == "indent")?.Value, out var indent);
        return new(align ?? plainAlign, style, indent, continues);
    }

    private void EndStretch()
    {
        if (letters.Length == 0)
        {
            return;
        }
        // A picture doesn't end a line when its word begins the next one.
        if (followsPicture && letters[0] == ' ')
        {
            letters[0] = Paragraph.NoBreakSpace;
        }
        followsPicture = false;
        string text = letters.ToString();
        letters.Clear();
        // Accents that come as characters of their own would be taken from another font than their letter.
        if (!text.IsNormalized())
        {
            text = text.Normalize();
        }
        string? letterCase = open.FindLast(t => t.Name is "lowercase" or "uppercase")?.Name;
        if (letterCase is not null)
        {
            text = letterCase == "lowercase" ? text.ToLowerInvariant() : text.ToUpperInvariant();
        }
        Current.Add(text, style);
    }

    private void EndParagraph()
    {
        EndStretch();
        // Current makes a paragraph even where nothing stood, so empty lines keep their place:
        // "a", two line feeds and "b" give three, and an empty text gives one. Open tags go on
        // into the next.
        paragraphs.Add(Current);
        paragraph = null;
    }

    /// <summary>Null when the tag makes no sense.</summary>
    private LetterStyle? Apply(Tag tag, LetterStyle to)
    {
        switch (tag.Name)
        {
            case "b": return to with { Bold = true };
            case "i": return to with { Italic = true };
            case "u": return to with { Underlined = true };
            case "s": return to with { Struck = true };
            // FullSize stays as it is, so one raised stretch inside another keeps .65 instead of
            // shrinking again.
            case "sub": return to with { Reduction = .65f, Rise = -.16f };
            case "sup": return to with { Reduction = .65f, Rise = .34f };
            case "size":
                // Percents go by the label's size, em by the size around: in a label of 40, 50%
                // gives 20, and 2em inside of that gives 40 again.
                return TextLength.TryParse(tag.Value, out var size) ? to with { FullSize = Math.Clamp(size.Of(to.FullSize, plain.FullSize), 1, 500) } : null;
            case "color":
                return ColorOf(tag.Value) is { } color ? to with { Color = color } : null;
            case "link": return to with { Link = tag.Value, Color = to.LinkColor ?? to.Color };
            case "mark": return MarkOf(tag) is { } mark ? to with { Mark = mark } : null;
            case "font":
                // Without a material the indexer falls back on the tag's value, so the font's own
                // name is looked up at once. The default look stands in for unknown names, so a
                // font tag is not refused.
                var look = TextStyle.Find(tag["material"] ?? "") ?? TextStyle.Find(tag.Value ?? "") ?? TextStyle.Default;
                return to with { Face = Fonts.Find(look.Font ?? tag.Value), OutlineColor = look.OutlineColor, OutlineWidth = look.OutlineWidth };
            default: return to;
        }
    }

    private static TextAlign? AlignOf(Tag tag) => tag.Value switch
    {
        "left" or "justified" => TextAlign.Left,
        "center" => TextAlign.Center,
        "right" => TextAlign.Right,
        _ => null,
    };

    private static TextMark? MarkOf(Tag tag)
    {
        if (ColorOf(tag["color"]) is not { } color)
        {
            return null;
        }
        Span<float> padding = stackalloc float[4];
        // Not by the indexer, which would hand over the colour when there is no padding.
        string[] parts = tag.Named.TryGetValue("padding", out string? named) ? named.Split(',') : [];
        for (int i = 0; i < Math.Min(4, parts.Length); i++)
        {
            // Units are dropped: "10%" counts as 10.
            padding[i] = TextLength.TryParse(parts[i], out var length) ? length.Value : 0;
        }
        return new(color, padding[0], padding[1], padding[2], padding[3]);
    }

    /// <summary>
    /// Null makes Apply refuse the tag, so one with an unreadable colour shows up in the text.
    /// </summary>
    private static Color? ColorOf(string? text) => text switch
    {
        null => null,
        "white" => Color.White,
        "black" => Color.Black,
        "red" => Color.Parse("F0566E"),
        "orange" => Color.Parse("F89B4A"),
        "yellow" => Color.Parse("FFD27A"),
        "green" => Color.Parse("57BF86"),
        "blue" => Color.Parse("5AA9E6"),
        "purple" => Color.Parse("C373E9"),
        "grey" or "gray" => Color.Parse("A99CCB"),
        _ => Color.TryParse(text, out var color) ? color : null,
    };
}
