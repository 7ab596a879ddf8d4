/*
 * Schedules a phone's reminders when the game is paused and removes them when it returns. Paused
 * offers each enabled row to notiTriggers, whose kinds decide which one takes it.
 * InitLocalNotification, called from Start, creates the platform that keeps them.
 */
using System;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>Phones remind the player of the game while it is in the background.</summary>
public partial class Main
{
    private static readonly LocalNotificationTrigger[] notiTriggers =
    [
        new ExactTime_NotiTrigger(),
        new FromTime_NotiTrigger(),
        new ForagingBoxFull_NotiTrigger(),
        new RecurringTime_NotiTrigger(),
        new UnlockCraftingRecipe_NotiTrigger(),
    ];

    protected override void Paused(bool paused)
    {
        if (!Screen.IsPhone)
        {
            return;
        }
        // Runs on pausing too, so that reminders of an earlier pause aren't doubled.
        LocalPushNotification.ClearAllNotifications();
        // The player may leave before the game data is there.
        if (!paused || Locators.DataSystem is not { } records)
        {
            return;
        }
        foreach (var row in records.Get<LocalNotificationInfos>().Where(row => row.enable))
        {
            // Caught row by row, so that one bad row doesn't cost the others their reminders.
            try
            {
                // Exists serves as a loop that stops at the first trigger to take the row.
                Array.Exists(notiTriggers, trigger => trigger.TryTrigger(row));
            }
            catch (Exception e)
            {
                Log.Exception(e);
            }
        }
    }

    private static void InitLocalNotification()
    {
        LocalPushNotification.Init();
        LocalPushNotification.ClearAllNotifications();
    }
}
