using System.Collections.Generic;

namespace Mobu;

public enum ClientErrorCode
{
    RequestFailed,
    RequestTimeout,
    RequestNotJson,
    RequestNotValidFormat,
    ValidationFailed,
    FileNotFound,
    FileInvalid,
}

/// <summary>Why a request failed, as a value.</summary>
public partial class ErrorMessage
{
    public const string INVALID_BEARER_TOKEN = "ERR_INVALID_BEARER_TOKEN";
    public const string ERR_EMAIL_IS_ALREADY_VERIFIED = nameof(ERR_EMAIL_IS_ALREADY_VERIFIED);
    public const string ERR_EMAIL_IS_NOT_VERIFIED = nameof(ERR_EMAIL_IS_NOT_VERIFIED);
    public const string ERR_EMAIL_REGISTERED = nameof(ERR_EMAIL_REGISTERED);
    public const string ERR_WRONG_EMAIL_OR_PASSWORD = nameof(ERR_WRONG_EMAIL_OR_PASSWORD);
    public const string ERR_REFRESH_TOKEN_EXPIRED = nameof(ERR_REFRESH_TOKEN_EXPIRED);
    public const string ERR_REFRESH_TOKEN_INVALID = nameof(ERR_REFRESH_TOKEN_INVALID);
    public const string ERR_INSUFFICIENT_BALANCE = nameof(ERR_INSUFFICIENT_BALANCE);

    /// <summary>Nobody heard what came of it, but the player sees it by now.</summary>
    public const string AnswerLost = nameof(AnswerLost);

    private const int Unauthorized = 401;
    private const int NotFound = 404;

    /// <summary>For these the server's own words say more than a prepared text.</summary>
    public static readonly List<string> listEdgeCases = ["ERR_INVALID_REQUEST_ARGUMENT"];

    public bool isServerError;

    /// <summary>The HTTP status, the server's own code (the status with three digits more), or a <see cref="ClientErrorCode"/>.</summary>
    public long errorCode;
    public string errorMessage;
    public string errorStatus;
    public object errorDetail;

    /// <summary>What the player reads.</summary>
    public string errorMessage2L
    {
        get
        {
            if (listEdgeCases.Contains(errorStatus))
            {
                return errorMessage;
            }
            var text = I2L.SafeGet("Errors/error.status." + errorStatus);
            return string.IsNullOrEmpty(text) ? I2L.SafeGet($"Errors/error.code.{errorCode}", errorMessage) : text;
        }
    }

    public static ErrorMessage ServerErrorMessage(long code, string message, string status = "", object detail = null) =>
        new() { isServerError = true, errorCode = code, errorMessage = message, errorStatus = status, errorDetail = detail };

    public static ErrorMessage ClientErrorMessage(ClientErrorCode code, string message) =>
        new() { errorCode = (long)code, errorMessage = message, errorStatus = code.ToString() };

    public static ErrorMessage NewErrorMessage(long code, string message, bool isServerError) =>
        new() { errorCode = code, errorMessage = message, isServerError = isServerError };

    public static ErrorMessage NoAnswer() => ServerErrorMessage(0, "");

    public bool isUnauthorized() => Means(Unauthorized);

    public bool isNotFound() => Means(NotFound);

    /// <summary>The server was there and doesn't want what it was sent.</summary>
    public bool isRefusal() => errorCode / 100 == 4 || errorCode / 100_000 == 4;

    public override string ToString() => errorMessage2L;

    private bool Means(int httpStatus) => errorCode == httpStatus || errorCode / 1000 == httpStatus;
}
