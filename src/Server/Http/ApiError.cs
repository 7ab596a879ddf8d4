using System;

namespace Mobu.Server;

/// <summary>A refusal, in the form that the client reads. The code is the HTTP status, often with three digits more.</summary>
internal sealed class ApiError(int code, string status, string message, object? details = null) : Exception(message)
{
    public int HttpStatus => code >= 1000 ? code / 1000 : code;

    public object Body => new { _error = code, _errorStatus = status, _errorMessage = Message, _errorDetails = details };

    public static ApiError Invalid(string message) => new(400, "ERR_INVALID_REQUEST_ARGUMENT", message);

    public static ApiError TooPoor => new(400020, "ERR_INSUFFICIENT_BALANCE", "You don't have enough for this.");

    public static ApiError BadToken => new(401002, "ERR_INVALID_BEARER_TOKEN", "Invalid bearer token");

    public static ApiError Missing(string what) => new(404001, "ERR_RESOURCE_NOT_FOUND", $"There is no such {what}.");

    public static ApiError NotNow(string message) => new(409001, "ERR_NOT_AVAILABLE", message);
}
