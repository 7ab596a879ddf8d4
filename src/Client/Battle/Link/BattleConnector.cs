using System;
using System.Collections;
using System.Collections.Generic;
using Engine;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>
/// The one link to a battle's server. It signs on with the player's login, comes back by itself when the line breaks, and
/// puts the messages of a battle in order, so that each arrives once.
/// </summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false)]
public partial class BattleConnector : WebSocketConnector<BattleConnector>
{
    private const int MaxAutoConnectTimes = 2;
    private const int AllLogs = 9999;
    private const float CheckInterval = 2;
    private const long AnswerTime = 6000;

    /// <summary>Nobody watches the link, and its loss is not reported.</summary>
    public bool offlineMode;

    /// <summary>Another device plays with this account now.</summary>
    public bool duplicated;

    /// <summary>Asks the player to try again, and calls what it is given once he agrees.</summary>
    public Action<Action> onRetryConfirm = retry => retry();

    /// <summary>What is to be played next, in order.</summary>
    public readonly Queue<ResponseBinary> messageQueue = [];

    private readonly Dictionary<int, ResponseBinary> unOrderedMessages = [];
    private bool wasAuthorized;
    private bool isInBattle;
    private int nextIndex;

    public void SetOfflineMode(bool offline) => offlineMode = offline;

    public bool IsConnected() => isConnected && wasAuthorized;

    public bool IsConnecting() => isFetching || (isConnected && !wasAuthorized);

    /// <param name="indexStart">The last message that the battle's state holds already.</param>
    public void BeginNewBattle(int indexStart)
    {
        (nextIndex, isInBattle) = (indexStart + 1, true);
        messageQueue.Clear();
        unOrderedMessages.Clear();
    }

    /// <param name="reset">The battle is left; nothing of it is asked for any more.</param>
    public override void Disconnect(bool reset)
    {
        base.Disconnect(reset);
        wasAuthorized = false;
        isInBattle &= !reset;
    }

    protected override void Start() => Run(Watch());

    protected override void Deliver(IResponse response)
    {
        if (response is ResponseJson json)
        {
            Follow(json);
        }
        else if (response is ResponseBinary binary)
        {
            Order(binary);
        }
        WebSocketConnector.Raise(response);
    }

    private void Follow(ResponseJson json)
    {
        switch (json.messageType)
        {
            case (int)ResponseMessageType.connection_duplicated:
                duplicated = true;
                break;
            case (int)ResponseMessageType.connection_terminated:
                offlineMode = true;
                Disconnect(true);
                break;
            case (int)RequestMessageType.authenticate:
                isFetching = false;
                wasAuthorized = json.success;
                if (wasAuthorized && isInBattle)
                {
                    RequestMissingLog();
                }
                break;
        }
    }

    private void Order(ResponseBinary message)
    {
        if (message.binaryMessage.TheActionMessageVariant == null || message.messageIndex < nextIndex)
        {
            return;
        }
        unOrderedMessages.TryAdd(message.messageIndex, message);
        if (message.messageIndex > nextIndex)
        {
            RequestMissingLog();
        }
        while (unOrderedMessages.Remove(nextIndex, out var next))
        {
            messageQueue.Enqueue(next);
            nextIndex++;
        }
    }

    private void RequestMissingLog()
    {
        if (BattleData.instance.liveMode != LiveMode.Replay)
        {
            SendRequest(BattleData.instance.liveMode == LiveMode.Live
                ? RequestJsons.GetLogs(nextIndex, AllLogs)
                : RequestJsons.GetActionLogsForViewer(nextIndex, AllLogs));
        }
    }

    private void Authenticate()
    {
        if (GameServerAPI.LoginState is { accessToken: { Length: > 0 } token, userID: var user })
        {
            (isFetching, lastTimeFetching) = (true, Now);
            SendRequest(RequestJsons.Authenticate(user, token));
        }
    }

    private IEnumerator Watch()
    {
        while (true)
        {
            if (!offlineMode)
            {
                yield return Check();
            }
            yield return new WaitRealSeconds(CheckInterval);
        }
    }

    private IEnumerator Check()
    {
        // A connection may take longer with each try.
        if (isFetching && Now - lastTimeFetching > AnswerTime * (isConnected ? 1 : autoConnectTimes + 1))
        {
            isFetching = false;
        }
        else if (isFetching)
        {
            yield break;
        }
        else if (isConnected && !wasAuthorized)
        {
            Authenticate();
        }
        else if (isConnected)
        {
            if (!CheckConnectionAlive() && !duplicated)
            {
                yield return Confirm();
                Disconnect(false);
            }
        }
        else if (autoConnectTimes < MaxAutoConnectTimes)
        {
            wasAuthorized = false;
            Connect();
            yield return new WaitRealSeconds(autoConnectTimes + 1);
        }
        else
        {
            yield return Confirm();
            autoConnectTimes = 0;
        }
    }

    private IEnumerator Confirm()
    {
        var isConfirmed = false;
        onRetryConfirm(() => isConfirmed = true);
        while (!isConfirmed && !offlineMode)
        {
            yield return null;
        }
    }
}
