/*
 * Turns a row of reminder settings into a scheduled notification. TryTrigger asks CanTrigger
 * whether the row is of the trigger's kind and, if so, hands it to Trigger, where each subclass
 * works out a due time in local time and passes it to Schedule. Schedule looks up the text and
 * gives both to LocalPushNotification, which refuses a time that is not in the future. The
 * triggers hold nothing but their kind, so the same instances serve row after row.
 */
using System;
using Engine;

namespace Mobu;

/// <summary>Works out when a reminder of one kind is due.</summary>
public abstract class LocalNotificationTrigger(NotificationTrigger kind)
{
    protected static DateTime Now => Time.UtcNow.ToLocalTime();

    public virtual bool CanTrigger(LocalNotificationInfo config) => config.triggerType == kind;

    public abstract void Trigger(LocalNotificationInfo config);

    /// <summary>
    /// True means that the row was of this kind, not that a reminder was scheduled: Trigger may
    /// still drop it for a missing text or a past time.
    /// </summary>
    public bool TryTrigger(LocalNotificationInfo config)
    {
        if (!CanTrigger(config))
        {
            return false;
        }
        Trigger(config);
        return true;
    }

    /// <summary>A reminder without a text is none.</summary>
    protected static void Schedule(string messageKey, DateTime time)
    {
        var message = I2L.SafeGet(messageKey);
        if (!string.IsNullOrEmpty(message) && LocalPushNotification.Schedule(ProductNames.Game, message, time))
        {
            EngineLog.Info($"[Local Notification] Schedule noti: {time} - {message}");
        }
    }

    protected static DateTime ToLocal(DateTime time, DateTimeKind kind)
    {
        // SpecifyKind only relabels the value and leaves the clock as it is. The shift to local
        // time comes after it, and for UTC alone.
        var given = DateTime.SpecifyKind(time, kind);
        return kind == DateTimeKind.Utc ? given.ToLocalTime() : given;
    }
}

public sealed class ExactTime_NotiTrigger() : LocalNotificationTrigger(NotificationTrigger.Exact)
{
    public override void Trigger(LocalNotificationInfo config) => Schedule(config.messageKey, ToLocal(config.dateTime, config.timeKind));
}

/// <summary>A while after the player has left.</summary>
public sealed class FromTime_NotiTrigger() : LocalNotificationTrigger(NotificationTrigger.From)
{
    public override void Trigger(LocalNotificationInfo config) => Schedule(config.messageKey, Now + config.ConvertedTimeSpan);
}

/// <summary>Again and again since a first time.</summary>
public sealed class RecurringTime_NotiTrigger() : LocalNotificationTrigger(NotificationTrigger.RecurringTime)
{
    public override void Trigger(LocalNotificationInfo config)
    {
        var period = config.ConvertedTimeSpan.TotalSeconds;
        // Subtracting dates ignores their kind, so "now" has to be taken in the same zone as the
        // configured time.
        var elapsed = ((config.timeKind == DateTimeKind.Utc ? Time.UtcNow : Now) - config.dateTime).TotalSeconds;
        // Rounds up to whole periods: with a period of 86400 s and 100000 s elapsed, the ceiling
        // of 1.157 is 2, so the reminder falls 172800 s after the first time. A first time still
        // ahead, or a period of zero, adds nothing.
        var wait = elapsed > 0 && period > 0 ? period * Math.Ceiling(elapsed / period) : 0;
        Schedule(config.messageKey, ToLocal(config.dateTime.AddSeconds(wait), config.timeKind));
    }
}

/// <summary>When the creatures that forage can carry no more.</summary>
public sealed class ForagingBoxFull_NotiTrigger() : LocalNotificationTrigger(NotificationTrigger.ForagingBoxFull)
{
    private const long SecondsToFill = 43200;

    public override void Trigger(LocalNotificationInfo config)
    {
        // After 40000 s of foraging 3200 s are left. From 43200 s on the box is full and nothing
        // is scheduled.
        var left = SecondsToFill - AfkRewardsService.GetElapsedSeconds();
        if (left >= 1)
        {
            Schedule(config.messageKey, Now.AddSeconds(left));
        }
    }
}

/// <summary>One for each recipe that opens later. Its id stands behind the key of the text.</summary>
public sealed class UnlockCraftingRecipe_NotiTrigger() : LocalNotificationTrigger(NotificationTrigger.UnlockCraftRecipe)
{
    public override void Trigger(LocalNotificationInfo config)
    {
        foreach (var recipe in CraftingService.GetRecipeMaterialInfos())
        {
            // The delay counts before the check: 30 s to the unlock and a delay of 60 give a
            // reminder in 90 s, while a sum below 1 is skipped.
            var left = CraftingService.GetSecondsToUnlockRecipe(recipe) + config.delay;
            if (left >= 1)
            {
                // A recipe with id 7 looks for the text "key_7". Schedule drops the recipe if that
                // text is empty.
                Schedule($"{config.messageKey}_{recipe.id}", Now.AddSeconds(left));
            }
        }
    }
}
