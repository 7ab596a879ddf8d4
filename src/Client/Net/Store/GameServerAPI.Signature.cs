/*
 * Writes the authorization headers that CreateRequest asks for: a bearer token, a signature, or
 * both. Both signing methods rely on Sign, which computes an HMAC over the date and the request
 * line. The date has to be sent exactly as it was signed, so Sign returns it together with the
 * header.
 */
using System;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Engine;

namespace Mobu;

/// <summary>The headers by which a request proves who sends it.</summary>
public sealed partial class GameServerAPI
{
    /// <param name="token">None stands for the one of the current login.</param>
    public static void AddAccessToken(WebRequest request, string token) =>
        request.SetRequestHeader("Authorization", "Bearer " + (string.IsNullOrEmpty(token) ? LoginState?.accessToken : token));

    public static void AddSignature(WebRequest request, string accessKey, string secretKey)
    {
        var (signature, date) = Sign(request, accessKey, secretKey);
        request.SetRequestHeader("Authorization", signature);
        request.SetRequestHeader("X-Date", date);
    }

    /// <summary>
    /// The bearer token occupies Authorization here, so the signature moves to a header of its own.
    /// </summary>
    public static void AddSignatureHmac(WebRequest request, string accessKey, string secretKey, string token)
    {
        var (signature, date) = Sign(request, accessKey, secretKey);
        request.SetRequestHeader("X-Hmac-Authorization", signature);
        request.SetRequestHeader("Authorization", "Bearer " + token);
        request.SetRequestHeader("X-Date", date);
    }

    public static byte[] HmacSha256(string message, string key) => HMACSHA256.HashData(Encoding.ASCII.GetBytes(key), Encoding.ASCII.GetBytes(message));

    /// <summary>Path and query, exactly as they are sent.</summary>
    public static string GetPath(string url)
    {
        // Without "://" the first slash is where the path starts: a host followed by "/a?b=1"
        // gives "/a?b=1". The url needs a slash behind its host, or the slice throws.
        var address = url.Replace("://", "", StringComparison.Ordinal);
        return address[address.IndexOf('/')..];
    }

    private static (string header, string date) Sign(WebRequest request, string accessKey, string secretKey)
    {
        var date = Time.UtcNow.ToString("r", CultureInfo.InvariantCulture);
        // The "headers" entry of the returned header lists these two lines in this order, so both
        // must change together.
        var signed = $"date:{date}\n(request-line):{request.method.ToLowerInvariant()} {GetPath(request.url)}";
        var signature = Convert.ToBase64String(HmacSha256(signed, secretKey));
        return ($"QJ-HMAC-SHA256 accessKey=\"{accessKey}\",headers=\"date (request-line)\",signature=\"{signature}\"", date);
    }
}
