/*
 * Checks how creature classes, parts, abilities and genes turn into the names and values that the
 * client uses. Classes, slots and parts are unions with a numeric tag, so much here concerns tags
 * that nobody knows: some lookups fall back to a default and others throw. The last test compares
 * a fighter's normal genes with its metamorph ones.
 */
using System;
using System.Linq;
using Plenk.Codec;
using Tovren.Common;
using Tovren.State;
using Xunit;

namespace Mobu.Tests.Model;

public class CreatureTests
{
    private static ByteReader Bytes(string hex) => new(Convert.FromHexString(hex.Replace(" ", "")));

    [Fact]
    public void ClassesAndSlotsGoOverByName()
    {
        Assert.Equal((8u, "Mech", MobuClass.Mech), (CharacterClass.NewMech().Tag, CharacterClass.NewMech().ToString(), CharacterClass.NewMech().MobuClass));
        // Tags 7 and 99 belong to no class and fall back to Beast; slot 9 below falls back to
        // eyes.
        Assert.Equal(["Beast", "Dusk", "Beast"], new uint[] { 7, 10, 99 }.Select(tag => new CharacterClass(default, tag).Name));
        Assert.Equal(["ears", "mouth", "eyes"], new uint[] { 1, 2, 9 }.Select(tag => new MobuPartType(default, tag).ToString()));
    }

    [Theory]
    [InlineData("04 02 04 04 02 01 02", "Aquatic", "back", 2u, "Hermit")]
    [InlineData("08 02 04 03 02 01 03", "Mech", "horn", 3u, "Unknown")]     // secret classes keep their names
    [InlineData("04 02 04 03 02 01 03", "Aquatic", "horn", 3u, "DarkseaJellyfish")]
    [InlineData("07 02 04 03 02 01 03", "Beast", "eyes", 0u, "Unknown")]    // no such class
    public void PartsTellClassSlotAndValue(string hex, string partClass, string type, uint value, string name)
    {
        // The first byte picks the class, the fourth the slot and the last the value, so 04 .. 04
        // .. 02 is Aquatic, back, 2. With class 07 the rest is dropped and the defaults remain.
        var part = MobuPart.Deserialize(Bytes(hex));
        Assert.Equal((partClass, type, value, name), (part.PartClass().Name, part.PartType().Name, part.PartValue(), part.PartName()));
    }

    [Fact]
    public void PartsOfUnknownClassesAndSlotsFail()
    {
        // A tag without a matching case: PartName answers with a word, while the class and value
        // lookups throw.
        var part = new MobuPart(default, 6);
        Assert.Equal("Unknown", part.PartName());
        Assert.Equal("Unknown character class.", Assert.Throws<InvalidOperationException>(() => part.PartClass()).Message);
        Assert.Equal("Unknown character class.", Assert.Throws<InvalidOperationException>(() => part.PartValue()).Message);
        Assert.Equal("Unknown part type.", Assert.Throws<InvalidOperationException>(() => new MobuBugPart(default, 9).PartType()).Message);
        Assert.Equal("eyes-beast-00", new MobuBodyParts().GetAbilities().Distinct().Single());
    }

    [Theory]
    [InlineData("01 00 03", "gray-wolf-03")]
    [InlineData("15 00 FF 01", "aqua-wolf-255")]
    [InlineData("16", "slime-00")]
    public void AbilitiesOfChimeras(string hex, string id) => Assert.Equal(id, ChimeraAbility.Deserialize(Bytes(hex)).AbilityId);

    [Theory]
    [InlineData("HTMLParser", "html-parser")]
    [InlineData("Wave2Boss", "wave-2-boss")]
    [InlineData("AB1", "a-b1")]
    [InlineData("gray wolf", "gray-wolf")]
    [InlineData("Gray -Wolf", "gray-wolf")]
    [InlineData(" Gray ", "gray")]
    public void WordsAreParted(string name, string parted) => Assert.Equal(parted, ChimeraAbility.SnakeCase(name, '-'));

    [Fact]
    public void AFightersGenesTellItsPartsAndClass()
    {
        string Genes(int mobuClass) => GeneText.Encode(new() { @class = (Brelvane.MobuMixer.CharacterClass)mobuClass, parts = GeneText.Decode("").parts });
        var fighter = new FighterInfo { Id = "kavri_12_u", FighterCode = "Mobu", Genes = Genes(4), GenesMetamorph = null };
        Assert.Equal((6, 1, false), (fighter.Parts.Count, fighter.Parts[0].stage, fighter.IsMorphed()));
        // Class 4 turns into class 5, which is Reptile; the morphed class then wins over the
        // normal one.
        fighter.GenesMetamorph = Genes(5);
        Assert.Equal((true, MobuClass.Reptile), (fighter.IsClassMorphed(), fighter.GetMorphedOrNormalClass()));

        var chimera = new FighterInfo { FighterCode = "Chimera", CharacterClass = CharacterClass.NewMech() };
        Assert.Equal((null, false, MobuClass.Mech), (chimera.Parts, chimera.IsMorphed(), chimera.GetMorphedOrNormalClass()));
        // Unset and empty are not the same text.
        chimera.Genes = "";
        Assert.Equal((true, false), (chimera.IsMorphed(), chimera.IsClassMorphed()));
    }
}
