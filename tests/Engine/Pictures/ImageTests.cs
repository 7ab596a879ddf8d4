/*
 * Checks how images are cut, filled and put together from textures, and which drawings Texture
 * accepts. The picture tests put an Image on a canvas, step once and read single pixels. The
 * drawing tests need no host: they give SVG text to Texture and look whether a texture or null
 * comes back.
 */
using System;
using System.Linq;
using System.Net;
using System.Net.Sockets;
using System.Numerics;
using System.Text;
using Engine;
using Xunit;

namespace Mobu.Tests;

public sealed class ImageTests
{
    /// <summary>60 x 60: a red frame 20 wide around a blue middle.</summary>
    private const string Framed = "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 60 60'>" +
        "<rect width='60' height='60' fill='#FF0000'/><rect x='20' y='20' width='20' height='20' fill='#0000FF'/></svg>";

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void SlicedCornersKeepTheirSizeAtEveryScale(bool asPixels)
    {
        using var host = new Host(2560, 1440);
        var texture = Texture.FromSvg("framed", Framed);
        if (asPixels)
        {
            // Going through PNG makes the same picture from pixels, so slicing is tested for both
            // kinds of texture.
            texture = Texture.Read("framed", texture.ToPng());
        }
        var image = Stage.Put<Image>(Stage.NewCanvas(), 100, 100, 300, 200);
        image.Sprite = new(texture, new Vector4(20));
        image.Type = ImageType.Sliced;
        host.Step();

        // The border is 20 wide whatever the size of the image: red up to x 120 and y 120, and
        // again from 380 and 280. Stretched with the picture it would be 100 wide, and the blue
        // point at 123, 123 would be red.
        foreach (var (x, y) in new[] { (118, 200), (382, 200), (250, 118), (250, 282) })
        {
            Assert.Equal("FF0000", host.ColorAt(x, y));
        }
        foreach (var (x, y) in new[] { (123, 123), (377, 277), (250, 200) })
        {
            Assert.Equal("0000FF", host.ColorAt(x, y));
        }
    }

    [Theory]
    // A quarter of a white square of 100: the corners that are seen, from the upper left clockwise.
    [InlineData(FillMethod.Horizontal, 0, true, "1001")]
    [InlineData(FillMethod.Horizontal, 1, true, "0110")]
    [InlineData(FillMethod.Vertical, 0, true, "0011")]
    [InlineData(FillMethod.Radial360, 2, true, "0100")]
    [InlineData(FillMethod.Radial360, 2, false, "1000")]
    [InlineData(FillMethod.Radial360, 0, true, "0001")]
    [InlineData(FillMethod.Radial90, 0, true, "1000")]
    [InlineData(FillMethod.Radial180, 0, true, "0001")]
    public void FillsFromItsOrigin(FillMethod method, int origin, bool clockwise, string seen)
    {
        using var host = new Host();
        var image = Stage.Put<Image>(Stage.NewCanvas(), 0, 0, 100, 100);
        (image.Type, image.FillMethod, image.FillOrigin, image.FillClockwise) = (ImageType.Filled, method, origin, clockwise);
        // A little over a quarter, so no point lies on the border of the fill. Radial360 sweeps
        // 108 degrees: from the top clockwise it passes the upper right point at about 46 and
        // stops before the lower right one at about 132. Radial90 sweeps 27 degrees around the
        // lower left corner, enough for the upper left point at 7 but not for those at 45.
        image.FillAmount = .3f;
        host.Step();

        string found = "";
        foreach (var (x, y) in new[] { (12, 8), (92, 8), (92, 88), (12, 88) })
        {
            found += host.ColorAt(x, y) == "FFFFFF" ? "1" : "0";
        }
        Assert.Equal(seen, found);
    }

    [Fact]
    public void AGridMakesOnlyThePicturesThatAreSeen()
    {
        using var host = new Host();
        var pictures = new[] { "FF0000", "00FF00", "0000FF" }
            .Select(color => new Lazy<Texture>(() => Texture.FromSvg(color, $"<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 32 32'><rect width='32' height='32' fill='#{color}'/></svg>")))
            .ToArray();
        // Cells of 10 in 2 columns: red and green in the upper row, blue alone in the lower one.
        var grid = new TextureGrid("grid", 10, 2, pictures);
        var canvas = Stage.NewCanvas();
        // The rectangle of a sprite counts y from the bottom, so (0, 0) is the blue cell, and only
        // its Lazy may be asked for a value.
        Stage.Put<Image>(canvas, 0, 0, 40, 40).Sprite = new(grid, new(0, 0, 10, 10), default);
        host.Step();
        Assert.Equal("0000FF", host.ColorAt(20, 20));
        Assert.Equal([false, false, true], pictures.Select(picture => picture.IsValueCreated));

        Stage.Put<Image>(canvas, 100, 0, 40, 40).Sprite = new(grid);
        host.Step();
        Assert.Equal(("FF0000", "00FF00", "0000FF"), (host.ColorAt(110, 10), host.ColorAt(130, 10), host.ColorAt(110, 30)));
    }

    [Fact]
    public void IconsWearTheColoursOfTheirGround()
    {
        using var host = new Host();
        var canvas = Stage.NewCanvas();
        float x = 0;
        foreach (var ground in new[] { Ground.Indigo, Ground.Cream, Ground.Ember })
        {
            Stage.Put<Image>(canvas, x, 0, 64, 64).Sprite = Icons.Find("play", ground);
            x += 64;
        }
        host.Step();

        // The same point inside the icon, 28 from its left edge, is read for each ground, 64
        // further on each time.
        Assert.Equal("FFF6E4", host.ColorAt(28, 26));
        Assert.Equal("3A2C6B", host.ColorAt(92, 26));
        Assert.Equal("3A1538", host.ColorAt(156, 26));
        Assert.Null(Icons.Find("no such icon"));
    }

    [Fact]
    public void ADrawingCallsNobodyAndOtherXmlIsNone()
    {
        // Port 0 lets the system choose a free one. A connection waits in the listener until it is
        // accepted, so Pending would show that the font or the image had been asked for.
        using var other = new TcpListener(IPAddress.Loopback, 0);
        other.Start();
        string address = $"http://{other.LocalEndpoint}/";
        Texture.FromSvg("links", "<svg xmlns='http://www.w3.org/2000/svg' width='9' height='9'>" +
            $"<style>@font-face {{ font-family: a; src: url({address}a.ttf) }}</style><text font-family='a'>a</text><image href='{address}a.png' width='9' height='9'/></svg>");
        Assert.False(other.Pending());
        Assert.Null(Texture.TryRead("error", "<Error>Not found</Error>"u8.ToArray()));
    }

    /// <summary>
    /// Every generation multiplies the copies by ten: three make 1,000 of the first shape, which is
    /// still drawn, five make 100,000. Patterns, masks and markers are not painted by themselves
    /// and nothing refers to the last one, so these drawings have to be refused for what they
    /// define.
    /// </summary>
    [Theory]
    [InlineData("g", "<use href='#{0}'/>", 3, true)]
    [InlineData("g", "<use href='#{0}'/>", 5, false)]
    [InlineData("pattern", "<rect width='9' height='9' fill='url(#{0})'/>", 5, false)]
    [InlineData("mask", "<rect width='9' height='9' style='mask: url(\"#{0}\")'/>", 5, false)]
    [InlineData("marker", "<path d='M0 0H9V9' marker-mid='url(#{0})'/>", 1, false)]
    [InlineData("mask", "<style>.{0} { mask: url(#{0}) }</style><rect class='{0}' width='9' height='9'/>", 5, false)]
    public void ADrawingOfTooManyCopiesIsNone(string element, string copy, int generations, bool isDrawn)
    {
        // Each shows the one before it ten times.
        var parts = Enumerable.Range(1, generations).Select(i => $"<{element} id='a{i}'>{Repeat(copy.Replace("{0}", $"a{i - 1}"), 10)}</{element}>");
        Assert.Equal(isDrawn, IsDrawn($"<rect id='a0' width='9' height='9'/>{string.Concat(parts)}"));
    }

    [Fact]
    public void ADrawingWithoutAnEndIsNone()
    {
        // The two groups show each other, so following them would go on forever.
        Assert.False(IsDrawn("<g id='a'><use href='#b'/></g><g id='b'><use href='#a'/></g>"));
        Assert.True(IsDrawn(Repeat("<g>", 30) + Repeat("</g>", 30)));
        // Depth has a limit of its own, somewhere between 30 and 100 groups, even when they are
        // empty.
        Assert.False(IsDrawn(Repeat("<g>", 100) + Repeat("</g>", 100)));
        // A drawing inside a drawing is refused too, also when it comes as data and not as a link.
        Assert.False(IsDrawn("<image href='data:image/svg+xml,&lt;svg/&gt;' width='9' height='9'/>"));
    }

    private static string Repeat(string text, int times) => string.Concat(Enumerable.Repeat(text, times));

    private static bool IsDrawn(string elements) =>
        Texture.TryRead("drawing", Encoding.UTF8.GetBytes($"<svg xmlns='http://www.w3.org/2000/svg' width='9' height='9'>{elements}</svg>")) != null;
}
