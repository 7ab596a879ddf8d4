using System;
using System.IO;
using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>
/// Keeps small secrets, such as a key, for this player on this machine. Windows protects them itself; elsewhere they
/// lie encrypted in a file that only the player can read, and a copy of it is worth nothing on another machine.
/// </summary>
public static class SecretStore
{
    private const int SaltSize = 16;

    /// <summary>The secret, or null when there is none that can be read.</summary>
    public static byte[]? Get(string name)
    {
        string file = FileOf(name);
        try
        {
            return File.Exists(file) ? Unlock(File.ReadAllBytes(file)) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or CryptographicException)
        {
            EngineLog.Warning($"A kept secret can't be read and counts as lost ({e.GetType().Name}).");
            return null;
        }
    }

    public static void Set(string name, ReadOnlySpan<byte> secret)
    {
        Directory.CreateDirectory(Folder);
        AtomicFile.Write(FileOf(name), Lock(secret), isPrivate: true);
    }

    public static void Remove(string name) => File.Delete(FileOf(name));

    private static string Folder => Path.Combine(Platform.DataFolder, "secrets");

    private static string FileOf(string name) => Path.Combine(Folder, Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(name)).AsSpan(0, 16)));

    private static byte[] Lock(ReadOnlySpan<byte> secret)
    {
        if (OperatingSystem.IsWindows())
        {
            return ProtectedData.Protect(secret.ToArray(), null, DataProtectionScope.CurrentUser);
        }
        byte[] salt = RandomNumberGenerator.GetBytes(SaltSize);
        return [.. salt, .. Seal.Lock(secret, KeyFor(salt))];
    }

    private static byte[] Unlock(byte[] locked)
    {
        if (OperatingSystem.IsWindows())
        {
            return ProtectedData.Unprotect(locked, null, DataProtectionScope.CurrentUser);
        }
        if (locked.Length < SaltSize)
        {
            throw new CryptographicException("It is too short.");
        }
        return Seal.Unlock(locked.AsSpan(SaltSize), KeyFor(locked.AsSpan(0, SaltSize)));
    }

    private static byte[] KeyFor(ReadOnlySpan<byte> salt)
    {
        var key = new byte[32];
        HKDF.DeriveKey(HashAlgorithmName.SHA256, MachineKey(), key, salt, Encoding.UTF8.GetBytes(Environment.UserName));
        return key;
    }

    /// <summary>A random key of this installation, mixed with what the system calls the machine.</summary>
    private static byte[] MachineKey()
    {
        string file = Path.Combine(Folder, "key");
        if (!File.Exists(file))
        {
            Directory.CreateDirectory(Folder);
            AtomicFile.Write(file, RandomNumberGenerator.GetBytes(32), isPrivate: true);
        }
        const string Machine = "/etc/machine-id";
        byte[] machine = File.Exists(Machine) ? File.ReadAllBytes(Machine) : [];
        return [.. File.ReadAllBytes(file), .. machine];
    }
}
