using System;

namespace Mobu;

/// <summary>What is asked of the battle's server, and what it answers and tells, for all who want to hear it.</summary>
public static class WebSocketConnector
{
    public static event Action<RequestJson> jsonRequestEvent;

    public static event Action<ResponseJson> jsonResponseEvent;

    public static event Action<ResponseBinary> binaryResponseEvent;

    internal static void Raise(RequestJson request) => jsonRequestEvent?.Invoke(request);

    internal static void Raise(ResponseJson response) => jsonResponseEvent?.Invoke(response);

    internal static void Raise(ResponseBinary response) => binaryResponseEvent?.Invoke(response);
}
