using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Brelvane.MobuMixer;

namespace Mobu;

public partial class BaseMobuData
{
    /// <summary>Undoes <see cref="ToPackedId"/>. A type that it does not know counts as a starter.</summary>
    public static (MobuType type, long id, string userID) UnpackId(string packedId)
    {
        var pieces = packedId.Split('_');
        Enum.TryParse(pieces[0], ignoreCase: true, out MobuType type);
        return (type, long.Parse(pieces[1], CultureInfo.InvariantCulture), pieces[2]);
    }

    /// <summary>What a gene text says about the body, and the parts that show.</summary>
    public static (MobuBodyStructure body, List<Part> parts) ParseGenes(MobuType type, string genes)
    {
        var body = GeneText.Decode(genes);
        return (body, body.parts.Select(part => ToPart(part.Key, part.Value, isGrown: type != MobuType.starter)).ToList());
    }

    private static Part ToPart(MobuPartType slot, MobuPartStructure part, bool isGrown)
    {
        var shown = part.groups[0];
        return new()
        {
            @class = (MobuClass)shown.@class,
            value = shown.value,
            index = shown.value,
            type = (PartType)slot,
            skin = part.skin,
            stage = part.stage + (isGrown ? 1 : 0),
        };
    }
}
