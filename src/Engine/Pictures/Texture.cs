using System;
using System.IO;
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using System.Xml;
using SkiaSharp;
using Svg;
using Svg.Model;
using Svg.Model.Services;
using Svg.Skia;

namespace Engine;

/// <summary>A picture: pixels, or a drawing that gets its pixels in the size of use.</summary>
public class Texture
{
    private readonly SKImage? pixels;
    private readonly SKPicture? drawing;
    private readonly SKPoint corner;
    private bool? isOpaque;
    private PictureKey last;

    /// <summary>A drawing from elsewhere must not open files of this machine, or call others, be it for a font.</summary>
    private static readonly SvgParameters Closed = new(null, null, null, new() { ExternalResources = SvgExternalResourcePolicy.SameDocumentAndDataOnly });

    static Texture() => SvgDocument.ResolveExternalXmlEntites = ExternalType.None;

    public Texture(string name, SKImage pixels) : this(name, pixels.Width, pixels.Height) => this.pixels = pixels;

    /// <param name="area">What of the drawing is seen.</param>
    public Texture(string name, SKPicture drawing, SKRect area)
        : this(name, (int)MathF.Ceiling(area.Width), (int)MathF.Ceiling(area.Height)) => (this.drawing, corner) = (drawing, area.Location);

    private protected Texture(string name, int width, int height) => (Name, Width, Height) = (name, width, height);

    public string Name { get; }

    /// <summary>Another number whenever it shows something else.</summary>
    internal virtual int Look => RuntimeHelpers.GetHashCode(this);

    /// <summary>Whether nothing shines through. Of a drawing it is known once it was drawn.</summary>
    internal bool IsOpaque => (isOpaque ??= pixels is null ? null : HasNoHoles(pixels)) == true;

    public int Width { get; }

    public int Height { get; }

    /// <summary>Reads PNG, WebP, JPEG or SVG.</summary>
    public static Texture Read(string name, byte[] file)
    {
        if (LooksLikeSvg(file))
        {
            return FromSvg(name, Encoding.UTF8.GetString(file));
        }
        using var data = SKData.CreateCopy(file);
        using var encoded = SKImage.FromEncodedData(data) ?? throw new InvalidDataException($"\"{name}\" is no picture.");
        // Decoded here once, or the first frame that shows it would stall.
        return new(name, encoded.ToRasterImage(ensurePixelData: true));
    }

    /// <summary>Null for anything that is no picture.</summary>
    public static Texture? TryRead(string name, byte[]? file)
    {
        try
        {
            return file is { Length: > 0 } ? Read(name, file) : null;
        }
        catch (Exception e) when (e is InvalidDataException or XmlException)
        {
            return null;
        }
    }

    public static Texture FromSvg(string name, string svg)
    {
        // Any other XML, such as a store's error, is no drawing either.
        var document = svg.Contains("<svg", StringComparison.Ordinal) && DrawingSize.IsSound(svg) ? SvgService.FromSvg(svg, Closed) : null;
        // What a style sheet lets elements show is told at each of them only now.
        var drawing = document == null || svg.Contains("<style", StringComparison.Ordinal) && !DrawingSize.IsSound(Write(document)) ? null : new SKSvg().FromSvgDocument(document);
        return drawing == null ? throw new InvalidDataException($"\"{name}\" is no drawing.") : new(name, drawing, drawing.CullRect);
    }

    private static string Write(SvgDocument document)
    {
        var text = new StringBuilder();
        using (var writer = XmlWriter.Create(text, new() { CheckCharacters = false }))
        {
            document.Write(writer);
        }
        return text.ToString();
    }

    private static bool LooksLikeSvg(ReadOnlySpan<byte> file)
    {
        while (!file.IsEmpty && (file[0] <= ' ' || file[0] >= 0xBB))
        {
            file = file[1..];
        }
        return !file.IsEmpty && file[0] == '<';
    }

    /// <summary>The pixels. A drawing has as many as it needs at that scale, and keeps them for a while.</summary>
    public virtual SKImage PixelsAt(Vector2 scale)
    {
        if (pixels is not null)
        {
            return pixels;
        }
        int width = Math.Clamp((int)MathF.Round(Width * scale.X), 1, PictureCache.LongestSide);
        int height = Math.Clamp((int)MathF.Round(Height * scale.Y), 1, PictureCache.LongestSide);
        var key = new PictureKey(this, width, height);
        if (PictureCache.Find(key) is { } known)
        {
            return known;
        }
        last = key;
        var made = PictureCache.Make(key, (this, width, height), static (canvas, at) =>
        {
            canvas.Scale((float)at.width / at.Item1.Width, (float)at.height / at.Item1.Height);
            canvas.Translate(-at.Item1.corner.X, -at.Item1.corner.Y);
            canvas.DrawPicture(at.Item1.drawing);
        });
        isOpaque ??= HasNoHoles(made);
        return made;
    }

    /// <summary>
    /// The pixels for this frame alone. While the player resizes the window, those of a similar size will do: new ones of a
    /// large drawing in each frame would hold up the game.
    /// </summary>
    internal SKImage PixelsNear(Vector2 scale) =>
        Screen.IsResizing && Width * scale.X <= 2 * last.Width && PictureCache.Find(last) is { } similar ? similar : PixelsAt(scale);

    /// <summary>The texture that holds the pixels of a part; the part becomes its place there.</summary>
    internal virtual Texture Find(ref SKRect part) => this;

    private static bool HasNoHoles(SKImage picture)
    {
        if (picture.AlphaType == SKAlphaType.Opaque)
        {
            return true;
        }
        using var inMemory = picture.PeekPixels();
        if (inMemory is not { BytesPerPixel: 4 })
        {
            return false;
        }
        uint all = uint.MaxValue;
        foreach (uint pixel in MemoryMarshal.Cast<byte, uint>(inMemory.GetPixelSpan()))
        {
            all &= pixel;
        }
        return all >> 24 == byte.MaxValue;
    }

    /// <summary>The same picture in another size.</summary>
    public Texture Scaled(int width, int height)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Math.Max(width, 1), Math.Max(height, 1)));
        surface.Canvas.Clear();
        surface.Canvas.DrawImage(PixelsAt(Vector2.One), SKRect.Create(surface.Canvas.LocalClipBounds.Width, surface.Canvas.LocalClipBounds.Height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return new(Name, surface.Snapshot());
    }

    public byte[] ToPng()
    {
        using var copy = CopyPixels();
        using var data = copy.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>The picture in memory that belongs to the caller. Skia hands out what is in memory already as the same object, which he mustn't dispose.</summary>
    private protected SKImage CopyPixels()
    {
        var picture = PixelsAt(Vector2.One);
        using var inMemory = picture.PeekPixels();
        return inMemory is null ? picture.ToRasterImage(ensurePixelData: true) : SKImage.FromPixelCopy(inMemory);
    }

    public override string ToString() => Name;
}
