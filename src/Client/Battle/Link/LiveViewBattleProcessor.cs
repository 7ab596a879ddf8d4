using System.Collections;
using System.Linq;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Somebody else's battle, watched while it is fought.</summary>
public sealed class LiveViewBattleProcessor : LiveBattleProcessor
{
    private const int AllLogs = 9999;

    private bool gotLogs;
    private bool isLeaving;

    /// <summary>Nobody waits for a spectator.</summary>
    public override void RequestGameReady()
    {
    }

    public void RequestCancelViewBattle()
    {
        isLeaving = true;
        Request(RequestJsons.CancelLiveView(), _ => controller.end.QuitToHome(2, false));
    }

    /// <summary>All that happened so far is applied at once. What comes later is played.</summary>
    public IEnumerator CatchUp()
    {
        WebSocketConnector.binaryResponseEvent += OnLogs;
        return BattleConnector.instance.Ask(RequestJsons.GetActionLogsForViewer(0, AllLogs), () => gotLogs, () =>
        {
            UIManager.ShowMessagePopup(I2L.notice, I2L.game_canceled);
            controller.end.QuitToHome(0, false);
        });
    }

    protected override void TellWhereWeAre()
    {
        base.TellWhereWeAre();
        if (isLeaving)
        {
            RequestCancelViewBattle();
        }
    }

    protected override void Destroyed()
    {
        WebSocketConnector.binaryResponseEvent -= OnLogs;
        base.Destroyed();
    }

    private void OnLogs(ResponseBinary response)
    {
        if (gotLogs || response.binaryMessage.TheActionsMessageVariant is not { } logs)
        {
            return;
        }
        gotLogs = true;
        var last = -1;
        foreach (var message in logs.Messages.OrderBy(message => message.Index))
        {
            foreach (var action in message.GetActions())
            {
                controller.playback.Replay(action);
            }
            // Who was summoned belongs to the battle like all others.
            battleState.ApplyDataToFighters();
            Missed.Tell(message);
            (rawMessages[message.Index], last) = (message, (int)message.Index);
        }
        // Some of it may have arrived one by one while the battle opened.
        pendingActions.Clear();
        BattleConnector.instance.BeginNewBattle(last);
    }
}
