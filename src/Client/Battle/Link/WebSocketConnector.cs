using System;
using System.Collections.Generic;
using Core;
using MobuCore;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>
/// A line to a battle's server: sends numbered requests, asks for a sign of life when nothing comes, and hands over what
/// came, once a frame.
/// </summary>
public abstract class WebSocketConnector<T> : VessaSingleton<T>
    where T : WebSocketConnector<T>
{
    /// <summary>Milliseconds without a message after which the server is asked.</summary>
    public static long kPingInterval = 4000;

    /// <summary>Milliseconds without an answer after which the line counts as dead.</summary>
    public static long kPingTimeout = 16000;

    public string url;
    public bool isConnected;
    public bool isFetching;
    public int autoConnectTimes;

    private readonly Queue<IResponse> pendingResponses = [];
    private WebSocketMainThread webSocket;
    private long lastAliveTimeMS;
    private long lastCheckAliveTimeMS;

    protected long lastTimeFetching { get; set; }

    protected static long Now => Engine.Time.UtcNow.ToUnixTimeMS();

    /// <summary>The line is gone, and nobody here has closed it.</summary>
    public event Action Closed;

    public void Connect()
    {
        autoConnectTimes++;
        (isFetching, lastTimeFetching) = (true, Now);
        webSocket?.Dispose();
        var line = webSocket = new(url);
        line.onOpen += OnOpen;
        line.onClose += OnClose;
        line.onError += exception => Log.Error("WS", "Error: " + exception.Message);
        line.onMessageRawString += text => Take(ResponseJson.Create(text));
        line.onMessageRawBytes += bytes => Take(ResponseBinary.Create(bytes));
        line.ConnectAsync();
    }

    public virtual void Disconnect(bool reset)
    {
        webSocket?.Dispose();
        webSocket = null;
        isConnected = isFetching = false;
    }

    /// <returns>Null when there is no line; nothing was sent then.</returns>
    public RequestingJson SendRequest(RequestJson request)
    {
        if (webSocket == null)
        {
            return null;
        }
        var sent = new RequestingJson(request.messageType, request.data);
        webSocket.SendAsync(Json.Plain.Write(sent));
        WebSocketConnector.Raise(request);
        return sent;
    }

    public bool CheckConnectionAlive()
    {
        if (lastCheckAliveTimeMS + kPingInterval < Now)
        {
            SendRequest(RequestJsons.Ping());
            lastCheckAliveTimeMS = Now;
        }
        return GlobalFlags.NetworkAvailable = isConnected && lastCheckAliveTimeMS - lastAliveTimeMS < kPingTimeout;
    }

    protected abstract void Deliver(IResponse response);

    protected override void Update()
    {
        while (pendingResponses.TryDequeue(out var response))
        {
            CallQueue.Guard(() => Deliver(response));
        }
    }

    private void OnOpen()
    {
        lastAliveTimeMS = lastCheckAliveTimeMS = Now;
        (isConnected, isFetching, autoConnectTimes) = (true, false, 0);
    }

    private void OnClose()
    {
        webSocket?.Dispose();
        webSocket = null;
        isConnected = isFetching = false;
        Closed?.Invoke();
    }

    /// <summary>Any message is a sign of life; the answer to a ping is no more than that.</summary>
    private void Take(IResponse response)
    {
        lastAliveTimeMS = lastCheckAliveTimeMS = Now;
        if (response is not (null or IResponseJson { messageType: (int)RequestMessageType.ping }))
        {
            pendingResponses.Enqueue(response);
        }
    }
}

/// <summary>What the battle's server answers and tells, for all who want to hear it.</summary>
public static class WebSocketConnector
{
    /// <summary>What was sent.</summary>
    public static event Action<RequestJson> jsonRequestEvent;

    public static event Action<ResponseJson> jsonResponseEvent;

    public static event Action<ResponseBinary> binaryResponseEvent;

    internal static void Raise(RequestJson request) => jsonRequestEvent?.Invoke(request);

    internal static void Raise(IResponse response)
    {
        if (response is ResponseJson json)
        {
            jsonResponseEvent?.Invoke(json);
        }
        else if (response is ResponseBinary binary)
        {
            binaryResponseEvent?.Invoke(binary);
        }
    }
}
