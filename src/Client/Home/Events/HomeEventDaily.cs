using System.Collections.Generic;
using Core;
using Engine;

namespace Mobu;

/// <summary>The login events that run now, one card for each.</summary>
public class HomeEventDaily : Component
{
    public EventDailyItem itemTemplate;
    [NotInTemplate] public List<EventDailyItem> listItem = [];

    protected override void Created()
    {
        itemTemplate.SafeActive(false);
        SignalHub.On<LocalizationUpdateSignal>(this, OnLanguageChanged);
        GameServerAPI.On<UserDailyEventResponseData>(this, OnProgress);
    }

    /// <summary>The dots need the player's progress, also where home offers no rewards by itself.</summary>
    protected override void Start()
    {
        InitListEventDaily();
        Run(DailyEventService.GetUserDataDaily());
    }

    private void InitListEventDaily()
    {
        var running = DailyEventService.GetListEventDailyDataAvailable();
        UIHelper.ResizeListEntries(listItem, itemTemplate, Transform, running.Count);
        for (var i = 0; i < running.Count; i++)
        {
            listItem[i].data = running[i];
            listItem[i].SetRedAlert();
        }
    }

    private void OnLanguageChanged(LocalizationUpdateSignal signal) => listItem.ForEach(static item => item.RefreshLocalize());

    /// <summary>The events themselves may have been loaded anew before it.</summary>
    private void OnProgress(UserDailyEventResponseData before, UserDailyEventResponseData after) => InitListEventDaily();
}
