/*
 * Listens to the signal hub, the game server and the web socket, and turns what it hears into
 * events for AnalyticManager. Created binds everything for the one instance that stays alive; the
 * Bind methods pair signals with event names, while Track and Show give an event its shape. The
 * second name in those calls is the ref, the place or event that led there. Server replies and
 * socket requests must first pass the filters in the settings and then Cleaned. Profile changes
 * make no event but update the remembered wallet.
 */
using System;
using System.Linq;
using System.Text.RegularExpressions;
using Analytic;
using Core;
using Engine;
using Mobu.Analytic;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using static Mobu.AnalyticEnums;

namespace Mobu;

/// <summary>Turns what the game's parts tell each other into statistics.</summary>
public partial class AnalyticListener : Component
{
    /// <summary>Their replies hold the keys to an account.</summary>
    private static readonly FluxActions.Type[] logins =
    [
        FluxActions.Type.RegisterByEmail, FluxActions.Type.LoginByEmail, FluxActions.Type.LoginAnonymous, FluxActions.Type.LoginBySocial,
        FluxActions.Type.AnonymousLinkEmail, FluxActions.Type.LinkSocial, FluxActions.Type.RefreshToken, FluxActions.Type.Verify2FA,
    ];

    /// <summary>
    /// The instance that holds the subscriptions. It survives scene changes, so a scene that brings
    /// another listener must not bind a second time, or signals would be counted twice.
    /// </summary>
    private static AnalyticListener _instance;

    private AnalyticManager _analytics;

    /// <summary>
    /// Looked up at each use, so a change of the current configuration counts from the next event
    /// on.
    /// </summary>
    private static Env.Analytic Settings => HttpConstants.Current.analytic;

    protected override void Created()
    {
        if (!_instance.IsMissing())
        {
            Owner.DestroyNow();
            return;
        }
        // Claimed before anything is bound, because Destroyed compares against it to tell the real
        // listener from a surplus one.
        _instance = this;
        Owner.KeepAcrossScenes();
        // The handlers bound below use this field without a check, so it has to be set before
        // them.
        _analytics = AnalyticManager.instance;
        BindBattle();
        BindAccount();
        BindCreatures();
        BindScreens();
        ListenToServices();
        WebSocketConnector.jsonRequestEvent += OnWebsocketRequest;
    }

    protected override void Destroyed()
    {
        // A surplus listener ends here too. It never subscribed, and clearing the field for it
        // would cut off the one that works.
        if (_instance != this)
        {
            return;
        }
        _instance = null;
        IgnoreServices();
        WebSocketConnector.jsonRequestEvent -= OnWebsocketRequest;
    }

    /// <summary>Anew with each login, since a logout ends it for everybody.</summary>
    private void ListenToServices()
    {
        // Unregistering first keeps a single registration when this runs again at login while the
        // former one still stands.
        IgnoreServices();
        GameServerAPI.RegisterActionResponsedEvent(OnApiResponsed);
        GameServerAPI.RegisterStateChangeEvent<ProfileData>(OnProfileDataChanged);
    }

    private void IgnoreServices()
    {
        GameServerAPI.UnregisterActionResponsedEvent(OnApiResponsed);
        GameServerAPI.UnregisterStateChangeEvent<ProfileData>(OnProfileDataChanged);
    }

    /// <summary>
    /// Names the event that opened the battle: OnMatchStarted records Stage for PvE and MatchStart
    /// otherwise, so what happens during the battle points back to the right one.
    /// </summary>
    private static string GetRefEventName(bool isPVE) => isPVE ? AnalyticEvents.Stage : AnalyticEvents.MatchStart;

    private void BindBattle()
    {
        SignalHub.On<MatchStartSignal>(this, signal => OnMatchStarted(signal.battleInfo));
        SignalHub.On<MatchEndedSignal>(this, signal => OnMatchEnded(signal.battleInfo));
        SignalHub.On<DrawPileSignal>(this, signal => Track(AnalyticEvents.DrawPile, GetRefEventName(signal.isPVE)));
        SignalHub.On<BanishPileSignal>(this, signal => Track(AnalyticEvents.BanishPile, GetRefEventName(signal.isPVE)));
        SignalHub.On<OpenHistoryViewSignal>(this, signal => Show(AnalyticEvents.History, GetRefEventName(signal.isPVE)));
        SignalHub.On<SurrenderSignal>(this, signal => Track(AnalyticEvents.Surrender, GetRefEventName(signal.isPVE)));
        SignalHub.On<ShareLiveViewSignal>(this, signal => Track(AnalyticEvents.ShareLiveView, GetRefEventName(signal.isPVE)));
        // The position is put together from a fixed prefix and the name: a fighterName of "x" is
        // recorded as "mobu_id/x".
        SignalHub.On<OpponentInfoSignal>(this, signal =>
            Track(AnalyticEvents.OpponentInfoPosition, GetRefEventName(signal.isPVE), new AnalyticEventDataOpponentInfo("mobu_id/" + signal.fighterName)));
        // The signal brings its own event name in step, so the set of names isn't limited to the
        // constants used here.
        SignalHub.On<TurnOrderSignal>(this, signal => Track(signal.step, AnalyticEvents.LobbyArena, signal.details));
        SignalHub.On<UseStickerSignal>(this, signal => Track(AnalyticEvents.UseSticker, AnalyticEvents.Root, signal));
        On<ReturnCardSignal>(AnalyticEvents.ReturnCard, null);
    }

    private void BindAccount()
    {
        SignalHub.On<UserLoginSignal>(this, OnUserLoggedIn);
        On<UserLogoutSignal>(AnalyticEvents.Logout, AnalyticEvents.LobbySetting);
        On<ChangeAvatarSignal>(AnalyticEvents.ChangeAvatar, AnalyticEvents.Avatar);
        On<ChangeBorderSignal>(AnalyticEvents.ChangeBorder, AnalyticEvents.Avatar);
        On<FriendRequestAcceptSignal>(AnalyticEvents.FriendRequestAccepted, AnalyticEvents.LobbyFriend);
        On<FriendRequestCancelSignal>(AnalyticEvents.FriendRequestCancelled, AnalyticEvents.LobbyFriend);
        On<FriendBlockSignal>(AnalyticEvents.BlockFriend, AnalyticEvents.LobbyFriend);
        On<FriendRemoveSignal>(AnalyticEvents.RemoveFriend, AnalyticEvents.LobbyFriend);
        On<FriendAddSignal>(AnalyticEvents.AddFriend, AnalyticEvents.LobbyFriend);
    }

    private void BindCreatures()
    {
        SignalHub.On<MobuSyncSignal>(this, signal => Track(AnalyticEvents.MobuSync, AnalyticEvents.LobbyMobu, new MobuSyncEventData(signal.kavriAddress)));
        // Sort modes other than ID are all recorded as sorting by level. A new mode needs its own
        // case here to be told apart.
        SignalHub.On<MobuSortSignal>(this, signal =>
            Track(signal.sortMode == MobuSortMode.ID ? AnalyticEvents.MobuSortId : AnalyticEvents.MobuSortLevel, AnalyticEvents.LobbyMobu));
        On<MobuFilterSignal>(AnalyticEvents.MobuFilter, AnalyticEvents.LobbyMobu);
        On<MobuTileSignal>(AnalyticEvents.MobuTile, AnalyticEvents.LobbyMobu);
        On<MobuListSignal>(AnalyticEvents.MobuList, AnalyticEvents.LobbyMobu);
        // From here on the ref is the filter rather than the lobby, since these are steps taken
        // inside it; going back from the body parts refers to that inner step.
        On<MobuFilterBodyPartAddedSignal>(AnalyticEvents.MobuFilterAddBodyPartAdded, AnalyticEvents.MobuFilter);
        On<MobuFilterAddBodyPartSignal>(AnalyticEvents.MobuFilterAddBodyPart, AnalyticEvents.MobuFilter);
        On<MobuFilterCheckStarterSignal>(AnalyticEvents.MobuFilterCheckStarterMobus, AnalyticEvents.MobuFilter);
        On<MobuFilterCheckPersonalSignal>(AnalyticEvents.MobuFilterCheckPersonalMobus, AnalyticEvents.MobuFilter);
        On<MobuFilterClearSignal>(AnalyticEvents.MobuFilterClear, AnalyticEvents.MobuFilter);
        On<MobuFilterPureUpSignal>(AnalyticEvents.MobuFilterPureUp, AnalyticEvents.MobuFilter);
        On<MobuFilterPureDownSignal>(AnalyticEvents.MobuFilterPureDown, AnalyticEvents.MobuFilter);
        On<MobuFilterAddBodyPartBackSignal>(AnalyticEvents.MobuFilterAddBodyPartBack, AnalyticEvents.MobuFilterAddBodyPart);
        On<CraftRuneClickSignal>(AnalyticEvents.Craft, AnalyticEvents.LobbyCraft);
        On<CraftMaxClickSignal>(AnalyticEvents.Max, AnalyticEvents.LobbyCraft);
        On<DisenchantSignal>(AnalyticEvents.Disenchant, AnalyticEvents.LobbyCraft);
        On<InventorySearchSignal>(AnalyticEvents.InventorySearch, AnalyticEvents.LobbyInventory);
        On<AfkRewardSignal>(AnalyticEvents.AfkReward, AnalyticEvents.LobbyAdventure);
    }

    private void BindScreens()
    {
        On<AppOpenSignal>(AnalyticEvents.OpenApp, AnalyticEvents.Root);
        On<OpenTOSSignal>(AnalyticEvents.Tos, AnalyticEvents.LobbySetting);
        // The screen just left becomes the ref, so the path through the screens can be followed
        // from one event to the next.
        SignalHub.On<ScreenChangeSignal>(this, signal => Show(signal.currentScreen, signal.lastScreen));
        SignalHub.On<OpenUrlSignal>(this, signal => Track(AnalyticEvents.OpenUrl, AnalyticEvents.Root, signal));
        SignalHub.On<TutorialShowSignal>(this, signal => OnTutorial(signal.info, ETutorialAction.show));
        SignalHub.On<TutorialPlaySignal>(this, signal => OnTutorial(signal.info, signal.isPlay ? ETutorialAction.play : ETutorialAction.skip));
        // The prefix keeps freely named events apart from the built-in ones: "first_win" becomes
        // "tracking_first_win".
        SignalHub.On<EventTrackingSignal>(this, signal => Track("tracking_" + signal.eventName, AnalyticEvents.Root));
        SignalHub.On<InstallAttributionSignal>(this, signal => Track("install_attribution", AnalyticEvents.Root, signal.data));
        SignalHub.On<ABTestingStartSignal>(this, signal =>
        {
            var data = new ABTestingEventData(signal.feature, signal.scenarioId);
            // The event takes its name from the data, so that event and action are the same text,
            // such as "abtest::shop::b".
            Track(data.action, AnalyticEvents.Root, data);
        });
    }

    /// <summary>
    /// For signals whose arrival is all that counts: the content is dropped, and only the two names
    /// are recorded.
    /// </summary>
    private void On<T>(string eventName, string refEventName) => SignalHub.On<T>(this, _ => Track(eventName, refEventName));

    /// <summary>
    /// Gives no action. AnalyticManager.Create fills it in with the event name.
    /// </summary>
    private void Track(string eventName, string refEventName) => _analytics.AddEvent(EventTypes.track, eventName, refEventName);

    /// <summary>
    /// The data brings its own action, which may differ from the event name.
    /// </summary>
    private void Track(string eventName, string refEventName, TrackEventData data) => _analytics.AddEvent(EventTypes.track, data, eventName, refEventName);

    /// <summary>
    /// Chosen when the static type of the argument isn't TrackEventData, as with a whole signal or
    /// an anonymous object. The value is wrapped and ends up under action_properties. A
    /// TrackEventData held in an object variable would land here as well and be nested one level
    /// too deep.
    /// </summary>
    private void Track(string eventName, string refEventName, object properties) =>
        Track(eventName, refEventName, new TrackEventData { action = eventName, action_properties = properties });

    /// <summary>
    /// The screen's name is recorded twice, as the event and in the field screen.
    /// </summary>
    private void Show(string screen, string refEventName) =>
        _analytics.AddEvent(EventTypes.screen, new ScreenEventData { screen = screen }, screen, refEventName);

    private void OnTutorial(TutorialInfo info, ETutorialAction action) =>
        Track(AnalyticEvents.Tutorial, AnalyticEvents.Login, new AnalyticEventDataTutorial(info.id, action));

    /// <summary>
    /// PvE battles are recorded as a stage with its node, others as a match with the battle type as
    /// mode. The start and end of a stage share one event name and differ only in status.
    /// </summary>
    private void OnMatchStarted(BattleGameInfo battle)
    {
        if (BattleType.IsPvE(battle.battleType))
        {
            Track(AnalyticEvents.Stage, AnalyticEvents.LobbyAdventure, new AnalyticEventDataStage(NodeOf(battle), EStageStatus.start));
        }
        else
        {
            Track(AnalyticEvents.MatchStart, AnalyticEvents.Queue, new AnalyticEventDataMatchStart(battle.battleType));
        }
    }

    private void OnMatchEnded(BattleGameInfo battle)
    {
        if (BattleType.IsPvE(battle.battleType))
        {
            Track(AnalyticEvents.Stage, "", new AnalyticEventDataStage(NodeOf(battle), EStageStatus.end));
            return;
        }
        // An index outside the list of players gives null, which doesn't match the pattern. A
        // match lost by being away yields two events, AfkLost and then MatchEnded.
        if (battle.battleState.Players.ElementAtOrDefault(battle.battleState.myIndex) is { Afk: true })
        {
            Track(AnalyticEvents.AfkLost, AnalyticEvents.MatchStart);
        }
        Track(AnalyticEvents.MatchEnded, AnalyticEvents.MatchStart);
    }

    private static int NodeOf(BattleGameInfo battle) => (int)battle.battleState.PveNodeId.ValueOrDefault;

    private void OnUserLoggedIn(UserLoginSignal login)
    {
        // Comes before the profile is read, so a change that arrives later finds the handler in
        // place. The direct call then covers a profile that was loaded before.
        ListenToServices();
        OnProfileDataChanged(GameServerAPI.ProfileState, GameServerAPI.ProfileState);
        // Must be set before the event is added: the manager copies the user id into an event at
        // that moment and doesn't fill it in later.
        _analytics.userId = login.userId;
        _analytics.AddEvent(EventTypes.identify, new UserLoginEventData(login), AnalyticEvents.Login, AnalyticEvents.Root);
    }

    /// <summary>Remembers the wallet that the player had last.</summary>
    private static void OnProfileDataChanged(ProfileData oldProfile, ProfileData newProfile)
    {
        if (newProfile == null || Locators.DataSystem?.Get<UserAnalyticData>() is not { } known)
        {
            return;
        }
        var address = newProfile.kavriAddress ?? "";
        // Null and empty count as the same, so a profile without a wallet doesn't mark the data as
        // changed for nothing. A known wallet that becomes empty is overwritten.
        if (address != (known.kavriAddress ?? ""))
        {
            known.kavriAddress = address;
            known.MarkDirty();
        }
    }

    private void OnApiResponsed(FluxAction action)
    {
        // The reply has to pass each of these tests. The url is checked for null before its start
        // is compared with the ignored roots, and the login replies stay out even if the settings
        // list their method.
        if (!_analytics.initialized || !Settings.trackApi || !Settings.trackApiMethods.Contains(action.method) || (!Settings.trackApiError && action.error != null)
            || action.url == null || Settings.ignoreApiRoots.Exists(root => action.url.StartsWith(root, StringComparison.Ordinal)) || logins.Contains(action.Type))
        {
            return;
        }
        // The query is cut off, as it may name the player or what he looked for: "/mobus?owner=7"
        // is recorded as "/mobus".
        Track(AnalyticEvents.ApiResponse, AnalyticEvents.Root, new { type = action.actionType, url = action.url.Split('?')[0], response = Parse(action.response) });
    }

    /// <summary>
    /// An empty reply, or one that isn't JSON, gives null; the event is still recorded, just
    /// without a response.
    /// </summary>
    private static JToken Parse(string reply)
    {
        try
        {
            return string.IsNullOrEmpty(reply) ? null : Cleaned(JToken.Parse(reply));
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>Players also write secrets where nobody asks for them, such as into a chat or a team's name.</summary>
    private static JToken Cleaned(JToken told)
    {
        var texts = (told.WithoutSecrets(SecretName().IsMatch) as JContainer)?.DescendantsAndSelf().OfType<JValue>().Where(value => value.Type == JTokenType.String);
        foreach (var text in texts ?? [])
        {
            text.Value = SecretText().Replace((string)text, "…");
        }
        return told;
    }

    /// <summary>
    /// Not anchored, so a part of the name is enough and case doesn't matter: "refreshToken",
    /// "Email" and "kavriAddress" all match.
    /// </summary>
    [GeneratedRegex("token|password|secret|mail|address", RegexOptions.IgnoreCase)]
    private static partial Regex SecretName();

    /// <summary>Mail addresses, wallets and tokens.</summary>
    [GeneratedRegex(@"[^\s@]+@[^\s@]+\.[^\s@]+|\b0x[0-9a-f]{40}\b|\beyJ[\w-]+\.[\w-]+\.[\w-]+", RegexOptions.IgnoreCase)]
    private static partial Regex SecretText();

    /// <summary>The login to a battle holds the player's key, so it stays out whatever the settings say.</summary>
    private void OnWebsocketRequest(RequestJson request)
    {
        if (_analytics.initialized && Settings.trackWebsocket && request.messageType != RequestMessageType.authenticate && !Settings.ignoreSocketEvents.Contains(request.messageType))
        {
            // Cleaned writes into the tokens it gets. Without the clone, the text in the request
            // itself would be changed.
            Track(AnalyticEvents.WebsocketRequest, AnalyticEvents.Root, new { messageType = (int)request.messageType, data = Cleaned(request.data.DeepClone()) });
        }
    }
}
