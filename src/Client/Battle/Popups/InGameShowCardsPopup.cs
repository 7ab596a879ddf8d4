/*
 * Shows a title and some cards, and closes by itself if the ViewData sets a timeout. OnBeforeShow
 * takes the data, and OnShown starts the countdown. The close button and the countdown both end in
 * Hide, and onHide is called from OnHided, so it doesn't depend on which of them closed the popup.
 */
using System.Collections;
using System.Collections.Generic;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Cards that the player gets to see, for a while or until he closes them.</summary>
public class InGameShowCardsPopup : BaseUIView
{
    public Label title;
    public CardGrid cards;

    private ViewData viewData = new();

    public sealed class ViewData
    {
        public string title;
        public List<BattleCardInfo> cardInfos = [];
        public Action onHide;

        /// <summary>In seconds; 0 for no limit.</summary>
        public int timeout;
    }

    public void ClickClose() => Hide();

    protected override void OnBeforeShow(object initData)
    {
        viewData = initData as ViewData ?? new();
        title.SafeText(viewData.title);
        cards.Show(viewData.cardInfos);
    }

    protected override void OnShown()
    {
        if (viewData.timeout > 0)
        {
            Run(CountDown());
        }
    }

    protected override void OnHided() => viewData.onHide?.Invoke();

    private IEnumerator CountDown()
    {
        // A timeout of 3 shows 3s, 2s and 1s for a second each and then hides the popup.
        for (var left = viewData.timeout; left >= 1; left--)
        {
            title.SafeText($"{viewData.title} ({left}s)");
            yield return new WaitSeconds(1);
        }
        Hide();
    }
}
