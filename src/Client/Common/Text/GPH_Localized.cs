/*
 * Writes the text of a key into the object's label on creation, on a new key and on each
 * LocalizationUpdateSignal.
 */
using Engine;

namespace Core;

/// <summary>Keeps the label of its object in the player's language.</summary>
public sealed class GPH_Localized : Component
{
    [InTemplate]
    private string _key;

    private Label _textComponent;

    public void SetKey(string key)
    {
        _key = key;
        RefreshText(null);
    }

    public void RefreshText(LocalizationUpdateSignal signal)
    {
        // Before Created there is no label, so SetKey only keeps the key then. An empty text
        // leaves the label unchanged.
        if (!_textComponent.IsMissing() && I2L.SafeGet(_key) is { Length: > 0 } text)
        {
            _textComponent.Text = text;
        }
    }

    protected override void Created()
    {
        _textComponent = Get<Label>();
        RefreshText(null);
        SignalHub.On<LocalizationUpdateSignal>(this, RefreshText);
    }
}
