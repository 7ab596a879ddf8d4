/*
 * Brings a relay message from its text to its effect. ProcessJson reads it, lets Handle choose a
 * method by type, plays the sound of that type and passes the message on to Dispatch. Effects that
 * need the home screen go through AtHome, which queues them as home jobs of System priority. News
 * of another device leads to Stop instead, which cuts the battle connection, freezes time,
 * disposes of the relay and leaves a notice that can only quit.
 */
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using Newtonsoft.Json.Linq;
using UIManagement;

namespace Mobu;

/// <summary>What each message does. What opens something waits until the player is at home.</summary>
public sealed partial class PushRelayService
{
    private const float ToastSeconds = 5;
    /// <summary>
    /// Showing and hiding must use the same tag, or the loading screen of Reload would stay.
    /// </summary>
    private const string LoadingTag = "data";

    /// <summary>The sound of each type.</summary>
    private static readonly Dictionary<string, string> dictSfx = new()
    {
        [PushRelayMessageTypes.friend_requested] = SoundNames.positive_click,
        [PushRelayMessageTypes.friend_accepted] = SoundNames.positive_click,
        [PushRelayMessageTypes.challenged] = SoundNames.positive_click,
        [PushRelayMessageTypes.mobu_transferred] = SoundNames.positive_click,
        [PushRelayMessageTypes.push_data] = SoundNames.positive_click,
        [PushRelayMessageTypes.pull_data] = SoundNames.positive_click,
        [PushRelayMessageTypes.presence] = SoundNames.positive_click,
    };

    /// <summary>
    /// Remembered across calls, so that TellOfOtherDevice can see whether its notice is still open.
    /// </summary>
    private static BaseUIView otherDeviceNotice;

    public static void ProcessJson(string text)
    {
        // Text that can't be read as a message is dropped here, without a sound.
        if (Read<PushRelayMessage>(text) is not { } message)
        {
            return;
        }
        CallQueue.Guard(() => Handle(message));
        PlaySfx(message.type);
        Dispatch(message);
    }

    public static void PlaySfx(string type)
    {
        // Types without an entry, such as mission_update and unfriended, stay silent. The null
        // check comes first because a dictionary throws on a null key.
        if (type != null && dictSfx.TryGetValue(type, out var sound))
        {
            AudioManager.instance.PlaySfxSound(sound);
        }
    }

    private static void Handle(PushRelayMessage message)
    {
        switch (message.type)
        {
            case PushRelayMessageTypes.presence:
                OnGotPresence(message);
                break;
            case PushRelayMessageTypes.push_data:
                PushData(message);
                break;
            case PushRelayMessageTypes.pull_data:
                PullData(message);
                break;
            case PushRelayMessageTypes.mission_update:
                MissionUpdated(message);
                break;
            case PushRelayMessageTypes.mobu_transferred:
                MobuTransferred(message);
                break;
            case PushRelayMessageTypes.challenged:
                AtHome(Challenged);
                break;
            case PushRelayMessageTypes.friend_requested:
                AtHome(FriendRequested);
                break;
            case PushRelayMessageTypes.friend_accepted:
                AtHome(FriendAccepted);
                break;
            case PushRelayMessageTypes.unfriended:
                AtHome(Unfriended);
                break;
        }
    }

    private static void AtHome(Action action) => HomeJobSystem.AddJob(action, HomeJobPriority.System);

    private static void OnGotPresence(PushRelayMessage message)
    {
        // The presence of this very device comes back with its own device_id and must not stop it.
        if (message.payload != null && (string)message.payload["device_id"] != deviceId)
        {
            ForceSingleDevice();
        }
    }

    /// <summary>The player goes on elsewhere: this device can only be closed.</summary>
    public static void ForceSingleDevice()
    {
        MatchMaker.Pause(instance);
        // Stop runs now and once more at home. If the notice is gone by then, the second run opens
        // it again; if it is still active, nothing new opens.
        AtHome(Stop);
        Stop();
    }

    private static void Stop()
    {
        BattleConnector.instance.Disconnect();
        CallQueue.Guard(TellOfOtherDevice);
    }

    /// <summary>Every line to the server may bring the news, and each more than once: the notice opens only once.</summary>
    public static void TellOfOtherDevice()
    {
        Time.Scale = 0;
        // Whenever its line came back, it would stop the device on which the player goes on.
        instance.pushRelay?.Dispose();
        // A notice that is missing, destroyed or inactive doesn't count as open, so a new one is
        // made.
        if (otherDeviceNotice.OrNull() is not { Active: true })
        {
            otherDeviceNotice = AskToQuit($"{I2L.duplicate_login}\n{I2L.exit}");
        }
    }

    /// <summary>
    /// It can't be closed, so quitting is the one answer it offers.
    /// </summary>
    private static BaseUIView AskToQuit(string message) => UIManager.ShowMessagePopup(I2L.notice, message, closable: false, Main.Quit);

    private static void PullData(PushRelayMessage message)
    {
        if (ReadPayload<PushRelayMessage.PullData>(message.payload) is not { } wanted)
        {
            return;
        }
        // A message that names no types doesn't say what changed, so the player is asked to
        // restart instead of a reload.
        if (wanted.types.IsNullOrEmpty())
        {
            AtHome(() => AskToQuit($"{I2L.noti_asset_changed}\n{I2L.restart_to_apply_changes}"));
            return;
        }
        // Picks the reload actions of the user models whose names are in the message. Names
        // without a model are passed over, and "userItems" is looked for when no model matched.
        var reloads = FluxActions.userModels().Where(model => wanted.types.Contains(model.name)).Select(model => model.action).ToArray();
        if (reloads.Length > 0)
        {
            AtHome(() => Reload(reloads));
        }
        else if (wanted.types.Contains("userItems"))
        {
            AtHome(ReloadItems);
        }
    }

    private static void Reload(FluxAction[] reloads)
    {
        UIManager.ShowLoading(LoadingTag);
        GameServerAPI.DispatchList(
            _ =>
            {
                UIManager.HideLoading(LoadingTag);
                // The mail notice waits for the replies, so the mails have been asked for and
                // answered before the player hears of them.
                if (reloads.Any(action => action.Type == FluxActions.Type.GetMails))
                {
                    PlayerNotices.Tell(I2L.noti_new_mail);
                }
            },
            reloads);
    }

    /// <summary>
    /// AtHome takes a plain Action, so this returns nothing that could be awaited, and the job
    /// queue doesn't wait for the items.
    /// </summary>
    private static async void ReloadItems()
    {
        await AwaitedRequest.Until(FluxActions.GetAllUserItems());
    }

    private static void Challenged() => MatchMaker.GetMyState();

    private static void FriendRequested()
    {
        HomeCentreView.RequestReloadFriendData();
        PlayerNotices.Tell(I2L.noti_new_friend_requested);
    }

    private static void FriendAccepted()
    {
        HomeCentreView.RequestReloadFriendData();
        PlayerNotices.Tell(I2L.noti_new_friend_accepted);
    }

    /// <summary>
    /// The friend list is reloaded without telling the player, unlike a request or an acceptance.
    /// </summary>
    private static void Unfriended() => HomeCentreView.RequestReloadFriendData();

    /// <summary>Null when there is none, or it is another record.</summary>
    private static T ReadPayload<T>(JObject record)
        where T : class => record == null ? null : Read<T>(record.ToString());
}
