using System;
using System.Collections;
using System.Globalization;
using System.Linq;
using System.Numerics;

namespace Mobu;

/// <summary>Reads numbers out of a hexadecimal text, by the place of their bits counted from the left.</summary>
public sealed class BitReader
{
    public readonly BitArray bitArray;

    /// <param name="padLeft">The wanted width in bits.</param>
    public BitReader(string hex, int padLeft)
    {
        string digits = (hex.StartsWith("0x", StringComparison.Ordinal) ? hex[2..] : hex).PadLeft(padLeft / 4, '0');
        byte[] bytes = Convert.FromHexString(digits[..(digits.Length / 2 * 2)]);
        // A bit array takes the lowest bit of each byte first.
        ReverseByte(bytes);
        bitArray = new(bytes);
    }

    public BitReader(BigInteger value, int padLeft) : this(HexOf(value, padLeft), padLeft)
    {
    }

    private static string HexOf(BigInteger value, int width)
    {
        // A number whose highest bit is set gets one digit more, which only tells its sign.
        string digits = value.ToString("X", CultureInfo.InvariantCulture);
        return digits.Length > width / 4 ? digits[^(width / 4)..] : digits;
    }

    public int GetInt(int fromIndex, int bitLength)
    {
        if (bitLength is < 0 or > 32)
        {
            throw new ArgumentException("[BitReader] GetInt: Bit length is bigger than int");
        }
        int last = fromIndex + bitLength - 1;
        if (fromIndex < 0 || fromIndex >= bitArray.Length || last < 0 || last >= bitArray.Length)
        {
            throw new ArgumentException("[BitReader] GetInt: FromIndex is out of bound");
        }
        return Enumerable.Range(fromIndex, bitLength).Aggregate(0, (value, index) => value << 1 | (bitArray[index] ? 1 : 0));
    }

    public void Print()
    {
        for (int i = 0; i < bitArray.Length; i++)
        {
            Log.Debug($"[BitReader] [{i}]: {bitArray[i]}");
        }
    }

    public static void ReverseByte(byte[] bytes)
    {
        for (int i = 0; i < bytes.Length; i++)
        {
            bytes[i] = ReverseBit(bytes[i]);
        }
    }

    public static byte ReverseBit(byte value) =>
        (byte)Enumerable.Range(0, 8).Aggregate(0, (reversed, bit) => reversed << 1 | (value >> bit & 1));
}
