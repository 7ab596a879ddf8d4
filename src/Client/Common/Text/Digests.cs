using System;
using System.Security.Cryptography;
using System.Text;

namespace Mobu;

/// <summary>Digests as small hexadecimal digits.</summary>
public static partial class ExtensionUtils
{
    public static string SHA256(this string str) => Convert.ToHexStringLower(System.Security.Cryptography.SHA256.HashData(Encoding.UTF8.GetBytes(str)));

    /// <summary>Null without a text or without a salt.</summary>
    public static string sha256WithSalt(this string text, string salt) => text.IsOk() && salt.IsOk() ? (text + salt).SHA256() : null;

    public static bool CheckMD5(this byte[] bytes, string checkHash) => Convert.ToHexStringLower(MD5.HashData(bytes)) == checkHash.ToLowerInvariant();
}
