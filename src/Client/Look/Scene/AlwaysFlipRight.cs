/*
 * Gives the local X and Y scale the sign of the parent's world scale, at each start and again in
 * every fixed step.
 */
using System;
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>Keeps an object readable whatever is mirrored above it.</summary>
public sealed class AlwaysFlipRight : Component
{
    protected override void Created() => Refresh();

    protected override void Enabled() => Refresh();

    protected override void Start() => Refresh();

    protected override void FixedUpdate() => Refresh();

    public void Refresh()
    {
        var above = Transform.Parent?.WorldScale ?? Vector3.One;
        var own = Transform.LocalScale;
        // Own 2 below -1 becomes -2, so the product is positive; Math.Abs keeps repeated calls
        // from flipping it back.
        static float Upright(float own, float above) => above < 0 ? -Math.Abs(own) : Math.Abs(own);
        Transform.LocalScale = new(Upright(own.X, above.X), Upright(own.Y, above.Y), own.Z);
    }
}
