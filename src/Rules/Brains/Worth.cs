/*
 * Puts battles and plays into rough numbers of health, so that brains can compare them.
 * ThinkingBrain scores a whole battle for one side where its look-ahead stops without a winner, on
 * a scale where a win is 1000 and a loss -1000. GreedyBrain scores one card at a time and divides
 * the result by its cost. A card's score adds up attack, defense, healing and effects; attacks are
 * weighed foe by foe, given statuses by a fixed rate.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Rules;

/// <summary>What plays and battles are worth, roughly and in health.</summary>
internal static class Worth
{
    /// <summary>
    /// Counted on top of health, so that felling a fighter is worth more than the health it had
    /// left.
    /// </summary>
    private const double life = 30;

    public static double Of(Battle battle, int side)
    {
        // Fighters still to come count for side 1 and against the other, so felling one wave
        // doesn't look like a win.
        double sum = (side == 1 ? 1 : -1) * battle.Coming.Sum(fighter => life + fighter.Health);
        foreach (var fighter in battle.Fighters)
        {
            if (fighter.IsAlive && battle.IsThere(fighter))
            {
                // Shield counts half and only up to 40, so it adds 20 at most.
                sum += (fighter.Side == side ? 1 : -1) * (life + fighter.Health + 0.5 * Math.Min(fighter.Shield, 40));
            }
        }
        return sum;
    }

    public static double Of(Battle battle, Card card, Fighter? target)
    {
        var ability = card.Ability;
        var me = battle.Fighters[card.Owner];
        // Above zero, because GreedyBrain only takes plays worth more than 0; a card with no
        // measured use still beats ending the turn.
        double worth = 0.5;
        // Attacks leave this at 0, since OfAttack asks for the bonus itself, once for each foe.
        int more = ability.Attack > 0 ? 0 : battle.More(card, me, target);
        if (ability.Attack > 0)
        {
            foreach (var foe in ability.Aim == Aim.None ? battle.Living(1 - me.Side) : [target!])
            {
                worth += OfAttack(battle, card, me, foe);
            }
        }
        if (ability.Defense > 0)
        {
            worth += 0.8 * (ability.Defense + more);
        }
        // The pattern always matches and only names who is healed: the target if the card aims at
        // a friend, otherwise its owner.
        if (ability.Healing > 0 && (ability.Aim == Aim.Friend ? target! : me) is var healed && !healed.Has(Status.HealBlock))
        {
            worth += Math.Min(ability.Healing + more, healed.MaxHealth - healed.Health);
        }
        foreach (var effect in ability.Effects)
        {
            if (!effect.ShapesNumbers)
            {
                // An effect of each turn counts as three turns' worth, a conditional one as half.
                worth += Of(battle, effect, me, target) * (effect.Moment == Moment.EachTurn ? 3 : effect.Condition == Condition.None ? 1 : 0.5);
            }
        }
        return worth;
    }

    private static double OfAttack(Battle battle, Card card, Fighter me, Fighter foe)
    {
        if (me.Has(Status.Fear))
        {
            return 1;
        }
        int strikes = (card.Ability.Find(Verb.Hits)?.Amount ?? 1) * (me.Has(Status.Fury) ? 2 : 1);
        int attack = strikes * card.Ability.Attack + battle.More(card, me, foe) + 3 * me[Status.Feather];
        // May drop below zero when blocks and bubbles outweigh the attack; the Math.Max calls
        // below catch that.
        int damage = foe.Has(Status.AttackBlock) ? 2
            : battle.Damage(me, foe, attack, strikes) - strikes * foe[Status.DamageBlock] - 10 * Math.Min(strikes, foe[Status.Bubble]);
        int toHealth = damage - (card.Ability.Find(Verb.Pierce) == null ? foe.Shield : 0);
        // Felling earns the health left plus a life. Otherwise damage that shields absorb counts
        // 0.6, and the last term favors foes low on health: 20 damage against 5 shield and 40
        // health gives 12 + 6 + 3 = 21.
        double worth = toHealth >= foe.Health
            ? foe.Health + life
            : Math.Max(0, 0.6 * damage + 0.4 * toHealth) + 8.0 * Math.Max(0, toHealth) / foe.Health;
        // What the attack costs its owner can push the result below zero, even when the foe falls.
        return worth - (card.Ability.IsRanged ? 0 : 3 * foe[Status.Thorn]) - 3 * me[Status.Bleed];
    }

    /// <summary>
    /// For Give, the inner switch yields how many fighters are touched: 3 Poison on two living foes
    /// is 0.9 * 3 * 4 * 2 = 21.6.
    /// </summary>
    private static double Of(Battle battle, Effect effect, Fighter me, Fighter? target) => effect.Verb switch
    {
        Verb.Draw => 7 * effect.Amount,
        Verb.Energy => 12 * effect.Amount,
        Verb.Discard => 8 * effect.Amount,
        Verb.Lose => -effect.Amount,
        Verb.Cleanse => 5 * Count(effect.Who == Who.Friends ? battle.Living(me.Side) : [target ?? me], Statuses.IsAilment),
        Verb.Dispel => 5 * Count([target ?? me], Statuses.IsGood),
        Verb.Give => OfOne(effect.Status, effect.Amount) * effect.Who switch
        {
            Who.Foes => battle.Living(1 - me.Side).Count,
            Who.Friends => battle.Living(me.Side).Count,
            _ => 1,
        },
        _ => 0,
    };

    private static int Count(List<Fighter> fighters, Func<Status, bool> which)
    {
        int count = 0;
        foreach (var fighter in fighters)
        {
            // Each status counts once per fighter, whatever its stacks; BloodMoon and those after
            // it are left out.
            for (var status = default(Status); status < Status.BloodMoon; status++)
            {
                if (fighter.Has(status) && which(status))
                {
                    count++;
                }
            }
        }
        return count;
    }

    /// <summary>What a status is worth to the side that gives it.</summary>
    public static double OfOne(Status status, int amount) => status switch
    {
        Status.Poison or Status.Leaf => 0.9 * amount * (amount + 1),
        Status.Bleed => amount * (amount + 1),
        Status.Burn => 3.6 * amount,
        Status.Vulnerable => 10 * amount,
        Status.Weak => 8 * amount,
        Status.Fragile or Status.HealBlock => 4 * amount,
        Status.Fear => 30 * amount,
        Status.Stunned => 30 * amount,
        Status.Sleep => 25 * amount,
        Status.Disarmed => 20 * amount,
        Status.Silence => 12 * amount,
        Status.Doubt => 16 * amount,
        Status.DeathMark => 18,
        Status.BubbleBomb => 10,
        Status.Hex or Status.Jinx => 5 * amount,
        Status.Taunt => 6 * amount,
        Status.Stealth => 12 * amount,
        Status.Rage => 12 * amount,
        Status.Fury => 36 * amount,
        Status.DamageBoost => 12 * amount,
        Status.ShieldBoost or Status.HealingBoost => 6 * amount,
        Status.DamageUp or Status.Bloodlust => 10 * amount,
        Status.EnergyBoost => 30 * amount,
        Status.Feather => 6 * amount,
        Status.Bubble => 9 * amount,
        Status.Thorn => 5 * amount,
        Status.Stalwart or Status.Barricade => 9 * amount,
        Status.Regeneration => 4 * amount,
        Status.Cleanser => 8 * amount,
        Status.Immortal => 20 * amount,
        Status.Lifesteal => 25 * amount,
        Status.Revival => 50 * amount,
        _ => amount,
    };
}
