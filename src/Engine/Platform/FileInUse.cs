using System;
using System.Diagnostics;
using System.IO;
using System.Threading;

namespace Engine;

/// <summary>Virus scanners and backups open a new file for a moment, in which Windows neither renames nor replaces it.</summary>
internal static class FileInUse
{
    /// <summary>The player waits too when he saves on the main thread, so it can't be long.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(.5), pause = TimeSpan.FromMilliseconds(10);

    /// <summary>Tries again until the others let go of the file.</summary>
    public static void Outlast(Action rename)
    {
        for (var waiting = Stopwatch.StartNew(); ; Thread.Sleep(pause))
        {
            try
            {
                rename();
                return;
            }
            catch (Exception exception) when (OperatingSystem.IsWindows() && waiting.Elapsed < patience && exception is IOException or UnauthorizedAccessException)
            {
            }
        }
    }
}
