/*
 * Encrypts and decrypts bytes through crypt32.dll: both ways pin the caller's span, pass its
 * address in a Blob, and let Take turn the outcome into a managed array or an exception.
 */
using System;
using System.Runtime.InteropServices;
using System.Security.Cryptography;

namespace Engine;

/// <summary>The protection of data that Windows offers each of its users.</summary>
internal static unsafe partial class WindowsSecrets
{
    private const int NoQuestions = 1;

    /// <summary>
    /// The system reads and fills this by position, so the order of the fields must stay.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct Blob
    {
        public int Length;
        public byte* Data;
    }

    [LibraryImport("crypt32.dll", SetLastError = true)]
    private static partial int CryptProtectData(Blob* from, char* name, Blob* entropy, void* reserved, void* prompt, int flags, Blob* to);

    [LibraryImport("crypt32.dll", SetLastError = true)]
    private static partial int CryptUnprotectData(Blob* from, char** name, Blob* entropy, void* reserved, void* prompt, int flags, Blob* to);

    public static byte[] Protect(ReadOnlySpan<byte> secret)
    {
        fixed (byte* data = secret)
        {
            Blob from = new() { Length = secret.Length, Data = data }, to = default;
            // Arguments are evaluated left to right, so the second one is read after the call has
            // filled it.
            return Take(CryptProtectData(&from, null, null, null, null, NoQuestions, &to), to);
        }
    }

    public static byte[] Unprotect(ReadOnlySpan<byte> locked)
    {
        fixed (byte* data = locked)
        {
            Blob from = new() { Length = locked.Length, Data = data }, to = default;
            return Take(CryptUnprotectData(&from, null, null, null, null, NoQuestions, &to), to);
        }
    }

    private static byte[] Take(int done, Blob result)
    {
        // Zero means failure; the error code can be read here because both imports set
        // SetLastError.
        if (done == 0)
        {
            throw new CryptographicException(Marshal.GetLastPInvokeError());
        }
        // Copied first, as the span points into the memory that is freed next.
        var bytes = new Span<byte>(result.Data, result.Length).ToArray();
        // The system made this memory with the allocator that this call frees.
        Marshal.FreeHGlobal((IntPtr)result.Data);
        return bytes;
    }
}
