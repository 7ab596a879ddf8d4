using Core;
using UIManagement;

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
        SignalHub.Bind<RequestRefused>(static refused => UIManager.ShowMessagePopup(I2L.error, refused.Reason));
        SignalHub.Bind<PlayerWaits>(ShowWaiting);
        SignalHub.Bind<LoginLost>(static _ => HomeController.Logout());
        SignalHub.Bind<RewardsCame>(static rewards => RewardsView.ShowPopup(new() { items = rewards.Items }));
        SignalHub.Bind<ItemsGained>(HomeGains.Queue);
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
