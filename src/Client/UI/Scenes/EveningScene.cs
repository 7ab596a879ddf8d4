/*
 * Paints an evening landscape from a few numbers and colours. Paint records it once as a vector
 * picture: sky, stars, sun and clouds, then each ridge with the trees that stand on it, so that
 * nearer things cover farther ones. Draw works out which part of the canvas the window sees, makes
 * a texture of that part when it changes and scales it onto the area. The scene's fields are read
 * only while recording, so they must be set before the first Draw; later changes don't reach the
 * picture.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using SkiaSharp;

namespace Mobu;

/// <summary>A tree of a scene, given by the middle of its foot.</summary>
public class SceneTree
{
    public float x;
    /// <summary>
    /// Also sets the depth. With the default ridges, a foot at 500 lies between 482 and 535, so the
    /// tree is painted after the second ridge and before the third.
    /// </summary>
    public float y;
    public float height = 120;

    /// <summary>Round ones have leaves of this colour; the others are dark pines.</summary>
    public string leaves = "";
}

/// <summary>A cloud, given by the left end of its flat bottom.</summary>
public class SceneCloud
{
    public float x;
    public float y;
    /// <summary>
    /// The height follows from it as 27 percent: 160 wide is 43.2 high.
    /// </summary>
    public float width = 160;
}

/// <summary>The colours of a land at its time of day. The shaded sides come by themselves.</summary>
public class SceneColors
{
    /// <summary>From the top to the horizon, five of them.</summary>
    public List<Color> sky = Read("#2A2062", "#5A3B8E", "#A4528F", "#EE8272", "#FFC488");
    public Color sun = Color.Parse("#FFE9B5");
    public Color stars = Color.Parse("#FFF6E4");

    /// <summary>Light and shade of the highest clouds, then of the lowest ones, which catch the sun.</summary>
    public List<Color> clouds = Read("#A55C9B", "#8B4890", "#EF937A", "#D66F82");

    /// <summary>The farthest first; the last one stands for all that are nearer.</summary>
    public List<Color> ridges = Read("#C05B88", "#8F4489", "#5B3580", "#2F2056");

    /// <summary>The light on the edges of the ridges.</summary>
    public List<Color> rims = Read("#F3A396", "#C96F92", "#9C5C98", "#57397E");
    /// <summary>
    /// Used as it is for a pine's left half; the right half is a darker tone derived from it.
    /// </summary>
    public Color pines = Color.Parse("#6C3F93");
    public Color grass = Color.Parse("#6E4491");
    public Color wood = Color.Parse("#4A2A6E");

    private static List<Color> Read(params string[] colors) => colors.Select(Color.Parse).ToList();
}

/// <summary>
/// The evening in which the game lies, cut from paper: sky, sun, clouds, ridges and trees. It is painted once, wider than
/// the screen, so that no window sees its end. Places are counted from the upper left of the 1280 x 720 canvas, y down.
/// </summary>
public class EveningScene : Graphic
{
    private const float Width = 1280;
    private const float Height = 720;
    /// <summary>
    /// Painted beyond each edge of the canvas, which makes the recording 1920 x 1360.
    /// </summary>
    private const float Overhang = 320;
    private const float Step = 64;
    private const int Stars = 46;

    /// <summary>
    /// Shares of the canvas height, one for each colour in SceneColors.sky, so both must have the
    /// same count. The last colour begins at .86 * 720 = 619.
    /// </summary>
    private static readonly float[] s_skyStops = [0, .24f, .46f, .66f, .86f];
    /// <summary>
    /// Multiples of the sun's radius, the widest first. The circles lie over each other, so the
    /// glow grows denser towards the middle.
    /// </summary>
    private static readonly (float Size, float Alpha)[] s_rings = [(3.1f, .10f), (2.2f, .13f), (1.55f, .20f)];

    public Vector2 sun = new(640, 452);
    public float sunRadius = 118;

    /// <summary>Heights of the ridges, the farthest first.</summary>
    public List<float> ridges = [446, 492, 545, 628];
    public List<SceneTree> trees = [];
    public List<SceneCloud> clouds = [];
    public int seed = 1;
    public SceneColors colors = new();

    private SKPicture _drawing;
    private Texture _picture;
    /// <summary>
    /// The part of the canvas that _picture holds. It starts at zero, unlike a part centred on the
    /// canvas, so the first Draw makes the texture.
    /// </summary>
    private SKRect _seen;

    protected override int? Look => _drawing?.GetHashCode() ?? 0;

    protected override bool IsOpaque => true;

    protected override void Draw(Painter painter)
    {
        // Whatever shape the window has, the scene covers it from the middle.
        var area = painter.Area;
        // Never below 1, so a small window sees less of the scene, not a smaller one. An area of
        // 3840 x 2160 gives max(2, 1.59) = 2 and needs 1920 x 1080 of the canvas, in steps 1920 x
        // 1088.
        var scale = Math.Max(1, Math.Max(area.Width / (Width + 2 * Overhang), area.Height / (Height + 2 * Overhang)));
        var (width, height) = (InSteps(area.Width / scale), InSteps(area.Height / scale));
        // Centred on the canvas: a part 1344 wide starts at (1280 - 1344) / 2 = -32, inside the
        // overhang.
        var seen = SKRect.Create((Width - width) / 2, (Height - height) / 2, width, height);
        if (_seen != seen)
        {
            _seen = seen;
            _picture = new Texture(nameof(EveningScene), _drawing ??= Paint(), seen);
        }
        // Rounding up leaves less than one step too much in each direction, which is split evenly
        // between the two sides.
        painter.Draw(_picture, SKRect.Create(width, height), SKRect.Create(area.MidX - width * scale / 2, area.MidY - height * scale / 2, width * scale, height * scale), Color);
    }

    /// <summary>Only what is seen gets its pixels. In steps, so that a window being resized seldom needs new ones.</summary>
    private static float InSteps(float size) => MathF.Ceiling(size / Step) * Step;

    private SKPicture Paint()
    {
        using var recorder = new SKPictureRecorder();
        var whole = SKRect.Create(-Overhang, -Overhang, Width + 2 * Overhang, Height + 2 * Overhang);
        var canvas = recorder.BeginRecording(whole);
        // One generator serves stars, ridges and grass in turn. An additional number drawn in one
        // of them changes all that is painted from it afterwards, even with the same seed.
        var random = new Random(seed);
        PaintSky(canvas, whole);
        PaintStars(canvas, random);
        PaintSun(canvas);
        clouds.ForEach(cloud => PaintCloud(canvas, cloud));
        for (var i = 0; i < ridges.Count; i++)
        {
            PaintRidge(canvas, i, random);
            // A ridge's trees have their foot between 10 above its height and 10 above the next
            // one's. The heights must therefore grow along the list, or a range is empty. With the
            // defaults, a tree whose foot is above 436 belongs to no ridge and is not painted.
            var (from, to) = (ridges[i] - 10, i + 1 < ridges.Count ? ridges[i + 1] - 10 : float.MaxValue);
            foreach (var tree in trees.Where(tree => tree.y >= from && tree.y < to))
            {
                PaintTree(canvas, tree);
            }
        }
        return recorder.EndRecording();
    }

    private void PaintSky(SKCanvas canvas, SKRect whole)
    {
        // The gradient spans only the canvas height; Clamp carries its end colours on into the
        // overhang.
        using var shader = SKShader.CreateLinearGradient(new(0, 0), new(0, Height), colors.sky.Select(color => (SKColor)color).ToArray(), s_skyStops, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(whole, paint);
    }

    private void PaintStars(SKCanvas canvas, Random random)
    {
        using var paint = new SKPaint { IsAntialias = true };
        for (var i = 0; i < Stars; i++)
        {
            // Places run over the whole painted width and from -60 to 240 in height; sizes lie
            // between 1.5 and 5.5.
            var (x, y, size) = (random.NextSingle() * (Width + 2 * Overhang) - Overhang, random.NextSingle() * 300 - 60, 1.5f + random.NextSingle() * 4);
            paint.Color = Fill(colors.stars, .3f + random.NextSingle() * .5f);
            using var star = new SKPathBuilder();
            star.MoveTo(x, y - size);
            // Each side takes the middle of the star as its control point, which pulls it inwards
            // and leaves four sharp tips.
            star.QuadTo(x, y, x + size, y);
            star.QuadTo(x, y, x, y + size);
            star.QuadTo(x, y, x - size, y);
            star.QuadTo(x, y, x, y - size);
            Draw(canvas, star, paint);
        }
    }

    private void PaintSun(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true };
        foreach (var (size, alpha) in s_rings)
        {
            paint.Color = Fill(colors.sun, alpha);
            canvas.DrawCircle(sun.X, sun.Y, sunRadius * size, paint);
        }
        paint.Color = Fill(colors.sun);
        canvas.DrawCircle(sun.X, sun.Y, sunRadius, paint);
    }

    private void PaintCloud(SKCanvas canvas, SceneCloud cloud)
    {
        var (w, h) = (cloud.width, cloud.width * .27f);
        using var shape = new SKPathBuilder();
        shape.MoveTo(cloud.x, cloud.y);
        // The outline runs from left to right in shares of width and height: a low shoulder, the
        // full height at .38, a lower hump at .6 and a slope down to the right end.
        shape.QuadTo(cloud.x + .02f * w, cloud.y - .3f * h, cloud.x + .14f * w, cloud.y - .3f * h);
        shape.CubicTo(cloud.x + .22f * w, cloud.y - .3f * h, cloud.x + .18f * w, cloud.y - h, cloud.x + .38f * w, cloud.y - h);
        shape.CubicTo(cloud.x + .52f * w, cloud.y - h, cloud.x + .5f * w, cloud.y - .55f * h, cloud.x + .6f * w, cloud.y - .62f * h);
        shape.CubicTo(cloud.x + .74f * w, cloud.y - .72f * h, cloud.x + .72f * w, cloud.y - .22f * h, cloud.x + .86f * w, cloud.y - .25f * h);
        shape.QuadTo(cloud.x + .97f * w, cloud.y - .2f * h, cloud.x + w, cloud.y);
        shape.Close();
        // Zero for clouds at 180 or higher up, one at 370 or lower. At 275 it is .5, so the
        // colours lie midway between the high and the low pair.
        var low = Math.Clamp((cloud.y - 180) / 190, 0, 1);
        var (lit, shade) = (Color.Lerp(colors.clouds[0], colors.clouds[2], low), Color.Lerp(colors.clouds[1], colors.clouds[3], low));
        using var paint = new SKPaint { IsAntialias = true, Shader = Crease(lit, shade, SKRect.Create(cloud.x, cloud.y - h, w, h), .62f) };
        Draw(canvas, shape, paint);
    }

    private void PaintRidge(SKCanvas canvas, int index, Random random)
    {
        var (fill, rim) = (colors.ridges[Math.Min(index, colors.ridges.Count - 1)], colors.rims[Math.Min(index, colors.rims.Count - 1)]);
        // Nearer ridges have shorter waves and, after the first, flatter ones: index 2 gives a
        // wave of 290 and a height of 10. The random start shifts the first wave sideways.
        var (wave, height, start) = (330 - 20 * index, index == 0 ? 24f : 14f - 2 * index, random.NextSingle() * MathF.Tau);
        using var line = new SKPathBuilder();
        line.MoveTo(-Overhang, Y(-Overhang));
        for (var x = -Overhang + 10; x <= Width + Overhang; x += 10)
        {
            line.LineTo(x, Y(x));
        }
        // Taken while the path is still only the crest. After closing, the rim would also be drawn
        // down the sides and along the bottom.
        using var edge = line.Snapshot();
        line.LineTo(Width + Overhang, Height + Overhang);
        line.LineTo(-Overhang, Height + Overhang);
        line.Close();
        using var ground = line.Detach();
        using var shadow = new SKPaint { Color = Fill(Color.Parse("#12092C"), .30f), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 6) };
        canvas.Save();
        // Moves the blurred shadow up, so that it shows above the crest on what lies behind; the
        // ground painted next covers the rest.
        canvas.Translate(3, -5);
        canvas.DrawPath(ground, shadow);
        canvas.Restore();
        using var paint = new SKPaint { IsAntialias = true, Color = Fill(fill) };
        canvas.DrawPath(ground, paint);
        (paint.Style, paint.StrokeWidth, paint.Color) = (SKPaintStyle.Stroke, 2.5f, Fill(rim));
        canvas.DrawPath(edge, paint);
        // With the four default colours this is index 2, the third ridge. The count is that of the
        // colours, not of the ridges. The ridge's trees are painted later and stand before the
        // grass.
        if (index == colors.ridges.Count - 2)
        {
            PaintGrass(canvas, random, Y);
        }

        // Adds two waves, the second half as high, to the ridge's height. The farthest ridge
        // strays by at most 24 + 12 = 36, so it stays between 410 and 482.
        float Y(float x) => ridges[index] + height * MathF.Sin(x / wave * MathF.PI + start) + height / 2 * MathF.Sin(x / wave * 1.7f + index);
    }

    private void PaintGrass(SKCanvas canvas, Random random, Func<float, float> groundAt)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = Fill(colors.grass) };
        for (var x = -Overhang; x < Width + Overhang; x += 14 + random.NextSingle() * 34)
        {
            // The foot lies 10 to 24 below the crest and a blade is 8 to 17 high, so the longest
            // reach up to 7 above the crest.
            var (foot, size) = (groundAt(x) + 10 + random.NextSingle() * 14, 8 + random.NextSingle() * 9);
            using var blade = new SKPathBuilder();
            blade.MoveTo(x - size * .3f, foot);
            blade.LineTo(x, foot - size);
            blade.LineTo(x + size * .3f, foot);
            blade.Close();
            Draw(canvas, blade, paint);
        }
    }

    private void PaintTree(SKCanvas canvas, SceneTree tree)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = Fill(colors.wood) };
        if (tree.leaves.Length == 0)
        {
            PaintPine(canvas, tree, paint);
            return;
        }
        // For a height of 100, the crown has a radius of 38 and ends 24 above the foot, while the
        // trunk reaches 40. The crown is painted last and hides the trunk's top.
        var (radius, trunk) = (tree.height * .38f, tree.height * .05f);
        using var wood = new SKPathBuilder();
        wood.MoveTo(tree.x - trunk * 1.6f, tree.y);
        wood.LineTo(tree.x - trunk * .8f, tree.y - tree.height * .4f);
        wood.LineTo(tree.x + trunk * .8f, tree.y - tree.height * .4f);
        wood.LineTo(tree.x + trunk * 1.6f, tree.y);
        wood.Close();
        Draw(canvas, wood, paint);
        var leaves = Color.Parse(tree.leaves);
        var middle = tree.y - tree.height + radius;
        using var crown = new SKPaint
        {
            IsAntialias = true,
            Shader = Crease(leaves, Shaded(leaves, .3f), SKRect.Create(tree.x - radius, middle - radius, 2 * radius, 2 * radius), .66f),
        };
        canvas.DrawCircle(tree.x, middle, radius, crown);
    }

    private void PaintPine(SKCanvas canvas, SceneTree tree, SKPaint paint)
    {
        var (h, w) = (tree.height, tree.height * .21f);
        // Reaches to .14 of the height, while the branches begin at .10, so that no gap opens
        // between them.
        canvas.DrawRect(tree.x - h * .03f, tree.y - h * .14f, h * .06f, h * .14f, paint);
        for (var side = -1; side <= 1; side += 2)
        {
            // Recolours the caller's paint, so the trunk must be drawn before this.
            paint.Color = Fill(side < 0 ? colors.pines : Shaded(colors.pines, .35f));
            using var half = new SKPathBuilder();
            half.MoveTo(tree.x, tree.y - h);
            // For a height of 100, w is 21 and the first tier ends 70.7 above the foot, 12.6 from
            // the middle. The line then returns to 4.2, from where the next, wider tier begins.
            for (var tier = 1; tier <= 3; tier++)
            {
                var y = tree.y - h + h * .88f * tier / 3;
                half.QuadTo(tree.x + side * w * tier / 3 * .5f, y - h * .1f, tree.x + side * w * (.4f + .2f * tier), y);
                half.LineTo(tree.x + side * w * (.1f + .1f * tier), tier == 3 ? y + h * .02f : y - h * .015f);
            }
            half.LineTo(tree.x, tree.y - h * .1f);
            half.Close();
            Draw(canvas, half, paint);
        }
    }

    /// <summary>Two tones that meet in a line which rises a little to the right.</summary>
    private static SKShader Crease(Color lit, Color shade, SKRect area, float at)
    {
        // The gradient's direction, of length one, almost straight down but a little to the right.
        // The crease stands at a right angle to it and so rises to the right.
        var (x, y) = (.105f, .995f);
        // Half of the area's extent along that direction, so that the gradient runs from corner to
        // corner: 100 x 100 gives 55.
        var half = (x * area.Width + y * area.Height) / 2;
        // The two middle stops lie only .006 apart, which makes an edge instead of a fade. The
        // stops must rise, so at has to stay below .994.
        return SKShader.CreateLinearGradient(new(area.MidX - x * half, area.MidY - y * half), new(area.MidX + x * half, area.MidY + y * half),
            [lit, lit, shade, shade], [0, at, at + .006f, 1], SKShaderTileMode.Clamp);
    }

    private static void Draw(SKCanvas canvas, SKPathBuilder builder, SKPaint paint)
    {
        // Detach takes the path out and leaves the builder empty, so a shape can be drawn through
        // here only once.
        using var path = builder.Detach();
        canvas.DrawPath(path, paint);
    }

    private static Color Shaded(Color lit, float by) => Color.Lerp(lit, Color.Parse("#2A1A5E"), by);

    private static SKColor Fill(Color color, float alpha = 1) => color.WithAlpha(alpha);
}
