using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Runtime.Serialization;
using Core;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Mobu;

/// <summary>Where a page stands in its list.</summary>
public class Range
{
    public int limit;
    public int offset;
    public bool hasNext;

    /// <summary>-1 while nobody has told it.</summary>
    public int total = -1;
}

/// <summary>A list of records as the services page it, with an index by id.</summary>
public partial class UserResponseData<T> : ResponseData
    where T : class, IUserData
{
    /// <summary>Null when the reply said so.</summary>
    [JsonProperty("_items")]
    protected List<T> _items = [];

    [JsonProperty("_range")]
    protected Range _range;

    [JsonProperty("_metadata")]
    protected Range _metadata;

    private readonly Dictionary<string, T> _itemDict = [];

    public IReadOnlyList<T> Items => _items ?? [];

    public int count => Items.Count;

    public Range Range
    {
        get => _range ?? _metadata ?? (_range = new());
        set => (_range, _metadata) = (value, null);
    }

    public virtual void Reset()
    {
        SetItems([]);
        Range = new();
    }

    /// <summary>Does not look for records that are there already: of two with one id the later one is found.</summary>
    public virtual UserResponseData<T> AddRange(IEnumerable<T> list)
    {
        foreach (var item in list.ToList())
        {
            Append(item);
        }
        return this;
    }

    /// <summary>Keeps the record that is there already.</summary>
    public virtual UserResponseData<T> Add(T item)
    {
        if (!_itemDict.ContainsKey(item.Id))
        {
            Append(item);
        }
        return this;
    }

    public virtual void Remove(string id)
    {
        if (Find(id) is { } found)
        {
            _items.Remove(found);
            _itemDict.Remove(found.Id);
        }
    }

    public virtual T Find(int id)
    {
        var text = id.ToString(CultureInfo.InvariantCulture);
        return Items.FirstOrDefault(item => item?.Id == text);
    }

    public virtual T Find(string id) => string.IsNullOrEmpty(id) ? null : _itemDict.GetValueOrDefault(id);

    public virtual bool Contains(string id) => !string.IsNullOrEmpty(id) && Items.Any(item => item?.Id == id);

    /// <summary>Appends what only the older data has.</summary>
    public virtual UserResponseData<T> MergeOld(UserResponseData<T> oldData)
    {
        if (_items == null)
        {
            return this;
        }
        foreach (var item in oldData?.Items.ToList() ?? [])
        {
            if (item?.Id != null)
            {
                Add(item);
            }
        }
        return this;
    }

    public void SetItems(List<T> list)
    {
        _items = list;
        RebuildIndex();
    }

    /// <summary>Records that were there move to the end, with their new values.</summary>
    public void AddOrReplace(IEnumerable<T> list)
    {
        var newer = list.Where(item => item?.Id != null).ToList();
        var replaced = newer.Select(item => _itemDict.GetValueOrDefault(item.Id)).Where(item => item != null).ToHashSet<T>(ReferenceEqualityComparer.Instance);
        if (replaced.Count > 0)
        {
            _items.RemoveAll(replaced.Contains);
        }
        AddRange(newer);
    }

    public void AddOrReplace(T item)
    {
        Remove(item.Id);
        Add(item);
    }

    public List<T> FindAll(Predicate<T> predicate) => Items.Where(item => predicate(item)).ToList();

    public void RemoveAll(Predicate<T> predicate) => _items?.RemoveAll(item =>
    {
        var isGone = predicate(item);
        if (isGone)
        {
            _itemDict.Remove(item.Id);
        }
        return isGone;
    });

    private void Append(T item)
    {
        (_items ??= []).Add(item);
        _itemDict[item.Id] = item;
    }

    private void RebuildIndex()
    {
        // One broken record must not trouble everybody who walks the list.
        _items?.RemoveAll(item => item?.Id == null);
        _itemDict.Clear();
        foreach (var item in Items)
        {
            _itemDict[item.Id] = item;
        }
    }

    [OnDeserialized]
    private void AfterRead(StreamingContext context) => RebuildIndex();
}

public static class FluxActionExt
{
    /// <summary>How many records the list has on all its pages; 0 when the reply does not tell.</summary>
    public static int GetTotalItem(this FluxAction action)
    {
        try
        {
            return Json.Plain.Read<JObject>(action.response)["_metadata"].ToObject<Range>(Json.Plain).total;
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
            return 0;
        }
    }
}
