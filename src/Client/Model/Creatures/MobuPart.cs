using System;

namespace Tovren.Common;

/// <summary>A body part of any class: its case tells the class and holds the slot, which holds the part.</summary>
public sealed partial class MobuPart : IMobuPart
{
    public CharacterClass PartClass()
    {
        Check();
        return new CharacterClass(default, Tag);
    }

    public MobuPartType PartType() => Held().PartType();

    public uint PartValue() => Held().PartValue();

    /// <summary>The parts of the three secret classes have no names.</summary>
    public string PartName() => Tag <= ReptileTag ? SlotPart.NameOf((Plenk.State.IEnumState)Held()) : "Unknown";

    private IMobuPart Held()
    {
        Check();
        return (IMobuPart)Variant.GetNested(0);
    }

    private void Check()
    {
        if (!IsCase(Tag))
        {
            throw new InvalidOperationException("Unknown character class.");
        }
    }
}
