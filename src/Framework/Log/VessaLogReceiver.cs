/*
 * Writes log messages to the engine's log. Each message is filtered by the settings of its tag,
 * formatted by them with colour tags, and has those tags turned into terminal sequences before it
 * goes out at the matching severity. Exceptions skip both the filter and the formatting.
 */
using System;
using System.Text.RegularExpressions;
using Engine;

namespace Core;

/// <summary>Writes the log to the console, in colours where it is a terminal.</summary>
public sealed partial class VessaLogReceiver : ILogReceiver
{
    private const string Escape = "\e[";

    private readonly VessaLogSettings _settings = VessaLogSettings.Instance;

    public void HandleLog(LogLevel logLevel, string? tag, string message, object? context)
    {
        if (!_settings.IsLogAllowed(logLevel, tag))
        {
            return;
        }
        var text = ForConsole(_settings.FormatMessage(tag, message));
        switch (logLevel)
        {
            case LogLevel.Debug or LogLevel.Info:
                EngineLog.Info(text);
                break;
            case LogLevel.Warning:
                EngineLog.Warning(text);
                break;
            case LogLevel.Error:
                EngineLog.Error(text);
                break;
        }
    }

    public void HandleException(Exception ex) => EngineLog.Exception(ex);

    /// <summary>
    /// "&lt;color=#FF8000&gt;" becomes the escape followed by "38;2;255;128;0m". The closing tag
    /// has no captured group and becomes the reset "0m". Redirected output just loses the tags.
    /// </summary>
    private static string ForConsole(string text) => ColorTag().Replace(text, tag =>
        Console.IsOutputRedirected ? ""
        : !tag.Groups[1].Success ? Escape + "0m"
        : Escape + $"38;2;{Part(tag, 0)};{Part(tag, 2)};{Part(tag, 4)}m");

    private static int Part(Match tag, int start) => Convert.ToInt32(tag.Groups[1].Value.Substring(start, 2), 16);

    /// <summary>
    /// Only capital hex digits match, so a colour written in the settings needs capitals too, or
    /// its tag stays visible as text.
    /// </summary>
    [GeneratedRegex("<color=#([0-9A-F]{6})>|</color>")]
    private static partial Regex ColorTag();
}
