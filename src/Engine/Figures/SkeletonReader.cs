/*
 * Builds a SkeletonData from the already parsed records of a skeleton file. Read goes through the
 * sections in the order in which they depend on each other: bones, slots, IK, skins, events,
 * animations. Each later section looks names up in what the earlier ones have put into the same
 * data object and keeps references or indexes. A name that can't be found ends the whole read with
 * an exception, except inside a skin, where a failing attachment is left out and the rest goes on.
 * Lengths and positions are scaled on the way; angles, scale factors, shear and weights are not.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Brelvane.MobuMixer;

namespace Engine.Figures;

/// <summary>Turns the records of a skeleton file into a skeleton. Sizes and places are multiplied by <see cref="Scale"/>.</summary>
public class SkeletonReader
{
    /// <summary>Gives the part of a texture that a slot shows under a path; null drops the picture.</summary>
    private readonly Func<SlotData, string, TextureRegion?> region;

    public SkeletonReader(Func<SlotData, string, TextureRegion?> region)
    {
        ArgumentNullException.ThrowIfNull(region);
        this.region = region;
    }

    /// <summary>
    /// Set it before Read: the numbers are multiplied while they are read, and the result only
    /// notes the factor that was used.
    /// </summary>
    public float Scale { get; set; } = 1;

    /// <param name="logError">Warn of every picture that had to be left out.</param>
    public SkeletonData Read(SampleSkeletonData record, bool logError)
    {
        ArgumentNullException.ThrowIfNull(record);
        var data = new SkeletonData { Scale = Scale };
        // Parents have to stand before their children, because ReadBone searches only the bones
        // added so far.
        foreach (var bone in record.bones)
        {
            data.Bones.Add(ReadBone(bone, data));
        }
        foreach (var slot in record.slots)
        {
            data.Slots.Add(ReadSlot(slot, data));
        }
        foreach (var ik in record.ik)
        {
            data.IkConstraints.Add(ReadIk(ik, data));
        }
        foreach (var skin in record.skins)
        {
            ReadSkin(skin, data, record.name ?? "", logError);
        }
        foreach (string name in record.events.Keys)
        {
            data.Events.Add(new(name));
        }
        // A record without animations counts as an empty one. Any failure ends the read; the
        // wrapper adds which animation it was and keeps the cause as inner exception.
        foreach (var (name, animation) in record.animations ?? [])
        {
            try
            {
                data.Animations.Add(ReadAnimation(name, animation, data));
            }
            catch (Exception e)
            {
                throw new InvalidOperationException("Error reading animation: " + name, e);
            }
        }
        return data;
    }

    /// <summary>The colour that a slot has by itself.</summary>
    protected virtual Color ReadSlotColor(SampleSlotData slot) =>
        string.IsNullOrEmpty(slot.color) ? Color.White : ReadColor(slot.color);

    /// <summary>
    /// Takes exactly eight characters. An animation key without a colour arrives here as empty text
    /// and throws, while a slot without one gets white before it comes this far.
    /// </summary>
    protected static Color ReadColor(string text)
    {
        if (text.Length != 8)
        {
            throw new ArgumentException("Color hexidecimal length must be 8, recieved: " + text, nameof(text));
        }
        return Color.Parse(text);
    }

    private BoneData ReadBone(SampleBoneData bone, SkeletonData data)
    {
        // No parent name makes a root bone; a name that isn't found throws instead of quietly
        // making another root.
        var parent = string.IsNullOrEmpty(bone.parent) ? null
            : data.FindBone(bone.parent) ?? throw new InvalidOperationException("Parent bone not found: " + bone.parent);
        // The count is the index this bone is about to get, since Read adds it only after this
        // returns. A length of 10 at a Scale of 0.5 becomes 5.
        return new(data.Bones.Count, bone.name, parent)
        {
            Length = Scale * (bone.length ?? 0),
            X = Scale * (bone.x ?? 0),
            Y = Scale * (bone.y ?? 0),
            Rotation = bone.rotation ?? 0,
            ScaleX = bone.scaleX,
            ScaleY = bone.scaleY,
            TransformMode = Parse(bone.transform, TransformMode.Normal),
            SkinRequired = bone.skin ?? false,
        };
    }

    private SlotData ReadSlot(SampleSlotData slot, SkeletonData data)
    {
        var bone = data.FindBone(slot.bone) ?? throw new InvalidOperationException("Slot bone not found: " + slot.bone);
        return new(data.Slots.Count, slot.name, bone)
        {
            Color = ReadSlotColor(slot),
            AttachmentName = string.IsNullOrEmpty(slot.attachment) ? null : slot.attachment,
            BlendMode = Parse(slot.blendMode, BlendMode.Normal),
        };
    }

    /// <summary>
    /// Bones keep the order in which the record names them. One unknown bone or target fails the
    /// read.
    /// </summary>
    private static IkConstraintData ReadIk(SampleIkData ik, SkeletonData data)
    {
        var constraint = new IkConstraintData(ik.name)
        {
            Order = ik.order ?? 0,
            Target = data.FindBone(ik.target) ?? throw new InvalidOperationException("IK target bone not found: " + ik.target),
        };
        foreach (string bone in ik.bones)
        {
            constraint.Bones.Add(data.FindBone(bone) ?? throw new InvalidOperationException("IK bone not found: " + bone));
        }
        return constraint;
    }

    private void ReadSkin(SampleSkinData record, SkeletonData data, string figure, bool logError)
    {
        var skin = new Skin(record.name);
        foreach (var (slot, attachments) in record.attachments)
        {
            // An unknown slot gives -1. A region or mesh then fails at the lookup in data.Slots,
            // so it is dropped and reported like any other bad attachment.
            int index = data.FindSlot(slot)?.Index ?? -1;
            foreach (var (name, attachment) in attachments)
            {
                try
                {
                    // Null stands for a kind that is passed over on purpose, so it gives no
                    // warning, unlike an exception.
                    if (ReadAttachment(attachment, index, name, data) is { } read)
                    {
                        skin.SetAttachment(index, name, read);
                    }
                }
                catch (Exception e)
                {
                    if (logError)
                    {
                        EngineLog.Warning($"Error reading attachment: {name} {attachment.path}, skin: {skin.Name}, slotEntry: {slot}, pexilName: {figure} ({e.Message})");
                    }
                }
            }
        }
        data.Skins.Add(skin);
        // The comparison is exact, and if several skins have this name, the last one wins.
        if (skin.Name == "default")
        {
            data.DefaultSkin = skin;
        }
    }

    /// <summary>
    /// Has three outcomes for ReadSkin: an attachment to store, null for a known kind that isn't
    /// supported, or an exception for a broken or unknown one. The kind is compared without regard
    /// to case, and none at all means a region.
    /// </summary>
    private Attachment? ReadAttachment(SampleSkinAttachmentData record, int slot, string name, SkeletonData data)
    {
        switch (string.IsNullOrEmpty(record.type) ? "region" : record.type.ToLowerInvariant())
        {
            case "boundingbox" or "linkedmesh" or "path" or "point":
                return null;
            case "clipping":
                var clip = new ClippingAttachment(name) { VertexCount = record.vertexCount ?? 0 };
                if (!string.IsNullOrEmpty(record.end))
                {
                    clip.EndSlot = data.FindSlot(record.end) ?? throw new InvalidOperationException("Clipping end slot not found: " + record.end);
                }
                // Two numbers a vertex: with a vertexCount of 4, a list of 8 values is read as
                // plain x and y, any other length as weighted.
                ReadVertices(record.vertices ?? [], clip.Vertices, clip.VertexCount * 2);
                return clip;
            case var kind and ("region" or "mesh"):
                string path = string.IsNullOrEmpty(record.path) ? name : record.path;
                var place = region(data.Slots[slot], path) ?? throw new InvalidOperationException($"no picture \"{path}\" in the atlas");
                return kind == "mesh" ? ReadMesh(record, name, path, place) : ReadRegion(record, name, path, place);
            default:
                throw new InvalidOperationException($"unknown kind \"{record.type}\"");
        }
    }

    private RegionAttachment ReadRegion(SampleSkinAttachmentData record, string name, string path, TextureRegion place)
    {
        var flat = new RegionAttachment(name, place)
        {
            Path = path,
            X = Scale * (record.x ?? 0),
            Y = Scale * (record.y ?? 0),
            Rotation = record.rotation ?? 0,
            Width = Scale * record.width,
            Height = Scale * record.height,
        };
        // Comes after the initializer, so that it meets the final place, rotation and size.
        flat.UpdateOffset();
        return flat;
    }

    private MeshAttachment ReadMesh(SampleSkinAttachmentData record, string name, string path, TextureRegion place)
    {
        var mesh = new MeshAttachment(name, place)
        {
            Path = path,
            Width = Scale * record.width,
            Height = Scale * record.height,
            RegionUVs = [.. record.uvs ?? []],
            HullLength = (record.hull ?? 0) * 2,
            Edges = [.. record.edges ?? []],
        };
        // RegionUVs must be set by now: it has two values a vertex, so its length is also that of
        // a plain vertex list.
        ReadVertices(record.vertices ?? [], mesh.Vertices, mesh.RegionUVs.Length);
        mesh.SetTriangles((record.triangles ?? []).ToArray());
        mesh.UpdateUVs();
        return mesh;
    }

    /// <summary>A list of any other length than that of plain places carries weights.</summary>
    private void ReadVertices(List<float> values, VertexPlaces target, int plainLength)
    {
        // The lengths can't be confused as long as every vertex has a bone: a weighted vertex
        // takes at least 5 values (a count and four for one bone), a plain one 2.
        if (values.Count == plainLength)
        {
            target.Values = [.. values.Select(v => v * Scale)];
            return;
        }
        var bones = new List<int>();
        var places = new List<float>();
        // Each vertex is a bone count, then index, x, y and weight for each bone. At a Scale of 2,
        // the values 2, 0, 10, 0, .5, 1, 4, 0, .5 give the Bones 2, 0, 1 and the Values 20, 0, .5,
        // 8, 0, .5. The indexes are kept as they are, so data.Bones must have the order of the
        // record. A list that breaks off early throws.
        for (int i = 0; i < values.Count;)
        {
            int count = (int)values[i++];
            bones.Add(count);
            for (; count > 0; count--, i += 4)
            {
                bones.Add((int)values[i]);
                places.AddRange([values[i + 1] * Scale, values[i + 2] * Scale, values[i + 3]]);
            }
        }
        (target.Bones, target.Values) = ([.. bones], [.. places]);
    }

    private Animation ReadAnimation(string name, SampleAnimationData record, SkeletonData data)
    {
        var timelines = new List<Timeline>();
        foreach (var (slotName, slot) in record.slots ?? [])
        {
            int index = data.FindSlot(slotName)?.Index ?? throw new InvalidOperationException("Slot not found: " + slotName);
            if (slot.attachment is { } names)
            {
                timelines.Add(Fill(new AttachmentTimeline(index, names.Count), names, static (t, i, key) => t.Names[i] = key.name));
            }
            if (slot.color is { } colors)
            {
                timelines.Add(Curve(new ColorTimeline(index, colors.Count), colors, static (t, i, key) => t.Colors[i] = ReadColor(key.color ?? "")));
            }
        }
        foreach (var (boneName, bone) in record.bones ?? [])
        {
            int index = data.FindBone(boneName)?.Index ?? throw new InvalidOperationException("Bone not found: " + boneName);
            if (bone.rotate is { } turns)
            {
                timelines.Add(Curve(new BoneTimeline(BoneChannel.Rotate, index, turns.Count), turns, static (t, i, key) => t.Values[i] = (key.angle ?? 0, 0)));
            }
            // A missing coordinate gets the value that changes nothing: 0 for moves and shear, 1
            // for scale. So a scale key with only an x of 2 becomes (2, 1). Only translation is a
            // length and takes Scale.
            AddMoves(BoneChannel.Translate, index, bone.translate, 0, Scale);
            AddMoves(BoneChannel.Scale, index, bone.scale, 1, 1);
            AddMoves(BoneChannel.Shear, index, bone.shear, 0, 1);
        }
        if (record.drawOrder is { } orders)
        {
            var timeline = new DrawOrderTimeline(orders.Count);
            for (int i = 0; i < orders.Count; i++)
            {
                (timeline.Times[i], timeline.Orders[i]) = (orders[i].time, ReadDrawOrder(orders[i].offsets, data));
            }
            timelines.Add(timeline);
        }
        if (record.events is { } events)
        {
            var timeline = new EventTimeline(events.Count);
            for (int i = 0; i < events.Count; i++)
            {
                timeline.Times[i] = events[i].time;
                timeline.Events[i] = data.FindEvent(events[i].name) ?? throw new InvalidOperationException("Event not found: " + events[i].name);
            }
            timelines.Add(timeline);
        }
        // The duration is the latest last key, such as 2 for timelines ending at 1.5 and 2. This
        // relies on keys in ascending time. Empty timelines count as 0, and DefaultIfEmpty keeps
        // Max from throwing when there are none.
        return new(name, timelines, timelines.Select(t => t.Times.LastOrDefault()).DefaultIfEmpty().Max());

        void AddMoves(BoneChannel channel, int index, List<SampleAnimationBoneTransformData>? keys, float missing, float factor)
        {
            if (keys is not null)
            {
                timelines.Add(Curve(new BoneTimeline(channel, index, keys.Count), keys,
                    (t, i, key) => t.Values[i] = ((key.x ?? missing) * factor, (key.y ?? missing) * factor)));
            }
        }
    }

    /// <summary>
    /// The timeline must have been made for keys.Count keys, as each caller does. A key without a
    /// time is at 0.
    /// </summary>
    private static T Fill<T, TKey>(T timeline, List<TKey> keys, Action<T, int, TKey> set) where T : Timeline where TKey : SampleBaseAnimationTimeData
    {
        for (int i = 0; i < keys.Count; i++)
        {
            timeline.Times[i] = keys[i].time ?? 0;
            set(timeline, i, keys[i]);
        }
        return timeline;
    }

    private static T Curve<T, TKey>(T timeline, List<TKey> keys, Action<T, int, TKey> set) where T : CurveTimeline where TKey : SampleBaseAnimationTimeData
    {
        for (int i = 0; i < keys.Count; i++)
        {
            timeline.Curves[i] = ReadCurve(keys[i]);
        }
        return Fill(timeline, keys, set);
    }

    /// <summary>
    /// No curve is linear, a number is the first Bezier value, and any other text is stepped.
    /// "0.25" with only c3 = .75 gives Bezier(.25, 0, .75, 1). The invariant culture keeps the
    /// point a decimal point on every system.
    /// </summary>
    private static KeyCurve ReadCurve(SampleBaseAnimationTimeData key)
    {
        if (string.IsNullOrEmpty(key.curve))
        {
            return KeyCurve.Linear;
        }
        return float.TryParse(key.curve, NumberStyles.Float, CultureInfo.InvariantCulture, out float x)
            ? KeyCurve.Bezier(x, key.c2 ?? 0, key.c3 ?? 1, key.c4 ?? 1)
            : KeyCurve.Stepped;
    }

    /// <summary>Offsets move slots along the order; the others close up. A taken place passes a slot on to the next free one.</summary>
    private static int[]? ReadDrawOrder(List<SampleAnimationdrawOrderOffsetData> offsets, SkeletonData data)
    {
        if (offsets.Count == 0)
        {
            return null;
        }
        int[] order = new int[data.Slots.Count];
        // Zero is a valid slot, so -1 marks a free place.
        Array.Fill(order, -1);
        var others = new Queue<int>();
        int next = 0;
        foreach (var offset in offsets)
        {
            int slot = data.FindSlot(offset.slot)?.Index ?? throw new InvalidOperationException("Slot not found: " + offset.slot);
            // Offsets must come in ascending slot order. Everything below next is already placed
            // or queued, so a slot named twice ends here too.
            if (slot < next)
            {
                throw new InvalidOperationException($"Slot \"{offset.slot}\" is out of order");
            }
            while (next < slot)
            {
                others.Enqueue(next++);
            }
            // Here next equals slot. With four slots and slot 0 moved by 2, place 2 gets 0 and the
            // rest fill up to 1, 2, 0, 3. If slot 1 then also asks for place 2, it gets 3. A place
            // outside the array throws.
            int place = next + offset.offset;
            while (order[place] >= 0)
            {
                place++;
            }
            order[place] = next++;
        }
        while (next < order.Length)
        {
            others.Enqueue(next++);
        }
        // Each slot was either placed or queued once, so the queue holds just as many as there are
        // free places, still in their old order.
        for (int i = 0; i < order.Length; i++)
        {
            if (order[i] < 0)
            {
                order[i] = others.Dequeue();
            }
        }
        return order;
    }

    /// <summary>
    /// Empty text gives the fallback, but a name that the enum doesn't have throws.
    /// </summary>
    private static T Parse<T>(string? text, T missing) where T : struct, Enum =>
        string.IsNullOrEmpty(text) ? missing : Enum.Parse<T>(text, ignoreCase: true);
}
