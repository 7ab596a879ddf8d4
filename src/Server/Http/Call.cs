using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Newtonsoft.Json.Linq;

namespace Mobu.Server;

/// <summary>One request as its endpoint sees it. The world is locked while it is answered.</summary>
internal sealed class Call(ServerContext server, HttpContext http, string body)
{
    private Player? me;
    private ItemChanges? items;

    /// <summary>For what happens to a player without a request of his.</summary>
    public Call(ServerContext server, string player) : this(server, new DefaultHttpContext(), "") => me = server.World.Players.GetValueOrDefault(player);

    public ServerContext Server => server;
    public World World => server.World;
    public GameTables Tables => server.Tables;
    public ServerContent Content => server.Content;

    public DateTimeOffset Now { get; } = server.Time.GetUtcNow();
    public long Seconds => Now.ToUnixTimeSeconds();

    /// <summary>The player whose token came with the request.</summary>
    public Player Me => me ?? throw ApiError.BadToken;

    /// <summary>How long the player has been here: 1 on the first day.</summary>
    public int Day => 1 + (int)((Seconds - Me.CreatedAt) / (long)TimeSpan.FromDays(1).TotalSeconds);

    public Session? Session { get; private set; }

    /// <summary>The kept form of the password that came with the request, if it is a right one or a new one.</summary>
    public string? PasswordHash { get; set; }

    /// <summary>What this request does to the player's items.</summary>
    public ItemChanges Items => items ??= new(Me, Tables, Seconds);

    public string BearerToken => Header("Authorization") is var header && header.StartsWith("Bearer ", StringComparison.Ordinal) ? header[7..].Trim() : "";

    public string Header(string name) => http.Request.Headers[name].ToString();

    public void Admit(Access access)
    {
        if (access == Access.Open)
        {
            return;
        }
        if (access == Access.Signed)
        {
            RequestSignature.Check(this, server.Settings, http.Request.Method, http.Features.GetRequiredFeature<IHttpRequestFeature>().RawTarget);
        }
        Session = server.Sessions.Find(BearerToken, Now) ?? throw ApiError.BadToken;
        me = World.Players.GetValueOrDefault(Session.PlayerID) ?? throw ApiError.BadToken;
        if (Seconds - me.LastOnline >= (long)TimeSpan.FromDays(7).TotalSeconds)
        {
            Mails.Send(this, "away");
        }
        me.LastOnline = Seconds;
        // The clock may have been ahead once.
        me.LastClaimedAfk = Math.Min(me.LastClaimedAfk, Seconds);
    }

    public T Body<T>() where T : class => BodyOrNone<T>() ?? throw ApiError.Invalid("The request needs a body.");

    public T? BodyOrNone<T>() where T : class
    {
        var token = Json.Read<JToken>(body);
        if (token is T whole)
        {
            return whole;
        }
        if (token is JContainer container && container.DescendantsAndSelf().OfType<JArray>().Any(list => list.Any(element => element.Type == JTokenType.Null)))
        {
            throw ApiError.Invalid("The request holds a list with gaps.");
        }
        return token?.ToObject<T>(Json.Serializer);
    }

    public string Route(string name) => (string)http.Request.RouteValues[name]!;

    public long Number(string name, string what) =>
        long.TryParse(Route(name), NumberStyles.None, CultureInfo.InvariantCulture, out long number) ? number : throw ApiError.Missing(what);

    public string? Query(string name) => http.Request.Query[name].FirstOrDefault();

    public string[] QueryList(string name) => [.. http.Request.Query[name].OfType<string>()];

    public int Query(string name, int otherwise) =>
        int.TryParse(Query(name), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number) ? number : otherwise;

    public T Query<T>(string name, T otherwise) where T : struct, Enum =>
        Enum.TryParse<T>(Query(name), ignoreCase: true, out var value) ? value : otherwise;

    /// <summary>The part of a list that the query asks for, with the numbers by which the client asks for the rest.</summary>
    public Page<T> Page<T>(IEnumerable<T> all, int defaultLimit = 100)
    {
        List<T> list = [.. all];
        int offset = Math.Max(0, Query("offset", 0));
        int limit = Math.Clamp(Query("limit", defaultLimit), 1, 1000);
        return new([.. list.Skip(offset).Take(limit)], new(limit, offset, list.Count, offset + limit < list.Count));
    }
}
