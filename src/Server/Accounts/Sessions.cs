/*
 * Logs players in with two tokens: a short signed one that carries its claims, and a random
 * refresh token of which only the hash is kept. Begin creates a session and Refresh finds it
 * again; both end in Renew, which signs a new access token. Find accepts such a token only while
 * its session is still in the world, so End takes effect before the token expires. Sessions and
 * signing key live in the world, and no lock is taken here.
 */
using System;
using System.Globalization;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json.Linq;

namespace Mobu.Server;

/// <summary>What the client stores of a login. It expects all five.</summary>
internal sealed record Login(string AccessToken, string AccessTokenExpiresAt, int AccessTokenExpiresIn, string RefreshToken, string UserID);

/// <summary>Gives out tokens and knows them again. An access token is a signed web token that names its session.</summary>
internal sealed class Sessions(World world, TimeSpan accessLife)
{
    private static readonly TimeSpan refreshLife = TimeSpan.FromDays(90);
    private static readonly string head = Part(Encoding.UTF8.GetBytes("""{"alg":"HS256","typ":"JWT"}"""));

    public Login Begin(Player player, DateTimeOffset now)
    {
        // Each new login also clears out the expired sessions. ToList makes a copy, so that
        // removing doesn't disturb the loop.
        foreach (var old in world.Sessions.Values.Where(session => session.ExpiresAt <= now.ToUnixTimeSeconds()).ToList())
        {
            world.Sessions.Remove(old.ID);
        }
        string refreshToken = Secret();
        string id = Secret()[..16];
        world.Sessions[id] = new(id, player.ID, Hash(refreshToken), (now + refreshLife).ToUnixTimeSeconds());
        return Renew(player, id, refreshToken, now);
    }

    public Login Refresh(string refreshToken, DateTimeOffset now)
    {
        string hash = Hash(refreshToken);
        foreach (var session in world.Sessions.Values)
        {
            // A session whose player no longer exists is passed over, so its token ends as invalid
            // and not as expired.
            if (session.RefreshTokenHash != hash || !world.Players.TryGetValue(session.PlayerID, out var player))
            {
                continue;
            }
            if (session.ExpiresAt <= now.ToUnixTimeSeconds())
            {
                throw new ApiError(401019, "ERR_REFRESH_TOKEN_EXPIRED", "Your login has expired. Please log in again.");
            }
            // The refresh token and the session's end stay the same: a login lasts 90 days from
            // Begin, however often it is refreshed.
            return Renew(player, session.ID, refreshToken, now);
        }
        throw new ApiError(401024, "ERR_REFRESH_TOKEN_INVALID", "Your login is no longer valid. Please log in again.");
    }

    /// <returns>The session of a token that is genuine, in time and not logged out.</returns>
    public Session? Find(string accessToken, DateTimeOffset now)
    {
        // The token's own header is ignored, and the signature is computed over the fixed one.
        // This check comes before parsing, so only claims signed with the current key are read
        // below.
        if (accessToken.Split('.') is not [_, var claims, var signature] || Sign(claims) != signature)
        {
            return null;
        }
        var payload = JObject.Parse(Encoding.UTF8.GetString(Bytes(claims)));
        return (long)payload["exp"]! > now.ToUnixTimeSeconds() && world.Sessions.TryGetValue((string)payload["jti"]!, out var session) ? session : null;
    }

    public void End(Session session) => world.Sessions.Remove(session.ID);

    /// <summary>From now on every access token given out so far is refused, as when it had expired.</summary>
    public void ForgetAccessTokens() => world.TokenKey = Secret();

    /// <summary>
    /// Roles and address are copied into the claims here, so a later change shows only in the next
    /// access token.
    /// </summary>
    private Login Renew(Player player, string session, string refreshToken, DateTimeOffset now)
    {
        var end = now + accessLife;
        string claims = Part(Encoding.UTF8.GetBytes(Json.Write(new
        {
            id = player.ID,
            roles = player.Roles,
            scp = Array.Empty<string>(),
            act = true,
            kavriAddress = player.KavriAddress ?? "",
            exp = end.ToUnixTimeSeconds(),
            iat = now.ToUnixTimeSeconds(),
            iss = "account",
            sub = player.ID,
            jti = session,
        })));
        return new($"{head}.{claims}.{Sign(claims)}", end.UtcDateTime.ToString("yyyy-MM-ddTHH:mm:ssZ", CultureInfo.InvariantCulture), (int)accessLife.TotalSeconds, refreshToken, player.ID);
    }

    /// <summary>
    /// The key is made at first use and then kept in the world. Replacing it spoils the access
    /// tokens but not the sessions, so clients can still refresh.
    /// </summary>
    private string Sign(string claims) =>
        Part(HMACSHA256.HashData(Encoding.ASCII.GetBytes(world.TokenKey ??= Secret()), Encoding.ASCII.GetBytes($"{head}.{claims}")));

    public static string Secret() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32));

    public static string Hash(string token) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(token)));

    private static string Part(byte[] bytes) => System.Buffers.Text.Base64Url.EncodeToString(bytes);

    private static byte[] Bytes(string part) => System.Buffers.Text.Base64Url.DecodeFromChars(part);
}
