/*
 * Fetches the news from the server, marks the first item as read and expects the popup to open at
 * the second one. With that popup still open, it then checks that the queue of home jobs goes on
 * to a reward job while the news job waits.
 */
using Core;
using Engine;
using Home.News;
using Mobu.Tests.Common;
using Mobu.Tests.Net;
using UIManagement;
using Xunit;

namespace Mobu.Tests.Features;

public sealed class NewsTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    [Fact]
    public void The_first_news_that_was_not_read_opens()
    {
        using var speech = new Speech();
        using var client = new RunningClient(house.Server).LogIn();
        Locator<AssetDB>.Set(new());
        var isFetched = false;
        NewsService.instance.Fetch(() => isFetched = true);
        Frames.RunUntil(client.Host, () => isFetched);
        var news = NewsService.instance.Items;
        NewsService.instance.SetReadIfNot(news[0]);
        UIManager.Open(UINames.Home.News);
        client.Settle();
        Assert.Equal(news[1].title, ((NewsPopup)UIManager.GetTopView(LayerType.Popup)).title.Text);
        Assert.True(NewsService.IsRead(news[1]));
        // Two items are read by now: one marked by hand above, one by being opened.
        Assert.Equal(news.Count - 2, NewsService.instance.GetUnreadCount());

        // While they wait for this popup, rewards are shown all the same.
        new SceneObject("Home").Add<HomeJobSystem>();
        HomeJobSystem.AddJob(HomeBoostrap.JobShowNews(), HomeJobPriority.Last);
        // Waits until the news job has left the queue, so the reward job is added while the other
        // is under way and not ahead of it.
        Frames.RunUntil(client.Host, () => !HomeJobSystem.AnyJobWith(HomeJobPriority.Last));
        var isShown = false;
        HomeJobSystem.AddJob(() => isShown = true, HomeJobPriority.ShowRewards);
        Frames.RunUntil(client.Host, () => isShown);
    }
}
