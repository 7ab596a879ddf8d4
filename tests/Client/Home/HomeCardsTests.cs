/*
 * Checks the home screen's carousel of banners and what a click on a banner does when its target
 * is closed. The first test writes banners into the shared HttpConstants.Current, builds a small
 * HomeCards from a template and steps the host while it reads which card is in front. The second
 * points a banner at a feature the player doesn't have and expects a message popup.
 */
using System.Linq;
using Engine;
using Mobu.Tests.Net;
using UIManagement;
using Xunit;

namespace Mobu.Tests.Home;

public sealed class HomeCardsTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    [Fact]
    public void Banners_of_now_take_turns_until_the_pointer_holds_them()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        var now = Time.UtcNow;
        // By default a banner is enabled, runs from an hour ago until an hour from now and is tied
        // to no language, so each call below names only what sets its banner apart.
        Env.HomeBanner Banner(string id, int priority, double from = -1, double to = 1, string? language = null, bool enable = true) => new()
        {
            id = id, priority = priority, enable = enable, title1 = id, startDate = now.AddHours(from), endDate = now.AddHours(to), languages = language == null ? [] : [language],
        };
        // Just "second" and "first" may be shown. The other four have priority 0 and would come
        // ahead of "first", as the lower number goes first, so a filter that let one through would
        // fail the first check.
        HttpConstants.Current.homeBanners =
        [
            Banner("second", 2), Banner("off", 0, enable: false), Banner("over", 0, -2, -1), Banner("tomorrow", 0, 24, 48),
            Banner("elsewhere", 0, language: "vi"), Banner("first", 1),
        ];
        var place = Templates.Read("""
            <Object class="HomeCards" pages="Pages">
              <Object class="HomeBannerView" template="Card"><Use path="Home/BannerCard" name="Card" class="HomeBannerCellView"/></Object>
              <Row name="Pages" class="CarouselPaginator" template="Page"><Object name="Page" class="PageIndicator"/></Row>
            </Object>
            """).Copy();
        void Wait(int seconds) => Enumerable.Range(0, seconds * 10).ToList().ForEach(_ => client.Host.Step(.1));
        // Half opacity and the blocking of hits together pick the card in front, so one that is
        // fading out isn't counted.
        string Shown() => string.Join(' ', place.GetAllBelow<HomeCard>().Where(card => card.Alpha > .5f && card.BlocksHits).Select(card => card.title.Text));
        Wait(1);
        Assert.Equal("first", Shown());
        Wait(6);
        Assert.Equal("second", Shown());
        var cards = place.Get<HomeCards>()!;
        cards.OnPointerEnter(null!);
        Wait(13);
        Assert.Equal("second", Shown());
        cards.OnPointerExit(null!);
        Wait(7);
        // With two banners, the turn after "second" leads back round to "first".
        Assert.Equal("first", Shown());

        // The next configuration comes while the player is elsewhere.
        place.Active = false;
        HttpConstants.Current.homeBanners = [Banner("third", 1), Banner("fourth", 2), Banner("fifth", 3)];
        Wait(2);
        place.Active = true;
        Wait(1);
        Assert.Equal("third", Shown());
        // There were two cards before and three banners now; five cards would mean that the old
        // ones had stayed.
        Assert.Equal(3, place.GetAllBelow<HomeCard>().Count);
    }

    [Fact]
    public void A_way_through_a_closed_feature_tells_how_to_open_it()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        // A feature counts as open when the user's items hold one with the feature's id, so the
        // first without such an item is closed.
        var closed = Locators.DataSystem.Get<FeatureInfos>().First(feature => !GameServerAPI.UserItems.HasItem(feature.Id));
        var card = Templates.Load("Home/BannerCard")!.Copy().Add<HomeBannerCellView>();
        client.Host.Step();
        card.Setup(new() { actionType = Env.HomeBanner.ActionType.GotoPath, actionData = $"{closed.Id}-View:{UINames.Home.News}" });
        card.OnClicked();
        client.Host.Step();
        Assert.Equal(UINames.Dialog.CommonMessagePopup, UIManager.GetCurrentView()?.viewProperty.Name);
    }
}
