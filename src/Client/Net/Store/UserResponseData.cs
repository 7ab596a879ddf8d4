using System;
using System.Collections.Generic;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>Where a page stands in its list.</summary>
public class Range
{
    public int limit;
    public int offset;
    public bool hasNext;
    public int total = -1;
}

/// <summary>A list of records as the services page it, with an index by id.</summary>
public partial class UserResponseData<T> : ResponseData
    where T : class, IUserData
{
    [JsonProperty("_items")]
    protected List<T> _items = [];

    [JsonProperty("_range")]
    protected Range _range;

    [JsonProperty("_metadata")]
    protected Range _metadata;

    public IReadOnlyList<T> Items => _items;

    public virtual T Find(string id) => throw new NotImplementedException();
}
