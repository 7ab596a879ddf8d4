/*
 * Adds one switch per rarity to the shared equipment filter popup.
 */
using System;
using Engine;

namespace Mobu;

public class CharmFilterPopup : EquipmentFilterPopup<CharmInfo>
{
    protected override string FoundText => I2L.SafeGet("number_charm_found");

    protected override void AddChoices()
    {
        foreach (var rarity in Enum.GetValues<Rarity>())
        {
            // The rarity's numeric value is the toggle's slot, so enum and layout must agree.
            Add<CharmFilterByRarities>(Group(10).UnsafeGet<Toggle>((int)rarity), rule => rule.IsEnable(rarity), (rule, isOn) => rule.SetEnable(rarity, isOn));
        }
    }
}
