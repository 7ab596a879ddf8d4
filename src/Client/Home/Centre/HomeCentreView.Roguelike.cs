/*
 * Decides whether a click on the roguelike resumes the map or starts over in the lobby, and
 * fetches the unlocked level, which Start requests.
 */
using System.Linq;
using Core;
using Home.RoguelikePVE;
using UIManagement;

namespace Mobu;

/// <summary>The way into the roguelike map: on with the run, or to the lobby where one begins.</summary>
public partial class HomeCentreView
{
    private const int TeamSize = 3;

    public void OnClick_Roguelike()
    {
        // A valid run supplies level and stage; otherwise the last level goes with an invalid
        // node, and only LastPlayedUniqueId can still lead to the map.
        var (level, nodeId) = GameServerAPI.PlayerStats?.pveBattleStats is { } run && RoguelikeData.IsValidBattleStats(run)
            ? (run.level, run.pveStage)
            : (RoguelikeData.LastPlayedLevel, RoguelikeData.UNVALID_NODE_ID);
        // Empty slots don't count, and a missing team compares as null, so it isn't full.
        var isFull = RoguelikeData.RoguelikeTeamData?.fighters.Count(fighter => fighter != null) == TeamSize;
        if (isFull && (nodeId > 0 || RoguelikeData.LastPlayedUniqueId > 0) && Locators.RoguelikeData.TryGetMapData(level, out _))
        {
            HomeCentreUtils.OpenRoguelikeMap(level, nodeId);
            return;
        }
        // A team was chosen but is no longer complete. Its id is cleared before the lobby opens,
        // and the notice comes after, on top of it.
        var isAbandoned = RoguelikeData.RoguelikeTeamId > 0 && !isFull;
        if (isAbandoned)
        {
            ClientData.CommonData.roguelikeTeamId = 0;
        }
        RoguelikeData.SetLastPlayedUniqueId(RoguelikeData.UNVALID_NODE_ID);
        HomeCentreUtils.OpenRoguelikeLobby();
        if (isAbandoned)
        {
            UIManager.Open(UINames.Roguelike.RoguelikeAbandoned);
        }
    }

    private static void RequestRoguelikeLevel() => GameServerAPI.Dispatch(FluxActions.GetPvEProgression(), reply =>
    {
        // A failed or unreadable reply leaves UnlockedLevel as it was.
        if (reply.IsSucceed && Json.TryRead<PvEProgression>(reply.response) is { } progression)
        {
            Locators.RoguelikeData.UnlockedLevel = progression.acensionLevel;
        }
    });
}
