/*
 * Builds one skeleton out of the sample skeletons that boneCombo names for each group. Mix is the
 * way in: MixEntry orders and picks the bones, slots and constraints, and MixSkins then gathers
 * the attachments for the slots. MixEntry turns each chosen sample into links from a name to the
 * names before it, AddCustomBoneRule adds to these, and Visit walks them into one list. The bones
 * must be settled first, CorrectBones included, because Rebound writes their places in the final
 * list into the meshes.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Brelvane.MobuMixer;

/// <summary>
/// Merges the skeletons of a body and its parts. Names decide what belongs where: an entry belongs to the group whose word
/// its name begins with, else to the body. The entries of the body that a part repeats tell where its own ones come between.
/// </summary>
public static class SplatSkeletonMixer
{
    /// <summary>
    /// The index of a word is also cast to BoneComboType and used as the index in boneCombo, so the
    /// order must match both. The body has to stay at 0, where names without a known word fall.
    /// </summary>
    public static readonly string[] BONE_NAMES = ["body", "back", "ear", "eyes", "horn", "tail", "mouth"];

    private const string Bones = "bones", Slots = "slots", Skins = "skins", Ik = "ik", DefaultSkin = "default";

    public static MixedSkeletonData Mix(string[] boneCombo, List<(BoneComboType group, byte variant, byte shift)> colorVariants,
        Dictionary<string, SampleSkeletonData> samples, Dictionary<string, List<string>> sortingRules)
    {
        var bones = CorrectBones(MixEntry(Bones, boneCombo, samples, sortingRules).Cast<SampleBoneData>().ToList());
        var slots = MixEntry(Slots, boneCombo, samples, sortingRules)
            .Select(slot => (SampleSlotData)Colored(MixedSlotData.FromSample((SampleSlotData)slot), colorVariants)).ToList();
        return new()
        {
            bones = bones,
            slots = slots,
            ik = MixEntry(Ik, boneCombo, samples, null).Cast<SampleIkData>().ToList(),
            skins = MixSkins(boneCombo, samples, bones.ConvertAll(bone => bone.name), [DefaultSkin], slots.ConvertAll(slot => slot.name)),
            events = samples.Values.SelectMany(sample => sample.events.Keys).Distinct()
                .ToDictionary(name => name, _ => new Dictionary<string, SampleEventValueData>()),
        };
    }

    /// <summary>
    /// An entry for the slot's own group wins and ends the search; a body entry only fills in until
    /// then. With body 1 before ear 2, an ear slot goes from 1 to 2 and a tail slot stays at 1.
    /// </summary>
    private static MixedSlotData Colored(MixedSlotData slot, List<(BoneComboType group, byte variant, byte shift)> colorVariants)
    {
        var group = GetSampleBoneType(slot.name);
        foreach (var color in colorVariants)
        {
            if (color.group != group && color.group != BoneComboType.body)
            {
                continue;
            }
            slot.colorVariant = color.variant;
            slot.colorShift = color.shift;
            if (color.group == group)
            {
                break;
            }
        }
        return slot;
    }

    public static BoneComboType GetSampleBoneType(string name) =>
        (BoneComboType)Math.Max(0, Array.FindIndex(BONE_NAMES, word => CustomStartsWith(name, word)));

    public static string GetSampleName(string name, string[] boneCombo) => boneCombo[(int)GetSampleBoneType(name)];

    public static bool IsBodySample(string name) => GetSampleBoneType(name) == BoneComboType.body;

    public static bool CustomStartsWith(string a, string b) => a.StartsWith(b, StringComparison.Ordinal);

    public static IEnumerable<ISampleEntryData> GetEntries(SampleSkeletonData sample, string entryName) => entryName switch
    {
        Bones => sample.bones,
        Slots => sample.slots,
        Ik => sample.ik,
        Skins => sample.skins,
        _ => null,
    };

    /// <summary>The bones, slots or constraints of all samples in one order that keeps the order of each.</summary>
    public static List<ISampleEntryData> MixEntry(string entryName, string[] boneCombo,
        Dictionary<string, SampleSkeletonData> samples, Dictionary<string, List<string>> sortingRules)
    {
        var edges = new Dictionary<string, List<string>>();
        for (int group = 0; group < boneCombo.Length; group++)
        {
            // The body is never skipped, so its sample must be in samples.
            if (group > 0 && string.IsNullOrEmpty(boneCombo[group]))
            {
                continue;
            }
            string word = BONE_NAMES[group];
            string before = null;
            foreach (string name in GetEntries(samples[boneCombo[group]], entryName).Select(entry => entry.name))
            {
                // Links reach across the names that are passed over: an ear sample of body, ear1,
                // tail1, ear2 puts ear1 after body and ear2 after ear1. The first entry starts the
                // chain whatever its name, and gets no link from this sample.
                bool inChain = before == null || (group == 0
                    ? IsBodySample(name)
                    : CustomStartsWith(name, word)
                        || IsBodySample(name) && (CustomStartsWith(name, "body") || CustomStartsWith(name, "shadow")));
                if (!inChain)
                {
                    continue;
                }
                if (before != null)
                {
                    if (!edges.TryGetValue(name, out var earlier))
                    {
                        edges.Add(name, earlier = []);
                    }
                    if (!earlier.Contains(before))
                    {
                        earlier.Add(before);
                    }
                }
                before = name;
            }
        }
        AddCustomBoneRule(edges, sortingRules);

        var sortedNames = new List<string>();
        var visited = new HashSet<string>();
        foreach (var sample in samples.Values)
        {
            foreach (var entry in GetEntries(sample, entryName).Reverse())
            {
                Visit(entry.name, visited, edges, sortedNames);
            }
        }
        return sortedNames.Select(Find).Where(entry => entry != null).ToList();

        // A name behind an at sign may also belong to the group of the rest of it.
        ISampleEntryData Find(string name) => FindIn(GetSampleName(name, boneCombo), name)
            ?? (name.Length > 0 ? FindIn(GetSampleName(name[1..], boneCombo), name) : null);

        ISampleEntryData FindIn(string sampleName, string name) =>
            sampleName != null && samples.TryGetValue(sampleName, out var sample)
                ? GetEntries(sample, entryName).FirstOrDefault(entry => entry.name == name)
                : null;
    }

    /// <summary>A rule puts names before another name; it binds only names that have a place already.</summary>
    public static void AddCustomBoneRule(Dictionary<string, List<string>> edges, Dictionary<string, List<string>> sortingRules)
    {
        foreach (var (name, earlier) in sortingRules ?? [])
        {
            // Keys are names with something before them, so one that only starts chains is skipped
            // on both sides of a rule.
            if (edges.TryGetValue(name, out var known))
            {
                known.AddRange(earlier.Where(edges.ContainsKey));
            }
        }
    }

    /// <summary>
    /// A name is added after those that must precede it. It is marked before the descent, so a loop
    /// ends: with a after b and b after a, visiting a gives b, a.
    /// </summary>
    public static void Visit(string name, HashSet<string> visited, Dictionary<string, List<string>> edges, List<string> sortedNames)
    {
        if (!visited.Add(name))
        {
            return;
        }
        foreach (string earlier in edges.GetValueOrDefault(name) ?? [])
        {
            Visit(earlier, visited, edges, sortedNames);
        }
        sortedNames.Add(name);
    }

    /// <summary>Moves each bone that stands before its parent to the end.</summary>
    public static List<SampleBoneData> CorrectBones(List<SampleBoneData> bones)
    {
        var names = new HashSet<string>();
        var inPlace = new List<SampleBoneData>();
        var deferred = new List<SampleBoneData>();
        foreach (var bone in bones)
        {
            // Only bones in place are noted, so the children of a deferred bone are deferred too.
            // With b under a, c under b and d under c, the order a, c, b, d becomes a, b, c, d.
            if (string.IsNullOrEmpty(bone.parent) || names.Contains(bone.parent))
            {
                names.Add(bone.name);
                inPlace.Add(bone);
            }
            else
            {
                deferred.Add(bone);
            }
        }
        return [.. inPlace, .. deferred];
    }

    public static List<SampleSkinData> MixSkins(string[] boneCombo, Dictionary<string, SampleSkeletonData> samples,
        List<string> boneNames, List<string> skinNames, List<string> slotNames)
    {
        var boneIndexes = boneNames.Select((name, index) => (name, index)).DistinctBy(bone => bone.name)
            .ToDictionary(bone => bone.name, bone => bone.index);
        return skinNames.ConvertAll(skinName =>
        {
            var skin = new SampleSkinData { name = skinName };
            foreach (string slotName in slotNames)
            {
                string sampleName = GetSampleName(slotName, boneCombo);
                var attachments = string.IsNullOrEmpty(sampleName) ? null : GetSlotInSampleSkins(samples, skinName, slotName, sampleName);
                if (attachments == null)
                {
                    // sampleName changes along with the fallback, because the bone numbers in the
                    // attachments count in the list of the sample they come from.
                    attachments = GetSlotInSampleSkins(samples, skinName, slotName, sampleName = boneCombo[(int)BoneComboType.body]);
                }
                if (attachments != null)
                {
                    skin.attachments[slotName] = attachments.ToDictionary(pair => pair.Key,
                        pair => Rebound(pair.Value.CloneLite(), samples[sampleName].bones, boneIndexes));
                }
            }
            return skin;
        });
    }

    /// <summary>
    /// Null when the sample, skin or slot is missing. A null sampleName would throw, so MixSkins
    /// tests for it first.
    /// </summary>
    public static Dictionary<string, SampleSkinAttachmentData> GetSlotInSampleSkins(Dictionary<string, SampleSkeletonData> samples,
        string skinName, string slotName, string sampleName) =>
        samples.GetValueOrDefault(sampleName)?.skins.Find(skin => skin.name == skinName)?.attachments.GetValueOrDefault(slotName);

    /// <summary>A mesh that hangs on several bones counts them in its sample's list; here it learns their new numbers.</summary>
    private static SampleSkinAttachmentData Rebound(SampleSkinAttachmentData attachment, List<SampleBoneData> bones, Dictionary<string, int> boneIndexes)
    {
        // A mesh on one bone has as many vertex numbers as uvs, two a point. One on several bones
        // has more: for each point a count, then bone, x, y and weight for each bone.
        if (attachment.type != "mesh" || attachment.uvs.Count >= attachment.vertices.Count)
        {
            return attachment;
        }
        var vertices = new List<float>(attachment.vertices);
        // For 2, 5, x, y, w, 8, x, y, w the numbers at 1 and 5 are rewritten and the next count is
        // read at 9. A bone that the mix lacks becomes -1.
        for (int i = 0; i < vertices.Count;)
        {
            int count = (int)vertices[i++];
            for (; count > 0; count--, i += 4)
            {
                vertices[i] = boneIndexes.GetValueOrDefault(bones[(int)vertices[i]].name, -1);
            }
        }
        attachment.vertices = vertices;
        return attachment;
    }
}
