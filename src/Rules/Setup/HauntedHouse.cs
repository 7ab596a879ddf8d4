using System;
using System.Collections.Generic;
using System.Linq;
using Brelvane.MobuMixer;

namespace Mobu.Rules;

/// <summary>
/// Here each creature gets another body with other cards by lot. What stands at the same place is alike on both sides, but
/// for the stages. Health, runes and charms stay.
/// </summary>
internal static class HauntedHouse
{
    private static readonly string[] classes = ["Beast", "Bug", "Bird", "Plant", "Aquatic", "Reptile", "Mech", "Dawn", "Dusk"];

    public static PlayerSetup Swap(PlayerSetup player, BattleTables tables, Chance chance) => player with
    {
        Fighters = [.. player.Fighters.Select(fighter => Swap(fighter, tables, chance))],
    };

    private static FighterSetup Swap(FighterSetup fighter, BattleTables tables, Chance chance)
    {
        string @class = chance.Pick(classes);
        // Each part is drawn, whether the creature has it or not, so that both sides draw alike.
        var drawn = Enum.GetNames<MobuPartType>().ToDictionary(part => part, part => chance.Pick(KinOf(@class, part, tables)).Id);
        return fighter with
        {
            Class = @class,
            GenesMetamorph = GenesOf(fighter, @class, drawn.Values),
            Cards = [.. fighter.Cards.Select(card => card with { Ability = drawn[tables.Ability(card.Ability, card.Stage).Part.ToLowerInvariant()] })],
        };
    }

    private static List<Ability> KinOf(string @class, string part, BattleTables tables)
    {
        string slot = char.ToUpperInvariant(part[0]) + part[1..];
        var own = tables.Kin(@class, slot, 0).ToList();
        return own.Count > 0 ? own : [.. classes.SelectMany(other => tables.Kin(other, slot, 0))];
    }

    /// <summary>The creature with other parts, in its own colours.</summary>
    private static string GenesOf(FighterSetup fighter, string @class, IEnumerable<string> abilities)
    {
        var body = GeneText.Decode(fighter.Genes);
        body.@class = Enum.Parse<CharacterClass>(@class, ignoreCase: true);
        foreach (string ability in abilities)
        {
            body.parts[Enum.Parse<MobuPartType>(ability.Split('-')[1])] = GeneText.PartOfId(ability);
        }
        return GeneText.Encode(body, fighter.Stage);
    }
}
