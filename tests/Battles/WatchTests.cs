using System;
using System.Linq;
using Engine;
using Plenk.State;
using UIManagement;
using UIManagement.Helper;
using Xunit;
using BattleAction = Tovren.State.Action;

namespace Mobu.Playthrough;

public sealed class WatchTests
{
    [Fact]
    public void The_battle_of_a_friend_goes_on_before_the_player()
    {
        using var player = new Player(Player.NewHome());
        player.GoHome();
        player.Press("Friends");
        player.Press("Buttons/Watch");
        player.WaitFor(() => StageManager.instance.GetStageAs<BattleStage>() != null, "The way there");
        // Who comes before the first turn hears it begin while the battle opens, and doesn't see it twice.
        BattleConnector.instance.SendRequest(RequestJsons.GetLogs(0, 1));
        player.WaitFor(() => Scenes.Find<BattleController>() is { initialized: true, rules.IsSpectator: true }, "The battle");
        var battle = Scenes.Find<BattleController>()!;
        Assert.DoesNotContain(battle.connection.pendingActions, action => action.MessageIndex == 0);
        var turn = battle.battleState.TurnNumber;
        Watch(() => battle.battleState.TurnNumber > turn);
        var sign = battle.hud.topTurnIndicator;
        Assert.Equal(battle.battleState.Players.Select(side => side.Info.Name).Order(), new[] { sign.ownSign.Text, sign.foeSign.Text }.Order());
        player.Picture("watch");
        // Nobody is led to where he is already.
        Player.FollowInBrowser(DeeplinkUtils.GenerateLinkLiveView(battle.battleState.Players[battle.mainViewTeam].Info.UserId));
        player.Wait(.2);
        Assert.Empty(Main.deepLinks);
        // Cards that do more as the first of a turn know it here too.
        player.WaitFor(() => battle.battleState.Players.Any(side => side.castedCards.Count > 0), "A card that was played");
        player.Press("PlayerLeft/DrawPile");
        player.See(UINames.Battle.InGamePlayerCards);
        Assert.Equal($"{battle.battleState.Players[battle.mainViewTeam].Info.Name}'s draw pile", Scenes.Find<InGamePlayerCardsPopup>()!.title.Text);
        UIManager.GetCurrentView().Hide();

        Watch(() => battle.IsOwnTurn && !battle.playback.IsBusy && battle.connection.pendingActions.Count == 0);
        var revealing = BattleAction.NewCardRevelation();
        revealing.CardRevelationVariant.Cards = new(items: [battle.battleState.CardDict.Keys.First()]);
        revealing.CardRevelationVariant.Pile = new Tovren.State.CardPile { PlayerIndex = (uint)battle.mainViewTeam };
        battle.connection.pendingActions.Enqueue(revealing);
        player.See(UINames.Battle.InGameShowCards);
        player.WaitFor(() => UIManager.GetTopView(LayerType.Popup) == null, "The battle behind the cards, which nobody closed");

        // Who leaves without a line goes once it is back.
        player.Troubles.BreakLines();
        player.WaitFor(() => !BattleConnector.instance.IsConnected(), "The loss");
        ((LiveViewBattleProcessor)battle.connection).RequestCancelViewBattle();
        player.WaitFor(() => Scenes.Current.Name == SceneNames.Home, "Home");

        // A turn lasts as long as there are cards to play, but none of them lets the player wait.
        void Watch(Func<bool> until)
        {
            while (!until())
            {
                var told = battle.connection.rawMessages.Count;
                player.WaitFor(() => until() || battle.connection.rawMessages.Count > told, "The next move");
            }
        }
    }

    [Fact]
    public void Who_cannot_reach_the_battle_of_a_friend_gets_home_again()
    {
        using var player = new Player(Player.NewHome());
        player.GoHome();
        player.Troubles.Cut("/battle");
        player.Press("Friends");
        player.Press("Buttons/Watch");
        player.WaitFor(() => Scenes.Find<SystemMessagePopup>() is { Active: true }, "The notice");
        Scenes.Find<SystemMessagePopup>()!.OnOKButtonClicked();
        player.See(UINames.Home.HomeCentre);
    }

    [Fact]
    public void Who_comes_late_sees_also_those_who_were_summoned_or_stand_up_again()
    {
        using var player = new Player(Player.NewHome());
        player.GoHome();
        WebSocketConnector.binaryResponseEvent += Summon;
        player.Press("Friends");
        player.Press("Buttons/Watch");
        player.WaitFor(() => Scenes.Find<BattleController>() is { initialized: true }, "The battle");
        var battle = Scenes.Find<BattleController>()!;
        Assert.Equal("Clover", battle.views.FigureOf(6)?.fighterId.Split(':')[0]);

        // Some foes of the adventure stand up again. Who lay there when he came had no figure.
        battle.views.Remove(battle.battleState.Fighters[6]);
        player.WaitFor(() => battle.views.FigureOf(6) == null, "The empty place");
        battle.views.Revive(battle.battleState.Fighters[6]);
        player.WaitFor(() => battle.views.FigureOf(6) != null, "Who stands up again");

        static void Summon(ResponseBinary told)
        {
            if (told.binaryMessage.TheActionsMessageVariant?.Messages is not [var first, ..])
            {
                return;
            }
            WebSocketConnector.binaryResponseEvent -= Summon;
            var clover = Rules.Model.Writer.Bytes(new Rules.Model.FighterState { Info = new() { Id = "Clover", FighterCode = "Clover" }, MaxHp = 9, Hp = 9, IsAlive = true });
            var change = LogEntry.NewListPush();
            (change.ListPushVariant!.FlattenPath, change.ListPushVariant.Item) = ([5], new(default, clover));
            var summoning = BattleAction.NewSummoning();
            summoning.SummoningVariant.TheSummoning = [new() { Variant = new BattleAction.Raw { Entries = [change] } }];
            first.Actions = [.. first.Actions, summoning];
        }
    }
}
