/*
 * Keeps what is shown of fighters in step with the battle state: statuses, intents, HP, shields
 * and card looks. ListenToStatuses and ListenToFighters sign on, and each handler goes through
 * Later, so the Apply and Show methods read the state a frame after the change. Those methods work
 * out the present picture from battleState and hand it on whole, as a BattleEvents post or a call
 * on a view, so running one twice does no more than repeat it. Handlers on a state class hear its
 * instances, while each list needs a ListenTo of its own.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tovren.State;

namespace Mobu;

// Health, shields, statuses and what the foes are up to.
public partial class StateListeners
{
    /// <summary>
    /// Sends the complete list of intent names per fighter, so a fighter without intents gets an
    /// empty list that replaces the former one.
    /// </summary>
    public void ApplyFighterIntents()
    {
        foreach (var fighter in battleState.Fighters)
        {
            BattleEvents.Post(new SetAllIntentsParam { fighterId = fighter.FighterId, intents = [.. fighter.Intents.Select(intent => intent.CaseName)] });
        }
    }

    /// <summary>Tells every fighter's statuses, and those that lie on no fighter.</summary>
    public void ApplyFighterStatuses()
    {
        // One list per fighter in the order of battleState.Fighters: a fighter index from a status
        // is also the place in here, and the Zip below relies on it.
        var lists = battleState.Fighters.Select(_ => new List<StatusState>()).ToList();
        var others = new List<StatusState>();
        foreach (var status in battleState.Statuses.Where(status => status != null))
        {
            Sort(status, lists);
            if (status.AffectedFighterIndices.Count == 0)
            {
                others.Add(status);
            }
        }
        // Secret statuses of the other side are left out unless both hands are open. One that
        // affects no fighter is not added to others, unlike a public one.
        for (var player = 0; player < battleState.PlayerSecrets.Count; player++)
        {
            if (controller.rules.SeesSecrets || player == controller.mainViewTeam)
            {
                foreach (var status in battleState.PlayerSecrets[player].Statuses)
                {
                    Sort(status, lists);
                }
            }
        }
        var showsRunes = HttpConstants.Current.battle.showRuneAsStatus;
        foreach (var (fighter, statuses) in battleState.Fighters.Zip(lists))
        {
            // Statuses that show neither stacks nor turns are dropped here, after sorting. Rune
            // statuses skip this test and come first.
            var shown = statuses.Where(status => status.ShouldShowStacks || status.ShouldShowTurns);
            BattleEvents.Post(new SetAllBuffsParam
            {
                fighterId = fighter.FighterId,
                statuses = showsRunes ? [.. fighter.GetRuneStatuses(), .. shown] : [.. shown],
            });
        }
        for (var player = 0; player < battleState.Players.Count; player++)
        {
            // Called with an empty list too, so that the last status to go also leaves the view.
            controller.views.BlockOf(player)?.playerStatusesView.OrNull()?.Show(others, player);
        }
        if (others.Count > 0)
        {
            BattleEvents.Post(new NonFighterStatuses(others));
        }
    }

    /// <summary>
    /// Puts the status into the list of each fighter it affects. With two fighters, the indices 0,
    /// 1, 1 and 2 add it once to list 0 and once to list 1; 2 has no list and is skipped.
    /// </summary>
    private static void Sort(StatusState status, List<List<StatusState>> lists)
    {
        foreach (var fighter in status.AffectedFighterIndices)
        {
            if (fighter < lists.Count && !lists[(int)fighter].Contains(status))
            {
                lists[(int)fighter].Add(status);
            }
        }
    }

    private void ListenToStatuses()
    {
        // Covers statuses that come and go; the handlers on StatusState below cover changes within
        // one.
        ListenTo(battleState.Statuses, ApplyFighterStatuses);
        foreach (var secret in battleState.PlayerSecrets)
        {
            ListenTo(secret.Statuses, ApplyFighterStatuses);
        }
        StatusState.OnAffectedFighterIndicesUpdate += (_, _) => Later(ApplyFighterStatuses);
        StatusState.OnStacksUpdate += (_, _) => Later(ApplyFighterStatuses);
        StatusState.OnCounterUpdate += (_, _) => Later(ApplyFighterStatuses);
        StatusState.OnInfoUpdate += (_, _) => Later(ApplyFighterStatuses);
        StatusState.OnDurationUpdate += (_, _) => Later(ApplyFighterStatuses);
        StatusState.OnCountdownUpdate += (_, _) => Later(ApplyFighterStatuses);
        StatusState.OnDeactivatedUpdate += (_, _) => Later(ApplyFighterStatuses);
        Duration.Turns.OnNumTurnUpdate += (_, _) => Later(ApplyFighterStatuses);
    }

    private void ListenToFighters()
    {
        FighterState.OnHpUpdate += (_, change) => Later(() => ShowHp(change.Container));
        // The effect plays only when the maximum falls: 30 to 20 shows it, 20 to 30 just redraws.
        // Both values come from the change, as the fighter holds only the new one by then.
        FighterState.OnMaxHpUpdate += (_, change) => Later(() =>
        {
            if (change.NewValue < change.OldValue)
            {
                controller.views.PlayOnFighter(change.Container, "Scenode/Particle/LightningStrikeSharpRed");
            }
            ShowHp(change.Container);
        });
        FighterState.OnShieldUpdate += (_, change) => Later(() => ShowShield(change.Container));
        FighterSecretState.OnShieldUpdate += (_, change) => Later(() => ShowShield(change.Container.fighterState));
        FighterState.OnIntentsUpdate += (_, _) => Later(ApplyFighterIntents);
        foreach (var fighter in battleState.Fighters)
        {
            ListenTo(fighter.Intents, ApplyFighterIntents);
        }
        // Each of these flags leads to a redraw of the fighter's cards, not of the fighter.
        FighterState.OnDisabledUpdate += (_, change) => Later(() => ShowCardsOf(change.Container));
        FighterState.OnAttackDisabledUpdate += (_, change) => Later(() => ShowCardsOf(change.Container));
        FighterState.OnSkillDisabledUpdate += (_, change) => Later(() => ShowCardsOf(change.Container));
        FighterState.OnPowerDisabledUpdate += (_, change) => Later(() => ShowCardsOf(change.Container));
        FighterState.OnStunUpdate += (_, change) => Later(() => ShowCardsOf(change.Container));
        FighterState.OnSleepUpdate += (_, change) => Later(() => ShowCardsOf(change.Container));
        FighterState.OnMeditateUpdate += (_, change) => Later(() => ShowCardsOf(change.Container));
        // Signed on by hand instead of through ListenTo because the handler needs the removed
        // item, which is no longer in the list a frame later. Hence the clearing below.
        battleState.Fighters.OnPop += (_, change) => Later(() => controller.views.Remove(change.Item));
        WhenGone(battleState.Fighters.ClearPopHandlers);
    }

    private void ShowHp(FighterState fighter)
    {
        BattleEvents.Post(new SetMobuHPParam { fighterId = fighter.FighterId, hp = (int)fighter.Hp, maxHp = (int)fighter.MaxHp });
        ShowTeamHp((int)fighter.PlayerIndex);
    }

    private void ShowTeamHp()
    {
        for (var player = 0; player < battleState.Players.Count; player++)
        {
            ShowTeamHp(player);
        }
    }

    private void ShowTeamHp(int player)
    {
        // Summons don't count towards the team bar: fighters at 10/30 and 20/30 with a summon at
        // 5/5 give 30/60.
        var team = battleState.Fighters.Where(fighter => fighter.PlayerIndex == player && !fighter.IsSummon()).ToList();
        controller.views.BlockOf(player)?.hpBar.OrNull()?.UpdateHP((int)team.Sum(fighter => fighter.Hp), (int)team.Sum(fighter => fighter.MaxHp));
    }

    private static void ShowShield(FighterState fighter) =>
        BattleEvents.Post(new SetCharacterShieldParam { fighterId = fighter.FighterId, val = (int)fighter.ShieldPublic });

    private void ShowCardsOf(FighterState fighter)
    {
        foreach (var card in fighter.Cards)
        {
            BattleEvents.Post(new ChangeCardVisualState(card));
        }
    }
}
