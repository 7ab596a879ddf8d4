/*
 * Decides which cards may be played and carries out what they do. The public Play tests a move by
 * the same rules by which Moves lists them, and changes nothing until all have passed. The private
 * one then pays, lays the card on the table, calls Carry and puts the card away. Chimeras enter at
 * Carry, without energy or piles. Carry sends attacks to Attack and other effects to Do, which
 * opened secrets and beginning powers use too.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Rules;

/// <summary>What may be played, and what happens then.</summary>
public sealed partial class Battle
{
    /// <summary>
    /// True while Carry runs, for the moves of chimeras as well as for cards of the player.
    /// </summary>
    private bool isPlaying;

    /// <summary>
    /// Doubt adds 1 however many stacks there are. Chimeras pay nothing, so Act halves their
    /// numbers instead.
    /// </summary>
    public int Cost(Card card) => card.Ability.Energy + (fighters[card.Owner].Has(Status.Doubt) ? 1 : 0);

    /// <summary>Whether nothing but energy may keep the card from being played.</summary>
    public bool CanPlay(Card card)
    {
        var owner = fighters[card.Owner];
        // Act asks this for chimeras too, so a stunned or sleeping one loses its move. Disarmed
        // stops attacks, Silence stops skills and secrets, and neither stops powers. A card that
        // needs an aim also needs somebody to aim at.
        return owner.IsAlive && !card.Ability.Has(Traits.Unplayable)
            && !owner.Has(Status.Stunned) && !owner.Has(Status.Sleep) && !owner.Has(Status.Meditate)
            && !(owner.Has(Status.Disarmed) && card.Ability.Type == CardType.Attack)
            && !(owner.Has(Status.Silence) && card.Ability.Type is (CardType.Skill or CardType.Secret))
            && (card.Ability.Aim == Aim.None || Targets(card).Count > 0);
    }

    /// <summary>The fighters that a card may be aimed at; none for a card that needs no aim.</summary>
    public List<Fighter> Targets(Card card)
    {
        int side = fighters[card.Owner].Side;
        if (card.Ability.Aim == Aim.None)
        {
            return [];
        }
        if (card.Ability.Aim == Aim.Friend)
        {
            return Living(side);
        }
        // The list is thinned out in place below, so Living has to hand out one that nobody else
        // holds.
        var foes = Living(1 - side);
        // Stealth hides a fighter only while another foe is visible. If all are hidden, all can be
        // aimed at, or the list would end up empty.
        if (foes.Exists(foe => !foe.Has(Status.Stealth)))
        {
            foes.RemoveAll(foe => foe.Has(Status.Stealth));
        }
        // Taunt binds attacks only, and is judged after stealth: a hidden taunter draws nothing
        // while a foe without stealth is there.
        if (card.Ability.Type == CardType.Attack && foes.Exists(foe => foe.Has(Status.Taunt)))
        {
            foes.RemoveAll(foe => !foe.Has(Status.Taunt));
        }
        return foes;
    }

    /// <summary>Everything that the active side may play now.</summary>
    public List<Move> Moves()
    {
        var moves = new List<Move>();
        if (IsBetweenTurns || Winner != null)
        {
            return moves;
        }
        var side = sides[Active];
        foreach (var card in side.Piles[Pile.Hand])
        {
            // Energy is asked here because CanPlay leaves it out.
            if (Cost(card) > side.Energy || !CanPlay(card))
            {
                continue;
            }
            else if (card.Ability.Aim == Aim.None)
            {
                moves.Add(new(card.Id));
            }
            else
            {
                // Each target makes a move of its own, so one card with three possible targets
                // gives three.
                foreach (var target in Targets(card))
                {
                    moves.Add(new(card.Id, target.Index));
                }
            }
        }
        return moves;
    }

    /// <summary>
    /// The first rule that is broken names the refusal: a stunned fighter's card that also costs
    /// too much gives CannotPlay. The player is used as an index before any check, so it must be a
    /// valid side.
    /// </summary>
    public Refusal Play(int player, Move move)
    {
        var side = sides[player];
        if (player != Active || IsBetweenTurns || Winner != null)
        {
            return Refusal.NotYourTurn;
        }
        if (side.Piles.Find(Pile.Hand, move.Card) is not { } card)
        {
            return Refusal.NotInHand;
        }
        if (!CanPlay(card))
        {
            return Refusal.CannotPlay;
        }
        if (Cost(card) > side.Energy)
        {
            return Refusal.NotEnoughEnergy;
        }
        // A missing target equals no index and is refused here, so the Value read below exists.
        // For a card without aim, a given target is ignored.
        if (card.Ability.Aim != Aim.None && !Targets(card).Exists(fighter => fighter.Index == move.Target))
        {
            return Refusal.WrongTarget;
        }
        Play(side, card, card.Ability.Aim == Aim.None ? null : fighters[move.Target!.Value]);
        return Refusal.None;
    }

    private void Play(Side side, Card card, Fighter? target)
    {
        var me = fighters[card.Owner];
        story?.Open();
        story?.ShowPlayed(card);
        story?.Then();
        // The cost is read before the card does anything, so a doubt that it gives or takes away
        // doesn't change its own price.
        ChangeEnergy(side, -Cost(card));
        // The card lies on the table while it works, and PutAway expects to find it there.
        side.Piles.Move(card, Pile.Hand, Pile.Table);
        // A stumble picks among all the living on the target's side, past stealth and taunt, and
        // may hit the same one. Cards without a target don't use it up.
        if (target != null && me.Has(Status.Stumble))
        {
            me[Status.Stumble]--;
            target = chance.Pick(Living(target.Side));
        }
        story?.Then();
        Carry(card, me, target);
        story?.Then();
        PutAway(side, card, me);
        story?.CloseCardPlay(side, card, target);
        Judge();
        // Does nothing if there is a winner or side 1 still has somebody living, so it waits until
        // the card is done and judged.
        BringNextWave();
        Publish();
    }

    /// <summary>What a card does, whoever plays it. All conditions are judged before anything happens.</summary>
    private void Carry(Card card, Fighter me, Fighter? target)
    {
        var ability = card.Ability;
        var side = sides[me.Side];
        isPlaying = true;
        // Judged early, so a card that asks for a shield and also gives one can't fulfil its own
        // condition.
        Span<bool> holds = stackalloc bool[ability.Effects.Length];
        for (int i = 0; i < holds.Length; i++)
        {
            holds[i] = ability.Effects[i].Moment == Moment.Play && Holds(ability.Effects[i], card, me, target);
        }
        // For attacks this stays 0, because Aimed works out the bonus for each foe by itself.
        // Otherwise it goes to the defense, or to the healing if there is no defense: defense 8,
        // healing 5 and more 3 give 11 and 5.
        int more = ability.Attack > 0 ? 0 : More(card, me, target);
        var targets = ability.Attack > 0 ? Aimed(card, me, target) : null;
        // An attack on all foes has no target here, so conditions that ask about a target can't
        // shape its manner.
        var manner = ability.Attack > 0 ? MannerOf(card, me, target) : default;

        story?.Open();
        if (ability.Defense > 0)
        {
            GainShield(me, ability.Defense + more);
        }
        var blow = default(Blow);
        if (targets != null)
        {
            blow = Attack(card, me, targets, manner);
            // The second round keeps targets and manner, but boosts that AfterAttack used up are
            // gone. A fallen single target calls it off; without a single target it goes on and
            // skips the fallen.
            if (manner.IsRepeated && me.Stands && target is not { Stands: false })
            {
                var second = Attack(card, me, targets, manner);
                blow = new(blow.HasMissed || second.HasMissed, blow.HasKilled || second.HasKilled);
            }
        }
        if (ability.Healing > 0)
        {
            HealBy(me, ability.Aim == Aim.Friend ? target! : me, ability.Healing + (ability.Defense > 0 ? 0 : more));
        }

        for (int i = 0; i < holds.Length && Winner == null; i++)
        {
            var effect = ability.Effects[i];
            // Whether somebody was killed is known only now, so Holds says false to Kill and it is
            // made up for here.
            bool isTrue = holds[i] || (effect.Condition == Condition.Kill && blow.HasKilled);
            // Effects that shape numbers have had their say already. After a miss, those on the
            // target are dropped, but those on oneself or on all foes still happen.
            if (isTrue && !effect.ShapesNumbers && !(blow.HasMissed && effect.Who == Who.Target))
            {
                Do(effect, me, target, isLasting: ability.Type == CardType.Power);
            }
        }
        if (ability.Type == CardType.Skill && Winner == null)
        {
            // Hex is read after the effects, so a skill that cleanses it first escapes the price
            // of 3 for each stack.
            Lose(me, 3 * me[Status.Hex], Status.Hex);
        }
        story?.CloseCast(card, me, target);
        if (me.Side == 0)
        {
            SolveRiddle(ability);
        }

        // Counted last, so that the card isn't taken for one played before it: First asks for 0 on
        // the whole side, Combo for more than 0 by this fighter.
        me.CardsPlayed++;
        side.CardsPlayed++;
        side.AllCardsPlayed++;
        story?.CardsCounted(side);
        isPlaying = false;
        foreach (var fighter in fighters)
        {
            // The mark lasts for one card and is wiped from both sides.
            fighter.HasFallen = false;
        }
    }

    /// <summary>Where a card goes when it is done.</summary>
    private void PutAway(Side side, Card card, Fighter owner)
    {
        var ability = card.Ability;
        bool staysOut = ability.Has(Traits.Banish | Traits.Exile);
        // The order matters. A living owner's power or secret stays in play even if it banishes,
        // and OpenSecrets applies that trait once the secret opens. With a fallen owner, both go
        // straight to the banished or discarded cards.
        if (owner.IsAlive && ability.Type == CardType.Power)
        {
            MoveCard(side, card, Pile.Table, Pile.Powers);
        }
        else if (owner.IsAlive && ability.IsAmbush)
        {
            MoveCard(side, card, Pile.Table, Pile.Secrets);
        }
        else if (staysOut)
        {
            MoveCard(side, card, Pile.Table, Pile.Banished);
        }
        else
        {
            MoveCard(side, card, Pile.Table, Pile.Discard);
            // Wear comes after the effects, so this play still had the full numbers. A fading 10
            // becomes 8, then 6. Powers, secrets and banished cards don't pass here and keep
            // theirs.
            side.Piles.Change(Worn(card) with { IsKept = false, Played = Turn }, Pile.Discard);
            if (!owner.IsAlive)
            {
                // Looked up again by its id, since the variable still holds the card as it was
                // before the wear.
                Inherit(side, side.Piles.Find(Pile.Discard, card.Id)!, Pile.Discard);
            }
        }
    }

    /// <summary>Cards that fade or degrade get weaker each time.</summary>
    private Card Worn(Card card) => card.Ability switch
    {
        var ability when ability.Has(Traits.Degrade) && ability.Stage > 0 => card with { Ability = tables.Ability(ability.Id, ability.Stage - 1) },
        var ability when ability.Has(Traits.Fade) => card with
        {
            Ability = ability with
            {
                Attack = ability.Attack * 80 / 100,
                Defense = ability.Defense * 80 / 100,
                Healing = ability.Healing * 80 / 100,
            },
        },
        _ => card,
    };

    /// <summary>
    /// Without a target, Low, Shield and Has are false. So is Kill, which only Carry can answer
    /// after the attack.
    /// </summary>
    private bool Holds(Effect effect, Card card, Fighter me, Fighter? target) => effect.Condition switch
    {
        Condition.None => true,
        Condition.First => sides[me.Side].CardsPlayed == 0,
        Condition.Combo => me.CardsPlayed > 0,
        Condition.Keep => card.IsKept,
        Condition.Hit => me.WasHit,
        Condition.NoHit => !me.WasHit,
        Condition.Hurt => me.IsHurt,
        Condition.Shielded => me.Shield > 0,
        Condition.Me => me.Has(effect.Asked),
        Condition.Low => target is { IsHurt: true },
        Condition.Shield => target is { Shield: > 0 },
        Condition.Has => target != null && target.Has(effect.Asked),
        _ => false,
    };

    /// <summary>What "more" adds to the card's number.</summary>
    public int More(Card card, Fighter me, Fighter? target)
    {
        // Bonuses add up. Without a target, only those count whose condition doesn't ask for one.
        int more = 0;
        foreach (var effect in card.Ability.Effects)
        {
            if (effect.Verb == Verb.More && Holds(effect, card, me, target))
            {
                more += effect.Amount;
            }
        }
        return more;
    }

    /// <param name="attacker">Who opened the secret that this is an effect of.</param>
    /// <param name="isLasting">Timed statuses get no end.</param>
    private void Do(Effect effect, Fighter me, Fighter? target = null, Fighter? attacker = null, bool isLasting = false)
    {
        var side = sides[me.Side];
        // Verbs that MannerOf and More read, such as Hits or Drain, match no case and do nothing
        // here.
        switch (effect.Verb)
        {
            case Verb.Draw:
                DrawCards(side, effect.Amount);
                break;
            case Verb.Energy:
                ChangeEnergy(side, effect.Amount);
                break;
            case Verb.Discard:
                for (int i = 0; i < effect.Amount; i++)
                {
                    TakeFromHand(sides[1 - me.Side]);
                }
                break;
            case Verb.Lose:
                // A price never takes the last point.
                Lose(me, Math.Min(effect.Amount, me.Health - 1));
                break;
            case Verb.Reveal:
                story?.RevealSecrets(sides[1 - me.Side]);
                break;
            case Verb.Give or Verb.Cleanse or Verb.Dispel:
                foreach (var fighter in Find(effect.Who, me, target, attacker))
                {
                    // The card's own attack may have felled the target before its effects come.
                    if (!fighter.Stands)
                    {
                        continue;
                    }
                    else if (effect.Verb == Verb.Give)
                    {
                        Give(fighter, effect.Status, effect.Amount, isLasting);
                    }
                    else
                    {
                        Purge(fighter, effect.Verb == Verb.Cleanse);
                    }
                }
                break;
        }
    }

    /// <summary>
    /// Target without a target means all living foes. Attacker finds nobody outside an opened
    /// secret. Weakest may be the fighter itself, and the first in the list wins a tie.
    /// </summary>
    private List<Fighter> Find(Who who, Fighter me, Fighter? target, Fighter? attacker) => who switch
    {
        Who.Self => [me],
        Who.Target => target == null ? Living(1 - me.Side) : [target],
        Who.Attacker when attacker != null => [attacker],
        Who.Friends => Living(me.Side),
        Who.Foes => Living(1 - me.Side),
        Who.Weakest => Living(me.Side) is { Count: > 0 } friends ? [friends.MinBy(friend => friend.Health)!] : [],
        _ => [],
    };

    private void Give(Fighter fighter, Status status, int amount, bool isLasting = false)
    {
        story?.Open();
        bool isWardedOff = status.IsAilment() && fighter.Has(Status.Cleanser);
        // One Cleanser wards off the whole amount, so three stacks of an ailment cost one.
        if (isWardedOff)
        {
            fighter[Status.Cleanser]--;
        }
        else
        {
            // A fuse burns down, even where it is a rule of its own.
            fighter.Gain(status, amount, fighter.Side == Active, (isLasting && status != Status.SelfDestruction) || status == Status.Barricade);
        }
        story?.CloseStatus(fighter, status, isWardedOff);
    }

    private void Purge(Fighter fighter, bool isCleansing)
    {
        story?.Open();
        // Cleansing takes the ailments, dispelling the good statuses. Neither asks about Cleanser.
        fighter.Clear(isCleansing ? Statuses.IsAilment : Statuses.IsGood);
        story?.ClosePurge(fighter);
    }
}
