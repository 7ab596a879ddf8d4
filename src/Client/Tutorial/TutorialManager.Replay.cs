/*
 * Fetches a recorded battle, alters it for the player and opens it as a replay stage.
 * StartTutorialFromReplay checks the address, loads the bytes and passes them to PrepareReplay,
 * which parses them, lets CheatBattleLog change the log in place and only then builds the stage
 * from it. A failed download or an unreadable log is written to the log, and no lesson starts.
 */
using System;
using System.Linq;
using Engine;
using Plenk.State;
using Tovren.State;

namespace Mobu.Tutorial;

/// <summary>Lessons in a recorded battle, which the player fights as if it were his.</summary>
public partial class TutorialManager
{
    private const string Opponent = "I am bot";

    /// <param name="fileReplay">Below the address of the game's files.</param>
    public static void StartTutorialFromReplay(string battleType, string fileReplay)
    {
        TrackTutorial(battleType);
        // Exactly one slash at the end makes the prefix check below compare whole folder names:
        // with "files/" a result under "files2/" doesn't match.
        var folder = HttpConstants.Current.assetUrl.TrimEnd('/') + "/";
        // The name comes with a tutorial's steps and must not lead elsewhere.
        if (!Uri.TryCreate(folder + fileReplay.TrimStart('/'), UriKind.Absolute, out var address) || !address.AbsoluteUri.StartsWith(folder, StringComparison.Ordinal))
        {
            Log.Error("Tutorial", "File not found: " + fileReplay);
            return;
        }
        Runner.StartCoroutine(AssetFetcher.CreateFileBinaryRequestWithCache(address.AbsoluteUri, false, (error, bytes) =>
        {
            if (error != null || bytes is not { Length: > 0 })
            {
                Log.Error("Tutorial", "File not found: " + address);
                return;
            }
            try
            {
                PrepareReplay(battleType, bytes);
            }
            catch (Exception e)
            {
                EngineLog.Exception(e, "A recorded lesson can't be read");
                // Without this the next try could read the same broken copy from the cache again.
                AssetFetcher.DropCopy(address.AbsoluteUri);
            }
        }));
    }

    public static void PrepareReplay(string battleType, byte[] log)
    {
        var replay = BattleLog.Create(log);
        // The recorded type is replaced by the lesson's, which also selects the config on the next
        // line.
        replay.InitiateLog.BattleInfo.BattleType = battleType;
        CheatBattleLog(replay, BattleTutorialManager.GetTutorialConfig(battleType, 0));
        // What the player may see follows from the mode.
        BattleData.instance.liveMode = LiveMode.Live;
        StageManager.instance.ClearAllStage();
        MatchMaker.Replay(CardBattleReplayStage.Create(replay, new BattleReplayData()));
    }

    /// <summary>Puts the player into the battle, and what the lesson adds to it.</summary>
    public static void CheatBattleLog(BattleLog replay, BattleTutorialConfig config)
    {
        var state = replay.InitiateLog;
        (state.Players[0].Info.Name, state.Players[0].Info.UserId) = (GameServerAPI.ProfileState.name, GameServerAPI.ProfileState.userID);
        if (state.Players.Count > 1)
        {
            state.Players[1].Info.UserId = Opponent;
        }
        foreach (var entry in config?.preLogEntries ?? [])
        {
            // Caught entry by entry, so one that fails doesn't keep the later ones from being
            // applied.
            try
            {
                StateReplayer.Replay(ref state, entry);
            }
            catch (Exception e)
            {
                EngineLog.Exception(e, "A change of a recorded lesson can't be applied");
            }
        }
        foreach (var added in config?.injectActions ?? [])
        {
            // Found by the message's own Index, not by its place in the list; an addition without
            // a match is passed over.
            if (replay.ActionLogs.FirstOrDefault(message => message.Index == added.messageIndex) is { } message)
            {
                var actions = message.Actions.ToList();
                // With three actions, an index of 9 appends at 3 and -1 inserts at 0. Later
                // additions to the same message count the earlier ones, so two at index 0 end up
                // in reverse order.
                actions.Insert(Math.Clamp(added.actionIndex, 0, actions.Count), added.action);
                message.Actions = [.. actions];
            }
        }
    }
}
