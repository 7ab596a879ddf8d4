/*
 * Lets clients look up finished battles and fetch their recordings from the server's archive. Map
 * filters the records by kind and by battle or player, then answers in one of two formats:
 * Describe's nested one, or DescribeShortly's flat one for requests with a page or a battle id.
 * MapRecordings finds a recording by the file name without its ending; the folder in the address
 * isn't looked at, and ".zip" decides whether the bytes are compressed.
 */
using System;
using System.IO;
using System.Linq;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Routing;

namespace Mobu.Server;

/// <summary>The battles that players have fought, and their recordings.</summary>
internal static class BattleHistory
{
    public static void Map(Routes gateway) => gateway.Get("/tovren/battle-history", call =>
    {
        // A battle id outweighs the player: with "battle_uuid" given, "client_id" isn't compared
        // at all.
        string? player = call.Query("client_id"), uuid = call.Query("battle_uuid");
        // Only "pve" asks for adventures. Any other type, or none, means battles of players, and
        // this holds for a lookup by battle id too.
        bool isAdventure = call.Query("type") == "pve";
        var found = call.Server.Archive.All.Where(record => record.IsAdventure == isAdventure && (uuid != null
            ? record.Uuid == uuid
            : record.Players.Exists(one => string.Equals(one.UserID, player, StringComparison.OrdinalIgnoreCase))));
        // Both formats ask the same address: the older one counts pages, or names one battle.
        if (call.Query("page") == null && uuid == null)
        {
            return call.Page(found.Select(Describe));
        }
        int limit = Math.Clamp(call.Query("limit", 20), 1, 100);
        // Pages count from 1, and lower numbers are taken as 1. Page 3 with a limit of 20 skips (3
        // - 1) * 20 = 40 battles. The order is the archive's own, as nothing sorts here.
        return new { battles = found.Skip((Math.Max(1, call.Query("page", 1)) - 1) * limit).Take(limit).Select(DescribeShortly) };
    });

    /// <summary>Recordings lie in one folder for battles of players and one for adventures, packed or as they are.</summary>
    public static void MapRecordings(IEndpointRouteBuilder app, BattleArchive archive) => app.MapGet("/replays/{folder}/{file}", (string file) =>
        archive.FindRecording(Path.GetFileNameWithoutExtension(file)) is not { } recording ? Results.NotFound()
            : Results.Bytes(file.EndsWith(".zip", StringComparison.Ordinal) ? BattleArchive.Compress(recording) : recording));

    /// <summary>
    /// Winner is compared with a player's place in the list. If it is 0, place 0 has won, and place
    /// 1 has lost because 1 - 1 = 0; a value that is neither 0 nor 1 gives both a draw. The
    /// adventure is tested before the players when the opponent's type is chosen, so a computer
    /// player matters only outside adventures.
    /// </summary>
    private static object Describe(BattleRecord record) => new
    {
        gameData = new
        {
            record.Uuid,
            gameMode = record.Mode == "tournament" ? "ranked" : record.Mode,
            opponentType = record.IsAdventure ? "Chimera" : record.Players.Exists(player => player.IsComputer) ? "Bot" : "Human",
            players = record.Players.Select(player => new
            {
                player.UserID,
                player.Rank,
                player.Tier,
                vstar = player.NewVstar,
                player.TopRank,
                totalCardPlayed = player.CardsPlayed,
                team = new { id = player.TeamID, name = player.TeamName, remainPercentTotalHp = player.HealthLeft, player.Fighters },
            }),
            pveInfo = record.IsAdventure ? new { nodeID = record.Node, chimeraTeamID = record.ChimeraTeam } : null,
            record.StartedAt,
            record.EndedAt,
            record.Winner,
            battleEndReason = record.EndReason,
            turnEndAt = record.Turns,
        },
        rewardMeta = new
        {
            rewards = record.Players.Select((player, place) => new
            {
                userId = player.UserID,
                player.OldVstar,
                player.NewVstar,
                result = record.Winner == place ? "win" : record.Winner == 1 - place ? "lose" : "draw",
                items = player.Rewards,
            }),
        },
    };

    /// <summary>
    /// Unlike Describe, this hands out the winner as the bare place, and puts the fighters into two
    /// fixed fields, so only places 0 and 1 show theirs.
    /// </summary>
    private static object DescribeShortly(BattleRecord record) => new
    {
        battle_uuid = record.Uuid,
        battle_type_string = record.Type,
        client_ids = record.Players.Select(player => player.UserID),
        top_ranks = record.Players.Select(player => player.TopRank),
        team_ids = record.Players.Select(player => player.TeamID),
        created_at = record.StartedAt,
        started_time = record.StartedAt,
        ended_time = record.EndedAt,
        record.Winner,
        first_client_fighters = Shortly(record, 0),
        second_client_fighters = Shortly(record, 1),
        record.Chimeras,
    };

    /// <summary>
    /// A record without a player at this place, or a player without fighters, gives an empty list
    /// instead of failing.
    /// </summary>
    private static object Shortly(BattleRecord record, int place) =>
        (record.Players.ElementAtOrDefault(place)?.Fighters ?? []).Select(fighter => new { gene = fighter.Genes, mobu_id = fighter.MobuID, mobu_type = fighter.MobuType });
}
