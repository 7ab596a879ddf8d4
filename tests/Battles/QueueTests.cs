using System.Linq;
using Core;
using Engine;
using MobuCore;
using UIManagement;
using UIManagement.Helper;
using Xunit;

namespace Mobu.Playthrough;

public sealed class QueueTests
{
    [Fact]
    public void A_player_who_no_longer_wants_to_wait_comes_home_at_once()
    {
        using var player = new Player(Player.NewHome());
        player.GoToArena();
        // The usual round comes too late to lead home.
        HttpConstants.Current.common.loadStateInQueueInterval = 1000;
        Queue(player);
        player.Press("ButtonCancel");
        player.See(UINames.Home.HomeCentre);
        player.Picture("queue-left");
        Assert.False(BattleConnector.instance.IsConnected());
    }

    [Fact]
    public void A_lost_line_and_failed_requests_are_told_once_and_keep_nobody_from_his_battle()
    {
        using var player = new Player(Player.NewHome());
        player.GoToArena();
        HttpConstants.Current.common.loadStateInQueueInterval = 1;
        Queue(player);
        player.Troubles.Fail("/users/me/states");
        player.Troubles.BreakLines();
        player.WaitFor(() => Notices() > 0, "The notice");
        player.Wait(4);
        player.Picture("queue-lost-line");
        Assert.Equal(1, Notices());
        player.Troubles.Clear();
        player.WaitFor(() => Scenes.Find<BattleController>() is { initialized: true }, "The battle");
        Assert.Equal(0, Notices());

        static int Notices() => Scenes.FindAll<SystemMessagePopup>().Count(popup => popup.Active);
    }

    [Fact]
    public void Who_is_queued_before_his_battle_has_a_server_waits_for_one()
    {
        using var player = new Player(Player.NewHome());
        player.GoToArena();
        HttpConstants.Current.common.loadStateInQueueInterval = 1;
        player.Press("Ranked/Button");
        player.WaitFor(() => LoadingController.queueAction != null, "The way out of home");
        player.Troubles.TalkNonsense("/users/me/states", $$"""{"playerID":"{{GameServerAPI.LoginState.userID}}","state":"queuing"}""");
        player.WaitFor(() => LoadingController.stateData != null, "The state");
        player.Wait(1);
        player.Troubles.Clear();
        player.WaitFor(() => Scenes.Find<PvPLoadingView>() is { buttonCancel.Interactable: true }, "The queue");
    }

    [Fact]
    public void A_queue_that_is_switched_off_keeps_nobody_waiting()
    {
        using var player = new Player(Player.NewHome());
        player.GoToArena();
        HttpConstants.Current.featureSetting.disableAPIs.Add(FluxActions.Type.QueueMode);
        player.Press("Ranked/Button");
        player.WaitFor(() => Scenes.Find<LoadingController>() != null && Scenes.Find<SystemMessagePopup>() is { Active: true }, "The reason");
        Scenes.Find<SystemMessagePopup>()!.OnOKButtonClicked();
        player.See(UINames.Home.HomeCentre);
    }

    [Fact]
    public void A_server_may_speak_of_a_battle_before_it_is_known_who_begins()
    {
        using var player = new Player(Player.NewHome());
        player.GoToArena();
        HttpConstants.Current.common.loadStateInQueueInterval = 1;
        Queue(player);
        player.Troubles.TalkNonsense("/users/me/states", $$"""{"playerID":"{{GameServerAPI.LoginState.userID}}","state":"in_game_pvp"}""");
        var waiting = Scenes.Find<LoadingController>();
        player.Wait(3);
        player.Troubles.BreakLines();
        player.WaitFor(() => !BattleConnector.instance.IsConnected(), "The loss");
        player.WaitFor(BattleConnector.instance.IsConnected, "The line again");
        player.Wait(1);
        Assert.False(waiting.IsMissing());
    }

    [Fact]
    public void A_battle_whose_description_comes_damaged_is_asked_for_again()
    {
        using var player = new Player(Player.NewHome());
        player.GoToArena();
        Player.DamageBattle();
        player.Press("Practice/Button");
        player.WaitFor(() => Scenes.Find<BattleController>() is { initialized: true }, "The battle");
    }

    [Fact]
    public void A_battle_that_goes_on_at_another_device_is_not_taken_back()
    {
        using var player = new Player(Player.NewHome());
        player.GoToArena();
        Queue(player);
        var login = GameServerAPI.LoginState;
        var greeting = RequestJsons.Authenticate(login.userID, login.accessToken);
        using var other = new WebSocketMainThread(BattleConnector.instance.url, () => "{}");
        other.onOpen += () => other.SendAsync(Json.Plain.Write(new RequestingJson(greeting.messageType, greeting.data)));
        other.ConnectAsync();
        player.WaitFor(() => Scenes.Find<SystemMessagePopup>() is { Active: true }, "The notice");

        // An answer that was on its way.
        var isAnswered = false;
        GameServerAPI.Dispatch(FluxActions.GetMyState(), _ => isAnswered = true);
        player.WaitFor(() => isAnswered, "The state");
        Assert.Equal((false, false), (BattleConnector.instance.IsConnected(), BattleConnector.instance.IsConnecting()));
        Time.Scale = 1;
    }

    [Fact]
    public void A_link_that_was_followed_meanwhile_opens_after_the_next_match()
    {
        using var player = new Player(Player.NewHome());
        player.GoToArena();
        HomeJobSystem.AddJob(HomeBoostrap.QueueNextMatch(HttpConstants.Current.gameModeDictV2[QueueModeType.ranked]), HomeJobPriority.RetryOrNextMatch);
        Main.deepLinks.Enqueue("mobu://open?f=rpl&q=b-1&userId=u-1");
        player.WaitFor(() => Scenes.Find<PvPLoadingView>() is { buttonCancel.Interactable: true }, "The queue");
        Assert.Null(UIManager.GetTopView(LayerType.Popup));
        player.Press("ButtonCancel");
        player.See(UINames.Dialog.CommonConfirmPopup);
    }

    private static void Queue(Player player)
    {
        player.Press("Ranked/Button");
        player.WaitFor(() => Scenes.Find<PvPLoadingView>() is { buttonCancel.Interactable: true }, "The queue");
    }
}
