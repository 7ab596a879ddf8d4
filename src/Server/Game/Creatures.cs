/*
 * Lists and looks up creatures, which are told apart by number and MobuType together. The player's
 * own list is narrowed by the filters that the query asks for, and a creature must pass each of
 * them. The lookups build on one another: the search through the world tries the one for a single
 * player on everybody in turn, and Asked takes number and type from the call and refuses when
 * nothing is found.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Mobu.Server;

internal static class Creatures
{
    public static void Map(Routes game)
    {
        game.Get("/users/me/fighters", call =>
        {
            // Runs for all of the player's creatures, also those that the filters then leave out.
            call.Me.Creatures.ForEach(creature => Potions.BeginDay(call, creature));
            // Made a list so that the query is read once and not again for each creature. An empty
            // list lets every creature through.
            var filters = Filters(call).ToList();
            return call.Page(call.Me.Creatures.Where(creature => filters.TrueForAll(filter => filter(creature))));
        });
        game.Get("/users/me/fighters/{id}", call => Asked(call, call.Me));
        game.Open.Get("/fighters/{id}", call =>
        {
            var type = call.Query("mobuType", MobuType.kavri);
            return Find(call.World, type, call.Number("id", "creature")) ?? throw ApiError.Missing("creature");
        });
        // Text that isn't a number becomes 0 and still gets its entry, so the reply has one for
        // each id asked, in the same order. A creature that the player doesn't have, or one
        // without Ownership, answers false.
        game.Get("/rpc/mobus/settings", call => new
        {
            mobus = call.QueryList("mobuIDs").Select(text => long.TryParse(text, out long id) ? id : 0).Select(id => new
            {
                mobuID = id,
                allowDelegateeMorph = Find(call.Me, MobuType.kavri, id)?.Ownership?.AllowDelegateeMorph ?? false,
            }),
        });
    }

    /// <summary>Starters share their numbers, so anyone's will do; a creature of the chain is the only one with its number.</summary>
    public static Creature? Find(World world, MobuType type, long id) =>
        world.Players.Values.Select(player => Find(player, type, id)).FirstOrDefault(creature => creature != null);

    public static Creature? Find(Player player, MobuType type, long id) =>
        player.Creatures.Find(creature => creature.ID == id && creature.MobuType == type);

    /// <returns>The player's creature that the address names.</returns>
    public static Creature Asked(Call call, Player player, MobuType? type = null) =>
        Find(player, type ?? call.Query("mobuType", MobuType.kavri), call.Number("id", "creature")) ?? throw ApiError.Missing("creature");

    private static IEnumerable<Predicate<Creature>> Filters(Call call)
    {
        // A type that can't be parsed adds no filter, so the list stays whole instead of coming
        // back empty.
        if (Enum.TryParse<MobuType>(call.Query("mobuType"), out var type))
        {
            yield return creature => creature.MobuType == type;
        }
        if (call.Query("pureness", 0) is > 0 and var pureness)
        {
            // Pureness is the size of the largest group of born parts that share a class: four of
            // one class and two of another give 4. It must match exactly, so asking for 4 leaves
            // out a 5.
            yield return creature => CreaturePart.Born(creature).GroupBy(part => part.Class).Max(parts => parts.Count()) == pureness;
        }
        if (call.Query("name") is { Length: > 0 } name)
        {
            // A piece of the name is enough, in any case of letters, but a number must be whole:
            // "12" finds creature 12 and not 123 by its number.
            yield return creature => creature.Name.Contains(name, StringComparison.OrdinalIgnoreCase) || creature.ID.ToString(CultureInfo.InvariantCulture) == name;
        }
        if (call.QueryList("cards") is { Length: > 0 } cards)
        {
            // One of the asked abilities is enough, as with the lists below; only the different
            // filters must all hold.
            yield return creature => CreaturePart.Of(creature).Exists(part => cards.Contains(part.AbilityID));
        }
        if (call.QueryList("mobuClasses") is { Length: > 0 } classes)
        {
            yield return creature => classes.Contains(creature.Class.ToString());
        }
        if (call.QueryList("ids") is { Length: > 0 } ids)
        {
            yield return creature => ids.Contains(creature.ID.ToString(CultureInfo.InvariantCulture));
        }
        if (call.QueryList("equipments") is { Length: > 0 } equipments)
        {
            yield return creature =>
            {
                var loadout = Loadouts.Find(call.Me, creature);
                // Without a loadout both are false, and a slot whose Charm is empty text doesn't
                // count as a charm.
                bool hasRune = loadout?.Runes.Count > 0, hasCharm = loadout?.CharmPoints.Values.Any(slot => slot is { Charm: not "" }) == true;
                // Any word but "rune" and "charm" asks for creatures that wear neither.
                return equipments.Any(wanted => wanted switch { "rune" => hasRune, "charm" => hasCharm, _ => !hasRune && !hasCharm });
            };
        }
    }
}
