/*
 * Sets up a new player in the world: Welcome files the record, books the items and starters that
 * the content lists for newcomers, forms a team and enters the friendships. The order counts,
 * because the team is taken from player.Creatures, which is filled only once the starters are
 * booked. Welcome changes the world without taking a lock itself. MakeUpName is independent of it
 * and only draws random letters.
 */
using System;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace Mobu.Server;

internal static class Newcomer
{
    /// <summary>Such as "Gofija".</summary>
    public static string MakeUpName()
    {
        // Three pairs of consonant and vowel give six letters. With 15 consonants and 5 vowels
        // there are 75 * 75 * 75 = 421,875 names, so the same one can come up twice.
        string name = string.Concat(Enumerable.Range(0, 3).Select(_ => Pick("bdfgjklmnprstvz") + Pick("aeiou")));
        return char.ToUpperInvariant(name[0]) + name[1..];

        static string Pick(string letters) => letters[Random.Shared.Next(letters.Length)].ToString();
    }

    /// <summary>Makes a player with creatures, a full team, some money and some company.</summary>
    public static Player Welcome(Call call, params string[] roles)
    {
        var player = new Player { ID = Guid.NewGuid().ToString(), CreatedAt = call.Seconds, LastOnline = call.Seconds, LastClaimedAfk = call.Seconds };
        player.Roles.UnionWith(roles);
        call.World.Players[player.ID] = player;

        var start = call.Content.Newcomer;
        var items = new ItemChanges(player, call.Tables, call.Seconds);
        // The client wants to see some items even while there are none of them.
        foreach (var (id, _) in start.Items)
        {
            player.Items[id] = 0;
        }
        items.Add(start.Items);
        items.Add(start.Starters.Select(id => new Item(id, 1)));

        // Positions count from 0 in the order of the creatures; fewer creatures than Teams.Size
        // make a smaller team.
        var team = new Team
        {
            ID = call.World.NextNumber(),
            Name = start.TeamName,
            Fighters = [.. player.Creatures.Take(Teams.Size).Select((creature, position) => new TeamMember(creature.ID, creature.MobuType, position))],
        };
        player.Teams.Add(team);
        player.Settings = JObject.FromObject(new
        {
            common = new { currentTeam = team.ID },
            progression = new { tutorial = 1 },
            delegation = new { cacheGeneInfos = new object() },
        });

        foreach (string friend in start.Friends)
        {
            var friendship = Friendship.Ask(friend, player.ID, call.Now);
            // These friends are accepted at once, while those of the next loop stay as Ask made
            // them.
            friendship.FriendStatus = FriendStatus.Accepted;
            call.World.Friendships.Add(friendship);
        }
        foreach (string friend in start.FriendRequests)
        {
            call.World.Friendships.Add(Friendship.Ask(friend, player.ID, call.Now));
        }
        return player;
    }
}
