using System;
using System.Collections.Generic;

namespace Mobu;

/// <summary>Sorts a list in place by a key of its elements.</summary>
public static class ListExtensions
{
    public static List<T> SortAscBy<T, TKey>(this List<T> list, Func<T, TKey> key)
        where TKey : IComparable<TKey>
    {
        list?.Sort((one, other) => key(one).CompareTo(key(other)));
        return list;
    }

    public static List<T> SortDescBy<T, TKey>(this List<T> list, Func<T, TKey> key)
        where TKey : IComparable<TKey>
    {
        list?.Sort((one, other) => key(other).CompareTo(key(one)));
        return list;
    }
}

public static partial class ExtensionUtils
{
    /// <summary>Adds nothing when one of both is missing.</summary>
    public static void AddRangeSafe<T>(this List<T> list, IEnumerable<T> values)
    {
        if (list != null && values != null)
        {
            list.AddRange(values);
        }
    }
}

public static partial class ObjectExtensions
{
    /// <summary>Replaces what the list holds.</summary>
    public static void Set<T>(this List<T> list, IEnumerable<T> collection)
    {
        list.Clear();
        list.AddRange(collection);
    }
}
