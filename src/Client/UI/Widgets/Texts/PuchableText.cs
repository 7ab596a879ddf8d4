/*
 * Writes a new text into its label and punches the scale for a moment; an unchanged text does
 * neither.
 */
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>A text that jumps when it changes.</summary>
public partial class PuchableText : Component
{
    public float punch = .4f;
    public float duration = .15f;
    public int vibrato = 1;

    private Label _text;
    private Tween _textPunchTweener;

    public Label text => _text ??= Get<Label>();

    public void SetPunchableText(string text)
    {
        if (this.text.Text == (text ?? ""))
        {
            return;
        }
        this.text.Text = text;
        _textPunchTweener?.Kill();
        // A punch cut off halfway must not become the size from which the next one starts.
        Transform.LocalScale = Vector3.One;
        _textPunchTweener = Transform.PunchScale(new(punch), duration, vibrato);
    }
}
