/*
 * Fills a row of places with a team's creatures in the state the current run has recorded for
 * them. Show finds and sorts the team and sets up each place, while HealthOf reads the health from
 * the run and works out the maximum if the run has none.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Mobu;

namespace Home.RoguelikePVE;

/// <summary>The team as the run has left it.</summary>
public static class RunTeam
{
    private const int Untouched = -1;

    /// <summary>Fills the places from the back of the team to its front. A team that doesn't exist changes nothing.</summary>
    public static void Show(int teamId, IReadOnlyList<RoguelikeMobuView> slots)
    {
        if (GameServerAPI.TeamsState.Find(teamId) is not { } team)
        {
            return;
        }
        var run = GameServerAPI.PlayerStats?.pveBattleStats;
        var members = team.fighters.OrderByDescending(member => member.position).ToList();
        for (var i = 0; i < slots.Count; i++)
        {
            // With 3 members and 5 places the last two are hidden. With more members than places,
            // those with the lowest positions are left out.
            slots[i].SafeActive(i < members.Count);
            if (i >= members.Count)
            {
                continue;
            }
            var buffs = RoguelikeUtils.GetBuffIds(run, (int)members[i].id);
            var (health, maxHealth) = HealthOf(members[i]);
            slots[i].MobuMember.Show(members[i], health, maxHealth, buffs);
            slots[i].MobuBuffs.OrNull()?.SetBuffIds(buffs);
            slots[i].ShowMarks();
        }
    }

    public static (int Health, int MaxHealth) HealthOf(BaseMobuData creature)
    {
        var isInRun = RoguelikeUtils.GetMobuHp(GameServerAPI.PlayerStats?.pveBattleStats, (int)creature.id, out var health, out var maxHealth);
        if (!isInRun || maxHealth <= 0)
        {
            maxHealth = MobuUtils.GetMaxHp(creature, GameServerAPI.MobuConfigs.Find(creature.PackedId));
        }
        // A recorded -1 means full health: with a maximum of 300 it gives 300 of 300, while 0
        // stays 0.
        return (health == Untouched ? maxHealth : health, maxHealth);
    }
}
