using System.Collections.Generic;
using System.Linq;

namespace Tovren.Common;

public sealed partial class MobuBodyParts
{
    /// <summary>A text for the dominant part of each slot. Unlike the ids of cards it names the slot first.</summary>
    public List<string> GetAbilities() => new[] { Eyes, Ears, Mouth, Horn, Back, Tail }
        .Select(group => group.Dominant)
        .Select(part => (Class: part.PartClass(), Type: part.PartType(), Value: part.PartValue()))
        .Select(part => $"{part.Type}-{part.Class}-{part.Value:D2}".ToLowerInvariant())
        .ToList();
}
