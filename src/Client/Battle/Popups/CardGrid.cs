/*
 * Lays battle cards out in a grid from one pool of widgets, which grows when needed and doesn't
 * shrink. Show lets Gather set columns and cell size first if gathersFew is on, then makes the
 * missing widgets, then fills one for each card and switches the rest off. That order matters,
 * because each card takes its height from the grid's cell.
 */
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Mobu;

/// <summary>Cards of a battle in a popup. Its widgets are used again each time it opens.</summary>
public class CardGrid : Component
{
    private const string Template = "Prefabs/Components/CommonCard";
    private const float HoverGrowth = .2f;
    private const float TooltipWidth = 350;
    private const float TooltipCardScale = 1.2f;
    private const int MostInARow = 6;
    private const int MostInTwoRows = 10;
    private const float LargeScale = 1.06f;
    private const float SmallScale = .8f;

    /// <summary>A few cards stand in the middle, in one row or two, in place of where the list begins.</summary>
    public bool gathersFew;

    private readonly List<CommonCard> poolCards = [];
    private GridLayout grid;

    /// <summary>
    /// Goes by the active state that Show sets, since spare widgets stay in the pool.
    /// </summary>
    public IEnumerable<CommonCard> Shown => poolCards.FindAll(card => card.Owner.Active);

    private GridLayout Grid => grid ??= GetBelow<GridLayout>(inactive: true);

    /// <param name="onClick">Null for cards that are only looked at.</param>
    public void Show(IReadOnlyList<BattleCardInfo> cards, System.Action<CommonCard> onClick = null)
    {
        if (gathersFew)
        {
            Gather(cards.Count);
        }
        while (poolCards.Count < cards.Count)
        {
            poolCards.Add(Make());
        }
        for (var i = 0; i < poolCards.Count; i++)
        {
            var card = poolCards[i];
            // After 8 cards, a list of 5 leaves three widgets hidden until they are needed again.
            card.Owner.Active = i < cards.Count;
            if (i < cards.Count)
            {
                card.Reset();
                card.SetBattleCardInfo(cards[i]);
                card.ResizeByHeight(Grid.CellSize.Y);
                (card.clickable, card.OnClick) = (onClick != null, onClick);
            }
        }
    }

    private void Gather(int count)
    {
        var isMany = count > MostInTwoRows;
        var rows = count <= MostInARow ? 1 : 2;
        // Rounded up, so that two rows are enough: 7 cards get 4 columns, 10 get 5. Up to 6 share
        // one row, and beyond 10 the count is 0.
        Grid.Columns = isMany ? 0 : (count + rows - 1) / rows;
        Grid.CellSize = new Vector2(GameDefines.CardBaseWidth, GameDefines.CardBaseHeight) * (isMany || rows == 1 ? LargeScale : SmallScale);
        var height = rows * (Grid.CellSize.Y + Grid.Spacing.Y) - Grid.Spacing.Y;
        // Half the free height goes above the rows. Max keeps the padding from turning negative
        // when they are taller than the space.
        var above = isMany ? 0 : System.Math.Max(0, (Transform.Size.Y - height) / 2);
        (Grid.ChildAlignment, Grid.Padding) = (Alignment.UpperCenter, Grid.Padding with { Top = above });
    }

    private CommonCard Make()
    {
        var card = Templates.Create(Template, Grid.Owner).Get<CommonCard>();
        (card.enableHoverZoom, card.zoomScale) = (true, HoverGrowth);
        var tooltip = card.Owner.GetOrAdd<TooltipSource>();
        (tooltip.type, tooltip.width, tooltip.side, tooltip.cardScale) = (TooltipType.Card, TooltipWidth, TooltipSide.Auto, TooltipCardScale);
        return card;
    }
}
