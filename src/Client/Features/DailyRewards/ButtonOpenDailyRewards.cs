/*
 * Shows its object only while daily events are available or the check-in system has event ids, and
 * opens the rewards popup on a click. The check runs at Start and again on each check-in response.
 */
using Core;
using Engine;
using Home.Rewards;

namespace Mobu;

/// <summary>Opens the rewards of the day. Without any it hides.</summary>
public class ButtonOpenDailyRewards : Component
{
    public Button button;
    public DailyRewards.ShowMode mode;

    public void CheckEvents()
    {
        var hasLogins = !DailyEventService.GetListEventDailyDataAvailable().IsNullOrEmpty();
        Owner.Active = hasLogins || !(Locator<MobuCheckinSystem>.Instance?.EventIds).IsNullOrEmpty();
    }

    public void OnClick() => DailyRewards.ShowPopup(mode);

    protected override void Created()
    {
        // A button set beforehand wins over the one on this object.
        button ??= Get<Button>();
        button.AddClickListener(OnClick);
        GameServerAPI.On<MobuCheckinResponseData>(this, (_, _) => CheckEvents());
    }

    protected override void Start() => CheckEvents();
}
