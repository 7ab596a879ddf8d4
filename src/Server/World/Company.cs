/*
 * Rebuilds the made-up players from the content: those no longer listed leave together with their
 * friendships, and the listed ones are created afresh with starters and a team.
 */
using System.Linq;

namespace Mobu.Server;

/// <summary>Brings the made-up players of the content into the world, as they stand there today.</summary>
internal static class Company
{
    public static void Arrive(World world, ServerContent content, GameTables tables)
    {
        // Throws on a repeated ID, before anything in the world has changed.
        var rows = content.Players.ToDictionary(row => row.ID);
        // MadeUp is null for real players, which spares them. The ToList is needed because the
        // loop removes from the dictionary being searched.
        foreach (string gone in world.Players.Values.Where(player => player.MadeUp != null && !rows.ContainsKey(player.ID)).Select(player => player.ID).ToList())
        {
            world.Players.Remove(gone);
            world.Friendships.RemoveAll(friendship => friendship.OtherThan(gone) != null);
        }

        int first = 0;
        foreach (var row in content.Players)
        {
            var player = new Player
            {
                ID = row.ID,
                Name = row.Name,
                Avatar = row.Avatar,
                Vstar = row.Vstar,
                MadeUp = new() { Online = row.Online, HoursAway = row.HoursAway, Collected = row.Collected },
                Items = { ["exp"] = row.Exp },
            };
            // Each has three other starters, so that their teams differ.
            var starters = tables.Starters.Values.ToList();
            // The second bound keeps a player from getting the same starter twice when there are
            // fewer than a team needs.
            for (int i = 0; i < Teams.Size && i < starters.Count; i++)
            {
                // With five starters and a team of three, the first player gets 0, 1, 2, the
                // second 1, 2, 3 and the fourth 3, 4, 0.
                Starters.Join(player, starters[(first + i) % starters.Count], tables);
            }
            first++;
            player.Teams.Add(new()
            {
                ID = world.NextNumber(),
                Name = row.Name,
                Fighters = [.. player.Creatures.Select((creature, position) => new TeamMember(creature.ID, creature.MobuType, position))],
            });
            // Replaces the player of an earlier arrival, along with whatever had changed in it.
            world.Players[row.ID] = player;
        }
    }
}
