/*
 * Posts a batch of events as JSON and reports the outcome through a callback. PostAPI and Request
 * build the web request, and a coroutine on the shared runner waits for it. A failure is also
 * announced on the signal hub, after the callback has run.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Text;
using Core;
using Mobu;
using Newtonsoft.Json;

namespace Analytic;

/// <summary>The events that go out together.</summary>
public class AnalyticRequest
{
    public List<AnalyticEvent> events = [];
}

public class Error
{
    public int code;
    public string message;

    public static Error New(long code, string message) => new() { code = (int)code, message = message };

    public override string ToString() => message;
}

/// <summary>The line to the collector of statistics.</summary>
public static class AnalyticServerAPI
{
    /// <summary>
    /// The one status taken as success; another 2xx code, such as 204, is reported as an error.
    /// </summary>
    private const int Success = 200;

    public static void PostAPI(string url, AnalyticRequest request, Action<Error, string> callback) =>
        Request(url, HttpMethod.Post, request, callback);

    /// <summary>Calls back once: with an error, or with the text of the reply.</summary>
    public static void Request(string url, HttpMethod method, AnalyticRequest request, Action<Error, string> callback)
    {
        var sent = new WebRequest(url, method.ToString().ToUpperInvariant())
        {
            uploadData = Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(request, AnalyticListData.serializerSettings)),
        };
        sent.SetRequestHeader("Content-Type", "application/json");
        // Basic authentication expects "user:password" in Base64. The key stands as the user, and
        // the colon is needed even with nothing after it: "abc" is sent as "YWJjOg==".
        sent.SetRequestHeader("Authorization", "Basic " + Convert.ToBase64String(Encoding.UTF8.GetBytes(HttpConstants.Current.analytic.apiKey + ":")));
        Mobu.Runner.StartCoroutine(SendWebRequest(sent, callback));
    }

    public static IEnumerator SendWebRequest(WebRequest request, Action<Error, string> onComplete)
    {
        // Spans the wait and the callbacks, so the reply's text is read before the request is
        // disposed, on both ways out.
        using (request)
        {
            yield return request.Send();
            if (request.responseCode == Success && string.IsNullOrEmpty(request.error))
            {
                onComplete(null, request.text);
                yield break;
            }
            onComplete(Error.New(request.responseCode, request.error), null);
            SignalHub.Emit(new RequestErrorSignal { requestUrl = request.url, errorCode = request.responseCode, errorMessage = request.error });
        }
    }
}
