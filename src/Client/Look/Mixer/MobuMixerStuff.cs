/*
 * Builds one creature's skeleton out of loaded samples. LoadSamples and LoadAnimations fill the
 * public maps. GenerateAssetLite then gathers the samples that the combo names, lets
 * SplatSkeletonMixer merge them, puts on the accessories and assembles the animations bone by bone
 * and slot by slot. The timelines of a bone or slot come from the sample it belongs to, through a
 * key into animationCRCMap. Samples must be loaded before generating; without animation headers
 * the merged skeleton is returned before that last step.
 */
using System.Collections.Generic;
using System.Linq;
using Core;
using Newtonsoft.Json.Linq;

namespace Brelvane.MobuMixer;

public interface IMobuMixerStuff
{
    MixedSkeletonData GenerateAssetLite(Dictionary<string, string> adultCombo,
        List<(BoneComboType group, byte variant, byte shift)> colorVariants, string suffix);
}

public sealed class AnimationHeader
{
    public string name;
    /// <summary>
    /// Key into animationCRCMap for samples that bring no key of their own. When it is empty, they
    /// get no timelines in this animation.
    /// </summary>
    public string defaultKey;
    public List<string> crcKeys;
}

/// <summary>The samples and the shared animations, from which it makes the skeleton of any creature.</summary>
public sealed class MobuMixerStuff : IMobuMixerStuff
{
    private const int Version = 1;

    private static readonly string[] AccessorySlots = ["body-air", "body-cheek", "body-ground", "body-hip", "body-neck"];

    /// <summary>
    /// Accessory timelines are laid over these animations only.
    /// </summary>
    private static readonly HashSet<string> IdleAnimations =
        ["action/idle/normal", "action/idle/random-01", "action/idle/random-02", "action/idle/random-03", "action/idle/random-04"];

    /// <summary>
    /// By sample name, which ends in "-" and the suffix for samples of another set.
    /// </summary>
    public Dictionary<string, SampleSkeletonData> sampleSkeletonMap;
    public Dictionary<string, List<string>> sortingRules;
    /// <summary>
    /// By slot name, then by accessory name.
    /// </summary>
    public Dictionary<string, Dictionary<string, SampleAnimationSlotData>> accessoryAnims;
    public List<AnimationHeader> animationHeaders;
    /// <summary>
    /// Samples that give the same key share one entry.
    /// </summary>
    public Dictionary<string, SampleAnimationData> animationCRCMap;

    public void Load(string samplesJson, string animationsJson)
    {
        LoadSamples(samplesJson);
        LoadAnimations(animationsJson);
    }

    /// <summary>
    /// Another version leaves everything as it was. Sorting rules and accessory animations that the
    /// text lacks also keep their earlier values.
    /// </summary>
    public void LoadSamples(string jsonStr)
    {
        var data = Json.Plain.Read<JObject>(jsonStr);
        if ((int?)data["version"] != Version)
        {
            return;
        }
        sampleSkeletonMap = Items((JObject)data["items"]).ToDictionary(item => item.Name, item => SampleJSONLoader.LoadSampleSkeletonData((JObject)item.Value));
        if (data["sortingRules"] is JObject rules)
        {
            sortingRules = Items(rules).ToDictionary(rule => rule.Name, rule => rule.Value.Select(name => (string)name).ToList());
        }
        if (data["accessoryAnims"] is JObject slots)
        {
            accessoryAnims = Items(slots).ToDictionary(slot => slot.Name, slot => Items((JObject)slot.Value)
                .ToDictionary(item => item.Name, item => SampleJSONLoader.LoadSampleAnimationSlotData((JObject)item.Value)));
        }
    }

    /// <summary>
    /// Headers and map are replaced together, because the headers' default keys are looked up in
    /// the map.
    /// </summary>
    public void LoadAnimations(string jsonStr)
    {
        var data = Json.Plain.Read<JObject>(jsonStr);
        if ((int?)data["version"] != Version)
        {
            return;
        }
        var items = (JObject)data["items"];
        animationHeaders = [.. ((JArray)items["header"]).Select(header => LoadAnimationHeader((JObject)header))];
        animationCRCMap = Items((JObject)items["animations"])
            .ToDictionary(item => item.Name, item => SampleJSONLoader.LoadSampleAnimationData((JObject)item.Value));
    }

    public static AnimationHeader LoadAnimationHeader(JObject data) => new()
    {
        name = (string)data["name"],
        defaultKey = (string)data["defaultKey"],
        crcKeys = [.. data["crcKeys"]?.Select(key => (string)key) ?? []],
    };

    private static IEnumerable<JProperty> Items(JObject data) => data.Properties();

    /// <param name="adultCombo">The sample name for every bone group, and the accessories by their slot.</param>
    /// <param name="suffix">Picks another set of samples; empty for the plain ones.</param>
    public MixedSkeletonData GenerateAssetLite(Dictionary<string, string> adultCombo,
        List<(BoneComboType group, byte variant, byte shift)> colorVariants, string suffix)
    {
        // With the suffix "x" the sample "a" is looked up as "a-x".
        string Lookup(string sampleName) => string.IsNullOrEmpty(suffix) ? sampleName : sampleName + "-" + suffix;

        // Follows the order of BONE_NAMES. The combo needs an entry for each group or this throws,
        // though the name in it may be null.
        string[] boneCombo = [.. SplatSkeletonMixer.BONE_NAMES.Select(group => adultCombo[group])];
        var samples = new Dictionary<string, SampleSkeletonData>();
        // Leads from the animation's name and the sample's full name to the timeline key that the
        // sample brings.
        var ownKeys = new Dictionary<string, Dictionary<string, string>>();
        foreach (string name in boneCombo.Where(name => !string.IsNullOrEmpty(name)).Distinct())
        {
            // A sample that is not loaded is passed over and does not reach the mixer.
            if (!sampleSkeletonMap.TryGetValue(Lookup(name), out var sample))
            {
                continue;
            }
            // Stored without the suffix, since boneCombo, which the mixer gets as well, holds the
            // plain names.
            samples.Add(name, sample);
            foreach (var (animation, key) in sample.keyAnimations)
            {
                if (!ownKeys.TryGetValue(animation, out var keys))
                {
                    ownKeys.Add(animation, keys = []);
                }
                keys.TryAdd(Lookup(name), key);
            }
        }

        var mixed = SplatSkeletonMixer.Mix(boneCombo, colorVariants, samples, sortingRules);
        WearAccessories(mixed.skins[0], adultCombo);
        if (animationHeaders == null)
        {
            return mixed;
        }

        mixed.animations = [];
        foreach (var header in animationHeaders)
        {
            var keys = ownKeys.GetValueOrDefault(header.name);
            // An animation for which no chosen sample has a key, and which has no default, is left
            // out altogether.
            if (keys == null && string.IsNullOrEmpty(header.defaultKey))
            {
                continue;
            }
            SampleAnimationData Timelines(string sampleName)
            {
                // With the default "k0" and the key "k1" from sample "a", the bones of "a" take
                // "k1" and those of samples without a key take "k0". A key that is empty or not in
                // the map gives no timelines.
                string key = sampleName != null && keys != null ? keys.GetValueOrDefault(Lookup(sampleName), header.defaultKey) : header.defaultKey;
                return string.IsNullOrEmpty(key) ? null : animationCRCMap.GetValueOrDefault(key);
            }

            var animation = new SampleAnimationData { bones = [], slots = [] };
            foreach (string bone in mixed.bones.Select(bone => bone.name))
            {
                // GetSampleName tells which sample of the combo the bone belongs to, so parts of
                // different samples can move differently within one animation. A bone without a
                // timeline gets no entry.
                if (Timelines(SplatSkeletonMixer.GetSampleName(bone, boneCombo))?.bones?.GetValueOrDefault(bone) is { } timeline)
                {
                    animation.bones[bone] = timeline;
                }
            }
            foreach (string slot in mixed.slots.Select(slot => slot.name))
            {
                if (Timelines(SplatSkeletonMixer.GetSampleName(slot, boneCombo))?.slots?.GetValueOrDefault(slot) is { } timeline)
                {
                    animation.slots[slot] = timeline;
                }
            }
            // Has to come after the slots above, so that an accessory's timeline replaces the one
            // from the samples.
            if (IdleAnimations.Contains(header.name))
            {
                foreach (var (slot, timelines) in accessoryAnims ?? [])
                {
                    if (adultCombo.GetValueOrDefault(slot) is { } accessory && timelines.TryGetValue(accessory, out var timeline))
                    {
                        animation.slots[slot] = timeline;
                    }
                }
            }
            // The offsets depend on where the slots stand after mixing, so the merged list is
            // used. The keys come from the sample of the first bone group.
            animation.drawOrder = DrawOrder(Timelines(boneCombo[0])?.drawOrder, mixed.slots);
            mixed.animations[header.name] = animation;
        }
        return mixed;
    }

    /// <summary>An accessory of the samples shows when it stands under the very name of its slot.</summary>
    private static void WearAccessories(SampleSkinData skin, Dictionary<string, string> adultCombo)
    {
        foreach (string slot in AccessorySlots)
        {
            if (adultCombo.GetValueOrDefault(slot) is not { } accessory || !skin.attachments.TryGetValue(slot, out var attachments))
            {
                continue;
            }
            // Tries the exact name first and then the name with "_00". The attachment found is
            // entered again under the slot's name, and when neither exists the slot stays as it
            // was.
            if (attachments.GetValueOrDefault(accessory) is { } attachment || attachments.TryGetValue(accessory + "_00", out attachment))
            {
                attachments[slot] = attachment;
            }
        }
    }

    /// <summary>The samples only tell which slots come to the front: each moves from its own place to that of the body.</summary>
    private static List<SampleAnimationDrawOrderData> DrawOrder(List<SampleAnimationDrawOrderData> keys, List<SampleSlotData> slots)
    {
        if (keys == null || keys.Count == 0)
        {
            return null;
        }
        // With the slots tail, ear, body the body is at 2, so tail gets the offset 2 and ear gets
        // 1. Slots that are unknown or already at or past the body are dropped. Without a body the
        // index is -1 and no offset remains.
        int body = slots.FindIndex(slot => slot.name == "body");
        return keys.ConvertAll(key => new SampleAnimationDrawOrderData
        {
            time = key.time,
            offsets = [.. key.offsets.Select(offset => (offset.slot, index: slots.FindIndex(slot => slot.name == offset.slot)))
                .Where(offset => offset.index >= 0 && offset.index < body)
                .Select(offset => new SampleAnimationdrawOrderOffsetData { slot = offset.slot, offset = body - offset.index })],
        });
    }
}
