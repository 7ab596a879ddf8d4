using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Runtime.InteropServices;
using System.Threading.Tasks;
using Engine;
using SkiaSharp;

namespace Mobu.Look;

/// <summary>Reads the pages of an atlas into pictures that can be painted in any palette.</summary>
public static class PartPictures
{
    /// <param name="file">The bytes of a page's picture, by its name without ending.</param>
    public static IReadOnlyDictionary<string, PartPicture> Read(string atlasText, Func<string, byte[]> file)
    {
        var pictures = new ConcurrentDictionary<string, PartPicture>();
        Parallel.ForEach(AtlasText.Read(atlasText).GroupBy(region => region.Page), page =>
        {
            SKBitmap tones = null, line = null, color = null;
            Parallel.Invoke(
                () => tones = Pixels(file(page.Key + "_splat0"), SKColorType.Rgba8888),
                () => line = Pixels(file(page.Key + "_line"), SKColorType.Gray8),
                () => color = Pixels(file(page.Key + "_color"), SKColorType.Rgba8888));
            using (tones)
            using (line)
            using (color)
            {
                Parallel.ForEach(page, region => pictures[region.Name] = new(MemoryMarshal.Cast<byte, uint>(tones.GetPixelSpan()), line.GetPixelSpan(),
                    MemoryMarshal.Cast<byte, uint>(color.GetPixelSpan()), tones.Width, region.Y * tones.Width + region.X, region.Width, region.Height));
            }
        });
        return pictures;
    }

    /// <summary>The pixels as they were written: shares stay shares, also where nothing is opaque. A page is too large for memory that is collected late.</summary>
    private static SKBitmap Pixels(byte[] png, SKColorType type)
    {
        using var codec = SKCodec.Create(new MemoryStream(png)) ?? throw new InvalidDataException("a page of the creature atlas cannot be read");
        var pixels = new SKBitmap(codec.Info.Width, codec.Info.Height, type, type == SKColorType.Gray8 ? SKAlphaType.Opaque : SKAlphaType.Unpremul);
        if (codec.GetPixels(pixels.Info, pixels.GetPixels()) != SKCodecResult.Success)
        {
            throw new InvalidDataException("a page of the creature atlas is damaged");
        }
        return pixels;
    }
}
