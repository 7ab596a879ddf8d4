/*
 * Defines the levels of a message, the contract of a receiver, and a channel that remembers one
 * tag and adds it to the messages it forwards to Log.
 */
using System;

namespace Core;

/// <summary>
/// The order counts, because the settings compare levels with &gt;=; a new level belongs at its
/// rank.
/// </summary>
public enum LogLevel
{
    Debug,
    Info,
    Warning,
    Error,
    Exception,
}

public interface ILogReceiver
{
    void HandleLog(LogLevel logLevel, string? tag, string message, object? context);

    void HandleException(Exception ex);
}

/// <summary>The log of one area of the game, made by <see cref="Log.Get"/>.</summary>
public sealed class LogChannel
{
    private readonly string _tag;

    internal LogChannel(string tag) => _tag = tag;

    public void Debug(string message, object? context = null) => Log.Debug(_tag, message, context);

    public void Info(string message, object? context = null) => Log.Info(_tag, message, context);

    public void Warning(string message, object? context = null) => Log.Warning(_tag, message, context);

    public void Error(string message, object? context = null) => Log.Error(_tag, message, context);

    /// <summary>
    /// The tag is dropped here, since receivers are handed only the exception.
    /// </summary>
    public void Exception(Exception exception) => Log.Exception(exception);

    /// <summary>
    /// For the tag "Net" this logs under "Test_Net", which gets settings of its own.
    /// </summary>
    public void Test(string message, object? context = null) => Log.Info("Test_" + _tag, message, context);
}
