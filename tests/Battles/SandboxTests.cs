using System.Linq;
using System.Numerics;
using Engine;
using Mobu.Sandbox;
using Plenk.State;
using Tovren.Common;
using Tovren.State;
using UIManagement;
using Xunit;
using BattleAction = Tovren.State.Action;

namespace Mobu.Playthrough;

public sealed class SandboxTests
{
    [Fact]
    public void A_developer_changes_a_battle_and_sees_it()
    {
        var usual = Platform.Arguments;
        Platform.Arguments = ["-developer"];
        try
        {
            using var player = new Player(Player.NewHome());
            player.GoToArena();
            player.Press("Sandbox/Button");
            player.WaitFor(() => Scenes.Find<BattleController>() is { initialized: true, IsOwnTurn: true, playback.IsBusy: false } battle
                && battle.views.BlockOf(battle.mainViewTeam)!.handController is { Cards.Count: > 2, IsDrawing: false }, "The own turn, with all cards");
            Change(player, Scenes.Find<BattleController>()!);
        }
        finally
        {
            Platform.Arguments = usual;
        }
    }

    private static void Change(Player player, BattleController battle)
    {
        var state = battle.battleState;
        var own = state.Players[battle.mainViewTeam];
        var block = battle.views.BlockOf(battle.mainViewTeam)!;

        // What can't be read isn't sent.
        player.Press("Energy/Edit");
        player.Type("energy", "many");
        player.Press("Foot/Submit");
        player.Type("energy", "9");
        player.Press("Foot/Submit");
        player.WaitFor(() => block.energyText.Text == "9", "More energy");
        PlayOneOfTwo(player, battle, block.handController);
        AimByTheEdge(player, block.handController.Cards.First(card => !card.isDisableState));

        player.Press("Bar/Sandbox");
        player.See(UINames.SandboxHUB);
        player.Press("Window/Summon");
        player.Press("position/Selection");
        player.See(UINames.MassSelectionDialog);
        Scenes.FindAll<Toggle>().Single(option => option.GetBelow<Label>()?.Text == "1").IsOn = true;
        player.Picture("sandbox");
        player.Press("Foot/Submit");
        player.WaitFor(() => state.Fighters.Count == 7 && battle.views.FigureOf(6) is { Owner.ActiveInHierarchy: true }, "Somebody new");
        Assert.Equal(("Clover", 1, 100u), (state.Fighters[6].Info.FighterCode, state.Fighters[6].Position, state.Fighters[6].Hp));
        Assert.Equal(1, state.Fighters.Count(fighter => fighter.PlayerIndex == battle.mainViewTeam && !fighter.IsAlive));

        player.Click(battle.views.FigureOf(6)!.PlaceOf("body"));
        player.See(UINames.Battle.InGameFighterInfo);
        player.Press("Sandbox/AddStatus");
        player.Press("Foot/Send");
        player.WaitFor(() => state.Statuses.Any(status => status is { IsActive: true, Info.CodeString: "Poison" } && status.AffectedFighterIndices.Contains(6)), "Poison");
        player.WaitFor(() => UIManager.GetTopView(LayerType.Popup) == null, "The battle again");

        // What was written is also what a second press sends.
        player.Click(battle.views.FigureOf(6)!.PlaceOf("body"));
        player.See(UINames.Battle.InGameFighterInfo);
        StatusState poison() => state.Statuses.Last(status => status.Info.CodeString == "Poison");
        SandboxUtils.OpenEditStatusDialog(Scenes.FindAll<StatusView>().First(view => view.state == poison() && view.GetAbove<InGameFighterInfoView>() != null));
        player.WaitFor(() => Scenes.Find<UpsertStatusDialog>() is { stack.Text: "1" }, "The stacks");
        Scenes.Find<UpsertStatusDialog>()!.stack.Text = "7";
        player.Press("Foot/Next");
        player.WaitFor(() => poison().Stacks == 7, "More poison");
        player.Press("Foot/Send");
        player.WaitFor(() => UIManager.GetTopView(LayerType.Popup) == null, "The battle again");
        player.Wait(1);
        Assert.Equal(7u, poison().Stacks);

        player.Press("PlayerLeft/DrawPile");
        player.See(UINames.Battle.InGamePlayerCards);
        var card = own.GetDrawPile()[0];
        var pile = Scenes.Find<InGamePlayerCardsPopup>()!;
        pile.OnClickCard(pile.cards.Shown.Last());
        player.Press("Move/Go");
        player.WaitFor(() => own.GetCardsInHand().Contains(card) && block.handController.Find(card.uniqueId) != null, "The card in the hand");

        // One blow can open several secrets of a fighter, and each is seen.
        battle.casting.ActiveSecretCard(card);
        battle.casting.ActiveSecretCard(card);
        Assert.Equal(2, Scenes.FindAll<SecretCard>().Select(secret => secret.Transform.LocalPosition.X).Distinct().Count());

        // A card that comes with a message can be played with what that message says.
        const uint Gift = 9001;
        player.WaitFor(() => !battle.playback.IsBusy && battle.connection.pendingActions.Count == 0, "A quiet moment");
        var message = new ActionMessage { Index = 9000, Actions = [Bring(Gift)], CardPlayHints = [new CardPlayHint { CardId = Gift }] };
        battle.connection.rawMessages[message.Index] = message;
        battle.connection.pendingActions.Enqueue(message.GetActions()[0]);
        player.WaitFor(() => state.GetCard(Gift) != null && !battle.playback.IsBusy, "The gift");
        Assert.NotNull(state.GetCard(Gift).hint);

        // A card that wants more fighters than are left takes all of them.
        var foes = state.Fighters.Where(fighter => fighter.IsAlive && fighter.PlayerIndex != battle.mainViewTeam).Take(2).ToList();
        card.SetHint(new() { CardId = card.uniqueId, NumOptions = 3u, TargetCandidates = [.. foes.Select(foe => (uint)foe.FighterIndex)] });
        var isSent = false;
        battle.casting.onRequestCastCard += () => isSent = true;
        battle.casting.Offer(block.handController.Find(card.uniqueId));
        player.See(UINames.Battle.InGameSelectFighters);
        foes.ForEach(foe => player.Click(battle.views.GetFighterView(foe.FighterId)!.PlaceOf("body")));
        player.WaitFor(() => isSent, "The play");
    }

    /// <summary>The next card slides below the pointer before a double click is over.</summary>
    private static void PlayOneOfTwo(Player player, BattleController battle, HandController hand)
    {
        foreach (var card in hand.Cards)
        {
            card.battleCardInfo.cardState.SetHint(new() { CardId = card.battleCardInfo.cardState.uniqueId });
        }
        var sent = 0;
        battle.casting.onRequestCastCard += () => sent++;
        // The foe may have stopped some of them.
        player.DoubleClick(hand.Cards.Skip(1).First(card => !card.isDisableState).Transform.PointToWorld(new Vector3(-60, -60, 0)));
        Assert.Equal(1, sent);
        player.WaitFor(() => !battle.playback.IsBusy && !battle.casting.IsShowing, "The hand again");
        // The cards glide to their places.
        player.Wait(1.5);
    }

    /// <summary>Where a card is seen it can be clicked, also at its upper edge.</summary>
    private static void AimByTheEdge(Player player, CommonCard card)
    {
        var state = card.battleCardInfo.cardState;
        state.SetHint(new() { CardId = state.uniqueId, NumOptions = 1u, TargetCandidates = [0u] });
        player.Click(card.Transform.PointToWorld(new Vector3(-60, 120, 0)));
        player.Wait(.1);
        var input = Scenes.Find<PlayerInput>()!;
        Assert.Equal(card, input.draggingCard);
        input.PutBack();
    }

    private static BattleAction Bring(uint card)
    {
        var state = Rules.Model.Writer.Bytes(new Rules.Model.CardState { Info = new() { Id = card } });
        var change = new LogEntry { Variant = new LogEntry.Update { FlattenPath = [18, card], Value = new(default, state) } };
        return new() { Variant = new BattleAction.Raw { Entries = [change] } };
    }
}
