using System;
using System.Linq;
using System.Threading.Tasks;
using Core;
using Engine;
using Tovren.State;

namespace Mobu;

/// <summary>Fetches the recording of a past battle and brings the player to it. Each way returns why that failed, or null once the replay begins.</summary>
public static class BattleReplayController
{
    private const int MostPages = 5;

    /// <summary>A battle that somebody has shared.</summary>
    /// <param name="userId">Whose side is shown as the own one.</param>
    public static async Task<string> RequestReplay(string battleUuid, string userId)
    {
        var (log, trouble) = await FetchBattleData(battleUuid, isAdventure: false);
        if (log == null)
        {
            (log, trouble) = await FetchBattleData(battleUuid, isAdventure: true);
        }
        if (log == null)
        {
            return trouble;
        }
        var side = log.InitiateLog.Players.ToList().FindIndex(player => string.Equals(player.Info.UserId, userId, StringComparison.OrdinalIgnoreCase));
        var view = string.IsNullOrEmpty(userId) ? new() : await FindInHistory(battleUuid, userId);
        (view.MyIndex, view.ViewerId) = (side, userId);
        Start(log, view);
        return null;
    }

    /// <summary>A battle of the player's history.</summary>
    public static async Task<string> Replay(string battleUuid, bool isAdventure, BattleReplayData view)
    {
        var (log, trouble) = await FetchBattleData(battleUuid, isAdventure);
        if (log != null)
        {
            Start(log, view);
        }
        return trouble;
    }

    /// <summary>Who won, and the places of the players among all: a recording knows neither.</summary>
    private static async Task<BattleReplayData> FindInHistory(string uuid, string userId)
    {
        var env = HttpConstants.Current;
        var limit = env.home.replayFetchLimit;
        if (!env.common.enableBattleHistoryV2)
        {
            return (env.home.featureReplayBattleUuid ? Find(uuid, await GameServerAPI.DispatchAsync(FluxActions.GetUserPvPHistoryBattle(uuid))) : null)
                ?? Find(uuid, await GameServerAPI.DispatchAsync(FluxActions.GetUserPvPHistory(userId, 1, limit))) ?? new();
        }
        BattleHistories histories = null;
        for (var page = 0; page == 0 || (page < MostPages && histories?._metadata?.hasNext == true); page++)
        {
            (histories, _) = await GameServerAPI.DispatchAsync<BattleHistories>(FluxActions.GetHistoryPvP_v2(userId, page * limit, limit));
            if (histories.Find(uuid)?.gameData is { } game)
            {
                return new() { Winner = game.winner, TopRanks = game.GetTopRanks() };
            }
        }
        return new();
    }

    /// <summary>The older service answers with one battle or with a page of them.</summary>
    private static BattleReplayData Find(string uuid, FluxAction answer)
    {
        var battle = Json.TryRead<BattleHistoryInfo>(answer.response) is { uuid.Length: > 0 } single ? single : Json.TryRead<BattleHistoriesData>(answer.response)?.Find(uuid);
        return battle == null ? null : new() { Winner = battle.winner, TopRanks = battle.top_ranks };
    }

    private static void Start(BattleLog log, BattleReplayData view)
    {
        StageManager.instance.ClearAllStage();
        MatchMaker.Replay(CardBattleReplayStage.Create(log, view));
    }

    /// <summary>Battles of players and adventures lie in different folders.</summary>
    private static async Task<(BattleLog Log, string Trouble)> FetchBattleData(string uuid, bool isAdventure)
    {
        var env = HttpConstants.Current;
        var (folder, isPacked) = isAdventure ? (env.pveBattleLogUrl, env.home.replayPvEWithZip) : (env.pvpBattleLogUrl, env.home.replayPvPWithZip);
        // It may come from a link, and becomes part of an address and of a file's name.
        if (string.IsNullOrEmpty(folder) || string.IsNullOrEmpty(uuid) || !uuid.All(letter => char.IsAsciiLetterOrDigit(letter) || letter == '-'))
        {
            return (null, I2L.not_found);
        }
        var (bytes, trouble) = isPacked ? (await FetchPacked($"{folder}/{uuid}.zip"), null) : await FetchPlain($"{folder}/{uuid}");
        try
        {
            if (bytes is not { Length: > 0 })
            {
                return (null, trouble ?? I2L.not_found);
            }
            if (BattleLog.Create(bytes) is { InitiateLog.Players.Count: > 0 } log)
            {
                return (log, null);
            }
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, $"The recording of {uuid} can't be read");
        }
        if (!isPacked)
        {
            AssetFetcher.DropCopy($"{folder}/{uuid}");
        }
        return (null, I2L.not_found);
    }

    private static Task<byte[]> FetchPacked(string url)
    {
        var end = new TaskCompletionSource<byte[]>();
        var job = new FetchZipReplayJob(url);
        job.OnComplete = _ => end.SetResult(job.Result);
        job.Start();
        return end.Task;
    }

    private static Task<(byte[] Bytes, string Trouble)> FetchPlain(string url)
    {
        var end = new TaskCompletionSource<(byte[], string)>();
        Runner.StartCoroutine(AssetFetcher.CreateFileBinaryRequestWithCache(url, false, (error, bytes) => end.SetResult((bytes, error?.errorMessage2L))));
        return end.Task;
    }
}
