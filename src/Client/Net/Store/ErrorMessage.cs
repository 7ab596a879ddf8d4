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
    public bool isServerError;
    public long errorCode;
    public string errorMessage;
    public string errorStatus;
    public object errorDetail;

    public static ErrorMessage ServerErrorMessage(long code, string message, string status = "", object detail = null) =>
        new() { isServerError = true, errorCode = code, errorMessage = message, errorStatus = status, errorDetail = detail };

    public static ErrorMessage ClientErrorMessage(ClientErrorCode code, string message) =>
        new() { errorCode = (long)code, errorMessage = message, errorStatus = code.ToString() };
}
