using System;
using System.IO;
using System.Runtime.CompilerServices;

namespace Mobu.Tests;

/// <summary>All that the tests of one run put among the machine's temporary files goes when they are over.</summary>
internal static class TemporaryFiles
{
    [ModuleInitializer]
    internal static void Gather()
    {
        string folder = Directory.CreateTempSubdirectory("mobu-tests").FullName;
        Environment.SetEnvironmentVariable(OperatingSystem.IsWindows() ? "TMP" : "TMPDIR", folder);
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, recursive: true);
    }
}
