/*
 * Wraps a toggle, passing its value and listeners straight through, and adds SetUsable, which
 * changes the look and the input of the element but not the toggle's value.
 */
using Engine;

namespace Mobu;

/// <summary>A toggle that can be put to sleep.</summary>
public class StatefulToggle : Component
{
    [InTemplate] private Toggle _toggle;
    [InTemplate] private UIGrayScale _grayscale;
    [InTemplate] private OpacityGroup _canvasGroup;

    public Toggle Toggle => _toggle ??= Get<Toggle>();

    public bool isOn => Toggle.IsOn;

    public Listeners<bool> onValueChanged => Toggle.Changed;

    public void SetIsOnWithoutNotify(bool isOn) => Toggle.SetQuietly(isOn);

    public void SetUsable(bool usable)
    {
        _grayscale ??= Get<UIGrayScale>();
        _canvasGroup ??= Get<OpacityGroup>();
        // Usable gives 0 and unusable gives 1; an element without a grayscale skips this step.
        _grayscale.OrNull()?.SetGrayscaleForce(usable ? 0 : 1);
        if (!_canvasGroup.IsMissing())
        {
            (_canvasGroup.Interactable, _canvasGroup.BlocksHits) = (usable, usable);
        }
    }
}
