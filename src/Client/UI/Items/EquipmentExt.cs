using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu;

public static class RuneInfoExt
{
    private const string Scholar = "scholar";

    public static List<MobuClass> GetClasses(this RuneInfo rune) =>
        rune.@class == MobuClass.None ? GameDefines.MobuClasses : [rune.@class];

    public static bool IsCategory(this RuneInfo rune, MobuClass mobuClass) => rune.@class == mobuClass;

    public static bool IsNoneOrCategory(this RuneInfo rune, MobuClass mobuClass) =>
        rune.IsCategory(mobuClass) || rune.IsCategory(MobuClass.None);

    public static UpgradeRuneInfo GetUpgradeInfo(this RuneInfo rune) => Locators.DataSystem.Get<UpgradeRuneInfos>().Get(rune.upgradeRefId);

    public static bool CanUpgrade(this RuneInfo rune) => rune.GetUpgradeInfo() != null;

    public static bool IsUpgradable(this RuneInfo rune) => rune.CanUpgrade();

    public static bool IsNotUpgradable(this RuneInfo rune) => !rune.CanUpgrade();

    /// <summary>What an upgrade costs besides the runes.</summary>
    public static List<UserItem> GetUpgradeRequiredMaterials(this UpgradeRuneInfo upgrade) =>
        upgrade?.ItemPack()?.GetDisplayableEntries().ToUserItems() ?? [];

    /// <summary>Scholars play with what others lend them and can't spend or change what is worth money.</summary>
    public static bool IsBlockingScholar(this RuneInfo rune) =>
        GameServerAPI.LoginState.payload?.roles.Contains(Scholar) == true
        && (rune.Item()?.isNft == true || rune.GetUpgradeInfo().GetUpgradeRequiredMaterials().Exists(item => item.itemID == ItemIds.Qtl));

    public static int GetQuantity(this RuneInfo rune) => GameServerAPI.UserItems.GetQuantity(rune.itemId);

    public static (int owned, int equipped) GetTotalAndEquippingQuantity(this RuneInfo rune)
    {
        var (owned, _, equipped) = rune.Copies();
        return (owned, equipped);
    }

    public static (int owned, int free, int equipped) GetQuantities(this RuneInfo rune) => rune.Copies();

    public static int GetAvailableQuantity(this RuneInfo rune) => rune.GetQuantities().free;

    /// <summary>Whether all runes that share the upgrade are enough for it.</summary>
    public static bool IsReadyToUpgrade(this RuneInfo rune) =>
        Locators.DataSystem.Get<RuneInfos>().TryGetRunesWithUpgradeRef(rune.upgradeRefId, out var runes) && rune.IsEnoughForUpgrade(runes);

    /// <summary>Whether the copies of this rune alone are enough.</summary>
    public static bool IsReadyToQuickUpgrade(this RuneInfo rune) => rune.IsEnoughForUpgrade([rune]);

    /// <summary>How many upgrades the copies of this rune alone make.</summary>
    public static int GetQuickUpgrades(this RuneInfo rune) =>
        rune.GetUpgradeInfo() is { copyRequired: > 0 } upgrade ? rune.GetAvailableQuantity() / upgrade.copyRequired : 0;

    private static bool IsEnoughForUpgrade(this RuneInfo rune, List<RuneInfo> runes) =>
        rune.GetUpgradeInfo() is { } upgrade
        && Time.UtcNow >= upgrade.unlockAt
        && runes.Sum(GetAvailableQuantity) >= upgrade.copyRequired;

    /// <summary>How the upgrade screen paints something for a rune of this rarity.</summary>
    public static Material GetUpgradeMaterial(this RuneInfo rune, string prefix) =>
        MasterAssetDB.Get<Material>($"upgrade_rune/{prefix}_{(rune.Item()?.rarity ?? Rarity.Common).ToString().ToLowerInvariant()}");

    public static string GetRarityText(this RuneInfo rune) => rune.RarityText();

    public static int GetStar(this RuneInfo rune) => rune.Star();
}

public static class CharmInfoExt
{
    public static (int owned, int free, int equipped) GetQuantities(this CharmInfo charm) => charm.Copies();

    public static string GetRarityText(this CharmInfo charm) => charm.RarityText();

    public static int GetStar(this CharmInfo charm) => charm.Star();
}

/// <summary>What holds for runes and charms alike.</summary>
public static class EquipmentExt
{
    private const int TiersPerRarity = 3;

    /// <summary>The player's copies: all of them, those that nobody wears, and the others.</summary>
    public static (int owned, int free, int equipped) Copies(this IEquipment equipment)
    {
        var id = equipment.ItemId;
        var owned = GameServerAPI.UserItems.GetQuantity(id);
        var equipped = GameServerAPI.MobuConfigs.Items.Sum(config => config.CountCharm(id) + (config.runes.Contains(id) ? 1 : 0));
        return (owned, owned - equipped, equipped);
    }

    /// <summary>1 to 3, within its rarity.</summary>
    public static int Star(this IEquipment equipment) => equipment.Tier % TiersPerRarity + 1;

    /// <summary>The rarity in its colour, with a plus for each tier.</summary>
    public static string RarityText(this IEquipment equipment)
    {
        var rarity = equipment.Item()?.rarity ?? Rarity.Common;
        var name = I2L.SafeGet("rarity_" + rarity.ToString().ToLowerInvariant());
        var pluses = string.Concat(Enumerable.Repeat(I2L.upgrade_plus_sign, equipment.Tier == TiersPerRarity ? 0 : equipment.Tier));
        return $"<color={GameDefines.GetColorHexFromRarity(rarity)}>{name} {pluses}</color>";
    }
}
