using System;
using System.Collections.Generic;

namespace Engine.Figures;

/// <summary>A figure that can be put on a canvas, in any size: it keeps how it is read and reads it once for each scale.</summary>
public sealed class SkeletonDataAsset(string name, Func<float, SkeletonData> read, float scale = 1)
{
    private readonly Func<float, SkeletonData> read = read;
    private SkeletonData? data;

    /// <summary>A figure that was built in code, in one size.</summary>
    public SkeletonDataAsset(string name, SkeletonData data, float scale = 1) : this(name, _ => data, scale) { }

    public string Name { get; } = name;

    public float Scale { get; } = scale;

    public SkeletonData Data => data ??= read(Scale);

    public SkeletonDataAsset WithScale(float other) => other == Scale ? this : new(Name, read, other);

    public IReadOnlyList<Animation> Animations => Data.Animations;
}
