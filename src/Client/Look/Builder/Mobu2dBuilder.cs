using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Engine;
using Engine.Figures;
using Mobu;

namespace Brelvane.MobuMixer.Vessa;

/// <summary>The outcome of one build.</summary>
public class Mobu2dBuilderResult
{
    /// <summary>Null when all went well.</summary>
    public string error;

    public SkeletonDataAsset skeletonDataAsset;

    /// <summary>What the creature was built from, also when it could not be built.</summary>
    public Dictionary<string, string> adultCombo;

    /// <summary>None: the colours lie in the pictures.</summary>
    public Material sharedGraphicMaterial;
}

/// <summary>Builds the skeleton of a creature from its genes.</summary>
public sealed class Mobu2dBuilder(MobuMixerMaterials mobuMixerMaterials)
{
    private const string AccessoryPrefix = "accessory-";

    private const int MysticSkin = 1;

    /// <summary>A palette that no gene names.</summary>
    private const int MysticPalette = -2;

    /// <summary>Of the slots' papers, which swap when a slot's tones begin here.</summary>
    private const byte SwappedPapers = 2;

    /// <summary>An id shown on the body has this many places, and short ones stand in the middle.</summary>
    private const int IdPlaces = 7;

    private static readonly string[] _bodySkins = [null, "body-frosty", "body-summer", "body-nightmare"];
    private static readonly MobuPartType[] _overrideOrder =
        [MobuPartType.back, MobuPartType.ears, MobuPartType.eyes, MobuPartType.horn, MobuPartType.mouth, MobuPartType.tail];

    public MobuMixerMaterials mobuMixerMaterials { get; } = mobuMixerMaterials;

    /// <param name="meta">More entries for the combo: accessories, and wishes for other stages and skins.</param>
    public Mobu2dBuilderResult BuildPexilFromGene(string mobuId, string genesStr, Dictionary<string, string> meta, float scale) =>
        BuildPexilFromGene(mobuId, GeneText.Decode(genesStr), meta, scale);

    public Mobu2dBuilderResult BuildPexilFromGene(string mobuId, MobuBodyStructure bodyStructure, Dictionary<string, string> meta, float scale)
    {
        var genes = mobuMixerMaterials.Genes;
        var combo = genes.GetAdultCombo(bodyStructure);
        combo["body-id"] = mobuId.Length <= 5 ? mobuId.PadLeft(mobuId.Length + (IdPlaces - mobuId.Length) / 2) : mobuId;
        foreach (var (key, value) in meta ?? [])
        {
            combo.TryAdd(key, value);
        }
        var variant = genes.GetMobuColorVariant(bodyStructure.primaryColors.FirstOrDefault(), bodyStructure.bodySkin, combo["body-class"]);
        var mystic = bodyStructure.parts.Where(part => part.Value.skin == MysticSkin).Select(part => SplatSkeletonMixer.GetSampleBoneType(part.Key.ToString()));
        return BuildPexilAdultCombo(combo, (byte)variant, scale, [.. mystic]);
    }

    /// <summary>Changes the combo on its way.</summary>
    /// <param name="mystic">The parts that are cut from mystic paper, whatever colours the creature has.</param>
    public Mobu2dBuilderResult BuildPexilAdultCombo(Dictionary<string, string> adultCombo, byte colorVariant, float scale, IReadOnlyCollection<BoneComboType> mystic = null)
    {
        var genes = mobuMixerMaterials.Genes;
        if (Number(adultCombo, "body.skin") is var bodySkin and > 0)
        {
            // A skin without a body of its own only changes the colours.
            if (_bodySkins.ElementAtOrDefault(bodySkin) is { } body && mobuMixerMaterials.Mixer.sampleSkeletonMap.ContainsKey(body))
            {
                adultCombo["body"] = body;
            }
            if (adultCombo.TryGetValue("body-class", out var bodyClass))
            {
                colorVariant = (byte)genes.GetMobuColorVariant(0, bodySkin, bodyClass);
            }
        }
        foreach (var type in _overrideOrder)
        {
            adultCombo[type.ToString()] = OverridePartSample(type, adultCombo, genes);
        }
        adultCombo["ear"] = adultCombo["ears"];
        if (adultCombo.ContainsKey("accessory-suit-off"))
        {
            adultCombo["body"] = adultCombo["body"].Replace("-mystic-", "-");
        }
        foreach (var (key, value) in adultCombo.Where(entry => entry.Key.StartsWith(AccessoryPrefix, StringComparison.Ordinal)).ToList())
        {
            adultCombo[key.Replace(AccessoryPrefix, "body-")] = value?.Replace(AccessoryPrefix, "body-");
        }

        var shift = genes.GetMobuColorPartShift(colorVariant);
        var mysticVariant = (byte)genes.GetMobuColorVariant(0, MysticPalette, "any");
        var colors = Enumerable.Range(0, (int)BoneComboType.count)
            .Select(group => ((BoneComboType)group, mystic?.Contains((BoneComboType)group) == true ? mysticVariant : colorVariant, (byte)((shift >> ((int)BoneComboType.count - 1 - group) & 1) * 2)))
            .ToList();
        var mixed = mobuMixerMaterials.Mixer.GenerateAssetLite(adultCombo, colors, "");
        mixed.name = string.Join(' ', adultCombo.Values);
        KeepOneNose(mixed);
        KeepTailApart(mixed);
        var asset = CreateMixedSkeletonDataAsset(mixed, scale);
        return asset == null
            ? new() { adultCombo = adultCombo, error = "GenerateAsset Failed" }
            : new() { adultCombo = adultCombo, skeletonDataAsset = asset };
    }

    /// <summary>Null after a failure, which is logged.</summary>
    public SkeletonDataAsset CreateMixedSkeletonDataAsset(MixedSkeletonData mixed, float scale)
    {
        if (mixed == null)
        {
            return null;
        }
        try
        {
            var sheet = mobuMixerMaterials.MakeSheet(mixed);
            var reader = (float size) => new SkeletonReader((slot, path) => sheet.Find(MobuMixerMaterials.PieceOf((MixedSlotData)mixed.slots[slot.Index], path)))
            {
                Scale = size,
            }.Read(mixed, logError: true);
            var asset = new SkeletonDataAsset(mixed.name, reader, scale);
            // Read now, so that a fault ends here.
            _ = asset.Data;
            return asset;
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, "A creature can't be built");
            return null;
        }
    }

    /// <summary>Some bodies have a snout with nostrils, and some mouths bring a nose.</summary>
    private static void KeepOneNose(MixedSkeletonData mixed)
    {
        if (mixed?.slots.Find(slot => slot.name == "mouth-nose") is { } nose && mixed.slots.Exists(slot => slot.name == "body-nose"))
        {
            nose.attachment = null;
        }
    }

    /// <summary>A wing before a tail of the same paper would melt into one patch with it.</summary>
    private void KeepTailApart(MixedSkeletonData mixed)
    {
        if (Find("back") is { } back && Find("tail") is { } tail && back.colorVariant == tail.colorVariant && ShowsSecondPaper(back) == ShowsSecondPaper(tail))
        {
            tail.colorShift ^= SwappedPapers;
        }

        MixedSlotData Find(string name) => mixed?.slots.Find(slot => slot.name == name) as MixedSlotData;

        bool ShowsSecondPaper(MixedSlotData slot) =>
            mixed.skins.Select(skin => skin.attachments.GetValueOrDefault(slot.name)?.GetValueOrDefault(slot.attachment ?? "")).FirstOrDefault(found => found != null) is { } worn
            && mobuMixerMaterials.Pictures.GetValueOrDefault(worn.path)?.IsMostlySecondPaper == (slot.colorShift != SwappedPapers);
    }

    /// <summary>The sample of a part after the combo's wishes for another stage or skin.</summary>
    public static string OverridePartSample(MobuPartType partType, Dictionary<string, string> combo, IMobuGenesStuff genesStuff)
    {
        var key = partType.ToString();
        return combo.GetValueOrDefault(key) is { } sample
            ? genesStuff.OverridePartSample(key, sample, Number(combo, key + ".stage"), Number(combo, key + ".skin"), combo.ContainsKey("fallback-default"))
            : null;
    }

    /// <returns>-1 without a number.</returns>
    private static int Number(Dictionary<string, string> combo, string key) =>
        int.TryParse(combo.GetValueOrDefault(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : -1;
}
