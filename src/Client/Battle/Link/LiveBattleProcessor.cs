using System;
using System.Collections;
using System.Collections.Generic;
using Core;
using Engine;
using Newtonsoft.Json.Linq;
using UIManagement;

namespace Mobu;

/// <summary>A battle against the server: its messages come over the link, and the player's moves go back over it.</summary>
public class LiveBattleProcessor : BattleProcessor
{
    private const float BreakAfkInterval = 1;

    /// <summary>Seconds without news, after which the server is asked whether some got lost.</summary>
    private const float LongestSilence = 10;

    private readonly Dictionary<long, Action<ResponseJson>> answers = [];

    /// <summary>The player's words and stickers, until the server tells them to both sides.</summary>
    private readonly List<string> unheard = [];

    /// <summary>The numbers of all that was said. After a lost line the server tells the last of it again.</summary>
    private readonly HashSet<long> heard = [];

    private double lastSendBreakAfk = double.MinValue;
    private double lastNews;
    private int gaps;
    private BaseUIView waitForReadyView;
    private Routine waiting;
    private bool hasGivenUp;
    private bool isShared;

    /// <summary>Why the player has to leave. What has come by then is shown before, since it may be the battle's end.</summary>
    private string reasonToLeave;

    private uint Turn => battleState.TurnNumber;

    protected MissedProcessor Missed { get; private set; }

    public override void InitConnection()
    {
        Missed = new() { controller = controller };
        lastNews = Time.RealNow;
        WebSocketConnector.jsonResponseEvent += OnJsonMessage;
        BattleConnector.instance.Authorized += TellWhereWeAre;
        BattleEvents.On<SendDirectMessage>(this, news => Say(news.Message));
        if (battleState.startMessageIndex != -1)
        {
            // What the state holds already is told from the first message on. The battle may also have ended while it was loading.
            BattleConnector.instance.BeginNewBattle(-1);
            BattleConnector.instance.RequestMissingLog();
            controller.casting.MustAskAgain = true;
        }
    }

    public override void Request(RequestJson request, Action<ResponseJson> answered = null)
    {
        if (BattleConnector.instance.SendRequest(request) is { } sent && answered != null)
        {
            answers[sent.id] = answered;
        }
    }

    public override void RequestGameReady() => Request(RequestJsons.Ready(), answer =>
    {
        if (answer.success)
        {
            StopWaiting();
            waiting = Run(ShowWaitForReady());
        }
        else
        {
            // It may have been called off while the line was down and the battle loaded.
            Request(RequestJsons.AnimateDone(Turn), QuitWithoutBattle);
        }
    });

    public override void RequestCastCard(int cardUniqueId, int[] fighters, int[] positions) =>
        Request(RequestJsons.CastCard(cardUniqueId, Turn, fighters, positions), answer => controller.casting.Answer((uint)cardUniqueId, answer.success));

    public override void RequestLunarTribute(uint[] cards)
    {
        if (!BattleConnector.instance.IsConnected())
        {
            BattleEvents.Post(new BattleNotification(I2L.card_no_answer));
            return;
        }
        Request(RequestJsons.LunarTribute(cards, Turn), answer =>
        {
            if (answer.success)
            {
                controller.casting.SaveKeptCards(cards);
            }
            else
            {
                BattleEvents.Post(new BattleNotification("Invalid mode"));
            }
        });
    }

    public override void RequestEndTurn() => Request(RequestJsons.EndTurn(Turn), answer =>
    {
        if (answer.success)
        {
            controller.views.BlockOf(controller.mainViewTeam)?.endturnButton.SafeActive(false);
        }
    });

    public override void RequestSurrender()
    {
        hasGivenUp = true;
        Request(RequestJsons.Surrender(Turn), QuitWithoutBattle);
    }

    public override void RequestQuit() => Request(RequestJsons.Quit(Turn));

    public override void RequestShare()
    {
        isShared = true;
        Request(RequestJsons.ShareLiveView());
    }

    public override void RequestSelectCardTarget(uint cardId, uint[] cards) => Request(RequestJsons.SelectCardTarget(cardId, cards, Turn));

    public override void RequestCancelPlayCard(uint cardId) => Request(RequestJsons.CancelPlayCard(cardId, Turn), answer =>
    {
        if (answer.success)
        {
            controller.casting.Answer(cardId, isAccepted: false);
        }
    });

    public override void RequestAnimateDone()
    {
        if (controller.rules.Plays)
        {
            Request(RequestJsons.AnimateDone(Turn));
        }
    }

    /// <summary>The player has touched something after a long silence. Told at most once a second.</summary>
    public void RequestBreakAfk()
    {
        if (Time.RealNow - lastSendBreakAfk >= BreakAfkInterval)
        {
            lastSendBreakAfk = Time.RealNow;
            Request(RequestJsons.BreakAfk(Turn));
        }
    }

    protected override void Update()
    {
        while (BattleConnector.instance.messageQueue.TryDequeue(out var response))
        {
            if (response.binaryMessage.TheActionMessageVariant is not { } single)
            {
                continue;
            }
            (lastNews, gaps) = (Time.RealNow, 0);
            if (response.messageIndex <= battleState.startMessageIndex)
            {
                Missed.Tell(single.Message);
            }
            else
            {
                Take(single.Message, isNews: true);
                StopWaiting();
            }
        }
        // What was missed plays first: the card may have got its cards, or ask by itself.
        if (controller is { initialized: true, playback.IsBusy: false, battleState.Winner.IsNone: true } && pendingActions.Count == 0)
        {
            if (reasonToLeave != null)
            {
                UIManager.ShowMessagePopup(I2L.notice, reasonToLeave);
                controller.end.QuitToHome(2, true);
                reasonToLeave = null;
            }
            else if (controller.casting.MustAskAgain)
            {
                controller.casting.TargetCard_Check();
            }
        }
        if (controller.initialized && battleState.Winner.IsNone && BattleConnector.instance.IsConnected() && Time.RealNow - lastNews >= LongestSilence)
        {
            LookForLostNews();
        }
    }

    /// <summary>What is still missing after that can't be read.</summary>
    private void LookForLostNews()
    {
        var link = BattleConnector.instance;
        (lastNews, gaps) = (Time.RealNow, link.Missing == null ? 0 : gaps + 1);
        if (gaps > 1 && link.Missing > battleState.startMessageIndex)
        {
            // Whoever comes back gets the state as it is then.
            reasonToLeave = I2L.network_error;
            return;
        }
        if (gaps > 1)
        {
            // What the state holds already may stay untold.
            link.BeginNewBattle(battleState.startMessageIndex);
        }
        link.RequestMissingLog();
    }

    private void StopWaiting()
    {
        waiting?.Stop();
        if (waitForReadyView is { IsDestroyed: false })
        {
            waitForReadyView.Hide();
            waitForReadyView = null;
        }
    }

    protected override void Destroyed()
    {
        WebSocketConnector.jsonResponseEvent -= OnJsonMessage;
        if (BattleConnector.UnsafeInstance is { } link)
        {
            link.Authorized -= TellWhereWeAre;
        }
    }

    /// <summary>An answer goes to who asked. After the end only what the battle brought still counts.</summary>
    protected virtual void OnJsonMessage(ResponseJson response)
    {
        if (answers.Remove(response.requestId, out var answered))
        {
            if (!controller.end.isGameOver)
            {
                answered(response);
            }
            return;
        }
        if (response.messageType == (int)RequestMessageType.game_buff_input)
        {
            UIManager.Hide(UINames.Battle.ChooseRoguelikeBuff, LayerType.Panel);
            return;
        }
        switch ((ResponseMessageType)response.messageType)
        {
            case ResponseMessageType.game_canceled:
                StopWaiting();
                UIManager.ShowMessagePopup(I2L.notice, I2L.game_canceled);
                controller.end.QuitToHome(2, true);
                break;
            // The server wants no more of this player, so nothing that he does arrives any more.
            case ResponseMessageType.connection_terminated:
                reasonToLeave = I2L.network_error;
                break;
            case ResponseMessageType.reward_items when controller.rules.Plays:
                ProcessResult(Json.TryRead<EndBattleData>(response.json));
                break;
            case ResponseMessageType.direct_message:
                Hear(response.jData);
                break;
            case ResponseMessageType.viewer_joined:
                ShowNoticeLiveViewJoinOrLeft(response.jData, isJoined: true);
                break;
            case ResponseMessageType.viewer_left:
                ShowNoticeLiveViewJoinOrLeft(response.jData, isJoined: false);
                break;
            case ResponseMessageType.game_buff_started when controller.rules.IsPve && StageManager.instance.GetStageAs<PvEBattleStage>() is { } stage:
                stage.ChooseBuffData = response.jData?.ToObject<GauntletChooseBuffData>(Json.Plain);
                break;
        }
    }

    /// <summary>The server may wait for something that got lost with the line.</summary>
    protected virtual void TellWhereWeAre()
    {
        (lastNews, gaps) = (Time.RealNow, 0);
        if (controller.isBuilt && rawMessages.Count == 0 && battleState.startMessageIndex == -1)
        {
            RequestGameReady();
        }
        if (isShared)
        {
            RequestShare();
        }
        if (controller.rules.Plays)
        {
            var isAsked = controller.casting.IsAsking;
            Request(hasGivenUp ? RequestJsons.Surrender(Turn) : RequestJsons.AnimateDone(Turn), answer =>
            {
                QuitWithoutBattle(answer);
                // By now all that was missed has come.
                controller.casting.MustAskAgain = !isAsked;
                unheard.ForEach(Send);
            });
        }
    }

    private void Say(string message)
    {
        if (!BattleConnector.instance.IsConnected())
        {
            BattleEvents.Post(new BattleNotification(I2L.card_no_answer));
            return;
        }
        unheard.Add(message);
        Send(message);
    }

    private void Send(string message) => Request(RequestJsons.DirectMessage(message, Turn), answer =>
    {
        if (!answer.success && unheard.Remove(message))
        {
            BattleEvents.Post(new BattleNotification(I2L.card_no_answer));
        }
    });

    private void Hear(JObject said)
    {
        // Some servers don't count, and tell all once.
        if (JsonHelper.GetLong(said, "index", 0) is > 0 and var index && !heard.Add(index))
        {
            return;
        }
        var news = new DirectMessageData
        {
            isLeft = JsonHelper.GetString(said, "sender", "") == battleState.Players[battleState.myIndex].Info.UserId,
            message = JsonHelper.GetString(said, "data", ""),
        };
        if (news.isLeft)
        {
            unheard.Remove(news.message);
        }
        BattleEvents.Post(news);
    }

    private void QuitWithoutBattle(ResponseJson answer)
    {
        if (!answer.success)
        {
            reasonToLeave = I2L.battle_is_over;
        }
    }

    private void ProcessResult(EndBattleData data)
    {
        if (data?.data == null)
        {
            return;
        }
        battleReward = data.data;
        if (battleReward.ranked_data != null)
        {
            ProfileService.SetVstar(battleReward.ranked_data.new_vstar);
        }
    }

    /// <summary>The other player may still load.</summary>
    private IEnumerator ShowWaitForReady()
    {
        var settings = HttpConstants.Current.battle;
        if (!settings.showWaitReady || controller.rules.AgainstMachine)
        {
            yield break;
        }
        yield return new WaitSeconds(settings.waitReadyDelay);
        if (rawMessages.Count > 0)
        {
            yield break;
        }
        UIManager.Open(
            UINames.Battle.WaitForReady,
            new WaitForReadyView.ViewData
            {
                timeout = settings.waitReadyTimeout - settings.waitReadyDelay,
                onTimeout = () => controller.end.QuitToHome(0, false),
                isForRank = controller.gameInfo.battleType is BattleType.ranked_pvp or BattleType.tournament,
            },
            onShown: view =>
            {
                waitForReadyView = view;
                // It may have begun while the view opened.
                if (rawMessages.Count > 0)
                {
                    StopWaiting();
                }
            });
    }

    private static void ShowNoticeLiveViewJoinOrLeft(JObject data, bool isJoined)
    {
        if (!HttpConstants.Current.battle.enableShowNoticeLiveView)
        {
            return;
        }
        var viewer = JsonHelper.GetString(data, "id", "");
        var isAdmin = JsonHelper.GetString(data, "kind", "") == "admin";
        AddressBookStateCache.GetProfile(viewer, profile =>
        {
            var text = (isAdmin, isJoined) switch
            {
                (true, true) => I2L.noti_live_view_admin_join,
                (true, false) => I2L.noti_live_view_admin_leave,
                (false, true) => I2L.noti_live_view_player_join,
                (false, false) => I2L.noti_live_view_player_leave,
            };
            PlayerNotices.Tell(text.Replace("{Name}", TextTags.Escape(profile?.name ?? viewer)));
        });
    }
}

/// <summary>A lesson against the server.</summary>
public sealed class LiveBattleTutorialProcessor : LiveBattleProcessor;
