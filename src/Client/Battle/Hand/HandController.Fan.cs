using System;
using System.Numerics;
using Engine;

namespace Mobu;

// Where the cards lie: a fan on a shallow arc, which makes room around the card that is looked at.
public partial class HandController
{
    private const float CARD_WIDTH = 150;
    private const float Overlap = -30;
    private const float OverlapInHalf = -60;
    private const int UsualCards = 5;
    private const float ArcDepth = 200;
    private const float HalfWidth = .55f;

    // Keeps the hands off the piles in the corners.
    private const float HalfMargin = .075f;
    private const float SpreadStep = 30;
    private const int MostSpread = 5;

    private const float RaisedBy = 96;

    private const float SinkDepth = 84;
    private const float SinkSpeed = 420;

    private float originPadding = Overlap;
    private float? restY;
    private bool isSunk;
    private float steerTime;
    private float steerDuration = 1;
    private CommonCard focusingCard;
    private CommonCard raised;

    /// <summary>How much lower than usual the cards lie now.</summary>
    public float Depth => (restY ?? cardHolder.AnchoredPosition.Y) - cardHolder.AnchoredPosition.Y;

    private float Padding => originPadding - HttpConstants.Current.battle.handPaddingStep * (cards.Count - UsualCards);

    /// <summary>Where a watched battle shows both hands, each has its half.</summary>
    public void SetLayout(bool fullSize, bool leftSize)
    {
        originPadding = fullSize ? Overlap : OverlapInHalf;
        var (left, right) = fullSize ? (0, 1) : leftSize ? (HalfMargin, HalfMargin + HalfWidth) : (1 - HalfMargin - HalfWidth, 1 - HalfMargin);
        Transform.SetAnchors(new(left, Transform.AnchorMin.Y), new(right, Transform.AnchorMax.Y));
        (Transform.OffsetMin, Transform.OffsetMax) = (Transform.OffsetMin with { X = 0 }, Transform.OffsetMax with { X = 0 });
        MarkRelayout(0);
    }

    /// <summary>Makes room for the card that is played.</summary>
    public void Sink(bool sinks) => isSunk = sinks;

    /// <summary>Lifts the card that is aimed, and puts the one before back.</summary>
    public void Raise(CommonCard card)
    {
        if (card == raised)
        {
            return;
        }
        raised.OrNull()?.SetSelected(false);
        raised = card;
        card?.SetSelected(true);
        MarkRelayout(0);
    }

    /// <summary>The cards glide to their places, once so many seconds have passed.</summary>
    public void MarkRelayout(float delay) => steerTime = (steerDuration = 1) + delay;

    protected override void Update()
    {
        restY ??= cardHolder.AnchoredPosition.Y;
        var y = restY.Value - (isSunk ? SinkDepth : 0);
        var now = cardHolder.AnchoredPosition.Y;
        cardHolder.AnchoredPosition = cardHolder.AnchoredPosition with { Y = now + Math.Clamp(y - now, -SinkSpeed * Time.Delta, SinkSpeed * Time.Delta) };
        if (steerTime <= 0)
        {
            return;
        }
        steerTime = Math.Max(steerTime - Time.UnscaledDelta, 0);
        var part = Math.Clamp(1 - steerTime / steerDuration, 0, 1);
        for (var i = 0; i < cards.Count; i++)
        {
            var card = cards[i];
            if (IsMoving(card) || card.isDragging)
            {
                continue;
            }
            var (at, angle) = SlotOf(i);
            card.Transform.AnchoredPosition = Vector2.Lerp(card.Transform.AnchoredPosition, at + new Vector2(SpreadOf(i), 0), part);
            card.Transform.LocalRotation = Quaternion.Slerp(card.Transform.LocalRotation, Angles.ToRotation(new(0, 0, angle)), part);
        }
    }

    private void Focus(TransitionCardParam news)
    {
        focusingCard = (news as SmoothMovingCardParam)?.sourceCard;
        MarkRelayout(0);
    }

    private (Vector2 At, float Angle) SlotOf(int index)
    {
        var angle = cards.Count - 1 - 2 * index;
        var x = (index - (cards.Count - 1) / 2f) * (CARD_WIDTH + Padding);
        return cards[index] == raised ? (new(x, RaisedBy), 0) : (new(x, -ArcDepth * Math.Abs(MathF.Sin(angle * MathF.PI / 360))), angle);
    }

    private float SpreadOf(int index)
    {
        var away = focusingCard == null ? 0 : index - cards.IndexOf(focusingCard);
        return away == 0 || Math.Abs(away) > MostSpread || !cards.Contains(focusingCard) ? 0 : SpreadStep / away;
    }

    private Vector3 PlaceOf(CommonCard card)
    {
        var at = cardHolder.PointToWorld(SlotOf(cards.IndexOf(card)).At);
        return new(at.X, at.Y, 0);
    }
}
