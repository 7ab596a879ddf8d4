/*
 * Checks how samples are merged into one skeleton and how genes choose samples and colours. Most
 * tests use tiny samples written as text: Sample parses them, Mix hands them to
 * SplatSkeletonMixer, and Names joins the result so that its order can be compared. Others go
 * through MobuMixerStuff for animations, MobuGenesStuff for the tables and SampleJSONLoader for
 * missing fields. The last one mixes thousands of random creatures from the packed data.
 */
#nullable disable
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Brelvane.MobuMixer;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Mobu.Tests.Look;

public class MixerTests
{
    /// <summary>
    /// Bones are written as name&lt;parent, so "root back&lt;body" gives root a null parent and
    /// hangs back below body. Without slots the list is empty, not one slot with an empty name.
    /// </summary>
    private static SampleSkeletonData Sample(string bones, string slots = "") => new()
    {
        bones = [.. bones.Split(' ').Select(bone => bone.Split('<')).Select(bone => new SampleBoneData { name = bone[0], parent = bone.ElementAtOrDefault(1) })],
        slots = [.. slots.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(slot => new SampleSlotData { name = slot })],
        skins = [new() { name = "default" }],
    };

    private static string Names(IEnumerable<ISampleEntryData> entries) => string.Join(' ', entries.Select(entry => entry.name));

    /// <summary>
    /// The mixer expects one entry for each of BONE_NAMES, in that order, with null for a part that
    /// is absent. Here a sample simply bears the name of its part.
    /// </summary>
    private static MixedSkeletonData Mix(Dictionary<string, SampleSkeletonData> samples, Dictionary<string, List<string>> rules = null,
        List<(BoneComboType, byte, byte)> colors = null) =>
        SplatSkeletonMixer.Mix([.. SplatSkeletonMixer.BONE_NAMES.Select(name => samples.ContainsKey(name) ? name : null)], colors ?? [], samples, rules);

    [Fact]
    public void PartsTakeTheirPlaceAroundTheBody()
    {
        // Parts repeat names of the body to say where they belong: "shadow tail body-far" puts the
        // tail between these two slots. The repeated bones and slots appear only once in the
        // result.
        var samples = new Dictionary<string, SampleSkeletonData>
        {
            ["body"] = Sample("root body<root shadow<root @horn<body", "shadow body-far body"),
            ["back"] = Sample("root body<root back<body back-1<back", "shadow back body-far"),
            ["ear"] = Sample("root ear-l<@horn", "shadow ear-l body-far"),
            ["tail"] = Sample("root tail<body", "shadow tail body-far"),
            ["horn"] = Sample("root horn<@horn", "body horn"),
        };

        // The rule for back lists tail, and tail comes before back in both results. Names that no
        // sample has are ignored, as rule and as entry.
        var mixed = Mix(samples, new() { ["back"] = ["tail", "nothing"], ["nothing"] = ["back"] },
            [(BoneComboType.body, 3, 0), (BoneComboType.back, 3, 2)]);

        Assert.Equal("root body shadow @horn tail back back-1 ear-l horn", Names(mixed.bones));
        Assert.Equal("shadow tail back ear-l body-far body horn", Names(mixed.slots));
        // Only back, in third place, has a shift of its own. The variant 3 also reaches tail, ear
        // and horn, which the colour list doesn't name.
        Assert.Equal([0, 0, 2, 0, 0, 0, 0], mixed.slots.Cast<MixedSlotData>().Select(slot => (int)slot.colorShift));
        Assert.All(mixed.slots.Cast<MixedSlotData>(), slot => Assert.Equal(3, slot.colorVariant));
    }

    [Fact]
    public void BonesComeAfterTheirParents() =>
        Assert.Equal("root x a", Names(SplatSkeletonMixer.CorrectBones(Sample("root a<x x<root").bones)));

    [Fact]
    public void MeshesFindTheirBonesAgain()
    {
        var back = Sample("root body back back-1", "back");
        // One vertex with weights: first the number of bones, 2, then index, x, y and weight for
        // each. The indices 2 and 3 are back and back-1 in this sample; behind the four bones of
        // the body they become 4 and 5.
        var mesh = new SampleSkinAttachmentData { type = "mesh", uvs = [0, 0], vertices = [2, 2, 5, 6, .5f, 3, 7, 8, .5f] };
        back.skins[0].attachments["back"] = new() { ["back"] = mesh };

        var mixed = Mix(new() { ["body"] = Sample("root body head neck"), ["back"] = back });

        Assert.Equal([2, 4, 5, 6, .5f, 5, 7, 8, .5f], mixed.skins[0].attachments["back"]["back"].vertices);
        // The mixer must renumber a copy, because a sample is used for more than one creature.
        Assert.Equal(2, mesh.vertices[1]);
    }

    [Fact]
    public void AnimationsComeFromEachSamplesOwnKey()
    {
        // The time marks where a track came from: 1 for the body's own key, 2 for the shared one.
        static SampleAnimationData Animation(float time, params string[] bones) => new()
        {
            bones = bones.ToDictionary(bone => bone, _ => new SampleAnimationBoneData { rotate = [new() { time = time }] }),
            drawOrder = [new() { time = time, offsets = [new() { slot = "tail" }, new() { slot = "horn" }, new() { slot = "gone" }] }],
        };
        var body = Sample("root body<root", "shadow body-far body");
        body.keyAnimations["hop"] = "own";
        var mixer = new MobuMixerStuff
        {
            sampleSkeletonMap = new() { ["b"] = body, ["t"] = Sample("root tail<body", "shadow tail body-far"), ["h"] = Sample("root horn<body", "body horn") },
            animationHeaders = [new() { name = "hop", defaultKey = "shared" }, new() { name = "nobody's" }],
            animationCRCMap = new() { ["own"] = Animation(1, "body", "tail"), ["shared"] = Animation(2, "body", "tail", "ear") },
        };
        var combo = SplatSkeletonMixer.BONE_NAMES.ToDictionary(name => name, name => name switch { "body" => "b", "tail" => "t", "horn" => "h", _ => null });

        var animations = mixer.GenerateAssetLite(combo, [], "").animations;

        var hop = Assert.Single(animations).Value;
        // The body has a key of its own for "hop", so its track has time 1, while the tail falls
        // back to the default key and gets 2, although the own key has a tail track too. No ear is
        // worn, so its track is dropped, and "nobody's", which has no key, yields no animation.
        Assert.Equal([("body", 1f), ("tail", 2f)], hop.bones.Select(bone => (bone.Key, bone.Value.rotate[0].time!.Value)));
        var moved = Assert.Single(hop.drawOrder[0].offsets);
        Assert.Equal(("tail", 2), (moved.slot, moved.offset));
    }

    [Fact]
    public void GenesSelectSamplesAndColors()
    {
        var genes = new MobuGenesStuff();
        genes.Load("""
            {"version":3,"items":{
              "colors":[{"skin":0,"class":"Bug","color_value":4,"primary1":"ff","partColorShift":"0000011"},{"skin":0,"class":"any","color_value":-1}],
              "bodies":[{"skin":0,"bodyValue":-1,"mysticValue":0,"bodyName":"plain-{class}"},{"skin":0,"bodyValue":-1,"mysticValue":1,"bodyName":"mystic"},{"skin":2,"bodyValue":-1,"mysticValue":-1,"bodyName":"summer"}],
              "parts":[{"class":"bug","partType":"horn","partValue":2,"skins":["a","b"],"skinsLv2":["a2",""]}]}}
            """);
        // A newer version without items must leave the tables loaded before as they are.
        genes.Load("""{"version":4}""");
        MobuBodyStructure Body(int bodySkin, int partSkin, int stage) => new()
        {
            @class = CharacterClass.plant,
            bodySkin = bodySkin,
            parts = { [MobuPartType.horn] = new() { skin = partSkin, stage = stage, groups = [new() { @class = CharacterClass.bug, value = 2 }] } },
        };
        (string, string) Look(int bodySkin, int partSkin, int stage) =>
            (genes.GetAdultCombo(Body(bodySkin, partSkin, stage)) is var combo ? combo["body"] : null, combo["horn"]);

        // Skin 0 without mystic parts fills in the class, "plain-plant". One part with skin 1
        // makes the body mystic and takes the horn's second skin.
        Assert.Equal(("plain-plant", "a"), Look(0, 0, 0));
        Assert.Equal(("mystic", "b"), Look(0, 1, 0));
        // For skin 2 a mystic value of -1 fits any number of mystic parts. At stage 1 the second
        // skin is empty, so the first, "a2", stands in.
        Assert.Equal(("summer", "a2"), Look(2, 1, 1));
        // Unknown skins of body and part fall back to 0.
        Assert.Equal(("plain-plant", "a"), Look(7, 9, 0));
        // Colours are read as hexadecimal and shifts as binary, so "ff" is 255 and "0000011" is 3.
        // "Bug" with a capital isn't recognized and ends up as beast.
        Assert.Equal((255, 3, CharacterClass.beast), (genes.mobuSkinColors[0].primary1, genes.GetMobuColorPartShift(0), genes.mobuSkinColors[0].@class));
        // Value 4 has its own row, 5 takes the row with -1, and the unknown skin 9 is treated like
        // skin 0.
        Assert.Equal((0, 1, 0), (genes.GetMobuColorVariant(4, 0, "beast"), genes.GetMobuColorVariant(5, 0, "beast"), genes.GetMobuColorVariant(4, 9, "beast")));
        // An empty second-stage name gives null, or the first skin's name if the last argument
        // allows it. A sample that isn't in the table comes back unchanged.
        Assert.Equal(["a", "a2", null, "a2", "else"], [genes.OverridePartSample("horn", "a", -1, -1, false), genes.OverridePartSample("horn", "a", 1, -1, false),
            genes.OverridePartSample("horn", "b", 1, -1, false), genes.OverridePartSample("horn", "b", 1, -1, true), genes.OverridePartSample("horn", "else", 1, 1, true)]);
    }

    [Fact]
    public void MissingFieldsStayEmpty()
    {
        var bone = SampleJSONLoader.LoadSampleBoneData(JObject.Parse("""{"name":"a","y":null}"""));
        // Absent and null differ: x is missing and stays null, y is null in the text and becomes
        // 0, and a missing scale is 1.
        Assert.Equal((1f, null, 0f), (bone.scaleX, bone.x, bone.y));
        var attachment = SampleJSONLoader.LoadSampleSkinAttachmentData(JObject.Parse("""{"uvs":[]}"""));
        Assert.Empty(attachment.uvs);
        Assert.Null(attachment.triangles);
        Assert.Null(SampleJSONLoader.LoadSampleAnimationData([]).drawOrder);
    }

    [Fact]
    public void AnyGenesMakeACreature()
    {
        // The fixed seed makes the same creatures in each run, so a failure can be repeated.
        var random = new Random(1);
        var bytes = new byte[64];
        for (int i = 0; i < 10_000; i++)
        {
            random.NextBytes(bytes);
            var body = GeneText.Decode(new BigInteger(bytes, isUnsigned: true));
            // Most random numbers name no part, so half of the creatures get parts that exist.
            if (i % 2 == 0)
            {
                // Takes twelve samples in random order; if two are for the same part, the later
                // one replaces the earlier.
                foreach (var part in PackedCreatures.Genes.partSamples.OrderBy(_ => random.Next()).Take(12))
                {
                    body.parts[part.partType].groups[0] = new() { @class = part.@class, value = part.partValue };
                }
            }

            var mixed = PackedCreatures.Mix(body);

            var known = mixed.bones.Select(mixedBone => mixedBone.name).ToHashSet();
            Assert.Equal(known.Count, mixed.bones.Count);
            // The root comes first and has no parent, so it is left out.
            Assert.All(mixed.bones.Skip(1), mixedBone => Assert.Contains(mixedBone.parent, known));
            Assert.Contains("action/idle/normal", mixed.animations.Keys);
        }
    }
}
