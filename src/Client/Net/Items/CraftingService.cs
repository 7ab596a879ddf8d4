using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>What crafting screens ask about the player.</summary>
public static partial class CraftingService
{
    public static int GetLevel() => GameServerAPI.UserItems?.Find(ItemIds.CraftingExp) is not { } exp
        ? 1
        : Locators.DataSystem?.Get<CraftingExpLevelInfos>().Where(row => row.craftingExp <= exp.quantity).MaxBy(row => row.craftingExp)?.craftingLevel ?? 1;

    public static bool IsScholar => GameServerAPI.LoginState?.payload?.isScholar == true;

    /// <returns>The experience gained in this level, and how much the level takes; 0 for the last one.</returns>
    public static (int Progress, int Need) GetRemainExp()
    {
        var levels = Locators.DataSystem.Get<CraftingExpLevelInfos>();
        var level = GetLevel();
        var start = levels.Get($"{level}")?.craftingExp ?? 0;
        var next = levels.Get($"{level + 1}")?.craftingExp ?? start;
        return (GameServerAPI.UserItems.GetQuantity(ItemIds.CraftingExp) - start, next - start);
    }

    /// <summary>Those that are offered now, locked ones too.</summary>
    public static List<RecipeMaterialInfo> GetRecipeMaterialInfos() =>
        Locators.DataSystem.Get<RecipeMaterialInfos>().Where(recipe => recipe.IsEnable()).ToList();

    /// <summary>Negative when it is open; -1 without a season to craft in.</summary>
    public static int GetSecondsToUnlockRecipe(RecipeMaterialInfo info) =>
        info == null || SeasonService.instance.GetRecentSeason() == null ? -1 : (int)(info.unlockAt - Time.UtcNow).TotalSeconds;
}
