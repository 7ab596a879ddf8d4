using Core;
using UIManagement;
using UIManagement.Helper;

namespace Mobu;

/// <summary>Shows the player what the services tell.</summary>
public static class ServiceListeners
{
    private static bool isListening;

    /// <summary>Once for the whole run.</summary>
    public static void Listen()
    {
        if (isListening)
        {
            return;
        }
        isListening = true;
        SignalHub.Bind<PlayerTold>(static told => PlayerNotices.Tell(told.Text));
        SignalHub.Bind<RequestRefused>(ShowRefusal);
        SignalHub.Bind<PlayerWaits>(ShowWaiting);
        SignalHub.Bind<LoginLost>(static _ => HomeController.Logout());
        SignalHub.Bind<RewardsCame>(static rewards => RewardsView.ShowPopup(new() { items = rewards.Items }));
        SignalHub.Bind<ItemsGained>(HomeGains.Queue);
    }

    /// <summary>While the line is down, all that is asked for fails for the same reason.</summary>
    private static void ShowRefusal(RequestRefused refused)
    {
        if ((UIManager.GetTopView(LayerType.Sytem) as SystemMessagePopup)?.messageText.Text != refused.Reason)
        {
            UIManager.ShowMessagePopup(I2L.error, refused.Reason);
        }
    }

    private static void ShowWaiting(PlayerWaits waits)
    {
        if (waits.IsOver)
        {
            UIManager.HideLoading(waits.For);
        }
        else
        {
            UIManager.ShowLoading(waits.For);
        }
    }
}
