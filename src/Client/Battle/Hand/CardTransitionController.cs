/*
 * Shows the looked-at card through a single extra widget, which is made once and reused for each
 * card. Transition events drive it: one brings the preview in, a dismissal sends it back, and
 * anything else hides it at once. Whether the widget is active tells the code if a card is on
 * show. Other battle events only refresh the preview from the hand card it stands for.
 */
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>Shows the card that is looked at large and upright above the hand, and glides from one to the next.</summary>
public class CardTransitionController : Component
{
    private const float ComeTime = .2f;
    private const float GoTime = .15f;
    private const float Height = 250;

    public Transform content;

    private CommonCard preview;
    private TooltipSource tooltip;
    /// <summary>
    /// Stays set after the preview is hidden, so readers check that the preview is active too.
    /// </summary>
    private SmoothMovingCardParam shown;

    protected override void Created()
    {
        preview = Templates.Create("Prefabs/Components/CommonCard", content.Owner).Get<CommonCard>();
        preview.Owner.Active = false;
        preview.isHoverCard = true;
        preview.canvasGroup.BlocksHits = false;
        preview.Transform.Pivot = new(.5f, .5f);
        preview.Transform.SetAnchors(new(.5f, .5f), new(.5f, .5f));
        tooltip = preview.rootTransform.Owner.GetOrAdd<TooltipSource>();
        (tooltip.type, tooltip.width, tooltip.side) = (TooltipType.Card, Height, TooltipSide.Left);
        BattleEvents.On<TransitionCardParam>(this, OnTransition);
        BattleEvents.On<ChangeCardVisualState>(this, news => Renew($"{news.Card.uniqueId}"));
        BattleEvents.On<CardChangeHint>(this, _ => CopyState());
    }

    private void OnTransition(TransitionCardParam news)
    {
        tooltip.Hide();
        // The newest wish goes on from wherever the one before has come.
        Tweens.Kill(preview.Transform);
        // A fade out left running would end in Hide and switch off the card that has just come.
        Tweens.Kill(preview.canvasGroup);
        switch (news)
        {
            case SmoothMovingCardParam moving:
                Come(moving);
                break;
            // Only Come activates the preview, so Go can rely on shown being set.
            case DismissCardParam when preview.Owner.Active:
                Go();
                break;
            default:
                Hide();
                break;
        }
    }

    /// <summary>From wherever it is, if another card is shown already.</summary>
    private void Come(SmoothMovingCardParam moving)
    {
        if (!preview.Owner.Active)
        {
            preview.Owner.Active = true;
            preview.SetPosition(moving.initPosition);
            preview.SetScale(moving.initScale);
            preview.SetRotate(moving.initAngle);
        }
        // If B follows A, the preview glides from A's place to B's target, and a later dismissal
        // sends it down to B's start, not A's.
        shown = moving;
        AudioManager.instance.PlaySfxSound("card_hover");
        preview.ResizeByHeight(Height);
        preview.SetBattleCardInfo(moving.sourceCard.battleCardInfo);
        CopyState();
        preview.DOFade(1, ComeTime).SetRealTime();
        preview.DORotate(Vector3.Zero, ComeTime).SetRealTime();
        preview.DOScale(moving.targetScale, ComeTime).SetRealTime();
        preview.DOMove(moving.targetPosition, ComeTime).SetRealTime().OnComplete(() => tooltip.Show());
        BattleEvents.Post(new CursorChange(this, CursorType.hand));
    }

    private void Go()
    {
        preview.DOScale(shown.initScale, GoTime).SetRealTime();
        preview.DOMove(shown.initPosition, GoTime).SetRealTime();
        // The widget must stay active until the fade ends, or the way back would not be seen.
        preview.DOFade(0, GoTime).SetRealTime().OnComplete(Hide);
    }

    private void Hide()
    {
        preview.Owner.Active = false;
        BattleEvents.Post(new CursorChange(this, null));
    }

    private void Renew(string card)
    {
        if (preview.Owner.Active && shown?.sourceCard is { } source && source.uniqueId == card)
        {
            preview.SetBattleCardInfo(source.battleCardInfo);
        }
        // Runs for news of other cards too, which is harmless as it reads only the shown card's
        // widget.
        CopyState();
    }

    private void CopyState()
    {
        if (preview.Owner.Active && shown?.sourceCard is { } source)
        {
            preview.SetVisualState(source.visualState, source.vfxAttributes);
        }
    }
}
