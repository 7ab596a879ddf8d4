/*
 * Fills the two lists of the fighter's panel: the statuses that act on it, and its cards with
 * their part types. FillStatuses and FillCards work alike: they build a filtered list, then walk
 * over the template's widgets, filling those that have an entry and switching off the rest.
 * Entries beyond the last widget aren't shown.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu;

// What acts on the fighter, and its cards. There are as many places as the template has.
public partial class InGameFighterInfoView
{
    private const int MostWithNames = 99;

    public List<StatusView> poolStatuses = [];
    public Label nothingActs;
    public SceneObject cardsTitle;
    public List<CommonCard> poolCards = [];
    public List<PartTypeView> partTypeViews = [];

    private void FillStatuses()
    {
        var rows = Locators.DataSystem.Get<StatusInfos>();
        // Statuses of the battle must have stacks or turns to show and must affect this fighter.
        // Its rune statuses skip that test, but both kinds need a row with an image.
        var shown = controller.battleState.GetAllStatuses()
            .Where(status => (status.ShouldShowStacks || status.ShouldShowTurns) && status.AffectedFighterIndices.Contains((uint)fighter.FighterIndex))
            .Concat(fighter.GetRuneStatuses())
            .Where(status => !string.IsNullOrEmpty(rows.Get(status.Info.statusCode)?.image)).ToList();
        nothingActs.SafeActive(shown.Count == 0);
        for (var i = 0; i < poolStatuses.Count; i++)
        {
            poolStatuses[i].Owner.Active = i < shown.Count;
            if (i < shown.Count)
            {
                poolStatuses[i].Setup(shown[i]);
                poolStatuses[i].SetTooltipVisible(true);
                poolStatuses[i].SetupStackAndNameFighterInfo(shown.Count, MostWithNames);
            }
        }
    }

    private void FillCards()
    {
        var (info, known) = (fighter.Info, controller.cards);
        // Tool cards drop out, and several copies of one ability leave a single card. Sorting by
        // part sets the order on screen.
        var cards = fighter.Cards.Select(known.GetOrCreate).Where(card => card?.master != null && !card.master.IsToolCard())
            .OrderBy(card => card.master.partType).DistinctBy(card => card.master.abilityId).ToList();
        cardsTitle.SafeActive(cards.Count > 0);
        for (var i = 0; i < poolCards.Count; i++)
        {
            // The card's parent is switched, so the whole place disappears with it.
            poolCards[i].Owner.Parent.Active = i < cards.Count;
            if (i >= cards.Count)
            {
                continue;
            }
            var card = poolCards[i];
            card.Reset();
            card.SetBattleCardInfo(cards[i]);
            card.ShowAvatar(false).ShowPart(!info.IsChimera()).ShowCharmInfo(true);
            card.ShowOutlineMorph(cards[i].isMorphed && !controller.rules.IsHaunted);
        }
        for (var i = 0; i < partTypeViews.Count; i++)
        {
            // Shares its index with the cards, so each part type belongs to the card at the same
            // place. A chimera shows none.
            partTypeViews[i].Owner.Active = i < cards.Count && !info.IsChimera();
            if (i < cards.Count)
            {
                partTypeViews[i].Setup(cards[i].master.partClass, cards[i].master.partType);
            }
        }
    }
}
