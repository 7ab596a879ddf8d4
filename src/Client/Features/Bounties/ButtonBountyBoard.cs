/*
 * Shows the button only when the settings enable it, and lights its dot while the week kept in the
 * player's markers differs from the current one. A click on a lit button stores the week, so the
 * dot stays dark until the number changes.
 */
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>The way from home to the bounty board, with a dot once a week.</summary>
public class ButtonBountyBoard : Component
{
    private const int DaysInWeek = 7;

    public SceneObject imgNoti;

    private static BountyBoard Settings => HttpConstants.Current.bountyBoard;

    private static UserFeatureMarkerData Markers => Locators.DataSystem.Get<UserFeatureMarkerData>();

    /// <summary>
    /// The cast comes before the division: 13.9 days become 13, and 13 / 7 gives week 1.
    /// </summary>
    public static int GetCurrentWeek() => (int)(Time.UtcNow - Settings.baseTime).TotalDays / DaysInWeek;

    public void OnClicked()
    {
        UIManager.Open(UINames.Home.BountyBoard);
        if (imgNoti.Active)
        {
            Markers.lastShownBountyBoardNotiWeek = GetCurrentWeek();
            Markers.MarkDirty();
            imgNoti.Active = false;
        }
    }

    protected override void Created()
    {
        Owner.Active = Settings.enable;
        ShowNews();
        SignalHub.On<DayStartSignal>(this, _ => ShowNews());
    }

    private void ShowNews() => imgNoti.Active = Settings.enableNoti && Markers.lastShownBountyBoardNotiWeek != GetCurrentWeek();
}
