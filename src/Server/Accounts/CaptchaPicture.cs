/*
 * Computes the puzzle's picture pixel by pixel and packs it as a PNG without an image library.
 * Draw asks Colour for each point, compresses the rows and lets Chunk frame the pieces. Colour
 * tests its shapes from front to back, so the door must stay before the wall.
 */
using System;
using System.Buffers.Binary;
using System.IO;
using System.IO.Compression;
using System.Text;
using ICSharpCode.SharpZipLib.Checksum;

namespace Mobu.Server;

/// <summary>A house on a hill under the sun, in a round frame, turned clockwise.</summary>
internal static class CaptchaPicture
{
    /// <summary>
    /// Must stay below 256, because the header chunk holds it in a single byte for width and
    /// height.
    /// </summary>
    private const int size = 240;

    /// <returns>A PNG file.</returns>
    public static byte[] Draw(int degrees)
    {
        var (sin, cos) = Math.SinCos(degrees * Math.PI / 180);
        var rows = new MemoryStream();
        for (int row = 0; row < size; row++)
        {
            // PNG wants a filter type before each row; 0 means unfiltered. A row thus takes 1 +
            // 240 * 4 = 961 bytes.
            rows.WriteByte(0);
            for (int column = 0; column < size; column++)
            {
                double x = (column + 0.5) / size * 2 - 1, y = 1 - (row + 0.5) / size * 2;
                // The point is turned counter-clockwise to find its source, which shows the
                // picture clockwise: at 90 degrees, the right edge shows the upright top.
                uint colour = x * x + y * y > 0.97 ? 0 : Colour(x * cos - y * sin, x * sin + y * cos);
                rows.Write([(byte)(colour >> 24), (byte)(colour >> 16), (byte)(colour >> 8), (byte)colour]);
            }
        }

        var packed = new MemoryStream();
        // The stream must be closed before packed is read, since closing writes the end of the
        // compressed data.
        using (var zlib = new ZLibStream(packed, CompressionLevel.Fastest, leaveOpen: true))
        {
            zlib.Write(rows.GetBuffer().AsSpan(0, (int)rows.Length));
        }

        var file = new MemoryStream();
        file.Write([0x89, (byte)'P', (byte)'N', (byte)'G', 13, 10, 26, 10]);
        Chunk(file, "IHDR", [0, 0, 0, size, 0, 0, 0, size, 8, 6, 0, 0, 0]);
        Chunk(file, "IDAT", packed.ToArray());
        Chunk(file, "IEND", []);
        return file.ToArray();
    }

    /// <summary>The upright picture's colour at a place, both from -1 to 1, y upwards.</summary>
    private static uint Colour(double x, double y) => (x, y) switch
    {
        _ when Math.Abs(x) < 0.09 && y is > -0.35 and < -0.08 => 0x6b4226ff, // door
        _ when Math.Abs(x) < 0.3 && y is > -0.35 and < 0.1 => 0xf7e3c0ff, // wall
        _ when y is >= 0.1 and < 0.45 && Math.Abs(x) < 0.4 * (0.45 - y) / 0.35 => 0xd9503fff, // roof
        _ when (x + 0.5) * (x + 0.5) + (y - 0.55) * (y - 0.55) < 0.03 => 0xffd23fff, // sun
        _ when y < -0.3 - 0.25 * x * x => 0x5fae4bff, // hill
        _ => 0x8fd3f4ff,
    };

    /// <summary>
    /// The length counts the data alone, while the checksum covers the name as well. Both are
    /// big-endian.
    /// </summary>
    private static void Chunk(Stream file, string name, byte[] data)
    {
        byte[] content = [.. Encoding.ASCII.GetBytes(name), .. data];
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        file.Write(number);
        file.Write(content);
        var sum = new Crc32();
        sum.Update(content);
        BinaryPrimitives.WriteUInt32BigEndian(number, (uint)sum.Value);
        file.Write(number);
    }
}
