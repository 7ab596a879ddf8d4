namespace Mobu.Server;

/// <summary>Stamina and the runs that are under way.</summary>
static class PlayerStats
{
    public static void Map(Routes game) => game.Get("/users/me/items/player-stats", call =>
    {
        call.Me.Stamina.Refill(call.Seconds);
        return new
        {
            call.Me.LastClaimedAfk,
            stamina = new { total = Stamina.Total, call.Me.Stamina.Remaining, updated_at = call.Me.Stamina.UpdatedAt },
            gauntletBattleStats = Wants(call, "withGauntletStats") ? Gauntlets.Stats(call) : null,
            pveBattleStats = Wants(call, "withPveStats") ? Roguelike.Stats(call) : null,
            hauntedBattleStats = Wants(call, "withHauntedStats")
                ? new { totalBattle = 0, remainingBonusBattle = 0, nextResetTime = Period.Day.End(call.Now).ToUnixTimeSeconds() } : null,
        };
    });

    static bool Wants(Call call, string part) => call.Query(part) == "true";
}
