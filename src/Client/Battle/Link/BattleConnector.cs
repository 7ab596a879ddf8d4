using System;
using System.Collections;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Core;
using Engine;
using MobuCore;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>
/// The one link to a battle's server. It signs on with the player's login whenever the line stands, and puts the messages of
/// a battle in order, so that each arrives once.
/// </summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false)]
public sealed partial class BattleConnector : VessaSingleton<BattleConnector>
{
    private const int AllLogs = 9999;
    private const float AnswerTime = 6;

    /// <summary>After so many requests without an answer nobody waits any longer.</summary>
    private const int MostTries = 4;

    /// <summary>For one missing message. When it can't be read, each answer would lead to more of them.</summary>
    private const int MostRequests = 8;

    public string url;

    /// <summary>Asks the player to try again, and calls what it is given once he agrees.</summary>
    public Action<Action> onRetryConfirm = retry => retry();

    /// <summary>What is to be played next, in order.</summary>
    public readonly Queue<ResponseBinary> messageQueue = [];

    /// <summary>All of this battle so far.</summary>
    private readonly List<ResponseBinary> orderedMessages = [];
    private readonly Dictionary<int, ResponseBinary> unOrderedMessages = [];
    private WebSocketMainThread webSocket;
    private Routine authenticating;
    private bool wasAuthorized;
    private bool isInBattle;
    private int nextIndex;
    private int requests;

    /// <summary>The server knows the player, at first and each time the line has come back. What it told meanwhile is lost.</summary>
    public event Action Authorized;

    /// <summary>The line broke, or couldn't be opened. It comes back by itself.</summary>
    public event Action Lost;

    public bool IsConnected() => wasAuthorized;

    /// <summary>Also while a broken line is on its way back.</summary>
    public bool IsConnecting() => webSocket != null && !wasAuthorized;

    /// <summary>The message without which those that are there can't be played.</summary>
    public int? Missing => unOrderedMessages.Count > 0 ? nextIndex : null;

    /// <summary>From now on the link stands, or comes back by itself.</summary>
    public void Connect()
    {
        Disconnect();
        var line = webSocket = new(url, () => Json.Plain.Write(Number(RequestJsons.Ping()))) { onRetryConfirm = retry => onRetryConfirm(retry) };
        line.onOpen += () => authenticating = Run(Authenticate());
        line.onClose += () =>
        {
            SetAuthorized(false);
            Lost?.Invoke();
        };
        line.onError += exception =>
        {
            Log.Error("WS", "Error: " + exception.Message);
            Lost?.Invoke();
        };
        line.onMessageRawString += text => Follow(ResponseJson.Create(text));
        line.onMessageRawBytes += bytes => Follow(ResponseBinary.Create(bytes));
        line.ConnectAsync();
    }

    /// <summary>The battle is left; nothing of it is asked for any more.</summary>
    public void Disconnect()
    {
        webSocket?.Dispose();
        webSocket = null;
        SetAuthorized(false);
        GlobalFlags.NetworkAvailable = true;
        isInBattle = false;
    }

    /// <returns>Null when the line is down; nothing was sent then.</returns>
    public RequestingJson SendRequest(RequestJson request)
    {
        var sent = Number(request);
        if (webSocket?.SendAsync(Json.Plain.Write(sent)) != true)
        {
            return null;
        }
        WebSocketConnector.Raise(request);
        return sent;
    }

    /// <summary>Sends a request again until its answer has come.</summary>
    public IEnumerator Ask(RequestJson request, Func<bool> isAnswered, Action onSilence)
    {
        for (var tries = 0; tries < MostTries; tries++)
        {
            SendRequest(request);
            var end = Time.RealNow + AnswerTime;
            yield return new WaitUntil(() => isAnswered() || Time.RealNow >= end);
            if (isAnswered())
            {
                yield break;
            }
        }
        onSilence();
    }

    /// <param name="indexStart">The last message that needs not be told; -1 for none.</param>
    public void BeginNewBattle(int indexStart)
    {
        (nextIndex, requests, isInBattle) = (indexStart + 1, 0, true);
        messageQueue.Clear();
        orderedMessages.Clear();
        unOrderedMessages.Clear();
    }

    /// <summary>The server tells again what has happened since the last message that arrived, and what the battle brought.</summary>
    public void RequestMissingLog()
    {
        if (BattleData.instance.liveMode != LiveMode.Replay)
        {
            // From the first message on, a viewer's log comes as one piece, which only the opening of the battle takes.
            SendRequest(BattleData.instance.liveMode == LiveMode.Live || nextIndex == 0
                ? RequestJsons.GetLogs(nextIndex, AllLogs)
                : RequestJsons.GetActionLogsForViewer(nextIndex, AllLogs));
        }
    }

    /// <summary>For developers: the battle's messages as they came, each as a line of its bytes.</summary>
    public void SaveLogToFile() => File.WriteAllLines("battle.log", orderedMessages.Select(message => string.Join(',', message.data)));

    protected override void Destroyed()
    {
        Disconnect();
        base.Destroyed();
    }

    private static RequestingJson Number(RequestJson request) => new(request.messageType, request.data);

    private void SetAuthorized(bool isAuthorized)
    {
        authenticating?.Stop();
        authenticating = null;
        GlobalFlags.NetworkAvailable = wasAuthorized = isAuthorized;
    }

    private IEnumerator Authenticate()
    {
        while (true)
        {
            if (GameServerAPI.LoginState is { accessToken: { Length: > 0 } token, userID: var user })
            {
                SendRequest(RequestJsons.Authenticate(user, token));
            }
            yield return new WaitRealSeconds(AnswerTime);
        }
    }

    private void Follow(ResponseJson json)
    {
        switch (json?.messageType)
        {
            case null or (int)RequestMessageType.ping:
                return;
            // Another device plays with this account now, or the server wants no more of this one.
            case (int)ResponseMessageType.connection_duplicated or (int)ResponseMessageType.connection_terminated:
                Disconnect();
                break;
            // On a slow line it was asked for more than once.
            case (int)RequestMessageType.authenticate when json.success && !wasAuthorized:
                SetAuthorized(true);
                if (isInBattle)
                {
                    RequestMissingLog();
                }
                Authorized?.Invoke();
                break;
        }
        WebSocketConnector.Raise(json);
    }

    private void Follow(ResponseBinary message)
    {
        if (message?.binaryMessage.TheActionMessageVariant != null)
        {
            Order(message);
        }
        if (message != null)
        {
            WebSocketConnector.Raise(message);
        }
    }

    private void Order(ResponseBinary message)
    {
        if (message.messageIndex < nextIndex)
        {
            return;
        }
        unOrderedMessages.TryAdd(message.messageIndex, message);
        if (message.messageIndex > nextIndex && ++requests <= MostRequests)
        {
            RequestMissingLog();
        }
        while (unOrderedMessages.Remove(nextIndex, out var next))
        {
            messageQueue.Enqueue(next);
            orderedMessages.Add(next);
            (nextIndex, requests) = (nextIndex + 1, 0);
        }
    }
}
