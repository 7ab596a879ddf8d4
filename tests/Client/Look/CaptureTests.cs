/*
 * Captures a rectangle of a camera's view into an image file and checks the size and two pixels of
 * the result. The scene is laid out so that the edge between red and background runs through the
 * middle of the rectangle.
 */
using System.IO;
using Engine;
using SkiaSharp;
using Xunit;

namespace Mobu.Tests.Look;

public sealed class CaptureTests
{
    [Fact]
    public void APartOfWhatTheCameraSeesBecomesAFile()
    {
        using var host = new Host(100, 100);
        var camera = new SceneObject("Camera").Add<Camera>();
        var canvas = new SceneObject("Canvas").Add<Canvas>();
        canvas.Camera = camera;
        var ball = new SceneObject("Ball", canvas.Owner).Add<Image>();
        ball.Color = Color.Parse("#FF0000");
        // The square is far larger than the view. With its pivot at the middle of its lower edge
        // and placed at the origin, it covers just the upper half. The rectangle spans 40 to 60 of
        // 100, so ten of its twenty rows are red.
        ball.Transform.SetSize(new(100_000, 100_000));
        ball.Transform.SetPivotInPlace(new(0.5f, 0));
        ball.Transform.LocalPosition = default;
        var tool = new SceneObject("Tool").Add<CaptureCameraToFile>();
        (tool.captureCamera, tool.renderTexture, tool.captureRect) = (camera, new(100, 100), new(10, 40, 30, 20));
        host.Step();
        var file = Path.GetTempFileName();
        tool.Capture(file);
        using var picture = SKBitmap.Decode(file);
        File.Delete(file);
        // The upper half of the view is red.
        Assert.Equal((30, 20), (picture.Width, picture.Height));
        Assert.Equal(SKColors.Red, picture.GetPixel(5, 5));
        Assert.NotEqual(SKColors.Red, picture.GetPixel(5, 15));
    }
}
