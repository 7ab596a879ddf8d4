using System.Collections.Generic;
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>What a label shows while somebody writes in it: the caret, the selection, and how far it is scrolled.</summary>
internal sealed class TextCursor
{
    private const float Width = 2;

    /// <summary>Places in the shown text.</summary>
    public int Caret, From, To;

    /// <summary>What an input method is still composing.</summary>
    public int ComposedFrom, ComposedTo;

    public bool ShowsCaret;
    public Color Color;

    /// <summary>How far the text is moved left and down.</summary>
    public Vector2 Scroll;

    public void DrawBelow(Painter painter, IReadOnlyList<TextCharacter> places)
    {
        foreach (var area in AreasOf(From, To, places))
        {
            painter.Canvas.DrawRect(area, painter.Fill(Color.WithAlpha(.35f)));
        }
    }

    public void DrawAbove(Painter painter, TextLayout layout, IReadOnlyList<TextCharacter> places)
    {
        foreach (var area in AreasOf(ComposedFrom, ComposedTo, places))
        {
            painter.Canvas.DrawRect(new(area.Left, area.Bottom - Width, area.Right, area.Bottom), painter.Fill(Color));
        }
        if (!ShowsCaret)
        {
            return;
        }
        var (top, height) = layout.CaretAt(Caret, places);
        painter.Canvas.DrawRect(SKRect.Create(top.X, top.Y, Width, height), painter.Fill(Color));
    }

    /// <summary>One rectangle for each line.</summary>
    private static IReadOnlyList<SKRect> AreasOf(int from, int to, IReadOnlyList<TextCharacter> places)
    {
        if (from >= to)
        {
            return [];
        }
        var areas = new List<SKRect>();
        int line = -1;
        foreach (var place in places)
        {
            if (place.Index < from || place.Index >= to)
            {
                continue;
            }
            var area = new SKRect(place.TopLeft.X, place.TopLeft.Y, place.BottomRight.X, place.BottomRight.Y);
            if (place.Line == line)
            {
                areas[^1] = SKRect.Union(areas[^1], area);
            }
            else
            {
                areas.Add(area);
            }
            line = place.Line;
        }
        return areas;
    }
}
