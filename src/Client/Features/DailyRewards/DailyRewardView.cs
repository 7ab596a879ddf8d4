using Home.Rewards;
using UIManagement;

namespace Mobu;

/// <summary>Opens by itself on the day's first visit, while a login event has something to give.</summary>
public class DailyRewardView : BaseUIView
{
    [Engine.InTemplate] private Content_LoginReward _content;

    private DailyLoginInfoItem _running;

    protected override void OnBeforeShow(object initData)
    {
        _running = DailyEventService.GetConfigDailyDataByEventId(DailyEventService.GetDailyEventAvailable()?.eventId);
        _content.SafeActive(_running != null);
        if (_running != null)
        {
            _content.Init([_running]);
        }
    }

    protected override void OnShown()
    {
        if (_running == null)
        {
            Hide();
        }
    }
}
