/*
 * Checks that MobuGeneInfo packs body values, part ids and part skins into a gene string with
 * UpdateGene, and that SetGenes reads the same values back or refuses the text.
 */
using System;
using System.Linq;
using Xunit;

namespace Mobu.Tests.DevTools;

public sealed class GeneTests
{
    [Fact]
    public void A_gene_says_what_its_creature_was_put_together_from()
    {
        var made = new MobuDebugPopup.MobuGeneInfo { bodyClass = 17, bodyContribution = 3, bodyShape = 384, bodySkin = 2 };
        made.partIds.AddRange(["beast-eyes-02-01", "bug-mouth-04-02", "dusk-ears-06-03", "mech-horn-08-08", "plant-back-12-01", "reptile-tail-10-02"]);
        made.partSkins.AddRange([0, 13, 5, 1, 2, 9]);
        made.UpdateGene();
        Assert.Equal(130, made.genes.Length);

        var read = new MobuDebugPopup.MobuGeneInfo();
        // Blanks and line breaks around the genes are dropped: the genes read back equal the ones
        // without them.
        read.SetGenes($" {made.genes}\n");
        Assert.Equal((made.genes, 17, 3, 384, 2), (read.genes, read.bodyClass, read.bodyContribution, read.bodyShape, read.bodySkin));
        Assert.Equal(made.partIds, read.partIds);
        Assert.Equal(made.partSkins, read.partSkins);

        var starter = new MobuDebugPopup.MobuGeneInfo();
        // Only the eyes change, to "beast-eyes-01-01", and the body values keep their defaults.
        // The string comes from UpdateGene itself, yet SetGenes must refuse it.
        starter.partIds.AddRange(made.partIds.Select(id => id.Replace("eyes-02", "eyes-01")));
        starter.partSkins.AddRange(made.partSkins);
        starter.UpdateGene();
        foreach (var wrong in new[] { "", "a creature", "0X18", starter.genes, made.genes + "0" })
        {
            Assert.Throws<FormatException>(() => read.SetGenes(wrong));
            // A refused text must leave the earlier values untouched, so SetGenes may not fill in
            // fields before the whole text has proved readable.
            Assert.Equal((made.genes, "beast-eyes-02-01"), (read.genes, read.partIds[0]));
        }
    }
}
