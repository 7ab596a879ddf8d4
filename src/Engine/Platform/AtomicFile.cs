using System;
using System.IO;
using System.Text;

namespace Engine;

/// <summary>Writes a file whole or not at all, so that a crash never leaves half of one.</summary>
public static class AtomicFile
{
    public static void Write(string path, string text, bool isPrivate = false) => Write(path, Encoding.UTF8.GetBytes(text), isPrivate);

    /// <param name="isPrivate">Nobody but the player can read it, and not even a power cut takes it from him.</param>
    public static void Write(string path, ReadOnlySpan<byte> bytes, bool isPrivate = false)
    {
        string unfinished = path + ".tmp";
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (isPrivate && !OperatingSystem.IsWindows())
        {
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        }
        using (var file = new FileStream(unfinished, options))
        {
            file.Write(bytes);
            file.Flush(flushToDisk: isPrivate);
        }
        FileInUse.Outlast(() => File.Move(unfinished, path, overwrite: true));
    }

    /// <summary>Keeps a copy of a download if the disk allows it.</summary>
    public static void WriteCopy(string path, byte[] bytes)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            Write(path, bytes);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The download itself is good; only the next request has to fetch it again.
            EngineLog.Warning($"The copy of a download can't be kept: {e.Message}");
        }
    }
}
