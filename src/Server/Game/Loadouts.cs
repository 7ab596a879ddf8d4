/*
 * Shows and changes what each creature wears, kept as one Loadout per creature in the player's
 * Loadouts. Both reads first strip what has expired. Wear runs its checks on the wanted loadout,
 * first ownership and expiry, then CheckRunes and CheckCharms, and only then stores it in place of
 * the old one. Matches calls CheckOwned before queueing, because in esport mode Wear accepts
 * pieces that the player doesn't hold.
 */
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Server;

/// <summary>The runes and charms that creatures wear.</summary>
internal static class Loadouts
{
    /// <summary>Points that a creature's own class adds to those of its parts.</summary>
    private const int pointsOfBody = 3;

    public static void Map(Routes game)
    {
        game.Get("/users/me/fighters/configs", call =>
        {
            TakeOffExpired(call);
            return call.Page(call.Me.Loadouts);
        });
        game.Get("/users/me/fighters/{id}/configs", call =>
        {
            TakeOffExpired(call);
            return call.Page(Find(call.Me, Creatures.Asked(call, call.Me)) is { } loadout ? [loadout] : new List<Loadout>());
        });
        game.Post("/users/me/fighters/{id}/configs", Wear);
    }

    public static Loadout? Find(Player player, Creature creature) =>
        player.Loadouts.Find(loadout => loadout.MobuID == creature.ID && loadout.MobuType == creature.MobuType);

    /// <returns>How many copies of a rune or charm the player's creatures wear.</returns>
    public static int Worn(Player player, string id, Loadout? except = null) =>
        player.Loadouts.Where(loadout => loadout != except).Sum(loadout => Pieces(loadout).Count(piece => piece == id));

    /// <summary>Refuses who still wears what only esport mode lent him.</summary>
    public static void CheckOwned(Call call)
    {
        // Copies are counted over the whole player: one rune worn by three creatures needs three
        // in stock.
        if (call.Me.Loadouts.SelectMany(Pieces).GroupBy(piece => piece).Any(copies => call.Items[copies.Key] < copies.Count()))
        {
            throw new ApiError(400040, "ERR_ITEM_NOT_AVAILABLE", "You don't have enough copies of this rune or charm.");
        }
    }

    /// <summary>
    /// Repeats stay in, since the callers count copies. Slots without a charm are left out.
    /// </summary>
    private static IEnumerable<string> Pieces(Loadout loadout) =>
        loadout.Runes.Concat(loadout.CharmPoints.Values.OfType<CharmPoint>().Select(slot => slot.Charm).Where(charm => charm != ""));

    /// <summary>When a season is over, its runes and charms come off.</summary>
    private static void TakeOffExpired(Call call)
    {
        foreach (var loadout in call.Me.Loadouts)
        {
            loadout.Runes.RemoveAll(rune => IsExpired(call, rune));
            // ToList copies the hits, so that removing slots doesn't disturb the enumeration.
            foreach (var (slot, _) in loadout.CharmPoints.Where(slot => slot.Value != null && IsExpired(call, slot.Value.Charm)).ToList())
            {
                loadout.CharmPoints.Remove(slot);
            }
        }
    }

    /// <summary>
    /// A piece that the table doesn't know counts as not expired.
    /// </summary>
    private static bool IsExpired(Call call, string piece) => call.Tables.Items.TryGetValue(piece, out var item) && !item.IsInUse(call.Seconds);

    private static object Wear(Call call)
    {
        var creature = Creatures.Asked(call, call.Me);
        var wanted = call.Body<Loadout>();
        var old = Find(call.Me, creature);
        // A null slot means that nothing is worn there. Dropping these first lets CheckCharms read
        // each slot without a null test.
        foreach (var empty in wanted.CharmPoints.Where(slot => slot.Value == null).ToList())
        {
            wanted.CharmPoints.Remove(empty.Key);
        }

        var worn = old == null ? [] : Pieces(old).ToList();
        foreach (var copies in Pieces(wanted).GroupBy(piece => piece))
        {
            // The old loadout is left out because it will be replaced: with 3 copies held and 2 on
            // other creatures, asking for 1 here passes and asking for 2 is refused.
            if (!call.Me.IsInEsportMode && call.Items[copies.Key] - Worn(call.Me, copies.Key, except: old) < copies.Count())
            {
                throw new ApiError(400040, "ERR_ITEM_NOT_AVAILABLE", "You don't have enough copies of this rune or charm.");
            }
            // What ran out on the creature comes off piece by piece.
            if (copies.Count() > worn.Count(piece => piece == copies.Key) && IsExpired(call, copies.Key))
            {
                throw new ApiError(400041, "ERR_ITEM_EXPIRED", "This rune or charm has expired.");
            }
        }
        CheckRunes(call, creature, wanted);
        CheckCharms(call, creature, wanted);

        // The loadout came from the request body, so its identity fields are overwritten here. A
        // creature that already had one keeps its ID.
        wanted.ID = old?.ID ?? call.World.NextNumber();
        wanted.MobuID = creature.ID;
        wanted.MobuType = creature.MobuType;
        wanted.UserID = call.Me.ID;
        wanted.IsCurrent = true;
        if (old != null)
        {
            call.Me.Loadouts[call.Me.Loadouts.IndexOf(old)] = wanted;
        }
        else
        {
            call.Me.Loadouts.Add(wanted);
        }
        Missions.Count(call, Deed.Equip);
        return wanted;
    }

    private static void CheckRunes(Call call, Creature creature, Loadout wanted)
    {
        if (wanted.Runes.Count > 1)
        {
            throw ApiError.Invalid("A creature wears one rune.");
        }
        foreach (string id in wanted.Runes)
        {
            if (!call.Tables.Runes.TryGetValue(id, out var rune) || (rune.Class != MobuClass.None && rune.Class != creature.Class))
            {
                throw new ApiError(400042, "ERR_ITEM_DOES_NOT_FIT", "This rune doesn't fit this creature.");
            }
        }
    }

    private static void CheckCharms(Call call, Creature creature, Loadout wanted)
    {
        var parts = CreaturePart.Of(creature);
        foreach (var (slot, point) in wanted.CharmPoints)
        {
            if (point!.Charm == "")
            {
                continue;
            }
            // A charm of class None fits any slot. Another needs a part of its own class at that
            // slot, so a slot name that matches no part fails.
            if (!call.Tables.Charms.TryGetValue(point.Charm, out var charm)
                || (charm.Class != MobuClass.None && parts.Find(part => part.Type == slot)?.Class != charm.Class))
            {
                throw new ApiError(400042, "ERR_ITEM_DOES_NOT_FIT", "This charm doesn't fit this card.");
            }
            // Points of different classes add up: 3 of one and 2 of another fill a charm that
            // needs 5.
            if (point.Points.Values.Any(points => points < 0) || point.Points.Values.Sum() < charm.PotentialPoint)
            {
                throw TooFewPoints;
            }
        }

        // Each class earns the Total of the row whose Pureness equals its number of parts, or 0
        // without such a row. If four parts share a class and the row for 4 has a Total of 10, the
        // budget is 10, or 13 when it is also the creature's own class.
        var budget = parts.GroupBy(part => part.Class).ToDictionary(
            group => group.Key, group => call.Tables.PotentialPoints.FirstOrDefault(row => row.Pureness == group.Count())?.Total ?? 0);
        budget[creature.Class] = budget.GetValueOrDefault(creature.Class) + pointsOfBody;
        // The budget holds for the whole creature, so the points of a class are summed over the
        // slots before the comparison.
        foreach (var taken in wanted.CharmPoints.Values.SelectMany(slot => slot!.Points).GroupBy(points => points.Key))
        {
            if (taken.Sum(points => points.Value) > budget.GetValueOrDefault(taken.Key))
            {
                throw TooFewPoints;
            }
        }
    }

    private static ApiError TooFewPoints => new(400043, "ERR_NOT_ENOUGH_POTENTIAL_POINTS", "This creature doesn't have enough potential points.");
}
