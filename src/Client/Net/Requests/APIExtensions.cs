using System;
using Core;

namespace Mobu;

/// <summary>Between records and the requests that carry them.</summary>
public static class APIExtensions
{
    public static APIRequest SetBody(this APIRequest request, object value) => request.SetBody(Json.Shared.Write(value));

    /// <summary>The answer holds these as they are on the server.</summary>
    public static APIRequest Tells(this APIRequest request, Belongings belongings) => request.SetExtra(nameof(Tells), belongings);

    /// <summary>Afterwards these are perhaps no longer as the player sees them.</summary>
    public static APIRequest Changes(this APIRequest request, Belongings belongings) => request.SetExtra(nameof(Changes), belongings);

    /// <summary>Nothing when the reply can't be read as such a record.</summary>
    public static T ParseResponse<T>(this APIRequest request) => Read<T>(request.WebRequest.text);

    /// <summary>The outcome of a request that has ended. Its reply can't be read afterwards.</summary>
    public static APIResult<T> ToResult<T>(this APIRequest request)
    {
        var exchange = request.WebRequest;
        var result = new APIResult<T> { request = request };
        if (!request.IsSuccess)
        {
            result.error = (exchange.data.Length > 0 ? Read<RequestError>(exchange.text) : null) ?? GetErrorFromWebRequest(exchange);
        }
        else if (request.ParseResponse<T>() is { } reply)
        {
            result.parsedData = reply;
        }
        else
        {
            result.error = Read<RequestError>(exchange.text) ?? new() { message = "Unknown error", status = "ERR_UNKNOWN" };
        }
        if (result.error != null)
        {
            result.error.responseCode = exchange.responseCode;
            request.TryGetExtra(nameof(Changes), out Belongings changes);
            if (BelongingsKeeper.instance.ShowsOutcome(changes, exchange.responseCode))
            {
                (result.error.status, result.error.isUnexplained) = (ErrorMessage.AnswerLost, false);
            }
        }
        exchange.Dispose();
        return result;
    }

    /// <summary>Also tells the player when the request failed.</summary>
    public static APIResult<T> ToResultAndHandleError<T>(this APIRequest request)
    {
        var result = request.ToResult<T>();
        if (!request.IsSuccess)
        {
            SignalHub.Emit(new RequestRefused(result.error.LDesc()));
        }
        return result;
    }

    public static RequestError GetErrorFromWebRequest(WebRequest exchange) =>
        new() { responseCode = exchange.responseCode, message = exchange.error, isUnexplained = true };

    private static T Read<T>(string text)
    {
        try
        {
            return Json.Shared.Read<T>(text);
        }
        // Records read some of their fields themselves. However that fails, the caller hears of it.
        catch (Exception exception)
        {
            Log.Exception(exception);
            return default;
        }
    }
}
