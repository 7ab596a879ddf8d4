/*
 * Keeps a dictionary from id to row beside the inherited ordered list, so that a lookup needs no
 * scan. SetItems and deserialization rebuild the dictionary through UpdateDict, while Add and
 * AddRange extend it row by row. With a duplicate id the list still holds both rows. Code that
 * changes the list by another way has to call UpdateDict before lookups agree with it.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Runtime.Serialization;

namespace Mobu;

/// <summary>A table whose rows are found by id. Of two rows with one id the later one is found.</summary>
public class DataDict<T> : DataList<T>
    where T : class, IIdentifiable
{
    private Dictionary<string, T> _itemDict = [];

    /// <summary>
    /// The live dictionary, not a copy. UpdateDict puts a new one in its place, so a reference kept
    /// across SetItems goes stale.
    /// </summary>
    public Dictionary<string, T> UnsafeDict => _itemDict;

    public bool Has(string id) => TryGet(id, out _);

    public T Get(string id) => TryGet(id, out var item) ? item : null;

    public T Get(int id) => Get(id.ToString(CultureInfo.InvariantCulture));

    public bool TryGet(int id, out T item) => TryGet(id.ToString(CultureInfo.InvariantCulture), out item);

    public bool TryGet(string id, out T item)
    {
        item = null;
        // The null check comes first because a dictionary throws on a null key.
        return id != null && _itemDict.TryGetValue(id, out item);
    }

    public override void SetItems(IEnumerable<T> items)
    {
        base.SetItems(items);
        UpdateDict();
    }

    public override void Add(T item)
    {
        base.Add(item);
        _itemDict[item.Id] = item;
    }

    public override void AddRange(IEnumerable<T> items)
    {
        // The copy allows a table to be added to itself, as a list can't be enumerated while it
        // grows.
        foreach (var item in items.ToList())
        {
            Add(item);
        }
    }

    public virtual void OnDeserialized()
    {
    }

    /// <summary>
    /// Takes null rows and rows with a null id out of the list itself, since neither can be a key,
    /// and then builds a new dictionary.
    /// </summary>
    public virtual void UpdateDict()
    {
        // One broken row must not cost the table.
        var broken = _items.RemoveAll(item => item?.Id == null);
        if (broken > 0)
        {
            Log.Warning("Data", $"{GetType().Name}: left out {broken} rows without an id");
        }
        _itemDict = _items.ToSafeDictionary();
    }

    [OnDeserialized]
    private void AfterRead(StreamingContext context)
    {
        // The hook runs first, so that rows or ids which a subclass changes there are indexed in
        // their final form.
        OnDeserialized();
        UpdateDict();
    }
}

public static class DictionaryExt
{
    public static Dictionary<string, T> ToSafeDictionary<T>(this IEnumerable<T> items)
        where T : IIdentifiable
    {
        var rows = new Dictionary<string, T>();
        foreach (var item in items)
        {
            rows[item.Id] = item;
        }
        return rows;
    }
}
