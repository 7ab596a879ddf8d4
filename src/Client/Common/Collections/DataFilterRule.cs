using System.Collections.Generic;

namespace Mobu;

/// <summary>Decides for one item at a time whether it stays, and remembers what stayed.</summary>
public abstract class DataFilterRule<T>
    where T : class
{
    private readonly List<T> _items = [];

    protected DataFilterRule() => Items = _items.AsReadOnly();

    /// <summary>Others take no part.</summary>
    public bool Enable { get; set; }

    /// <summary>Something has changed since the last run.</summary>
    public bool IsModified { get; set; }

    /// <summary>What the last run let through.</summary>
    public IReadOnlyList<T> Items { get; }

    /// <summary>The lowest comes first. A rule that changes often comes late.</summary>
    public virtual int Priority => 0;

    public abstract bool IsMatch(T item);

    public IReadOnlyList<T> Filter(IEnumerable<T> items)
    {
        _items.Clear();
        foreach (var item in items)
        {
            if (IsMatch(item))
            {
                _items.Add(item);
            }
        }
        return Items;
    }
}
