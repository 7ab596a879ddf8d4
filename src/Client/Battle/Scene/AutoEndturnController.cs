using System;
using System.Linq;
using Engine;
using Tovren.State;

namespace Mobu;

/// <summary>Ends the turn for a player who can't do anything more in it, after a short countdown that he sees.</summary>
public class AutoEndturnController : Component
{
    private const int UsualHand = 5;

    public SceneObject autoEndturn;
    public Image background;
    public Label autoTimerText;
    public TooltipSource buttonTooltip;

    [NotInTemplate] public BattleController controller;

    private double startCountingTime;
    private bool turnChanging;
    private int drawnCards;

    private static Env.Common Settings => HttpConstants.Current.common;

    private BattleState battleState => controller.battleState;

    private bool IsCounting => autoEndturn.Active;

    public void OnReady(BattleController battle)
    {
        controller = battle;
        autoEndturn.Active = false;
        // Who comes back into the battle has had the turn's cards.
        drawnCards = battleState.startMessageIndex == -1 ? 0 : UsualHand;
        if (!battle.rules.Plays)
        {
            return;
        }
        battle.playback.ActionEnded += _ => Check();
        BattleState.OnTurnPlayerIndexUpdate += (_, change) =>
        {
            if (change.OldValue != change.NewValue)
            {
                battle.clock.NextFrame(() => (turnChanging, drawnCards, autoEndturn.Active) = (false, 0, false));
            }
        };
    }

    /// <summary>The server has heard that the turn is over.</summary>
    public void OnTurnEnding()
    {
        turnChanging = true;
        autoEndturn.Active = false;
    }

    protected override void Update()
    {
        if (controller == null || !controller.rules.Plays || !controller.IsOwnTurn || battleState.Winner.IsSome)
        {
            autoEndturn.Active = false;
        }
        else
        {
            Check();
            if (IsCounting)
            {
                Count();
            }
        }
        // It would cover the countdown.
        buttonTooltip.IsEnabled = !IsCounting;
    }

    private void Check()
    {
        if (!controller.IsOwnTurn || turnChanging)
        {
            return;
        }
        // Also while they are drawn: some leave the hand before all has been shown.
        var cards = battleState.Players[controller.mainViewTeam].GetCardsInHand();
        drawnCards = Math.Max(drawnCards, cards.Count);
        if (drawnCards < ExpectedHand())
        {
            return;
        }
        // What is still to be shown may bring cards, and the player has yet to see what he did.
        var isOver = !controller.playback.IsBusy && controller.connection.pendingActions.Count == 0
            && !cards.Exists(card => card?.visualState(controller.rules) == CardVisualState.Playable)
            && !(battleState.Players[controller.mainViewTeam].LunarTributable && cards.Count > 0);
        if (isOver && !IsCounting && battleState.turnRemainTime > Settings.autoEndturnDuration)
        {
            startCountingTime = Time.RealNow;
            autoEndturn.Active = true;
        }
        else if (!isOver)
        {
            autoEndturn.Active = false;
        }
    }

    private void Count()
    {
        var left = Settings.autoEndturnDuration - (float)(Time.RealNow - startCountingTime);
        background.FillAmount = 1 - left / Settings.autoEndturnDuration;
        autoTimerText.SafeText((int)left);
        if (left <= 0)
        {
            OnTurnEnding();
            controller.casting.EndTurnClick();
        }
    }

    private int ExpectedHand() => battleState.PveNodeId.IsSome || Settings.turnCards.Count == 0 ? UsualHand
        : Settings.turnCards.TryGetValue((int)battleState.TurnNumber, out var cards) ? cards
        : Settings.turnCards.Values.Last();
}
