/*
 * Checks which reminders are scheduled and for when, with a clock set to a known moment so that
 * times can be compared exactly. The clock is static: the constructor sets it before calling Init,
 * and Dispose puts the system's clock back.
 */
using System;
using System.Linq;
using Engine;
using Xunit;

namespace Mobu.Tests;

public sealed class ReminderTests : IDisposable
{
    private static readonly DateTime Now = new(2026, 3, 10, 12, 0, 0, DateTimeKind.Utc);

    public ReminderTests()
    {
        Time.Provider = new SteppedClock(Now);
        LocalPushNotification.Init();
    }

    public void Dispose() => Time.Provider = TimeProvider.System;

    // Hours from now; none when nothing is scheduled. The text is one that is always there.
    [Theory]
    [InlineData(NotificationTrigger.Exact, 1, "0", 1)]
    [InlineData(NotificationTrigger.Exact, -1, "0", null)]
    [InlineData(NotificationTrigger.From, 0, "2.00:00:00", 48)]
    [InlineData(NotificationTrigger.RecurringTime, -84, "1.00:00:00", 12)]
    [InlineData(NotificationTrigger.RecurringTime, -48, "1.00:00:00", null)]
    [InlineData(NotificationTrigger.RecurringTime, 5, "1.00:00:00", 5)]
    public void AReminderIsDueAtItsTime(NotificationTrigger kind, int start, string span, int? expected)
    {
        // A daily reminder that began 84 hours ago is next due in 12 hours (-84 + 4 × 24). One
        // that began 48 hours ago falls on this very moment and schedules nothing.
        var row = new LocalNotificationInfo { messageKey = "notice", triggerType = kind, dateTime = Now.AddHours(start), timeSpan = span };
        LocalNotificationTrigger[] triggers = [new ExactTime_NotiTrigger(), new FromTime_NotiTrigger(), new RecurringTime_NotiTrigger()];
        // Exactly one trigger must take the row, even when it then schedules nothing, as with an
        // exact time in the past.
        Assert.Single(triggers, trigger => trigger.TryTrigger(row));
        var scheduled = ((LocalPushNotificationList)LocalPushNotification.platform).Scheduled;
        Assert.Equal(
            expected == null ? [] : [("Mobu", I2L.notice, Now.AddHours(expected.Value).ToLocalTime())],
            scheduled.Select(one => (one.title, one.message, one.time)));
    }

    [Fact]
    public void NothingIsScheduledWithoutAText()
    {
        new FromTime_NotiTrigger().Trigger(new LocalNotificationInfo { messageKey = "no such text", timeSpan = "1:00:00" });
        Assert.Empty(((LocalPushNotificationList)LocalPushNotification.platform).Scheduled);
    }
}
