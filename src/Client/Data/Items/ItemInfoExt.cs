/*
 * Works out from the clock whether an item has expired, soon will or can be used yet, and writes
 * the text for it. The checks compare the item's dates with Time.UtcNow at each call, so answers
 * change as time passes.
 */
using System;
using System.Globalization;
using Engine;

namespace Mobu;

public static partial class ItemInfoExt
{
    public static bool CanExpire(this ItemInfo item) => item.expiresAt != DateTime.MinValue;

    /// <summary>
    /// An item without an expiry has a hugely negative time left, so it fails the first test.
    /// Exactly one day left is not yet soon.
    /// </summary>
    public static bool WillExpireSoon(this ItemInfo item) =>
        TimeLeft(item) is { TotalSeconds: > 0 } left && left < TimeSpan.FromDays(1);

    public static bool IsExpired(this ItemInfo item) => item.CanExpire() && TimeLeft(item) < TimeSpan.Zero;

    public static bool IsUsable(this ItemInfo item) => Time.UtcNow >= item.usableAt;

    public static string UsableString(this ItemInfo item) =>
        I2L.available_after.Replace("{time}", Date(item.usableAt));

    /// <summary>
    /// Ask CanExpire first: an item without an expiry falls through to the last case and shows the
    /// year 1.
    /// </summary>
    public static string ExpiredString(this ItemInfo item) =>
        item.IsExpired() ? I2L.SafeGet("tooltip_expired_at").Replace("{time}", Date(item.expiresAt))
        : item.WillExpireSoon()
            ? I2L.tooltip_expires_after.Replace("{time}", Clock(TimeLeft(item)))
            : I2L.tooltip_expires_at.Replace("{time}", Date(item.expiresAt));

    private static TimeSpan TimeLeft(ItemInfo item) => item.expiresAt - Time.UtcNow;

    /// <summary>As the player's language writes it.</summary>
    private static string Date(DateTime time) => time.ToString(I2L.event_date + " HH:mm", CultureInfo.CurrentCulture);

    /// <summary>
    /// Uses the total hours because Hours starts again at 24; 90 seconds reads 00:01:30.
    /// </summary>
    private static string Clock(TimeSpan time) => $"{(int)time.TotalHours:00}:{time.Minutes:00}:{time.Seconds:00}";
}
