/*
 * Looks through the list before each Add or TryAdd, and leaves it unchanged when an equal item is
 * found.
 */
using System.Collections.Generic;

namespace Core;

/// <summary>A list that refuses what it already holds.</summary>
public class HashSetList<T> : List<T>
{
    public HashSetList()
    {
    }

    public HashSetList(IEnumerable<T> collection)
        : base(collection)
    {
    }

    /// <summary>
    /// Drops the answer, so use TryAdd to learn of a refusal.
    /// </summary>
    public new void Add(T item) => TryAdd(item);

    public bool TryAdd(T item)
    {
        if (Contains(item))
        {
            return false;
        }
        base.Add(item);
        return true;
    }
}
