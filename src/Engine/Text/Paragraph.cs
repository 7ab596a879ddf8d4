using System;
using System.Collections.Generic;
using Topten.RichTextKit;

namespace Engine;

/// <summary>What stands between two line feeds. It wraps its letters; heights are none of its business.</summary>
internal sealed class Paragraph
{
    private const string Ellipsis = "…";

    private readonly TextBlock whole = NewBlock();
    private TextBlock shown;
    private float naturalWidth = -1;

    public Paragraph(TextAlign align, LetterStyle style)
    {
        (Align, Style, shown) = (align, style, whole);
    }

    public TextAlign Align { get; }

    /// <summary>Gives an empty paragraph its height.</summary>
    public LetterStyle Style { get; }

    public IReadOnlyList<TextLine> Lines => shown.Lines;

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
        if (style.EqualDigits)
        {
            // A narrow digit gets the room of a wide one and stands in its middle.
            float cell = Fonts.WidthOf(style.Face, '0');
            for (int i = 0; i < text.Length; i++)
            {
                if (!char.IsAsciiDigit(text[i]))
                    continue;
                float spare = (cell - Fonts.WidthOf(style.Face, text[i])) * style.Size;
                whole.AddText(text.AsSpan(from, i - from), style);
                whole.AddText(text.AsSpan(i, 1), style with { Spacing = spare, Shift = spare / 2 });
                from = i + 1;
            }
        }
        whole.AddText(text.AsSpan(from), style);
    }

    public void Wrap(float? width)
    {
        shown = whole;
        if (width >= naturalWidth && naturalWidth >= 0)
            width = null;
        if (whole.MaxWidth != width)
            whole.MaxWidth = width;
    }

    /// <summary>Ends in "…" on the given line, behind the last whole character that leaves room for it.</summary>
    public void Cut(int line, float width)
    {
        int start = Lines.Count > 0 ? Lines[line].Start : 0;
        var rest = whole.Copy(start, whole.Length - start);
        rest.MaxWidth = null;
        width -= Fonts.WidthOf(Style.Face, Ellipsis[0]) * Style.Size;
        int end = 0;
        float zero = rest.GetCaretInfo(new CaretPosition(0)).CaretXCoord;
        foreach (int index in rest.CaretIndicies)
            if (MathF.Abs(rest.GetCaretInfo(new CaretPosition(index)).CaretXCoord - zero) <= width)
                end = Math.Max(end, index);
        while (end > 0 && rest.CodePoints[end - 1] is ' ' or ',' or '.' or 0xA0)
            end--;

        float? wrapped = whole.MaxWidth;
        var last = end > 0 ? (LetterStyle)rest.GetStyleAtOffset(end - 1) : Style;
        shown = whole.Copy(0, start + end);
        shown.AddText(Ellipsis, last with { Spacing = 0, Shift = 0 });
        Prepare(shown);
        shown.MaxWidth = wrapped;
    }

    private static TextBlock NewBlock() => Prepare(new());

    private static TextBlock Prepare(TextBlock block)
    {
        block.FontMapper = Fonts.Mapper;
        block.Alignment = TextAlignment.Left;
        block.BaseDirection = TextDirection.Auto;
        return block;
    }
}
