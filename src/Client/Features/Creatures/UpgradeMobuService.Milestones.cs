/*
 * Looks up the stages, stat gains and milestone rewards of starter creatures in the data tables,
 * and sends the requests that upgrade, awaken or claim. Each request goes through Ask, which reads
 * the reply into a MilestoneStarterMobu, reports a failure and then calls back. Grow wraps Ask
 * with a loading screen for upgrading and awakening. The lookups log an error when their row is
 * missing and return null or -1, so callers have to check the result.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Core;
using Newtonsoft.Json;
using UIManagement;

namespace Mobu;

/// <summary>A starter creature's points, and what it gets for them.</summary>
public class MilestoneStarterMobu
{
    [JsonProperty("milestonePoint")]
    public int point;
    public List<MilestoneItemMobu> milestones = [];

    /// <summary>
    /// Milestones out of reach don't count as open. With 50 points an unclaimed one at 60 is passed
    /// over, while an unclaimed one at 50 makes this false. An empty list gives true.
    /// </summary>
    public bool IsAllClaimedItem() => milestones.TrueForAll(milestone => milestone.isClaimed || milestone.point > point);
}

/// <summary>Growing, and the rewards on the way.</summary>
public static partial class UpgradeMobuService
{
    /// <summary>
    /// There is no requirement row for a stage after the last one, and its absence marks the end.
    /// </summary>
    public static bool IsFullyAwaken(int currentBodyStage) => GetMaxStageOfPart(currentBodyStage) == null;

    /// <summary>-1 for an unknown creature.</summary>
    public static int MaxAwakenMobu(int mobuId)
    {
        var stages = Locators.DataSystem.Get<StarterMobusStageInfos>().Where(row => row.mobuId == mobuId).ToList();
        if (stages.Count == 0)
        {
            Log.Error($"MaxAwakenMobu {mobuId} cant awaken");
            return -1;
        }
        return stages.Max(row => row.bodyStage);
    }

    /// <param name="partStage">The one that the part reaches.</param>
    /// <returns>What grows; null for an unknown step.</returns>
    public static List<(StatType, int)> GetBonusStat(int mobuId, int bodyStage, PartType partType, int partStage)
    {
        // Here bodyStage is the stage the body has now, while partStage is the one the part is
        // about to reach. The same step of a part can have separate rows for different body
        // stages.
        var row = Locators.DataSystem.Get<StarterMobusPartUpgradingEffectInfos>()
            .Find(row => row.mobuId == mobuId && row.partType == partType && row.nextPartStage == partStage && row.currentBodyStage == bodyStage);
        if (row == null)
        {
            Log.Error($"GetBonusStat: {mobuId} {bodyStage} {partType} {partStage}  dont contain");
            return null;
        }
        List<(StatType, int Gain)> gains =
        [
            (StatType.Hp, row.increasedHp), (StatType.Speed, row.increasedSpeed), (StatType.Skill, row.increasedSkill), (StatType.Morale, row.increasedMorale),
            (StatType.Strength, row.increasedStrength), (StatType.Protection, row.increasedProtection), (StatType.Wisdom, row.increasedWisdom),
        ];
        // Stats that stay the same are dropped, so a row with 5 for Hp and 0 for the others gives
        // a single entry.
        return gains.FindAll(stat => stat.Gain != 0);
    }

    /// <returns>Points and what they give; null for an unknown stage.</returns>
    public static List<(int, List<UserItem>)> GetListMilestoneRewardByMobuId(int mobuId, int bodyStage)
    {
        if (Locators.DataSystem.Get<StarterMobusStageInfos>().Get(mobuId, bodyStage) is not { } row)
        {
            Log.Error($"Dont have data StarterMobusStageInfo {mobuId}");
            return null;
        }
        var packs = Locators.DataSystem.Get<ItemPackInfos>();
        (int Points, string Reward)[] milestones =
            [(row.milestone1, row.milestone1Reward), (row.milestone2, row.milestone2Reward), (row.milestone3, row.milestone3Reward), (row.milestone4, row.milestone4Reward)];
        // A milestone whose reward names no known pack is left out, so the list can be shorter
        // than the four columns. The rest keep the order of the columns.
        return milestones.Where(milestone => packs.Has(milestone.Reward)).Select(milestone => (milestone.Points, packs.Get(milestone.Reward).entries.ToUserItems())).ToList();
    }

    /// <param name="onComplete">Gets null after a failure, which the player is told.</param>
    public static void UpgradePartMobu(int mobuId, PartType partType, Action<MilestoneStarterMobu> onComplete) =>
        Grow("UpgradePartMobu", FluxActions.UpgradePartMobu(mobuId, partType), onComplete);

    public static void AwakenPartMobu(int mobuId, Action<MilestoneStarterMobu> onComplete) => Grow("AwakenPartMobu", FluxActions.AwakenMobu(mobuId), onComplete);

    /// <param name="onSuccess">Not called after a failure.</param>
    public static void GetMilestoneMobu(int mobuId, Action<MilestoneStarterMobu> onSuccess) => Ask(FluxActions.GetMilestoneMobu(mobuId), milestones =>
    {
        // Ask calls back with null after a failure, having already told the player.
        if (milestones != null)
        {
            onSuccess?.Invoke(milestones);
        }
    });

    /// <summary>
    /// Unlike GetMilestoneMobu, this hands a failure on to the caller as null.
    /// </summary>
    public static void ClaimMilestoneStarterMobu(int mobuId, Action<MilestoneStarterMobu> onComplete) => Ask(FluxActions.ClaimMilestoneMobu(mobuId), onComplete);

    /// <summary>
    /// For data that comes as plain text fields. Both keys must be present and the points a whole
    /// number, otherwise this throws.
    /// </summary>
    public static MilestoneStarterMobu ParseMilestoneStarterMobu(Dictionary<string, string> rawData) => new()
    {
        point = int.Parse(rawData["milestonePoint"], CultureInfo.InvariantCulture),
        milestones = Json.TryRead<List<MilestoneItemMobu>>(rawData["milestones"]),
    };

    private static void Grow(string tag, FluxAction action, Action<MilestoneStarterMobu> onComplete)
    {
        // The tag pairs this with HideLoading below, so both must use the same one.
        UIManager.ShowLoading(tag);
        Ask(action, milestones =>
        {
            // Ask calls back on failure too, so the loading screen goes away either way, and it
            // does so before the caller's own step.
            UIManager.HideLoading(tag);
            onComplete?.Invoke(milestones);
        });
    }

    /// <summary>All these requests answer with the creature's points and milestones.</summary>
    private static void Ask(FluxAction action, Action<MilestoneStarterMobu> onComplete) => GameServerAPI.Dispatch(action, reply =>
    {
        // An empty response, or one that reads as null, counts as a failure.
        var milestones = string.IsNullOrEmpty(reply.response) ? null : Json.TryRead<MilestoneStarterMobu>(reply.response);
        if (milestones == null)
        {
            // The reply's own message comes first, and the general error text fills in when it has
            // none. This is sent before the callback runs.
            SignalHub.Emit(new RequestRefused(reply.error?.errorMessage2L ?? I2L.error));
        }
        onComplete?.Invoke(milestones);
    });
}
