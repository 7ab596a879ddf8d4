/*
 * Turns finished stretches of the battle into nested action records, told separately to the
 * viewers because some may not know a card or status. A caller opens a chapter, lets the battle
 * run, then calls the Close method that fits; its function builds the record from one viewer's
 * view, where view[0], view[1] and so on are the chapter's sections in order. Inner chapters have
 * to be closed before outer ones, as a closed record becomes content of the chapter around it.
 * Card and status numbers come from the maps that the state-writing half of the class keeps, so
 * state changes such as Show or ShowPlayed belong before the Close call that relies on them.
 */
using System.Collections.Generic;
using System.Linq;
using Mobu.Rules.Model;
using Plenk.Builtins;
using Plenk.Collections;
using Told = Mobu.Rules.Model.Action;

namespace Mobu.Rules;

/// <summary>The forms in which things are told.</summary>
internal sealed partial class Story
{
    /// <summary>
    /// The same index addresses State.Fighters, so told actions and state changes mean the same
    /// fighter.
    /// </summary>
    private static uint IndexOf(Fighter fighter) => (uint)fighter.Index;

    /// <summary>Chimeras act without cards.</summary>
    private Option<uint> CardOf(View view, Card card) => card.Id == 0 ? new Option<uint>() : IdFor(view, card);

    /// <summary>
    /// Viewers of the card's own side read its real number; others read the number of its back
    /// while backs has an entry. If card 12 was played face down with back 40, its owner reads 12
    /// and the other player 40, until Show drops the entry and both read 12. Without an entry the
    /// real number goes out even for a hidden card, so callers must decide beforehand whether a
    /// card may be named at all.
    /// </summary>
    private uint IdFor(View view, Card card) => view.Sees(SideOf(card)) ? card.Id : backs.GetValueOrDefault(card.Id, card.Id);

    /// <summary>
    /// Gives no number when the status was never entered in the state, or when it stands in the
    /// secret list of a player whose side this viewer can't see.
    /// </summary>
    private Option<uint> IdFor(View view, Fighter bearer, Status status) =>
        statusPlaces.TryGetValue((bearer.Index, status), out var place) && (place.Owner is not { } owner || view.Sees(battle.Sides[owner])) ? place.Id : new Option<uint>();

    // Turns.

    public void CloseTurnStart(Side side) => Close(view => new Told.StartTurn { TurnPlayerIndex = (uint)side.Index, TurnStart = view[0] });

    /// <summary>
    /// The active player is read while the record is built, so the battle must already have passed
    /// the turn on for this to name the next one.
    /// </summary>
    public void CloseTurnEnd() => Close(view => new Told.EndTurn
    {
        NextTurnPlayerIndex = (uint)battle.Active, BeforeEndTurn = view[0], TheEndTurn = view[1], AfterEndTurn = view[2],
    });

    public void CloseMoon() => Close(view => new Told.BloodMoonCurse { Curse = view[0] });

    /// <summary>
    /// The other side learns that a tribute took place but gets an empty list instead of the card
    /// numbers.
    /// </summary>
    public void CloseTribute(Side side, List<Card> cards) => Close(view => new Told.LunarTribute
    {
        PlayerIndex = (uint)side.Index,
        CardIds = new(default, view.Sees(side) ? cards.Select(card => card.Id) : []),
        TheLunarTribute = view[0],
    });

    /// <param name="change">Exactly what was won or lost: clients count with it.</param>
    public void CloseEnergy(Side side, int change)
    {
        uint player = (uint)side.Index;
        // Zero falls into the loss branch and is told as a loss of 0.
        if (change > 0)
        {
            Close(view => new Told.EnergyGain { PlayerIndex = player, Gain = view[0], EnergyAmount = (byte)change });
        }
        else
        {
            // The sign is turned around because the record carries a plain amount: a change of -3
            // becomes a loss of 3.
            Close(view => new Told.EnergyLoss { PlayerIndex = player, Loss = view[0], EnergyAmount = (byte)-change });
        }
    }

    // Cards.

    public void CloseFailedDraw(Side side, bool isHandFull) => Close(view => new Told.CardDraw
    {
        PlayerIndex = (uint)side.Index, FullCardsInHand = isHandFull, NoCardsLeft = !isHandFull, Reshuffle = view[0],
    });

    /// <summary>
    /// Needs four sections in this order: reshuffle, before, draw, after. The other side gets them
    /// too, only without the card's number.
    /// </summary>
    public void CloseDraw(Side side, Card card) => Close(view => new Told.CardDraw
    {
        PlayerIndex = (uint)side.Index,
        Reshuffle = view[0],
        BeforeDraw = view[1],
        Draw = view[2],
        CardId = view.Sees(side) ? card.Id : new Option<uint>(),
        AfterDraw = view[3],
    });

    /// <summary>
    /// Tells just how many cards went back, to both sides alike, so nobody learns numbers from it.
    /// </summary>
    public void CloseReshuffle(Side side, int count) => Close(view => new Told.PileMove
    {
        SourcePile = PileOf(side, Pile.Discard), TargetPile = PileOf(side, Pile.Draw), NumCards = (uint)count, Move = view[0],
    });

    /// <summary>
    /// A move is named to those who see the side, to everybody if the target pile is open, and to
    /// everybody if the card has a back, which IdFor then puts in place of the real number.
    /// Otherwise, as when a card goes from hand to draw pile, the other side gets the bare changes
    /// in a neutral wrapper, so that its state keeps up without hearing of the card.
    /// </summary>
    public void CloseMove(Side side, Card card, Pile from, Pile to) => Close(view =>
        view.Sees(side) || IsOpen(to) || backs.ContainsKey(card.Id)
            ? new Told.CardMove { SourcePile = PileOf(side, from), TargetPile = PileOf(side, to), CardId = IdFor(view, card), Move = view[0] }
            : new Told.CommonChange { Change = view[0] });

    /// <summary>
    /// The real number may go to both sides because the discard pile is open: PileChanged makes a
    /// card known to both when it arrives there.
    /// </summary>
    public void CloseDiscard(Side side, Card card) => Close(view => new Told.CardDiscard
    {
        DiscarderIndex = (uint)side.Index, OwnerIndex = (uint)side.Index, CardId = card.Id, Discard = view[0],
    });

    public void CloseBanish(Side side, Card card) => Close(view => new Told.CardBanish
    {
        BanisherIndex = (uint)side.Index, OwnerIndex = (uint)side.Index, CardId = card.Id, Banish = view[0],
    });

    /// <summary>
    /// Unlike in CloseMove, an open pile makes no difference here: the other side gets only the
    /// wrapped changes.
    /// </summary>
    public void CloseAddition(Side side, Card card, Pile pile) => Close(view => view.Sees(side)
        ? new Told.CardAddition { PlayerIndex = (uint)side.Index, TheCardAddition = view[0], CardId = card.Id, Pile = PileOf(side, pile) }
        : new Told.CommonChange { Change = view[0] });

    /// <summary>A fallen fighter's card has become a last card, at the same place.</summary>
    public void CloseInheritance(Side side, Card old, Card last, Pile pile) => Close(view => !view.Sees(side) && !IsOpen(pile) ? null
        : new Told.DeadFighterCardTransform { FromCardId = old.Id, Transform = pile == Pile.Hand ? Swap(side, old, last, view[0]) : view[0], ToCardId = last.Id });

    /// <summary>In a hand the old card goes and the new one comes.</summary>
    private static Vector<Told> Swap(Side side, Card old, Card card, Vector<Told> changes) =>
    [
        new Told.CardMove { SourcePile = PileOf(side, Pile.Hand), TargetPile = PileOf(side, Pile.Powers), CardId = old.Id, Move = changes },
        new Told.CardAddition { PlayerIndex = (uint)side.Index, CardId = card.Id, Pile = PileOf(side, Pile.Hand) },
    ];

    /// <summary>
    /// ShowPlayed has to come first for an ambush, since it enters the back that IdFor looks up;
    /// without it the other player would be given the real number. A card without a target yields
    /// an empty list of selected fighters.
    /// </summary>
    public void CloseCardPlay(Side side, Card card, Fighter? target) => Close(view => new Told.CardPlay
    {
        PlayerIndex = (uint)side.Index,
        CardId = IdFor(view, card),
        BeforeCardPlay = view[0],
        EnergyLoss = view[1],
        AbilityUse = view[2],
        CardMove = view[3],
        SelectedFighterIndices = target == null ? new() : [IndexOf(target)],
    });

    /// <summary>What a card does. Attacks speak for themselves, skills and powers are cast at somebody.</summary>
    public void CloseCast(Card card, Fighter caster, Fighter? target)
    {
        if (card.Ability.Type == CardType.Attack)
        {
            // CloseAttack or CloseMiss already names card and attacker, so the chapter's actions
            // move outwards without another wrapper.
            Merge();
        }
        else if (card.Ability.Type == CardType.Power)
        {
            // A power without a target counts as cast at the caster, as does a skill below.
            Close(view => new Told.PowerCast
            {
                PowerCasterIndex = IndexOf(caster),
                CardId = CardOf(view, card),
                PowerCasts = [new SinglePowerCast { TargetIndex = IndexOf(target ?? caster), PowerCast = view[0] }],
            });
        }
        else
        {
            // Takes whatever type is neither attack nor power.
            Close(view => new Told.SkillCast
            {
                SkillCasterIndex = IndexOf(caster),
                CardId = CardOf(view, card),
                SkillCasts = [new SingleSkillCast { TargetIndex = IndexOf(target ?? caster), SkillCast = view[0] }],
            });
        }
    }

    /// <summary>
    /// Names the card by its own number to both sides, not by its back; Show is what makes that
    /// number known to the other player.
    /// </summary>
    public void CloseReveal(Side side, Card card) => Close(view => new Told.StatusReveal
    {
        PlayerIndex = (uint)side.Index, CardId = card.Id, Reveal = view[0],
    });

    /// <summary>The secrets of a side lie open from now on.</summary>
    public void RevealSecrets(Side side)
    {
        var secrets = side.Piles[Pile.Secrets];
        // Leaves before Open, so that no chapter stays open and no empty revelation is told.
        if (secrets.Count == 0)
        {
            return;
        }
        Open();
        foreach (var card in secrets)
        {
            // Has to happen inside the chapter and before it closes: Show drops the backs and
            // gives the other player the real cards, whose numbers the revelation then lists for
            // everybody.
            Show(card);
        }
        Close(view => new Told.CardRevelation
        {
            BeforeCardRevelation = view[0], Cards = new(default, secrets.Select(card => card.Id)), Pile = PileOf(side, Pile.Secrets),
        });
    }

    // Attacks.

    public void CloseMiss(Card card, Fighter attacker, List<Fighter> targets) => Close(view => new Told.Attack
    {
        AttackerIndex = IndexOf(attacker),
        CardId = CardOf(view, card),
        BeforeAllAttacks = view[0],
        Attacks = new(default, targets.Select(target => new SingleAttack
        {
            TargetIndex = IndexOf(target), Hits = [new Hit { TargetIndex = IndexOf(target), Misses = true }],
        })),
    });

    /// <summary>
    /// The middle section must hold what CloseSingleAttack left there, one entry for a target, and
    /// is read as that type instead of as actions. What happens before and after all the attacks
    /// goes into the sections around it.
    /// </summary>
    public void CloseAttack(Card card, Fighter attacker) => Close(view => new Told.Attack
    {
        AttackerIndex = IndexOf(attacker),
        CardId = CardOf(view, card),
        BeforeAllAttacks = view[0],
        Attacks = view.Of<SingleAttack>(1),
        AfterAllAttacks = view[2],
    });

    /// <summary>
    /// Sits between CloseHit and CloseAttack: it collects the hits from its middle section and is
    /// itself collected by the attack.
    /// </summary>
    public void CloseSingleAttack(Fighter target, bool isBlocked = false) => CloseWith(view => new SingleAttack
    {
        TargetIndex = IndexOf(target), IsBlocked = isBlocked, BeforeAttack = view[0], Hits = view.Of<Hit>(1), AfterAttack = view[2],
    });

    /// <summary>
    /// The innermost level of an attack; the record made by CloseDamage belongs in the middle
    /// section.
    /// </summary>
    public void CloseHit(Fighter target) => CloseWith(view => new Hit
    {
        TargetIndex = IndexOf(target), BeforeHit = view[0], Damage = view[1], AfterHit = view[2],
    });

    /// <param name="held">What the shield took.</param>
    /// <param name="lost">What health took.</param>
    public void CloseDamage(Fighter target, Fighter? source, bool isStrike, int held, int lost) => Close(view => new Told.Damage
    {
        SourceFighterIndex = source == null ? new Option<uint>() : IndexOf(source),
        TargetFighterIndex = IndexOf(target),
        DamageType = new(default, isStrike ? DamageType.AttackTag : DamageType.NormalTag),
        TheDamage = view[0],
        OutputDamage = (uint)(held + lost),
        LostHp = (uint)lost,
        ShieldBlockedDamage = (uint)held,
        AfterDeathExecution = view[1],
    });

    // Fighters.

    public void CloseLoss(Fighter target, int health, Status? cause, Fighter bearer) => Close(view => new Told.HpRemoval
    {
        SourceStatusId = cause is { } status ? IdFor(view, bearer, status) : new(),
        TargetFighterIndex = IndexOf(target),
        TheHpRemoval = view[0],
        RemovedAmount = (uint)health,
        AfterDeathExecution = view[1],
    });

    public void CloseHealing(Fighter target, int health) => Close(view => new Told.Healing
    {
        TargetFighterIndex = IndexOf(target), TheHealing = view[0], HealingAmount = (uint)health,
    });

    /// <summary>
    /// Carries no amount; the new shield value reaches players through the change that
    /// ShieldChanged writes.
    /// </summary>
    public void CloseShield(Fighter target) => Close(view => new Told.ShieldGain { TargetFighterIndex = IndexOf(target), Gain = view[0] });

    /// <summary>
    /// When the status is warded off, the number told is that of the target's Cleanser, the status
    /// that stopped it, because the one that failed may have no place in the state.
    /// </summary>
    public void CloseStatus(Fighter target, Status status, bool isWardedOff) => Close(view => new Told.ApplyStatus
    {
        IsBlocked = isWardedOff,
        TheApplyStatus = view[0],
        StatusId = IdFor(view, target, isWardedOff ? Status.Cleanser : status),
    });

    public void ClosePurge(Fighter target) => Close(view => new Told.Cleanse { FighterIndex = IndexOf(target), CleanseAll = true, TheCleanse = view[0] });

    /// <summary>
    /// The index points at the entry that FighterCame appends to State.Fighters.
    /// </summary>
    public void CloseSummoning(Fighter fighter) => Close(view => new Told.Summoning
    {
        PlayerIndex = (uint)fighter.Side, BeforeSummoning = view[0], TheSummoning = view[1], FighterIndex = IndexOf(fighter),
    });

    /// <summary>Somebody has changed the battle from outside.</summary>
    public void CloseEdit() => Close(view => new Told.UpdateBattleState { Change = view[0] });

    // Chimeras.

    public void CloseIntents() => Close(view => view[0].Count == 0 ? null : new Told.UpdateChimeraIntents { Update = view[0] });

    public void CloseWave(int wave)
    {
        // Written before the chapter closes, so that the new wave number is among the changes the
        // record carries.
        changes.Set(State, BattleState.ChimeraWaveNumberField, (uint)wave);
        Close(view => new Told.ChangeChimeraWave { ChimeraWaveNumber = (uint)wave, Change = view[0] });
    }

    /// <summary>What was told belongs to the action around it.</summary>
    private void Merge()
    {
        // Pending changes are told while this chapter is still on top, so they move along with its
        // other actions.
        TellChanges();
        var chapter = chapters.Pop();
        foreach (var viewer in viewers)
        {
            // Only the first section is carried over, so a chapter meant for merging must not be
            // divided. Copying viewer by viewer keeps what one side may not see out of the other's
            // chapter.
            foreach (var action in chapter.For(viewer)[0])
            {
                chapters.Peek().Add(viewer, action);
            }
        }
    }

    /// <summary>
    /// Follows the same grouping as Shown and MapOf, so that told moves agree with the state: a
    /// card on the table still counts as in hand, a returned one as in the draw pile. A move from
    /// Table to Discard is thus told as hand to discard, and Secrets falls to the last case, the
    /// removal pile.
    /// </summary>
    private static CardPile PileOf(Side side, Pile pile) => new()
    {
        PlayerIndex = (uint)side.Index,
        PileType = pile switch
        {
            Pile.Draw or Pile.Returned => new(default, CardPileType.DrawTag),
            Pile.Hand or Pile.Table => new(default, CardPileType.HandTag),
            Pile.Discard => new(default, CardPileType.DiscardTag),
            Pile.Banished => new(default, CardPileType.BanishTag),
            Pile.Powers => new(default, CardPileType.TransformTag),
            _ => new(default, CardPileType.RemovalTag),
        },
    };
}
