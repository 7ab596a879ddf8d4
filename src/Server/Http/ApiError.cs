using System;

namespace Mobu.Server;

/// <summary>A refusal, in the form that the client reads. The code is the HTTP status, often with three digits more.</summary>
internal sealed class ApiError(int code, string status, string message, object? details = null) : Exception(message)
{
    public int HttpStatus => code >= 1000 ? code / 1000 : code;

    public object Body => new { _error = code, _errorStatus = status, _errorMessage = Message, _errorDetails = details };

    /// <summary>For what no screen of the game sends: the player reads the message as it stands.</summary>
    public static ApiError Invalid(string message) => new(400, "ERR_INVALID_REQUEST_ARGUMENT", message);

    /// <summary>For what a player typed or chose. The client has words for the status in each language.</summary>
    public static ApiError Unfit(string status, string message) => new(400001, status, message);

    public static ApiError TooPoor => new(400020, "ERR_INSUFFICIENT_BALANCE", "You don't have enough for this.");

    public static ApiError BadToken => new(401002, "ERR_INVALID_BEARER_TOKEN", "Invalid bearer token");

    public static ApiError Missing(string what) => new(404001, "ERR_RESOURCE_NOT_FOUND", $"There is no such {what}.");

    /// <summary>For what is possible at another time. The client has words for the status in each language.</summary>
    public static ApiError NotNow(string status, string message) => new(409001, status, message);

    public static ApiError NothingToClaim => NotNow("ERR_NOTHING_TO_CLAIM", "There is no reward to claim.");
}
