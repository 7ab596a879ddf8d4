using System;

namespace Plenk.Codec;

/// <summary>How a field's value travels: as one varint, or behind its length.</summary>
public enum WireType : byte
{
    Varint = 0,
    Sized = 2,
}

public static class WireTypeHelper
{
    public static WireType New(uint value) => (value & ~2u) == 0
        ? (WireType)value
        : throw new ArgumentException($"Invalid wire type value: {value}");
}
