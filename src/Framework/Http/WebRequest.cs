using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Net.Http;
using System.Text;
using System.Threading;
using System.Threading.Tasks;
using Engine;

namespace Mobu;

/// <summary>One request of an HTTP service. It never throws for a failed transfer: the result is read from its members.</summary>
public class WebRequest : IWait, IDisposable
{
    private static readonly HttpClient _client = new() { Timeout = Timeout.InfiniteTimeSpan };
    private static readonly HashSet<string> _secretHeaders = new(StringComparer.OrdinalIgnoreCase) { "Authorization", "X-Hmac-Authorization", "Cookie", "Set-Cookie" };

    private static int _open;

    private readonly CancellationTokenSource _stop = new();
    private readonly Dictionary<string, string> _requestHeaders = new(StringComparer.OrdinalIgnoreCase);
    private Task? _sending;

    public WebRequest(string url, string method = "GET")
    {
        this.url = url;
        this.method = method;
    }

    /// <summary>How many wait for their answer. A run that is faster than real time lets them come before it goes on.</summary>
    public static int Open => Volatile.Read(ref _open);

    public string url { get; }

    public string method { get; }

    /// <summary>Seconds; 0 waits for ever.</summary>
    public int timeout { get; set; }

    public byte[]? uploadData { get; set; }

    public IReadOnlyDictionary<string, string> requestHeaders => _requestHeaders;

    public bool isDone => _sending is { IsCompleted: true };

    /// <summary>The transfer is complete and its code is below 400.</summary>
    public bool isSuccess => isDone && string.IsNullOrEmpty(error);

    /// <summary>0 without an answer.</summary>
    public long responseCode { get; private set; }

    public string? error { get; private set; }

    public bool isTimeout { get; private set; }

    public byte[] data { get; private set; } = [];

    public string text => Encoding.UTF8.GetString(data);

    public IReadOnlyDictionary<string, string> responseHeaders { get; private set; } = new Dictionary<string, string>();

    public bool KeepWaiting => !isDone;

    /// <summary>Each name once.</summary>
    public void SetRequestHeader(string name, string value) => _requestHeaders.Add(name, value);

    /// <summary>Starts the transfer. A routine can wait for the request itself.</summary>
    public WebRequest Send()
    {
        if (_sending == null)
        {
            Interlocked.Increment(ref _open);
            _sending = Task.Run(Transfer);
        }
        return this;
    }

    public async Task<WebRequest> SendAsync()
    {
        Send();
        await _sending!;
        return this;
    }

    public void Abort() => _stop.Cancel();

    public void Dispose()
    {
        _stop.Cancel();
        GC.SuppressFinalize(this);
    }

    private async Task Transfer()
    {
        try
        {
            var address = new Uri(url, UriKind.Absolute);
            using var request = new HttpRequestMessage(new System.Net.Http.HttpMethod(method), address);
            if (uploadData != null || method != "GET")
            {
                // Without a body the system would send it up to four times when the answer gets lost, and the player might pay as often.
                request.Content = new ByteArrayContent(uploadData ?? []);
            }
            foreach (var (name, value) in _requestHeaders)
            {
                // A token that somebody else wrote must not add headers of its own.
                if (value?.AsSpan().ContainsAny('\r', '\n') == true)
                {
                    throw new FormatException($"The header {name} has a line break");
                }
                if (!request.Headers.TryAddWithoutValidation(name, value))
                {
                    (request.Content ??= new ByteArrayContent([])).Headers.TryAddWithoutValidation(name, value);
                }
            }
            using var limit = CancellationTokenSource.CreateLinkedTokenSource(_stop.Token);
            if (timeout > 0)
            {
                limit.CancelAfter(TimeSpan.FromSeconds(timeout));
            }
            using var response = await _client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, limit.Token);
            responseHeaders = response.Headers.Concat(response.Content.Headers)
                .ToDictionary(header => header.Key, header => string.Join(", ", header.Value), StringComparer.OrdinalIgnoreCase);
            data = await response.Content.ReadAsByteArrayAsync(limit.Token);
            responseCode = (long)response.StatusCode;
            error = responseCode >= 400 ? $"HTTP/1.1 {responseCode} {response.ReasonPhrase}" : null;
        }
        catch (OperationCanceledException)
        {
            isTimeout = !_stop.IsCancellationRequested;
            error = isTimeout ? "Request timeout" : "Request aborted";
        }
        // Whatever it was, it must not pass for an answer.
        catch (Exception e)
        {
            error = e.Message;
        }
        finally
        {
            Interlocked.Decrement(ref _open);
        }
    }

    /// <summary>Tells of a failed request. Secrets stand there by name only, and bodies of logins not at all.</summary>
    public void LogResponse(string traceTag, bool isSuccess, long code, string? errorText)
    {
        var line = new string('-', 32);
        var report = new StringBuilder()
            .AppendLine(CultureInfo.InvariantCulture, $"[{traceTag}] {code} - {(isSuccess ? "SUCCESS" : $"FAILED: [{code}] {errorText}")}")
            .AppendLine(CultureInfo.InvariantCulture, $"{method}: {url}");
        if (data.Length > 0 && !url.Contains("/auth/", StringComparison.Ordinal))
        {
            report.AppendLine(line).AppendLine("Response Body: " + text);
        }
        AddHeaders("Request Headers:", _requestHeaders);
        AddHeaders("Response Headers:", responseHeaders);
        if (!isSuccess)
        {
            Log.Error("Response", report.ToString());
        }

        void AddHeaders(string title, IReadOnlyDictionary<string, string> headers)
        {
            if (headers.Count == 0)
            {
                return;
            }
            report.AppendLine(line).AppendLine(title);
            foreach (var (name, value) in headers)
            {
                report.AppendLine(_secretHeaders.Contains(name) ? $"\t{name}" : $"\t{name}: {value}");
            }
        }
    }
}
