/*
 * Checks GeneText, which turns a 512-bit gene into a body structure and back, and into hexadecimal
 * text. One test places single fields by bit offset to pin the layout, others send random genes
 * and part ids round, and the last ones cover short, damaged and full texts.
 */
using System;
using System.Linq;
using System.Numerics;
using Brelvane.MobuMixer;
using Xunit;

namespace Mobu.Tests;

public class GeneTextTests
{
    [Fact]
    public void EveryFieldStandsAtItsBits()
    {
        // Offsets count from the most significant bit. At(0, 5, 16) is therefore shifted left by
        // 507 in a gene of 512 bits. The fields below don't overlap, so adding them never carries.
        BigInteger At(int offset, int width, int field) => (BigInteger)field << (GeneText.Bits - offset - width);
        // Parts start at bit 128 and take 64 bits each; the tail is the sixth and starts at 448.
        // Inside it, the skin ends at 25 and three groups of 5 + 8 bits fill the rest, so bit 511
        // is the lowest bit of the last group's value.
        const int tail = 128 + 5 * 64;

        var body = GeneText.Decode(
            At(0, 5, 16) + At(5, 45, -1 & 0x7fff) + At(50, 5, 9) + At(56, 9, 300) + At(65, 9, 257) + At(92, 6, 33)
            + At(122, 6, 7) + At(140, 3, 5) + At(tail + 16, 9, 3) + At(tail + 25, 5, 18) + At(tail + 30, 8, 200) + At(511, 1, 1));

        Assert.Equal(CharacterClass.mech, body.@class);
        Assert.Equal((9, 300), (body.contribution, body.bodySkin));
        Assert.Equal([257, 0, 0], body.body);
        Assert.Equal([33, 0, 0], body.primaryColors);
        Assert.Equal([0, 0, 7], body.secondaryColors);
        Assert.Equal(5, body.parts[MobuPartType.eyes].stage);
        var part = body.parts[MobuPartType.tail];
        Assert.Equal((3, CharacterClass.dusk, 200, 1),
            (part.skin, part.groups[0].@class, part.groups[0].value, part.groups[2].value));
    }

    [Fact]
    public void AnyGeneComesBackFromItsStructure()
    {
        var random = new Random(5);
        int[] classes = [0, 1, 2, 3, 4, 5, 16, 17, 18];
        for (int n = 0; n < 200; n++)
        {
            var body = GeneText.Decode(new BigInteger(Enumerable.Range(0, 64).Select(_ => (byte)random.Next(256)).ToArray(), true));
            // Random bits can hold class numbers outside this list, so the classes are replaced
            // before encoding.
            body.@class = GeneText.CharacterClassFromValue(classes[n % 9]);
            foreach (var group in body.parts.Values.SelectMany(part => part.groups))
            {
                group.@class = GeneText.CharacterClassFromValue(classes[random.Next(9)]);
            }

            string text = GeneText.Encode(body, bodyStage: n % 8);

            Assert.Equal(130, text.Length);
            // The stage is an argument of Encode, so the same one has to be passed again for the
            // texts to match.
            Assert.Equal(text, GeneText.Encode(GeneText.Decode(text), bodyStage: n % 8));
            Assert.Equal(body.parts.Select(p => GeneText.PartId(p.Key, p.Value)),
                GeneText.Decode(text).parts.Select(p => GeneText.PartId(p.Key, p.Value)));
        }
    }

    [Fact]
    public void PartIdsBuildAGene()
    {
        var body = new MobuBodyStructure { @class = CharacterClass.plant };
        foreach (var type in GeneText.PartOrder)
        {
            body.parts[type] = GeneText.PartOfId($"dusk-{type}-07-02");
        }

        string text = GeneText.Encode(body);

        // The class takes the top five bits: 0x18 is 0001 1000, which gives 00011, or 3, for
        // plant.
        Assert.StartsWith("0x18", text);
        Assert.Equal("dusk-horn-07-02", GeneText.PartId(MobuPartType.horn, GeneText.Decode(text).parts[MobuPartType.horn]));
        Assert.Equal("beast-horn-00-01", GeneText.PartId(MobuPartType.horn, GeneText.PartOfId("dragon-horn")));
    }

    [Theory]
    [InlineData("0x1F", 31)]
    [InlineData("1f", 31)]
    [InlineData("", 0)]
    [InlineData(null, 0)]
    [InlineData("0x", 0)]
    [InlineData("0xgene", 0)]
    public void ShortAndDamagedTexts(string? text, int genes)
    {
        Assert.Equal(genes, GeneText.Parse(text));
        // Zero marks the texts that fail, which works as long as no row holds a valid text for
        // zero.
        Assert.Equal(genes != 0, GeneText.TryParse(text, out _));
    }

    [Fact]
    public void AFullGeneStaysPositiveAndKeepsItsDigits()
    {
        // BigInteger reads a leading hexadecimal digit of 8 or more as a negative sign, and may
        // write an extra leading zero; neither may show here.
        string text = "0x" + new string('F', 128);
        var genes = GeneText.Parse(text);
        Assert.True(genes.Sign > 0);
        Assert.Equal(text, GeneText.Format(genes));
    }
}
