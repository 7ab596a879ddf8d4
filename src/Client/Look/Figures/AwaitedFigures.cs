using System;
using System.Runtime.CompilerServices;
using Engine;
using Engine.Figures;

namespace Mobu.Look;

/// <summary>Lists use their graphics again while figures still load: only the one that was asked for last may appear.</summary>
internal static class AwaitedFigures
{
    private static readonly ConditionalWeakTable<SkeletonGraphic, object> _latest = [];

    /// <returns>Tells whether the graphic still exists and nobody has asked for another figure since.</returns>
    public static Func<bool> Await(this SkeletonGraphic graphic)
    {
        var request = new object();
        if (graphic != null)
        {
            _latest.AddOrUpdate(graphic, request);
        }
        return () => !graphic.IsMissing() && _latest.TryGetValue(graphic, out var latest) && latest == request;
    }
}
