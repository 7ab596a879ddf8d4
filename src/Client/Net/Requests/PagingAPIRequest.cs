using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Newtonsoft.Json;

namespace Mobu;

public class PagingAPI<T>
{
    [JsonProperty("_items")]
    public List<T> items;

    [JsonProperty("_metadata")]
    public ResponseMetadata metadata;
}

/// <summary>Where a page stands in its list.</summary>
public class ResponseMetadata
{
    public int limit;
    public int offset;
    public int total;
    public bool hasNext;

    public int Page => limit == 0 ? 0 : offset / limit;
}

/// <summary>Reads a whole list: the first page tells how long it is, then the others come side by side. A page that fails is missing.</summary>
/// <param name="funcRequest">Reads a page by its offset and size; null stands for a failure.</param>
public class PagingAPIRequest<T>(Func<int, int, Task<PagingAPI<T>>> funcRequest)
{
    private readonly SortedDictionary<int, List<T>> _results = [];
    private readonly HashSet<int> _requestedPages = [];

    public IReadOnlyDictionary<int, List<T>> Results => _results;

    public ResponseMetadata Metadata { get; private set; }

    public int ItemPerRequest { get; set; } = 100;

    /// <summary>How many pages are asked for at once.</summary>
    public int Batch { get; set; } = 10;

    /// <summary>Once for each object.</summary>
    public async Task SendAsync()
    {
        Metadata = (await Request(0))?.metadata ?? Metadata;
        var pages = ((Metadata?.total ?? 0) + ItemPerRequest - 1) / ItemPerRequest;
        await SideBySide.ForEach(Enumerable.Range(1, Math.Max(pages - 1, 0)), Batch, page => Request(page * ItemPerRequest));
    }

    public List<T> GetItems() => _results.Values.SelectMany(page => page ?? []).ToList();

    private async Task<PagingAPI<T>> Request(int offset)
    {
        if (!_requestedPages.Add(offset))
        {
            return null;
        }
        try
        {
            var page = await funcRequest(offset, ItemPerRequest);
            if (page != null)
            {
                _results[offset] = page.items;
            }
            return page;
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
            return null;
        }
    }
}
