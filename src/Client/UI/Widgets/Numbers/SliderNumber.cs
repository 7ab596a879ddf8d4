using System.Globalization;
using Engine;

namespace Mobu;

/// <summary>Writes the value of a slider beside it.</summary>
public class SliderNumber : Component
{
    public Slider slider;

    protected override void LateUpdate() => Get<Label>().Text = slider.Value.ToString("0", CultureInfo.InvariantCulture);
}
