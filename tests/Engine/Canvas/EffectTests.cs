/*
 * Draws pictures with materials, blur and a camera texture, then reads pixels back from the host.
 * Settings are changed between steps, since a picture must follow its material and texture as they
 * stand when it is drawn.
 */
using System;
using Engine;
using Xunit;

namespace Mobu.Tests;

public sealed class EffectTests
{
    /// <summary>
    /// Brighten multiplies: 60, 40 and 20 hex times 1.5 are 90, 60 and 30. Equal arguments to
    /// Shared give the same object, so the test changes a copy and checks that the shared one keeps
    /// its amount. The invariant format writes 1.5 with a point in every culture.
    /// </summary>
    [Theory]
    [InlineData(Effects.Grayscale, Effects.GrayscaleAmount, 1, "603A2E", "554B74")]
    [InlineData(Effects.Grayscale, Effects.GrayscaleAmount, 0, "603A2E", "603A2E")]
    [InlineData(Effects.Brighten, Effects.Additive, 1.5f, "604020", "906030")]
    [InlineData(Effects.HueSaturation, "_Saturation", 0, "808080", "808080")]
    public void MaterialsChangeTheColoursOfPictures(string effect, string value, float amount, string plain, string changed)
    {
        using var host = new Host();
        var image = Stage.Put<Image>(Stage.NewCanvas(), 0, 0, 50, 50);
        image.Color = Color.Parse(plain);
        image.Material = Material.Shared(effect, value, amount);
        var copy = new Material(image.Material);
        copy.Set(value, amount + 1);
        host.Step();

        Assert.Equal(changed, host.ColorAt(25, 25));
        Assert.Same(image.Material, Material.Shared(effect, value, amount));
        Assert.Equal(amount, Material.Parse(FormattableString.Invariant($"{effect}; {value}={amount}")).Get(value));
    }

    [Fact]
    public void PicturesFollowTheirColoursFromFrameToFrame()
    {
        using var host = new Host();
        var picture = Stage.Put<RawImage>(Stage.NewCanvas(), 0, 0, 50, 50);
        picture.Texture = Texture.FromSvg("red", "<svg width='50' height='50'><rect width='50' height='50' fill='#F00000'/></svg>");
        picture.Material = new(Effects.Brighten);
        // F0 times .5 is 78. The value repeats, changes and returns while the picture moves, so a
        // result kept from an earlier frame would show up as a wrong colour.
        foreach (var (brightness, seen) in new[] { (.5f, "780000"), (.5f, "780000"), (.5f, "780000"), (1, "F00000"), (.5f, "780000") })
        {
            picture.Material.Set(Effects.Additive, brightness);
            picture.Transform.AnchoredPosition += new System.Numerics.Vector2(1, 0);
            host.Step();
            Assert.Equal(seen, host.ColorAt(25, 25));
        }
    }

    [Fact]
    public void BlurShowsWhatLiesBelowAndNothingAbove()
    {
        using var host = new Host();
        var canvas = Stage.NewCanvas();
        // Stripes too thin to be told apart when they are out of focus.
        for (int x = 0; x < 1280; x += 4)
        {
            Stage.Put<Image>(canvas, x, 0, 2, 720);
        }
        var fader = Stage.Put<Image>(canvas, 0, 0, 1280, 720);
        fader.Material = new Material(Effects.Blur);
        Stage.Put<Image>(canvas, 600, 300, 100, 100).Color = Color.Parse("00FF00");
        host.Step();

        // Stripes cover half the width, so blurring averages to about .5. The point at 590 lies
        // just left of the green box, which is drawn later and must not bleed into the blur.
        Assert.InRange(Color.Parse(host.ColorAt(300, 300)).R, .45f, .55f);
        Assert.InRange(Color.Parse(host.ColorAt(590, 350)).G, .45f, .55f);
        Assert.Equal("00FF00", host.ColorAt(650, 350));
    }

    [Fact]
    public void CameraDrawsIntoItsTextureOnDemand()
    {
        using var host = new Host();
        var camera = new SceneObject("Camera").Add<Camera>();
        camera.Target = new RenderTexture(64, 36);
        var seen = Stage.NewCanvas();
        seen.Get<Canvas>()!.Camera = camera;
        Stage.Put<Image>(seen, 0, 0, 640, 720).Color = Color.Parse("FF0000");
        var screen = Stage.Put<RawImage>(Stage.NewCanvas(), 0, 0, 100, 100);
        screen.Texture = camera.Target;
        host.Step();
        Assert.Equal("000000", host.ColorAt(25, 50));

        // Render works although the camera's object is inactive. The red box fills the left half
        // of the texture, so on the 100 wide picture 25 is red and 75 black; at (300, 300) the
        // camera's canvas must not reach the screen itself.
        camera.Owner.Active = false;
        camera.Render();
        host.Step();
        Assert.Equal("FF0000", host.ColorAt(25, 50));
        Assert.Equal("000000", host.ColorAt(75, 50));
        Assert.Equal("000000", host.ColorAt(300, 300));

        // A copy keeps what it shows, and writing a picture to a file doesn't use it up.
        var copy = camera.Target.Copy();
        camera.Target.Clear();
        Assert.Equal(copy.ToPng(), copy.ToPng());
        screen.Texture = copy;
        host.Step();
        Assert.Equal("FF0000", host.ColorAt(25, 50));
    }
}
