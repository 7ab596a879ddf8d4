/*
 * Adds the choices that only runes have to the shared filter popup: stars per rarity and the three
 * upgrade states. The star switches and the button beside them write to the same rule through the
 * base class, which then applies the filter and refreshes the switches.
 */
using System.Linq;
using Engine;

namespace Mobu;

public class RuneFilterPopup : EquipmentFilterPopup<RuneInfo>
{
    /// <summary>
    /// Slot of the group for rarity value 0. Value 1 is in slot 4 and so on; a value of 4 would
    /// already hit slot 7, the crafting group.
    /// </summary>
    private const int FirstRarity = 3;
    private const int MostStars = 3;

    protected override string FoundText => I2L.SafeGet("number_rune_found");

    protected override void AddChoices()
    {
        AddStars(Rarity.Common);
        AddStars(Rarity.Rare);
        AddStars(Rarity.Epic);
        AddStars(Rarity.Mystic);
        var crafting = Group(7);
        Add<RuneFilterByUpgradable>(crafting.UnsafeGet<Toggle>(4), rule => rule.readyToUpgrade, (rule, isOn) => rule.readyToUpgrade = isOn);
        Add<RuneFilterByUpgradable>(crafting.UnsafeGet<Toggle>(5), rule => rule.upgradable, (rule, isOn) => rule.upgradable = isOn);
        Add<RuneFilterByUpgradable>(crafting.UnsafeGet<Toggle>(6), rule => rule.notUpgradable, (rule, isOn) => rule.notUpgradable = isOn);
    }

    protected override void Reset()
    {
        base.Reset();
        // This rule is no IFilterToggle, so the base method passes over it.
        Filter.EnsureRule<RuneFilterByUpgradable>().Reset();
    }

    /// <summary>A choice for each number of stars, and a button that switches them together.</summary>
    private void AddStars(Rarity rarity)
    {
        var group = Group(FirstRarity + (int)rarity);
        foreach (var star in Enumerable.Range(1, MostStars))
        {
            // Stars 1 to 3 sit in slots 0 to 2, which leaves slot 3 for the button.
            Add<RuneFilterByRarityStars>(group.UnsafeGet<Toggle>(star - 1), rule => rule.IsEnable(rarity, star), (rule, isOn) => rule.SetEnable(rarity, star, isOn));
        }
        group.UnsafeGet<Button>(MostStars).AddClickListener(() => Change<RuneFilterByRarityStars>(rule =>
        {
            var stars = Enumerable.Range(1, MostStars).ToList();
            // Switches off only when all are on. With star 2 off and the others on, the first
            // press turns on all three and the next turns them all off.
            var isAllOn = stars.TrueForAll(star => rule.IsEnable(rarity, star));
            stars.ForEach(star => rule.SetEnable(rarity, star, !isAllOn));
        }));
    }
}
