using System;
using System.IO;
using System.Text;

namespace Core;

/// <summary>Writes a file whole or not at all, so that a crash never leaves half of one.</summary>
public static class AtomicFile
{
    public static void Write(string path, string text) => Write(path, Encoding.UTF8.GetBytes(text));

    public static void Write(string path, ReadOnlySpan<byte> bytes)
    {
        var unfinished = path + ".tmp";
        File.WriteAllBytes(unfinished, bytes);
        File.Move(unfinished, path, overwrite: true);
    }
}
