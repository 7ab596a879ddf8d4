/*
 * Draws every template, scene or figure of a folder through Stage.Draw and lays the pictures out
 * in a grid of four columns, each with its path below. Draw returns null when the folder holds
 * nothing to show; otherwise the caller owns the returned image.
 */
using System;
using System.IO;
using System.Linq;
using Engine;
using SkiaSharp;

namespace Mobu.Preview;

/// <summary>All templates, scenes or figures of a folder, small, with their names.</summary>
internal static class ContactSheet
{
    private const int Columns = 4, Width = 480, Height = 270, Caption = 24;

    private static readonly string[] Endings = [".xml", ".json"];

    public static SKImage? Draw(Options options)
    {
        string folder = options.Path.TrimEnd('/');
        // A folder that lists nothing is tried again below "prefabs/", so "Home" can stand for
        // "prefabs/Home".
        if (!Content.List(folder).Any())
        {
            folder = "prefabs/" + folder;
        }
        string[] paths = [.. Content.List(folder).Where(path => Endings.Contains(Path.GetExtension(path))).Select(path => Path.ChangeExtension(path, null))];
        // Rounds up, so that a row begun has its full height: 9 paths give (9 + 3) / 4 = 3 rows, 8
        // give 2, and none give 0.
        int rows = (paths.Length + Columns - 1) / Columns;
        if (rows == 0)
        {
            return null;
        }
        using var surface = SKSurface.Create(new SKImageInfo(Columns * Width, rows * (Height + Caption)));
        using var font = new SKFont(Fonts.Own, 15);
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
        surface.Canvas.Clear(SKColors.Black);
        for (int i = 0; i < paths.Length; i++)
        {
            // Path 5 stands in column 1 of row 1, at x = 480 and y = 294.
            int x = i % Columns * Width, y = i / Columns * (Height + Caption);
            using var picture = Stage.Draw(paths[i], options);
            // What can't be drawn leaves its place black but still gets its caption, so the gap
            // can be traced to a path.
            if (picture is not null)
            {
                surface.Canvas.DrawImage(picture, SKRect.Create(x + 2, y, Width - 4, Height - 2), new SKSamplingOptions(SKCubicResampler.Mitchell));
            }
            surface.Canvas.DrawText(paths[i], x + 6, y + Height + 16, SKTextAlign.Left, font, paint);
        }
        return surface.Snapshot();
    }
}
