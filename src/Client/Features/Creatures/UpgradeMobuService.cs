/*
 * Decides whether a starter creature can upgrade a part or awaken its body now. Both need a step
 * in the data tables and enough of the player's items to pay for it. GetMaxStageOfPart gives the
 * part stages needed for the next body stage, which serve as the cap for upgrading and the
 * condition for awakening. CanPay compares the materials of the step with what the player owns.
 */
using System.Collections.Generic;

namespace Mobu;

public static class UpgradeMobuAction
{
    public const string UpgradePart = "upgrade_part";
    public const string Awaken = "awaken";
}

/// <summary>Tells what the player can upgrade about a starter creature.</summary>
public static partial class UpgradeMobuService
{
    public static bool IsStarterUpgradable(this MobuData mobu) => CanGrow(mobu, NoticeUpgradeMobu.NoticeUpgradeMobuType.All);

    /// <summary>
    /// All lets both checks count, Upgrade rules out awakening and Awaken rules out upgrading.
    /// </summary>
    public static bool CanGrow(MobuData mobu, NoticeUpgradeMobu.NoticeUpgradeMobuType how) =>
        how != NoticeUpgradeMobu.NoticeUpgradeMobuType.Awaken && CanUpgradePartMobu(mobu)
        || how != NoticeUpgradeMobu.NoticeUpgradeMobuType.Upgrade && CanAwakenMobu(mobu);

    public static bool CanUpgradePartMobu(BaseMobuData mobuData) =>
        mobuData.IsStarter() && ListPartMobuCanUpgrade(mobuData.parts, mobuData.BodyStage).Count > 0;

    public static bool CanAwakenMobu(BaseMobuData mobuData) =>
        mobuData.IsStarter() && CanAwakenMobu(mobuData.@class, mobuData.BodyStage, mobuData.parts);

    /// <summary>
    /// For a body at stage 3 the requirements are those of stage 4, and each part must have reached
    /// its own. The requirements need an entry for the type of each part in the list, or the lookup
    /// throws.
    /// </summary>
    public static bool CanAwakenMobu(MobuClass mobuClass, int currentBodyStage, List<Part> listPart) =>
        GetMaxStageOfPart(currentBodyStage) is { } required
        && listPart.TrueForAll(part => part.stage >= required[part.type])
        && CanPay(GetMaterialRequired(mobuClass, currentBodyStage, UpgradeMobuAction.Awaken));

    /// <summary>
    /// A part at its cap is left out until the body awakens. The price goes by the part's own class
    /// and stage, whereas awakening uses those of the creature.
    /// </summary>
    public static List<Part> ListPartMobuCanUpgrade(List<Part> listPart, int bodyStage) => GetMaxStageOfPart(bodyStage) is { } most
        ? listPart.FindAll(part => part.stage != most[part.type] && CanPay(GetMaterialRequired(part.@class, part.stage, UpgradeMobuAction.UpgradePart)))
        : [];

    /// <summary>How far the parts can grow before the body has to; null for a body that is fully grown.</summary>
    public static Dictionary<PartType, int> GetMaxStageOfPart(int currentBodyStage) =>
        Locators.DataSystem.Get<StarterMobusPartStageRequirementInfos>().Find(row => row.bodyStage == currentBodyStage + 1)?.PartStageRequirement();

    /// <summary>Null when there is no such step.</summary>
    public static List<UserItem> GetMaterialRequired(MobuClass mobuClass, int currentStage, string upgradeAction) =>
        Locators.DataSystem.Get<StarterMobusUpgradingMaterialInfos>()
            .Find(row => row.@class == mobuClass && row.currentStage == currentStage && row.upgradeAction == upgradeAction)
            ?.ItemPack()?.entries.ToUserItems();

    /// <summary>
    /// Null materials mean that the step doesn't exist, which counts as not payable. An empty list
    /// passes, since nothing is missing.
    /// </summary>
    private static bool CanPay(List<UserItem> materials) =>
        materials?.TrueForAll(item => GameServerAPI.UserItems.GetQuantity(item.itemID) >= item.quantity) == true;
}
