using System.Numerics;

namespace Brelvane.MobuMixer.Extensions;

/// <summary>Reads the fields of a big number one after the other, most significant bit first.</summary>
public sealed class BitExtractor(BigInteger value, int totalBits)
{
    public readonly BigInteger value = value;
    public int bitsLeft = totalBits;

    public int peek(int numBits)
    {
        var rest = numBits < bitsLeft ? value >> (bitsLeft - numBits) : value;
        // A field wider than an int is only ever skipped.
        return (int)(rest & (numBits < 32 ? (1 << numBits) - 1 : int.MaxValue));
    }

    /// <returns>-1 once all bits are read.</returns>
    public int extract(int numBits)
    {
        if (bitsLeft == 0)
        {
            return -1;
        }
        int field = peek(numBits);
        bitsLeft = numBits < bitsLeft ? bitsLeft - numBits : 0;
        return field;
    }
}
