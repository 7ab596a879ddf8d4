/*
 * Makes one toggle for each event and reports the chosen one to the content that owns the list.
 * Show is generic, since login events come as objects and check-ins as plain ids, and the type of
 * the data decides which badge is told its event.
 */
using System;
using System.Collections.Generic;
using Engine;
using Mobu;

namespace Home.Rewards;

/// <summary>The name of an event among others that run at the same time.</summary>
public class RewardTitleItem : Component
{
    [InTemplate] private Toggle _toggle;
    [InTemplate] private Label _txtTitle;

    private Action _onSelected;

    /// <summary>Offers the events, and chooses the first. One alone needs no names.</summary>
    public static void Show<T>(RewardTitleItem template, List<RewardTitleItem> views, IReadOnlyList<T> events, Func<T, string> titleOf, Action<T> select)
    {
        // Views are reused for other events, so the action and the badge's id must be set each
        // time.
        Utils.ShowCachedViews(template, events, views, (view, data) =>
        {
            view._onSelected = () => select(data);
            view._txtTitle.SafeText(titleOf(data));
            if (view.GetBelow<DailyLoginEventBadge>(inactive: true) is { } loginBadge && data is DailyLoginInfoItem login)
            {
                loginBadge.EventId = login.eventID;
                loginBadge.CheckNotify();
            }
            if (view.GetBelow<MobuCheckinEventBadge>(inactive: true) is { } checkinBadge && data is int eventId)
            {
                checkinBadge.EventId = eventId;
                checkinBadge.CheckNotify();
            }
        });
        template.Transform.Parent.SafeActive(events.Count > 1);
        if (events.Count > 0)
        {
            // The toggle is set quietly and select called directly, so the content is filled even
            // if this toggle was already on.
            views[0]._toggle.SetQuietly(true);
            select(events[0]);
        }
    }

    protected override void Created()
    {
        _toggle.Group = GetAbove<ToggleGroup>();
        _toggle.Changed.Add(this, isOn =>
        {
            // The toggle that goes off reports a change too, and must not select its event.
            if (isOn)
            {
                _onSelected?.Invoke();
            }
        });
    }
}
