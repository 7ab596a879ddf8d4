using System;
using System.Diagnostics;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Runtime.CompilerServices;
using System.Threading.Tasks;

namespace Mobu.Tests;

/// <summary>
/// Whatever tests put among the machine's temporary files lies in one folder for each run, and the next run clears it
/// away: at its end a run is stopped before it could.
/// </summary>
internal static class TemporaryFiles
{
    [ModuleInitializer]
    internal static void Gather()
    {
        // Users of one machine share the place, but not what they put there.
        var runs = Directory.CreateDirectory(Path.Combine(Path.GetTempPath(), "mobu-tests-" + Environment.UserName));
        var processes = Process.GetProcesses().Select(process => process.Id.ToString(CultureInfo.InvariantCulture)).ToHashSet();
        var over = runs.GetDirectories().Where(run => !processes.Contains(run.Name)).ToList();
        Task.Run(() => over.ForEach(Delete));
        string own = runs.CreateSubdirectory(Environment.ProcessId.ToString(CultureInfo.InvariantCulture)).FullName;
        Environment.SetEnvironmentVariable(OperatingSystem.IsWindows() ? "TMP" : "TMPDIR", own);
    }

    private static void Delete(DirectoryInfo run)
    {
        try
        {
            run.Delete(recursive: true);
        }
        catch (IOException)
        {
            // Another run clears up as well.
        }
    }
}
