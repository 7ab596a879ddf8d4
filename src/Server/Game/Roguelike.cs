using System;
using System.Linq;

namespace Mobu.Server;

/// <summary>The run through a map of places, one after the other, with one team.</summary>
static class Roguelike
{
    public static void Map(Routes game)
    {
        game.Get("/users/me/pve-progression", call => new { acensionLevel = call.Me.AscensionLevel });
        game.Post("/rpc/users/me/matches/pve/delete-current-session", call =>
        {
            call.Me.Roguelike = null;
            return null;
        });
        // The map has taken the place of the chapters, so there is none whose milestones could be claimed.
        game.Post("/users/me/items/claim-milestone-reward", _ => throw ApiError.Missing("chapter"));
    }

    /// <summary>Lets the player go to the next place of the run, or begin one at a level's first.</summary>
    public static void Enter(Call call, int teamID, int nodeID, int level)
    {
        if (level > call.Me.AscensionLevel)
            throw ApiError.NotNow("You haven't reached this level yet.");
        if (call.Me.Roguelike is { } running && running.Level != level)
            throw ApiError.NotNow("Your run on another level is still under way.");
        int stage = call.Me.Roguelike?.Stage ?? RoguelikeRun.NoStage;
        var next = call.Tables.Nodes.Where(node => node.Level == level && node.NodeID > stage).MinBy(node => node.NodeID);
        if (next == null || next.NodeID != nodeID)
            throw ApiError.NotNow("You can't go there now.");
        call.Me.Stamina.Require(next.ConsumeStamina, call.Seconds);
        call.Me.Roguelike ??= new() { Level = level, TeamID = teamID };
    }

    public static object? Stats(Call call)
    {
        if (call.Me.Roguelike is not { } run || call.Me.Teams.Find(team => team.ID == run.TeamID) is not { } team)
            return null;
        return new
        {
            pveStage = run.Stage,
            run.Level,
            joinedTeam = new
            {
                fighters = team.Fighters.Select(member => (member.Position, Creature: Creatures.Find(call.Me, member.MobuType, member.ID)!)).Select(fighter => new
                {
                    mobu_id = fighter.Creature.ID,
                    mobu_type = fighter.Creature.MobuType,
                    fighter.Creature.Name,
                    fighter.Creature.Genes,
                    fighter.Position,
                    fighter.Creature.Stats,
                    fighter.Creature.Stats.Hp,
                }),
            },
            buffs = Array.Empty<object>(),
            facedChimeraTeams = Array.Empty<int>(),
        };
    }
}
