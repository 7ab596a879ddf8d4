using System;
using System.Collections.Generic;
using System.Globalization;
using System.Text;
using Topten.RichTextKit;

namespace Engine;

/// <summary>What stands between two line feeds. It wraps its letters; heights are none of its business.</summary>
internal sealed partial class Paragraph
{
    public const char NoBreakSpace = '\u00A0';

    private const char Ellipsis = '…';
    private const char AsEmoji = '\uFE0F';

    /// <summary>Stands where a line ends before its room does. It has no place in the shown text.</summary>
    private const string LineEnd = "\n";

    private readonly TextBlock whole = NewBlock();
    private TextBlock shown;
    private string? shownText;
    private float naturalWidth = -1;

    public Paragraph(TextAlign align, LetterStyle style, TextLength indent, bool continues)
    {
        (Align, Style, Indent, Continues) = (align, style, indent, continues);
        shown = whole;
    }

    public TextAlign Align { get; }

    /// <summary>From the left edge to all of its lines.</summary>
    public TextLength Indent { get; }

    /// <summary>Whether it begins beside the last line above instead of below.</summary>
    public bool Continues { get; }

    /// <summary>Gives an empty paragraph its height.</summary>
    public LetterStyle Style { get; }

    public IReadOnlyList<TextLine> Lines => shown.Lines;

    public string ShownText => shownText ??= shown.ToString().Replace(LineEnd, "", StringComparison.Ordinal);

    /// <summary>Where each code point begins in <see cref="ShownText"/>, and its end.</summary>
    public int[] GetOffsets()
    {
        var codePoints = shown.CodePoints;
        var offsets = new int[codePoints.Length + 1];
        for (int i = 0; i < codePoints.Length; i++)
        {
            offsets[i + 1] = offsets[i] + (codePoints[i] == LineEnd[0] ? 0 : codePoints[i] > char.MaxValue ? 2 : 1);
        }
        return offsets;
    }

    /// <summary>Width of its longest line when nothing wraps it.</summary>
    public float NaturalWidth
    {
        get
        {
            if (naturalWidth < 0)
            {
                Wrap(null);
                naturalWidth = whole.MeasuredWidth;
            }
            return naturalWidth;
        }
    }

    public void Add(string text, LetterStyle style)
    {
        int from = 0;
        for (int i = 0; i < text.Length; i++)
        {
            if (style.EqualDigits && char.IsAsciiDigit(text[i]))
            {
                // A narrow digit gets the room of a wide one and stands in its middle.
                float spare = (Fonts.WidthOf(style.Face, '0') - Fonts.WidthOf(style.Face, text[i])) * style.Size;
                Split(i, 1, style with { Spacing = spare, Shift = spare / 2 });
            }
            else if (text[i] >= 0x300)
            {
                int length = StringInfo.GetNextTextElementLength(text, i);
                var first = Rune.GetRuneAt(text, i);
                // Families, flags and the like only join when one font draws all of their parts.
                if (length > first.Utf16SequenceLength && !Fonts.Has(style.Face, first.Value))
                {
                    Split(i, length, style with { Face = Fonts.FindFor(first.Value, text.AsSpan(i, length).Contains(AsEmoji)) ?? style.Face });
                }
                i += length - 1;
            }
        }
        whole.AddText(text.AsSpan(from), style);

        void Split(int at, int length, LetterStyle own)
        {
            whole.AddText(text.AsSpan(from, at - from), style);
            whole.AddText(text.AsSpan(at, length), own);
            from = at + length;
        }
    }

    /// <summary>Leaves room that no line ends inside of.</summary>
    public void AddGap(float width, LetterStyle style)
    {
        float blank = Fonts.WidthOf(style.Face, NoBreakSpace) * style.Size;
        whole.AddText(NoBreakSpace.ToString(), style with { Spacing = width - blank });
    }

    public void Wrap(float? width)
    {
        shown = whole;
        shownText = null;
        if (width >= naturalWidth && naturalWidth >= 0)
        {
            width = null;
        }
        if (whole.MaxWidth != width)
        {
            whole.MaxWidth = width;
        }
    }

    /// <summary>Ends in "…" on the given line, behind the last whole character that leaves room for it.</summary>
    public void Cut(int line, float width)
    {
        // It ends full, and needs none of the words above.
        Wrap(whole.MaxWidth is null ? null : width);
        int start = Lines.Count > 0 ? Lines[line].Start : 0;
        var rest = Part(start, whole.Length - start);
        rest.MaxWidth = null;
        width -= Fonts.WidthOf(Style.Face, Ellipsis) * Style.Size;
        int end = 0;
        float zero = rest.GetCaretInfo(new CaretPosition(0)).CaretXCoord;
        foreach (int index in rest.CaretIndicies)
        {
            if (MathF.Abs(rest.GetCaretInfo(new CaretPosition(index)).CaretXCoord - zero) <= width)
            {
                end = Math.Max(end, index);
            }
        }
        while (end > 0 && rest.CodePoints[end - 1] is ' ' or ',' or '.' or NoBreakSpace)
        {
            end--;
        }

        float? wrapped = whole.MaxWidth;
        var last = end > 0 ? (LetterStyle)rest.GetStyleAtOffset(end - 1) : Style;
        shown = Part(0, start + end);
        shown.AddText(Ellipsis.ToString(), last with { Spacing = 0, Shift = 0 });
        shown.MaxWidth = wrapped;
    }

    private TextBlock Part(int from, int length) => length > 0 ? Prepare(whole.Copy(from, length)) : NewBlock();

    private static TextBlock NewBlock() => Prepare(new());

    private static TextBlock Prepare(TextBlock block)
    {
        block.FontMapper = Fonts.Mapper;
        block.Alignment = TextAlignment.Left;
        block.BaseDirection = TextDirection.Auto;
        return block;
    }
}
