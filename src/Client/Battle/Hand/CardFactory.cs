using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>Makes the cards that a battle shows, and keeps those that went for the next ones.</summary>
public class CardFactory : Component
{
    private const string Template = "Prefabs/Components/CommonCard";
    private const float Height = 250;

    private readonly Queue<CommonCard> pool = [];
    private readonly List<CommonCard> totalCards = [];

    /// <param name="card">Null for one that lies face down.</param>
    public CommonCard NewNormalCard(BattleCardInfo card, Transform holder)
    {
        if (!pool.TryDequeue(out var made))
        {
            made = Templates.Create(Template, holder.Owner).Get<CommonCard>();
            totalCards.Add(made);
        }
        made.Transform.SetParent(holder, keepWorldPlace: false);
        made.Owner.Active = true;
        made.Transform.Pivot = new(.5f, .5f);
        made.Transform.SetAnchors(new(.5f, .5f), new(.5f, .5f));
        made.Transform.AnchoredPosition = Vector2.Zero;
        made.castable = true;
        made.ResetPosition();
        made.ResizeByHeight(Height);
        made.SetBattleCardInfo(card);
        return made;
    }

    /// <summary>Takes a card back that nobody shows any more.</summary>
    public void RestockObject(CommonCard card)
    {
        if (card.IsMissing() || !totalCards.Contains(card) || pool.Contains(card))
        {
            return;
        }
        Tweens.Kill(card.Transform, complete: true);
        Tweens.Kill(card.rootTransform, complete: true);
        card.SetVisualState(CardVisualState.NotInHand, []);
        card.SetRotate(0);
        card.SetScale(1);
        card.SetAlphaFloat(1);
        card.Reset();
        card.Transform.SetParent(Transform, keepWorldPlace: false);
        card.Owner.Active = false;
        pool.Enqueue(card);
    }

    /// <summary>Every widget that shows this card now.</summary>
    public IEnumerable<CommonCard> FindCards(string cardUniqueId) => totalCards.Where(card => !card.IsMissing() && card.Owner.Active && card.uniqueId == cardUniqueId);
}
