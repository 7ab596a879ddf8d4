/*
 * Turns typed text, key presses and the pointer into calls on the editor, which holds the text,
 * caret and selection. Takes handles typing and sends keys on to Press; OnPointerDown and OnDrag
 * find their place in the text through PlaceAt. Each then calls Refresh, since the label and
 * cursor show nothing of an edit until then. Places are indices into Text, which differ from those
 * in the label when a password is shown as dots.
 */
using System.Numerics;

namespace Engine;

/// <summary>What keys and the mouse do to the text.</summary>
public partial class InputField
{
    private const float FarAway = 1e6f;
    private const double DoubleClickTime = .35;

    private double pressedAt = double.NegativeInfinity;
    private int presses;

    /// <summary>Nobody has clicked into the text yet, but perhaps to begin with it.</summary>
    private bool hasJustBegun;

    bool ITypingTarget.Takes(InputEvent happened)
    {
        // Tab is refused even while editing, so it remains for whoever offered the event.
        if (!IsEditing || happened is KeyDown { Key: Key.Tab })
        {
            return false;
        }
        string before = Text;
        switch (happened)
        {
            case TextTyped typed:
                composition = "";
                editor.Type(typed.Text);
                break;
            case TextComposed composed:
                // Unfinished input stays out of the editor: Refresh shows it at the caret, but
                // Text is the same and Changed stays silent.
                composition = composed.Text;
                break;
            // Other keys belong to the input method until it is done.
            case KeyDown pressed when composition.Length == 0:
                Press(pressed);
                break;
            default:
                // A key pressed during composition is claimed without effect; events of other
                // kinds are left to others.
                return happened is KeyDown;
        }
        Refresh();
        if (Text != before)
        {
            Changed.Invoke(Text);
        }
        return true;
    }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        if (!IsEditing || pointer.Button != MouseButton.Left || PlaceAt(pointer) is not { } place)
        {
            return;
        }
        // Each press is timed from the one before it, so three presses .3 seconds apart count as
        // 1, 2, 3.
        presses = Time.RealNow - pressedAt < DoubleClickTime ? presses + 1 : 1;
        pressedAt = Time.RealNow;
        // Going one character on before looking back lets a click right before a word's first
        // letter find that word, not the previous one.
        if (presses == 2 && editor.PreviousWord(editor.Next(place)) is var word)
        {
            editor.Select(word, editor.NextWord(word));
        }
        else if (presses > 2)
        {
            editor.Select(0, Text.Length);
        }
        // Who clicks a number wants another one in its place.
        else if (!hasJustBegun || kind != InputKind.Digits || !editor.HasSelection)
        {
            editor.Move(place, select: Input.Shift);
        }
        // Editing begins with everything selected, and only the first press may leave it so; the
        // next one places the caret.
        hasJustBegun = false;
        Refresh();
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (!IsEditing || PlaceAt(pointer) is not { } place)
        {
            return;
        }
        // Selecting keeps the other end of the selection where it is and moves only the caret.
        editor.Move(place, select: true);
        Refresh();
    }

    private int? PlaceAt(PointerEvent pointer)
    {
        if (Label.OrNull() is not { } label || !pointer.TryGetLocal(label.Transform, out var point))
        {
            return null;
        }
        // The label measures unscrolled text, while drawing shifts it by the scroll, so that is
        // added back.
        int shown = label.IndexAt(point + cursor.Scroll);
        int place = 0;
        // A password shows one dot for each step of the editor. Where a step spans two chars, as
        // in an emoji, two dots may mean place 3.
        for (int i = 0; i < shown && kind == InputKind.Password; i++)
        {
            place = editor.Next(place);
        }
        return kind == InputKind.Password ? place : shown;
    }

    private void Press(KeyDown pressed)
    {
        var (select, whole) = (pressed.Shift, pressed.Control);
        // The first matching case wins, so narrower ones stand first: arrows that only collapse a
        // selection before arrows that move, and redo with Shift before undo. Letters without
        // Control match nothing here, as they arrive as TextTyped.
        switch (pressed.Key)
        {
            case Key.Left when editor.HasSelection && !select: editor.Move(editor.SelectionStart, false); break;
            case Key.Right when editor.HasSelection && !select: editor.Move(editor.SelectionEnd, false); break;
            case Key.Left: editor.Move(Before(whole), select); break;
            case Key.Right: editor.Move(Behind(whole), select); break;
            case Key.Up: editor.Move(LineAway(1) ?? 0, select); break;
            case Key.Down: editor.Move(LineAway(-1) ?? Text.Length, select); break;
            case Key.Home: editor.Move(whole ? 0 : LineEdge(-FarAway), select); break;
            case Key.End: editor.Move(whole ? Text.Length : LineEdge(FarAway), select); break;
            case Key.Backspace: editor.Delete(Before(whole)); break;
            case Key.Delete: editor.Delete(Behind(whole)); break;
            case Key.Return or Key.KeypadEnter when HasLines: editor.Type("\n"); break;
            case Key.Return or Key.KeypadEnter:
                // Editing ends before listeners hear of it, so a field that one of them selects
                // keeps the selection.
                StopEditing();
                Submitted.Invoke(Text);
                break;
            case Key.Escape: StopEditing(); break;
            case Key.A when whole: editor.Select(0, Text.Length); break;
            case Key.C when whole: Copy(); break;
            // The guard itself does the copying; when it refuses, as for a password, nothing is
            // deleted.
            case Key.X when whole && Copy(): editor.Delete(editor.Caret); break;
            case Key.V when whole: editor.Type(Clipboard.Text); break;
            case Key.Z when whole && select: editor.Redo(); break;
            case Key.Y when whole: editor.Redo(); break;
            case Key.Z when whole: editor.Undo(); break;
        }
    }

    /// <summary>Passwords stay where they are.</summary>
    private bool Copy()
    {
        if (!editor.HasSelection || kind == InputKind.Password)
        {
            return false;
        }
        Clipboard.Text = editor.Selected;
        return true;
    }

    private int Before(bool word) => word ? editor.PreviousWord(editor.Caret) : editor.Previous(editor.Caret);

    private int Behind(bool word) => word ? editor.NextWord(editor.Caret) : editor.Next(editor.Caret);

    /// <summary>The place above or below the caret; null beyond the first and the last line.</summary>
    private int? LineAway(int up)
    {
        if (!HasLines || Label.OrNull() is not { } label)
        {
            return null;
        }
        var (top, height) = label.CaretAt(editor.Caret);
        // Y runs upward from the caret's upper end. With a height of 20, up = 1 aims 10 above it,
        // in the line before; up = -1 aims 30 below, in the line after.
        var point = top + new Vector2(0, (up - .5f) * height);
        var written = label.TextBounds;
        return point.Y > written.YMax || point.Y < written.YMin ? null : label.IndexAt(point);
    }

    /// <summary>The place in the caret's line that lies nearest to an x.</summary>
    private int LineEdge(float x)
    {
        if (!HasLines || Label.OrNull() is not { } label)
        {
            return x < 0 ? 0 : Text.Length;
        }
        var (top, height) = label.CaretAt(editor.Caret);
        // Half the height down is the middle of the caret's own line, and an x far outside it
        // gives that line's first or last place.
        return label.IndexAt(new(x, top.Y - height / 2));
    }
}
