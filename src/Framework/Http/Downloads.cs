/*
 * Runs web requests as routines and hands the outcome to a callback. PostRequest and GetRequest
 * send once through WaitRequest, whose callback gets the request whether it succeeded or not. The
 * download methods share Download, which tries again after a failure and ends with null when no
 * attempt is left. Both routines dispose the request themselves, after the callback has returned.
 * Answers with an error code can also go out as a RequestErrorSignal through TellError.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Text;
using Core;
using Engine;

namespace Mobu;

/// <summary>Small web requests whose answer goes to a callback.</summary>
public static partial class Runner
{
    /// <summary>Seconds to wait after a failed download, by the number of the attempt.</summary>
    private static readonly int[] fibonaci = [2, 3, 5, 8, 13, 21, 34];

    public static string NoCache(string url) => url.NoCache("z");

    public static Routine PostRequest(string url, Dictionary<string, object> data, Action<string, WebRequest> callback, Component? target = null)
    {
        // Null data sends an empty body, not the JSON text "null".
        var request = new WebRequest(url, "POST") { uploadData = data == null ? [] : Encoding.UTF8.GetBytes(Json.Shared.Write(data)) };
        request.SetRequestHeader("Content-Type", "application/json");
        return StartCoroutine(WaitRequest(url, request, callback), target);
    }

    /// <summary>
    /// The callback gets the url as the caller gave it, not the one changed by NoCache.
    /// </summary>
    public static Routine GetRequest(string url, Action<string, WebRequest> callback, Component? target = null) =>
        StartCoroutine(WaitRequest(url, new WebRequest(NoCache(url)), callback), target);

    /// <summary>
    /// Takes over the request and disposes it at the end, so the caller must not send it again. The
    /// callback comes before the signal; if it throws, no signal goes out.
    /// </summary>
    public static IEnumerator WaitRequest(string url, WebRequest request, Action<string, WebRequest> callback)
    {
        using (request)
        {
            yield return request.Send();
            callback?.Invoke(url, request);
            TellError(request);
        }
    }

    /// <summary>The callback gets null when every attempt failed.</summary>
    public static void DownloadTexture(string url, Action<string, Texture?> callback, int tryCount = 3, Component? target = null) =>
        StartCoroutine(Download(url, null, tryCount, tellsErrors: false, request => callback(url, Texture.TryRead(url, request?.data))), target);

    public static void DownloadText(string url, Action<string?> callback, Dictionary<string, string>? headers = null, int tryCount = 3, Component? target = null)
    {
        EngineLog.Warning("Download text: " + url);
        StartCoroutine(Download(url, headers, tryCount, tellsErrors: true, request => callback(request?.text)), target);
    }

    public static void DownloadFile(string url, Action<byte[]?> callback, int tryCount = 3, Component? target = null)
    {
        EngineLog.Warning("Download file: " + url);
        StartCoroutine(Download(url, null, tryCount, tellsErrors: true, request => callback(request?.data)), target);
    }

    /// <summary>
    /// Calls onEnd once: with the successful request, or with null. Three failed attempts wait 2, 3
    /// and 5 seconds, so null comes after at least 10. A tryCount of 0 gives null without sending.
    /// </summary>
    private static IEnumerator Download(string url, Dictionary<string, string>? headers, int tryCount, bool tellsErrors, Action<WebRequest?> onEnd)
    {
        for (var count = 0; count < tryCount; count++)
        {
            // A new request for each attempt, because Send starts the transfer of a request just
            // once and would otherwise leave the old failure in place.
            using var request = new WebRequest(NoCache(url));
            foreach (var (name, value) in headers ?? [])
            {
                request.SetRequestHeader(name, value);
            }
            yield return request.Send();
            if (request.isSuccess)
            {
                onEnd(request);
                yield break;
            }
            // The index stops at the last entry, so from the seventh attempt on the wait stays at
            // 34 seconds.
            yield return new WaitSeconds(fibonaci[Math.Min(count, fibonaci.Length - 1)]);
            if (tellsErrors)
            {
                TellError(request);
            }
        }
        onEnd(null);
    }

    private static void TellError(WebRequest request)
    {
        // A transfer without an answer has code 0, so a timeout or a lost connection emits
        // nothing; 404 does.
        if (request.responseCode > 399)
        {
            SignalHub.Emit(new RequestErrorSignal { requestUrl = request.url, errorCode = request.responseCode, errorMessage = request.error });
        }
    }
}
