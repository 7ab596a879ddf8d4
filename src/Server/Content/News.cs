/*
 * Lists the news whose day the player has reached, page by page, the latest day first.
 */
using System.Linq;

namespace Mobu.Server;

internal static class News
{
    public static void Map(Routes contest) => contest.Get("/news", call =>
    {
        var page = call.Page(call.Content.News.Where(row => row.Day <= call.Day).OrderByDescending(row => row.Day));
        return new { items = page.Items, range = page.Range };
    });
}
