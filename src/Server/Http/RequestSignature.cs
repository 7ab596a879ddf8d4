/*
 * Checks that a request was signed with a known key's secret, and not long ago. Check reads the
 * date and the signature header, finds the secret by access key, recomputes the HMAC-SHA256 and
 * compares. Failure of any kind throws the same Refused error; success returns nothing.
 */
using System;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Mobu.Server;

internal static partial class RequestSignature
{
    private static readonly TimeSpan oldest = TimeSpan.FromMinutes(15);

    [GeneratedRegex("^QJ-HMAC-SHA256 accessKey=\"([^\"]+)\",headers=\"date \\(request-line\\)\",signature=\"([^\"]+)\"$")]
    private static partial Regex Form();

    /// <param name="target">Path and query exactly as they were sent.</param>
    public static void Check(Call call, ServerSettings settings, string method, string target)
    {
        string date = call.Header("X-Date");
        var header = Form().Match(call.Header("X-Hmac-Authorization"));
        // Duration drops the sign, so a client's clock may run ahead as well as behind: 14 minutes
        // either way pass, 15 don't.
        bool isRecent = DateTimeOffset.TryParseExact(date, "r", CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var sent)
            && (call.Now - sent).Duration() < oldest;
        if (!header.Success || !isRecent || !settings.SigningSecrets.TryGetValue(header.Groups[1].Value, out string? secret))
        {
            throw Refused;
        }

        // Must match the client's text byte for byte: the date as sent, a line feed, then for
        // example "(request-line):post /path?x=1".
        string signed = $"date:{date}\n(request-line):{method.ToLowerInvariant()} {target}";
        byte[] expected = HMACSHA256.HashData(Encoding.ASCII.GetBytes(secret), Encoding.ASCII.GetBytes(signed));
        byte[] given = new byte[expected.Length];
        // A signature of more than 32 bytes doesn't fit and a shorter one fails the length test,
        // so both arrays are filled when they are compared.
        if (!Convert.TryFromBase64String(header.Groups[2].Value, given, out int length) || length != expected.Length
            || !CryptographicOperations.FixedTimeEquals(expected, given))
        {
            throw Refused;
        }
    }

    private static ApiError Refused => new(403001, "ERR_INVALID_SIGNATURE", "The request's signature is wrong.");
}
