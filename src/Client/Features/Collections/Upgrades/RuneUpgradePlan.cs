using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu;

/// <summary>Which copies go into upgrades, how many better runes come out of them, and what that costs.</summary>
/// <param name="variants">Runes that share the recipe, in the order in which their copies are used up.</param>
/// <param name="mostUpgrades">As many as one request may ask for.</param>
public class RuneUpgradePlan(UpgradeRuneInfo recipe, IReadOnlyList<RuneInfo> variants, int mostUpgrades)
{
    private readonly Dictionary<RuneInfo, int> _copies = variants.ToDictionary(rune => rune, _ => 0);

    public int Copies => _copies.Values.Sum();

    public int Upgrades => recipe.copyRequired < 1 ? 0 : Math.Min(Copies / recipe.copyRequired, mostUpgrades);

    /// <summary>How many copies are more than can be upgraded at once. From 0 on nothing can be added.</summary>
    public int CopiesBeyondLimit => Copies - mostUpgrades * recipe.copyRequired;

    public List<UserItem> Cost => [.. recipe.GetUpgradeRequiredMaterials().Select(item => new UserItem { itemID = item.itemID, quantity = item.quantity * Upgrades })];

    public bool CanPay => Cost.TrueForAll(IsOwned);

    /// <summary>The copies of each upgrade. What is left over stays with the player.</summary>
    public List<List<UserItem>> Batches => [.. variants
        .SelectMany(rune => Enumerable.Repeat(rune.itemId, _copies[rune]))
        .Chunk(Math.Max(1, recipe.copyRequired))
        .Take(Upgrades)
        .Select(batch => batch.GroupBy(id => id).Select(copies => new UserItem { itemID = copies.Key, quantity = copies.Count() }).ToList())];

    public int this[RuneInfo rune]
    {
        get => _copies[rune];
        set => _copies[rune] = value;
    }

    public static bool IsOwned(UserItem cost) => GameServerAPI.UserItems.GetQuantity(cost.itemID) >= cost.quantity;
}
