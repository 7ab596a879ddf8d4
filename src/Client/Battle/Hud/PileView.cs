using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>A pile of cards with its count, and a card that comes or goes.</summary>
public abstract class PileView : Component
{
    protected const float Lift = 40;

    public Label text;

    /// <summary>The back of a card over the pile; seen only while it moves.</summary>
    public Image card;

    /// <summary>What was told last. A card in flight counts only once it has landed.</summary>
    public int totalCard { get; private set; }

    /// <param name="delay">The number stays as it is until a card has landed.</param>
    public void SetTotalCard(int total, bool delay = false)
    {
        totalCard = total;
        if (!delay)
        {
            ShowTotal();
        }
    }

    /// <summary>One card leaves the pile, or lands on it.</summary>
    public abstract void MoveOneCard();

    public void ShowTotal()
    {
        text.SetPunchableText(totalCard);
        Get<TooltipSource>()?.Renew();
    }

    protected override void Created() => card.SafeAlpha(0);

    /// <summary>Moves the card between the pile and a place above it.</summary>
    protected void MoveCard(float fromY, float toY, float fromAlpha, float toAlpha, float seconds)
    {
        if (card.IsMissing())
        {
            return;
        }
        Tweens.Kill(card, complete: true);
        Tweens.Kill(card.Transform, complete: true);
        card.Alpha = fromAlpha;
        card.Transform.AnchoredPosition = new Vector2(0, fromY);
        card.TweenAlpha(toAlpha, seconds);
        card.Transform.TweenAnchoredY(toY, seconds);
    }
}

public sealed class DrawPileView : PileView
{
    private const float LeaveTime = .4f;

    public override void MoveOneCard() => MoveCard(0, Lift, 1, 0, LeaveTime);
}

public sealed class DiscardPileView : PileView
{
    private const float LandTime = .25f;

    public override void MoveOneCard()
    {
        MoveCard(Lift, 0, 1, 0, LandTime);
        Runner.RunAfterSeconds(LandTime, ShowTotal, this);
    }
}

/// <summary>A plain counter: the cards that go here come apart on the way.</summary>
public sealed class BanishPileView : PileView
{
    public override void MoveOneCard() => ShowTotal();
}
