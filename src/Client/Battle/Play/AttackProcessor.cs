/*
 * Plays an attack with its walk, its blows and the actions around them. Play stores the card, its
 * master or the foe's own skill, and then takes one of three courses: PlayArea for one blow on
 * all, PlayMany for a quick row of blows, or PlayOne for each target in turn. In each of them
 * Strike starts the effect and Land holds a hit back until its blow has landed. The stored fields
 * belong to the current attack, so one attack has to end before the next begins.
 */
#nullable enable
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using Engine;
using Mobu.Vfx;
using Tovren.State;

namespace Mobu;

/// <summary>
/// An attack on one or more fighters. Usually each is struck in turn; an attack on all is one blow that hits them together,
/// and one of many blows strikes without going back in between.
/// </summary>
public sealed class AttackProcessor : StateProcessor<BattleAction.Attack>
{
    /// <summary>How far before all of them an attacker stops.</summary>
    private const float AreaDistance = 2.4f;
    /// <summary>
    /// Limits for the waits on the clock: this one for the walk, the next for a blow and for the
    /// end of the effect.
    /// </summary>
    private const double LongestWay = 3;
    private const double LongestBlow = 8;

    private CardState? card;
    private CardInfo? master;

    /// <summary>Of a foe that has no cards.</summary>
    private SkillVfxInfo? ownBlow;

    private static Env.BattleSpeed Speed => HttpConstants.Current.battleSpeed;

    private FighterFigure? Attacker => FigureOf(state.AttackerIndex);

    /// <summary>
    /// The card's master decides, and the foe's own skill only without one. If both are missing,
    /// null isn't Melee and the attacker stays where it is.
    /// </summary>
    private bool IsMelee => (master?.attackType ?? ownBlow?.attackType) == AttackType.Melee;

    public override async Task Play(BattleAction.Attack attack)
    {
        card = attack.CardId.IsSome ? battleState.GetCard(attack.CardId.ValueOrDefault) : null;
        master = controller.cards.GetOrCreate(card)?.master;
        ownBlow = master == null ? SkillVfxManager.GetSkill(battleState.Fighters[(int)attack.AttackerIndex].Info) : null;
        // The order protects what follows: IsSlow and HasTag use the master and the card without a
        // null check, so they may run only once a master is known.
        var inTurn = attack.Attacks.Count == 0 || master == null || IsSlow();
        // An attack on all is tested first, so a card with both tags strikes once. The quick row
        // needs several targets with at most one hit each, because it has just one blow for each
        // target.
        if (!inTurn && HasTag<AbilityTag.AoeAttack>())
        {
            await PlayArea();
        }
        else if (!inTurn && HasTag<AbilityTag.Multihit>() && attack.Attacks.Count > 1 && attack.Attacks.All(single => single.Hits.Count <= 1))
        {
            await PlayMany();
        }
        else
        {
            await PlayLists(attack.BeforeAllAttacks);
            foreach (var single in attack.Attacks)
            {
                await PlayOne(single);
            }
            await PlayLists(attack.AfterAllAttacks);
        }
    }

    private bool HasTag<T>() => card!.Info.Tags.Any(tag => tag.Variant is T);

    /// <summary>So much happens between the blows that each needs the eye for itself.</summary>
    private bool IsSlow()
    {
        // If sequencyActionCards has entries, they alone decide, by the start of the ability's id.
        // Otherwise the child actions with a listed type name are counted: with a minimum of 3,
        // two are still quick and three are slow.
        var rules = HttpConstants.Current.gameLogic;
        return rules.sequencyActionCards.Count > 0
            ? rules.sequencyActionCards.Exists(start => master!.abilityId.StartsWith(start, StringComparison.Ordinal))
            : state.GetChildrenActions().Count(node => rules.sequencySlowActions.Contains(node.GetType().Name)) >= rules.sequencySlowActionsMin;
    }

    private async Task PlayOne(SingleAttack single)
    {
        TellAttack(state, single);
        // The walk starts here but is awaited only after the BeforeAttack actions, so the two
        // overlap.
        var way = GoTo(FigureOf(single.TargetIndex)?.Transform.Position, Speed.meleeDistance);
        await PlayLists(single.BeforeAttack);
        await Arrive(way);
        TellEvasion(single);
        var blows = Strike(single.Hits.Select(hit => hit.TargetIndex), single.Hits.Count);
        for (var i = 0; i < single.Hits.Count; i++)
        {
            // Blow and hit share their index, so the damage of the second hit waits for the second
            // blow.
            await Land(blows, i);
            await PlayHit(single.Hits[i]);
        }
        // Without this wait the attacker would turn back while its effect is still playing.
        await clock.Until(() => blows.IsOver, LongestBlow, "the end of an attack");
        GoHome();
        await PlayLists(single.AfterAttack);
    }

    /// <summary>One blow for all: when it lands, everyone feels it.</summary>
    private async Task PlayArea()
    {
        // Targets without a figure drop out. If none is left, there is no place to go to and the
        // attacker stays.
        var targets = state.Attacks.Select(single => FigureOf(single.TargetIndex)).OfType<FighterFigure>().Select(figure => figure.Transform.Position).ToList();
        // The stop lies towards the middle of the field: with a distance of 2.4, a target position
        // at X = 5 gives 2.6 and one at -5 gives -2.6.
        var way = GoTo(targets.Count == 0 ? null : Vfx.SkillEffect.GetTargetPosition(true, targets), AreaDistance);
        await PlayLists(state.BeforeAllAttacks);
        await Arrive(way);
        // One blow however many targets there are, so only index 0 is awaited and the hits of all
        // follow from it.
        var blow = Strike(state.Attacks.Select(single => single.TargetIndex), 1);
        await Land(blow, 0);
        foreach (var single in state.Attacks)
        {
            await PlaySilently(single);
        }
        await clock.Until(() => blow.IsOver, LongestBlow, "the end of an attack");
        GoHome();
        await PlayLists(state.AfterAllAttacks);
    }

    /// <summary>A blow for each, close after one another.</summary>
    private async Task PlayMany()
    {
        await PlayLists(state.BeforeAllAttacks);
        // Blow i belongs to target i. This course sends the attacker nowhere, so it needs no way
        // home either.
        var blows = Strike(state.Attacks.Select(single => single.TargetIndex), state.Attacks.Count);
        for (var i = 0; i < state.Attacks.Count; i++)
        {
            await Land(blows, i);
            await PlaySilently(state.Attacks[i]);
        }
        await clock.Until(() => blows.IsOver, LongestBlow, "the end of an attack");
        await PlayLists(state.AfterAllAttacks);
    }

    /// <summary>Its blow is seen already.</summary>
    private async Task PlaySilently(SingleAttack single)
    {
        // The same steps as in PlayOne but without walk or strike, which the caller has already
        // seen to.
        TellAttack(state, single);
        await PlayLists(single.BeforeAttack);
        TellEvasion(single);
        foreach (var hit in single.Hits)
        {
            await PlayHit(hit);
        }
        await PlayLists(single.AfterAttack);
    }

    private Task PlayHit(Hit hit) => PlayLists(hit.BeforeHit, hit.Damage, hit.AfterHit);

    private static void TellEvasion(SingleAttack single)
    {
        if (single.IsBlocked)
        {
            BattleSounds.PlaySign("evade");
        }
    }

    /// <summary>Only who strikes with its body goes there.</summary>
    private Tween? GoTo(Vector3? target, float distance) => IsMelee && target is { } place
        // From the middle of the field outwards.
        ? Attacker?.MoveToTarget(place with { X = place.X + (place.X > 0 ? -distance : distance), Y = place.Y - .01f })
        : null;

    /// <summary>
    /// No tween counts as arrived, so an attacker that strikes from afar doesn't wait here.
    /// </summary>
    private Task Arrive(Tween? way) => clock.Until(() => way is not { IsActive: true }, LongestWay, "an attacker on its way");

    private void GoHome()
    {
        if (IsMelee)
        {
            Attacker?.MoveBackToSlot();
        }
    }

    /// <summary>
    /// Index 0 waits until one blow has landed, index 1 until two have. The end of the effect also
    /// lets the hit through, so an effect with fewer blows than hits doesn't hold up the rest.
    /// </summary>
    private Task Land(Vfx.SkillPlay blows, int index) => clock.Until(() => blows.Hits > index || blows.IsOver, LongestBlow, "a blow");

    private Vfx.SkillPlay Strike(IEnumerable<uint> targets, int blows)
    {
        // A target without a figure is left out here, though the number of blows stays as it was
        // given.
        var hosts = targets.Select(FigureOf).OfType<FighterFigure>().Select(figure => figure.fighterEffect).ToList();
        if (Attacker is not { } attacker)
        {
            return Vfx.SkillPlay.None;
        }
        // A master without a class of its own, like a foe without a master, takes the class from
        // the attacking fighter.
        var ofClass = master is { partClass: not MobuClass.None } ? master.partClass : battleState.Fighters[(int)state.AttackerIndex].Info.GetMorphedOrNormalClass();
        return (master == null ? ownBlow : SkillVfxManager.GetSkill(master, ofClass)) is { } skill
            ? attacker.fighterEffect.PlaySkill(hosts, skill.vfx, skill.animation, blows, ofClass)
            : Vfx.SkillPlay.None;
    }
}
