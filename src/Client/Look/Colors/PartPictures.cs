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
            byte[] tones = null, line = null, color = null;
            int width = 0;
            Parallel.Invoke(
                () => tones = Pixels(file(page.Key + "_splat0"), SKColorType.Rgba8888, out width),
                () => line = Pixels(file(page.Key + "_line"), SKColorType.Gray8, out _),
                () => color = Pixels(file(page.Key + "_color"), SKColorType.Rgba8888, out _));
            Parallel.ForEach(page, region => pictures[region.Name] = new(MemoryMarshal.Cast<byte, uint>(tones), line,
                MemoryMarshal.Cast<byte, uint>(color), width, region.Y * width + region.X, region.Width, region.Height));
        });
        return pictures;
    }

    /// <summary>The pixels as they were written: shares stay shares, also where nothing is opaque.</summary>
    static byte[] Pixels(byte[] png, SKColorType type, out int width)
    {
        using var codec = SKCodec.Create(new MemoryStream(png)) ?? throw new InvalidDataException("a page of the creature atlas cannot be read");
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, type, type == SKColorType.Gray8 ? SKAlphaType.Opaque : SKAlphaType.Unpremul);
        var pixels = new byte[info.BytesSize];
        width = info.Width;
        var pin = GCHandle.Alloc(pixels, GCHandleType.Pinned);
        try
        {
            if (codec.GetPixels(info, pin.AddrOfPinnedObject()) != SKCodecResult.Success)
                throw new InvalidDataException("a page of the creature atlas is damaged");
        }
        finally
        {
            pin.Free();
        }
        return pixels;
    }
}
