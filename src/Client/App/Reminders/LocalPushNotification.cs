using System;
using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>The reminders of the player's system.</summary>
public interface ILocalPushNotificationPlatform
{
    void Init();

    void ClearAllNotifications();

    void ScheduleNotification(string title, string message, DateTime scheduleTime);
}

/// <summary>Stands in where the system shows no reminders: it only keeps what is scheduled.</summary>
public sealed class LocalPushNotificationList : ILocalPushNotificationPlatform
{
    private readonly List<(string title, string message, DateTime time)> _scheduled = [];

    public IReadOnlyList<(string title, string message, DateTime time)> Scheduled => _scheduled;

    public void Init()
    {
    }

    public void ClearAllNotifications() => _scheduled.Clear();

    public void ScheduleNotification(string title, string message, DateTime scheduleTime) => _scheduled.Add((title, message, scheduleTime));
}

/// <summary>Schedules reminders for the time in which the game does not run.</summary>
public static class LocalPushNotification
{
    public static ILocalPushNotificationPlatform platform { get; private set; }

    public static void Init()
    {
        platform = new LocalPushNotificationList();
        platform.Init();
    }

    public static void ClearAllNotifications() => platform?.ClearAllNotifications();

    /// <param name="scheduleTime">In local time. What is not in the future is refused.</param>
    public static bool Schedule(string title, string message, DateTime scheduleTime)
    {
        if (scheduleTime <= Time.UtcNow.ToLocalTime())
        {
            return false;
        }
        platform?.ScheduleNotification(title, message, scheduleTime);
        return true;
    }
}
