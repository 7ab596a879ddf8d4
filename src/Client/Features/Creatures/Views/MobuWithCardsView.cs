using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;

namespace Mobu;

/// <summary>A creature with the cards of its six parts.</summary>
public class MobuWithCardsView : Component
{
    public MobuCellView mobuView;
    public List<CardView> cardViews = [];

    /// <summary>The creature is a button of its own, which would keep the click from the row.</summary>
    protected override void Created() => mobuView.Get<Button>().Click.Add(() =>
    {
        if (Get<ScrollViewItem>() is { } row)
        {
            row.OnClick?.Invoke(row);
        }
    });

    public void Setup(MobuData creature)
    {
        mobuView.Setup(creature);
        var cards = Locators.DataSystem.Get<CardInfos>();
        foreach (var (view, part) in cardViews.Zip(creature.GetParts()))
        {
            view.SetCardInfo(cards.Get(part.abilityStageId), CardViewOptions.Of(creature, part));
        }
    }
}
