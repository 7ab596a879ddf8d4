/*
 * Rescales the background when the rectangle changes.
 */
using System;
using System.Numerics;
using Engine;

namespace Mobu.Utility;

/// <summary>Lets a living background cover a rectangle of any shape.</summary>
public class PexilBGEnvelope : Component
{
    public float defaultScale;
    public Transform pexilRT;
    public Transform refRT;

    protected override void RectChanged()
    {
        if (!pexilRT.IsMissing() && !refRT.IsMissing())
        {
            var parts = refRT.Size / Screen.Reference;
            // The larger ratio wins so that both sides are covered: 1.5 by 1 reference screens
            // gives 1.5 times defaultScale.
            pexilRT.LocalScale = new Vector3(Math.Max(parts.X, parts.Y) * defaultScale);
        }
    }
}
