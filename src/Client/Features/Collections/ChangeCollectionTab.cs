/*
 * Lets the player switch between the card, charm, rune and cosmetic collections. Each handler
 * passes its toggle's state to Open, which hides the view around the tabs and opens the target
 * with the switching transition in place of its default one.
 */
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Goes from one collection to the next without passing by home.</summary>
public class ChangeCollectionTab : Component
{
    private const string Transition = "transition_switch";

    /// <summary>The tab of the screen that it stands in.</summary>
    public Toggle chosen;

    public void OnClickCard(bool isOn) => Open(isOn, UINames.Home.CardCollection, new CardCollectionView.ViewData { transitionInName = Transition });

    public void OnClickCharm(bool isOn) => Open(isOn, UINames.Home.CharmCollection, new CharmCollectionView.ViewData { transitionInName = Transition });

    public void OnClickRune(bool isOn) => Open(isOn, UINames.Home.RuneCollection, new RuneCollectionView.ViewData { transitionInName = Transition });

    public void OnClickCosmetic(bool isOn) => Open(isOn, UINames.Home.CosmeticCollection, new CosmeticsCollection.ViewData { transitionInName = Transition });

    protected override void Enabled()
    {
        foreach (var tab in Owner.GetAllBelow<Toggle>(inactive: true))
        {
            // Quiet, since a notified change would run a click handler and open a view.
            tab.SetQuietly(tab == chosen);
        }
    }

    private void Open(bool isOn, string viewName, object data = null)
    {
        // The tab that goes off reports a change too, and must not open anything.
        if (isOn)
        {
            Owner.GetAbove<BaseUIView>().Hide();
            UIManager.Open(viewName, data);
        }
    }
}
