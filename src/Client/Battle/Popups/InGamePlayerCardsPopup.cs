/*
 * Shows the cards of one pile of either player. OnBeforeShow takes a ViewData, finds the owner and
 * his cards, sets icon and title, turns on the mark for an empty pile and fills the grid. Without
 * a ViewData the title is blank and the grid gets no cards. The sandbox part of the class decides
 * whether the cards can be clicked, and shows the popup anew after sorting.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tovren.State;
using UIManagement;

namespace Mobu;

/// <summary>The cards of one pile, the last one first.</summary>
public partial class InGamePlayerCardsPopup : BaseUIView
{
    private static readonly Dictionary<PileType, string> Icons = new()
    {
        [PileType.Draw] = "pile-draw",
        [PileType.Discard] = "pile-discard",
        [PileType.Banish] = "pile-banish",
        [PileType.Hand] = "collection",
    };

    public Icon pileIcon;
    public Label title;
    public SceneObject empty;
    public CardGrid cards;

    private ViewData viewData;

    public sealed class ViewData
    {
        public BattleState battleState;

        /// <summary>The viewing player's own pile.</summary>
        public bool isYour;
        public PileType pileType;
        public Action onHide;
    }

    /// <summary>Null while nothing is shown.</summary>
    public PileType? Shown => viewData?.pileType;

    public void OnBackClick()
    {
        // The callback comes before Hide, so it runs while this popup is still up.
        viewData?.onHide?.Invoke();
        Hide();
    }

    protected override void OnBeforeShow(object initData)
    {
        viewData = initData as ViewData;
        var infos = viewData == null ? [] : CardsOf(viewData);
        if (viewData != null && Icons.TryGetValue(viewData.pileType, out var icon))
        {
            pileIcon.Name = icon;
        }
        title.SafeText(viewData == null ? "" : TitleOf(viewData));
        empty.SafeActive(infos.Count == 0);
        SetUpSandbox();
        // Outside a sandbox, and for the opponent's pile, no click handler is passed.
        cards.Show(infos, clickable ? OnClickCard : null);
    }

    /// <summary>
    /// The battle has two players, so 1 - myIndex is the other one: 0 gives 1, and 1 gives 0.
    /// </summary>
    private static PlayerState OwnerOf(ViewData data) => data.battleState.Players[data.isYour ? data.battleState.myIndex : 1 - data.battleState.myIndex];

    /// <summary>For somebody who only watches, no pile is his own.</summary>
    private static string TitleOf(ViewData data) =>
        (!Scenes.Find<BattleController>().rules.Plays ? I2L.pile_of_player.Replace("{name}", TextTags.Escape(OwnerOf(data).Info.Name)) : data.isYour ? I2L.your_pile : I2L.opponent_pile)
            .Replace("{type}", I2L.SafeGet($"piletype_{data.pileType}".ToLowerInvariant())).Capitalize();

    private static List<BattleCardInfo> CardsOf(ViewData data)
    {
        var player = OwnerOf(data);
        // A type without a case here, such as Removal, gives no cards, and the popup shows its
        // mark for an empty pile.
        var pile = data.pileType switch
        {
            PileType.Draw => player.GetDrawPile(),
            PileType.Discard => player.GetDiscardPile(),
            PileType.Banish => player.GetBanishPile(),
            PileType.Hand => player.GetCardsInHand(),
            _ => [],
        };
        var known = Scenes.Find<BattleController>().cards;
        // A pile of 3, 7, 9 is shown as 9, 7, 3. The static call matters if the pile is a List,
        // whose own Reverse turns the list itself round and would change the battle's state.
        // OfType also drops nulls.
        return [.. Enumerable.Reverse(pile).Select(known.GetOrCreate).OfType<BattleCardInfo>()];
    }
}
