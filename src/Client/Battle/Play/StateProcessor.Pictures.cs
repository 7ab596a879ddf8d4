#nullable enable
using System.Globalization;
using System.Threading.Tasks;
using Plenk.Builtins;
using Plenk.Collections;
using Tovren.State;

namespace Mobu;

// What several kinds of action show in the same way.
public abstract partial class StateProcessor
{
    private const double RevealDelay = .2;

    /// <summary>The status that caused it lights up shortly after. Nobody waits for that.</summary>
    protected async void RevealSource(Option<uint> status)
    {
        if (status.IsSome)
        {
            await clock.Wait(RevealDelay);
            BattleEvents.Post(new RevealStatus(status.ValueOrDefault));
        }
    }

    protected void ShowNumber(uint fighter, uint amount, BattleTextKind kind)
    {
        if (FigureOf(fighter) is { } figure)
        {
            BattleTextManager.UnsafeInstance?.SpawnText(amount.ToString(CultureInfo.InvariantCulture), kind, figure.PlaceOf("horn"));
        }
    }

    /// <summary>Only to the player whose hand it is. The other's is no business of his, and who watches has none.</summary>
    protected void TellFullHand(uint player)
    {
        if (controller.rules.Plays && player == controller.mainViewTeam)
        {
            BattleEvents.Post(new BattleNotification(I2L.full_hand));
        }
    }

    /// <summary>For the history: what the card or fighter around this action does.</summary>
    protected void TellHistory(CardEffectType type)
    {
        var (source, card) = Record.GetSourceFighterIndexs();
        if (source >= 0)
        {
            Tell(type, card, battleState.Fighters[source], null);
        }
    }

    /// <summary>For the history: an attack on one target.</summary>
    protected void TellAttack(BattleAction.Attack attack, SingleAttack single) => Tell(
        CardEffectType.Attack, attack.cardUniqueId, battleState.Fighters[(int)attack.AttackerIndex], battleState.Fighters[(int)single.TargetIndex]);

    /// <summary>For the history: a spell or power for one target.</summary>
    protected void TellCast(Option<uint> caster, uint target, string card)
    {
        var (own, other) = (caster.IsSome ? battleState.Fighters[(int)caster.ValueOrDefault] : null, battleState.Fighters[(int)target]);
        Tell(own == other ? CardEffectType.SelfSpell : CardEffectType.Spell, card, own, other);
    }

    protected void Tell(CardEffectType type, string card, FighterState? attacker, FighterState? defender) => BattleEvents.Post(new CardActionParam
    {
        yourTeam = attacker?.PlayerIndex == controller.mainViewTeam,
        turnNumber = Turn,
        cardUniqueId = card,
        cardEffectType = type,
        attacker = attacker,
        defender = defender,
    });

    /// <summary>Makes room for the cards that a list brings, and gives the eye time to get there.</summary>
    protected Task WaitForNewCards(Vector<BattleAction> list, float seconds) => clock.Wait(controller.casting.MakeRoomFor(list) > 0 ? seconds : 0);
}
