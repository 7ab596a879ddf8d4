/*
 * Checks how layout groups and fitters size and place scene objects. A test builds a small tree on
 * the canvas of a Playground, sets the components, lets Host.Step run a frame in which the layout
 * is worked out, and then reads sizes and positions from the transforms. Positions below the upper
 * edge are negative. The host has to exist before the playground that is built on it, and it is
 * disposed when the test ends.
 */
using System.Linq;
using System.Numerics;
using Engine;
using Xunit;

namespace Mobu.Tests;

public sealed class LayoutTests
{
    /// <summary>
    /// The two gaps of 10 come off the room first. Of 200, 180 stay and 100 are wanted, so the 80
    /// left over go to the child with a share (30 + 80), or in three parts of 26.667 when the row
    /// expands. Of 65, 45 stay: 30 for the least widths and 15 towards the 70 still wanted, so the
    /// first gets 10 + 40 * 15 / 70 = 18.571. Of 20 nothing stays, and the children keep their
    /// least widths and run over the edge.
    /// </summary>
    [Theory]
    // Room, then the widths of children that want (least 10, wanted 50), (20, 20) and (0, 30, with a share).
    [InlineData(200, false, "50 20 110")]
    [InlineData(200, true, "76.667 46.667 56.667")]
    [InlineData(65, false, "18.571 20 6.429")]
    [InlineData(20, false, "10 20 0")]
    public void RowsShareTheirRoom(float room, bool expand, string expected)
    {
        using var host = new Host();
        var stage = new Playground(host);
        var row = Playground.Put(stage.Canvas, "row", 0, 0, room, 40).Add<RowLayout>();
        (row.ControlWidth, row.ExpandWidth, row.Spacing) = (true, expand, 10);
        Add(10, 50, -1);
        Add(20, 20, -1);
        // An expanding row gives this child as much of the surplus as the others although its own
        // share is 0.
        Add(0, 30, expand ? 0 : 1);
        host.Step();
        var widths = row.Transform.Children.Select(c => System.MathF.Round(c.Size.X, 3).ToString(System.Globalization.CultureInfo.InvariantCulture));
        Assert.Equal(expected, string.Join(" ", widths));

        void Add(float min, float preferred, float flexible)
        {
            var element = new SceneObject("child", row.Owner).Add<LayoutElement>();
            (element.MinWidth, element.PreferredWidth, element.FlexibleWidth) = (min, preferred, flexible);
        }
    }

    [Fact]
    public void ColumnsGrowWithTheirContentAndLeaveOutWhatIsOffOrIgnored()
    {
        using var host = new Host();
        var stage = new Playground(host);
        var column = Playground.Put(stage.Canvas, "column", 0, 0, 100, 1).Add<ColumnLayout>();
        (column.Spacing, column.Padding) = (5, new(10));
        column.Add<SizeFitter>().Height = FitMode.Preferred;
        var a = Playground.Put(column.Owner, "a", 0, 0, 50, 30);
        var b = Playground.Put(column.Owner, "b", 0, 0, 50, 20);
        var ignored = Playground.Put(column.Owner, "ignored", 7, 7, 50, 20);
        ignored.Add<LayoutElement>().IgnoresLayout = true;
        host.Step();
        // Height is 10 + 30 + 5 + 20 + 10 = 75, and b begins at 10 + 30 + 5 = 45. The ignored
        // child adds neither height nor a gap and stays at 7, 7.
        Assert.Equal((75f, new Vector2(10, -10), new Vector2(10, -45), new Vector2(7, -7)),
            (column.Transform.Size.Y, a.Transform.AnchoredPosition, b.Transform.AnchoredPosition, ignored.Transform.AnchoredPosition));
        a.Active = false;
        host.Step();
        Assert.Equal((40f, new Vector2(10, -10)), (column.Transform.Size.Y, b.Transform.AnchoredPosition));
        b.Transform.SetHeight(50);
        // Rebuild brings the new height, 10 + 50 + 10, at once, without a frame in between.
        Layout.Rebuild(column.Transform);
        Assert.Equal(70, column.Transform.Size.Y);
    }

    [Fact]
    public void GridsWrapAndCenterTheirCells()
    {
        using var host = new Host();
        var stage = new Playground(host);
        // Three cells and two gaps take 320 of the 340, so the row begins at 10. The fourth cell
        // wraps and lines up with the first column instead of being centered by itself.
        var grid = Playground.Put(stage.Canvas, "grid", 0, 0, 340, 300).Add<GridLayout>();
        (grid.CellSize, grid.Spacing, grid.ChildAlignment) = (new(100, 50), new(10, 10), Alignment.UpperCenter);
        for (int i = 0; i < 4; i++)
        {
            _ = new SceneObject("cell", grid.Owner);
        }
        host.Step();
        // World zero is the middle of a 1280 x 720 canvas, so adding (640, -360) measures from its
        // upper left corner.
        var places = grid.Transform.Children.Select(c => c.PointToWorld(new Vector2(c.Rect.XMin, c.Rect.YMax)) + new Vector2(640, -360));
        Assert.Equal([new(10, 0), new(120, 0), new(230, 0), new(10, -60)], places);
    }

    [Fact]
    public void GroupsFollowTheirChildrenAndTheirRoom()
    {
        using var host = new Host();
        var stage = new Playground(host);
        var frame = Playground.Put(stage.Canvas, "frame", 0, 0, 200, 100);
        var cover = Playground.Put(frame, "cover", 0, 0, 10, 10).Add<AspectFitter>();
        (cover.Mode, cover.Ratio) = (AspectMode.EnvelopeParent, 1);
        // The canvas gets its size in the first frame only.
        var film = new SceneObject("film", stage.Canvas).Add<AspectFitter>();
        (film.Mode, film.Ratio) = (AspectMode.EnvelopeParent, 2);
        var row = Playground.Put(stage.Canvas, "row", 0, 0, 200, 40).Add<RowLayout>();
        row.ChildAlignment = Alignment.UpperCenter;
        // A child that takes its own size, and one whose size is set by hand.
        var text = new SceneObject("text", row.Owner).Add<LayoutElement>();
        text.PreferredWidth = 30;
        text.Add<SizeFitter>().Width = FitMode.Preferred;
        var bar = Playground.Put(row.Owner, "bar", 0, 0, 50, 10).Transform;
        var column = Playground.Put(stage.Canvas, "column", 0, 0, 300, 40).Add<ColumnLayout>();
        column.ControlWidth = column.ExpandWidth = true;
        var cell = Playground.Put(column.Owner, "cell", 0, 0, 50, 10).Transform;
        host.Step();
        // To cover 1280 x 720 at a ratio of 2, the height fits and the width grows to 1440.
        Assert.Equal(new(1440, 720), film.Transform.Size);
        // Text and bar take 30 + 50 of 200, which leaves 60 on the left.
        Assert.Equal((60f, 90f, 300f, 200f), (text.Transform.OffsetMin.X, bar.OffsetMin.X, cell.Size.X, cover.Transform.Size.Y));

        text.PreferredWidth = 50;
        bar.SetWidth(70);
        column.Transform.SetWidth(120);
        frame.Transform.SetHeight(240);
        // One frame has to carry the changes on: 50 + 70 leaves 40 on the left, and the cover
        // becomes 240 x 240.
        host.Step();
        Assert.Equal((40f, 90f, 120f, 240f), (text.Transform.OffsetMin.X, bar.OffsetMin.X, cell.Size.X, cover.Transform.Size.X));
    }

    [Fact]
    public void ACenteredRowThatIsTooShortShrinksInPlace()
    {
        using var host = new Host();
        var stage = new Playground(host);
        var row = Playground.Put(stage.Canvas, "row", 0, 0, 100, 40).Add<RowLayout>();
        (row.ControlWidth, row.ChildAlignment) = (true, Alignment.MiddleCenter);
        var text = new SceneObject("text", row.Owner).Add<LayoutElement>();
        text.PreferredWidth = 160;
        host.Step();
        // Centering the wanted 160 in 100 would begin at -30; the child has to be shrunk before it
        // is placed.
        Assert.Equal((0f, 100f), (text.Transform.OffsetMin.X, text.Transform.OffsetMax.X));
    }
}
