/*
 * Lets the player choose cards within given limits and hands their ids to the caller. OnBeforeShow
 * takes the ViewData and fills the grid. Clicks and number keys both end in OnClickCard, which
 * changes selectedCards if the checker agrees; UpdateChoice then brings cards, button and texts in
 * line. The popup ends through OnSubmit or OnBackClick, each with its own callback.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>The player picks some of the cards that are shown.</summary>
public class InGameSelectCardsPopup : BaseUIView
{
    private const float ChosenRise = 18;
    private const float RiseTime = .12f;

    public Label title;
    public Label description;
    public Button submitButton;
    public Button cancelButton;
    public CardGrid cards;

    /// <summary>
    /// Oldest choice first; OnClickCard relies on this when it makes room.
    /// </summary>
    private readonly List<CommonCard> selectedCards = [];
    /// <summary>
    /// Never null, not even before the first opening, so the other methods read it without a test.
    /// </summary>
    private ViewData viewData = new();

    public enum PopupType
    {
        None,

        /// <summary>What to keep for the next turn.</summary>
        Keep,
    }

    public sealed class ViewData
    {
        public PopupType type;

        // {available}, {total}, {selected}, {min} and {max} stand for numbers.
        public string title;
        public string description;
        public List<BattleCardInfo> cardInfos = [];
        public int minNumber;
        public int maxNumber;
        public bool needSubmit;
        public bool cancelable;
        public Action onCancel;
        public Action<List<uint>> onSubmit;

        /// <summary>Whether a selection is allowed.</summary>
        public Predicate<List<BattleCardInfo>> checker = _ => true;
    }

    public bool IsForKeeping => viewData.type == PopupType.Keep;

    /// <summary>
    /// Both limits are included, so with a minNumber of 0 an empty choice can be submitted.
    /// </summary>
    private bool submittable => selectedCards.Count >= viewData.minNumber && selectedCards.Count <= viewData.maxNumber;

    /// <summary>Beyond the most, the oldest choice makes room.</summary>
    public void OnClickCard(CommonCard card)
    {
        // The new choice is built aside, so that the checker can refuse it and leave the old one
        // untouched. With a maxNumber of 2 and A, B chosen, a click on C gives B, C, and a click
        // on A gives B.
        List<CommonCard> next = selectedCards.Contains(card) ? [.. selectedCards.Where(known => known != card)]
            : [.. selectedCards.Skip(selectedCards.Count >= viewData.maxNumber ? 1 : 0), card];
        if (viewData.checker([.. next.Select(chosen => chosen.battleCardInfo)]))
        {
            selectedCards.Clear();
            selectedCards.AddRange(next);
        }
        UpdateChoice();
    }

    public void OnSubmit()
    {
        // The Enter keys come here without passing the button, so the limits are tested again.
        if (!submittable)
        {
            return;
        }
        // The ids are copied out before the popup hides, and the callback runs last, so whatever
        // it opens comes after this closing.
        var chosen = selectedCards.Select(card => uint.Parse(card.uniqueId, CultureInfo.InvariantCulture)).ToList();
        Hide();
        viewData.onSubmit?.Invoke(chosen);
    }

    public void OnBackClick()
    {
        viewData.onCancel?.Invoke();
        Hide();
    }

    protected override void Created()
    {
        base.Created();
        BattleEvents.On<ShowingGameOver>(this, _ =>
        {
            if (IsOpen)
            {
                // The end of the game counts as a cancel. OnBackClick doesn't look at cancelable,
                // which only locks the button, so this also closes a popup that the player can't
                // cancel.
                OnBackClick();
            }
        });
    }

    protected override void OnBeforeShow(object initData)
    {
        viewData = initData as ViewData ?? new();
        selectedCards.Clear();
        submitButton.SafeActive(viewData.needSubmit);
        cancelButton.SafeInteractable(viewData.cancelable);
        cards.Show(viewData.cardInfos, OnClickCard);
        if (UserSettings.QuickSelectKeys)
        {
            // ClickNumber finds cards by these labels, so without them the number keys would pick
            // nothing.
            var number = 0;
            foreach (var card in cards.Shown)
            {
                card.SetIndexNumber($"{++number}");
            }
        }
        UpdateChoice();
    }

    protected override void Update()
    {
        // A message before it has the keys.
        if (UIManager.GetTopView(LayerType.Sytem) != null)
        {
            return;
        }
        if (UserSettings.QuickSelectKeys)
        {
            CardQuickSelectKeys.CheckNumberKeys(ClickNumber);
        }
        if (Selection.Leaves(Key.Return) || Selection.Leaves(Key.KeypadEnter))
        {
            OnSubmit();
        }
    }

    private bool ClickNumber(int digit)
    {
        // The key 0 stands for the tenth card. The label is compared, not the place in the list,
        // and the result tells whether a card had that number.
        var card = cards.Shown.FirstOrDefault(card => card.indexNumber == $"{(digit == 0 ? 10 : digit)}");
        if (card != null)
        {
            OnClickCard(card);
        }
        return card != null;
    }

    private void UpdateChoice()
    {
        foreach (var card in cards.Shown)
        {
            var isChosen = selectedCards.Contains(card);
            card.SetSelected(isChosen);
            // Quick clicks would otherwise leave two movements at work on the same card.
            Tweens.Kill(card.rootTransform);
            card.rootTransform.TweenAnchoredY(isChosen ? ChosenRise : 0, RiseTime);
        }
        submitButton.SafeInteractable(submittable);
        title.SafeText(Fill(viewData.title));
        description.SafeText(Fill(viewData.description));
    }

    /// <summary>
    /// The places still free are maxNumber less the chosen cards: 3 with one chosen gives 2. A null
    /// text becomes an empty one.
    /// </summary>
    private string Fill(string text) => (text ?? "")
        .Replace("{available}", $"{viewData.maxNumber - selectedCards.Count}")
        .Replace("{total}", $"{viewData.maxNumber}")
        .Replace("{selected}", $"{selectedCards.Count}")
        .Replace("{min}", $"{viewData.minNumber}")
        .Replace("{max}", $"{viewData.maxNumber}");
}
