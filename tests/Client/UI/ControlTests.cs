/*
 * Drives single controls the way a player would and checks what they show and whom they tell.
 * Tests of components open a Host, and those that need a canvas or a pointer add a Playground,
 * build the control from a line of markup with Make, and then let frames pass with Wait or
 * host.Step. Two tests put a system into a static Locator and clear it again at their end, because
 * it would outlive the test.
 */
using System;
using System.Numerics;
using Core;
using Engine;
using Home.Rewards;
using Mobu.Shopping;
using Xunit;

namespace Mobu.Tests.UI;

/// <summary>Buttons, toggles and texts that answer to the player.</summary>
public sealed class ControlTests
{
    private static T Make<T>(Playground ground, string xml)
        where T : Component
    {
        var it = Templates.Read(xml);
        it.Transform.SetParent(ground.Canvas.Transform, keepWorldPlace: false);
        return it.Get<T>()!;
    }

    /// <summary>
    /// Runs 60 frames for a second, so .25 gives 15 frames; a fraction of a frame is rounded up to
    /// a whole one.
    /// </summary>
    private static void Wait(Host host, double seconds)
    {
        for (var i = 0; i < seconds * 60; i++)
        {
            host.Step();
        }
    }

    [Fact]
    public void A_button_grows_under_the_pointer_and_always_comes_back_to_its_size()
    {
        using var host = new Host();
        var ground = new Playground(host);
        // The negative scale mirrors the button: from its corner at x 100 it reaches left to -100,
        // and down from 100 to 200. That is why the pointer goes to (50, 150).
        var button = Make<StatefulButton>(ground, """
            <Button class="StatefulButton" text="Go" at="top-left" x="100" y="100" w="100" h="50" scale="-2 2"><Add class="HoverZoom"/><Add class="CursorSource"/></Button>
            """);
        button.Transform.SetPivotInPlace(new(.5f, .5f));
        button.Get<HoverZoom>()!.Initialize(always: true);
        ground.MoveTo(50, 150);
        Wait(host, .1);
        // Leaving and coming back in the middle of the growth shows whether the zoom remembers the
        // true size, and not the half-grown one it has at that moment.
        ground.MoveTo(900, 600);
        ground.MoveTo(50, 150);
        Wait(host, .5);
        // The zoom adds .05 to the size of each axis and keeps its sign: -2 becomes -2.05, not
        // -2.1 as a factor of 1.05 would give.
        Assert.Equal(new(-2.05f, 2.05f, 1.05f), Rounded(button));

        // Pressed it is small, and let go elsewhere it stays so.
        ground.Down(50, 150);
        Wait(host, .5);
        Assert.Equal(new(-2, 2, 1), Rounded(button));
        ground.MoveTo(900, 600);
        ground.Up();
        Wait(host, .5);
        Assert.Equal(new(-2, 2, 1), Rounded(button));

        ground.MoveTo(50, 150);
        // No frames are waited for here: a button that is switched off has its own size back at
        // once.
        button.SetInteractable(false);
        Assert.Equal(new(-2, 2, 1), Rounded(button));
        Assert.Equal(FaceState.Off, button.Button.State);

        static Vector3 Rounded(Component it)
        {
            var scale = it.Transform.LocalScale * 1000;
            return new Vector3(MathF.Round(scale.X), MathF.Round(scale.Y), MathF.Round(scale.Z)) / 1000;
        }
    }

    [Fact]
    public void A_held_button_repeats_only_while_the_pointer_is_on_it()
    {
        using var host = new Host();
        var ground = new Playground(host);
        var hold = Make<HoldToRun>(ground, """<Button class="HoldToRun" target="." at="top-left" w="100" h="100"/>""");
        var times = 0;
        hold.callback.Add(() => times++);
        ground.Down(50, 50);
        Wait(host, 1.5);
        Assert.InRange(times, 20, 40);
        // Here the button leaves the pointer, not the pointer the button. Coming back under a
        // pointer that is still down must not start the repeats again.
        hold.Transform.AnchoredPosition = new(400, 0);
        host.Step();
        var before = times;
        hold.Transform.AnchoredPosition = default;
        Wait(host, 1);
        Assert.Equal(before, times);
    }

    [Fact]
    public void A_toggle_shows_its_marks_and_tells_only_of_changes()
    {
        using var host = new Host();
        var ground = new Playground(host);
        var toggle = Make<MyToggle>(ground, """
            <Face class="MyToggle" checkMarks="One|Two" at="top-left" w="50" h="50"><Object name="One"/><Object name="Two"/></Face>
            """);
        var marks = toggle.checkMarks;
        var told = 0;
        toggle.OnChanged.Add(_ => told++);
        Assert.All(marks, mark => Assert.False(mark.Active));
        ground.Click(20, 20);
        Assert.True(toggle.isOn);
        Assert.All(marks, mark => Assert.True(mark.Active));
        // Setting the value it already has tells nobody, and the quiet setter changes the marks
        // without telling, so the first click stays the only one counted.
        toggle.isOn = true;
        toggle.SetIsOnWithoutNotify(false);
        Assert.All(marks, mark => Assert.False(mark.Active));
        // The pointer still rests on the toggle from the click before, so this right click does
        // hit it and must be ignored.
        Input.Script(new MouseDown(MouseButton.Right));
        Input.Script(new MouseUp(MouseButton.Right));
        host.Step();
        toggle.interactable = false;
        ground.Click(20, 20);
        Assert.Equal((false, 1), (toggle.isOn, told));
    }

    /// <summary>
    /// What counts is the gap to the click before: .5 is short enough, .7 is not. A full count is
    /// not used up, so with two clicks wanted, 0, .5 and 1 make two pairs. After the pause from 1
    /// to 2 the count begins anew, and a wanted count of one is never told.
    /// </summary>
    [Theory]
    [InlineData(2, new[] { 0, .5, 1 }, 2)]
    [InlineData(2, new[] { 0, .7 }, 0)]
    [InlineData(1, new[] { 0, .1 }, 0)]
    [InlineData(3, new[] { 0, .5, 1, 2, 2.1 }, 1)]
    public void Quick_clicks_count_together(int clicks, double[] times, int expected)
    {
        using var host = new Host();
        var counter = new SceneObject("Counter").Add<DetectMultiClick>();
        counter.clickCount = clicks;
        var told = 0;
        counter.OnMultiClick.Add(() => told++);
        foreach (var time in times)
        {
            // Steps are kept to a tenth of a second because the clock counts a longer one as no
            // more than that; the last step is cut to land on the wanted time.
            while (Time.Now < time)
            {
                host.Step(Math.Min(.1, time - Time.Now));
            }
            counter.OnPointerClick(new PointerEvent());
        }
        Assert.Equal(expected, told);
    }

    [Fact]
    public void A_typed_text_comes_letter_by_letter()
    {
        using var host = new Host();
        var typing = Make<TypingTextMesh>(new Playground(host), "<Text class=\"TypingTextMesh\" interval=\"0.1\"/>");
        var label = typing.Get<Label>()!;
        // Typing must go on while game time stands still.
        Time.Scale = 0;
        typing.SetText("👍🏽 Hello");
        // The first letter is there at once, and the rest follows a fully transparent colour tag,
        // so the label holds the whole text from the start.
        Assert.Equal("👍🏽<color=#00000000> Hello", label.Text);
        Wait(host, .25);
        Assert.True(typing.isTyping);
        // The emoji with its skin tone is one letter but four chars. After .25 seconds two more
        // letters are out, which puts the tag at 4 + 2 = 6, or at 7 if a third has come.
        Assert.InRange(label.Text.IndexOf('<'), 6, 7);
        Assert.Equal("👍🏽 Hello", label.ShownText);
        typing.CompleteText();
        Assert.Equal((false, "👍🏽 Hello"), (typing.isTyping, label.Text));
        typing.text = null;
        Assert.Equal((false, ""), (typing.isTyping, label.Text));
    }

    [Fact]
    public void Letters_on_a_circle_stand_upright_at_its_top()
    {
        using var host = new Host();
        var circle = Make<ScrivoOnACircle>(new Playground(host), """
            <Text class="ScrivoOnACircle" text="OOOOO" align="center" w="300" h="40" m_radius="100" m_maxDegreesPerLetter="10"/>
            """);
        host.Step();
        var letters = circle.Get<Label>()!.Characters.ToArray();
        var middle = Foot(letters[2]);
        Assert.Equal(0, middle.X, 1f);
        // A left edge without slant means that the letter is not turned.
        Assert.Equal(letters[2].TopLeft.X, letters[2].BottomLeft.X, .5f);
        Assert.True(letters[2].TopLeft.Y > letters[2].BottomLeft.Y);
        // Five letters of at most 10 degrees each, and the outer ones stand a little inside the ends.
        var half = MathF.Atan2(Foot(letters[4]).X, Foot(letters[4]).Y) * 180 / MathF.PI;
        // The angle is measured from the top of the circle. The last letter is two places of 10
        // degrees from the middle one, so about 20 is expected.
        Assert.InRange(half, 18, 25);

        circle.m_radius = 200;
        host.Step();
        // A radius larger by 100 lifts the top by about as much; 90 leaves room for rounding.
        Assert.True(Foot(circle.Get<Label>()!.Characters[2]).Y > middle.Y + 90);

        static Vector2 Foot(TextCharacter letter) => (letter.BottomLeft + letter.BottomRight) / 2;
    }

    /// <summary>
    /// A is hidden and B is shown. The inner group, which holds B alone, is joined with the listed
    /// objects by the same operation, and reverse turns the joined result: Or gives true from B,
    /// and reversed it gives false although the group alone is true.
    /// </summary>
    [Theory]
    [InlineData("And", false, "A|B", false)]
    [InlineData("Or", false, "A|B", true)]
    [InlineData("Or", true, "A|B", false)]
    [InlineData("And", false, "B", true)]
    public void An_object_shows_with_those_that_it_follows(string operation, bool reverse, string sources, bool expected)
    {
        using var host = new Host();
        var follower = Make<FollowActive>(new Playground(host), $"""
            <Object class="FollowActive" targets="Target" reverse-targets="Other">
              <source operation="{operation}" reverse="{reverse}" source-objects="{sources}">
                <source-groups><i source-objects="B"/></source-groups>
              </source>
              <Object name="A" active="false"/><Object name="B"/><Object name="Target"/><Object name="Other"/>
            </Object>
            """);
        host.Step();
        // The reverse targets get the opposite of what the targets get.
        Assert.Equal((expected, !expected), (follower.targets[0].Active, follower.reverseTargets[0].Active));
    }

    [Fact]
    public void A_held_button_repeats_faster_and_faster()
    {
        using var host = new Host();
        var ground = new Playground(host);
        var button = Make<Button>(ground, "<Button text=\"+\" at=\"top-left\" w=\"100\" h=\"50\"><Add class=\"HoldToRun\" target=\".\"/></Button>").Get<HoldToRun>()!;
        var calls = 0;
        button.callback.Add(() => calls++);
        host.Step();
        ground.Down(50, 25);
        // The first .9 seconds of holding are a waiting time without calls.
        Wait(host, .9);
        Assert.Equal(0, calls);
        Wait(host, 1);
        Assert.InRange(calls, 50, 60);
        Wait(host, 1);
        // At least 90 calls fall into this second of 60 frames, so one frame must be able to make
        // several calls.
        Assert.InRange(calls, 150, 180);
        ground.Up();
        var before = calls;
        Wait(host, 1);
        Assert.Equal(before, calls);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_way_to_daily_rewards_is_open_while_there_are_some(bool hasEvent)
    {
        using var host = new Host();
        var checkins = new MobuCheckinSystem();
        if (hasEvent)
        {
            checkins.SetMobuCheckinData(7, []);
        }
        // The system has to be in place before the button is created and runs its first frame.
        Locator<MobuCheckinSystem>.Set(checkins);
        var button = new SceneObject("Rewards").Add<ButtonOpenDailyRewards>();
        host.Step();
        Assert.Equal(hasEvent, button.Owner.Active);
        Locator<MobuCheckinSystem>.Set(null!);
    }

    /// <summary>
    /// A free product marks the shop even when its tab was seen, unless it has a limit and none
    /// remain; a limit of 0 means no limit. A product with a price marks it only while the tab's id
    /// is not among the viewed ones.
    /// </summary>
    [Theory]
    [InlineData("free", 0, 0, true, true)]
    [InlineData("free", 1, 0, true, false)]
    [InlineData("game_currency", 0, 0, true, false)]
    [InlineData("game_currency", 0, 0, false, true)]
    public void A_shop_is_marked_for_gifts_and_for_what_was_not_seen(string price, int limit, int remaining, bool wasSeen, bool expected)
    {
        Locator<DataSystem>.Set(new());
        if (wasSeen)
        {
            Locators.DataSystem.Get<UserShopData>().viewItemIds.Add("gifts");
        }
        var tab = new ShopTab { id = "gifts", products = [new() { priceType = price, buyLimit = limit, remaining = remaining }] };
        // The empty first tab adds no mark and must not end the search either.
        Assert.Equal(expected, ShopUtility.HasNotification(new Shop { tabs = [new(), tab] }));
        // A product whose time is over counts neither as a gift nor as something new.
        tab.products[0].endTime = DateTime.UtcNow.AddDays(-1);
        Assert.False(ShopUtility.HasNotification(tab));
        Locator<DataSystem>.Set(null!);
    }
}
