using System;
using System.Linq;
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>Whether a card can be played, and why not. What the player reads stands in the terms "cast_card_code.".</summary>
public enum CastCardCode
{
    Ok,
    NoTargetSelected,
    NotAllowTarget,
    NoCardHint,
    _DisabledFrom,
    DisabledCard,
    DisabledFighter,
    DisabledAttach,
    DisabledSkill,
    DisabledShield,
    DisabledPower,
    _DisabledTo,
    Count,
}

/// <summary>
/// Turns what the viewing player does with mouse and keys into cards that are played. A card is looked at, then held,
/// either with the button down or after a click, and let go over the field or over its target.
/// </summary>
public class PlayerInput : Component
{
    [NotInTemplate] public BattleController controller;

    public HandController hand;

    /// <summary>Above it a card has left the hand.</summary>
    public Transform cardHolder;

    /// <summary>How long the pointer rests on the next card before that one is shown.</summary>
    private const double SwitchTime = .05;

    private CommonCard focused;
    private CommonCard held;
    private CommonCard next;
    private double nextSince;

    /// <summary>The held card was clicked, so the button is up; the next click lets it go.</summary>
    private bool isPicked;

    /// <summary>It was over the field already, so over the hand the player has thought better of it.</summary>
    private bool hasLeftHand;
    private bool isInputing;
    private bool isBusy;

    /// <summary>The card that the player has taken out of the hand.</summary>
    public CommonCard draggingCard => held;

    /// <summary>A quick hand has left the card by the end of the frame in which it took it.</summary>
    private static Vector2 Mouse => Input.IsPressed(MouseButton.Left) || Input.IsReleased(MouseButton.Left) ? Input.ButtonPosition : Input.MousePosition;

    private CardCasting casting => controller.casting;

    /// <summary>The player may play cards from now on. Looking at them is always allowed.</summary>
    public void BeginInputPhase()
    {
        isInputing = controller.rules.Plays;
        isBusy = false;
    }

    public void EndInputPhase()
    {
        isInputing = false;
        PutBack();
        LoseFocus();
    }

    /// <summary>Something else has the player's attention.</summary>
    public void SetBusy(bool busy)
    {
        if (busy && !isBusy)
        {
            PutBack();
            LoseFocus();
        }
        isBusy = busy;
    }

    protected override void Update()
    {
        if (controller == null || isBusy)
        {
            return;
        }
        if (isInputing && UserSettings.QuickSelectKeys && !controller.rules.IsTutorial)
        {
            CardQuickSelectKeys.CheckNumberKeys(digit => Pick(hand.Cards.FirstOrDefault(card => card.indexNumber == $"{(digit == 0 ? 10 : digit)}")));
        }
        if (held == null)
        {
            Look();
        }
        if (held != null)
        {
            Hold();
        }
    }

    private void Look()
    {
        var card = CardAt(Mouse);
        if (UserSettings.MobileInput)
        {
            Slide(card);
            return;
        }
        Focus(card);
        // The first click of a double click has played a card, and another one lies there now.
        if (focused != null && Input.IsPressed(MouseButton.Left) && !Pointer.IsDoubleClick && isInputing)
        {
            Take(focused);
        }
    }

    /// <summary>With the button down the player reads one card after the other, and pulls the one that he wants out of the hand.</summary>
    private void Slide(CommonCard card)
    {
        if (!Input.IsHeld(MouseButton.Left))
        {
            LoseFocus();
        }
        else if (card != null)
        {
            if (card != next)
            {
                (next, nextSince) = (card, Time.RealNow);
            }
            if (focused == null || Time.RealNow - nextSince >= SwitchTime)
            {
                Focus(card);
            }
        }
        else if (focused != null && isInputing && IsAboveHand(Mouse))
        {
            Take(focused);
            if (held == null)
            {
                LoseFocus();
            }
        }
    }

    private void Focus(CommonCard card)
    {
        if (card != focused)
        {
            LoseFocus();
            GainFocus(card);
        }
    }

    private void Hold()
    {
        var isAboveHand = IsAboveHand(Mouse);
        hasLeftHand |= isAboveHand;
        if (casting.NeedsAim(held))
        {
            hand.Raise(held);
            casting.Aim(held, Mouse);
        }
        else
        {
            // Its creature may fall asleep while the card is aimed.
            casting.EndAim();
            if (hasLeftHand)
            {
                if (!held.isDragging)
                {
                    held.BeginDrag(Mouse);
                }
                held.DragTo(Mouse);
            }
        }
        if (Input.IsPressed(MouseButton.Right) || !hand.Cards.Contains(held) || (UserSettings.MobileInput && !isAboveHand))
        {
            PutBack();
        }
        else if (Input.IsReleased(MouseButton.Left))
        {
            LetGo(isAboveHand);
        }
    }

    private void Take(CommonCard card)
    {
        // While cards are dealt the others move aside, and the player would get one that he didn't mean.
        if (card.isDisableState || !card.castable || hand.IsDrawing)
        {
            Tell(card.isDisableState ? casting.ShouldCastCard(card) : CastCardCode.Ok);
            return;
        }
        if (!card.battleCardInfo.isEnergyOk(controller.battleState.Players[controller.mainViewTeam].energyClient))
        {
            BattleEvents.Post(new BattleNotification(I2L.out_of_energy));
            return;
        }
        (held, isPicked, hasLeftHand) = (card, false, false);
        card.SetVisible(true);
        BattleEvents.Post<TransitionCardParam>(new HideCardParam { focusingCard = card });
        card.Transform.MoveLast();
    }

    private void LetGo(bool isAboveHand)
    {
        var code = casting.ShouldCastCard(held);
        var isClick = !isAboveHand && (!isPicked || Pointer.IsDoubleClick);
        if (isClick && hasLeftHand)
        {
            PutBack();
        }
        else if (code == CastCardCode.Ok)
        {
            // While the arrow still knows whom it points at.
            casting.Offer(held);
            Forget();
        }
        else if (code == CastCardCode.NoTargetSelected && isClick && !UserSettings.MobileInput)
        {
            isPicked = true;
        }
        else
        {
            PutBack();
            Tell(code);
        }
    }

    /// <summary>A number key plays the card at once, or begins to aim.</summary>
    private bool Pick(CommonCard card)
    {
        if (card == null)
        {
            return false;
        }
        PutBack();
        LoseFocus();
        Take(card);
        if (held != null)
        {
            LetGo(isAboveHand: !casting.NeedsAim(held));
            isPicked = held != null;
        }
        return true;
    }

    /// <summary>The card that the player holds or aims returns to the hand.</summary>
    public void PutBack()
    {
        if (held == null)
        {
            return;
        }
        held.AutoReturn();
        Forget();
        hand.SortCards();
    }

    private void Forget()
    {
        casting.EndAim();
        hand.Raise(null);
        (held, isPicked) = (null, false);
        LoseFocus();
    }

    private void GainFocus(CommonCard card)
    {
        focused = card;
        if (card == null)
        {
            return;
        }
        var (at, lift) = (card.Transform.Position, (GameDefines.CardFocusUp + hand.Depth) * hand.cardHolder.WorldScale.Y);
        card.SetVisible(false);
        BattleEvents.Post<TransitionCardParam>(new SmoothMovingCardParam
        {
            sourceCard = card,
            initPosition = at,
            targetPosition = at + new Vector3(0, lift, 0),
            targetScale = GameDefines.CardFocusScale,
            initAngle = card.Transform.LocalEuler.Z,
        });
        BattleEvents.Post(new GainFocusCard(card.battleCardInfo?.fighterId));
    }

    private void LoseFocus()
    {
        if (focused == null)
        {
            return;
        }
        var card = focused;
        focused = null;
        if (!card.IsMissing())
        {
            card.SetVisible(true);
        }
        BattleEvents.Post<TransitionCardParam>(new DismissCardParam());
        BattleEvents.Post(new LoseFocusCard(card.battleCardInfo?.fighterId));
    }

    /// <summary>The topmost one.</summary>
    private CommonCard CardAt(Vector2 pixel)
    {
        var point = Camera.Main?.ScreenToWorld(pixel) ?? default;
        for (var i = hand.Cards.Count - 1; i >= 0; i--)
        {
            var card = hand.Cards[i];
            if (!hand.IsMoving(card) && !Tutorial.BattleTutorialManager.Holds(card) && card.Transform.TryPointToLocal(new(point.X, point.Y), out var local)
                && card.Transform.Rect.Contains(local))
            {
                return card;
            }
        }
        return null;
    }

    private bool IsAboveHand(Vector2 pixel)
    {
        var point = Camera.Main?.ScreenToWorld(pixel) ?? default;
        return cardHolder.TryPointToLocal(new(point.X, point.Y), out var local) && local.Y > cardHolder.Rect.Max.Y;
    }

    private static void Tell(CastCardCode code)
    {
        if (code is not (CastCardCode.Ok or CastCardCode._DisabledFrom or CastCardCode._DisabledTo or CastCardCode.Count))
        {
            BattleEvents.Post(new BattleNotification(I2L.SafeGet("cast_card_code." + TermOf(code), "")));
        }
    }

    private static string TermOf(CastCardCode code) =>
        string.Concat($"{code}".Select((letter, i) => char.IsUpper(letter) && i > 0 ? $"_{char.ToLowerInvariant(letter)}" : $"{char.ToLowerInvariant(letter)}"));
}
