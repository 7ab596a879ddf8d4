using System;
using System.Numerics;

namespace Engine;

public enum InputKind { Text, Password, Digits }

/// <summary>A line, or several, that the player writes in. While he does, its face has the pressed look.</summary>
public partial class InputField : Selectable, ITypingTarget, IDrag
{
    /// <summary>Between the field's edges and its text.</summary>
    internal static readonly Vector2 Margins = new(14, 8);

    private const float BlinkTime = .53f;

    private readonly TextEditor editor = new();
    private readonly TextCursor cursor = new();
    private InputKind kind;
    private string composition = "";
    private double caretMoved;

    /// <summary>Shows the text. It is made when a template brings none.</summary>
    public Label? Label { get; set; }

    /// <summary>Seen as long as nothing is written.</summary>
    public Label? Placeholder { get; set; }

    public Color CaretColor { get; set; } = Color.Parse("FFBE5C");

    /// <summary>The text changed, by the player or by <see cref="Text"/>.</summary>
    public Listeners<string> Changed { get; } = new();

    /// <summary>The player pressed Return in a field of one line.</summary>
    public Listeners<string> Submitted { get; } = new();

    public Listeners<string> EditBegun { get; } = new();

    /// <summary>Keys no longer go to the field, for whatever reason.</summary>
    public Listeners<string> EditEnded { get; } = new();

    /// <summary>Whether keys go to it.</summary>
    public bool IsEditing { get; private set; }

    public string Text
    {
        get => editor.Text;
        set
        {
            if (SetQuietly(value))
            {
                Changed.Invoke(Text);
            }
        }
    }

    /// <summary>Longest text that can be typed; 0 is no limit.</summary>
    public int CharacterLimit
    {
        get => editor.Limit;
        set => editor.Limit = value;
    }

    /// <summary>Whether Return begins a new line.</summary>
    public bool HasLines
    {
        get => editor.HasLines;
        set
        {
            editor.HasLines = value;
            Refresh();
        }
    }

    public InputKind Kind
    {
        get => kind;
        set
        {
            kind = value;
            editor.OnlyDigits = value == InputKind.Digits;
            Refresh();
        }
    }

    /// <summary>Where the caret stands in the text.</summary>
    public int Caret
    {
        get => editor.Caret;
        set
        {
            editor.Move(value, select: false);
            Refresh();
        }
    }

    /// <summary>Changes the text without telling anybody. Gives whether it was another one.</summary>
    public bool SetQuietly(string? text)
    {
        bool changed = editor.Reset(text ?? "");
        if (changed)
        {
            Refresh();
        }
        return changed;
    }

    public override void OnSelected()
    {
        base.OnSelected();
        UpdateEditing();
    }

    public override void OnDeselected()
    {
        base.OnDeselected();
        UpdateEditing();
    }

    protected override void Created()
    {
        base.Created();
        Label ??= NewLabel("Text", Color.Parse("FFF6E4"));
        Placeholder ??= NewLabel("Placeholder", Color.Parse("B3A6DB"));
        Label.Markup = Label.Fit = false;
        Label.Cursor = cursor;
        Refresh();
    }

    protected override void Disabled()
    {
        base.Disabled();
        StopEditing();
    }

    /// <summary>A text is often written before its field has its size.</summary>
    protected override void RectChanged()
    {
        if (IsCreated && Label.OrNull() is { } label)
        {
            ScrollToCaret(label);
        }
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        UpdateEditing();
        if (!IsEditing)
        {
            return;
        }
        cursor.ShowsCaret = (Time.RealNow - caretMoved) % (2 * BlinkTime) < BlinkTime;
        Input.TextArea = CaretArea();
    }

    protected override void Show(FaceState state, bool focus) =>
        base.Show(IsEditing ? FaceState.Pressed : state == FaceState.Pressed ? FaceState.Normal : state, focus: false);

    /// <summary>A field that is selected while its view still comes in takes the keys as soon as the view is there.</summary>
    private void UpdateEditing()
    {
        bool edits = IsSelected && IsInteractable;
        if (IsEditing == edits)
        {
            return;
        }
        IsEditing = hasJustBegun = edits;
        composition = "";
        Input.TextArea = null;
        editor.Select(0, edits ? Text.Length : 0);
        Refresh();
        (edits ? EditBegun : EditEnded).Invoke(Text);
    }

    private void StopEditing()
    {
        if (IsSelected)
        {
            Selection.Set(null);
        }
    }

    private Label NewLabel(string name, Color color)
    {
        var label = new SceneObject(name, Owner).Add<Label>();
        label.Transform.FillParent();
        label.Transform.SizeDelta = -2 * Margins;
        label.Color = color;
        return label;
    }

    /// <summary>Brings what is seen in line with the text, the caret and the selection.</summary>
    private void Refresh()
    {
        if (!IsCreated || Label.OrNull() is not { } label)
        {
            return;
        }
        Show(State, focus: false);
        string text = kind == InputKind.Password ? new('•', editor.CountBefore(Text.Length)) : Text;
        int caret = ShownPlace(editor.Caret);
        label.Wrap = HasLines;
        if (HasLines)
        {
            label.VerticalAlign = VerticalAlign.Top;
        }
        label.Text = text.Insert(caret, composition);
        cursor.Color = CaretColor;
        cursor.Caret = cursor.ComposedTo = caret + composition.Length;
        cursor.ComposedFrom = caret;
        (cursor.From, cursor.To) = IsEditing && composition.Length == 0 ? (ShownPlace(editor.SelectionStart), ShownPlace(editor.SelectionEnd)) : (0, 0);
        cursor.ShowsCaret = IsEditing;
        caretMoved = Time.RealNow;
        if (Placeholder.OrNull() is { } placeholder)
        {
            placeholder.IsEnabled = label.Text.Length == 0;
            placeholder.VerticalAlign = label.VerticalAlign;
        }
        ScrollToCaret(label);
    }

    private int ShownPlace(int at) => kind == InputKind.Password ? editor.CountBefore(at) : at;

    private void ScrollToCaret(Label label)
    {
        var rect = label.Transform.Rect;
        var written = label.TextBounds;
        var (top, height) = label.CaretAt(cursor.Caret);
        cursor.Scroll = new(
            Scroll(cursor.Scroll.X, rect.XMin, rect.XMax, MathF.Min(written.XMin, top.X), MathF.Max(written.XMax, top.X), top.X, top.X),
            HasLines ? Scroll(cursor.Scroll.Y, rect.YMin, rect.YMax, written.YMin, written.YMax, top.Y - height, top.Y) : 0);

        static float Scroll(float now, float min, float max, float writtenMin, float writtenMax, float caretMin, float caretMax)
        {
            if (max <= min || writtenMax - writtenMin <= max - min)
            {
                return 0;
            }
            now = Math.Max(Math.Min(now, caretMin - min), caretMax - max);
            return Math.Clamp(now, writtenMin - min, writtenMax - max);
        }
    }

    /// <summary>In pixels from the lower left.</summary>
    private Rect? CaretArea()
    {
        if (Label.OrNull() is not { } label || Owner.GetAbove<Canvas>() is not { } canvas)
        {
            return null;
        }
        var (top, height) = label.CaretAt(cursor.Caret);
        top -= cursor.Scroll;
        var upper = canvas.WorldToScreen(label.Transform.PointToWorld(top));
        var lower = canvas.WorldToScreen(label.Transform.PointToWorld(top - new Vector2(0, height)));
        return Rect.Between(Vector2.Min(upper, lower), Vector2.Max(upper, lower) + Vector2.UnitX);
    }
}
