/*
 * Gathers log output in a static list, because Log is given only the type of the receiver and not
 * the instance that Open returns to the test.
 */
using System;
using System.Collections.Generic;
using Core;

namespace Mobu.Tests.Framework;

/// <summary>Keeps what is logged while it is in use.</summary>
public sealed class LogTap : ILogReceiver, IDisposable
{
    private static readonly List<string> lines = [];

    public static LogTap Open()
    {
        // Lines of an earlier test would otherwise show up in this one.
        lines.Clear();
        Log.SetReceiver<LogTap>();
        return new LogTap();
    }

    public IReadOnlyList<string> Lines => lines;

    public void HandleLog(LogLevel logLevel, string? tag, string message, object? context) => lines.Add($"{logLevel} [{tag}] {message}");

    public void HandleException(Exception ex) => lines.Add($"Exception {ex.Message}");

    public void Dispose() => Log.RemoveReceiver<LogTap>();
}
