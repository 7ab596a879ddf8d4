using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>Something that can be destroyed while others still hold it.</summary>
public abstract class Destroyable
{
    /// <summary>Ask <see cref="Missing.IsMissing"/> instead: it also answers for null.</summary>
    public bool IsDestroyed { get; internal set; }
}

public static class Missing
{
    /// <summary>Whether it is null or destroyed. The one test for this, also through an interface.</summary>
    public static bool IsMissing([NotNullWhen(false)] this object? thing) =>
        thing is null or Destroyable { IsDestroyed: true };

    /// <summary>The thing itself, or null when it is missing: for "?." and "??".</summary>
    public static T? OrNull<T>(this T? thing) where T : class => thing.IsMissing() ? null : thing;
}
