using System.Numerics;
using Engine;
using Tovren.State;

namespace Mobu;

public partial class BattlePlayerInfo
{
    public PileView drawPileView;
    public PileView discardPileView;
    public PileView banishPileView;
    public PileView handPileView;

    public void OpenPile(PileType pile) => controller.hud.Get<BattlePanels>().ShowPile(pile, isYour: controller.views.BlockOf(controller.mainViewTeam) == this);

    public PileView PileOf(PileType pile) => pile switch
    {
        PileType.Draw => drawPileView.OrNull(),
        PileType.Discard => discardPileView.OrNull(),
        PileType.Banish => banishPileView.OrNull(),
        PileType.Hand => handPileView.OrNull(),
        _ => null,
    };

    /// <summary>Where a pile is shown, in the world; null for piles that aren't.</summary>
    public Vector3? PlaceOf(PileType pile) => PileOf(pile)?.Transform.Position;

    /// <summary>Of the other side one sees only how many cards it holds.</summary>
    public void HideCounts()
    {
        counts.Find("Energy").SafeActive(false);
        drawPileView.SafeActive(false);
        discardPileView.SafeActive(false);
        banishPileView.SafeActive(false);
    }

    /// <param name="isInCardPlay">The piles of played cards count a card only once it has landed there.</param>
    public void ShowPiles(PlayerState player, bool isInCardPlay)
    {
        PileOf(PileType.Draw)?.SetTotalCard((int)player.DrawPileSize);
        PileOf(PileType.Hand)?.SetTotalCard((int)player.CardsInHandSize);
        PileOf(PileType.Discard)?.SetTotalCard(player.DiscardPileSize, isInCardPlay);
        PileOf(PileType.Banish)?.SetTotalCard(player.BanishPileSize, isInCardPlay);
    }

    /// <summary>Nothing is on its way to the piles of played cards any more.</summary>
    public void CountPlayedCards()
    {
        PileOf(PileType.Discard)?.ShowTotal();
        PileOf(PileType.Banish)?.ShowTotal();
    }
}
