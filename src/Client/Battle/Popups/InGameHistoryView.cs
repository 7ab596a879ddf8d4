/*
 * Fills a card grid from the AttackHistoryView given on opening: a hidden entry becomes a blank
 * BattleCardInfo and so keeps its place, while an entry whose card isn't found is left out.
 */
using System.Linq;
using UIManagement;

namespace Mobu;

/// <summary>The cards of the whole battle so far, newest first.</summary>
public class InGameHistoryView : BaseUIView
{
    public CardGrid cards;

    protected override void OnBeforeShow(object initData)
    {
        if (initData is AttackHistoryView history)
        {
            cards.Show([.. history.Entries
                .Select(entry => entry.isHidden ? new BattleCardInfo() : history.controller.cards.Find(entry.cardUniqueId))
                .Where(card => card != null)]);
        }
    }
}
