/*
 * Shows one variant of a rune with its free and owned copies, and a selector for how many go into
 * the upgrade. RuneUpgradeView fills it through Show and limits it through AllowMore.
 */
using Engine;

namespace Mobu;

/// <summary>One of the runes that an upgrade takes, and how many copies of it.</summary>
public class RuneVariantView : Component
{
    public SimpleRuneView card;
    public QuantityUpDown number;
    public Button unequip;
    public Label available;
    public SceneObject chosen;

    public void Show(RuneInfo rune, int copies)
    {
        var (owned, free, _) = rune.GetQuantities();
        card.Setup(rune);
        (number.Min, number.Max) = (0, free);
        // Comes after the range, so that the number is set against this rune's free copies.
        number.Value = copies;
        available.SafeText(I2L.SafeGet("avail_number_short_color").Replace("{number}", $"{free}/{owned}"));
        unequip.SafeActive(free < owned);
    }

    public void ShowChosen() => chosen.Active = number.Value > 0;

    public void AllowMore(bool isAllowed)
    {
        // Has to run first, or it could open the buttons again that are closed below.
        number.Refresh();
        if (!isAllowed)
        {
            number.ButtonIncrease.Interactable = number.ButtonMax.Interactable = false;
        }
    }
}
