/*
 * Drives scroll views, page controls and number widgets by scripted input, direct calls or changed
 * positions, and reads them back after the host has stepped. Scroll builds the common case, and
 * Playground supplies the canvas and the pointer. Vertical positions run from 1 at the top to 0 at
 * the end, while the content's anchored Y grows as the list moves down. Glides need several steps,
 * so most checks come after a Wait long enough for the movement to end. SmoothNumber is updated by
 * hand and needs no host.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Xunit;

namespace Mobu.Tests.UI;

/// <summary>Wheels, page buttons and pages that go round.</summary>
public sealed class ScrollingTest
{
    /// <summary>A view of 200 with a content 500 high.</summary>
    private static T Scroll<T>(SceneObject canvas)
        where T : ScrollRect, new()
    {
        // With a view of 200 and a content of 500 the list can travel 300, which leaves room for
        // the two turns of 60 used below.
        var it = Playground.Put(canvas, "Scroll", 0, 0, 100, 200);
        it.Add<HitArea>();
        var scroll = it.Add<T>();
        scroll.Content = Playground.Put(it, "Content", 0, 0, 100, 500).Transform;
        return scroll;
    }

    /// <summary>
    /// Counts sixty steps to a second, so .4 becomes 24 steps.
    /// </summary>
    private static void Wait(Host host, double seconds)
    {
        for (var i = 0; i < seconds * 60; i++)
        {
            host.Step();
        }
    }

    [Fact]
    public void Turns_of_the_wheel_add_up_while_the_list_glides()
    {
        using var host = new Host();
        var ground = new Playground(host);
        var scroll = Scroll<SmoothScrollRect>(ground.Canvas);
        host.Step();
        ground.MoveTo(50, 50);
        Turn();
        host.Step();
        // One turn is worth 60. A value strictly between shows that the list is still on its way
        // when the second turn comes, and the 120 at the end that the second was added to the
        // first goal and not to the place reached.
        Assert.InRange(scroll.Content!.AnchoredPosition.Y, 1, 59);
        Turn();
        Wait(host, .4);
        Assert.Equal(120, scroll.Content.AnchoredPosition.Y, .1f);

        void Turn()
        {
            Input.Script(new WheelTurned(new(0, -1)));
            host.Step();
        }
    }

    /// <summary>Or the player would miss what came in at the end.</summary>
    [Fact]
    public void A_list_that_grows_while_it_glides_stays_where_it_is()
    {
        using var host = new Host();
        var ground = new Playground(host);
        var scroll = Scroll<SmoothScrollRect>(ground.Canvas);
        host.Step();
        ground.MoveTo(50, 50);
        ground.Wheel(-1);
        // The content grows to ten times its height in mid-glide. If the goal were kept as a share
        // of the whole height, the list would be carried far down; it has to stay within the 60 of
        // the one turn.
        scroll.Content!.SizeDelta = new(100, 5000);
        Wait(host, .4);
        Assert.InRange(scroll.Content.AnchoredPosition.Y, 0, 60);
    }

    [Fact]
    public void Pages_are_counted_and_the_end_is_told_once()
    {
        using var host = new Host();
        var ground = new Playground(host);
        var scroll = Scroll<ScrollRect>(ground.Canvas);
        var pages = scroll.Owner.Add<ScrollNavigation>();
        (pages.scrollRect, pages.direction) = (scroll, ScrollNavigation.ScrollType.Vertical);
        var ends = 0;
        pages.ReachedMaxEvent.Add(() => ends++);
        host.Step();
        pages.Refresh();
        Wait(host, .1);
        // 500 / 200 = 2.5 views, which count as 3 pages. A segment is .501 of the way, so the
        // first step leads from 1 to .499 and the second would pass 0 and ends there.
        Assert.Equal((3, .501f), (pages.pageCount, pages.pageSegment));

        pages.OnClick_Next();
        Wait(host, .4);
        Assert.Equal(.499f, scroll.VerticalPosition, .001f);
        Assert.Equal(0, ends);
        pages.OnClick_Next();
        Wait(host, .6);
        Assert.Equal(1, ends);
        // Leaving the end and coming back must tell it again, also when the position is set from
        // code and not by a page button.
        scroll.VerticalPosition = .1f;
        host.Step();
        scroll.VerticalPosition = 0;
        Wait(host, .2);
        Assert.Equal(2, ends);
    }

    [Fact]
    public void Grouped_lists_follow_the_one_that_is_moved()
    {
        using var host = new Host();
        var group = Templates.Read("""
            <Object class="ScrollRectGroup" horizontal="false" scroll-rects="A|B|C">
              <Scroll name="A" w="100" h="200"><Object h="500"/></Scroll>
              <Scroll name="B" w="100" h="200"><Object h="500"/></Scroll>
              <Scroll name="C" w="100" h="200"><Object h="1000"/></Scroll>
            </Object>
            """).Copy(new SceneObject("Canvas").Add<Canvas>().Owner);
        var lists = group.GetAllBelow<ScrollRect>();
        Wait(host, .1);
        // The third list has a content twice as high, so the lists can agree on the relative
        // position but not on the distance moved. Two different lists lead in turn, which shows
        // that any of these two can be followed, not just the first.
        lists[1].VerticalPosition = .25f;
        Wait(host, .1);
        Assert.All(lists, list => Assert.Equal(.25f, list.VerticalPosition, .001f));
        lists[2].VerticalPosition = .75f;
        Wait(host, .1);
        Assert.All(lists, list => Assert.Equal(.75f, list.VerticalPosition, .001f));
    }

    [Theory]
    [InlineData("200 0", "true", "false")]
    [InlineData("0 -200", "false", "true")]
    public void Pages_go_round_without_an_end(string step, string horizontal, string vertical)
    {
        using var host = new Host();
        var ground = new Playground(host);
        var carousel = Templates.Read($"""
            <Object class="CarouselScrollView" m_viewport="Content" m_content="Content" m_horizontal="{horizontal}" m_vertical="{vertical}" step="{step}" w="200" h="200">
              <Object name="Content"><Object name="0"/><Object name="1"/><Object name="2"/><Object name="3"/><Object name="4"/></Object>
            </Object>
            """).Copy(ground.Canvas).Get<CarouselScrollView>()!;
        var seen = new List<int>();
        var total = 0;
        carousel.onChangePage.Add(seen.Add);
        carousel.onChangeTotalPage.Add(count => total = count);
        host.Step();
        // Six steps from page 0 over five pages give 1, 2, 3, 4, 0, 1, and the step back gives 0.
        // The zeros told at the start are skipped before comparing, because their number doesn't
        // matter here.
        for (var i = 0; i < 6; i++)
        {
            carousel.NextPage();
            Wait(host, .5);
        }
        carousel.PreviousPage();
        Wait(host, .5);
        Assert.Equal([1, 2, 3, 4, 0, 1, 0], seen.SkipWhile(page => page == 0));
        Assert.Equal(5, total);

        // A page that is switched off is counted out, and all begins anew.
        carousel.Owner.Find("Content/1")!.Active = false;
        host.Step();
        Assert.Equal(4, total);
        // The carousel now moves by itself. After the new beginning at page 0, the last page told
        // within 5.5 seconds has to be 1.
        carousel.autoMove = CarouselScrollView.Direction.Right;
        Wait(host, 5.5);
        Assert.Equal(1, seen[^1]);
    }

    [Fact]
    public void Numbers_step_between_their_bounds_and_tell_in_order()
    {
        using var host = new Host();
        var stepper = Templates.Create("Widgets/QuantityUpDown", new SceneObject("Canvas").Add<Canvas>().Owner)!.Get<QuantityUpDown>()!;
        var told = new List<string>();
        stepper.ValueChangedEvent.Add(() => told.Add("changed"));
        stepper.ValueIncreaseEvent.Add(() => told.Add("up"));
        stepper.ValueDecreaseEvent.Add(() => told.Add("down"));
        stepper.MaxClickedEvent.Add(() => told.Add("max clicked"));
        stepper.ReachedMaxEvent = () => told.Add("at max");
        (stepper.Max, stepper.Step, stepper.Value) = (10, 5, 8);
        // Setting the maximum and the step tells nothing; the one "changed" comes from the value
        // 8.
        Assert.Equal(["changed"], Take());
        // 8 + 5 would be 13 and is held at 10. The direction is told first, then the change, then
        // the bound that was reached.
        stepper.Increase();
        Assert.Equal(["up", "changed", "at max"], Take());
        Assert.Equal(("10", false, true), (stepper.Text.Text, stepper.ButtonIncrease.Interactable, stepper.ButtonDescrease.Interactable));
        // At the maximum a further increase is silent, and the max button tells just its click,
        // since the value stays the same.
        stepper.Increase();
        stepper.OnClick_Max();
        Assert.Equal(["max clicked"], Take());
        // Lowering the maximum below the value pulls it from 10 to 3. That counts as a change, but
        // neither as a step down nor as reaching the maximum.
        stepper.Max = 3;
        Assert.Equal((3, "changed"), (stepper.Value, Assert.Single(Take())));
        stepper.Decrease();
        Assert.Equal(["down", "changed"], Take());
        stepper.OnClick_Max();
        Assert.Equal(["max clicked", "up", "changed", "at max"], Take());

        // A typed number stays within the bounds; an emptied field counts as the least.
        var typed = stepper.Owner.GetBelow<InputField>()!;
        // Starts at 2 with bounds 1 and 9. Typing 70 is rewritten to 9 and 0 to 1, while an
        // emptied field stays empty on screen so that the player can go on typing. The last number
        // doesn't fit into an int and still has to end at 9.
        stepper.Setup(2, 1, 9);
        foreach (var (text, shown, value) in new[] { ("7", "7", 7), ("70", "9", 9), ("", "", 1), ("0", "1", 1), ("99999999999", "9", 9) })
        {
            typed.Text = text;
            Assert.Equal((shown, value), (typed.Text, stepper.Value));
        }

        // Hands over what was told since the last call and empties the list, so each check sees
        // just the events of its own step.
        string[] Take()
        {
            var taken = told.ToArray();
            told.Clear();
            return taken;
        }
    }

    [Fact]
    public void A_number_glides_to_its_new_value()
    {
        var number = new SmoothNumber();
        number.SetValue(10.9f, .5f);
        // Half of the time gives 5.45, shown as 5. At .55 seconds the .5 are over and 10.9 is
        // shown as 10: the number is cut off, not rounded.
        number.OnUpdate(.25f);
        Assert.Equal(5, number.currentValue);
        number.OnUpdate(.3f);
        Assert.Equal((10, true), (number.currentValue, number.isDone));
        number.SetValue(0, .5f);
        // Forcing a value ends the glide towards 0; otherwise the next update would move the
        // number away from 7.
        number.ForceValue(7);
        number.OnUpdate(.1f);
        Assert.Equal(7, number.currentValue);
    }
}
