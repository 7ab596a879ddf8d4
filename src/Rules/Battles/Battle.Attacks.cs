/*
 * Takes an attack from the card's numbers to what shield and health lose. Carry settles the
 * targets, the first-strike bonus of each and the Manner before anything happens, and passes them
 * to Attack. From there AttackOne deals with each target and Strike with each hit, which takes its
 * number from Damage and hands it to Hurt. What hangs on the whole attack, such as drain and
 * bleeding, waits for AfterAttack. Secrets, thorns and reflection can fell fighters midway, so
 * Stands is asked again between steps.
 */
using System;
using System.Collections.Generic;

namespace Mobu.Rules;

/// <summary>Attacks, strike by strike.</summary>
public sealed partial class Battle
{
    /// <summary>How an attack is made.</summary>
    /// <param name="Drain">The share of the damage that heals the attacker, in percent.</param>
    private readonly record struct Manner(int Strikes, int Drain, bool IsPiercing, bool BreaksShields, bool IsRepeated);

    /// <summary>How it ended.</summary>
    private readonly record struct Blow(bool HasMissed, bool HasKilled);

    /// <summary>
    /// Effects are applied in the card's order, so of two that set the same property the later one
    /// wins. Piercing can come from the fighter's status or from the card.
    /// </summary>
    private Manner MannerOf(Card card, Fighter me, Fighter? target)
    {
        var manner = new Manner(Strikes: 1, 0, IsPiercing: me.Has(Status.Piercing), false, false);
        foreach (var effect in card.Ability.Effects)
        {
            if (effect.ShapesNumbers && Holds(effect, card, me, target))
            {
                manner = effect.Verb switch
                {
                    Verb.Hits => manner with { Strikes = effect.Amount },
                    Verb.Drain => manner with { Drain = effect.Amount },
                    Verb.Pierce => manner with { IsPiercing = true },
                    Verb.Break => manner with { BreaksShields = true },
                    Verb.Again => manner with { IsRepeated = true },
                    _ => manner,
                };
            }
        }
        return manner;
    }

    /// <summary>Those whom an attack goes at, each with what "more" adds to the first strike.</summary>
    private List<(Fighter Foe, int More)> Aimed(Card card, Fighter me, Fighter? target) =>
        (target == null ? Living(1 - me.Side) : [target]).ConvertAll(foe => (foe, More(card, me, foe)));

    private Blow Attack(Card card, Fighter me, List<(Fighter Foe, int More)> targets, Manner manner)
    {
        // Fear costs one stack and the whole attack. AfterAttack isn't reached, so boost, stealth,
        // fury and bleeding stay as they were.
        if (me.Has(Status.Fear))
        {
            story?.Open();
            me[Status.Fear]--;
            story?.CloseMiss(card, me, targets.ConvertAll(target => target.Foe));
            return new(HasMissed: true, HasKilled: false);
        }
        if (me.Has(Status.Fury))
        {
            // Three strikes become six, and a single one becomes two, which Special then counts as
            // a multi-hit attack. Manner is a value, so a repeated attack starts from the
            // undoubled count.
            manner = manner with { Strikes = 2 * manner.Strikes };
        }
        int dealt = 0;
        bool hasKilled = false;
        story?.Open();
        story?.Then();
        foreach (var (foe, more) in targets)
        {
            // The list is older than the blows: the first round of a repeated attack may have
            // felled this one.
            if (!foe.Stands)
            {
                continue;
            }
            dealt += AttackOne(card.Ability, me, foe, more, manner);
            hasKilled |= !foe.Stands;
            // An attacker that falls by thorns, reflection or a secret reaches no further targets,
            // but AfterAttack still runs with the damage dealt so far.
            if (!me.Stands)
            {
                break;
            }
        }
        story?.Then();
        AfterAttack(me, dealt, manner.Drain);
        story?.CloseAttack(card, me);
        return new(HasMissed: false, hasKilled);
    }

    /// <returns>The damage that shield and health took.</returns>
    private int AttackOne(Ability ability, Fighter me, Fighter foe, int more, Manner manner)
    {
        story?.Open();
        // One block stops all strikes on this target. No secret opens and no thorns prick, since
        // the method ends here.
        if (foe.Has(Status.AttackBlock))
        {
            foe[Status.AttackBlock]--;
            story?.CloseSingleAttack(foe, isBlocked: true);
            return 0;
        }
        int dealt = 0;
        int healthBefore = foe.Health;
        // Only the first strike gets this. With attack 5, more 4, one feather and three strikes,
        // they start from 12, 5 and 5 before percentages.
        int extra = more + 3 * me[Status.Feather];
        // Secrets come before the first strike, so statuses that they give already count for it.
        OpenSecrets(foe, me);
        if (manner.BreaksShields && foe.Shield > 0)
        {
            // A broken shield isn't part of the damage dealt, so it feeds neither drain nor
            // lifesteal.
            foe.Shield = 0;
            ShieldBroke(foe);
        }
        story?.Then();
        for (int strike = 0; strike < manner.Strikes && foe.Stands; strike++)
        {
            dealt += Strike(me, foe, ability.Attack + (strike == 0 ? extra : 0), manner);
        }
        story?.Then();
        if (foe.Stands && foe.Has(Status.AttackedSelfDamageBoost))
        {
            Give(foe, Status.DamageBoost, 1);
        }
        if (foe.Has(Status.AttackedWeak))
        {
            Give(me, Status.Weak, 1);
        }
        // Reflection counts lost health, not lost shield: 30 lost with two stacks sends back 30 *
        // 2 / 3 = 20, rounded down.
        Lose(me, (healthBefore - foe.Health) * foe[Status.DamageReflection] / 3, Status.DamageReflection, foe);
        if (!ability.IsRanged)
        {
            // Once for the whole attack, however many strikes it had.
            Lose(me, 3 * foe[Status.Thorn], Status.Thorn, foe);
        }
        story?.CloseSingleAttack(foe);
        return dealt;
    }

    /// <summary>What an attack uses up and gives back.</summary>
    private void AfterAttack(Fighter me, int dealt, int drain)
    {
        me[Status.DamageBoost] = 0;
        me[Status.Stealth] = 0;
        me[Status.Fury] = Math.Max(0, me[Status.Fury] - 1);
        // Has to read lifesteal before a stack of it is spent. 40 dealt with 50 % drain, bloodlust
        // and lifesteal asks for 20 + 10 + 40 = 70.
        Heal(me, dealt * drain / 100 + (me.Has(Status.Bloodlust) ? dealt / 4 : 0) + (me.Has(Status.Lifesteal) ? dealt : 0));
        me[Status.Lifesteal] = Math.Max(0, me[Status.Lifesteal] - 1);
        Lose(me, 3 * me[Status.Bleed], Status.Bleed);
        me[Status.Bleed] = Math.Max(0, me[Status.Bleed] - 1);
        Judge();
    }

    /// <returns>What the strike took from shield and health.</returns>
    private int Strike(Fighter me, Fighter foe, int attack, Manner manner)
    {
        story?.Open();
        // Has to come before sleep is cleared, as Damage adds 50 % against a sleeper. Later
        // strikes find it awake.
        int damage = StrikeDamage(me, foe, attack, manner.Strikes);
        foe[Status.Sleep] = 0;
        foe.WasHit = true;
        if (foe.Has(Status.Bubble))
        {
            foe[Status.Bubble]--;
            // A bubble is spent on one strike, even one weaker than 10, and works before the
            // shield.
            damage = Math.Max(0, damage - 10);
        }
        story?.Then();
        int dealt = Hurt(foe, damage, manner.IsPiercing, me, isStrike: true);
        story?.Then();
        foe[Status.Feather] = Math.Max(0, foe[Status.Feather] - 1);
        if (foe.Has(Status.BeachBall))
        {
            (foe[Status.BeachBall], me[Status.BeachBall]) = (0, 1);
            // The ball has gone over to the attacker. Whoever it leaves is stunned by at least 1,
            // and a higher stun isn't lowered.
            foe[Status.Stunned] = foe.IsAlive ? Math.Max(1, foe[Status.Stunned]) : 0;
        }
        story?.CloseHit(foe);
        return dealt;
    }

    /// <summary>The damage of one strike before bubbles and shields.</summary>
    private int StrikeDamage(Fighter me, Fighter target, int attack, int strikes) => Math.Max(0, Damage(me, target, attack, strikes) - target[Status.DamageBlock]);

    /// <summary>What an attack becomes by the percentages of both.</summary>
    public int Damage(Fighter me, Fighter target, int attack, int strikes = 1) => attack * Math.Max(0, 100 + Special(me, target, strikes)
        + me.AttackPercent + 25 * me[Status.DamageBoost] + 20 * me[Status.Rage] + (me.Has(Status.DamageUp) ? 15 : 0) - (me.Has(Status.Weak) ? 25 : 0)
        + (target.Has(Status.Vulnerable) ? 25 : 0) + 10 * target[Status.Rage] + (target.Has(Status.Sleep) ? 50 : 0)
        + (weather == Status.HeatWave ? 20 : 0) + MoonPercent) / 100;

    /// <summary>Attacks grow with each turn under the blood moon, or two sides that heal and shield well would never be done.</summary>
    private int MoonPercent => 50 * Math.Max(0, Turn + 1 - mode.MoonTurn);

    /// <summary>Percentages that only chimeras and boons know.</summary>
    private int Special(Fighter me, Fighter target, int strikes)
    {
        // The number of strikes includes fury's doubling. Two of DamageAscent and one
        // SingleAttackBoost make 36 for a single strike, so attack 10 becomes 13 if nothing else
        // applies.
        int percent = 8 * me[Status.DamageAscent] + 10 * me[Status.TurnScaling] + (strikes > 1 ? 50 * me[Status.MultihitBoost] : 20 * me[Status.SingleAttackBoost])
            - (me.Has(Status.DamageDown) ? 15 : 0) - 15 * target[Status.TakenDamageReduction];
        if (me.Has(Status.DamageBonusPerDeadAlly))
        {
            foreach (var friend in fighters)
            {
                percent += friend.Side == me.Side && !friend.IsAlive ? 30 : 0;
            }
        }
        if (me.Has(Status.WolfPack))
        {
            foreach (var friend in fighters)
            {
                percent += friend != me && friend.IsAlive && IsThere(friend) && friend.Mind is { Chimera.IsWolf: true } ? 20 : 0;
            }
        }
        if (target.Has(Status.NatureProtection))
        {
            foreach (var friend in fighters)
            {
                if (friend != target && friend.IsAlive && IsThere(friend) && friend.Mind is { Chimera.IsTree: true })
                {
                    // One tree is enough and a second adds nothing, while each other wolf above
                    // adds its own 20.
                    return percent - 30;
                }
            }
        }
        return percent;
    }

    /// <summary>The secrets that lie with a fighter open when an attack reaches it.</summary>
    private void OpenSecrets(Fighter owner, Fighter attacker)
    {
        var side = sides[owner.Side];
        if (side.Piles[Pile.Secrets].Count == 0)
        {
            return;
        }
        // A copy, because opened secrets leave the pile during the loop.
        foreach (var secret in new List<Card>(side.Piles[Pile.Secrets]))
        {
            if (secret.Owner != owner.Index)
            {
                continue;
            }
            story?.Open();
            story?.Show(secret);
            foreach (var effect in secret.Ability.Effects)
            {
                if (effect.Moment == Moment.WhenHit)
                {
                    Do(effect, owner, attacker: attacker);
                }
            }
            // Only a secret that still lies in the pile is put away; its effects may have moved it
            // already.
            if (side.Piles.Find(Pile.Secrets, secret.Id) != null)
            {
                MoveCard(side, secret, Pile.Secrets, secret.Ability.Has(Traits.Banish | Traits.Exile) ? Pile.Banished : Pile.Discard);
            }
            story?.CloseReveal(side, secret);
        }
    }
}
