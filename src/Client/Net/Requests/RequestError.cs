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

    /// <summary>The server gave no reason: the message is the machine's, for nobody's eyes.</summary>
    internal bool isUnexplained;

    /// <summary>What the player reads.</summary>
    public string LDesc() => I2L.SafeGet(isUnexplained ? $"Errors/error.code.{responseCode}" : "Errors/error.status." + status, message);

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
