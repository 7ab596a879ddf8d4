using System;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>The link to the server of a battle. Without a battle there is none, and it stays offline.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false)]
public partial class BattleConnector : VessaSingleton<BattleConnector>
{
    /// <summary>Nobody watches the link, and its loss is not reported.</summary>
    public bool offlineMode;

    /// <summary>Asks the player to try again, and calls what it is given once he agrees.</summary>
    public Action<Action> onRetryConfirm = retry => retry();

    /// <summary>The last message of the battle that was delivered; the one behind it comes next.</summary>
    public int messageIndex = -1;

    public void SetOfflineMode(bool offline) => offlineMode = offline;

    /// <summary>What is left of an earlier battle is dropped.</summary>
    public void BeginNewBattle(int indexStart) => messageIndex = indexStart;

    public void Disconnect(bool reset)
    {
    }
}

public static class WebSocketConnector
{
    /// <summary>Every reply and push of the battle's server that is no battle action.</summary>
    public static event Action<IResponseJson> jsonResponseEvent;

    internal static void Raise(IResponseJson response) => jsonResponseEvent?.Invoke(response);
}
