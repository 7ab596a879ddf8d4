using System.Linq;
using Core;

namespace Analytic;

/// <summary>What the hosted service is told. There is none on a desktop, so it goes to the log.</summary>
public static class AppService
{
    private static readonly LogChannel s_log = Log.Get("AppService");

    /// <param name="parameters">Names and values, in turn.</param>
    public static void LogEvent(string name, params string[] parameters) =>
        s_log.Debug(name + string.Concat(parameters.Chunk(2).Select(pair => $" {pair[0]}={pair[1]}")));

    public static void SetUserProperty(string name, string value) => s_log.Debug($"{name} is {value}");

    public static void SetUserId(string userId) => s_log.Debug("user " + userId);
}
