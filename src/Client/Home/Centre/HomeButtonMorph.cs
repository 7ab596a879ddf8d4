/*
 * Shows the button to metamorphosis only where the configuration allows it, checked once on
 * creation, refreshes its red dot at every enabling, and opens the intro on a click.
 */
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>The short way from home to metamorphosis.</summary>
public class HomeButtonMorph : Component
{
    public Button btn;
    public Graphic imgNoti;

    protected override void Created()
    {
        btn.Click.Add(OnClicked);
        Owner.Active = HttpConstants.Current.metamorph.enableHomeButton;
    }

    protected override void Enabled() => imgNoti.SafeActive(GameServerAPI.MobusData?.ShouldShowRedDot() == true);

    public void OnClicked() => UIManager.Open(UINames.Metamorph.Intro);
}
