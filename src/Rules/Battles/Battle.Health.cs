/*
 * Changes shield and health, and carries out what follows when health runs out. Damage enters
 * through Hurt, which spends the shield first, and losses past the shield through Lose or Remove;
 * these meet in TakeHealth, which decides between survival, revival and a fall. A fall lets the
 * fighter burst, then hands boons and cards to an heir, and the burst can hurt foes and so start
 * further falls inside the first. The story is opened before a change and closed after it, so
 * nested events stay within their cause.
 */
using System;
using System.Linq;

namespace Mobu.Rules;

/// <summary>Shield, healing, damage, and what happens when somebody falls.</summary>
public sealed partial class Battle
{
    private void GainShield(Fighter fighter, int shield)
    {
        story?.Open();
        // Percentages add up before one division that cuts the fraction: 10 shield with
        // ShieldBoost 2 and Fragile gives 10 * 125 / 100 = 12.
        fighter.Shield += shield * (100 + 25 * fighter[Status.ShieldBoost] + (fighter.Has(Status.ShieldUp) ? 15 : 0) - (fighter.Has(Status.Fragile) ? 25 : 0)
            + 20 * fighter[Status.ShieldAscent] - (fighter.Has(Status.ShieldDown) ? 15 : 0)) / 100;
        fighter[Status.ShieldBoost] = 0;
        story?.CloseShield(fighter);
    }

    /// <summary>
    /// The healer's statuses scale the amount, while the target's only decide in Heal whether it
    /// arrives. The boost is spent even if Heal turns it down.
    /// </summary>
    private void HealBy(Fighter healer, Fighter target, int healing)
    {
        Heal(target, healing * (100 + 25 * healer[Status.HealingBoost] + (healer.Has(Status.HealingUp) ? 15 : 0) - (healer.Has(Status.HealingDown) ? 25 : 0)) / 100);
        healer[Status.HealingBoost] = 0;
    }

    private void Heal(Fighter fighter, int healing)
    {
        if (healing <= 0 || fighter.Health == fighter.MaxHealth || !fighter.Stands || fighter.Has(Status.HealBlock))
        {
            return;
        }
        story?.Open();
        int before = fighter.Health;
        fighter.Health = Math.Min(fighter.MaxHealth, fighter.Health + healing);
        // Tells what was really gained: 5 healing at 47 of 50 counts as 3.
        story?.CloseHealing(fighter, fighter.Health - before);
    }

    /// <summary>Damage: the shield takes it first.</summary>
    /// <returns>What shield and health took together.</returns>
    private int Hurt(Fighter fighter, int damage, bool ignoresShield = false, Fighter? source = null, bool isStrike = false)
    {
        story?.Open();
        int held = ignoresShield ? 0 : Math.Min(fighter.Shield, damage);
        fighter.Shield -= held;
        // Only a shield that this blow emptied breaks, not one that was already 0.
        if (held > 0 && fighter.Shield == 0)
        {
            ShieldBroke(fighter);
        }
        // Overkill is cut off: 12 damage on 5 shield and 4 health holds 5, takes 4 and returns 9.
        // An Immortal fighter would lose 3 and keep 1.
        int taken = Math.Min(damage - held, fighter.Health - (fighter.Has(Status.Immortal) ? 1 : 0));
        Sides[fighter.Side].CountHit(held + taken);
        TakeHealth(fighter, taken);
        Judge();
        story?.CloseDamage(fighter, source, isStrike, held, taken);
        return held + taken;
    }

    /// <summary>Health that is lost past any shield.</summary>
    /// <param name="cause">The status that takes it.</param>
    /// <param name="bearer">Who has that status, if it is somebody else.</param>
    private void Lose(Fighter fighter, int health, Status? cause = null, Fighter? bearer = null)
    {
        if (health <= 0 || !fighter.Stands)
        {
            return;
        }
        Remove(fighter, health, cause, bearer);
        Judge();
    }

    /// <summary>
    /// Doesn't judge by itself, so RaiseMoon can strike both sides before a winner is sought, and
    /// Summon can replace a side's last fighter.
    /// </summary>
    private void Remove(Fighter fighter, int health, Status? cause, Fighter? bearer = null)
    {
        if (health <= 0 || !fighter.Stands)
        {
            return;
        }
        story?.Open();
        int before = fighter.Health;
        TakeHealth(fighter, health);
        // Revival can leave more health than before, so the loss isn't measured as a difference: 8
        // lost at 5 health is told as 5.
        story?.CloseLoss(fighter, Math.Min(health, before), cause, bearer ?? fighter);
    }

    private void TakeHealth(Fighter fighter, int health)
    {
        if (health <= 0 || !fighter.Stands)
        {
            return;
        }
        int revivals = fighter[Status.Revival];
        // Immortal leaves at least 1, so such a fighter never gets to the revival below and spends
        // none.
        int left = Math.Max(fighter.Has(Status.Immortal) ? 1 : 0, fighter.Health - health);
        if (left > 0)
        {
            fighter.Health = left;
            return;
        }
        // Set ahead of the revival check, so a revived fighter counts as fallen too, and loses its
        // shield.
        fighter.HasFallen = isPlaying;
        fighter.Shield = 0;
        if (revivals > 0)
        {
            fighter.ClearGains();
            fighter[Status.Revival] = revivals - 1;
            // A third, rounded down but at least 1: 50 gives 16, 2 gives 1.
            fighter.Health = Math.Max(1, fighter.MaxHealth / 3);
            return;
        }
        fighter.Clear(_ => true);
        fighter.Health = 0;
        story?.Then();
        Burst(fighter);
        PassOnBoons(fighter);
        // Only now, since PassOnBoons looks up the boons in these rules.
        fighter.Rules = [];
        Bequeath(fighter);
    }

    /// <summary>What the team's boons gave to the one that carried them, the next friend has from now on.</summary>
    private void PassOnBoons(Fighter fallen)
    {
        var side = sides[fallen.Side];
        foreach (var boon in side.Boons.Where(fallen.Rules.Contains))
        {
            if (HeirOf(fallen) is not { } heir)
            {
                return;
            }
            heir.Rules = [.. heir.Rules, boon];
            foreach (var effect in boon.Effects.Where(effect => effect.Who == Who.Self))
            {
                // Other effects need no status here: the heir has them through the rule itself.
                Give(heir, effect.Status, effect.Amount, isLasting: true);
            }
        }
    }

    private void ShieldBroke(Fighter fighter)
    {
        if (fighter.Has(Status.ShieldBrokenDamageBoost))
        {
            Give(fighter, Status.DamageBoost, 1);
        }
        if (fighter.Has(Status.ShieldBrokenAddGoo))
        {
            AddGoo(sides[1 - fighter.Side]);
        }
    }

    /// <summary>What some leave behind when they fall.</summary>
    private void Burst(Fighter fighter)
    {
        if (fighter.Mind is { } mind && fighter.Has(Status.Regrow))
        {
            mind.WillRegrow = true;
        }
        bool addsGoo = fighter.Has(Status.ExplodeAndShuffleGoo);
        bool putsToSleep = fighter.Has(Status.ExplodeAndApplySleep);
        bool hurts = fighter.Has(Status.ExplodeAndDealDmg);
        // Goes by the enum's order, from Aimed to the end. What the burst needs must be read
        // before this.
        for (var status = Status.Aimed; (int)status < Statuses.Count; status++)
        {
            fighter[status] = 0;
        }
        if (addsGoo)
        {
            AddGoo(sides[1 - fighter.Side]);
        }
        // Living makes a new list, so foes that fall during the loop don't disturb it.
        foreach (var foe in putsToSleep || hurts ? Living(1 - fighter.Side) : [])
        {
            if (putsToSleep)
            {
                PutToSleep(foe);
            }
            if (hurts)
            {
                Hurt(foe, 15, source: fighter);
            }
        }
    }

    /// <summary>Until its turn ends, be it this one.</summary>
    private void PutToSleep(Fighter fighter)
    {
        story?.Open();
        bool isWardedOff = fighter.Has(Status.Cleanser);
        if (isWardedOff)
        {
            fighter[Status.Cleanser]--;
        }
        else
        {
            fighter.Gain(Status.Sleep, 1, isOwnTurn: false, isLasting: false);
        }
        story?.CloseStatus(fighter, Status.Sleep, isWardedOff);
    }

    private void AddGoo(Side side)
    {
        // A card needs an owner, so a side with nobody living gets none.
        if (IsOfChimeras(side) || Living(side.Index) is not { Count: > 0 } owners)
        {
            return;
        }
        // The + 1 allows the place after the last card, which is the top that DrawCard takes from.
        AddCard(side, NewCard(tables.ToolOf(Status.ShieldBrokenAddGoo), owners[0].Index), Pile.Draw, chance.Next(side.Piles[Pile.Draw].Count + 1));
    }
}
