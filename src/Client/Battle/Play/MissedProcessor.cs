/*
 * Walks through past actions without playing lists or waiting, and rebuilds from them the history
 * entries, the cards cast this turn and the turn number. Tell hands each action to PlayRecord,
 * which deals with the record itself and then calls itself for the actions nested in it. One
 * instance has to get the messages in order, because turn and castedCards build up from one to the
 * next.
 */
#nullable enable
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Plenk.State;
using Tovren.State;

namespace Mobu;

/// <summary>
/// Catches up on what happened before the player came. The state holds it already and nothing of it is shown, but the history
/// tells it, and cards know which ones were played before them in this turn.
/// </summary>
public sealed class MissedProcessor : StateProcessor
{
    /// <summary>
    /// The record being dealt with right now, read by TellHistory through Record. After the
    /// children it holds the last of them, so it is only good before the recursion.
    /// </summary>
    private IAction record = null!;
    /// <summary>
    /// Counted here because the battle state already stands at the present turn. Each EndTurn adds
    /// 1.
    /// </summary>
    private uint turn = 1;

    internal override IAction Record => record;

    protected override uint Turn => turn;

    /// <summary>One after the other, from the battle's first message on.</summary>
    public void Tell(ActionMessage message)
    {
        foreach (var action in message.Actions)
        {
            // The task can be dropped, as PlayRecord does all its work before it returns.
            PlayRecord(action.VariantAction);
        }
    }

    internal override Task PlayRecord(IAction action)
    {
        record = action;
        switch (action)
        {
            case BattleAction.Attack attack:
                Meet(attack.cardUniqueId);
                // One entry for each target: a card with three attacks is told three times.
                foreach (var single in attack.Attacks)
                {
                    TellAttack(attack, single);
                }
                break;
            case BattleAction.SkillCast cast:
                Meet(cast.cardUniqueId);
                foreach (var single in cast.SkillCasts)
                {
                    TellCast(cast.SkillCasterIndex, single.TargetIndex, cast.cardUniqueId);
                }
                break;
            case BattleAction.PowerCast cast:
                Meet(cast.cardUniqueId);
                foreach (var single in cast.PowerCasts)
                {
                    TellCast(cast.PowerCasterIndex, single.TargetIndex, cast.cardUniqueId);
                }
                break;
            case BattleAction.CardPlay play:
                CardCasting.CountCast(play.CardId, battleState.Players[(int)play.PlayerIndex]);
                break;
            case BattleAction.CardMove move when move.TargetPile.PileType.PileType == PileType.Hand:
                // A card that comes back to the hand no longer counts as cast this turn. Moves to
                // other piles change nothing.
                battleState.Players[(int)move.TargetPile.PlayerIndex].castedCards.Remove(move.CardId);
                break;
            case BattleAction.StatusReveal:
                TellHistory(CardEffectType.Secret);
                break;
            case BattleAction.Summoning:
                TellHistory(CardEffectType.Summon);
                break;
        }
        foreach (var child in RecordsIn(action.GetChildren()))
        {
            // Set before the child is dealt with, since TellHistory looks for the card or fighter
            // around the record.
            child.parent = action;
            PlayRecord(child);
        }
        // Stands after the children, so a status revealed while turn 1 ends is still told as turn
        // 1.
        if (action is BattleAction.EndTurn)
        {
            turn++;
            foreach (var player in battleState.Players)
            {
                player.castedCards.Clear();
            }
        }
        return Task.CompletedTask;
    }

    /// <summary>The history finds only cards that were shown once.</summary>
    private void Meet(string card) => controller.cards.GetOrCreate(battleState.GetCard(card));

    /// <summary>
    /// Looks through single records and hits down to the nearest battle action and stops there;
    /// PlayRecord goes deeper from that one. Other states give nothing.
    /// </summary>
    private static IEnumerable<IAction> RecordsIn(List<IState> children) => children.SelectMany(child => child switch
    {
        BattleAction action => [action.VariantAction],
        IAction single => RecordsIn(single.GetChildren()),
        Hit hit => RecordsIn(IAction.Children(hit)),
        _ => [],
    });
}
