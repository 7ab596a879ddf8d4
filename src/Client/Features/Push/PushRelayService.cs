/*
 * Keeps a push connection open for the player who is logged in. InitializePushRelay asks the game
 * server for a token, opens a PushClient with it, subscribes to the token's channels and starts a
 * loop that refreshes the token before it runs out. What the client receives goes to
 * SubscribeCallback, which notes a connection, expires a denied token and hands messages to
 * ProcessJson. The user, client, token and loop are shared by these steps, so the token has to be
 * stored before Subscribe reads it.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using Core;
using Engine;
using MobuCore.Singleton;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Mobu;

/// <summary>
/// Read from the JSON of the server's reply. WithoutToken removes the key "token" by name, so the
/// field and that text belong together.
/// </summary>
public class PushRelayToken
{
    public string token;
    public List<string> channels = [];
    public int ttl;

    /// <summary>Unix seconds.</summary>
    public long expires_at;

    /// <summary>
    /// Wants a token and at least one channel with a name: ["", "a"] passes, while [""] and a null
    /// list don't. The expiry isn't looked at here.
    /// </summary>
    public bool IsValid => !string.IsNullOrEmpty(token) && channels?.Exists(channel => !string.IsNullOrEmpty(channel)) == true;

    /// <summary>
    /// Falls below zero once the token has expired; an expires_at of 0 gives a value far below
    /// zero.
    /// </summary>
    public double SecondsLeft => (DateTimeExtension.FromUnixTimeS(expires_at) - Time.UtcNow).TotalSeconds;
}

/// <summary>Hears of what happens to the player outside his own requests. Home starts it after each login.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false, destroyAtScenes: SceneNames.Splash)]
public sealed partial class PushRelayService : VessaSingleton<PushRelayService>
{
    /// <summary>
    /// Seconds between two looks at the token, so a refresh may start up to about ten seconds after
    /// its limit was crossed.
    /// </summary>
    private const double CheckInterval = 10;

    /// <summary>
    /// Set in OnAuthorized, not when the request goes out, so it names the player of the last
    /// connection that was opened.
    /// </summary>
    private string pushRelayUserId;
    private PushClient pushRelay;
    private PushRelayToken pushRelayToken;
    private Routine tokenLoop;

    /// <summary>
    /// Static, so handlers stay registered when the service is destroyed, until UnregisterCallback
    /// takes them off.
    /// </summary>
    private static event Action<PushRelayMessage> onReceiveMessage;

    /// <summary>The real time at which the line last came to stand. It comes back by itself, as soon as there is a network.</summary>
    public static double ConnectedAt { get; private set; } = double.MinValue;

    /// <summary>Tells this device from the player's others.</summary>
    public static string deviceId => Platform.DeviceId + "_editor";

    private static LogChannel Logger { get; } = Log.Get("PushRelay");

    private static Env.PushRelay Settings => HttpConstants.Current.pushrelay;

    /// <summary>Starts the connection, or keeps the one that there is for this player.</summary>
    public void InitializePushRelay()
    {
        var user = GameServerAPI.LoginState?.userID;
        if (string.IsNullOrEmpty(user))
        {
            return;
        }
        // For another player the old client is closed before a new token is asked for. The same
        // player keeps his client, and if he has none the method goes on and asks.
        if (pushRelayUserId != user)
        {
            pushRelay?.Dispose();
            (pushRelay, pushRelayToken) = (null, null);
        }
        else if (pushRelay != null)
        {
            return;
        }
        if (string.IsNullOrEmpty(Settings.subscribeKey))
        {
            return;
        }
        // The old loop mustn't refresh while a new token is on its way. After a failed answer no
        // loop runs until this method is called again.
        tokenLoop?.Stop();
        Authorize(token =>
        {
            if (token == null)
            {
                Logger.Warning("Can not authorize");
            }
            else if (!this.IsMissing())
            {
                // Stored first, as OnAuthorized passes this token and its channels to the new
                // client.
                pushRelayToken = token;
                OnAuthorized();
                // Home may have asked twice before the first answer came.
                tokenLoop?.Stop();
                tokenLoop = Run(LoopGetToken());
            }
        });
    }

    /// <summary>Calls back with a token that can be used, or with null.</summary>
    public static void Authorize(Action<PushRelayToken> onComplete) => Ask(FluxActions.PushRelayAuthorize(), "pn_authorize", onComplete);

    public static void RefreshToken(Action<PushRelayToken> onComplete) => Ask(FluxActions.PushRelayRefresh(), "pn_refresh", onComplete);

    /// <summary>Tells the player's other devices that this one plays now.</summary>
    public static void SendPresence() => GameServerAPI.Dispatch(FluxActions.PushRelayPublishMessage(new PushRelayMessage
    {
        type = PushRelayMessageTypes.presence,
        payload = new() { ["device_id"] = deviceId },
    }));

    public static void RegisterCallback(Action<PushRelayMessage> handler) => onReceiveMessage += handler;

    public static void UnregisterCallback(Action<PushRelayMessage> handler) => onReceiveMessage -= handler;

    public static void Dispatch(PushRelayMessage message) => DataStore.Tell(onReceiveMessage, listener => listener(message));

    protected override void Destroyed()
    {
        base.Destroyed();
        pushRelay?.Dispose();
    }

    private void OnAuthorized()
    {
        pushRelayUserId = GameServerAPI.LoginState.userID;
        // A second answer for the same player would otherwise leave the client of the first one
        // open beside the new one.
        pushRelay?.Dispose();
        pushRelay = new PushClient(ServiceSettings.Current["push.socket"]);
        // Attached before subscribing, so that the first status event finds its listener.
        pushRelay.Received += SubscribeCallback;
        Subscribe(isNew: true);
    }

    /// <summary>Keeps the token fresh for as long as the service lives.</summary>
    private IEnumerator LoopGetToken()
    {
        while (true)
        {
            // Without a token the comparison with null is false and nothing is asked. With a limit
            // of 60, say, 55 seconds left start a refresh and 65 don't. A refresh that fails
            // leaves the old token, so the next look tries again.
            if (pushRelayToken?.SecondsLeft <= Settings.beforeRefresh)
            {
                RefreshToken(OnRefreshed);
            }
            yield return new WaitSeconds(CheckInterval);
        }
    }

    private void OnRefreshed(PushRelayToken token)
    {
        if (token != null && !this.IsMissing())
        {
            pushRelayToken = token;
            Subscribe(Settings.subcribeAfterRefresh);
            Logger.Info("[pn] refreshed");
        }
    }

    /// <summary>
    /// A new client needs token and channels; after a refresh the channels are sent again only if
    /// subcribeAfterRefresh says so. Exceptions end here, so the caller goes on and the token loop
    /// still starts after a failed subscription.
    /// </summary>
    private void Subscribe(bool isNew)
    {
        try
        {
            pushRelay.SetToken(pushRelayToken.token);
            if (isNew)
            {
                pushRelay.Subscribe(pushRelayToken.channels);
            }
        }
        catch (Exception exception)
        {
            if (Settings.logException)
            {
                Logger.Exception(exception);
            }
        }
    }

    /// <summary>
    /// One event may carry a status, a message or both, so the checks stand side by side and each
    /// of them bears a null event.
    /// </summary>
    private void SubscribeCallback(PushEvent happened)
    {
        if (Settings.logAllCallback)
        {
            Report("pn_callback: \n" + Json.Shared.Write(happened));
        }
        if (happened?.status == PushEvent.Connected)
        {
            ConnectedAt = Time.RealNow;
            SendPresence();
        }
        if (happened?.status == PushEvent.Denied)
        {
            // The service forgets its tokens when it restarts. The next look takes a new one.
            pushRelayToken.expires_at = 0;
        }
        if (happened?.message != null)
        {
            ProcessJson(happened.message.ToString(Formatting.None));
        }
    }

    /// <summary>
    /// Calls onComplete once on every path: with a valid token, or with null after an error, an
    /// unreadable reply or a token that fails IsValid. Callers need to check for null only.
    /// </summary>
    private static void Ask(FluxAction action, string tag, Action<PushRelayToken> onComplete) => GameServerAPI.Dispatch(action, done =>
    {
        if (done.error != null)
        {
            if (Settings.logError)
            {
                Report($"{tag}_response: {WithoutToken(done.response)}");
                Report($"{tag}_response_error: {Json.Shared.Write(done.error)}");
            }
            onComplete(null);
            return;
        }
        if (Settings.logToken)
        {
            Report($"{tag}: {WithoutToken(done.response)}");
        }
        var token = Read<PushRelayToken>(done.response);
        if (token?.IsValid != true)
        {
            if (Settings.logError)
            {
                Report($"{tag}_invalid_token: {WithoutToken(done.response)}");
            }
            token = null;
        }
        LogToken(token);
        onComplete(token);
    });

    /// <summary>
    /// Writes the expiry and the seconds left, not the token's own text.
    /// </summary>
    private static void LogToken(PushRelayToken token)
    {
        if (token != null && Settings.logToken)
        {
            var end = DateTimeExtension.FromUnixTimeS(token.expires_at);
            string[] lines =
            [
                "pn_log_token: \ntoken start >>>",
                $"{token.expires_at}",
                end.ToString("D", CultureInfo.InvariantCulture) + end.ToString("T", CultureInfo.InvariantCulture),
                string.Create(CultureInfo.InvariantCulture, $"seconds remain: {token.SecondsLeft}"),
                "token end <<<<",
            ];
            Report(string.Join('\n', lines));
        }
    }

    /// <summary>A reply may be logged, the token in it may not.</summary>
    private static string WithoutToken(string reply)
    {
        // An empty or malformed reply comes back from Read as null and is logged as "unreadable"
        // instead of in its raw form.
        var known = Read<JObject>(reply);
        known?.Remove("token");
        return known?.ToString(Formatting.None) ?? "unreadable";
    }

    /// <summary>
    /// The exception only carries the text to the logger; it isn't thrown, so the caller goes on.
    /// </summary>
    private static void Report(string text) => Logger.Exception(new InvalidOperationException(text));

    /// <summary>
    /// Gives null for empty text as well as for broken JSON. Exceptions other than JsonException
    /// pass through to the caller.
    /// </summary>
    private static T Read<T>(string text)
        where T : class
    {
        try
        {
            return string.IsNullOrEmpty(text) ? null : Json.Plain.Read<T>(text);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}
