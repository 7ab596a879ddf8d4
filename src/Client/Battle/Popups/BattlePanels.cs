using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using Home.RoguelikePVE;
using Tovren.State;
using UIManagement;

namespace Mobu;

/// <summary>Opens what the player may look at while the battle goes on: piles, fighters, chat and stickers.</summary>
public class BattlePanels : Component
{
    private BattleController controller;
    private Riddler riddler;

    private BattleState battleState => controller.battleState;

    /// <summary>Something lies before the battle. The chat stands beside it.</summary>
    public static bool IsBattleCovered => UIManager.IsCovered(beside: UINames.Battle.InGameChat);

    private bool IsPve => battleState.PveNodeId.IsSome;

    private bool HasRiddler => battleState.Fighters.Any(fighter => fighter.Hp > 0 && RoguelikeConfig.IsRiddlerFighter(fighter.FighterId));

    /// <summary>While one plays oneself, the other's cards are secret.</summary>
    public void ShowPile(PileType pile, bool isYour = true)
    {
        if (!isYour && !controller.rules.SeesSecrets)
        {
            return;
        }
        UIManager.Open(UINames.Battle.InGamePlayerCards, new InGamePlayerCardsPopup.ViewData { pileType = pile, isYour = isYour, battleState = battleState });
        if (pile == PileType.Draw)
        {
            SignalHub.Emit(new DrawPileSignal { isPVE = IsPve });
        }
        else if (pile == PileType.Banish)
        {
            SignalHub.Emit(new BanishPileSignal { isPVE = IsPve });
        }
    }

    /// <summary>The key of the pile that is open closes it; that of another one changes over.</summary>
    public void CheckAndShowPile(PileType pile)
    {
        var top = UIManager.GetTopView(LayerType.Popup);
        if (top is InGamePlayerCardsPopup { Shown: { } shown and not PileType.Hand } open)
        {
            open.Hide();
            if (shown == pile)
            {
                return;
            }
        }
        else if (UIManager.IsCovered())
        {
            return;
        }
        ShowPile(pile);
    }

    /// <returns>Whether there was a bubble to close.</returns>
    public bool CloseRiddle()
    {
        var isOpen = riddler?.IsTelling == true;
        riddler?.OnClick_Outside();
        return isOpen;
    }

    public void OpenChat() => UIManager.Open(UINames.Battle.InGameChat);

    public void ShowStickerList() => UIManager.Open(UINames.Dialog.StickerList);

    protected override void Start()
    {
        controller = Scenes.Find<BattleController>();
        BattleEvents.On<SelectFighter>(this, news => ShowFighter(news.Figure));
        BattleEvents.On<DirectMessageData>(this, OnDirectMessage);
        BattleEvents.On<NonFighterStatuses>(this, news => ShowRiddles(news.Statuses));
        BattleEvents.On<SetMobuHPParam>(this, _ => CheckRiddler());
        BattleEvents.On<ShowingGameOver>(this, _ => HideRiddles());
    }

    private void ShowFighter(FighterFigure figure)
    {
        if (battleState.Fighters.FirstOrDefault(fighter => fighter.FighterId == figure.fighterId) is not { } fighter)
        {
            return;
        }
        UIManager.Open(UINames.Battle.InGameFighterInfo, fighter);
        if (fighter.PlayerIndex != controller.mainViewTeam)
        {
            SignalHub.Emit(new OpponentInfoSignal { isPVE = IsPve, fighterName = fighter.Info.Name });
        }
    }

    private void ShowRiddles(List<StatusState> statuses)
    {
        if (!HasRiddler)
        {
            return;
        }
        // Who comes back may have solved one: the open one counts first, or all would seem solved.
        foreach (var status in statuses.Where(status => status.Info.statusCode.StartsWith(RoguelikeConfig.RiddleStatusCode_Prefix, System.StringComparison.Ordinal)).OrderBy(status => status.Counter))
        {
            if (riddler == null)
            {
                riddler = Riddler.CreateInstnace(Owner);
                // Above the bubble, so that a click on the next one opens it at once.
                var marks = RiddlerFighter.CreateInstance(Owner);
                riddler.BattleState = marks.BattleState = battleState;
                riddler.SetRiddlerFighter(marks);
            }
            riddler.AddStatus(status);
        }
    }

    /// <summary>The riddles go with her who asks them.</summary>
    private void CheckRiddler()
    {
        if (!HasRiddler)
        {
            HideRiddles();
        }
    }

    private void HideRiddles()
    {
        if (riddler != null)
        {
            riddler.Owner.Active = riddler.RiddlerFighter.Owner.Active = false;
        }
    }

    /// <summary>The first words of the other player open the chat, once nothing else lies before the battle; an open chat listens itself.</summary>
    private void OnDirectMessage(DirectMessageData news)
    {
        if (HttpConstants.Current.battle.chatEnable && !news.isLeft && Scenes.Find<InGameChatView>(inactive: true) is not { IsOpen: true } && DirectMessage.Read(news.message) is { ft: DirectMessage.ftChat } message)
        {
            // Opened at once, a chat that was closed before would hear these news, too, and show them twice.
            controller.clock.NextFrame(async () =>
            {
                await controller.clock.Until(static () => !IsBattleCovered, double.MaxValue, "room for the chat");
                UIManager.Open(UINames.Battle.InGameChat, message.dt);
            });
        }
    }
}
