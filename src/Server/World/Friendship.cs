using System;
using System.Globalization;

namespace Mobu.Server;

internal enum FriendStatus { Pending, Accepted }

/// <summary>Two players who are friends, or of whom one asked the other.</summary>
internal sealed class Friendship
{
    public required string FirstUserID { get; init; }
    public required string SecondUserID { get; init; }
    public required string FromUserID { get; init; }
    public FriendStatus FriendStatus { get; set; }
    public required string CreatedAt { get; init; }

    /// <summary>Unix seconds.</summary>
    public long RequestedAt { get; init; }

    public static Friendship Ask(string from, string to, DateTimeOffset now) => new()
    {
        FirstUserID = from,
        SecondUserID = to,
        FromUserID = from,
        CreatedAt = now.UtcDateTime.ToString("yyyy-MM-ddTHH:mm:ssZ", CultureInfo.InvariantCulture),
        RequestedAt = now.ToUnixTimeSeconds(),
    };

    public bool IsBetween(string one, string other) => OtherThan(one) == other;

    /// <returns>None for someone who has no part in it.</returns>
    public string? OtherThan(string player) =>
        FirstUserID == player ? SecondUserID : SecondUserID == player ? FirstUserID : null;
}
