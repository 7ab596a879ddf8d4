/*
 * Collects the parts of a call through chained setters, which SendAsync turns into a fresh
 * WebRequest for every attempt. Callbacks run around each attempt, and `onCompleted` once at the
 * end. The last WebRequest stays open for the caller to read until Dispose is called.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using System.Text;
using System.Threading.Tasks;
using Engine;
using Mobu;

namespace Core;

/// <summary>
/// Build sends the upper-cased name as the HTTP method, so renaming a value changes the request.
/// </summary>
public enum RequestMethod
{
    Get,
    Post,
    Put,
    Head,
    Patch,
    Custom,
}

/// <summary>A call of an HTTP service: put together step by step, sent, and sent again after failures if wanted.</summary>
public class APIRequest(string? baseUrl) : IDisposable
{
    public string? BaseUrl { get; } = baseUrl;

    public string? Tag;
    public RequestMethod Method;
    public Dictionary<string, string> Headers = [];
    public Dictionary<string, string> Params = [];

    /// <summary>For middlewares; never sent.</summary>
    public Dictionary<string, object> Extras = [];
    public Dictionary<string, object> Debugs = [];
    public byte[]? BodyData;

    /// <summary>Seconds to wait before each further attempt.</summary>
    public int[]? RetryTimes;

    /// <summary>Seconds; 0 waits for ever.</summary>
    public int Timeout;

    /// <summary>
    /// Runs before Build on every attempt, so changes to headers, parameters or body still take
    /// effect, for instance a renewed token before a retry.
    /// </summary>
    public Action<APIRequest>? OnPreBuild;
    /// <summary>
    /// WebRequest exists by now; later changes to Headers or Params only reach the next attempt.
    /// </summary>
    public Action<APIRequest>? onPreSend;
    /// <summary>
    /// Runs before IsSuccess is updated, so the outcome of this attempt must be read from
    /// WebRequest.
    /// </summary>
    public Action<APIRequest>? onPostSend;
    public Action<APIRequest>? onCompleted;

    /// <summary>How often it was sent again.</summary>
    public int Iteration { get; private set; }

    public bool IsSuccess { get; private set; }

    /// <summary>The last attempt.</summary>
    public WebRequest WebRequest { get; private set; } = null!;

    public APIRequest SetMethod(RequestMethod method) => With(() => Method = method);

    public APIRequest SetTag(string tag) => With(() => Tag = tag);

    public APIRequest SetHeader(string key, string value) => With(() => Headers[key] = value);

    public APIRequest SetParam(string key, string value) => With(() => Params[key] = value);

    /// <summary>
    /// The invariant culture keeps 1.5 as "1.5" on every machine.
    /// </summary>
    public APIRequest SetParam(string key, object value) => SetParam(key, Convert.ToString(value, System.Globalization.CultureInfo.InvariantCulture) ?? "");

    public APIRequest SetExtra(string key, object value) => With(() => Extras[key] = value);

    public APIRequest SetDebug(string key, object value) => With(() => Debugs[key] = value);

    public APIRequest SetBody(string text) => SetBody(Encoding.UTF8.GetBytes(text));

    public APIRequest SetBody(byte[] bytes) => With(() => BodyData = bytes);

    public APIRequest SetRetryTimes(params int[] seconds) => With(() => RetryTimes = seconds);

    public APIRequest SetTimeout(int seconds) => With(() => Timeout = seconds);

    public bool HasExtraKey(string key) => Extras.ContainsKey(key);

    public bool TryGetExtra<T>(string key, [MaybeNullWhen(false)] out T value)
    {
        value = default;
        if (!Extras.TryGetValue(key, out var extra))
        {
            return false;
        }
        try
        {
            value = (T)extra;
        }
        catch (InvalidCastException e)
        {
            EngineLog.Exception(e, $"Extra \"{key}\"");
        }
        return value != null;
    }

    /// <summary>Completes with the request itself, also when it failed.</summary>
    public async Task<APIRequest> SendAsync()
    {
        RetryTimes ??= [];
        while (true)
        {
            // Releases the attempt before; there is none on the first pass.
            WebRequest?.Dispose();
            OnPreBuild?.Invoke(this);
            WebRequest = Build();
            onPreSend?.Invoke(this);
            await WebRequest.SendAsync();
            onPostSend?.Invoke(this);
            IsSuccess = WebRequest.isSuccess;
            // With RetryTimes 1 and 5 there are at most three attempts, after waits of one and
            // five seconds, and Iteration ends at 2. Without RetryTimes the first failure is
            // final.
            if (IsSuccess || Iteration >= RetryTimes.Length)
            {
                break;
            }
            await Task.Delay(TimeSpan.FromSeconds(RetryTimes[Iteration++]));
        }
        onCompleted?.Invoke(this);
        return this;
    }

    public void Dispose()
    {
        WebRequest?.Dispose();
        GC.SuppressFinalize(this);
    }

    private WebRequest Build()
    {
        // Parameters go into the address for every method, Post included. Escaping keeps their own
        // signs apart from the separators: the value 1&2 is sent as 1%262.
        var query = string.Join('&', Params.Select(param => $"{Uri.EscapeDataString(param.Key)}={Uri.EscapeDataString(param.Value ?? "")}"));
        var request = new WebRequest(query.Length == 0 ? BaseUrl ?? "" : $"{BaseUrl}?{query}", Method.ToString().ToUpperInvariant())
        {
            timeout = Timeout,
            uploadData = BodyData,
        };
        foreach (var (name, value) in Headers)
        {
            request.SetRequestHeader(name, value);
        }
        return request;
    }

    /// <summary>
    /// Runs the change at once and returns the same request, which lets the setters be chained.
    /// </summary>
    private APIRequest With(Action set)
    {
        set();
        return this;
    }
}
