/*
 * Checks that the picture a host keeps between frames equals one drawn from nothing, and that no
 * more is drawn for it than needed. The tests put graphics on a canvas through Stage, change them,
 * call Step for a frame and then look at the result. TwiceDrawn compares the two pictures, while
 * Living and Stripes record the work: how often a graphic is drawn, and at which widths a texture
 * is made into pixels.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using SkiaSharp;
using Xunit;

namespace Mobu.Tests;

/// <summary>Only what changes is drawn anew, and nobody can see that.</summary>
public class KeptPictureTests
{
    private sealed class TwiceDrawn(int width = 640, int height = 360) : Host(width, height)
    {
        /// <summary>
        /// Draws the whole scene onto an empty surface of the screen's size and compares it byte by
        /// byte with the host's own snapshot. A byte of 200 passes against 216 and fails against
        /// 217. Call it after Step, or a change not yet drawn counts as a difference.
        /// </summary>
        public bool ShowsWhatIsThere()
        {
            using var anew = SKSurface.Create(new SKImageInfo(Screen.Width, Screen.Height));
            DrawTo(anew.Canvas);
            using var picture = anew.Snapshot();
            using var kept = Snapshot();
            using var a = SKBitmap.FromImage(picture);
            using var b = SKBitmap.FromImage(kept);
            // Smooth edges may come out a little different where a part ends.
            return a.Bytes.Zip(b.Bytes).All(static both => Math.Abs(both.First - both.Second) <= 16);
        }
    }

    private sealed class Living : Graphic
    {
        public int Drawn;

        protected override void Draw(Painter painter)
        {
            Drawn++;
            painter.Canvas.DrawRect(painter.Area, painter.Fill(Color));
        }
    }

    private sealed class Stripes() : Texture("stripes", Record(), new(0, 0, 1280, 720))
    {
        /// <summary>
        /// Sorted and without duplicates: a width asked for in twenty frames counts once, and the
        /// order of the calls doesn't matter.
        /// </summary>
        public readonly SortedSet<int> Widths = [];

        public override SKImage PixelsAt(Vector2 scale)
        {
            var pixels = base.PixelsAt(scale);
            Widths.Add(pixels.Width);
            return pixels;
        }

        private static SKPicture Record()
        {
            using var recorder = new SKPictureRecorder();
            var canvas = recorder.BeginRecording(new(0, 0, 1280, 720));
            using var paint = new SKPaint();
            for (int x = 0; x < 1280; x += 8)
            {
                canvas.DrawRect(x, 0, 4, 720, paint);
            }
            return recorder.EndRecording();
        }
    }

    /// <summary>A creature behind a popup breathes on, five times a second; behind a picture that fills the screen it costs nothing.</summary>
    [Theory]
    [InlineData(null, 0)]
    [InlineData(Effects.Blur, 5)]
    public void DrawsWhatIsHiddenSeldomOrNever(string? effect, int times)
    {
        using var host = new Host(640, 360);
        var canvas = Stage.NewCanvas();
        var living = Stage.Put<Living>(canvas, 400, 200, 400, 300);
        host.Step();
        var cover = Stage.Put<Image>(canvas, 0, 0, 1280, 720);
        cover.Material = effect is null ? null : new(effect);
        host.Step();
        living.Drawn = 0;
        living.Color = Color.Parse("FF0000");
        for (int i = 0; i < 60; i++)
        {
            host.Step();
        }

        // For times = 0 the range is -1 to 0, so no drawing at all is allowed; for 5 it is 4 to 5,
        // as the sixty frames may begin between two drawings.
        Assert.InRange(living.Drawn, times - 1, times);
        // (600, 350) is the middle of the living graphic, 400 + 400 / 2 and 200 + 300 / 2. Red
        // there shows that its new colour came through the blur; white is the plain cover.
        Assert.Equal(effect is null ? "FFFFFF" : "FF0000", host.ColorAt(600, 350));
        cover.Owner.Active = false;
        host.Step();
        Assert.Equal("000000", host.ColorAt(10, 10));
    }

    /// <summary>Several processors share in it.</summary>
    [Fact]
    public void ShowsLargePicturesWhole()
    {
        using var host = new TwiceDrawn(1920, 1080);
        var canvas = Stage.NewCanvas();
        var ground = Stage.Put<Image>(canvas, 0, 0, 1280, 720);
        for (int i = 0; i < 60; i++)
        {
            Stage.Put<Face>(canvas, i * 19, i * 11, 160, 80).Style = Theme.Current.Face("panel");
            Stage.Put<Label>(canvas, i * 19, i * 11, 200, 30).Text = $"Lantern {i}";
        }
        for (int i = 0; i < 20; i++)
        {
            ground.Color = new(i / 20f, .5f, 1);
            host.Step();
            Assert.True(host.ShowsWhatIsThere());
        }
    }

    /// <summary>In a battle, a new picture of the meadow for each size of the window would leave two frames a second.</summary>
    [Fact]
    public void MakesDrawingsAnewWhenTheWindowRests()
    {
        using var host = new TwiceDrawn();
        var stripes = new Stripes();
        Stage.Put<Image>(Stage.NewCanvas(), 0, 0, 1280, 720).Sprite = new(stripes);
        for (int i = 0; i < 60; i++)
        {
            // 0 up to i = 20, then one more per frame up to 20 at i = 40, and no change after
            // that: the window is 640 wide, grows from 656 to 960, and rests.
            int steps = Math.Clamp(i - 20, 0, 20);
            host.SetWindow(640 + 16 * steps, 360 + 9 * steps, WindowMode.Windowed);
            host.Step();
        }

        // One width from the start, one for the first change and one for the window at rest; the
        // sizes from 672 to 944 are shown without new pixels.
        Assert.Equal([640, 656, 960], stripes.Widths);
        Assert.True(host.ShowsWhatIsThere());
    }

    [Fact]
    public void ShowsEveryChange()
    {
        using var host = new TwiceDrawn();
        var random = new Random(5);
        var canvas = Stage.NewCanvas();
        Stage.Put<Image>(canvas, 0, 0, 1280, 720).Color = Color.Parse("#4A3580");
        var styles = new[] { "panel", "cell", "tick-on" };
        var graphics = new List<Graphic>();
        for (int i = 0; i < 24; i++)
        {
            var (x, y) = (random.Next(1100), random.Next(600));
            // Graphics 4, 9, 14 and 19 become children of the one before them: a face in an image,
            // a label in a face, an icon in a label, an image in an icon. A change to the parent
            // must reach them too.
            var holder = i % 5 == 4 ? graphics[i - 1].Owner : canvas;
            Graphic made = (i % 4) switch
            {
                0 => Stage.Put<Face>(holder, x, y, 160, 80),
                1 => Stage.Put<Label>(holder, x, y, 200, 30),
                2 => Stage.Put<Icon>(holder, x, y, 60, 60),
                _ => Stage.Put<Image>(holder, x, y, 90, 50),
            };
            graphics.Add(made);
        }
        for (int i = 0; i < 150; i++)
        {
            var one = graphics[random.Next(graphics.Count)];
            // One change per frame, so a failure names the graphic that was changed last. 8 and 9
            // both go to Change. Graphics that are switched off are picked too, and what changed
            // meanwhile must show when they come back.
            switch (random.Next(10))
            {
                case 0: one.Transform.AnchoredPosition += new Vector2(random.Next(-90, 90), random.Next(-60, 60)); break;
                case 1: one.Color = new(random.NextSingle(), random.NextSingle(), 1, random.NextSingle()); break;
                case 2: one.Owner.Active = !one.Owner.Active; break;
                // From 1 on, so that graphics beside the ground, which was put first, stay in
                // front of it.
                case 3: one.Transform.SiblingIndex = random.Next(1, 24); break;
                case 4: one.Transform.SetSize(new(random.Next(20, 300), random.Next(20, 200))); break;
                case 5: (one.Owner.Get<OpacityGroup>() ?? one.Owner.Add<OpacityGroup>()).Alpha = random.NextSingle(); break;
                case 6: one.Material = Material.Shared(Effects.Brighten, Effects.Additive, random.Next(3)); break;
                case 7: (one.Owner.Get<RectMask>() ?? one.Owner.Add<RectMask>()).IsEnabled ^= true; break;
                default: Change(one); break;
            }
            host.Step();
            Assert.True(host.ShowsWhatIsThere(), $"Step {i}, {one.GetType().Name}");
        }

        void Change(Graphic one)
        {
            switch (one)
            {
                case Face face: (face.Style, face.State) = (Theme.Current.Face(styles[random.Next(3)]), (FaceState)random.Next(4)); break;
                case Label label: (label.Text, label.FontSize) = ($"Lantern {random.Next(100)}", random.Next(10, 40)); break;
                case Icon icon: icon.Name = random.Next(2) == 0 ? "gem" : "star"; break;
                case Image image: (image.Type, image.FillAmount) = (ImageType.Filled, random.NextSingle()); break;
            }
        }
    }
}
