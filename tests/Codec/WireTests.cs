/*
 * Checks how Reader takes varints, keys, strings and nested values from bytes, down to oversized
 * and cut-off input. Most cases read from a ByteReader over hex; StreamBytes stands in as a second
 * IReader, so that decoding is also tried through the interface alone.
 */
using System;
using System.IO;
using System.Linq;
using Plenk.Codec;
using Xunit;

namespace Mobu.Tests;

public class WireTests
{
    private static ByteReader Bytes(string hex) => new(Convert.FromHexString(hex.Replace(" ", "")));

    /// <summary>
    /// Each byte gives seven bits, lowest first. In the last case the eleventh byte would be
    /// shifted by 70, which C# takes as 70 - 64 = 6 for a ulong, so 1 becomes 64.
    /// </summary>
    [Theory]
    [InlineData("00", 0ul)]
    [InlineData("7F", 127ul)]
    [InlineData("80 01", 128ul)]
    [InlineData("FF FF FF FF FF FF FF FF FF 01", ulong.MaxValue)]
    [InlineData("80 80 80 80 80 80 80 80 80 80 01", 64ul)]
    public void Varints(string hex, ulong value) => Assert.Equal(value, Reader.ReadUnsignedVarint(Bytes(hex)));

    /// <summary>
    /// F0 A2 04 is 70000, and 70000 - 65536 = 4464. Signed numbers are zigzag coded, so 1 is -1 and
    /// 3 is -2. A boolean looks at the whole varint: 80 00 is false although its first byte isn't
    /// zero.
    /// </summary>
    [Fact]
    public void NumbersKeepTheirLowBits()
    {
        Assert.Equal(300u, Reader.ReadUInt32(Bytes("AC 02")));
        Assert.Equal(44, Reader.ReadByte(Bytes("AC 02")));
        Assert.Equal(4464, Reader.ReadUInt16(Bytes("F0 A2 04")));
        Assert.Equal(-1, Reader.ReadInt32(Bytes("01")));
        Assert.Equal(-2, Reader.ReadInt32(Bytes("03")));
        Assert.Equal(int.MaxValue, Reader.ReadInt32(Bytes("FE FF FF FF 0F")));
        Assert.Equal(int.MinValue, Reader.ReadInt32(Bytes("FF FF FF FF 0F")));
        Assert.Equal(long.MinValue, Reader.ReadInt64(Bytes("FF FF FF FF FF FF FF FF FF 01")));
        Assert.False(Reader.ReadBoolean(Bytes("80 00")));
        Assert.True(Reader.ReadBoolean(Bytes("80 01")));
    }

    /// <summary>
    /// The low three bits are the wire type and the rest the tag: 82 01 is 130, or 16 * 8 + 2. The
    /// last key is 2^32 + 8, cut to 32 bits before it is split, hence tag 1.
    /// </summary>
    [Theory]
    [InlineData("08", 1u, WireType.Varint)]
    [InlineData("12", 2u, WireType.Sized)]
    [InlineData("82 01", 16u, WireType.Sized)]
    [InlineData("88 80 80 80 10", 1u, WireType.Varint)]
    public void Keys(string hex, uint tag, WireType wireType) => Assert.Equal((tag, wireType), Reader.ReadKey(Bytes(hex)));

    [Fact]
    public void NestedValuesEndWhereTheirBytesEnd()
    {
        var reader = Bytes("02 68 69 07");
        var nested = Reader.GetNested(reader);
        Assert.Equal("hi", Reader.ReadString(nested));
        Assert.Throws<EndOfStreamException>(() => nested.Read());
        Assert.Equal(7, reader.Read());
        Assert.Equal(2, Reader.GetNested(Bytes("82 80 80 80 10 01 02")).Remaining());
        Assert.Equal("\uFFFD", Reader.ReadString(Bytes("FF")));
    }

    /// <summary>
    /// 80 promises another byte that doesn't come. The length 80 80 80 80 08 is 2^31, one more than
    /// an int holds. 0B is 1 * 8 + 3.
    /// </summary>
    [Fact]
    public void BrokenBytesFail()
    {
        Assert.Throws<EndOfStreamException>(() => Reader.ReadUInt32(Bytes("80")));
        Assert.Throws<EndOfStreamException>(() => Reader.GetNested(Bytes("03 01 02")));
        Assert.Throws<OverflowException>(() => Reader.GetNested(Bytes("80 80 80 80 08")));
        Assert.Equal("Invalid wire type value: 3", Assert.Throws<ArgumentException>(() => Reader.ReadKey(Bytes("0B"))).Message);
    }

    [Fact]
    public void ReadersOfOtherKindsWork()
    {
        var entry = Plenk.State.LogEntry.Deserialize(new StreamBytes("09 02 01 05"));
        Assert.Equal([5u], entry.ListPopVariant!.FlattenPath);
        Assert.Equal(300u, Reader.ReadUInt32(new StreamBytes("AC 02")));
        Assert.Equal("hi", Reader.ReadString(Reader.GetNested(new StreamBytes("02 68 69"))));
    }

    private sealed class StreamBytes(string hex) : IReader
    {
        private readonly MemoryStream stream = new(Convert.FromHexString(hex.Replace(" ", "")));

        public int Remaining() => (int)(stream.Length - stream.Position);
        public byte Read() => (byte)stream.ReadByte();
        public byte[] Read(int count) => Enumerable.Range(0, count).Select(_ => Read()).ToArray();
        public void Skip(int count) => stream.Position += count;
    }
}
