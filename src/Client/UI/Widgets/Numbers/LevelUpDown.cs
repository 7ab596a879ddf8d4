using System.Globalization;

namespace Mobu;

/// <summary>Chooses a level.</summary>
public class LevelUpDown : ButtonsUpDown
{
    protected override void Enabled() => ValueChanged();

    protected override void ValueChanged()
    {
        _txtValue.Text = I2L.SafeGet("level_param", "{x}").Replace("{x}", _value.ToString(CultureInfo.InvariantCulture));
        _btnIncrease.SafeInteractable(!IsReachedMax);
        _btnDecrease.SafeInteractable(!IsReachedMin);
    }
}
