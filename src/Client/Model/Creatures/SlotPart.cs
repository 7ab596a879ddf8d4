using System;
using Plenk.State;

namespace Tovren.Common;

/// <summary>A creature's body part, as every level of the part unions tells it.</summary>
public interface IMobuPart
{
    CharacterClass PartClass();
    MobuPartType PartType();

    /// <summary>The number that names the part within its class and slot.</summary>
    uint PartValue();
}

/// <summary>The unions of a class's body slots have one case for each slot, which holds the part in its only field.</summary>
internal static class SlotPart
{
    public static MobuPartType TypeOf(IEnumState part) => part.Tag <= MobuPartType.TailTag
        ? new MobuPartType(default, part.Tag)
        : throw new InvalidOperationException("Unknown part type.");

    public static uint ValueOf(IEnumState part) => part.Tag <= MobuPartType.TailTag
        ? Held(part).Tag
        : throw new InvalidOperationException("Unknown part type.");

    public static string NameOf(IEnumState part) => part.Tag <= MobuPartType.TailTag
        ? Held(part).Variant.GetType().Name
        : "Unknown";

    private static IEnumState Held(IEnumState part) => (IEnumState)part.Variant.GetNested(0);
}
