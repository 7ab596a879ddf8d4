/*
 * Lists the cards of two tables in one scroll view, narrowed by the typed keyword and by the rules
 * that the filter popup edits. The first opening builds the filter, and later ones reuse it. Each
 * opening gathers the card ids of the player's creatures, then runs the search, which applies the
 * rules and redraws. The popup works on the same filter object, so its closing needs only a
 * redraw. With a callback in ViewData the view serves as a picker.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using Mobu.UITransition;
using UIManagement;

namespace Mobu;

/// <summary>All cards of the game. Those that no creature of the player carries are asleep.</summary>
public class CardCollectionView : BaseUIView
{
    public ScrollView scrollView;
    public InputField inputSearch;
    public SceneObject filterBadge;
    public SceneObject empty;

    /// <summary>
    /// Ids taken from the creatures' parts; OnItemDisplay greys a card whose id isn't here.
    /// </summary>
    private readonly HashSet<string> ownCardIds = [];
    private DataFilter<CardInfo> cardFilter;
    private ViewData viewData;

    public override Opening Opening => Opening.Screen;

    public void OnSubmitSearch()
    {
        cardFilter.GetRuleAndModify<CardFilterByKeyword>().keyword = inputSearch.Text.Trim();
        cardFilter.Apply();
        ReloadCardScrollView();
    }

    public void OnClickCardFilter() =>
        UIManager.Open(UINames.Home.CardFilter, new CardFilterView.ViewData { filter = cardFilter }, _ => ReloadCardScrollView());

    protected override void Created()
    {
        scrollView.FuncItemType = _ => "card";
        scrollView.ActionItemCreate = OnItemCreated;
        scrollView.ActionItemDisplay = OnItemDisplay;
        scrollView.ActionItemSelection = OnItemSelected;
    }

    protected override void OnBeforeShow(object initData)
    {
        HomeCentreView.collectionView = UINames.Home.CardCollection;
        viewData = initData as ViewData ?? new();
        cardFilter ??= AllCards();
        ownCardIds.UnionWith(GameServerAPI.MobusData.Items.SelectMany(mobu => mobu.parts).Select(part => part.abilityStageId));
        OnSubmitSearch();
        Owner.GetBelow<UITransitionController>().TriggerTransition(viewData.transitionInName);
    }

    private static DataFilter<CardInfo> AllCards()
    {
        var filter = new DataFilter<CardInfo>();
        filter.EnsureRule<CardFilterByCollectionDisplay>();
        // Starts from the choice kept in the client data, so the list is already narrowed before
        // the popup is first opened.
        filter.EnsureRule<CardFilterByParams>().param = ClientData.CommonData?.cardFilterParam;
        filter.SetItems([.. Locators.DataSystem.Get<CardInfos>(), .. Locators.DataSystem.Get<ToolCardInfos>()]);
        return filter;
    }

    /// <summary>From a copy, since the popup of the filter changes the list while the cells still stand.</summary>
    private void ReloadCardScrollView()
    {
        scrollView.Show(cardFilter.FilteredItems.ToList(), cardFilter.Question);
        // Without a param the comparison is null > 0, which is false, so the badge stays hidden.
        filterBadge.SafeActive(cardFilter.EnsureRule<CardFilterByParams>().param?.GetTotalFiltersApply() > 0);
        empty.SafeActive(cardFilter.Count == 0);
    }

    /// <summary>
    /// The cast works because ReloadCardScrollView hands over the result of ToList; another kind of
    /// collection there would make it throw.
    /// </summary>
    private CardInfo CardOf(ScrollViewItem item) => ((List<CardInfo>)scrollView.DataSource)[item.Index];

    private static void OnItemCreated(ScrollViewItem item)
    {
        // These settings don't depend on the card, so they are set once for the cell and not at
        // each display.
        var tooltip = item.Owner.GetOrAdd<TooltipSource>();
        (tooltip.type, tooltip.side) = (TooltipType.CardView, TooltipSide.Auto);
        (tooltip.width, tooltip.cardScale) = (GameDefines.CardTooltipWidth, GameDefines.TooltipCardScaleInCollection);
    }

    private void OnItemDisplay(ScrollViewItem item)
    {
        var card = CardOf(item);
        item.Get<CardView>().SetCardInfo(card, new() { grayscaleCard = !ownCardIds.Contains(card.Id) });
    }

    private void OnItemSelected(ScrollViewItem item)
    {
        if (viewData.onSelected != null)
        {
            viewData.onSelected(CardOf(item));
            Hide();
        }
    }

    public class ViewData
    {
        /// <summary>Without it the cards are only looked at.</summary>
        public Action<CardInfo> onSelected;
        public string transitionInName = "transition_in";
    }
}
