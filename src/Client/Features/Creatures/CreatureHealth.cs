/*
 * Adds up a creature's health from its base value and the flat and percentage bonuses of the runes
 * and charms in its config.
 */
using System.Linq;

namespace Mobu;

public static class CreatureHealth
{
    /// <summary>A creature's own health, and what its rune and charms add.</summary>
    public static int With(this Stats stats, MobuConfig config)
    {
        var runes = config.runes.Select(Locators.DataSystem.Get<RuneInfos>().Get).Where(rune => rune != null);
        var charms = config.charmPoints.Keys.Select(config.GetCharmOfPart).Where(charm => charm != null);
        return stats.hp + runes.Sum(rune => rune.hp + Percent(rune.hpPct)) + charms.Sum(charm => charm.hp + Percent(charm.hpPct));

        // Percentages apply to the base health alone and are cut separately: 5% of 250 gives 12.
        int Percent(int percent) => (int)(stats.hp * percent / 100f);
    }
}
