using System;
using System.Numerics;

namespace Engine.Figures;

/// <summary>Something that a slot can hold.</summary>
public abstract class Attachment(string name)
{
    public string Name { get; } = name;
}

/// <summary>A piece of a texture on a bone, as triangles.</summary>
public abstract class TexturedAttachment(string name, TextureRegion region) : Attachment(name)
{
    public string Path = name;

    public TextureRegion Region { get; } = region;

    /// <summary>Places in the texture, in its pixels, one for each vertex.</summary>
    public Vector2[] TexturePoints { get; protected set; } = [];

    public abstract ReadOnlySpan<ushort> Triangles { get; }

    /// <summary>Writes the place of every vertex, in the figure's space.</summary>
    public abstract void GetVertices(Skeleton skeleton, Bone bone, Span<Vector2> places);
}

/// <summary>A flat picture.</summary>
public sealed class RegionAttachment(string name, TextureRegion region) : TexturedAttachment(name, region)
{
    private static readonly ushort[] Square = [0, 1, 2, 0, 2, 3];

    private readonly Vector2[] corners = new Vector2[4];

    public float X, Y, Rotation, Width, Height;
    public float ScaleX = 1, ScaleY = 1;

    public override ReadOnlySpan<ushort> Triangles => Square;

    /// <summary>Must be called after a change of the fields.</summary>
    public void UpdateOffset()
    {
        var map = Matrix3x2.CreateScale(ScaleX, ScaleY) * Matrix3x2.CreateRotation(Rotation * (MathF.PI / 180)) * Matrix3x2.CreateTranslation(X, Y);
        var half = new Vector2(Width, Height) / 2;
        corners[0] = Vector2.Transform(-half, map);
        corners[1] = Vector2.Transform(half with { X = -half.X }, map);
        corners[2] = Vector2.Transform(half, map);
        corners[3] = Vector2.Transform(half with { Y = -half.Y }, map);
        var area = Region.Area;
        TexturePoints = [new(area.XMin, area.YMax), new(area.XMin, area.YMin), new(area.XMax, area.YMin), new(area.XMax, area.YMax)];
    }

    public override void GetVertices(Skeleton skeleton, Bone bone, Span<Vector2> places)
    {
        for (int i = 0; i < corners.Length; i++)
        {
            places[i] = Vector2.Transform(corners[i], bone.World);
        }
    }
}

/// <summary>Vertices that follow one bone, or several with weights.</summary>
public sealed class VertexPlaces
{
    /// <summary>How many bones each vertex follows, then their indices; empty when all follow the slot's own bone.</summary>
    public int[] Bones = [];

    /// <summary>x and y, or x, y and weight for each bone.</summary>
    public float[] Values = [];

    public void Write(Skeleton skeleton, Bone own, Span<Vector2> places)
    {
        if (Bones.Length == 0)
        {
            for (int i = 0; i < places.Length; i++)
            {
                places[i] = Vector2.Transform(new Vector2(Values[2 * i], Values[2 * i + 1]), own.World);
            }
            return;
        }
        for (int i = 0, bone = 0, value = 0; i < places.Length; i++)
        {
            var sum = Vector2.Zero;
            for (int left = Bones[bone++]; left > 0; left--, value += 3)
            {
                sum += Vector2.Transform(new Vector2(Values[value], Values[value + 1]), skeleton.Bones[Bones[bone++]].World) * Values[value + 2];
            }
            places[i] = sum;
        }
    }
}

/// <summary>A picture that bends.</summary>
public sealed class MeshAttachment(string name, TextureRegion region) : TexturedAttachment(name, region)
{
    private ushort[] triangles = [];

    public float Width, Height;
    public int HullLength;
    public int[] Edges = [];

    /// <summary>Parts of the region's size, from its top left.</summary>
    public float[] RegionUVs = [];

    public VertexPlaces Vertices { get; } = new();

    public override ReadOnlySpan<ushort> Triangles => triangles;

    public void SetTriangles(ReadOnlySpan<int> indices)
    {
        triangles = new ushort[indices.Length];
        for (int i = 0; i < indices.Length; i++)
        {
            triangles[i] = checked((ushort)indices[i]);
        }
    }

    /// <summary>Must be called after a change of <see cref="RegionUVs"/>.</summary>
    public void UpdateUVs()
    {
        var area = Region.Area;
        TexturePoints = new Vector2[RegionUVs.Length / 2];
        for (int i = 0; i < TexturePoints.Length; i++)
        {
            TexturePoints[i] = area.Min + new Vector2(RegionUVs[2 * i], RegionUVs[2 * i + 1]) * area.Size;
        }
    }

    public override void GetVertices(Skeleton skeleton, Bone bone, Span<Vector2> places) => Vertices.Write(skeleton, bone, places);
}

/// <summary>Cuts the slots behind it, up to and with the end slot, to a polygon.</summary>
public sealed class ClippingAttachment(string name) : Attachment(name)
{
    /// <summary>None: all later slots.</summary>
    public SlotData? EndSlot;

    public int VertexCount;

    public VertexPlaces Vertices { get; } = new();
}
