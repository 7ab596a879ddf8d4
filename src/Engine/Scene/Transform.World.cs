using System;
using System.Numerics;

namespace Engine;

/// <summary>Place, turn and scale, below the parent and in the world.</summary>
public sealed partial class Transform
{
    private float z;
    private Quaternion localRotation = Quaternion.Identity;
    private Vector3 localScale = Vector3.One;
    private Matrix4x4 world;
    private bool moved = true;

    /// <summary>The pivot in the parent's space.</summary>
    public Vector3 LocalPosition
    {
        get => new(AnchorPoint + anchoredPosition, z);
        set
        {
            if (z != value.Z)
            {
                z = value.Z;
                MarkMoved();
            }
            AnchoredPosition = new Vector2(value.X, value.Y) - AnchorPoint;
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            // Callers blend rotations by hand, so they don't always come with length 1.
            value = value.LengthSquared() > 0 ? Quaternion.Normalize(value) : Quaternion.Identity;
            if (localRotation == value)
            {
                return;
            }
            localRotation = value;
            MarkMoved();
        }
    }

    /// <summary>May be negative (mirrored) or 0.</summary>
    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            if (localScale == value)
            {
                return;
            }
            localScale = value;
            MarkMoved();
        }
    }

    /// <summary>Turn about x, y and z in degrees, each from 0 up to 360.</summary>
    public Vector3 LocalEuler
    {
        get => Angles.FromRotation(localRotation);
        set => LocalRotation = Angles.ToRotation(value);
    }

    /// <summary>The pivot in the world.</summary>
    public Vector3 Position
    {
        get => LocalToWorld.Translation;
        set => LocalPosition = Parent is null ? value : Parent.PointToLocal(value);
    }

    public Quaternion Rotation
    {
        get => Parent is null ? localRotation : Quaternion.Normalize(Parent.Rotation * localRotation);
        set => LocalRotation = Parent is null ? value : Quaternion.Inverse(Parent.Rotation) * value;
    }

    /// <summary>The product of all scales down to here; exact as long as nothing between is turned.</summary>
    public Vector3 WorldScale => Parent is null ? localScale : Parent.WorldScale * localScale;

    public Matrix4x4 LocalToWorld
    {
        get
        {
            if (moved)
            {
                world = Parent is null ? LocalMatrix : LocalMatrix * Parent.LocalToWorld;
                moved = false;
            }
            return world;
        }
    }

    /// <summary>The same, drawn flat: what a turn about x or y leaves of x and y.</summary>
    public Matrix3x2 FlatToWorld
    {
        get
        {
            var m = LocalToWorld;
            return new(m.M11, m.M12, m.M21, m.M22, m.M41, m.M42);
        }
    }

    public Vector3 PointToWorld(Vector3 local) => Vector3.Transform(local, LocalToWorld);

    public Vector2 PointToWorld(Vector2 local) => Vector2.Transform(local, FlatToWorld);

    /// <summary>A world point in the own space. What a scale of 0 has flattened gives 0.</summary>
    public Vector3 PointToLocal(Vector3 point)
    {
        var m = LocalToWorld;
        float depth = m.M33 == 0 ? 0 : (point.Z - m.M43) / m.M33;
        return TryPointToLocal(new(point.X, point.Y), out var flat) ? new(flat, depth) : new(0, 0, depth);
    }

    /// <summary>Fails where the object is seen from its edge or has a scale of 0.</summary>
    public bool TryPointToLocal(Vector2 point, out Vector2 local) => TryMapBack(FlatToWorld, point, out local);

    /// <summary>Finds the point that a map brings to this one. Fails for what the map leaves without an area.</summary>
    internal static bool TryMapBack(in Matrix3x2 map, Vector2 point, out Vector2 local)
    {
        bool whole = Matrix3x2.Invert(map, out var inverse);
        local = whole ? Vector2.Transform(point, inverse) : default;
        return whole && float.IsFinite(local.X) && float.IsFinite(local.Y);
    }

    /// <summary>Lower left, upper left, upper right, lower right, in the world.</summary>
    public void GetWorldCorners(Span<Vector2> corners)
    {
        var (rect, map) = (Rect, FlatToWorld);
        corners[0] = Vector2.Transform(rect.Min, map);
        corners[1] = Vector2.Transform(new(rect.XMin, rect.YMax), map);
        corners[2] = Vector2.Transform(rect.Max, map);
        corners[3] = Vector2.Transform(new(rect.XMax, rect.YMin), map);
    }

    private Matrix4x4 LocalMatrix
    {
        get
        {
            var m = Matrix4x4.CreateScale(localScale);
            if (!localRotation.IsIdentity)
            {
                m *= Matrix4x4.CreateFromQuaternion(localRotation);
            }
            m.Translation = LocalPosition;
            return m;
        }
    }

    /// <summary>A clean object has only clean ones above it, so a moved one has only moved ones below.</summary>
    private void MarkMoved()
    {
        if (moved)
        {
            return;
        }
        moved = true;
        for (int i = 0; i < children.Count; i++)
        {
            children[i].MarkMoved();
        }
    }
}
