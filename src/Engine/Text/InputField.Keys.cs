using System.Numerics;

namespace Engine;

/// <summary>What keys and the mouse do to the text.</summary>
public partial class InputField
{
    private const float FarAway = 1e6f;

    private void ReadKeys()
    {
        string before = Text;
        bool submits = false;
        // In their order: letters typed before a press of Return belong to what is submitted.
        foreach (var happened in Input.Events)
        {
            switch (happened)
            {
                case TextTyped typed:
                    composition = "";
                    editor.Type(typed.Text);
                    break;
                case TextComposed composed:
                    composition = composed.Text;
                    break;
                case KeyDown { Key: Key.Return or Key.KeypadEnter } when !HasLines && composition.Length == 0:
                    submits = true;
                    break;
                case KeyDown pressed when composition.Length == 0:
                    Press(pressed.Key);
                    break;
                default:
                    continue;
            }
            Show();
        }
        if (Text != before)
            Changed.Invoke(Text);
        if (!submits)
            return;
        Unfocus();
        Submitted.Invoke(Text);
    }

    private void Press(Key key)
    {
        bool select = Input.Shift;
        bool whole = Input.Control;
        switch (key)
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
            case Key.Return or Key.KeypadEnter: editor.Type("\n"); break;
            case Key.Escape: Unfocus(); break;
            case Key.A when whole: editor.Select(0, Text.Length); break;
            case Key.Z when whole && select: editor.Redo(); break;
            case Key.Y when whole: editor.Redo(); break;
            case Key.Z when whole: editor.Undo(); break;
        }
    }

    private int Before(bool word) => word ? editor.PreviousWord(editor.Caret) : editor.Previous(editor.Caret);

    private int Behind(bool word) => word ? editor.NextWord(editor.Caret) : editor.Next(editor.Caret);

    /// <summary>The place above or below the caret; null beyond the first and the last line.</summary>
    private int? LineAway(int up)
    {
        if (!HasLines || Label.OrNull() is not { } label)
            return null;
        var (top, height) = label.CaretAt(editor.Caret);
        var point = top + new Vector2(0, (up - .5f) * height);
        var written = label.TextBounds;
        return point.Y > written.YMax || point.Y < written.YMin ? null : label.IndexAt(point);
    }

    /// <summary>The place in the caret's line that lies nearest to an x.</summary>
    private int LineEdge(float x)
    {
        if (!HasLines || Label.OrNull() is not { } label)
            return x < 0 ? 0 : Text.Length;
        var (top, height) = label.CaretAt(editor.Caret);
        return label.IndexAt(new(x, top.Y - height / 2));
    }
}
