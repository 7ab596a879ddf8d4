/*
 * Adds, overwrites, reads and compares dictionary entries, with no exception when a key is absent
 * or already there.
 */
using System.Collections.Generic;
using System.Linq;

public static partial class GeneralExtensions
{
    /// <summary>
    /// The first value wins: a key that is present keeps what it has, and the caller is not told.
    /// </summary>
    public static void AddIfNotExist<TKey, TValue>(this Dictionary<TKey, TValue> map, TKey key, TValue value) => map.TryAdd(key, value);

    public static void SafeSet<TKey, TValue>(this Dictionary<TKey, TValue> map, TKey key, TValue value) => map[key] = value;

    /// <summary>
    /// Only an absent key gives the default; a stored null comes back as null.
    /// </summary>
    public static TValue SafeGet<TKey, TValue>(this IReadOnlyDictionary<TKey, TValue> map, TKey key, TValue defaultValue = default) =>
        map.TryGetValue(key, out var value) ? value : defaultValue;

    /// <summary>A missing map only equals a missing one.</summary>
    public static bool IsValueEquals(this IReadOnlyDictionary<string, string> map, IReadOnlyDictionary<string, string> other) =>
        map == null || other == null
            ? map == other
            : map.Count == other.Count && map.All(entry => other.TryGetValue(entry.Key, out var value) && value == entry.Value);
}
