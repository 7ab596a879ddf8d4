#nullable enable
using System.Collections.Generic;
using System.Globalization;
using Tovren.State;

namespace Mobu;

/// <summary>All cards of one battle as widgets show them, by their numbers.</summary>
public sealed class BattleCardDictionary(BattleState battleState)
{
    private readonly Dictionary<string, BattleCardInfo> uniqueMap = [];

    public BattleCardInfo? Find(string? uniqueId) => string.IsNullOrEmpty(uniqueId) ? null : uniqueMap.GetValueOrDefault(uniqueId);

    public BattleCardInfo? Find(uint card) => Find(card.ToString(CultureInfo.InvariantCulture));

    /// <summary>Bound to the card and its fighter as they are now.</summary>
    public BattleCardInfo? GetOrCreate(CardState? card)
    {
        if (card == null)
        {
            return null;
        }
        var fighter = card.FighterIndex.IsSome ? battleState.Fighters[(int)card.FighterIndex.ValueOrDefault] : null;
        var info = Find(card.uniqueId) ?? Add(card);
        info.SetCard(card);
        info.SetFighter(fighter);
        return info;
    }

    /// <summary>What a foe of the adventure does instead of playing cards. It has no state of its own.</summary>
    public BattleCardInfo Add(ChimeraAbility ability, FighterState fighter)
    {
        var master = CardInfoDictionary.Find(ability.AbilityId);
        if (master == null)
        {
            Log.Error("Not found chimera card info: " + ability.AbilityId);
        }
        var info = new BattleCardInfo { uniqueId = ability.AbilityId, energy = master?.energy ?? 0, attack = master?.attack ?? 0, defense = master?.defense ?? 0, customs = [] };
        info.SetMaster(master);
        info.SetFighter(fighter);
        return uniqueMap[ability.AbilityId] = info;
    }

    private BattleCardInfo Add(CardState card)
    {
        var master = card.Info.Source.TheMobuPartVariant is { } part
            ? CardInfoDictionary.Find(card.abilityId, (int)part.PartStage)
            : CardInfoDictionary.Find(card.abilityId);
        if (master == null)
        {
            Log.Error("Not found card info: " + card.abilityId);
        }
        var info = new BattleCardInfo();
        info.SetMaster(master);
        return uniqueMap[card.uniqueId.ToString(CultureInfo.InvariantCulture)] = info;
    }
}
