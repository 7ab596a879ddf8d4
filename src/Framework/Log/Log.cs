/*
 * Takes log messages from the whole program and passes them to the registered receivers in the
 * order in which these were added. Messages with or without a tag end in HandleLog, which drops
 * empty ones; exceptions go to the receivers directly. Nothing is stored, so what is logged before
 * the first SetReceiver is lost.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using Core;

/// <summary>Hands every message to the receivers; it writes nothing itself.</summary>
public static class Log
{
    /// <summary>
    /// Walked with foreach, so a receiver must not add or remove receivers from inside its
    /// handlers: the list would throw at the next step.
    /// </summary>
    private static readonly List<ILogReceiver> _receivers = [];
    private static readonly ConcurrentDictionary<string, LogChannel> _loggers = [];

    /// <summary>
    /// Callers with the same tag share one channel, even when they ask from several threads at
    /// once.
    /// </summary>
    public static LogChannel Get(string tag) => _loggers.GetOrAdd(tag, name => new LogChannel(name));

    public static void SetReceiver<T>()
        where T : ILogReceiver, new()
    {
        // The exact class is compared, so a second call for it does nothing, while a subclass
        // counts as a different receiver.
        if (!_receivers.Exists(receiver => receiver.GetType() == typeof(T)))
        {
            _receivers.Add(new T());
        }
    }

    public static void RemoveReceiver<T>()
        where T : ILogReceiver =>
        _receivers.RemoveAll(receiver => receiver.GetType() == typeof(T));

    public static void Debug(string tag, string message, object? context = null) => HandleLog(LogLevel.Debug, tag, message, context);

    public static void Info(string tag, string message, object? context = null) => HandleLog(LogLevel.Info, tag, message, context);

    public static void Warning(string tag, string message, object? context = null) => HandleLog(LogLevel.Warning, tag, message, context);

    public static void Error(string tag, string message, object? context = null) => HandleLog(LogLevel.Error, tag, message, context);

    /// <summary>
    /// A string can't be given as the second argument here: Debug("a", "b") picks the overload with
    /// a tag and logs "b" under "a".
    /// </summary>
    public static void Debug(string message, object? context = null) => HandleLog(LogLevel.Debug, null, message, context);

    public static void Info(string message, object? context = null) => HandleLog(LogLevel.Info, null, message, context);

    public static void Warning(string message, object? context = null) => HandleLog(LogLevel.Warning, null, message, context);

    public static void Error(string message, object? context = null) => HandleLog(LogLevel.Error, null, message, context);

    public static void Test(string message, object? context = null) => HandleLog(LogLevel.Info, "Test", message, context);

    public static void Exception(Exception exception)
    {
        foreach (var receiver in _receivers)
        {
            receiver.HandleException(exception);
        }
    }

    private static void HandleLog(LogLevel level, string? tag, string message, object? context)
    {
        if (string.IsNullOrEmpty(message))
        {
            return;
        }
        foreach (var receiver in _receivers)
        {
            receiver.HandleLog(level, tag, message, context);
        }
    }
}
