using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Engine;
using SkiaSharp;

namespace Mobu.Preview;

/// <summary>Puts a template on a canvas over the evening sky and lets time pass.</summary>
internal static class Stage
{
    private static readonly (string Color, float At)[] Sky =
        [("#2A2062", 0), ("#5A3B8E", .24f), ("#A4528F", .46f), ("#EE8272", .66f), ("#FFC488", .86f)];

    public static SKImage? Draw(string path, Options options)
    {
        using var host = new Host(options.Width, options.Height);
        if (Templates.Load(path) is not { } template)
            return null;
        var canvas = new SceneObject("Canvas").Add<Canvas>().Owner;
        AddSky(canvas);
        var it = template.Copy(canvas);
        it.Active = true;
        for (double time = 0; time < options.Seconds; time += 1 / 60.0)
            host.Step();
        host.Step();
        return host.Snapshot();
    }

    public static void AddSky(SceneObject canvas)
    {
        var sky = new SceneObject("Sky", canvas);
        sky.Transform.FillParent();
        sky.Add<SkyGraphic>();
    }

    /// <summary>All templates below a folder, small, with their names.</summary>
    public static SKImage? DrawSheet(Options options)
    {
        var paths = Content.List("prefabs/" + options.Path).Where(p => p.EndsWith(".xml", StringComparison.OrdinalIgnoreCase)).ToList();
        const int columns = 4, width = 480, height = 270, caption = 24;
        int rows = (paths.Count + columns - 1) / columns;
        if (rows == 0)
            return null;
        using var surface = SKSurface.Create(new SKImageInfo(columns * width, rows * (height + caption)));
        using var font = new SKFont(SKTypeface.Default, 15);
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
        surface.Canvas.Clear(SKColors.Black);
        for (int i = 0; i < paths.Count; i++)
        {
            int x = i % columns * width, y = i / columns * (height + caption);
            string path = Path.ChangeExtension(paths[i], null);
            using var picture = Draw(path, options);
            if (picture is not null)
                surface.Canvas.DrawImage(picture, SKRect.Create(x + 2, y, width - 4, height - 2), new SKSamplingOptions(SKCubicResampler.Mitchell));
            surface.Canvas.DrawText(path["prefabs/".Length..], x + 6, y + height + 16, SKTextAlign.Left, font, paint);
        }
        return surface.Snapshot();
    }

    private sealed class SkyGraphic : Graphic
    {
        protected override void Draw(Painter painter)
        {
            using var shader = SKShader.CreateLinearGradient(new(0, painter.Area.Top), new(0, painter.Area.Bottom),
                Array.ConvertAll(Sky, s => (SKColor)Color.Parse(s.Color)), Array.ConvertAll(Sky, s => s.At), SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = shader };
            painter.Canvas.DrawRect(painter.Area, paint);
        }
    }
}
