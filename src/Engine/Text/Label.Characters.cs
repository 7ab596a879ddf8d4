using System;
using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>The single characters of the text, for those who bend it, count it or point at it.</summary>
public partial class Label
{
    private TextCharacter[]? characters;
    /// <summary>As the text has set them, in its own space.</summary>
    private TextCharacter[]? places;
    private bool charactersMoved;

    /// <summary>Whether something has changed the letters since <see cref="Regenerate"/> was called.</summary>
    public bool HasChanged { get; private set; } = true;

    /// <summary>What is read on the screen: without tags, and with "…" where the room ends.</summary>
    public string ShownText => Arrange().ShownText;

    public int LineCount => text.Length == 0 ? 0 : Arrange().Lines.Count;

    /// <summary>Upper edge of the first line.</summary>
    public float FirstLineTop => ToLabel(Arrange()).M32;

    /// <summary>What the lines of the text cover.</summary>
    public Rect TextBounds
    {
        get
        {
            var layout = Arrange();
            var (left, right) = layout.Extent;
            var map = ToLabel(layout);
            return Rect.Between(Vector2.Transform(new(left, layout.Height), map), Vector2.Transform(new(right, 0), map));
        }
    }

    /// <summary>In reading order. Moved corners show after <see cref="ApplyCharacters"/>, until the text changes.</summary>
    public Span<TextCharacter> Characters
    {
        get
        {
            var layout = Arrange();
            return characters ??= text.Length == 0 ? [] : layout.ReadCharacters(ToLabel(layout));
        }
    }

    /// <summary>Draws every character as its corners stand now. They may be moved, turned and scaled, but not skewed.</summary>
    public void ApplyCharacters()
    {
        charactersMoved = true;
        version++;
        DropInk();
    }

    protected internal override SKRect Extent
    {
        get
        {
            var extent = base.Extent;
            if (!charactersMoved || characters is null)
            {
                return extent;
            }
            foreach (ref var one in characters.AsSpan())
            {
                foreach (var corner in (ReadOnlySpan<Vector2>)[one.BottomLeft, one.TopLeft, one.TopRight, one.BottomRight])
                {
                    extent = SKRect.Union(extent, new(corner.X - Reach, -corner.Y - Reach, corner.X + Reach, Reach - corner.Y));
                }
            }
            return extent;
        }
    }

    /// <summary>Sets the text anew at once, each character in its own place.</summary>
    public void Regenerate()
    {
        Invalidate();
        Arrange();
        HasChanged = false;
    }

    /// <summary>The value of the link tag around what stands at a point of the own space.</summary>
    public string? LinkAt(Vector2 point)
    {
        var layout = Arrange();
        return Matrix3x2.Invert(ToLabel(layout), out var toText) ? layout.LinkAt(Vector2.Transform(point, toText)) : null;
    }

    /// <summary>Where the caret stands before a character of <see cref="ShownText"/>: its upper end, and its length.</summary>
    internal (Vector2 Top, float Height) CaretAt(int index)
    {
        var layout = Arrange();
        var (top, height) = layout.CaretAt(index, Places(layout));
        return (Vector2.Transform(top, ToLabel(layout)), height * layout.Scale);
    }

    /// <summary>The place in <see cref="ShownText"/> that lies nearest to a point.</summary>
    internal int IndexAt(Vector2 point)
    {
        var layout = Arrange();
        return Matrix3x2.Invert(ToLabel(layout), out var toText) ? layout.IndexAt(Vector2.Transform(point, toText), Places(layout)) : 0;
    }

    private TextCharacter[] Places(TextLayout layout) => places ??= layout.ReadCharacters(Matrix3x2.Identity);
}
