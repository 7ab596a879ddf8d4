using System;
using System.Security.Cryptography;
using System.Text;

namespace Mobu.Server;

/// <summary>Passwords as they are kept: salted and slow to try out. What comes in is the client's own digest of the password.</summary>
internal static class PasswordHash
{
    private const int rounds = 100_000, size = 32;

    public static string Make(string password)
    {
        byte[] salt = RandomNumberGenerator.GetBytes(16);
        return $"{Convert.ToHexStringLower(salt)}:{Convert.ToHexStringLower(Derive(password, salt))}";
    }

    public static bool Fits(string password, string kept)
    {
        string[] parts = kept.Split(':');
        return CryptographicOperations.FixedTimeEquals(Derive(password, Convert.FromHexString(parts[0])), Convert.FromHexString(parts[1]));
    }

    private static byte[] Derive(string password, byte[] salt) =>
        Rfc2898DeriveBytes.Pbkdf2(Encoding.UTF8.GetBytes(password), salt, rounds, HashAlgorithmName.SHA256, size);
}
