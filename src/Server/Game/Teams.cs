/*
 * Lets a player read, create, change and delete teams. Creating and changing share Change, which
 * checks the whole order before it touches the team. A team refers to its creatures by type and
 * ID; they are looked up anew for each answer, and those no longer found are left out.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace Mobu.Server;

internal static class Teams
{
    public const int Size = 3;
    private const int mostTeams = 100, longestName = 255;

    private sealed record Order(string? Name, List<TeamMember>? Fighters);

    public static void Map(Routes game)
    {
        game.Get("/users/me/teams", call => call.Page(call.Me.Teams.Select(team => Reply(call.Me, team))));
        game.Post("/users/me/teams", call =>
        {
            if (call.Me.Teams.Count >= mostTeams)
            {
                throw ApiError.NotNow("ERR_TOO_MANY_TEAMS", "You have as many teams as you can.");
            }
            // The team joins the list only through keep, after the checks, so a refused order
            // leaves no empty team behind. Its number is drawn all the same.
            return Change(call, new() { ID = call.World.NextNumber() }, call.Me.Teams.Add);
        });
        game.Get("/users/me/teams/{id}", call => Reply(call.Me, Asked(call)));
        game.Put("/users/me/teams/{id}", call => Change(call, Asked(call)));
        game.Delete("/users/me/teams/{id}", call =>
        {
            call.Me.Teams.Remove(Asked(call));
            return null;
        });
    }

    public static Team Find(Player player, long id) => player.Teams.Find(team => team.ID == id) ?? throw ApiError.Missing("team");

    /// <summary>
    /// OfType drops the creatures that weren't found, so there may be fewer members than fighters,
    /// and their positions aren't passed on.
    /// </summary>
    public static IEnumerable<Creature> Members(Player player, Team team) =>
        team.Fighters.Select(member => Creatures.Find(player, member.MobuType, member.ID)).OfType<Creature>();

    private static Team Asked(Call call) => Find(call.Me, call.Number("id", "team"));

    private static object Change(Call call, Team team, Action<Team>? keep = null)
    {
        var order = call.Body<Order>();
        var fighters = order.Fighters ?? [];
        // Fewer fighters than Size, even none, are allowed. Positions 0, 1 and 1 give two distinct
        // values for three fighters and are refused; the same ID may come twice if the MobuType
        // differs.
        if (fighters.Count > Size || fighters.DistinctBy(member => (member.ID, member.MobuType)).Count() != fighters.Count
            || fighters.DistinctBy(member => member.Position).Count() != fighters.Count)
        {
            throw new ApiError(400030, "ERR_INVALID_TEAM", $"A team has {Size} different creatures in different places.");
        }
        if (fighters.Any(member => Creatures.Find(call.Me, member.MobuType, member.ID) == null))
        {
            throw new ApiError(400032, "ERR_MOBU_NOT_OWNED", "You don't own a creature of this team.");
        }
        // An order without a name keeps the old one, but an order without fighters empties the
        // team.
        string name = order.Name ?? team.Name;
        if (name.Length > longestName)
        {
            throw ApiError.Unfit("ERR_TEAM_NAME_LENGTH", $"A team's name has at most {longestName} characters.");
        }

        team.Name = name;
        team.Fighters = fighters;
        keep?.Invoke(team);
        return Reply(call.Me, team);
    }

    /// <summary>
    /// The position belongs to the team and not to the creature, so it is added to a JSON copy of
    /// the creature.
    /// </summary>
    private static object Reply(Player player, Team team) => new
    {
        team.ID,
        team.Name,
        owner = player.ID,
        fighters = team.Fighters
            .Select(member => (Creature: Creatures.Find(player, member.MobuType, member.ID), member.Position))
            .Where(member => member.Creature != null)
            .Select(member => new JObject(JObject.FromObject(member.Creature!, Json.Serializer)) { ["position"] = member.Position }),
    };
}
