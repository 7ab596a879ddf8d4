using System.Collections.Generic;
using System.Linq;
using Mobu.Look;

namespace Brelvane.MobuMixer.Vessa;

/// <summary>All that creatures are built from. It lives for the whole run.</summary>
public sealed record MobuMixerMaterials(MobuGenesStuff Genes, MobuMixerStuff Mixer, IReadOnlyDictionary<string, PartPicture> Pictures)
{
    /// <summary>A sheet with every picture that a skeleton can show, each in the palette of its slot.</summary>
    public FigureSheet MakeSheet(MixedSkeletonData mixed) => new(
        mixed.slots.Cast<MixedSlotData>()
            .SelectMany(slot => mixed.skins.SelectMany(skin => skin.attachments.GetValueOrDefault(slot.name)?.Values ?? Enumerable.Empty<SampleSkinAttachmentData>())
                .Select(attachment => PieceOf(slot, attachment.path))),
        Pictures,
        Genes.mobuSkinColors);

    public static FigureSheet.Piece PieceOf(MixedSlotData slot, string picture) => new(picture, slot.colorVariant, slot.colorShift);
}
