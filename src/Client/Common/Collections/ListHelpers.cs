using System;
using System.Collections.Generic;
using System.Linq;
using System.Runtime.InteropServices;

/// <summary>Reads and changes of lists that may be missing or too short.</summary>
public static partial class GeneralExtensions
{
    public static bool IsNullOrEmpty<T>(this IReadOnlyCollection<T> collection) => collection is not { Count: > 0 };

    public static bool HasAnyElement<T>(this IReadOnlyCollection<T> collection) => collection is { Count: > 0 };

    public static void AddIfNotExist<T>(this List<T> list, T item)
    {
        if (!list.Contains(item))
        {
            list.Add(item);
        }
    }

    /// <param name="compareGetter">The key by which two elements are the same; without it they are compared themselves.</param>
    /// <returns>Whether it was added.</returns>
    public static bool AddIfNotExist<T>(this List<T> list, T item, Func<T, object> compareGetter)
    {
        if (list == null || item == null || list.IndexOfSame(item, compareGetter) >= 0)
        {
            return false;
        }
        list.Add(item);
        return true;
    }

    /// <summary>Puts the item in the place of the one that is the same, else to the end.</summary>
    public static void Upsert<T>(this List<T> list, T item, Func<T, object> compareGetter = null)
    {
        var index = list.IndexOfSame(item, compareGetter);
        if (index >= 0)
        {
            list[index] = item;
        }
        else
        {
            list.Add(item);
        }
    }

    /// <summary>The type's empty value when there is no such element.</summary>
    public static T SafeGet<T>(this IReadOnlyList<T> list, int index) =>
        list != null && index >= 0 && index < list.Count ? list[index] : default;

    /// <summary>Also false for an element that is null.</summary>
    public static bool TryGet<T>(this IReadOnlyList<T> list, int index, out T element)
    {
        element = list.SafeGet(index);
        return element != null && index >= 0 && index < (list?.Count ?? 0);
    }

    /// <summary>The first one with the greatest key; int.MinValue marks what is never chosen.</summary>
    public static T FindMax<T>(this IEnumerable<T> items, Func<T, int> compareGetter)
    {
        T best = default;
        var most = int.MinValue;
        foreach (var item in compareGetter == null ? [] : items ?? [])
        {
            var key = compareGetter(item);
            if (key > most)
            {
                (best, most) = (item, key);
            }
        }
        return best;
    }

    public static IEnumerable<T> ForEach<T>(this IEnumerable<T> items, Action<T> action) => items.ForEach((item, _) => action?.Invoke(item));

    /// <summary>The action also gets the place, counted from 0.</summary>
    public static IEnumerable<T> ForEach<T>(this IEnumerable<T> items, Action<T, int> action)
    {
        var index = 0;
        foreach (var item in items ?? [])
        {
            action?.Invoke(item, index++);
        }
        return items;
    }

    public static List<T> Shuffle<T>(this List<T> list)
    {
        Random.Shared.Shuffle(CollectionsMarshal.AsSpan(list));
        return list;
    }

    /// <summary>Whether both hold the same, in whatever order. Both come back sorted.</summary>
    public static bool IsSame<T>(this List<T> list, List<T> other) => IsSame(list, other, Comparer<T>.Default);

    private static bool IsSame<T>(List<T> list, List<T> other, IComparer<T> order)
    {
        if (list.Count != other.Count)
        {
            return false;
        }
        list.Sort(order);
        other.Sort(order);
        return list.SequenceEqual(other);
    }

    private static int IndexOfSame<T>(this List<T> list, T item, Func<T, object> key)
    {
        if (key == null)
        {
            return list.IndexOf(item);
        }
        var wanted = key(item);
        return list.FindIndex(other => Equals(key(other), wanted));
    }
}
