using Tovren.State;

namespace Mobu;

public static class StateExtensions
{
    /// <summary>Whether a card could be played now. For the player himself counts what he will have in a moment.</summary>
    public static CardVisualState visualState(this CardState card, ViewRules rules)
    {
        if (!card.playable)
        {
            return CardVisualState.Unplayable;
        }
        if (card.Disabled != 0 || card.fighterState?.Stops(card) is not (null or CastCardCode.Ok))
        {
            return CardVisualState.Disabled;
        }
        if ((card.playerState ?? card.fighterState?.playerState) is not { } owner)
        {
            return CardVisualState.Playable;
        }
        var energy = rules.Predicts ? owner.energyClient : owner.Energy;
        return energy >= card.energy && (card.energy >= 0 || energy != 0) ? CardVisualState.Playable : CardVisualState.Unplayable;
    }

    /// <summary>Why the fighter can't play this card; Ok when he can.</summary>
    public static CastCardCode Stops(this FighterState fighter, CardState card) =>
        !fighter.CanAttack ? CastCardCode.DisabledFighter
        : fighter.AttackDisabled != 0 && card.Info.AbilityType.IsAttack ? CastCardCode.DisabledAttach
        : fighter.SkillDisabled != 0 && card.Info.AbilityType.IsSkill ? CastCardCode.DisabledSkill
        : fighter.PowerDisabled != 0 && card.Info.AbilityType.IsPower ? CastCardCode.DisabledPower
        : CastCardCode.Ok;
}
