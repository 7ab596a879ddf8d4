using System;
using System.Collections.Generic;
using System.Linq;
using Tovren.State;

namespace Mobu;

/// <summary>Which effect and motion a card's attack has.</summary>
public static class SkillVfxManager
{
    private static readonly Dictionary<string, SkillVfxInfo> randoms = [];

    /// <summary>By the card, else by the part, else any of its kind: always the same one for a card.</summary>
    /// <param name="partClass">The attacker's own for a card of no class.</param>
    public static SkillVfxInfo GetSkill(CardInfo card, MobuClass partClass)
    {
        var table = Locators.DataSystem.Get<SkillVfxInfos>();
        return randoms.GetValueOrDefault(card.abilityId)
            ?? table.FirstOrDefault(row => row.abilityId == card.abilityId)
            ?? table.FirstOrDefault(row => row.partClass == partClass && row.partType == card.partType && row.partValue == card.partValue)
            ?? PickFor(card, table);
    }

    /// <summary>For a foe of the adventure, who strikes without a card.</summary>
    public static SkillVfxInfo GetSkill(FighterInfo fighter) =>
        fighter.IsChimera() ? GetSkill(fighter.Id) : null;

    /// <summary>Null where the table names none for just this ability.</summary>
    public static SkillVfxInfo GetSkill(string abilityId) => Locators.DataSystem.Get<SkillVfxInfos>().FirstOrDefault(row => row.abilityId == abilityId);

    private static SkillVfxInfo PickFor(CardInfo card, IEnumerable<SkillVfxInfo> table)
    {
        var alike = table.Where(row => row.attackType == card.attackType).ToList();
        return alike.Count == 0 ? null : randoms[card.abilityId] = alike[Random.Shared.Next(alike.Count)];
    }
}
