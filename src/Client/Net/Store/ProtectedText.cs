using System;
using System.Security.Cryptography;
using System.Text;
using Engine;

namespace Mobu;

/// <summary>Text that only this player on this machine can read. Its key lies in the system's store of secrets.</summary>
internal static class ProtectedText
{
    private const string KeyName = "StateFiles";
    private const string Mark = "protected:";
    private const int KeySize = 32;
    private const int NonceSize = 12;
    private const int TagSize = 16;

    public static string Encrypt(string text)
    {
        var plain = Encoding.UTF8.GetBytes(text);
        var locked = new byte[NonceSize + TagSize + plain.Length];
        var (nonce, tag, secret) = Parts(locked);
        RandomNumberGenerator.Fill(nonce);
        using var cipher = new AesGcm(Key(), TagSize);
        cipher.Encrypt(nonce, plain, secret, tag);
        return Mark + Convert.ToBase64String(locked);
    }

    public static string Decrypt(string text)
    {
        if (!text.StartsWith(Mark, StringComparison.Ordinal))
        {
            throw new CryptographicException("The text was not protected here.");
        }
        var locked = Convert.FromBase64String(text[Mark.Length..]);
        if (locked.Length < NonceSize + TagSize)
        {
            throw new CryptographicException("The text is cut off.");
        }
        var (nonce, tag, secret) = Parts(locked);
        var plain = new byte[secret.Count];
        using var cipher = new AesGcm(Key(), TagSize);
        cipher.Decrypt(nonce, secret, tag, plain);
        return Encoding.UTF8.GetString(plain);
    }

    private static (ArraySegment<byte> nonce, ArraySegment<byte> tag, ArraySegment<byte> secret) Parts(byte[] locked) =>
        (new(locked, 0, NonceSize), new(locked, NonceSize, TagSize), new(locked, NonceSize + TagSize, locked.Length - NonceSize - TagSize));

    private static byte[] Key()
    {
        if (SecretStore.Get(KeyName) is { Length: KeySize } known)
        {
            return known;
        }
        var key = RandomNumberGenerator.GetBytes(KeySize);
        SecretStore.Set(KeyName, key);
        return key;
    }
}
