/*
 * Spends potions on a creature's experience and boosters on a blessing, and spreads battle
 * experience over a team. Potions and battles both end in Raise, which clips the gain to the room
 * below the next ascension, works out the new level and pushes the result to the client. Two
 * limits apply: the room left in the level table, and a daily cap whose counter BeginDay clears on
 * the first use of a new day. Gate reads the level table from the front, so its rows must be in
 * rising order of level.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Server;

/// <summary>Potions give a creature experience; boosters feed a blessing.</summary>
internal static class Potions
{
    private const int mostAtOnce = 50;
    private static readonly TimeSpan blessingLife = TimeSpan.FromDays(1);

    private sealed record Draught(string? ItemID, int Quantity, long? MobuID, MobuType? MobuType);

    public static void Map(Routes game) => game.Post("/rpc/users/me/items/consume-potion", call =>
    {
        var draught = call.Body<Draught>();
        if (draught.ItemID == null || !call.Tables.Potions.TryGetValue(draught.ItemID, out var potion))
        {
            throw ApiError.Missing("potion");
        }
        // The general limit of 50 holds for each request; a Capacity above 0 can lower it for one
        // potion, and 0 sets no limit of its own.
        if (draught.Quantity is < 1 or > mostAtOnce || (potion.Capacity > 0 && draught.Quantity > potion.Capacity))
        {
            throw ApiError.Unfit("ERR_TOO_MANY_AT_ONCE", "You can't use so many at once.");
        }
        // UnlockAt is the first second of use and ExpiresAt the first one without; 0 there means
        // that it doesn't expire.
        if (call.Seconds < potion.UnlockAt || (potion.ExpiresAt > 0 && call.Seconds >= potion.ExpiresAt))
        {
            throw ApiError.NotNow("ERR_POTION_NOT_OPEN", "This potion can't be used now.");
        }

        // Boosters are told by their id and finish here, since they need no creature.
        if (potion.ID.StartsWith("booster_", StringComparison.Ordinal))
        {
            call.Items.Pay(potion.ID, draught.Quantity);
            Blessings.Feed(call, potion.Gain, draught.Quantity, blessingLife);
            return new { userItems = call.Items.Totals };
        }

        var creature = Creatures.Find(call.Me, draught.MobuType ?? MobuType.kavri, draught.MobuID ?? 0) ?? throw ApiError.Missing("creature");
        int room = Room(creature.Xp, call.Tables);
        if (room <= 0)
        {
            throw ApiError.NotNow("ERR_LEARNED_ALL", "This creature has reached the last level, or must ascend.");
        }
        // Must come before the cap test, or yesterday's gain would still count.
        BeginDay(call, creature);
        if (creature.Xp.TodayGained >= creature.Xp.TodayCap)
        {
            throw ApiError.NotNow("ERR_LEARNED_ENOUGH", "This creature has learnt enough for today.");
        }
        // Those that would bring nothing more stay in the bag.
        int used = 0, gained = 0;
        // Stops once the room is filled. With room for 100 and potions of 40 each, the third
        // brings 120, so three are used and paid for, however many were asked, and Raise clips the
        // gain to 100.
        for (; used < draught.Quantity && gained < room; used++)
        {
            // The upper bound of Next is exclusive, hence the 1. A MaxValue below MinValue would
            // make Next throw; here it just gives MinValue.
            gained += Blessings.Raise(call, "growth", "mxp", Random.Shared.Next(potion.MinValue, Math.Max(potion.MinValue, potion.MaxValue) + 1));
        }
        call.Items.Pay(potion.ID, used);
        Raise(call, creature, gained, "xp_potion");
        return new { userItems = call.Items.Totals };
    });

    /// <summary>Each day it can learn anew.</summary>
    public static void BeginDay(Call call, Creature creature)
    {
        long today = Period.Day.Start(call.Now).ToUnixTimeSeconds();
        if (creature.Xp.Today != today)
        {
            (creature.Xp.Today, creature.Xp.TodayGained) = (today, 0);
        }
    }

    /// <summary>What creatures learn in a battle. Starters know all that they need.</summary>
    public static void Teach(Call call, IEnumerable<(MobuType Type, long ID)> fighters, int experience)
    {
        // Each creature gets the full amount, not a share of it. One that the player no longer has
        // is passed over.
        foreach (var (type, id) in fighters)
        {
            if (type == MobuType.kavri && Creatures.Find(call.Me, type, id) is { } creature)
            {
                Raise(call, creature, experience, "xp_battle");
            }
        }
    }

    /// <summary>The level that it can't leave without an ascension, else the last one.</summary>
    private static CreatureLevelRow Gate(CreatureExperience experience, GameTables tables) =>
        tables.CreatureLevels.FirstOrDefault(row => row.MobuLevel >= experience.CurrentLevel && row.NextLevelAscension) ?? tables.CreatureLevels[^1];

    /// <returns>How much it can still learn.</returns>
    private static int Room(CreatureExperience experience, GameTables tables)
    {
        // The level before an ascension can still be filled to its end. If it starts at 5000 and
        // takes 800, a creature with 5600 has room for 200.
        var gate = Gate(experience, tables);
        return gate.TotalMxp + gate.NextLevelMxp - experience.TotalGained;
    }

    /// <summary>Adds experience, unless it has learnt enough today. What it has no room for is lost.</summary>
    /// <param name="source">"xp_potion" or "xp_battle".</param>
    private static void Raise(Call call, Creature creature, int gained, string source)
    {
        var experience = creature.Xp;
        BeginDay(call, creature);
        gained = Math.Min(gained, Room(experience, call.Tables));
        // The cap is tested before adding, so a gain that starts below it counts whole: 990 of
        // 1000 plus 200 makes 1190, and the next one is refused.
        if (gained <= 0 || experience.TodayGained >= experience.TodayCap)
        {
            return;
        }
        experience.TodayGained += gained;
        int total = experience.TotalGained + gained;
        // Taken from the level before the gain. It bounds the search below, so a full bar at the
        // gate can't slip into the next level, while several levels under it can be climbed at
        // once.
        var gate = Gate(experience, call.Tables);
        var reached = call.Tables.CreatureLevels.LastOrDefault(row => row.TotalMxp <= total && row.MobuLevel <= gate.MobuLevel);
        experience.TotalGained = total;
        if (reached == null)
        {
            return;
        }
        int before = experience.CurrentLevel;
        experience.CurrentLevel = reached.MobuLevel;
        experience.CurrentXP = total - reached.TotalMxp;
        // True only with a full bar on a level that asks for an ascension: 800 of 800, not 799.
        experience.Ascendable = reached.NextLevelAscension && experience.CurrentXP >= reached.NextLevelMxp;
        // Sent for each gain, even if the level stays the same. Both XP fields hold the clipped
        // amount.
        call.Server.Push.Send(call.Me.ID, "push_data", new
        {
            context = source,
            showType = "Toast",
            data = new { mobuID = creature.ID, level = before, nextLevel = experience.CurrentLevel, timestamp = call.Seconds, requestedXP = gained, gainedXP = gained, status = "" },
        });
    }
}
