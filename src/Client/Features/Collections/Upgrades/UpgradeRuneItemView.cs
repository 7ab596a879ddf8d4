/*
 * Shows a rune's free and owned copies with a button to upgrade it, which gives way to a select
 * button while the player is choosing several.
 */
using Engine;

namespace Mobu;

/// <summary>A rune that can be upgraded by itself, or chosen to be upgraded with others.</summary>
public class UpgradeRuneItemView : Component
{
    public Label quantity;
    public Button upgrade;
    public Button select;
    public Label selectText;
    public SceneObject chosen;

    public void Show(RuneInfo rune, bool isUpgradable, bool isSelecting)
    {
        var (owned, free, _) = rune.GetQuantities();
        quantity.Text = owned > 0 ? $"{free}/{owned}" : "";
        upgrade.SafeActive(isUpgradable && !isSelecting);
        // The upgrade info is read only once isUpgradable holds, because the conditions stop at
        // the first that fails.
        select.SafeActive(isUpgradable && isSelecting && free > 0 && Time.UtcNow >= rune.GetUpgradeInfo().unlockAt);
        Get<UIGrayScale>().SetGrayscaleForce(owned == 0);
    }

    public void ShowSelected(bool isSelected)
    {
        selectText.Text = I2L.SafeGet(isSelected ? "deselect" : "select");
        chosen.Active = isSelected;
    }
}
