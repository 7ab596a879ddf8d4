using System;
using System.Security.Cryptography;

namespace Engine;

/// <summary>Locks bytes with a key of 32 bytes, without which nobody can read or change them.</summary>
public static class Seal
{
    private const int NonceSize = 12, TagSize = 16;

    public static byte[] Lock(ReadOnlySpan<byte> plain, ReadOnlySpan<byte> key)
    {
        var locked = new byte[NonceSize + TagSize + plain.Length];
        RandomNumberGenerator.Fill(locked.AsSpan(0, NonceSize));
        using var cipher = new AesGcm(key, TagSize);
        cipher.Encrypt(locked.AsSpan(0, NonceSize), plain, locked.AsSpan(NonceSize + TagSize), locked.AsSpan(NonceSize, TagSize));
        return locked;
    }

    /// <summary>Fails with a <see cref="CryptographicException"/> when the bytes are not what was locked with this key.</summary>
    public static byte[] Unlock(ReadOnlySpan<byte> locked, ReadOnlySpan<byte> key)
    {
        if (locked.Length < NonceSize + TagSize)
        {
            throw new CryptographicException("It is too short.");
        }
        var plain = new byte[locked.Length - NonceSize - TagSize];
        using var cipher = new AesGcm(key, TagSize);
        cipher.Decrypt(locked[..NonceSize], locked[(NonceSize + TagSize)..], locked[NonceSize..(NonceSize + TagSize)], plain);
        return plain;
    }
}
