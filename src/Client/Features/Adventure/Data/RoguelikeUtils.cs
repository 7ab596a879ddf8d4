using System.Collections.Generic;
using System.Linq;
using Mobu;

namespace Home.RoguelikePVE;

/// <summary>Questions about the run, which may not exist.</summary>
public static class RoguelikeUtils
{
    private const int Unknown = -1;

    /// <returns>False when the creature takes no part.</returns>
    public static bool GetMobuHp(PveBattleStats stats, int mobuId, out int hp, out int maxHp)
    {
        var fighter = GetFighters(stats).Find(joined => joined.mobu_id == mobuId);
        (hp, maxHp) = (fighter?.hp ?? Unknown, fighter?.stats?.hp ?? Unknown);
        return fighter != null;
    }

    public static List<Fighter> GetFighters(PveBattleStats stats) => stats?.joinedTeam?.fighters ?? [];

    public static List<Buff> GetBuffs(PveBattleStats stats) => stats?.buffs ?? [];

    /// <summary>The status codes of what a creature has gained.</summary>
    public static List<string> GetBuffIds(PveBattleStats stats, int mobuId) =>
        GetBuffs(stats).Where(buff => buff.mobu_id == mobuId).Select(buff => buff.status_code).ToList();
}
