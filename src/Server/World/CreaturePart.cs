using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Server;

/// <summary>One body part as the gene tells it. Its stage counts as the cards do: a chain creature's are one higher.</summary>
internal sealed record CreaturePart(PartType Type, MobuClass Class, int Value, int Stage, int Skin)
{
    public string AbilityID => FormattableString.Invariant($"{Class}-{Type}-{Value:00}").ToLowerInvariant();

    public bool IsSameCard(CreaturePart other) => (Type, Class, Value) == (other.Type, other.Class, other.Value);

    /// <summary>The parts that the creature shows now.</summary>
    public static List<CreaturePart> Of(Creature creature) =>
        Read(creature, creature.GenesMetamorph == "" ? creature.Genes : creature.GenesMetamorph);

    /// <summary>The parts with which it was born.</summary>
    public static List<CreaturePart> Born(Creature creature) => Read(creature, creature.Genes);

    private static List<CreaturePart> Read(Creature creature, string genes) =>
    [
        .. GeneText.Decode(genes).parts.Select(part => new CreaturePart(
            Enum.Parse<PartType>(part.Key.ToString(), ignoreCase: true),
            part.Value.groups[0].@class.ToClass(),
            part.Value.groups[0].value,
            part.Value.stage + (creature.MobuType == MobuType.kavri ? 1 : 0),
            part.Value.skin)),
    ];
}
