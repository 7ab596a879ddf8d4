/*
 * Turns the parsed JSON of a skeleton into plain records, starting at LoadSampleSkeletonData.
 * There is a loader for each kind of object, and a loader hands others to the helpers Objects, Map
 * and Keys, which walk a list, an object of named entries or an optional list of animation keys.
 * The helpers at the end decide what a missing key, a null or a wrong kind of value becomes, so a
 * change there reaches all records. Names of bones, slots and the like are kept as text and not
 * checked against each other.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace Brelvane.MobuMixer;

/// <summary>Reads the records of a skeleton file. What is missing stays empty; nothing here fails on a missing key.</summary>
public static class SampleJSONLoader
{
    /// <summary>
    /// A missing "animations" gives null, while one that is there but holds no object gives an
    /// empty dictionary. The other collections are empty in both cases.
    /// </summary>
    public static SampleSkeletonData LoadSampleSkeletonData(JObject data) => new()
    {
        name = Text(data, "name"),
        bones = Objects(data, "bones", LoadSampleBoneData),
        slots = Objects(data, "slots", LoadSampleSlotData),
        skins = Objects(data, "skins", LoadSampleSkinData),
        ik = Objects(data, "ik", LoadSampleIkData),
        events = Map(data, "events", values => Map(values, LoadSampleEventValueData)),
        keyAnimations = Entries(data["keyAnimations"]).ToDictionary(entry => entry.Name, entry => (string?)entry.Value ?? ""),
        animations = data.ContainsKey("animations") ? Map(data, "animations", LoadSampleAnimationData) : null,
    };

    /// <summary>
    /// The scale falls back to 1 just when its key is missing. A key with null is read as 0, so the
    /// fallback does not apply.
    /// </summary>
    public static SampleBoneData LoadSampleBoneData(JObject data) => new()
    {
        name = Text(data, "name") ?? "",
        parent = Text(data, "parent"),
        length = GetNullableFloat(data, "length"),
        color = Text(data, "color"),
        x = GetNullableFloat(data, "x"),
        y = GetNullableFloat(data, "y"),
        rotation = GetNullableFloat(data, "rotation"),
        scaleX = GetNullableFloat(data, "scaleX") ?? 1,
        scaleY = GetNullableFloat(data, "scaleY") ?? 1,
        transform = Text(data, "transform"),
        skin = GetNullableBool(data, "skin"),
    };

    public static SampleSlotData LoadSampleSlotData(JObject data) => new()
    {
        name = Text(data, "name") ?? "",
        bone = Text(data, "bone") ?? "",
        color = Text(data, "color"),
        attachment = Text(data, "attachment"),
        blendMode = Text(data, "blendMode"),
    };

    /// <summary>
    /// The bones are names, in the file's order. A null among them becomes an empty name, and
    /// anything but an array gives an empty list.
    /// </summary>
    public static SampleIkData LoadSampleIkData(JObject data) => new()
    {
        name = Text(data, "name") ?? "",
        target = Text(data, "target") ?? "",
        bones = (data["bones"] as JArray)?.Select(bone => (string?)bone ?? "").ToList() ?? [],
        order = GetNullableInt(data, "order"),
    };

    /// <summary>
    /// Two levels of names: the outer key is the slot, the inner one the attachment's name within
    /// it.
    /// </summary>
    public static SampleSkinData LoadSampleSkinData(JObject data) => new()
    {
        name = Text(data, "name") ?? "",
        attachments = Map(data, "attachments", slot => Map(slot, LoadSampleSkinAttachmentData)),
    };

    /// <summary>
    /// Reads the same keys whatever the type says, so the type decides nothing here. A missing
    /// width or height becomes 0; the other fields stay null, which lets a reader tell "not given"
    /// from zero.
    /// </summary>
    public static SampleSkinAttachmentData LoadSampleSkinAttachmentData(JObject data) => new()
    {
        type = Text(data, "type"),
        path = Text(data, "path"),
        x = GetNullableFloat(data, "x"),
        y = GetNullableFloat(data, "y"),
        rotation = GetNullableInt(data, "rotation"),
        width = GetNullableInt(data, "width") ?? 0,
        height = GetNullableInt(data, "height") ?? 0,
        uvs = GetNullableFloatList(data, "uvs"),
        triangles = GetNullableIntList(data, "triangles"),
        vertices = GetNullableFloatList(data, "vertices"),
        edges = GetNullableIntList(data, "edges"),
        hull = GetNullableInt(data, "hull"),
        end = Text(data, "end"),
        vertexCount = GetNullableInt(data, "vertexCount"),
    };

    public static SampleEventValueData LoadSampleEventValueData(JObject data) => new() { name = Text(data, "name") };

    /// <summary>
    /// For all four parts null means that the key is missing, and an empty collection that it is
    /// there without entries.
    /// </summary>
    public static SampleAnimationData LoadSampleAnimationData(JObject data) => new()
    {
        slots = data.ContainsKey("slots") ? Map(data, "slots", LoadSampleAnimationSlotData) : null,
        bones = data.ContainsKey("bones") ? Map(data, "bones", LoadSampleAnimationBoneData) : null,
        drawOrder = Keys(data, "drawOrder", LoadSampleAnimationDrawOrderData),
        events = Keys(data, "events", LoadSampleAnimationEventData),
    };

    public static SampleAnimationSlotData LoadSampleAnimationSlotData(JObject data) => new()
    {
        attachment = Keys(data, "attachment", LoadSampleAnimationSlotAttachmentData),
        color = Keys(data, "color", LoadSampleAnimationSlotColorData),
    };

    /// <summary>
    /// The initializer sets what is special to this kind of key, then the shared method adds time
    /// and curve to the same object and returns it.
    /// </summary>
    public static SampleAnimationSlotAttachmentData LoadSampleAnimationSlotAttachmentData(JObject data) =>
        ReadSampleBaseAnimationTimeData(data, new SampleAnimationSlotAttachmentData { name = Text(data, "name") });

    public static SampleAnimationSlotColorData LoadSampleAnimationSlotColorData(JObject data) =>
        ReadSampleBaseAnimationTimeData(data, new SampleAnimationSlotColorData { color = Text(data, "color") });

    /// <summary>
    /// Translate, scale and shear share one form of key. A missing x or y stays null, because the
    /// right default depends on the track and is not known to the loader.
    /// </summary>
    public static SampleAnimationBoneData LoadSampleAnimationBoneData(JObject data) => new()
    {
        rotate = Keys(data, "rotate", LoadSampleAnimationBoneRotateData),
        translate = Keys(data, "translate", LoadSampleAnimationBoneTransformData),
        scale = Keys(data, "scale", LoadSampleAnimationBoneTransformData),
        shear = Keys(data, "shear", LoadSampleAnimationBoneTransformData),
    };

    public static SampleAnimationBoneRotateData LoadSampleAnimationBoneRotateData(JObject data) =>
        ReadSampleBaseAnimationTimeData(data, new SampleAnimationBoneRotateData { angle = GetNullableFloat(data, "angle") });

    public static SampleAnimationBoneTransformData LoadSampleAnimationBoneTransformData(JObject data) =>
        ReadSampleBaseAnimationTimeData(data, new SampleAnimationBoneTransformData
        {
            x = GetNullableFloat(data, "x"),
            y = GetNullableFloat(data, "y"),
        });

    /// <summary>
    /// Does not go through the shared reading of time and curve: there is no curve here, and a
    /// missing time is 0 at once, not null.
    /// </summary>
    public static SampleAnimationDrawOrderData LoadSampleAnimationDrawOrderData(JObject data) => new()
    {
        time = GetNullableFloat(data, "time") ?? 0,
        offsets = Objects(data, "offsets", LoadSampleAnimationdrawOrderOffsetData),
    };

    public static SampleAnimationdrawOrderOffsetData LoadSampleAnimationdrawOrderOffsetData(JObject data) => new()
    {
        slot = Text(data, "slot") ?? "",
        offset = GetNullableInt(data, "offset") ?? 0,
    };

    public static SampleAnimationEventData LoadSampleAnimationEventData(JObject data) => new()
    {
        name = Text(data, "name") ?? "",
        time = GetNullableFloat(data, "time") ?? 0,
    };

    /// <summary>
    /// Fills the key it is given and returns that same object; T keeps the caller's own type, so
    /// the loaders need no cast.
    /// </summary>
    public static T ReadSampleBaseAnimationTimeData<T>(JObject data, T key) where T : SampleBaseAnimationTimeData
    {
        // Stays null when missing, so the reader of the keys has to choose the start time.
        key.time = GetNullableFloat(data, "time");
        // Read as text because the value may be a word or a number: 0.25 in the file arrives as
        // "0.25" and has to be parsed by whoever uses it.
        key.curve = Text(data, "curve");
        key.c2 = GetNullableFloat(data, "c2");
        key.c3 = GetNullableFloat(data, "c3");
        key.c4 = GetNullableFloat(data, "c4");
        return key;
    }

    // A key that is present with null counts as present: zero, false, an empty list.

    public static int? GetNullableInt(JObject data, string key) =>
        data.TryGetValue(key, out var value) ? (int?)value ?? 0 : null;

    /// <summary>
    /// No key gives null, a null gives 0, and 2.5 gives 2.5. Text that is not a number throws.
    /// </summary>
    public static float? GetNullableFloat(JObject data, string key) =>
        data.TryGetValue(key, out var value) ? (float?)value ?? 0 : null;

    public static bool? GetNullableBool(JObject data, string key) =>
        data.TryGetValue(key, out var value) ? (bool?)value ?? false : null;

    /// <summary>
    /// A null in place of the list gives an empty list, but a null inside it throws, since the
    /// elements are cast to a plain float.
    /// </summary>
    public static List<float>? GetNullableFloatList(JObject data, string key) =>
        data.TryGetValue(key, out var value) ? [.. value.Select(number => (float)number)] : null;

    public static List<int>? GetNullableIntList(JObject data, string key) =>
        data.TryGetValue(key, out var value) ? [.. value.Select(number => (int)number)] : null;

    /// <summary>
    /// A missing key and a null both give null. Numbers and booleans are turned into text; an
    /// object or an array throws.
    /// </summary>
    public static string? Text(JObject data, string key) => (string?)data[key];

    /// <summary>
    /// A missing key, a null or anything but an array gives an empty list. The elements must be
    /// objects: a null or a number among them fails the cast.
    /// </summary>
    public static List<T> Objects<T>(JObject data, string key, Func<JObject, T> load) =>
        (data[key] as JArray)?.Select(item => load((JObject)item)).ToList() ?? [];

    /// <summary>The named objects inside an object, each loaded.</summary>
    public static Dictionary<string, T> Map<T>(JObject data, string key, Func<JObject, T> load) =>
        data[key] is JObject entries ? Map(entries, load) : [];

    /// <summary>
    /// Names cannot clash in ToDictionary, since a JObject holds a property name just once. A value
    /// that is not an object fails the cast.
    /// </summary>
    private static Dictionary<string, T> Map<T>(JObject entries, Func<JObject, T> load) =>
        Entries(entries).ToDictionary(entry => entry.Name, entry => load((JObject)entry.Value));

    /// <summary>
    /// Takes a missing token, a null or another kind of value as an object without properties, so
    /// callers need no check.
    /// </summary>
    private static IEnumerable<JProperty> Entries(JToken? data) => (data as JObject)?.Properties() ?? [];

    /// <summary>
    /// Unlike Objects, keeps a missing key apart from an empty list: without "rotate" the result is
    /// null, with "rotate": [] it is an empty list.
    /// </summary>
    private static List<T>? Keys<T>(JObject data, string key, Func<JObject, T> load) =>
        data.ContainsKey(key) ? Objects(data, key, load) : null;
}
