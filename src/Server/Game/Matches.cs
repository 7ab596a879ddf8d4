/*
 * Checks that a player may fight and marks him as queued. Queue serves the named modes and
 * QueuePvE the adventure and its tutorial; both demand an idle player, a fit team and owned
 * loadouts before Begin changes the state. QueueFirstTeam builds a ticket from a start message and
 * goes through the same two methods. CheckTeam also guards the entry to the gauntlet.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Server;

/// <summary>Puts players into the queue. The battle server takes them from there.</summary>
internal static class Matches
{
    public const string Challenge = "challenge", Sandbox = "sandbox";

    /// <summary>
    /// Challenge isn't among them, so a ticket can't ask for it.
    /// </summary>
    private static readonly HashSet<string> modes = ["practice", "ranked", "blitz", "gauntlet", "tournament", "haunted", Sandbox, "tutorial", "pvpTutorial"];

    private sealed record Ticket(int TeamID, string? GameMode, int NodeID, int Level, int? ChapterID);

    public static void Map(Routes game)
    {
        game.Post("/users/me/matches", call =>
        {
            Queue(call, call.Body<Ticket>());
            return null;
        });
        game.Post("/users/me/matches/pve/tickets", call =>
        {
            QueuePvE(call, call.Body<Ticket>());
            return null;
        });
    }

    /// <summary>For developers, who come to the battle server without a ticket: their first team fights, in the adventure at the next place.</summary>
    public static void QueueFirstTeam(Call call, string startMessage)
    {
        int team = call.Me.Teams.FirstOrDefault()?.ID ?? throw ApiError.Missing("team");
        int level = call.Me.Roguelike?.Level ?? 1;
        if (startMessage == "start_pve")
        {
            // Without a next place, the node falls back to 0.
            QueuePvE(call, new(team, null, Roguelike.Next(call, level)?.NodeID ?? 0, level, null));
        }
        else
        {
            // "start_ranked" yields ranked; a message that matches no mode yields null, which
            // Queue refuses.
            Queue(call, new(team, modes.FirstOrDefault(mode => startMessage.StartsWith("start_" + mode, StringComparison.Ordinal)), 0, 0, null));
        }
    }

    private static void Queue(Call call, Ticket ticket)
    {
        if (ticket.GameMode == null || !modes.Contains(ticket.GameMode) || (ticket.GameMode == Sandbox && !call.Server.Options.AllowCheats))
        {
            throw ApiError.Invalid("Unknown gameMode");
        }
        // An expired session counts as none, so it no longer admits the player to the queue.
        if (ticket.GameMode == "gauntlet" && Gauntlets.Running(call) == null)
        {
            throw ApiError.NotNow("ERR_NO_GAUNTLET", "There is no gauntlet session.");
        }
        States.RequireIdle(call, call.Me);
        CheckTeam(call, ticket.TeamID);
        Loadouts.CheckOwned(call);
        Begin(call, call.Me, ticket.GameMode, ticket.TeamID);
    }

    private static void QueuePvE(Call call, Ticket ticket)
    {
        States.RequireIdle(call, call.Me);
        CheckTeam(call, ticket.TeamID);
        Loadouts.CheckOwned(call);
        // A place of a chapter belongs to the tutorial, which has no run.
        if (ticket.ChapterID == null)
        {
            Roguelike.Enter(call, ticket.TeamID, ticket.NodeID, ticket.Level);
        }
        Begin(call, call.Me, ticket.ChapterID == null ? "pve" : "tutorial", ticket.TeamID);
        // Must follow Begin, which resets Goal to its default.
        call.Me.State.Goal = (ticket.Level, ticket.NodeID);
    }

    /// <summary>Refuses a team that must not fight.</summary>
    public static void CheckTeam(Call call, int teamID)
    {
        // BanUntil is the first second at which the player may fight again.
        if (call.Me.BanUntil > call.Seconds)
        {
            throw new ApiError(403002, "ERR_ACCOUNT_BANNED", "This account is banned.");
        }
        var members = Teams.Members(call.Me, Teams.Find(call.Me, teamID)).ToList();
        if (members.Count != Teams.Size)
        {
            throw new ApiError(400030, "ERR_INVALID_TEAM", $"A team needs {Teams.Size} creatures.");
        }
        // One such creature is enough to refuse the team. A PlayableAt equal to the present second
        // already counts as playable.
        if (members.Any(creature => creature.BannedInfo.IsBanned || creature.PlayableAt > call.Seconds))
        {
            throw new ApiError(400031, "ERR_MOBU_NOT_PLAYABLE", "A creature of this team can't fight at the moment.");
        }
    }

    public static void Begin(Call call, Player player, string mode, int teamID)
    {
        // The new data is a copy of the old with Connection and Mode replaced, so its other fields
        // carry over into the queue.
        player.State.Become(PlayerState.Queued, call.Seconds, AtBattleServer(call, player.State.Data) with { Mode = mode });
        (player.State.TeamID, player.State.Goal) = (teamID, default);
    }

    public static StateData AtBattleServer(Call call, StateData data) =>
        data with { Connection = call.Server.Address.Replace("http", "ws", StringComparison.Ordinal) + "/battle" };
}
