using System;
using System.Collections.Generic;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Engine;

/// <param name="Source">What was drawn; compared as an object.</param>
/// <param name="Scale">Pixels of a unit, where the size in pixels alone doesn't tell how it was drawn.</param>
/// <param name="Colours">Another number for each change that was made to its colours.</param>
internal readonly record struct PictureKey(object Source, int Width, int Height, float Scale = 0, int Colours = 0)
{
    public bool Equals(PictureKey other) =>
        ReferenceEquals(Source, other.Source) && Width == other.Width && Height == other.Height && Scale == other.Scale && Colours == other.Colours;

    public override int GetHashCode() => HashCode.Combine(RuntimeHelpers.GetHashCode(Source), Width, Height, Scale, Colours);
}

/// <summary>Pictures of things that are costly to draw, each in the sizes in use. Those unused for longest go first.</summary>
internal static class PictureCache
{
    public const int LongestSide = 8192;

    /// <summary>All pictures together are as large as so many screens. A busy one needs half of it.</summary>
    private const int ScreensKept = 12;

    private sealed class Entry(SKImage picture)
    {
        public readonly SKImage Picture = picture;
        public int LastUse;

        public long Bytes => 4L * Picture.Width * Picture.Height;
    }

    private static readonly Dictionary<PictureKey, Entry> Entries = [];
    private static long bytes;

    /// <summary>In bytes. What the current frame shows is kept in any case.</summary>
    private static long Limit => ScreensKept * 4L * Screen.Width * Screen.Height;

    public static SKImage? Find(in PictureKey key)
    {
        if (!Entries.TryGetValue(key, out var entry))
        {
            return null;
        }
        entry.LastUse = Time.Frame;
        return entry.Picture;
    }

    /// <summary>Draws a picture of the size that the key tells.</summary>
    public static SKImage Make<T>(in PictureKey key, T with, Action<SKCanvas, T> draw)
    {
        using var surface = SKSurface.Create(new SKImageInfo(key.Width, key.Height));
        draw(surface.Canvas, with);
        var entry = new Entry(surface.Snapshot()) { LastUse = Time.Frame };
        if (Entries.Remove(key, out var old))
        {
            Drop(old);
        }
        Entries.Add(key, entry);
        bytes += entry.Bytes;
        if (bytes > Limit)
        {
            Shrink();
        }
        return entry.Picture;
    }

    private static void Shrink()
    {
        var byAge = new List<KeyValuePair<PictureKey, Entry>>(Entries);
        byAge.Sort(static (a, b) => a.Value.LastUse.CompareTo(b.Value.LastUse));
        foreach (var (key, entry) in byAge)
        {
            if (bytes <= Limit * 3 / 4 || entry.LastUse >= Time.Frame - 1)
            {
                return;
            }
            Entries.Remove(key);
            Drop(entry);
        }
    }

    private static void Drop(Entry entry)
    {
        bytes -= entry.Bytes;
        entry.Picture.Dispose();
    }
}
