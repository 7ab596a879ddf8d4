using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Runtime.CompilerServices;

namespace Plenk.Codec;

/// <summary>
/// Reads a range of a byte array. Nested values are ranges of the same array, so nothing is copied.
/// </summary>
public sealed class ByteReader : IReader
{
    // Real messages nest some twenty values. A frame that nests thousands would overflow the stack,
    // which cannot be caught.
    private const int DeepestNesting = 500;

    // A hostile frame could fill the log.
    private const int MostReports = 20;

    private readonly byte[] bytes;
    private int offset;
    private int end;
    private int depth;
    private int reports;

    public ByteReader(byte[]? bytes)
    {
        this.bytes = bytes ?? [];
        end = this.bytes.Length;
    }

    public ByteReader(IReadOnlyList<byte>? bytes) : this(bytes as byte[] ?? bytes?.ToArray()) { }

    private ByteReader(byte[] bytes, int offset, int end, int depth)
    {
        this.bytes = bytes;
        this.offset = offset;
        this.end = end;
        this.depth = depth;
    }

    /// <summary>The reader itself, or one over all that another kind of reader still holds.</summary>
    internal static ByteReader Over(IReader reader) => reader as ByteReader ?? new ByteReader(Reader.ReadToEnd(reader));

    public int Remaining() => end - offset;

    public byte Read()
    {
        if (offset >= end)
        {
            throw new EndOfStreamException();
        }
        return bytes[offset++];
    }

    public byte[] Read(int count) => Take(count).ToArray();

    public void Skip(int count) => Take(count);

    internal ReadOnlySpan<byte> Take(int count)
    {
        if (Remaining() < count)
        {
            throw new EndOfStreamException();
        }
        var taken = bytes.AsSpan(offset, count);
        offset += count;
        return taken;
    }

    /// <summary>Most numbers are one byte long.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    internal ulong ReadVarint()
    {
        int at = offset;
        if (at >= end || bytes[at] >= 0x80)
        {
            return Reader.ReadLongVarint(this);
        }
        offset = at + 1;
        return bytes[at];
    }

    /// <summary>A reader of its own over the next sized value.</summary>
    internal ByteReader ReadNested()
    {
        int outerEnd = Enter();
        var nested = new ByteReader(bytes, offset, end, depth);
        Leave(outerEnd);
        return nested;
    }

    /// <summary>Narrows this reader to the next sized value, until <see cref="Leave"/> gets the result back.</summary>
    internal int Enter()
    {
        int size = Reader.ReadSize(this);
        if (size < 0)
        {
            throw new OverflowException();
        }
        if (size > Remaining())
        {
            throw new EndOfStreamException();
        }
        if (depth >= DeepestNesting)
        {
            throw new InvalidDataException("Values are nested too deeply.");
        }
        depth++;
        int outerEnd = end;
        end = offset + size;
        return outerEnd;
    }

    /// <summary>Whether a value that does not fit is still worth a line in the log.</summary>
    internal bool MayReport() => reports++ < MostReports;

    /// <summary>Steps behind the value that <see cref="Enter"/> went into, however much of it was read.</summary>
    internal void Leave(int outerEnd)
    {
        offset = end;
        end = outerEnd;
        depth--;
    }
}
