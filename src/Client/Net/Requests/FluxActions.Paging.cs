using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;

namespace Mobu;

/// <summary>Whole lists, page by page. The states fill as the pages come; the caller gets every page's action and looks for errors.</summary>
public static partial class FluxActions
{
    private const int MostRecords = 20000;
    private const int PagesAtOnce = 10;
    private const int ItemsPerPage = 500;
    private const int TeamsPerPage = 100;

    public static Task<Dictionary<int, FluxAction>> GetAllUserItems(bool showRewards = true) =>
        GetAll(ItemsPerPage, offset => GetUserItems(offset, ItemsPerPage, showRewards));

    public static Task<Dictionary<int, FluxAction>> GetAllTeams() => GetAll(TeamsPerPage, offset => GetMyTeams(offset, TeamsPerPage));

    /// <summary>Reads the first page, which tells how many there are, and then the others.</summary>
    /// <returns>The pages by number.</returns>
    public static async Task<Dictionary<int, FluxAction>> GetAll(int itemsPerRequest, Func<int, FluxAction> requestFunc)
    {
        var first = await GameServerAPI.DispatchAsync(requestFunc(0));
        var pages = new Dictionary<int, FluxAction> { [0] = first };
        if (first.IsSucceed && first.GetTotalItem() is var total and > 0)
        {
            foreach (var (number, page) in await RequestAll(PagesAtOnce, itemsPerRequest, total, itemsPerRequest, requestFunc))
            {
                pages[number + 1] = page;
            }
        }
        return pages;
    }

    public static Task<Dictionary<int, FluxAction>> RequestAll(int batch, int fromOffset, int total, int itemsPerRequest, Func<int, FluxAction> requestFunc)
    {
        var offsets = new List<int>();
        for (var offset = fromOffset; offset < Math.Min(total, MostRecords); offset += itemsPerRequest)
        {
            offsets.Add(offset);
        }
        return RequestAll(batch, offsets, requestFunc);
    }

    /// <returns>The actions by the places of their offsets in the list.</returns>
    public static async Task<Dictionary<int, FluxAction>> RequestAll(int concurrent, IReadOnlyList<int> offsets, Func<int, FluxAction> requestFunc)
    {
        var results = new Dictionary<int, FluxAction>();
        await SideBySide.ForEach(Enumerable.Range(0, offsets.Count), concurrent,
            async place => results[place] = await GameServerAPI.DispatchAsync(requestFunc(offsets[place])));
        return results;
    }
}
