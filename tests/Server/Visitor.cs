using System;
using System.Globalization;
using System.Net.Http;
using System.Security.Cryptography;
using System.Text;
using System.Threading.Tasks;
using Mobu.Server;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Mobu.Tests;

/// <summary>One client of the server, with its login. Its requests look like the game's.</summary>
public sealed class Visitor(LocalServer server)
{
    private static readonly HttpClient http = new();

    private const string accessKey = "5d6c7b8a9f0e1d2c3b4a59687f6e5d4c", secretKey = "Nf3kQ8vLz1XcR7tYp2WmB9sHd4GjK6uEa0VoT5iMxCw=";

    public JObject Login { get; private set; } = [];

    public string ID => (string)Login["userID"]!;

    public string? Token { get; set; }
    public string? Captcha { get; set; }
    public string? Device { get; set; }
    public bool Signs { get; set; } = true;

    /// <summary>Starts to play as a guest with a name.</summary>
    public static async Task<Visitor> Guest(LocalServer server, string name = "Rookie")
    {
        var visitor = new Visitor(server);
        visitor.Keep(await visitor.Do("POST /game/v2/rpc/users/create-guest"));
        await visitor.Do("POST /game/v2/users/me/profiles?withRanking=true", new { name });
        return visitor;
    }

    public void Keep(JObject login)
    {
        Login = login;
        Token = (string?)login["accessToken"];
    }

    /// <summary>Takes a new access token, as the client does when the old one is over.</summary>
    public async Task Renew() =>
        Keep(await Do("POST /account/v2/public/auth/token/refresh", new { refreshToken = (string?)Login["refreshToken"] }));

    /// <summary>Asks for something that must be granted.</summary>
    public async Task<JObject> Do(string request, object? body = null)
    {
        var (status, reply) = await Ask(request, body);
        return status < 400 ? reply : throw new InvalidOperationException($"{request} was refused with {status}: {reply}");
    }

    /// <returns>The error's status word; empty when the request was granted.</returns>
    public async Task<string> Refused(string request, object? body = null)
    {
        var (status, reply) = await Ask(request, body);
        return status < 400 ? "" : (string?)reply["_errorStatus"] ?? "without a word";
    }

    /// <param name="request">Method, blank, path with query.</param>
    public async Task<(int Status, JObject Reply)> Ask(string request, object? body = null)
    {
        var (method, path) = (request.Split(' ')[0], request.Split(' ')[1]);
        using var message = new HttpRequestMessage(new(method), server.Address + path);
        if (Token != null)
        {
            message.Headers.TryAddWithoutValidation("Authorization", "Bearer " + Token);
        }
        if (Captcha != null)
        {
            message.Headers.Add("x-captcha", Captcha);
        }
        if (Device != null)
        {
            message.Headers.Add("x-device", Device);
        }
        if (Signs)
        {
            Sign(message, method, path);
        }
        if (body != null)
        {
            message.Content = new StringContent(body as string ?? JsonConvert.SerializeObject(body), Encoding.UTF8, "application/json");
        }
        using var answer = await http.SendAsync(message);
        return ((int)answer.StatusCode, JObject.Parse(await answer.Content.ReadAsStringAsync()));
    }

    /// <returns>The same client at another server, with the login it has.</returns>
    public Visitor Moved(LocalServer other) => new(other) { Login = Login, Token = Token };

    public Task Cheat(string item, int quantity) => Do($"POST /game/v2/rpc/users/{ID}/cheats/unlock-item", new { quantity, itemIDs = new[] { item } });

    public async Task<int> Held(string item)
    {
        var found = (await Do($"GET /game/v2/users/me/items?limit=100&itemIDs={item}"))["_items"]!;
        return found.HasValues ? (int)found[0]!["quantity"]! : 0;
    }

    private static void Sign(HttpRequestMessage message, string method, string path)
    {
        string date = DateTime.UtcNow.ToString("r", CultureInfo.InvariantCulture);
        byte[] signature = HMACSHA256.HashData(Encoding.ASCII.GetBytes(secretKey), Encoding.ASCII.GetBytes($"date:{date}\n(request-line):{method.ToLowerInvariant()} {path}"));
        message.Headers.TryAddWithoutValidation("X-Hmac-Authorization", $"QJ-HMAC-SHA256 accessKey=\"{accessKey}\",headers=\"date (request-line)\",signature=\"{Convert.ToBase64String(signature)}\"");
        message.Headers.TryAddWithoutValidation("X-Date", date);
    }
}
