using System;
using System.IO;

namespace Engine;

public enum LogLevel { Info, Warning, Error, Exception }

/// <summary>Where the engine reports, and where the game's own log writes to in the end.</summary>
public static class EngineLog
{
    /// <summary>Called for every line, possibly from another thread.</summary>
    public static event Action<LogLevel, string>? Written;

    public static void Info(string text) => Write(LogLevel.Info, text);

    public static void Warning(string text) => Write(LogLevel.Warning, text);

    public static void Error(string text) => Write(LogLevel.Error, text);

    public static void Exception(Exception exception, string where = "")
    {
        string text = where.Length == 0 ? exception.ToString() : $"{where}: {exception}";
        Write(LogLevel.Exception, text);
    }

    public static void Write(LogLevel level, string text)
    {
        try
        {
            var output = level >= LogLevel.Error ? Console.Error : Console.Out;
            output.WriteLine(level == LogLevel.Info ? text : $"{level}: {text}");
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // The terminal is gone, or the log has filled its disk. That is no reason to end the game.
        }
        Written?.Invoke(level, text);
    }
}
