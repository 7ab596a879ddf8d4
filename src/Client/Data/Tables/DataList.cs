/*
 * Wraps a list of rows and offers it for enumeration, search and sorting. Code that knows a table
 * just as IDataList hands in untyped rows, which the first SetItems casts and passes to the typed
 * one, where subclasses add their own work.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Core;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>A table of the game data: its rows in the order in which they came.</summary>
public class DataList<T> : Data, IDataList, IEnumerable<T>
{
    /// <summary>
    /// Json.NET leaves out members that aren't public unless they carry this attribute.
    /// </summary>
    [JsonProperty]
    protected List<T> _items = [];

    public int Count => _items.Count;

    /// <summary>
    /// The live list, so changes here bypass overrides of Add. For a null field it gives an empty
    /// list that isn't stored.
    /// </summary>
    public List<T> UnsafeItems => _items ?? [];

    public virtual Type DataType => typeof(T);

    public virtual IReadOnlyList<T> Items => _items;

    /// <summary>
    /// The cast is lazy: a row of a wrong type throws while the typed overload copies the rows.
    /// </summary>
    public virtual void SetItems(IEnumerable<object> items) => SetItems(items.Cast<T>());

    public virtual void SetItems(IEnumerable<T> items) => _items = [.. items];

    public virtual void Add(T item) => _items.Add(item);

    public virtual void AddRange(IEnumerable<T> items) => _items.AddRange(items);

    public T Find(Predicate<T> match) => _items.Find(match);

    public List<T> FindAll(Predicate<T> match) => _items.FindAll(match);

    public int FindIndex(Predicate<T> match) => _items.FindIndex(match);

    public void Sort(Comparison<T> comparison) => _items.Sort(comparison);

    public virtual IEnumerator<T> GetEnumerator() => _items.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
