using System.Numerics;
using Engine;
using SkiaSharp;
using Xunit;

namespace Mobu.Tests;

public sealed class DrawListTests
{
    private sealed class Box : Graphic
    {
        protected override void Draw(Painter painter) => painter.Canvas.DrawRect(painter.Area, painter.Fill(Color));
    }

    [Fact]
    public void DrawsInOrderOfCanvasesThenOfTheTree()
    {
        using var host = new Host(640, 360);
        var low = NewCanvas(0);
        var high = NewCanvas(100);
        Put(high, Color.Parse("FF0000"), 0, 0, 100, 100);
        var fill = Put(low, Color.White, 0, 0, 200, 200);
        Put(low, Color.Parse("0000FF"), 150, 150, 100, 100);
        var lifted = Put(low, Color.Parse("00FF00"), 50, 50, 20, 20).Owner.Add<Canvas>();
        lifted.OverrideSorting = true;
        lifted.Order = 101;
        fill.Owner.Add<OpacityGroup>().Alpha = .5f;
        var masked = Put(low, Color.White, 400, 0, 100, 100);
        masked.Owner.Add<RectMask>();
        Put(masked.Owner, Color.Parse("00FFFF"), 50, 50, 100, 100);
        host.Step();

        using var picture = SKBitmap.FromImage(host.Snapshot());
        // Places are units from the top left; this screen has half a pixel for each.
        Assert.Equal("FF0000", At(10, 10));
        Assert.Equal("00FF00", At(60, 60));
        Assert.Equal("808080", At(120, 120));
        Assert.Equal("0000FF", At(160, 160));
        Assert.Equal("00FFFF", At(490, 90));
        Assert.Equal("000000", At(510, 110));

        string At(int x, int y) => Color.FromBytes(picture.GetPixel(x / 2, y / 2).Red, picture.GetPixel(x / 2, y / 2).Green, picture.GetPixel(x / 2, y / 2).Blue).ToString();
    }

    private static SceneObject NewCanvas(int order)
    {
        var canvas = new SceneObject("Canvas " + order).Add<Canvas>();
        canvas.Order = order;
        return canvas.Owner;
    }

    private static Graphic Put(SceneObject parent, Color color, float x, float y, float width, float height)
    {
        var box = new SceneObject("Box", parent).Add<Box>();
        box.Color = color;
        box.Transform.SetAnchors(Vector2.UnitY, Vector2.UnitY);
        box.Transform.Pivot = Vector2.UnitY;
        box.Transform.SizeDelta = new(width, height);
        box.Transform.AnchoredPosition = new(x, -y);
        return box;
    }
}
