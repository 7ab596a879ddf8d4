using Engine;
using Mobu.Toast.Core;
using Mobu.Toast.Tovren;

namespace Mobu;

/// <summary>Short notices about what just happened. Before the first screen there is nobody to show them.</summary>
internal static class PlayerNotices
{
    private const float Duration = 4;

    /// <summary>Says nothing without a text.</summary>
    public static void Tell(string text)
    {
        if (!string.IsNullOrEmpty(text))
        {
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
