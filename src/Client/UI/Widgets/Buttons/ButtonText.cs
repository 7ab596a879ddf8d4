using Engine;

namespace Mobu;

/// <summary>A button with a caption.</summary>
public class ButtonText : Component
{
    [InTemplate] private Button _button;
    [InTemplate] private Label _text;

    public Button Button => _button ??= Get<Button>();

    public Label Text => _text ??= GetBelow<Label>(inactive: true);

    public void SetText(string text) => Text.SafeText(text);

    /// <summary>Replaces whatever code listened with before.</summary>
    public void SetClickListener(Action listener) => Button.SetClickListener(listener);
}
