using Engine;

/// <summary>Components of something that may be missing.</summary>
public static partial class GeneralExtensions
{
    public static T SafeGetComponent<T>(this Destroyable target)
        where T : class => target.ObjectOf()?.Get<T>();

    /// <summary>The target must be there.</summary>
    public static T GetOrAddComponent<T>(this Destroyable target)
        where T : Component, new() => target.ObjectOf().GetOrAdd<T>();

    public static bool GetComponent<T>(this Destroyable target, out T found)
        where T : class => (found = target.SafeGetComponent<T>()) != null;

    /// <summary>On the object or below it, where it is switched on.</summary>
    public static bool GetComponentInChildren<T>(this Destroyable target, out T found)
        where T : class => (found = target.ObjectOf()?.GetBelow<T>()) != null;
}
