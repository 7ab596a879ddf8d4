/*
 * Checks two kinds of list that reuse a few cells for long data: ScrollView with its layouts, and
 * DynamicScroller with a delegate. Make and MakeScroller build them; a list then needs its data
 * and a Rebuild or ReloadData before it has cells, and a frame after each scroll before its cells
 * follow. Tests move the content directly and look at positions, active cells, callbacks and
 * allocated memory. Content moves up as its Y grows, while the cells' own Y goes down below zero.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Core;
using Core.UIScrollView;
using Engine;
using QV.DynamicScroller;
using Xunit;

namespace Mobu.Tests.UI;

/// <summary>Lists that only have cells for what is seen of them.</summary>
public sealed class ListsTest
{
    /// <summary>
    /// Two cell types of different size, so that layouts can be tested with mixed heights as well.
    /// </summary>
    private const string Cell = "<Face style=\"cell\" item=\"cell\" w=\"100\" h=\"50\"/><Face style=\"cell\" item=\"tall\" w=\"150\" h=\"90\"/>";

    /// <summary>
    /// Builds a list 300 high with cells of 100 by 50 unless typeOf chooses otherwise. Only the
    /// length of the data matters. The source and the type function must be set before Rebuild,
    /// which makes the first cells.
    /// </summary>
    private static ScrollView Make(string attributes, int count, Func<int, string>? typeOf = null, float width = 400)
    {
        var canvas = new SceneObject("Canvas").Add<Canvas>().Owner;
        var it = Templates.Read($"<Object><List name=\"List\" {attributes} at=\"top-left\" w=\"{width}\" h=\"300\">{Cell}</List></Object>").Copy(canvas);
        var list = it.GetBelow<ScrollView>()!;
        list.DataSource = new int[count];
        list.FuncItemType = typeOf ?? (_ => "cell");
        list.Rebuild(RebuildType.All);
        Assert.Equal(Vector2.Zero, list.ScrollRect.Content!.AnchoredPosition);
        return list;
    }

    /// <summary>From the upper left.</summary>
    private static string Places(ScrollView list) =>
        string.Join(" ", list.Get<IContentLayout>()!.ItemInfos.Select(info => $"{info.position.X:0},{-info.position.Y:0}"));

    /// <summary>
    /// The view is 400 wide. Rows: 5 + 4 * 50 + 3 * 10 + 7 = 242. The plain grid fits three cells
    /// into 380 and spreads the rest as gaps of 40. Centred, it counts a gap after the last cell
    /// too: (400 - 330) / 2 = 35. A cell wider than the view still gets a line of its own. Flow
    /// also adds a gap after the last line: 5 + 2 * 60 = 125. The few layout sets the content's
    /// height only when it grows.
    /// </summary>
    [Theory]
    [InlineData("layout=\"rows\" spacing=\"10\" padding-top=\"5\" padding-bottom=\"7\"", "0,5 0,65 0,125 0,185", 242)]
    [InlineData("layout=\"grid\" item-size=\"100 50\" spacing=\"10 20\" padding-left=\"20\"", "20,0 160,0 300,0 20,70", 120)]
    [InlineData("layout=\"grid\" item-size=\"100 50\" spacing=\"10 20\" alignment=\"Center\"", "35,0 145,0 255,0 35,70", 120)]
    [InlineData("layout=\"grid\" item-size=\"500 50\" spacing=\"10\"", "0,0 0,60 0,120 0,180", 230)]
    [InlineData("layout=\"wide-grid\" item-size=\"150 50\" spacing=\"10\" padding-right=\"90\"", "0,0 160,0 0,60 160,60", 110)]
    [InlineData("layout=\"flow\" spacing=\"10\" padding-top=\"5\"", "0,5 110,5 220,5 0,65", 125)]
    [InlineData("layout=\"few\" item-size=\"100 50\" spacing=\"10\" num-column=\"3\"", "40,0 150,0 260,0 40,60", 0)]
    [InlineData("layout=\"few\" grows=\"true\" item-size=\"100 50\" spacing=\"10\" num-column=\"3\"", "40,0 150,0 260,0 40,60", 110)]
    public void Cells_lie_where_the_layout_tells(string layout, string places, float contentHeight)
    {
        using var host = new Host();
        var list = Make(layout, 4);
        Assert.Equal(places, Places(list));
        Assert.Equal(contentHeight, list.ScrollRect.Content!.Size.Y, .01f);
    }

    /// <summary>
    /// The quotes inside these strings end the layout attribute and open the next one, which the
    /// quote in the test's own markup then closes.
    /// </summary>
    [Theory]
    [InlineData("rows")]
    [InlineData("grid\" item-size=\"100 50")]
    [InlineData("wide-grid\" item-size=\"100 50")]
    [InlineData("flow")]
    [InlineData("few\" num-column=\"3\" item-size=\"100 50")]
    public void Ten_thousand_cells_scroll_without_new_memory(string layout)
    {
        using var host = new Host();
        var list = Make($"layout=\"{layout}\" spacing=\"8\"", 10_000);
        var content = list.ScrollRect.Content!;
        content.SetHeight(100_000);
        // This first run fills the pool of cells and compiles the code, so that neither is counted
        // below.
        Scroll(100, 37);
        // The runtime compiles what runs often anew, whenever it likes.
        var least = long.MaxValue;
        // One try without new memory is enough: noise can only add bytes, while a list that
        // allocates on each scroll would do so in all five tries.
        for (var tries = 0; tries < 5 && least > 0; tries++)
        {
            content.AnchoredPosition = Vector2.Zero;
            // The jump back to the top gets its own frame, outside the measured part.
            host.Step();
            var before = GC.GetAllocatedBytesForCurrentThread();
            Scroll(300, 200);
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        Assert.Equal(0, least);
        // Reused cells must carry the index they show now, not the one they were made for.
        Assert.All(list.ActiveItems, item => Assert.Equal($"item_cell_{item.Index}", item.Owner.Name));

        void Scroll(int frames, float by)
        {
            for (var i = 0; i < frames; i++)
            {
                content.AnchoredPosition += new Vector2(0, by);
                host.Step();
            }
        }
    }

    [Fact]
    public void Cells_are_used_again_and_only_changes_are_told()
    {
        using var host = new Host();
        var list = Make("layout=\"rows\"", 100, index => index % 2 == 0 ? "cell" : "tall");
        var told = new List<string>();
        list.ActionItemCreate = _ => told.Add("new");
        list.ActionItemDisplay = item => told.Add("+" + item.Index);
        list.ActionItemHide = item => told.Add("-" + item.Index);
        host.Step();
        // The heights go 50, 90, 50, 90, so the fifth cell begins at 280, just inside the 300 of
        // the view, and the sixth at 330.
        Assert.Equal([0, 1, 2, 3, 4], list.ActiveItems.Select(item => item.Index).Order());

        list.ScrollRect.Content!.AnchoredPosition = new(0, 200);
        host.Step();
        // The view is now 200 to 500: cell 2 ends at 190 and cell 7 begins at 470. Cells are
        // hidden before others are shown, which frees them for use again. The first five are not
        // in the record, because Make had shown them before the callbacks were set.
        Assert.Equal(["-0", "-1", "-2", "+5", "+6", "+7"], told.Where(what => what != "new"));
        told.Clear();
        list.ScrollRect.Content.AnchoredPosition = new(0, 205);
        // Five more pixels bring no cell in or out, so nothing may be told.
        host.Step();
        Assert.Empty(told);

        // The last index is 99, so this call must leave the place as it is.
        list.FocusOnItem(100, false);
        Assert.Equal(205, list.ScrollRect.Content.AnchoredPosition.Y);
        list.FocusOnItem(99, false);
        host.Step();
        Assert.Contains(99, list.ActiveItems.Select(item => item.Index));

        list.Clear();
        Assert.Empty(list.ActiveItems);
        Assert.Equal(0, list.ScrollRect.Content.Rect.Height);
        list.DataSource = new[] { 1 };
        list.FuncItemType = _ => "nobody";
        // The message has to name the type for which there is no cell.
        Assert.Contains("[nobody]", Assert.Throws<Exception>(() => list.Rebuild(RebuildType.All)).Message);
    }

    [Fact]
    public void A_list_that_has_no_height_yet_begins_at_its_top()
    {
        using var host = new Host();
        var canvas = new SceneObject("Canvas").Add<Canvas>().Owner;
        host.Step();
        // The list's height comes from the column's layout, which has not run when the focus is
        // asked for below. A place worked out from a height of zero must not remain.
        var list = Templates.Read($"<Column fill=\"parent\" expand-height=\"false\"><Object flexible-height=\"1\"><List layout=\"rows\" fill=\"parent\">{Cell}</List></Object></Column>")
            .Copy(canvas).GetBelow<ScrollView>()!;
        (list.DataSource, list.FuncItemType) = (new int[100], _ => "cell");
        list.Rebuild(RebuildType.All);
        list.FocusOnItem(0, animation: false);
        host.Step();
        Assert.Equal((0, 0), (list.ScrollRect.Content!.AnchoredPosition.Y, list.ActiveItems.Min(item => item.Index)));
    }

    /// <summary>
    /// Keeps the items whose first letter is Letter or later. Unset, Letter is the zero char and
    /// lets everything through. An item must not be empty.
    /// </summary>
    private sealed class From : DataFilterRule<string>
    {
        public char Letter;

        public override bool IsMatch(string item) => item[0] >= Letter;
    }

    [Fact]
    public void Only_what_the_player_has_newly_asked_for_begins_at_its_top()
    {
        using var host = new Host();
        var (list, filter) = (Make("layout=\"rows\"", 0), new DataFilter<string>());
        filter.SetItems([.. "abcdefghijklmnopqrstuvwxyz".Select(letter => $"{letter}")]);
        // The four cases share one filter and build on each other: new items keep the place, a
        // changed rule goes to the top, and setting the same letter again is no change and keeps
        // the place.
        Assert.Equal(500, PlaceAfter(() => { }));
        Assert.Equal(500, PlaceAfter(() => filter.SetItems([.. filter.BasedItems.Skip(1), "new"])));
        Assert.Equal(0, PlaceAfter(() => filter.GetRuleAndModify<From>().Letter = 'c'));
        Assert.Equal(500, PlaceAfter(() => filter.GetRuleAndModify<From>().Letter = 'c'));

        float PlaceAfter(Action change)
        {
            list.Show(filter);
            host.Step();
            // Scrolling down anew in each call makes 500 mean that the place was kept. The 25 or
            // 26 rows of 50 are long enough for that in a view of 300.
            list.ScrollRect.Content!.AnchoredPosition = new(0, 500);
            change();
            filter.Apply();
            list.Show(filter);
            host.Step();
            return list.ScrollRect.Content.AnchoredPosition.Y;
        }
    }

    /// <summary>
    /// Unlike the test above with no height, no frame has run on this canvas, so even the outer
    /// sizes are unknown when the focus is asked for. The wish must last until the layout is done.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(50)]
    public void A_list_on_the_first_screen_of_its_canvas_shows_what_it_was_asked_for(int index)
    {
        using var host = new Host();
        var canvas = new SceneObject("Canvas").Add<Canvas>().Owner;
        var list = Templates.Read($"<Object fill=\"parent\"><List layout=\"rows\" fill=\"parent\" margin=\"8 8 80 8\">{Cell}</List></Object>").Copy(canvas).GetBelow<ScrollView>()!;
        (list.DataSource, list.FuncItemType) = (new int[100], _ => "cell");
        list.Rebuild(RebuildType.All);
        list.FocusOnItem(index, animation: false);
        host.Step();
        host.Step();
        Assert.Contains(index, list.ActiveItems.Select(item => item.Index));
    }

    [Fact]
    public void A_tall_cell_stays_as_long_as_its_end_is_seen()
    {
        using var host = new Host();
        // At a width of 260 a tall cell and a small one share a line, 150 + 100. The tall one
        // reaches 40 further down, so it must stay when its neighbour has already left the view.
        var list = Make("layout=\"flow\"", 200, index => index % 2 == 0 ? "tall" : "cell", width: 260);
        // Steps of 7 don't divide the line height of 90, so the edges are met at many different
        // offsets.
        for (var y = 0; y < 2000; y += 7)
        {
            list.ScrollRect.Content!.AnchoredPosition = new(0, y);
            host.Step();
            var seen = list.ActiveItems.Select(item => item.Index).ToHashSet();
            var infos = list.Get<IContentLayout>()!.ItemInfos;
            // The view reaches from -y down to -y - 300, and a pixel at either edge is left open.
            // Only missing cells are an error here; extra ones are allowed.
            Assert.All(infos.Where(info => info.Bottom < -y - 1 && info.Top > -y - 299), info => Assert.Contains(info.index, seen));
        }
    }

    /// <summary>
    /// The data side of the scroller: a count that tests can change, a fixed size of 50, and cells
    /// that the scroller itself supplies from the template.
    /// </summary>
    private sealed class Numbers : Component, IDynamicScrollerDelegate
    {
        public int Count = 1000;
        public SceneObject Template = null!;

        public int GetCellCount(DynamicScroller scroller) => Count;

        public float GetCellSize(DynamicScroller scroller, int dataIndex) => 50;

        public ScrollerCellView GetCellView(DynamicScroller scroller, int dataIndex) => scroller.GetCellView<ScrollerCellView>(Template, dataIndex);

        public void UpdateScroller(DynamicScroller scroller) { }

        public Vector2 GetViewportSize(DynamicScroller scroller) => scroller.Transform.Size;
    }

    /// <summary>
    /// The scroller gets its ScrollRect first, then the delegate and its data. It shows nothing
    /// until the caller reloads it. The view is 200 high, four cells.
    /// </summary>
    private static (DynamicScroller Scroller, Numbers Data) MakeScroller(Playground ground, int perLine, int count)
    {
        var it = Playground.Put(ground.Canvas, "List", 0, 0, 320, 200);
        it.Add<ScrollRect>();
        var scroller = it.Add<DynamicScroller>();
        var data = it.Add<Numbers>();
        (scroller.CellPerLine, scroller.Delegate) = (perLine, data);
        (data.Count, data.Template) = (count, SceneObject.Detached("Cell"));
        return (scroller, data);
    }

    [Fact]
    public void A_scroller_jumps_and_keeps_the_cells_that_stay()
    {
        using var host = new Host();
        var (scroller, data) = MakeScroller(new Playground(host), 1, 1000);
        var reloaded = 0;
        scroller.ReloadData(false, true, () => reloaded++);
        host.Step();
        host.Step();
        Assert.Equal((0, 1), (scroller.BeginIndex, reloaded));
        var third = scroller.GetCellView(2);
        // Cells are placed by their middle: 2 * 50 + 25 = 125 below the top.
        Assert.Equal(0, third.Transform.AnchoredPosition.Y + 125, .1f);

        // The view now begins at 110. Cell 2 lies from 100 to 150 and must stay the same object,
        // while cell 0 ended at 50 and is given back.
        scroller.container.AnchoredPosition = new(0, 110);
        host.Step();
        Assert.Equal(third, scroller.GetCellView(2));
        Assert.Null(scroller.GetCellView(0));
        Assert.Equal("_Cell2", third.Owner.Name);

        var arrived = false;
        // The cell's top goes to half the height of the view, which is why the place is 100 less
        // than 700 * 50. The 30 frames last .5 seconds, longer than the jump's .3.
        scroller.JumpToDataIndex(700, .5f, () => arrived = true, .3f);
        for (var i = 0; i < 30; i++)
        {
            host.Step();
        }
        Assert.True(arrived);
        Assert.Equal(700 * 50 - 100, scroller.ContainerPos, .1f);
        var cell = scroller.GetCellView(700).Transform;
        Assert.Equal(100, Math.Abs(cell.PointToWorld(cell.Rect.Max).Y - 360), .1f);

        // Also when the player has just thrown it.
        scroller.scroller.Velocity = new(0, 3000);
        // The reload must also stop the throw, or the next frame would carry the content away from
        // 0.
        scroller.ReloadData(backToTop: true);
        host.Step();
        Assert.Equal(0, scroller.ContainerPos);

        data.Count = 0;
        scroller.ReloadData(backToTop: true);
        host.Step();
        Assert.Empty(scroller.ActiveCells);
    }

    [Fact]
    public void The_only_cell_that_is_left_of_a_scrolled_list_is_seen()
    {
        using var host = new Host();
        var (scroller, data) = MakeScroller(new Playground(host), 1, 100);
        scroller.Transform.SetPivotInPlace(new(.5f, .5f));
        scroller.ReloadData();
        host.Step();
        scroller.container.AnchoredPosition = new(0, 1000);
        host.Step();

        // One cell of 50 is shorter than the view, so the old place of 1000 would leave nothing to
        // see. Without backToTop the scroller has to find back by itself, and the 60 frames give
        // it time. The middle of the cell then lies at -25.
        data.Count = 1;
        scroller.ReloadData();
        for (var i = 0; i < 60; i++)
        {
            host.Step();
        }
        Assert.Equal((0, -25), (scroller.ContainerPos, scroller.GetCellView(0).Transform.AnchoredPosition.Y));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(3)]
    public void A_scroller_makes_no_new_memory_either(int perLine)
    {
        using var host = new Host();
        var (scroller, _) = MakeScroller(new Playground(host), perLine, 10_000);
        scroller.ReloadData();
        Scroll(100);
        var least = long.MaxValue;
        for (var tries = 0; tries < 5 && least > 0; tries++)
        {
            // Going back to the top is left out of the measurement; only the scrolling after it
            // must do without new memory.
            scroller.BackToTop();
            var before = GC.GetAllocatedBytesForCurrentThread();
            Scroll(100);
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        Assert.Equal(0, least);

        void Scroll(int frames)
        {
            for (var i = 0; i < frames; i++)
            {
                // With 90 pixels a frame and lines of 50, lines come and go in every frame, so the
                // reuse of cells is really put to work.
                scroller.container.AnchoredPosition += new Vector2(0, 90);
                host.Step();
            }
        }
    }

    [Fact]
    public void Lines_hold_several_cells()
    {
        using var host = new Host();
        var (scroller, _) = MakeScroller(new Playground(host), 2, 5);
        var lines = new List<int>();
        // The listener is added before the reload, because the lines are shown by it. Five cells
        // at two a line give 2, 2 and 1, and the three lines of 50 fit into the view together.
        scroller.OnScollerLineShow.Add(line => lines.Add(line.Cells.Count));
        scroller.ReloadData();
        host.Step();
        Assert.Equal([2, 2, 1], lines);
        Assert.Equal([0, 1, 2, 3, 4], scroller.ActiveCells.Select(cell => cell.DataIndex).Order());
    }
}
