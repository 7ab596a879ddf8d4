/*
 * Keeps the list of chosen runes and shows what upgrading them takes. Select and Deselect change
 * the list and then run Calculate, which redraws the count, the materials, the price and the state
 * of the upgrade button. Created ties three buttons to the events, and the work behind them is
 * left to whoever listens. Code that changes SelectedRunes directly has to call Calculate itself.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Core;
using Engine;
using Mobu.Crafting;
using Mobu.Shopping;

namespace Mobu;

/// <summary>Upgrades many runes at once: how many are chosen, what they cost, and the three things to do with them.</summary>
public class MassUpgradeControl : Component
{
    private readonly List<GainedItemView> _materialViews = [];
    private ComponentLinker _linker;

    [InTemplate] private PriceItemViews _sum;

    [NotInTemplate]
    public List<RuneInfo> SelectedRunes { get; } = [];

    public Listeners UpgradeAllEvent { get; } = new();

    public Listeners DeselectAllEvent { get; } = new();

    public Listeners SelectSuitableEvent { get; } = new();

    /// <summary>Of all upgrades that the copies are enough for.</summary>
    public List<UserItem> Cost => SelectedRunes.Where(rune => rune.GetQuickUpgrades() > 0).SelectMany(MaterialsOf).Sum();

    /// <summary>
    /// Looked up on first use. Its indexes are 0 to 2 for the buttons, 3 for the count and 4 for
    /// the material template.
    /// </summary>
    private ComponentLinker Linker => _linker ??= Get<ComponentLinker>();

    public void Select(RuneInfo rune)
    {
        // A rune listed twice would have its materials counted twice.
        if (!SelectedRunes.Contains(rune))
        {
            SelectedRunes.Add(rune);
            Calculate();
        }
    }

    public void Deselect(RuneInfo rune)
    {
        if (SelectedRunes.Remove(rune))
        {
            Calculate();
        }
    }

    /// <summary>Each rune lists the materials of all its upgrades, also those that another one needs as well.</summary>
    public void Calculate()
    {
        Linker.UnsafeGet<Label>(3).SafeText(I2L.SafeGet("upgrades_selected").Replace("{number}", SelectedRunes.Count.ToString(CultureInfo.InvariantCulture)));
        Utils.ShowCachedViews(Linker.UnsafeGet<GainedItemView>(4), SelectedRunes.SelectMany(MaterialsOf).ToList(), _materialViews, static (view, material) =>
        {
            // Each line is set against the full stock: with 100 held, two runes that need 60 each
            // both show 40 left.
            var held = GameServerAPI.UserItems.GetQuantity(material.itemID);
            view.Setup(material.Item(), held, held - material.quantity);
        });
        var cost = Cost;
        _sum.SetPrices(cost, balanceCheck: true);
        // TrueForAll is true for an empty list, so the first test is what keeps the button off
        // when no chosen rune has an upgrade ready.
        Linker.UnsafeGet<Button>(2).Interactable = SelectedRunes.Exists(rune => rune.GetQuickUpgrades() > 0)
            && cost.TrueForAll(RuneUpgradePlan.IsOwned);
    }

    protected override void Created()
    {
        Raise(0, SelectSuitableEvent);
        Raise(1, DeselectAllEvent);
        Raise(2, UpgradeAllEvent);
        Calculate();
    }

    /// <summary>
    /// A rune without a ready upgrade counts as one, so that its materials are still listed: 10 per
    /// upgrade gives 30 for three upgrades and 10 for none. Cost leaves such runes out beforehand.
    /// </summary>
    private static IEnumerable<UserItem> MaterialsOf(RuneInfo rune) => rune.GetUpgradeInfo().GetUpgradeRequiredMaterials()
        .Select(item => new UserItem { itemID = item.itemID, quantity = item.quantity * Math.Max(1, rune.GetQuickUpgrades()) });

    private void Raise(int button, Listeners listeners)
    {
        var onClick = Linker.UnsafeGet<Button>(button).Click;
        // Leaves the button with this one listener, however often it is tied.
        onClick.RemoveAll();
        onClick.Add(listeners.Invoke);
    }
}
