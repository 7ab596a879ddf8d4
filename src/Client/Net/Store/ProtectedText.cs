/*
 * Encrypts text into a marked Base64 string and back, with a random key that is made on first use
 * and then kept in SecretStore. Decrypt accepts only text that carries the mark and throws for the
 * rest.
 */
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

    public static string Encrypt(string text) => Mark + Convert.ToBase64String(Seal.Lock(Encoding.UTF8.GetBytes(text), Key()));

    public static string Decrypt(string text) => text.StartsWith(Mark, StringComparison.Ordinal)
        ? Encoding.UTF8.GetString(Seal.Unlock(Convert.FromBase64String(text[Mark.Length..]), Key()))
        : throw new CryptographicException("The text was not protected here.");

    private static byte[] Key()
    {
        // A stored key of another length counts as missing and is overwritten, after which text
        // locked with it can't be unlocked.
        if (SecretStore.Get(KeyName) is { Length: KeySize } known)
        {
            return known;
        }
        var key = RandomNumberGenerator.GetBytes(KeySize);
        SecretStore.Set(KeyName, key);
        return key;
    }
}
