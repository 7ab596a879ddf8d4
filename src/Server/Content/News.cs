namespace Mobu.Server;

static class News
{
    public static void Map(Routes contest) => contest.Get("/news", call =>
    {
        var page = call.Page(call.Content.News);
        return new { items = page.Items, range = page.Range };
    });
}
