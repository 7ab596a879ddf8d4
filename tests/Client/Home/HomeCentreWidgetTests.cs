/*
 * Covers the home screen's sky, its folding menu, its fan of buttons and the button to
 * metamorphosis. The first three are built from inline templates on a bare Host and moved on by
 * hand with Wait; the last needs a logged-in client, since it reads the game's data and opens a
 * view. The sky test replaces the process-wide Time.Provider and has to put it back even when a
 * check fails, because other tests read the same clock.
 */
using System;
using System.Linq;
using Engine;
using Mobu.Tests.Net;
using UIManagement;
using Xunit;

namespace Mobu.Tests.Home;

public sealed class HomeCentreWidgetTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    /// <summary>A single frame never counts for that long.</summary>
    private static void Wait(Host host, double seconds)
    {
        // Rounding can leave a tiny rest above zero and so add a step: one second takes eleven
        // steps of .1, not ten. Checks after a wait should therefore look at a state that has come
        // to rest.
        for (; seconds > 0; seconds -= .1)
        {
            host.Step(.1);
        }
    }

    /// <summary>
    /// The day picture is on from 05:00 until 18:00, and the night lies over it with the given
    /// opacity. It fades out between five and six, where .983 and .017 are 59/60 and 1/60, and
    /// comes back after 17:00, being half there at 17:30.
    /// </summary>
    [Theory]
    [InlineData("04:59", 0, 1)]
    [InlineData("05:00", 1, .983f)]
    [InlineData("05:59", 1, .017f)]
    [InlineData("16:59", 1, 0)]
    [InlineData("17:30", 1, .5f)]
    [InlineData("18:00", 0, 1)]
    public void The_sky_follows_the_clock(string clock, int day, float night)
    {
        using var host = new Host();
        var local = new DateTime(2026, 6, 1) + TimeSpan.Parse(clock, null);
        // A DateTime without a kind gets this machine's own offset here, so the local time is that
        // of the row in whatever time zone the test runs.
        Time.Provider = new SteppedClock(new DateTimeOffset(local));
        try
        {
            var home = Templates.Read("""
                <Object class="HomeCentreViewLayers">
                  <Image name="Day" field="imgBackgroundDay"/><Image name="Night" field="imgBackgroundNight"/><Object name="Light" field="imgLight"/>
                </Object>
                """).Copy();
            host.Step();
            var dark = home.Find("Night")!;
            Assert.Equal((day == 1, night > 0, day == 0), (home.Find("Day")!.Active, dark.Active, home.Find("Light")!.Active));
            // A night picture that is switched off counts as opacity 0, whatever its Alpha still
            // says; the row for 16:59 expects that.
            Assert.Equal(night, dark.Active ? dark.Get<Image>()!.Alpha : 0, .001f);

            // The sky goes on while the player stays.
            Time.Provider = new SteppedClock(new DateTimeOffset(local.Date.AddHours(12)));
            // Just over a minute passes, which is enough even for a sky that is brought up to date
            // once a minute.
            Wait(host, 61);
            Assert.Equal((true, false), (home.Find("Day")!.Active, dark.Active));
        }
        finally
        {
            Time.Provider = TimeProvider.System;
        }
    }

    [Fact]
    public void The_menu_unfolds_and_folds()
    {
        using var host = new Host();
        var menu = Templates.Read("""
            <Object class="HomeButtonMenu" _expand-space-height="200" _collapse-space-height="20">
              <Button name="Menu" slot="0"/><Object name="More" slot="1"><Add class="OpacityGroup"/></Object><Object name="Space" slot="2"><Add class="LayoutElement"/></Object>
            </Object>
            """).Copy();
        var (more, space) = (menu.Find("More")!.Get<OpacityGroup>()!, menu.Find("Space")!.Get<LayoutElement>()!);
        (float, float, bool) Now() => (more.Alpha, space.PreferredHeight, more.Interactable && more.BlocksHits);
        // Before the first click the space has height 0. The 20 of _collapse-space-height appears
        // only once the menu has been folded.
        Assert.Equal((0, 0, false), Now());
        foreach (var expected in new[] { (1f, 200f, true), (0f, 20f, false) })
        {
            menu.Find("Menu")!.Get<Button>()!.Click.Invoke();
            host.Step(.1);
            // A tenth of a second after the click the opacity must lie between its ends, which
            // shows that it glides and doesn't jump.
            Assert.InRange(more.Alpha, .01f, .99f);
            Wait(host, 1);
            Assert.Equal(expected, Now());
        }
    }

    [Fact]
    public void A_fan_closes_up_when_one_of_it_goes_and_folds_when_one_is_pressed()
    {
        using var host = new Host();
        var fan = Templates.Read("""
            <Object class="ExpandGroup" offset="5 0" spacing="10 0"><Add class="OpacityGroup"/><Button name="A"/><Button name="B"/><Button name="C"/></Object>
            """).Copy();
        var group = fan.Get<ExpandGroup>()!;
        string Places() => string.Join(' ', fan.Transform.Children.Where(child => child.Owner.Active).Select(child => MathF.Round(child.AnchoredPosition.X)));
        // Folded, the three buttons lie on one another at the offset of 5. Opened, each stands 10
        // further than the one before it.
        Assert.Equal(("5 5 5", 0), (Places(), group.canvasGroup.Alpha));

        // One goes while the fan is still opening.
        group.Switch();
        host.Step(.2);
        fan.Find("A")!.Active = false;
        host.Step(.01);
        host.Step(.1);
        Wait(host, 1);
        // B and C close the gap that A left: they stand at 5 and 5 + 10 = 15, not at the 15 and 25
        // they were first heading for.
        Assert.Equal(("5 15", 1), (Places(), group.canvasGroup.Alpha));

        fan.Find("C")!.Get<Button>()!.Click.Invoke();
        Wait(host, 1);
        // The group must also stop blocking hits, or the invisible buttons would still catch the
        // pointer.
        Assert.Equal(("5 5", 0, false), (Places(), group.canvasGroup.Alpha, group.canvasGroup.BlocksHits));
    }

    [Fact]
    public void The_way_to_metamorphosis_is_marked_until_it_was_looked_at_and_can_be_switched_off()
    {
        using var client = new RunningClient(house.Server).LogIn().LoadGame();
        GameServerAPI.MobusData.Items.First().parts[0].skin = 1;
        // The rounds lead from a button with a mark to one without and then to no button at all.
        // Each builds a new button after the configuration is set, and only the marked one is
        // clicked.
        foreach (var (enabled, marked) in new[] { (true, true), (true, false), (false, false) })
        {
            HttpConstants.Current.metamorph.enableHomeButton = enabled;
            HttpConstants.Current.metamorph.enableRedDot = marked;
            var button = Templates.Read("""<Button class="HomeButtonMorph" field="btn"><Image name="Mark" field="imgNoti"/></Button>""").Copy();
            // The mark may keep its own active flag under a hidden button, so it counts only when
            // the button is enabled.
            Assert.Equal((enabled, marked), (button.Active, enabled && button.Find("Mark")!.Active));
            if (marked)
            {
                button.Get<Button>()!.Click.Invoke();
                Frames.RunUntil(client.Host, () => UIManager.GetCurrentView()?.viewProperty.Name == UINames.Metamorph.Intro);
            }
        }
    }
}
