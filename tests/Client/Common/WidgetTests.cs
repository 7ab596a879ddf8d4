/*
 * Runs the scene helpers against small object trees: guarded setters, text and punch effects,
 * cached list views, tree searches, rectangles, layout rebuilds, copies and scrolling. Each test
 * opens its own Host before it creates objects and disposes it at the end. Work that takes time
 * goes forward only through host.Step, so a test first asks for an effect, then steps, then looks
 * at the result. Larger trees are written as markup, read by Templates.Read and put into the scene
 * by Copy.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using Engine;
using Xunit;

namespace Mobu.Tests.Common;

public class WidgetTests
{
    private enum Mood { Calm }

    [Fact]
    public void Widgets_that_are_missing_or_gone_ask_for_nothing()
    {
        using var host = new Host();
        var gone = new SceneObject("gone");
        // The three components share one object, so a single DestroyNow ends them all while the
        // variables still hold references.
        var (label, image, button) = (gone.Add<Label>(), gone.Add<Image>(), gone.Add<Button>());
        gone.DestroyNow();
        // A destroyed component and a real null must behave alike. The array is typed by label, so
        // null also binds to the component helpers.
        foreach (var target in new[] { label, null })
        {
            target.SafeActive(true);
            target.SafeText("x");
            target.SafeAlpha(0);
            target.SafeEnable(false);
            target.SafeParent(null);
            target.SetPunchableText(1);
            Assert.True(target.IsNull());
            Assert.Null(target.SafeGetComponent<Image>());
            Assert.False(target.GetComponentInChildren<Image>(out _));
        }
        image.SafeSprite(null);
        button.SafeInteractable(false);
        button.SetEnable(false);
        button.SetClickListener(() => { });
        ((Transform)null!).SetAnchoredPositionX(1);
        // These are the values from before the calls: alpha 1 although 0 was set, inactive
        // although activation was asked for, and interactable although it was turned off twice.
        Assert.Equal(("", 1f, false, true), (label.Text, label.Alpha, gone.Active, button.Interactable));
        Assert.Equal(default, label.GetRect());
    }

    [Fact]
    public void Texts_show_numbers_with_separators_and_all_else_as_it_is()
    {
        using var host = new Host();
        // Separators depend on the current culture, so it is pinned for the loop and put back in
        // finally, even when an assertion fails.
        var before = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        try
        {
            var label = new SceneObject("text").Add<Label>();
            // The type of the value decides, not its look: the decimal 12500 becomes 12,500.00,
            // while the string 12500 and the char 7 stay as they are. Whole numbers get no
            // decimals, floating and decimal ones get two, and null becomes empty text.
            foreach (var (value, expected) in new (object?, string)[]
            {
                (null, ""), (1234567L, "1,234,567"), ((byte)7, "7"), (-1234, "-1,234"), (ulong.MaxValue, "18,446,744,073,709,551,615"),
                (0f, "0.00"), (1234.5, "1,234.50"), (12500m, "12,500.00"), (true, "True"), ('7', "7"), (Mood.Calm, "Calm"), ("12500", "12500"),
            })
            {
                label.SafeText(value);
                Assert.Equal(expected, label.Text);
            }
        }
        finally
        {
            CultureInfo.CurrentCulture = before;
        }
    }

    [Fact]
    public void A_text_jumps_only_when_it_changes()
    {
        using var host = new Host();
        var label = new SceneObject("text").Add<Label>();
        // The label starts out empty, so "5" is a change and starts a jump; punchUp false makes
        // the punch negative and the label shrinks first.
        label.SetPunchableText("5", punchUp: false);
        Assert.Equal(-.4f, label.Get<PuchableText>()!.punch);
        host.Step(.05);
        Assert.True(label.Transform.LocalScale.X < 1);
        // Together with the step before, .25 seconds have passed, enough for the first jump to end
        // before the next call.
        host.Step(.2);
        // The number 5 is written as "5", which is already shown. The punch value still turns to
        // .4, but the scale stays at one because no new jump starts.
        label.SetPunchableText(5);
        host.Step(.05);
        Assert.Equal((Vector3.One, .4f, "5"), (label.Transform.LocalScale, label.Get<PuchableText>()!.punch, label.Text));
    }

    private sealed record Row(string Text);

    [Fact]
    public void A_row_uses_its_views_again_and_hides_the_rest()
    {
        using var host = new Host();
        var list = new SceneObject("List");
        var template = new SceneObject("Cell", list).Add<Label>();
        var views = new List<Label>();
        // Makes a fresh list of rows on each call but hands over the same views list, which is
        // what lets the helper find the earlier copies.
        void Show(int count) => Utils.ShowCachedViews(template, Enumerable.Range(0, count).Select(i => new Row($"row {i}")).ToList(), views, (view, row) => view.SafeText(row.Text));
        // Only active children are named, so the result also proves that the template, itself a
        // child of the list, is hidden.
        string Shown() => string.Join(' ', list.Transform.Children.Where(child => child.Owner.Active).Select(child => child.Owner.Name));

        Show(5);
        var first = views[0];
        // Two rows after five keep all five views and hide the last three.
        Show(2);
        Assert.Equal((5, "Cell(Clone)__(0) Cell(Clone)__(1)"), (views.Count, Shown()));
        // Five views are taken up again and two are made; the eighth child of the list is the
        // template.
        Show(7);
        Assert.Same(first, views[0]);
        Assert.Equal((7, 8, "row 6"), (views.Count, list.Transform.Children.Count, views[6].Text));

        // Leaves three views shown and four hidden. The append must go on after the shown ones, so
        // "a" and "b" land in the fourth and fifth view and the count stays at 7. The names of
        // appended views count from 0 again.
        Show(3);
        Utils.ShowCachedViewsAppend(template, [new Row("a"), new Row("b")], views, (view, row) => view.SafeText(row.Text));
        Assert.Equal(7, views.Count);
        Assert.Equal("Cell(Clone)__(0) Cell(Clone)__(1) Cell(Clone)__(2) Cell(Clone)__(0) Cell(Clone)__(1)", Shown());
        Assert.Equal(["row 0", "row 1", "row 2", "a", "b"], views.Take(5).Select(view => view.Text));

        // A null list counts as no rows and hides every view, and the missing fill callback does
        // no harm because there is nothing to fill.
        Utils.ShowCachedViews(template.Owner, (List<Row>)null!, views.Select(view => view.Owner).ToList(), null);
        Assert.Equal("", Shown());
    }

    [Fact]
    public void A_name_is_found_in_the_first_branch_that_has_it()
    {
        using var host = new Host();
        var root = Templates.Read(
            """
            <Object name="Root">
              <Object name="A"><Object name="B"><Object name="Deep" x="1"/></Object></Object>
              <Object name="C"><Object name="Deep" x="2"/></Object>
              <Object name="D"/>
            </Object>
            """).Copy().Transform;
        // The search goes down one branch before it turns to the next: the Deep below A/B wins
        // although the one in C lies nearer to the root.
        Assert.EndsWith("/A/B/Deep", root.FindChildByRecursion("Deep").Owner.Path);
        // The search begins with the children, so the root does not find itself.
        Assert.Null(root.FindChildByRecursion("Root"));
        var names = new List<string>();
        // Parents come before their children. Each object is switched off as it is visited, and
        // the walk still goes on into its children.
        root.ForeachChildrenRecursive(child =>
        {
            names.Add(child.Owner.Name);
            child.Owner.Active = false;
        });
        Assert.Equal(["A", "B", "Deep", "C", "Deep", "D"], names);
        // The callback removes the child that is being visited, so the walk has to bear changes to
        // the list of children.
        root.ForeachChildren(child => child.Owner.DestroyNow());
        Assert.Empty(root.Children);
    }

    [Fact]
    public void A_pivot_moves_without_its_rectangle()
    {
        using var host = new Host();
        var parent = new SceneObject("parent").Transform;
        parent.SizeDelta = new(400, 300);
        var rect = new SceneObject("rect", parent.Owner).Transform;
        (rect.SizeDelta, rect.AnchoredPosition) = (new(100, 50), new(20, 10));
        rect.SetAnchors(new(0, 1), new(0, 1));
        // The corner is kept in world space, because a new pivot also changes the local position
        // and only the world corner can show that the rectangle stood still.
        var before = rect.PointToWorld(rect.Rect.Min);
        // Must be asked before the pivot changes: it foretells the local position that ChangePivot
        // is to give.
        var pivot = rect.GetNewAnchor(Vector2.Zero);
        rect.ChangePivot(Vector2.Zero);
        Assert.Equal(before, rect.PointToWorld(rect.Rect.Min));
        Assert.Equal(pivot, rect.LocalPosition);
        rect.SetFullParent();
        Assert.Equal(parent.Rect, rect.Rect);
    }

    [Fact]
    public void A_layout_is_worked_out_over_two_frames_while_its_host_is_awake()
    {
        using var host = new Host();
        var view = new SceneObject("view").Add<Label>();
        var done = 0;
        view.RebuildLayout_ForChildren(view.Transform, () => done++);
        // One step is not enough; the callback comes with the second.
        host.Step();
        Assert.Equal(0, done);
        host.Step();
        Assert.Equal(1, done);
        view.RebuildLayout_ForParents(view.Transform, () => done++);
        // The request is already waiting when its view goes inactive, and two more steps do not
        // bring its callback.
        view.Owner.Active = false;
        host.Step();
        host.Step();
        Assert.Equal(1, done);
        // With the view inactive from the start there is nothing to wait on, so the callback runs
        // within the call and no step is needed.
        view.RebuildLayout_ForParents(view.Transform, () => done++);
        Assert.Equal(2, done);
    }

    [Fact]
    public void Copies_stand_where_they_are_told_and_go_with_their_list()
    {
        using var host = new Host();
        var template = new SceneObject("Cell");
        template.Transform.LocalPosition = new(5, 0, 0);
        template.Add<Button>();
        var box = new SceneObject("Box");
        box.Transform.LocalPosition = new(100, 0, 0);
        // The template stands at 5 and the box at 100. Without worldPositionStays the 5 is read as
        // local, which gives 105; with it the copy stays at 5 in the world.
        var near = template.CreateInstance<Button>(box.Transform, worldPositionStays: false, active: false);
        // The template has no Image, so the second part of the pair comes back as null and the
        // copy is made all the same.
        var (button, missing) = template.CreateInstance<Button, Image>(box.Transform, worldPositionStays: true);
        Assert.Equal((105f, 5f), (near.Transform.Position.X, button.Transform.Position.X));
        Assert.Equal((false, true, true), (near.Owner.Active, button.Owner.Active, missing == null));

        var clicks = new List<string>();
        button.SetClickListener(() => clicks.Add("old"));
        // Setting drops the listeners set before, while adding keeps them, so "old" is never
        // heard.
        button.SetClickListener(() => clicks.Add("new"));
        button.AddClickListener(() => clicks.Add("more"));
        button.Click.Invoke();
        Assert.Equal(["new", "more"], clicks);

        var views = new List<Button> { near, button };
        // The list is emptied at once, but the box is looked at only after a step has let the
        // destruction finish.
        views.DestroyChildren();
        Assert.Empty(views);
        host.Step();
        Assert.Empty(box.Transform.Children);
    }

    [Fact]
    public void A_strip_scrolls_to_its_end_and_to_a_child()
    {
        using var host = new Host();
        var strip = Templates.Read(
            """
            <Object name="Strip" w="100" h="50">
              <Object name="View" fill="parent"><Object name="Days" at="left" w="400" h="50"><Object name="Today" at="left" x="250" w="20" h="20"/></Object></Object>
              <Add class="ScrollRect" viewport="View" content="Days" horizontal="true" vertical="false"/>
            </Object>
            """).Copy().Get<ScrollRect>()!;
        strip.SmoothScrollHorizontal(1);
        // Half of the way is done after .15 seconds, and the .2 that follow carry it past the end,
        // where it stays at 1.
        host.Step(.15);
        Assert.Equal(.5f, strip.HorizontalPosition, 2);
        host.Step(.2);
        Assert.Equal(1, strip.HorizontalPosition, 3);
        // At its end the strip shows 300 to 400 of the content, so Today, near 250, is out of
        // sight until the content takes the returned position.
        strip.Content!.AnchoredPosition = strip.GetSnapToPositionToBringChildIntoView(strip.Content.Children[0]);
        Assert.InRange(strip.Content.Children[0].Position.X, strip.Transform.Position.X - 50, strip.Transform.Position.X + 50);
    }
}
