using Home.Rewards;
using UIManagement;

namespace Mobu;

/// <summary>Opens by itself on the day's first visit, while a login event has something to give.</summary>
public class DailyRewardView : BaseUIView
{
    [Engine.InTemplate] private Content_LoginReward _content;

    protected override void OnBeforeShow(object initData)
    {
        if (DailyEventService.GetConfigDailyDataByEventId(DailyEventService.GetDailyEventAvailable()?.eventId) is { } running)
        {
            _content.Init([running]);
        }
        else
        {
            Hide();
        }
    }
}
