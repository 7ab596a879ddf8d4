using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Engine;

/// <summary>A shape in the world that the pointer finds where no graphic is in the way.</summary>
public abstract class Collider : Component
{
    /// <summary>From the object's pivot.</summary>
    public Vector2 Offset { get; set; }

    public bool Contains(Vector2 worldPoint) => Transform.TryPointToLocal(worldPoint, out var local) && Covers(local - Offset);

    protected abstract bool Covers(Vector2 point);

    protected override void Enabled() => Colliders.All.Add(this);

    protected override void Disabled() => Colliders.All.Remove(this);
}

public class BoxCollider : Collider
{
    public Vector2 Size { get; set; } = Vector2.One;

    protected override bool Covers(Vector2 point) => System.MathF.Abs(point.X) * 2 <= Size.X && System.MathF.Abs(point.Y) * 2 <= Size.Y;
}

public static class Colliders
{
    internal static readonly List<Collider> All = [];

    /// <summary>The nearest one to the eye at a point of the world; of equals the last one that was switched on.</summary>
    public static Collider? At(Vector2 worldPoint)
    {
        Collider? found = null;
        foreach (var collider in All)
        {
            if (collider.Contains(worldPoint) && (found is null || collider.Transform.Position.Z <= found.Transform.Position.Z))
            {
                found = collider;
            }
        }
        return found;
    }

    public static IEnumerable<Collider> AllAt(Vector2 worldPoint) => All.Where(collider => collider.Contains(worldPoint));

    internal static SceneObject? Find(Vector2 pixel)
    {
        if (All.Count == 0 || Camera.Main is not { } camera)
        {
            return null;
        }
        var point = camera.ScreenToWorld(pixel);
        return At(new(point.X, point.Y))?.Owner;
    }
}
