using System.Collections.Generic;
using System.ComponentModel;
using Newtonsoft.Json;

namespace Brelvane.MobuMixer;

// A skeleton as its file tells it: plain records, named and nested like the file. They are shared between all figures
// that are built from them, so nobody changes one after loading. A field without a value was missing in the file.

/// <summary>What bones, slots, constraints and skins have in common.</summary>
public interface ISampleEntryData
{
    string name { get; }
}

public class SampleSkeletonData
{
    public string? name;
    public List<SampleBoneData> bones = [];
    public List<SampleSlotData> slots = [];
    public List<SampleSkinData> skins = [];
    public List<SampleIkData> ik = [];
    public Dictionary<string, Dictionary<string, SampleEventValueData>> events = [];

    /// <summary>Of a body part: its own key into the shared timelines, by name of the animation.</summary>
    public Dictionary<string, string> keyAnimations = [];

    /// <summary>Of a whole figure: its animations by name. Body parts have none.</summary>
    public Dictionary<string, SampleAnimationData>? animations;
}

public sealed class SampleBoneData : ISampleEntryData
{
    [JsonProperty]
    public string name { get; set; } = "";
    public string? parent;
    public float? length;
    public string? color;
    public float? x;
    public float? y;
    public float? rotation;
    [DefaultValue(1f)]
    public float scaleX = 1;
    [DefaultValue(1f)]
    public float scaleY = 1;
    public string? transform;
    public bool? skin;
}

public class SampleSlotData : ISampleEntryData
{
    [JsonProperty]
    public string name { get; set; } = "";
    public string bone = "";
    public string? color;
    public string? attachment;
    public string? blendMode;
}

public sealed class SampleIkData : ISampleEntryData
{
    [JsonProperty]
    public string name { get; set; } = "";
    public string target = "";
    public List<string> bones = [];
    public int? order;
}

public sealed class SampleSkinData : ISampleEntryData
{
    [JsonProperty]
    public string name { get; set; } = "";

    /// <summary>By name of the slot, then by name of the attachment.</summary>
    public Dictionary<string, Dictionary<string, SampleSkinAttachmentData>> attachments = [];
}

public sealed class SampleSkinAttachmentData
{
    public string? type;
    public string? path;
    public float? x;
    public float? y;
    public int? rotation;
    public int width;
    public int height;
    public List<float>? uvs;
    public List<int>? triangles;

    /// <summary>Plain x, y pairs, or for each vertex a count and as many groups of bone, x, y, weight.</summary>
    public List<float>? vertices;

    public List<int>? edges;
    public int? hull;
    public string? end;
    public int? vertexCount;

    /// <summary>A copy that shares the lists.</summary>
    public SampleSkinAttachmentData CloneLite() => (SampleSkinAttachmentData)MemberwiseClone();
}

public sealed class SampleEventValueData
{
    public string? name;
}

public sealed class SampleAnimationData
{
    public Dictionary<string, SampleAnimationSlotData>? slots;
    public Dictionary<string, SampleAnimationBoneData>? bones;
    public List<SampleAnimationDrawOrderData>? drawOrder;
    public List<SampleAnimationEventData>? events;
}

public sealed class SampleAnimationSlotData
{
    public List<SampleAnimationSlotAttachmentData>? attachment;
    public List<SampleAnimationSlotColorData>? color;
}

public sealed class SampleAnimationBoneData
{
    public List<SampleAnimationBoneRotateData>? rotate;
    public List<SampleAnimationBoneTransformData>? translate;
    public List<SampleAnimationBoneTransformData>? scale;
    public List<SampleAnimationBoneTransformData>? shear;
}

/// <summary>A key frame: its time and the curve to the next one.</summary>
public abstract class SampleBaseAnimationTimeData
{
    public float? time;
    public string? curve;
    public float? c2;
    public float? c3;
    public float? c4;
}

public sealed class SampleAnimationSlotAttachmentData : SampleBaseAnimationTimeData
{
    public string? name;
}

public sealed class SampleAnimationSlotColorData : SampleBaseAnimationTimeData
{
    public string? color;
}

public sealed class SampleAnimationBoneRotateData : SampleBaseAnimationTimeData
{
    public float? angle;
}

public sealed class SampleAnimationBoneTransformData : SampleBaseAnimationTimeData
{
    public float? x;
    public float? y;
}

public sealed class SampleAnimationDrawOrderData
{
    public float time;
    public List<SampleAnimationdrawOrderOffsetData> offsets = [];
}

public sealed class SampleAnimationdrawOrderOffsetData
{
    public string slot = "";
    public int offset;
}

public sealed class SampleAnimationEventData
{
    public string name = "";
    public float time;
}
