using System;
using System.Globalization;

namespace Mobu;

/// <summary>Says until when a creature that was given away lately can't do everything.</summary>
public static class LockNotices
{
    public static string LockNotice(this BaseMobuData mobu)
    {
        var until = mobu.UnlockTime;
        if (mobu.playableAt > 0)
        {
            return I2L.content_notice_lock_mobu_playable_at.Replace("{time}", string.Format(CultureInfo.CurrentCulture, "{0:G}", until.ToLocalTime()));
        }
        return I2L.content_notice_lock_mobu.Replace("{time}", DayOf(until));
    }

    /// <summary>With the month in the player's language, and in its order.</summary>
    public static string DayOf(DateTime time)
    {
        var month = time.ToString("MMMM", CultureInfo.InvariantCulture);
        return I2L.day_in_words
            .Replace("{month}", I2L.SafeGet(month, month))
            .Replace("{day}", time.Day.ToString(CultureInfo.InvariantCulture))
            .Replace("{year}", time.Year.ToString(CultureInfo.InvariantCulture));
    }
}
