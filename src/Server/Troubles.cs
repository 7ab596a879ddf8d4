using System;
using System.Collections.Concurrent;
using System.IO;
using System.Threading;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Http;

namespace Mobu.Server;

/// <summary>The bad days of a service, switched on and off by tests. A path is meant by any part of it and its query, as "/account/" or "player-stats".</summary>
public sealed class Troubles
{
    private readonly ConcurrentDictionary<string, Func<HttpContext, Task<bool>>> byPath = new();
    private (string Path, TimeSpan? Delay)? held;
    private CancellationTokenSource lines = new();

    /// <summary>The window and the message of a maintenance, which the remote configuration announces.</summary>
    public (DateTimeOffset From, DateTimeOffset To, string Message)? Maintenance { get; set; }

    /// <summary>The build that the remote configuration recommends, and the oldest one it lets in.</summary>
    public (int Newest, int Oldest) Build { get; set; } = (1474, 1474);

    /// <summary>How many of the folders in which the client looks for the remote configuration lack it.</summary>
    public int EmptyConfigurationFolders { get; set; }

    /// <summary>Lets nobody register or log in without having solved the picture puzzle.</summary>
    public bool AskForCaptcha { get; set; }

    /// <summary>Home opens neither gifts nor news by itself, and no friend asks for a battle, so that nothing comes before what a player is about to press. It outlasts <see cref="Clear"/>.</summary>
    public bool KeepGiftsClosed { get; set; }

    public void Slow(string path, TimeSpan delay) => byPath[path] = async http =>
    {
        await Task.Delay(delay, http.RequestAborted);
        return false;
    };

    /// <summary>As without a network.</summary>
    public void Cut(string path) => byPath[path] = http =>
    {
        http.Abort();
        return Task.FromResult(true);
    };

    /// <summary>All sockets that are open now; new ones stand.</summary>
    public void BreakLines() => Interlocked.Exchange(ref lines, new()).Cancel();

    /// <summary>What is asked for happens, but nobody hears of it.</summary>
    public void LoseAnswers(string path) => held = (path, null);

    /// <summary>What is asked for happens at once, and its answer tells of that moment.</summary>
    public void DelayAnswers(string path, TimeSpan delay) => held = (path, delay);

    public void Fail(string path, int status = 500) => Reply(path, status, """{"_errorStatus":"ERR_OUT_OF_ORDER","_errorMessage":"The service is out of order."}""");

    public void TalkNonsense(string path, string text = "<html>Welcome to the hotel network</html>") => Reply(path, 200, text);

    public void Clear()
    {
        byPath.Clear();
        held = null;
        Maintenance = null;
        Build = (1474, 1474);
        EmptyConfigurationFolders = 0;
        AskForCaptcha = false;
    }

    private void Reply(string path, int status, string text) => byPath[path] = async http =>
    {
        http.Response.StatusCode = status;
        await http.Response.WriteAsync(text, http.RequestAborted);
        return true;
    };

    internal async Task Meet(HttpContext http, Func<Task> next)
    {
        string asked = http.Request.Path + http.Request.QueryString;
        foreach (var (path, happen) in byPath)
        {
            if (asked.Contains(path, StringComparison.Ordinal) && await happen(http))
            {
                return;
            }
        }
        using var breaking = http.Request.Headers.Upgrade.Count > 0 ? lines.Token.Register(http.Abort) : default;
        if (held is not var (heldPath, heldFor) || !asked.Contains(heldPath, StringComparison.Ordinal))
        {
            await next();
            return;
        }
        var (line, answer) = (http.Response.Body, new MemoryStream());
        http.Response.Body = answer;
        await next();
        if (heldFor is not { } delay)
        {
            http.Abort();
            return;
        }
        await Task.Delay(delay, http.RequestAborted);
        http.Response.Body = line;
        await line.WriteAsync(answer.ToArray(), http.RequestAborted);
    }
}
