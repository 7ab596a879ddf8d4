/*
 * Derives the crafting level from experience: the row with the highest threshold already reached,
 * or 1 without experience or a matching row.
 */
using System.Linq;

namespace Mobu;

/// <summary>What crafting screens ask about the player.</summary>
public static partial class CraftingService
{
    public static int GetLevel() => GameServerAPI.UserItems?.Find(ItemIds.CraftingExp) is not { } exp
        ? 1
        : Locators.DataSystem?.Get<CraftingExpLevelInfos>().Where(row => row.craftingExp <= exp.quantity).MaxBy(row => row.craftingExp)?.craftingLevel ?? 1;
}
