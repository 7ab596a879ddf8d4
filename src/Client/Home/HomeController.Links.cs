using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Engine;
using UIManagement;
using UIManagement.Helper;

namespace Mobu;

/// <summary>Addresses with which the game was called: a battle of the past, or one that goes on.</summary>
public partial class HomeController
{
    private const int IdleWait = 10;

    /// <summary>Seconds since the network came back in which the battle's line may not have noticed. It tries for longer before it asks again.</summary>
    private const double JustNow = 4;

    private const float ReadingTime = 1;

    public static void RequestReplay(string battleUuid, string userId)
    {
        if (string.IsNullOrEmpty(battleUuid))
        {
            return;
        }
        UIManager.ShowConfirmPopup(I2L.notice, I2L.confirm_watch_battle.Replace("{id}", Label.WithoutTags(battleUuid)), false, I2L.watch, async isConfirmed =>
        {
            if (!isConfirmed)
            {
                return;
            }
            var trouble = await AwaitedRequest.Until(BattleReplayController.RequestReplay(battleUuid, userId));
            if (trouble != null)
            {
                UIManager.ShowMessagePopup(I2L.error, trouble);
            }
        });
    }

    /// <summary>Only a player who does nothing else can watch.</summary>
    public static void RequestLiveView(string userId)
    {
        if (string.IsNullOrEmpty(userId))
        {
            return;
        }
        if (MatchMaker.InstanceExists && MatchMaker.stateType is not (RemoteStateType.unknown or RemoteStateType.idle))
        {
            UIManager.ShowMessagePopup(I2L.error, I2L.invalid_state);
            return;
        }
        MatchMaker.WaitForOK(
            () => MatchMaker.IsIdle,
            () => !MatchMaker.InstanceExists,
            () => UIManager.Open(UINames.Home.LiveViewLobby, new ViewDataString(userId)),
            IdleWait,
            null);
    }

    /// <summary>Nobody has to answer once there is a network again, or no battle any more.</summary>
    public static void OnRetryConnectConfirm(Action callback)
    {
        if (PushRelayService.ConnectedAt > Time.RealNow - JustNow)
        {
            callback();
            return;
        }
        var question = (SystemMessagePopup)UIManager.ShowMessagePopup(I2L.error, $"{I2L.network_error}\n{I2L.check_your_connection}", I2L.retry, false, callback);
        question.Run(AnswerOnceBack(question));
    }

    private static IEnumerator AnswerOnceBack(SystemMessagePopup question)
    {
        var asked = Time.RealNow;
        yield return new WaitRealSeconds(ReadingTime);
        while (PushRelayService.ConnectedAt < asked && BattleConnector.instance.IsConnecting())
        {
            yield return null;
        }
        question.OnOKButtonClicked();
    }

    /// <summary>Links that can't be read are dropped.</summary>
    private static void Follow(string link)
    {
        if (!Uri.TryCreate(link, UriKind.Absolute, out var uri))
        {
            return;
        }
        var values = new Dictionary<string, string>();
        foreach (var pair in uri.Query.Replace("?", "").Split('&').Select(part => part.Split('=')))
        {
            if (pair.Length < 2 || !values.TryAdd(pair[0], pair[1]))
            {
                return;
            }
        }
        switch (values.GetValueOrDefault("f"))
        {
            case "rpl":
                RequestReplay(values.GetValueOrDefault("q"), values.GetValueOrDefault("userId"));
                break;
            case "lv":
                RequestLiveView(values.GetValueOrDefault("q"));
                break;
        }
    }
}
