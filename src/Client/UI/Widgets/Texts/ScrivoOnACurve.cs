using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>Sets the letters of a text along a curve.</summary>
public abstract class ScrivoOnACurve : Component
{
    private Label _textComponent;
    private bool _forceUpdate;
    private string _lastText;

    /// <summary>Whether the curve has changed since the last call.</summary>
    protected abstract bool ParametersHaveChanged();

    /// <summary>Where a letter goes whose foot stands at the point 0.</summary>
    /// <param name="point">The middle of the letter's foot in the plain text.</param>
    /// <param name="along">How far it stands between the left end of the text, 0, and the right one, 1.</param>
    protected abstract Matrix4x4 ComputeTransformationMatrix(Vector3 point, float along, Label text, int index);

    protected override void Created() => _textComponent = Get<Label>();

    protected override void Enabled() => _forceUpdate = true;

    protected override void RectChanged()
    {
        _forceUpdate = true;
        Bend();
    }

    protected override void LateUpdate() => Bend();

    private void Bend()
    {
        if (_textComponent.IsMissing())
        {
            return;
        }
        if (_textComponent.Text != _lastText)
        {
            (_lastText, _forceUpdate) = (_textComponent.Text, true);
        }
        else if (!_forceUpdate && !_textComponent.HasChanged && !ParametersHaveChanged())
        {
            return;
        }
        _forceUpdate = false;
        _textComponent.Regenerate();
        var letters = _textComponent.Characters;
        if (letters.Length == 0)
        {
            return;
        }
        var bounds = _textComponent.TextBounds;
        for (var i = 0; i < letters.Length; i++)
        {
            ref var letter = ref letters[i];
            if (!letter.IsVisible)
            {
                continue;
            }
            var foot = new Vector2((letter.BottomLeft.X + letter.TopRight.X) / 2, letter.Baseline);
            var move = ComputeTransformationMatrix(new(foot, 0), (foot.X - bounds.XMin) / bounds.Width, _textComponent, i);
            letter.BottomLeft = Vector2.Transform(letter.BottomLeft - foot, move);
            letter.TopLeft = Vector2.Transform(letter.TopLeft - foot, move);
            letter.TopRight = Vector2.Transform(letter.TopRight - foot, move);
            letter.BottomRight = Vector2.Transform(letter.BottomRight - foot, move);
        }
        _textComponent.ApplyCharacters();
    }
}
