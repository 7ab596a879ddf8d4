/*
 * Opens what the path names, lets it run for two seconds unseen, then takes twenty pictures a
 * second and encodes them as one lossy animated WebP. Record returns false with a message when
 * there is nothing at the path, and throws when the encoding fails. All pictures are held in
 * memory until the file is written, so a long film needs much of it.
 */
using System;
using System.Collections.Generic;
using System.IO;
using Engine;
using SkiaSharp;

namespace Mobu.Preview;

/// <summary>A moving picture of a template, a scene or a figure.</summary>
internal static class Film
{
    public const string Ending = ".webp";
    private const int PicturesPerSecond = 20, Quality = 80;

    /// <summary>Figures are built and entrances are over by then.</summary>
    private const double Opening = 2;

    public static bool Record(Options options)
    {
        using var host = new Host(options.Width, options.Height);
        if (!Stage.Open(options.Path))
        {
            Console.Error.WriteLine($"There is nothing at \"{options.Path}\".");
            return false;
        }
        Stage.Run(host, Opening);
        var bitmaps = new List<SKBitmap>();
        // A part of a picture counts as a whole one: 0.5 seconds give 10 pictures, 0.52 give 11.
        for (int i = 0; i < options.Seconds * PicturesPerSecond; i++)
        {
            // The step is as long as a frame is shown, so the film plays at the speed of the
            // stage.
            host.Step(1.0 / PicturesPerSecond);
            using var picture = host.Snapshot();
            // The bitmap has pixels of its own, so the snapshot can go at the end of each round.
            bitmaps.Add(SKBitmap.FromImage(picture));
        }
        var frames = bitmaps.ConvertAll(static bitmap => new SKWebpEncoderFrame(bitmap, TimeSpan.FromSeconds(1.0 / PicturesPerSecond)));
        using var film = SKWebpEncoder.EncodeAnimated(frames.ToArray(), new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossy, Quality))
            ?? throw new InvalidOperationException("The film can't be written.");
        // GetFullPath gives a bare file name a folder as well, so there is always one to create.
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(options.File))!);
        File.WriteAllBytes(options.File, film.ToArray());
        bitmaps.ForEach(static bitmap => bitmap.Dispose());
        return true;
    }
}
