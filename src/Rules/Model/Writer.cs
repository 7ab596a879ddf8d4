using System;
using System.Collections.Generic;
using System.Runtime.InteropServices;
using System.Text;
using Plenk.Codec;

namespace Mobu.Rules.Model;

/// <summary>A node that can be sent.</summary>
public interface IWritable
{
    void Write(Writer writer);
}

/// <summary>Writes the wire format that the client's codec reads.</summary>
public sealed class Writer
{
    private readonly List<byte> bytes = [];

    /// <summary>The content of a node, without length.</summary>
    public static byte[] Bytes(IWritable node) => Bytes(Format.Node, node);

    /// <summary>A value alone, as change logs hold it.</summary>
    public static byte[] Bytes<T>(IFormat<T> format, T value)
    {
        var writer = new Writer();
        format.Write(writer, value);
        return writer.bytes.ToArray();
    }

    public void Varint(ulong value)
    {
        while (value >= 0x80)
        {
            bytes.Add((byte)(value | 0x80));
            value >>= 7;
        }
        bytes.Add((byte)value);
    }

    /// <summary>Small numbers of either sign are short.</summary>
    public void Zigzag(long value) => Varint((ulong)((value << 1) ^ (value >> 63)));

    public void Raw(ReadOnlySpan<byte> content) => bytes.AddRange(content);

    public void Text(string text) => Raw(Encoding.UTF8.GetBytes(text));

    public void Key(uint tag, WireType wireType) => Varint((ulong)tag << Reader.WireTypeBits | (uint)wireType);

    /// <summary>A value among others: texts and nodes stand behind their length.</summary>
    public void Element<T>(IFormat<T> format, T value)
    {
        int start = bytes.Count;
        format.Write(this, value);
        if (format.WireType != WireType.Sized)
        {
            return;
        }
        int size = bytes.Count - start;
        Varint((ulong)size);
        // The length was written behind the content; bring it to the front.
        var written = CollectionsMarshal.AsSpan(bytes)[start..];
        Span<byte> length = stackalloc byte[written.Length - size];
        written[size..].CopyTo(length);
        written[..size].CopyTo(written[length.Length..]);
        length.CopyTo(written);
    }

    /// <summary>A field of a record. Zeros, unset texts and nodes that nobody touched are left out.</summary>
    public void Put<TNode, TValue>(Field<TNode, TValue> field, TValue value)
    {
        if (EqualityComparer<TValue>.Default.Equals(value, default))
        {
            return;
        }
        Key(field.Tag, field.Format.WireType);
        Element(field.Format, value);
    }
}
