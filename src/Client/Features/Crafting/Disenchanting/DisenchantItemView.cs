using Engine;

namespace Mobu;

/// <summary>A rune or charm of which the player chooses copies to take apart.</summary>
public class DisenchantItemView : Component
{
    public ChangeQuantityView quantity;
    public SceneObject chosen;
    public SceneObject worn;
    public SceneObject scholarLock;
    public UIGrayScale sleep;

    public void Setup(IEquipment equipment, int selected)
    {
        if (equipment is RuneInfo rune)
        {
            Get<SimpleRuneView>().Setup(rune);
        }
        else
        {
            Get<SimpleCharmView>().Setup((CharmInfo)equipment);
        }
        var (owned, free, _) = equipment.Copies();
        var isLocked = equipment.Item().isNft && CraftingService.IsScholar;
        scholarLock.SafeActive(isLocked);
        quantity.Setup(selected, free, owned, isLocked);
        ShowChosen();
    }

    /// <summary>It sleeps once all copies are taken but those that creatures wear.</summary>
    public void ShowChosen()
    {
        chosen.SafeActive(quantity.Value > 0);
        worn.SafeActive(quantity.IsExhausted);
        sleep.SetGrayscaleForce(quantity.IsExhausted);
    }
}
