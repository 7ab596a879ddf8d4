/*
 * Writes the number into the label and lets a button be pressed only while its bound is not
 * reached. This is done when enabled and, through the hook of the base class, when the value
 * changes.
 */
using System.Globalization;

namespace Mobu;

/// <summary>Chooses a level.</summary>
public class LevelUpDown : ButtonsUpDown
{
    /// <summary>For where "Level" stands beside it.</summary>
    public bool onlyNumber;

    protected override void Enabled() => ValueChanged();

    protected override void ValueChanged()
    {
        var number = _value.ToString(CultureInfo.InvariantCulture);
        _txtValue.Text = onlyNumber ? number : I2L.SafeGet("level_param", "{x}").Replace("{x}", number);
        _btnIncrease.SafeInteractable(!IsReachedMax);
        _btnDecrease.SafeInteractable(!IsReachedMin);
    }
}
