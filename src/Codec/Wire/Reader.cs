/*
 * Decodes the wire format from an IReader; each read moves the position past what it takes.
 * Integers, keys and sizes go through ReadUnsignedVarint, which leaves a ByteReader to its own
 * ReadVarint and sends others through the loop in ReadLongVarint. ReadString and SkipToEnd take
 * all that remains, so a sized value needs its own reader, as from GetNested, before they are
 * called.
 */
using System;
using System.Runtime.CompilerServices;
using System.Text;
using Plenk.State;

namespace Plenk.Codec;

/// <summary>
/// The wire format's elements. Numbers are varints, signed ones zigzag; texts fill their reader;
/// a field is a key (tag and wire type) and its value.
/// </summary>
public static class Reader
{
    public const int WireTypeBits = 3;
    public const uint WireTypeMask = 7;

    public static bool EndOfStream(IReader reader) => reader.Remaining() < 1;

    public static byte[] ReadToEnd(IReader reader) => reader.Read(reader.Remaining());

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static ulong ReadUnsignedVarint(IReader reader) =>
        reader is ByteReader bytes ? bytes.ReadVarint() : ReadLongVarint(reader);

    /// <summary>
    /// Each byte carries seven bits, lowest group first, and a set top bit says that another
    /// follows: AC 02 gives 0x2C | 2 &lt;&lt; 7 = 300. Only a byte below 0x80 or an exception from
    /// Read ends the loop.
    /// </summary>
    internal static ulong ReadLongVarint(IReader reader)
    {
        ulong result = 0;
        int shift = 0;
        byte group;
        do
        {
            group = reader.Read();
            result |= (ulong)(group & 0x7F) << shift;
            shift = (shift + 7) & 63;
        }
        while (group >= 0x80);
        return result;
    }

    public static long ReadSignedVarint(IReader reader)
    {
        ulong value = ReadUnsignedVarint(reader);
        // The lowest bit holds the sign: 3 gives 1 ^ -1 = -2, and 4 gives 2 ^ 0 = 2.
        return (long)(value >> 1) ^ -(long)(value & 1);
    }

    public static byte ReadByte(IReader reader) => (byte)ReadUnsignedVarint(reader);
    public static ushort ReadUInt16(IReader reader) => (ushort)ReadUnsignedVarint(reader);
    public static uint ReadUInt32(IReader reader) => (uint)ReadUnsignedVarint(reader);
    public static ulong ReadUInt64(IReader reader) => ReadUnsignedVarint(reader);
    public static sbyte ReadSByte(IReader reader) => (sbyte)ReadSignedVarint(reader);
    public static short ReadInt16(IReader reader) => (short)ReadSignedVarint(reader);
    public static int ReadInt32(IReader reader) => (int)ReadSignedVarint(reader);
    public static long ReadInt64(IReader reader) => ReadSignedVarint(reader);

    /// <summary>
    /// Tests the payload bits of each group without building a number: 80 01 is true, 80 00 is
    /// false, and both bytes are consumed.
    /// </summary>
    public static bool ReadBoolean(IReader reader)
    {
        bool any = false;
        byte group;
        do
        {
            group = reader.Read();
            any |= (group & 0x7F) != 0;
        }
        while (group >= 0x80);
        return any;
    }

    public static string ReadString(IReader reader) => reader is ByteReader bytes
        ? Encoding.UTF8.GetString(bytes.Take(bytes.Remaining()))
        : Encoding.UTF8.GetString(ReadToEnd(reader));

    public static (uint Tag, WireType WireType) ReadKey(IReader reader)
    {
        uint key = ReadUInt32(reader);
        // Key 18 splits into 18 & 7 = 2, which is Sized, and tag 18 >> 3 = 2. New throws for
        // values other than 0 and 2.
        var wireType = WireTypeHelper.New(key & WireTypeMask);
        return (key >> WireTypeBits, wireType);
    }

    public static int ReadSize(IReader reader) => (int)ReadUnsignedVarint(reader);

    /// <summary>A reader over the next sized value; the outer reader then stands behind it.</summary>
    public static ByteReader GetNested(IReader reader)
    {
        if (reader is ByteReader bytes)
        {
            return bytes.ReadNested();
        }
        int size = ReadSize(reader);
        // A length such as 0x80000000 turns negative in ReadSize's cast and must not reach Read.
        return size < 0 ? throw new OverflowException() : new ByteReader(reader.Read(size));
    }

    public static void SkipToEnd(IReader reader) => reader.Skip(reader.Remaining());

    /// <summary>Skips a field's value; for a sized one the reader stands inside it already.</summary>
    public static void SkipField(IReader reader, WireType wireType)
    {
        switch (wireType)
        {
            case WireType.Varint: ReadUnsignedVarint(reader); break;
            // With the outer reader instead of the nested one, this would also swallow the fields
            // that follow.
            case WireType.Sized: SkipToEnd(reader); break;
            default: throw new NotSupportedException($"Unsupported wire type: {wireType}");
        }
    }

    public static T ReadValue<T>(IReader reader, Path path, uint tag) => StateFactory.DeserializeNested<T>(reader, path, tag);
}
