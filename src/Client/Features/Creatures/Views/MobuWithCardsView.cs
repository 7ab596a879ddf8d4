using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>A creature with the cards of its six parts.</summary>
public class MobuWithCardsView : Component
{
    public MobuCellView mobuView;
    public List<CardView> cardViews = [];

    public void Setup(MobuData creature)
    {
        mobuView.Setup(creature);
        var cards = Locators.DataSystem.Get<CardInfos>();
        foreach (var (view, part) in cardViews.Zip(creature.GetParts()))
        {
            view.SetCardInfo(cards.Get(part.abilityStageId), new CardViewOptions { isMorphed = part.isMorphed });
        }
    }
}
