/*
 * Draws overlapping boxes on two canvases and reads single pixels to see which one wins, with
 * sorting, opacity and masks at work.
 */
using Engine;
using Xunit;

namespace Mobu.Tests;

public sealed class DrawListTests
{
    [Fact]
    public void DrawsInOrderOfCanvasesThenOfTheTree()
    {
        using var host = new Host(640, 360);
        var low = Stage.NewCanvas(0);
        var high = Stage.NewCanvas(100);
        Put(high, "FF0000", 0, 0, 100, 100);
        var fill = Put(low, "FFFFFF", 0, 0, 200, 200);
        Put(low, "0000FF", 150, 150, 100, 100);
        var lifted = Put(low, "00FF00", 50, 50, 20, 20).Owner.Add<Canvas>();
        lifted.OverrideSorting = true;
        lifted.Order = 101;
        fill.Owner.Add<OpacityGroup>().Alpha = .5f;
        var masked = Put(low, "FFFFFF", 400, 0, 100, 100);
        masked.Owner.Add<RectMask>();
        Put(masked.Owner, "00FFFF", 50, 50, 100, 100);
        host.Step();

        // Order 100 covers 0, and the lifted box with 101 covers both. White at half opacity over
        // black gives 808080, but its sibling stays full blue. The cyan child spans 450 to 550
        // across and is cut at the mask's edge, 500.
        Assert.Equal("FF0000", host.ColorAt(10, 10));
        Assert.Equal("00FF00", host.ColorAt(60, 60));
        Assert.Equal("808080", host.ColorAt(120, 120));
        Assert.Equal("0000FF", host.ColorAt(160, 160));
        Assert.Equal("00FFFF", host.ColorAt(490, 90));
        Assert.Equal("000000", host.ColorAt(510, 110));
    }

    private static Image Put(SceneObject parent, string color, float x, float y, float width, float height)
    {
        var box = Stage.Put<Image>(parent, x, y, width, height);
        box.Color = Color.Parse(color);
        return box;
    }
}
