using System;
using System.Linq;

namespace Mobu.Server;

/// <summary>Potions give a creature experience; boosters feed a blessing.</summary>
static class Potions
{
    const int mostAtOnce = 50;
    static readonly TimeSpan blessingLife = TimeSpan.FromDays(1);

    sealed record Draught(string? ItemID, int Quantity, long? MobuID, MobuType? MobuType);

    public static void Map(Routes game) => game.Post("/rpc/users/me/items/consume-potion", call =>
    {
        var draught = call.Body<Draught>();
        if (draught.ItemID == null || !call.Tables.Potions.TryGetValue(draught.ItemID, out var potion))
            throw ApiError.Missing("potion");
        if (draught.Quantity is < 1 or > mostAtOnce || (potion.Capacity > 0 && draught.Quantity > potion.Capacity))
            throw ApiError.Invalid("You can't use so many at once.");
        if (call.Seconds < potion.UnlockAt || (potion.ExpiresAt > 0 && call.Seconds >= potion.ExpiresAt))
            throw ApiError.NotNow("This potion can't be used now.");

        if (potion.ID.StartsWith("booster_", StringComparison.Ordinal))
        {
            call.Items.Pay(potion.ID, draught.Quantity);
            Blessings.Feed(call, potion.Gain, blessingLife * draught.Quantity);
            return new { userItems = call.Items.Totals };
        }

        var creature = Creatures.Find(call.Me, draught.MobuType ?? MobuType.kavri, draught.MobuID ?? 0) ?? throw ApiError.Missing("creature");
        call.Items.Pay(potion.ID, draught.Quantity);
        int gained = Enumerable.Range(0, draught.Quantity).Sum(_ => Random.Shared.Next(potion.MinValue, Math.Max(potion.MinValue, potion.MaxValue) + 1));
        Raise(call, creature, gained);
        return new { userItems = call.Items.Totals };
    });

    /// <summary>Adds experience. What goes past a level that needs an ascension is lost.</summary>
    static void Raise(Call call, Creature creature, int gained)
    {
        var levels = call.Tables.CreatureLevels;
        var experience = creature.Xp;
        int total = experience.TotalGained + gained;
        var gate = levels.FirstOrDefault(row => row.MobuLevel >= experience.CurrentLevel && row.NextLevelAscension);
        if (gate != null)
            total = Math.Min(total, gate.TotalMxp + gate.NextLevelMxp);
        var reached = levels.LastOrDefault(row => row.TotalMxp <= total && (gate == null || row.MobuLevel <= gate.MobuLevel));
        experience.TotalGained = total;
        if (reached == null)
            return;
        experience.CurrentLevel = reached.MobuLevel;
        experience.CurrentXP = total - reached.TotalMxp;
        experience.Ascendable = reached.NextLevelAscension && experience.CurrentXP >= reached.NextLevelMxp;
        call.Server.Push.Send(call.Me.ID, "push_data", new
        {
            context = "xp_potion",
            showType = "Toast",
            data = new { mobuID = creature.ID, level = experience.CurrentLevel, nextLevel = experience.CurrentLevel + 1, timestamp = call.Seconds, requestedXP = gained, gainedXP = gained, status = "" },
        });
    }
}
