using System;
using Engine;
using Mobu.Toast.Core;
using Mobu.Toast.Tovren;

namespace Mobu;

/// <summary>Short notices about what just happened. Before the first screen there is nobody to show them.</summary>
internal static class PlayerNotices
{
    private const float Duration = 4;

    /// <summary>Seconds until the same may be said again. Other players cause some of these, as often as they like.</summary>
    private const double Pause = 1;

    private static (string Text, double At) s_last;

    /// <summary>Says nothing without a text.</summary>
    public static void Tell(string text)
    {
        if (!string.IsNullOrEmpty(text) && (text != s_last.Text || Math.Abs(Time.RealNow - s_last.At) >= Pause))
        {
            s_last = (text, Time.RealNow);
            Tell(new NotificationToast(text, Duration));
        }
    }

    public static void Tell(IToastData toast)
    {
        if (!ToastManager.Instance.IsMissing())
        {
            ToastManager.Queue(toast);
        }
    }
}
