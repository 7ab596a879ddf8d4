using System;
using System.Collections.Generic;
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A text. It wraps at its rectangle; where that is too small, it shrinks a little and then ends in "…".</summary>
public class Label : Graphic, ILayoutElement
{
    private string text = "";
    private float fontSize = 16;
    private float lineHeight = 1.25f;
    private TextStyle style = TextStyle.Default;
    private TextAlign align = TextAlign.Left;
    private VerticalAlign verticalAlign = VerticalAlign.Middle;
    private bool wrap = true;
    private bool fit = true;

    private TextLayout? layout;
    private TextInk? ink;
    private Vector2 inkRoom;
    private (float Width, float Height) measured = (-1, 0);

    public string Text
    {
        get => text;
        set => Change(ref text, value ?? "");
    }

    public float FontSize
    {
        get => fontSize;
        set => Change(ref fontSize, value);
    }

    /// <summary>From one line to the next, for letters of size 1.</summary>
    public float LineHeight
    {
        get => lineHeight;
        set => Change(ref lineHeight, value);
    }

    public TextStyle Style
    {
        get => style;
        set => Change(ref style, value);
    }

    public TextAlign Align
    {
        get => align;
        set => Change(ref align, value);
    }

    public VerticalAlign VerticalAlign
    {
        get => verticalAlign;
        set => verticalAlign = value;
    }

    /// <summary>Whether lines that are wider than the rectangle go on below.</summary>
    public bool Wrap
    {
        get => wrap;
        set => Change(ref wrap, value);
    }

    /// <summary>Whether the text shrinks and ends in "…" where it has no room. Else it stands out.</summary>
    public bool Fit
    {
        get => fit;
        set => Change(ref fit, value);
    }

    public float MinWidth => 0;

    /// <summary>Width of the longest line when nothing wraps it.</summary>
    public float PreferredWidth => Layout.NaturalWidth;

    public float FlexibleWidth => -1;

    public float MinHeight => 0;

    /// <summary>Height of the whole text at the present width.</summary>
    public float PreferredHeight
    {
        get
        {
            float width = Transform.Size.X;
            if (measured.Width != width)
            {
                Layout.Set(new(width, 0), wrap, fit: false);
                measured = (width, Layout.Height);
                DropInk();
            }
            return measured.Height;
        }
    }

    public float FlexibleHeight => -1;

    public int LayoutPriority => 0;

    public virtual void MeasureWidth() { }

    public virtual void MeasureHeight() { }

    private TextLayout Layout => layout ??= new(Read(), lineHeight);

    protected internal override void Draw(Painter painter)
    {
        if (text.Length == 0 || ink is null && IsFarAway(painter))
            return;
        var room = Transform.Size;
        if (ink is null || inkRoom != room)
        {
            DropInk();
            Layout.Set(room, wrap, fit);
            ink = new(Layout.Lines);
            inkRoom = room;
        }
        var canvas = painter.Canvas;
        float spare = room.Y - Layout.Height * Layout.Scale;
        canvas.Save();
        canvas.Translate(painter.Area.Left, painter.Area.Top + verticalAlign switch { VerticalAlign.Top => 0, VerticalAlign.Bottom => spare, _ => spare / 2 });
        canvas.Scale(Layout.Scale);
        ink.Draw(canvas, Color, painter.Alpha);
        canvas.Restore();
    }

    protected override void Destroyed() => DropInk();

    /// <summary>Idle items of long lists are parked far outside; their texts are not worth the work.</summary>
    private static bool IsFarAway(Painter painter)
    {
        var near = painter.Area;
        near.Inflate(Screen.Reference.X, Screen.Reference.X);
        return painter.Canvas.QuickReject(near);
    }

    private List<Paragraph> Read()
    {
        var letters = new LetterStyle
        {
            Face = Fonts.Find(style.Font),
            Size = fontSize,
            EqualDigits = style.EqualDigits,
            OutlineColor = style.OutlineColor,
            OutlineWidth = style.OutlineWidth,
        };
        var paragraphs = new List<Paragraph>();
        foreach (string line in text.Split('\n'))
        {
            var paragraph = new Paragraph(align, letters);
            paragraph.Add(line, letters);
            paragraphs.Add(paragraph);
        }
        return paragraphs;
    }

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        layout = null;
        measured = (-1, 0);
        DropInk();
    }

    private void DropInk()
    {
        ink?.Dispose();
        ink = null;
    }
}
