using Core;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>Why a call failed, as the server puts it.</summary>
public class RequestError
{
    /// <summary>The HTTP status; 0 without an answer.</summary>
    public long responseCode;

    [JsonProperty("_errorMessage")]
    public string message;

    [JsonProperty("_errorStatus")]
    public string status;

    /// <summary>What the player reads. What the machine says when no answer comes is for nobody's eyes.</summary>
    public string LDesc()
    {
        var term = responseCode == 0 ? "Errors/error.code.0" : "Errors/error.status." + status;
        return Locator<L10NSystem>.Instance?.TryGetText(term, out var text) == true ? text : message;
    }

    public ErrorMessage ToErrorMessage() => ErrorMessage.ServerErrorMessage(responseCode, message, status);
}

/// <summary>The outcome of a call: the reply as a record, or an error.</summary>
public class APIResult<T>
{
    public APIRequest request;
    public RequestError error;
    public T parsedData;

    public bool IsSuccess => error == null;
}
