using Engine;

namespace Mobu;

/// <summary>The foot of a rune or charm in a collection: how many copies there are and, below the pointer, what can be done with them.</summary>
public class CollectionFoot : Component
{
    public Label quantity;
    public SceneObject buttons;
    public Button equip;
    public Button unequip;
    public Button upgrade;
    public TooltipSource whenUpgradable;
    public SceneObject newBadge;

    private bool _hasQuantity;

    public void ShowQuantity(string text)
    {
        _hasQuantity = text != null;
        quantity.Text = text ?? "";
        quantity.SafeActive(_hasQuantity && !buttons.Active);
    }

    public void HideButtons()
    {
        equip.SafeActive(false);
        unequip.SafeActive(false);
        upgrade.SafeActive(false);
    }

    /// <summary>The buttons take the place of what the cell says in its foot.</summary>
    public void LookAt(bool isLooked, Label season)
    {
        var hasButtons = isLooked && (equip.Owner.Active || unequip.Owner.Active || upgrade.Owner.Active);
        buttons.Active = hasButtons;
        season.SafeActive(!hasButtons);
        quantity.SafeActive(!hasButtons && _hasQuantity);
    }
}
