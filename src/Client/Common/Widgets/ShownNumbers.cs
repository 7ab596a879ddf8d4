using System.Runtime.CompilerServices;
using Engine;

/// <summary>Remembers which labels show a number, so that all of them can change to the separators of another language at once.</summary>
public static class ShownNumbers
{
    private static readonly ConditionalWeakTable<Label, Shown> _shown = [];

    private sealed class Shown
    {
        public object Number;
        public string Text;
    }

    public static void Show(Label label, object number, string text)
    {
        label.Text = text;
        var shown = _shown.GetOrCreateValue(label);
        (shown.Number, shown.Text) = (number, text);
    }

    public static void WriteAgain()
    {
        foreach (var (label, shown) in _shown)
        {
            // Somebody may have written something else since.
            if (!label.IsMissing() && label.Text == shown.Text && GeneralExtensions.TryFormatNumber(shown.Number, out var text))
            {
                label.Text = shown.Text = text;
            }
        }
    }
}
