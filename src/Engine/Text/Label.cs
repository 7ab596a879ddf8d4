using System;
using System.Collections.Generic;
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A text. It wraps at its rectangle; where that is too small, it shrinks a little and then ends in "…".</summary>
public partial class Label : Graphic, ILayoutElement
{
    private string text = "";
    private float fontSize = 16;
    private float lineHeight = 1.25f;
    private TextStyle style = TextStyle.Default;
    private TextAlign align = TextAlign.Left;
    private VerticalAlign verticalAlign = VerticalAlign.Middle;
    private bool wrap = true;
    private bool fit = true;
    private bool markup = true;
    private Color? linkColor;

    private TextLayout? layout;
    private TextInk? ink;
    private int version;
    private Vector2? arrangedIn;
    /// <summary>Revision of the sprite sheet that the text was read with; -1 when it shows none of its pictures.</summary>
    private int picturesOf = -1;
    private (float Width, float Height) measured = (-1, 0);

    /// <summary>The style of the theme that gives it its colour on each paper.</summary>
    [InTemplate]
    internal TextRole? Role;

    public string Text
    {
        get => text;
        set => Change(ref text, value ?? "");
    }

    /// <summary>Whether tags in the text do something. Switch it off for what players write.</summary>
    public bool Markup
    {
        get => markup;
        set => Change(ref markup, value);
    }

    /// <summary>Links wear it whatever colour the text gives them, since the same text lies on light and on dark paper.</summary>
    public Color? LinkColor
    {
        get => linkColor;
        set => Change(ref linkColor, value);
    }

    /// <summary>Makes what a player wrote safe to stand in a text with tags: it shows as he wrote it.</summary>
    public static string WithoutTags(string written) => written.Replace("<", $"<{TagReader.NoTag}");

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
        set => Change(ref verticalAlign, value);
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

    /// <summary>Set while the text is written by the player.</summary>
    internal TextCursor? Cursor { get; set; }

    public float MinWidth => 0;

    /// <summary>Width of the longest line when nothing wraps it.</summary>
    public float PreferredWidth => Source.NaturalWidth;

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
                Source.Set(new(width, 0), wrap, fit: false);
                measured = (width, Source.Height);
                arrangedIn = null;
            }
            return measured.Height;
        }
    }

    public float FlexibleHeight => -1;

    public int LayoutPriority => 0;

    public virtual void MeasureWidth() { }

    public virtual void MeasureHeight() { }

    private TextLayout Source => layout ??= new(Read(), lineHeight);

    /// <summary>A text without a size of its own runs on beyond its rectangle.</summary>
    protected override float Reach => fit ? Math.Max(8, fontSize) : Screen.Reference.X;

    protected internal override int? Look => Cursor is not null ? null : HashCode.Combine(version, picturesOf >= 0 ? SpriteSheet.Revision : 0);

    protected internal override void Draw(Painter painter)
    {
        if (text.Length == 0 && Cursor is null)
        {
            return;
        }
        var set = Arrange();
        var toLabel = ToLabel(set);
        ink ??= new(set.Lines, charactersMoved ? new(characters!, Places(set), toLabel) : null);
        var canvas = painter.Canvas;
        canvas.Save();
        if (Cursor is not null)
        {
            canvas.ClipRect(SKRect.Inflate(painter.Area, 2, 0));
            canvas.Translate(-Cursor.Scroll.X, Cursor.Scroll.Y);
        }
        canvas.Translate(toLabel.M31, -toLabel.M32);
        canvas.Scale(set.Scale);
        Cursor?.DrawBelow(painter, Places(set));
        ink.Draw(painter, Color);
        Cursor?.DrawAbove(painter, set, Places(set));
        canvas.Restore();
    }

    protected override void Destroyed() => DropInk();

    private List<Paragraph> Read()
    {
        var letters = new LetterStyle
        {
            Face = Fonts.Find(style.Font),
            FullSize = fontSize,
            EqualDigits = style.EqualDigits,
            OutlineColor = style.OutlineColor,
            OutlineWidth = style.OutlineWidth,
            LinkColor = linkColor,
        };
        picturesOf = markup && text.Contains("<sprite", StringComparison.Ordinal) ? SpriteSheet.Revision : -1;
        return TagReader.Read(text, markup, letters, align);
    }

    /// <summary>The text as it stands in the present rectangle.</summary>
    private TextLayout Arrange()
    {
        if (picturesOf >= 0 && picturesOf != SpriteSheet.Revision)
        {
            Invalidate();
        }
        var room = Transform.Size;
        if (arrangedIn != room)
        {
            Source.Set(room, wrap, fit);
            arrangedIn = room;
            (characters, places, charactersMoved, HasChanged) = (null, null, false, true);
            DropInk();
        }
        return Source;
    }

    /// <summary>From the text, whose y runs down from its upper left corner, to the own space.</summary>
    private Matrix3x2 ToLabel(TextLayout layout)
    {
        var rect = Transform.Rect;
        float spare = rect.Height - layout.Height * layout.Scale;
        float top = verticalAlign switch { VerticalAlign.Top => 0, VerticalAlign.Bottom => spare, _ => spare / 2 };
        return new(layout.Scale, 0, 0, -layout.Scale, rect.XMin, rect.YMax - top);
    }

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
        {
            return;
        }
        field = value;
        Invalidate();
        Layout.MarkDirty(Transform);
    }

    private void Invalidate()
    {
        layout = null;
        arrangedIn = null;
        measured = (-1, 0);
        HasChanged = true;
        version++;
    }

    private void DropInk()
    {
        ink?.Dispose();
        ink = null;
    }
}
