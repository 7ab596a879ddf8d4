using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>Cards of a battle in a popup. Its widgets are used again each time it opens.</summary>
public class CardGrid : Component
{
    private const string Template = "Prefabs/Components/CommonCard";
    private const float TooltipWidth = 350;
    private const float TooltipCardScale = 1.2f;

    public Transform content;
    public float cardHeight = 250;

    private readonly List<CommonCard> poolCards = [];

    public IEnumerable<CommonCard> Shown => poolCards.FindAll(card => card.Owner.Active);

    /// <param name="onClick">Null for cards that are only looked at.</param>
    public void Show(IReadOnlyList<BattleCardInfo> cards, System.Action<CommonCard> onClick = null)
    {
        while (poolCards.Count < cards.Count)
        {
            poolCards.Add(Make());
        }
        for (var i = 0; i < poolCards.Count; i++)
        {
            var card = poolCards[i];
            card.Owner.Active = i < cards.Count;
            if (i < cards.Count)
            {
                card.Reset();
                card.SetBattleCardInfo(cards[i]);
                card.ResizeByHeight(cardHeight);
                card.SetSelected(false);
                card.SetIndexNumber(null);
                (card.clickable, card.OnClick) = (onClick != null, onClick);
            }
        }
    }

    private CommonCard Make()
    {
        var card = Templates.Create(Template, content.Owner).Get<CommonCard>();
        card.enableHoverZoom = true;
        var tooltip = card.Owner.GetOrAdd<TooltipSource>();
        (tooltip.type, tooltip.width, tooltip.side, tooltip.cardScale) = (TooltipType.Card, TooltipWidth, TooltipSide.Auto, TooltipCardScale);
        return card;
    }
}
