namespace Mobu;

/// <summary>A request has failed.</summary>
public class RequestErrorSignal
{
    public string? requestUrl;
    public long errorCode;
    public string? errorMessage;
}
