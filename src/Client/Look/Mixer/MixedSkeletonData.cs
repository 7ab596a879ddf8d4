namespace Brelvane.MobuMixer;

/// <summary>The body and the groups of parts that a creature is merged from.</summary>
public enum BoneComboType
{
    body,
    back,
    ear,
    eyes,
    horn,
    tail,
    mouth,
    count,
}

/// <summary>A slot that knows its palette.</summary>
public sealed class MixedSlotData : SampleSlotData
{
    public byte colorVariant;

    /// <summary>The tone in the palette at which the slot's own tones begin.</summary>
    public byte colorShift;

    public static MixedSlotData FromSample(SampleSlotData sample) => new()
    {
        name = sample.name,
        bone = sample.bone,
        color = sample.color,
        attachment = sample.attachment,
        blendMode = sample.blendMode,
    };
}

/// <summary>
/// One creature's skeleton, merged from samples. Its bones, timelines and number lists are the samples' own, its slots are
/// <see cref="MixedSlotData"/>.
/// </summary>
public sealed class MixedSkeletonData : SampleSkeletonData
{
}
