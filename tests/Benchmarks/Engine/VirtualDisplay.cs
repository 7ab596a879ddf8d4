using System;
using System.Diagnostics;
using SDL;

namespace Mobu.Benchmarks.Screens;

/// <summary>A display in memory, drawn in software, where the machine has none.</summary>
internal sealed class VirtualDisplay : IDisposable
{
    private readonly Process server;

    private VirtualDisplay(Process server) => this.server = server;

    public static VirtualDisplay? OpenIfNeeded()
    {
        Set("LIBGL_ALWAYS_SOFTWARE", "1");
        if (!OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 })
        {
            return null;
        }
        var server = Process.Start(new ProcessStartInfo("Xvfb", "-displayfd 1 -screen 0 1920x1080x24") { RedirectStandardOutput = true, RedirectStandardError = true })!;
        Set("DISPLAY", ":" + server.StandardOutput.ReadLine());
        return new(server);
    }

    /// <summary>For this process's own libraries and for programs that it starts.</summary>
    private static void Set(string name, string value)
    {
        SDL3.SDL_setenv_unsafe(name, value, 1);
        Environment.SetEnvironmentVariable(name, value);
    }

    public void Dispose()
    {
        Set("DISPLAY", "");
        server.Kill();
        server.Dispose();
    }
}
