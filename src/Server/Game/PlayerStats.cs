/*
 * Reports a player's stamina and, as far as the query asks, the state of the gauntlet, the
 * roguelike run and the haunted house. It also keeps the daily count of haunted battles, which
 * decides about the bonus and is stored with the start of its day, so a new day needs no reset.
 */
using System;

namespace Mobu.Server;

/// <summary>Stamina and the runs that are under way.</summary>
internal static class PlayerStats
{
    private const int battlesWithBonus = 3;

    public static void Map(Routes game) => game.Get("/users/me/items/player-stats", call =>
    {
        // Stamina is brought up to date before Remaining and UpdatedAt are read, or the reply
        // would show old values.
        call.Me.Stamina.Refill(call.Seconds);
        return new
        {
            call.Me.LastClaimedAfk,
            stamina = new { total = Stamina.Total, call.Me.Stamina.Remaining, updated_at = call.Me.Stamina.UpdatedAt },
            gauntletBattleStats = Wants(call, "withGauntletStats") ? Gauntlets.Stats(call) : null,
            pveBattleStats = Wants(call, "withPveStats") ? Roguelike.Stats(call) : null,
            pveRunRecord = Wants(call, "withPveStats") ? call.Me.RoguelikeRecord : null,
            hauntedBattleStats = Wants(call, "withHauntedStats")
                ? new
                {
                    totalBattle = HauntedBattles(call),
                    remainingBonusBattle = Math.Max(0, battlesWithBonus - HauntedBattles(call)),
                    nextResetTime = Period.Day.End(call.Now).ToUnixTimeSeconds(),
                } : null,
        };
    });

    /// <summary>Counts a battle in the haunted house.</summary>
    /// <returns>Whether it is one of the first of the day, which bring a bonus.</returns>
    public static bool CountHaunted(Call call)
    {
        // The count before this battle decides: 0, 1 and 2 bring the bonus, and the fourth battle
        // finds 3 and doesn't.
        int battles = HauntedBattles(call);
        call.Me.Haunted = new(Today(call), battles + 1);
        return battles < battlesWithBonus;
    }

    /// <summary>
    /// A count stamped with another day is read as 0 and gets overwritten by the next battle.
    /// </summary>
    private static int HauntedBattles(Call call) => call.Me.Haunted.Day == Today(call) ? call.Me.Haunted.Battles : 0;

    private static long Today(Call call) => Period.Day.Start(call.Now).ToUnixTimeSeconds();

    private static bool Wants(Call call, string part) => call.Query(part) == "true";
}
