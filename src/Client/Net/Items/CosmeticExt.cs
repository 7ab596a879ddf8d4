/*
 * Allows unlocked or owned cosmetics; without an item list, only unlocked ones.
 */
namespace Mobu;

public static class CosmeticExt
{
    public static bool CanUse(this ICosmetic cosmetic) => cosmetic.IsUnlocked || GameServerAPI.UserItems?.HasItem(cosmetic.ItemId) == true;
}
