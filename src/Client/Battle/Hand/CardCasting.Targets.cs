/*
 * Decides whom or what a card may be aimed at, shows it on fighters and places, and sends the
 * play. While a card is held, Aim runs each frame and sets up marks and pointer once per card;
 * EndAim undoes both. ShouldCastCard judges the card by what the pointer is focused on. After the
 * card is let go, ChooseAndSend asks for further fighters if needed, sends the request and takes
 * the card back if no answer comes.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using Engine;
using Tovren.State;
using UIManagement;

namespace Mobu;

// Whom or what a card is for.
public partial class CardCasting
{
    public TargetPointer pointer;

    /// <summary>
    /// Closed popups may remain here until CloseQuestions clears the list, so readers must check
    /// IsOpen.
    /// </summary>
    private readonly List<BaseUIView> confirmPopups = [];
    /// <summary>
    /// Null while nothing is aimed. Aim compares it with the held card to see whether the setup
    /// must run.
    /// </summary>
    private CommonCard aimed;

    /// <summary>The card wants a fighter or a place.</summary>
    public bool NeedsAim(CommonCard card) => card.battleCardInfo?.cardState is { } state && (NeedsFighter(state) || state.NeedTargetPosition);

    /// <summary>Once a frame while the card is held.</summary>
    public void Aim(CommonCard card, Vector2 mouse)
    {
        if (aimed != card)
        {
            EndAim();
            BeginAim(card);
        }
        pointer.Follow(card.Transform.Position, mouse);
    }

    public void EndAim()
    {
        // Aim calls this before each new card, also when none was aimed before.
        if (aimed == null)
        {
            return;
        }
        aimed = null;
        pointer.SetVisible(false);
        Unmark();
        controller.views.ShowPlaces(controller.mainViewTeam, []);
    }

    /// <summary>Whether the card could be played as it is held now, and if not, why.</summary>
    public CastCardCode ShouldCastCard(CommonCard card)
    {
        if (card.battleCardInfo?.cardState is not { } state)
        {
            return CastCardCode.Ok;
        }
        // A card without a fighter can't be stopped here.
        if (state.fighterState?.Stops(state) is { } stopped and not CastCardCode.Ok)
        {
            return stopped;
        }
        // This must come before NeedsAim: without a hint NeedsFighter is false, and the card could
        // pass as one that needs no target.
        if (state.hint == null)
        {
            return CastCardCode.NoCardHint;
        }
        if (!NeedsAim(card))
        {
            return CastCardCode.Ok;
        }
        // A focused target that doesn't fit and a pointer on a wrong one give the same code; only
        // a pointer on nothing asks for a target.
        return pointer.focusedObject is { } target && CanAimAt(state, target) ? CastCardCode.Ok
            : pointer.focusedObject != null || pointer.IsOnWrongTarget ? CastCardCode.NotAllowTarget
            : CastCardCode.NoTargetSelected;
    }

    /// <summary>
    /// Exactly one. Cards that want two or more are not aimed at a fighter but ask through
    /// ChooseFighters.
    /// </summary>
    private static bool NeedsFighter(CardState state) => state.hint?.NumOptions is { IsSome: true, ValueOrDefault: 1 };

    private void BeginAim(CommonCard card)
    {
        var state = card.battleCardInfo.cardState;
        aimed = card;
        BattleEvents.Post(new BattleNotification(NeedsFighter(state) ? I2L.select_target_fighter : I2L.select_target_position));
        if (!NeedsFighter(state))
        {
            controller.views.ShowPlaces(controller.mainViewTeam, state.PositionCandidates);
        }
        Mark(state, null);
        pointer.ShouldTargetFigure = target => CanAimAt(state, target);
        pointer.OnPointerForcus = target => Mark(state, target);
        pointer.SetVisible(true);
    }

    private bool CanAimAt(CardState state, Component target) => target switch
    {
        FighterFigure figure => figure.IsAlive() && state.CanTarget((uint)IndexOf(figure)),
        SpawnPoint point => state.PositionCandidates.Contains(controller.views.PositionOf(point)),
        _ => false,
    };

    /// <summary>
    /// The index counts in the state's list of fighters, not in the views, and is what the request
    /// carries. It is -1 if no fighter has this id.
    /// </summary>
    private int IndexOf(FighterFigure figure) => battleState.Fighters.ToList().FindIndex(fighter => fighter.FighterId == figure.fighterId);

    private void Mark(CardState state, Component focused)
    {
        foreach (var figure in controller.views.fighterViews.Where(figure => !figure.IsMissing()))
        {
            var isOpen = CanAimAt(state, figure);
            figure.SetFocusMode(figure == focused ? FocusMode.Targeting : isOpen ? FocusMode.Highlighting : FocusMode.None);
            // Fighters that can't be chosen sleep, except the one to whom the card belongs.
            figure.Sleep(!isOpen && figure.fighterId != state.fighterState?.FighterId);
        }
    }

    private void Unmark() => controller.views.fighterViews.ForEach(figure =>
    {
        figure.OrNull()?.SetFocusMode(FocusMode.None);
        figure.OrNull()?.Sleep(false);
    });

    /// <summary>Some cards want several fighters. When all is chosen, the play goes to the server.</summary>
    private async Task ChooseAndSend(CardState state, Component target)
    {
        // At most one of the two lists is filled, and both stay empty for a card without a target.
        var fighters = target is FighterFigure figure ? [IndexOf(figure)] : Array.Empty<int>();
        var positions = target is SpawnPoint point ? [controller.views.PositionOf(point)] : Array.Empty<int>();
        // Asks only if there is a real choice. A card that wants 3 with two candidates left asks
        // for 2; with one candidate or none, what was aimed at is sent.
        if (state.hint?.NumOptions is { IsSome: true, ValueOrDefault: >= 2 and var number } && state.hint.TargetCandidates.Count is > 1 and var left)
        {
            // A card may want more fighters than are left, and nobody can close the question.
            fighters = await ChooseFighters(state, Math.Min((int)number, left));
            // Nothing is sent for an incomplete choice. EndTurn takes the cards in the slot back
            // after it closes the questions.
            if (fighters == null)
            {
                return;
            }
        }
        controller.connection.RequestCastCard((int)state.uniqueId, fighters, positions);
        onRequestCastCard?.Invoke();
        // An accepted card enters castedCards, while a refused or dropped one leaves offered;
        // either ends the wait before AnswerTime is over.
        await controller.clock.Until(() => !offered.Contains(state.uniqueId) || Own.castedCards.Contains(state.uniqueId), AnswerTime, "the answer to a card");
        // The wait doesn't tell why it ended, so only a card still offered and not counted as
        // played is taken back.
        if (offered.Contains(state.uniqueId) && !Own.castedCards.Contains(state.uniqueId))
        {
            TakeBack(state.uniqueId);
            BattleEvents.Post(new BattleNotification(I2L.card_no_answer));
        }
    }
}
