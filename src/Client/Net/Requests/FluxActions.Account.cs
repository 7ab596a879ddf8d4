/*
 * Builds the actions for logging in, registering, the profile, the client's settings and the push
 * relay. A method starts from a request or a bare action, then chains helpers that add headers,
 * mark the belongings concerned and have the login saved afterwards; the caller dispatches the
 * result. Tokens and the environment are read while the action is built, so build it just before
 * it is used. Where a needed token, address or setting is missing, some methods return Nothing()
 * instead of a request, and callers get an action either way.
 */
using Core;
using Engine;
using Newtonsoft.Json.Linq;

namespace Mobu;

/// <summary>Logins, the player's profile, the settings of the client and the push service.</summary>
public static partial class FluxActions
{
    /// <summary>
    /// Reading, creating and changing the profile share this path with its query; the HTTP method
    /// and the body tell them apart.
    /// </summary>
    private const string ProfilePath = "/users/me/profiles?withRanking=true";
    /// <summary>
    /// Its one variable, ownerFilter, is filled by GetProfileBadges. The names there have to match
    /// those in this text.
    /// </summary>
    private const string BadgeQuery =
        "query QueryBadge($ownerFilter: BadgeOwnerFilter) { badges(ownerFilter: $ownerFilter) { results { id description obtainedAt imageUrl name } } }";

    public static FluxAction LoginByEmail(string email, string password, string captchaToken = null) =>
        OpenRequest(Type.LoginByEmail, HttpMethod.Post, Account + "/public/auth/login", Credentials(email, password)).WithCaptcha(captchaToken).ThenSaveLogin();

    /// <summary>A guest whose login got lost here comes back by his device.</summary>
    public static FluxAction LoginAnonymous(string captchaToken = null) =>
        OpenRequest(Type.LoginAnonymous, HttpMethod.Post, Game + "/rpc/users/create-guest").WithCaptcha(captchaToken).WithDevice().ThenSaveLogin();

    /// <summary>
    /// Address and password go through the same Address and Hash as in Credentials, so that a later
    /// login by email sends the same values that were linked here.
    /// </summary>
    public static FluxAction AnonymousLinkEmail(string name, string email, string password) =>
        Request(Type.AnonymousLinkEmail, HttpMethod.Post, Game + "/users/me/link-with", new
        {
            name = name.Trim(),
            email = Address(email),
            password = Hash(password),
            service = "email",
        }).Changes(Belongings.Login | Belongings.Profile | Belongings.Mails).ThenSaveLogin();

    public static FluxAction RefreshToken()
    {
        // The token is taken when the action is built, so an action kept for later would send an
        // old one. Without a token there is nothing to trade in, and no request is made.
        var token = GameServerAPI.LoginState.refreshToken;
        return string.IsNullOrEmpty(token)
            ? Nothing()
            : OpenRequest(Type.RefreshToken, HttpMethod.Post, Account + "/public/auth/token/refresh", new { refreshToken = token })
                .Tells(Belongings.Login).WithDevice().ThenSaveLogin();
    }

    /// <param name="mfaToken">The one that the refused login came back with.</param>
    public static FluxAction Verirfy2FA(string OTP, string mfaToken)
    {
        // Passing the second step is a login of its own, so it saves the login just as the first
        // step does.
        var action = OpenRequest(Type.Verify2FA, HttpMethod.Post, Account + "/public/users/me/settings/2fa/verify", new { passCode = OTP });
        action.auth = AuthData.Token(mfaToken);
        return action.ThenSaveLogin();
    }

    /// <summary>Takes over a login that another program or device made.</summary>
    public static FluxAction OverrideTokens(string acccessToken, string refreshToken)
    {
        // Carries the tokens as values of the action itself, with no address to call. Trim drops
        // blanks around a pasted token, but a null access token throws.
        var action = new FluxAction((int)Type.OverrideTokens) { ["accessToken"] = acccessToken.Trim() };
        // An empty refresh token is left out, so whoever reads the action finds no such key rather
        // than an empty value.
        if (!string.IsNullOrEmpty(refreshToken))
        {
            action["refreshToken"] = refreshToken.Trim();
        }
        return action.ThenSaveLogin();
    }

    /// <param name="name">Is kept for who leaves before he confirms his address.</param>
    public static FluxAction RegisterStep1(string email, string password, string captchaToken = null, string name = null)
    {
        // The captcha comes before the name because WithCaptcha puts a new set of headers in
        // place, which would drop a name added earlier. The name is escaped since a header can't
        // carry every character that a name may hold.
        var action = OpenRequest(Type.RegisterByEmailV2, HttpMethod.Post, Account + "/public/auth/register", Credentials(email, password)).WithCaptcha(captchaToken);
        if (name != null)
        {
            (action.extraHeaders ??= [])["x-name"] = Escape(name);
        }
        return action.ThenSaveLogin();
    }

    /// <summary>
    /// The address is trimmed and lowered as in the first step, so both steps speak of the same
    /// account.
    /// </summary>
    public static FluxAction RegisterStep2(string email, string otp) =>
        OpenRequest(Type.VerifyEmail, HttpMethod.Post, Account + "/public/auth/verify-otp", new { email = Address(email), otp });

    /// <summary>
    /// The last step is a plain login, with the address and password prepared as they were for
    /// registering.
    /// </summary>
    public static FluxAction RegisterStep3(string email, string password) => LoginByEmail(email, password);

    public static FluxAction ResendVerifyEmail(string email) =>
        OpenRequest(Type.RequestVerifyEmail, HttpMethod.Post, Account + "/public/auth/resend-verify-register-email", new { email = Address(email) });

    /// <summary>
    /// Without an access token there is no login to end, so no request is made.
    /// </summary>
    public static FluxAction LogOut() =>
        string.IsNullOrEmpty(GameServerAPI.LoginState.accessToken) ? Nothing() : Request(Type.LogOut, HttpMethod.Post, Account + "/private/auth/logout");

    public static FluxAction GetQJProfile() => VerifyAccessToken("");

    /// <summary>Succeeds when the token is good.</summary>
    public static FluxAction VerifyAccessToken(string accessToken)
    {
        // The given token is set on this one action, and no saving of the login is chained to it.
        // That way a token can be tried before it is taken over.
        var action = Request(Type.GetQJProfile, HttpMethod.Get, Account + "/private/profiles/me");
        action.auth = AuthData.Token(accessToken);
        return action;
    }

    public static FluxAction CreateProfile(string name) => Request(Type.CreateProfile, HttpMethod.Post, Game + ProfilePath, new { name }).Changes(Belongings.Profile);

    public static FluxAction UpdateName(string name) => Request(Type.UpdateName, HttpMethod.Patch, Game + ProfilePath, new { name }).Changes(Belongings.Profile);

    /// <param name="avatar">The numbers of the picture and its border, such as "3;1".</param>
    public static FluxAction UpdateAvatar(string avatar) => Request(Type.UpdateAvatar, HttpMethod.Patch, Game + ProfilePath, new { avatar }).Changes(Belongings.Profile);

    public static FluxAction GetMyProfile() => SignedRequest(Type.GetMyProfile, HttpMethod.Get, Game + ProfilePath).Tells(Belongings.Profile);

    /// <param name="address">The player's wallet.</param>
    public static FluxAction GetProfileBadges(string address)
    {
        // Badges need the feature switched on, an address to ask and a wallet. If one of them is
        // missing, nothing is asked. The filter then asks for the badges that the wallet has
        // obtained and leaves out the others.
        var env = HttpConstants.Current;
        return !env.accessory.enable || string.IsNullOrEmpty(env.graphQLUrl) || string.IsNullOrEmpty(address)
            ? Nothing()
            : OpenRequest(Type.GetProfileBadge, HttpMethod.Post, env.graphQLUrl, new
            {
                query = BadgeQuery,
                variables = new { ownerFilter = new { obtained = true, owner = address, unobtained = false } },
            });
    }

    public static FluxAction GetRemoteConfig() => OpenRequest(Type.GetRemoteConfig, HttpMethod.Get, HttpConstants.GetRemoteConfigUrl());

    public static FluxAction GetClientData() => Request(Type.GetClientData, HttpMethod.Get, Game + "/users/me/settings");

    /// <summary>Sends the settings as they are now: the player may choose more before the answer is there.</summary>
    public static FluxAction SetClientData(ClientData data) =>
        Request(Type.SetClientData, HttpMethod.Post, Game + "/users/me/settings", new JRaw(Json.Shared.Write(data)));

    public static FluxAction PushRelayAuthorize() => PushRequest(Type.PushRelayAuthorize, "/private/auth/authorize");

    public static FluxAction PushRelayRefresh() => PushRequest(Type.PushRelayRefreshToken, "/private/auth/refresh");

    /// <summary>Sends a message to the player's other devices.</summary>
    public static FluxAction PushRelayPublishMessage(object message)
    {
        // The message is wrapped twice: the relay gets an object "message" whose field "msg" holds
        // what the caller passed.
        var push = HttpConstants.Current.pushrelay;
        return Request(Type.PushRelayPublishMessage, HttpMethod.Post, push.serviceUrl + "/private/message", new
        {
            message = new { msg = message },
            push.platform,
            push.provider,
        });
    }

    /// <summary>
    /// Authorizing and refreshing send the same body and differ in path and type alone.
    /// </summary>
    private static FluxAction PushRequest(Type type, string path)
    {
        var push = HttpConstants.Current.pushrelay;
        return Request(type, HttpMethod.Post, push.serviceUrl + path, new { push.platform, push.provider });
    }

    /// <summary>
    /// Adds to the headers that are there already, so it can follow WithCaptcha in a chain. The
    /// other way round the device would be lost.
    /// </summary>
    private static FluxAction WithDevice(this FluxAction action)
    {
        (action.extraHeaders ??= [])["x-device"] = Platform.DeviceId;
        return action;
    }

    /// <summary>
    /// Has to come first among the helpers that set headers, since it replaces the whole set.
    /// Without a token it leaves the action untouched.
    /// </summary>
    private static FluxAction WithCaptcha(this FluxAction action, string token)
    {
        if (token != null)
        {
            action.extraHeaders = new() { ["x-captcha"] = token };
        }
        return action;
    }

    /// <summary>
    /// Chains the saving of the login state behind the action. A login action without this step
    /// would change the state in memory but not have it persisted here.
    /// </summary>
    private static FluxAction ThenSaveLogin(this FluxAction action) => action.Next(PersistData(LoginStateReducer.StateName));

    /// <summary>
    /// Used for registering and for logging in alike. A change to how either value is prepared
    /// would keep existing accounts from matching.
    /// </summary>
    private static object Credentials(string email, string password) => new { email = Address(email), password = Hash(password) };

    /// <summary>
    /// Lowers by the invariant culture, so that "I" becomes "i" on a device set to Turkish too. A
    /// null address throws.
    /// </summary>
    private static string Address(string email) => email.Trim().ToLowerInvariant();

    /// <summary>The password itself never leaves this machine.</summary>
    private static string Hash(string password) => password.SHA256();
}
