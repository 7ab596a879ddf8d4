using System.Collections.Generic;

namespace Mobu.Server;

/// <summary>What a new player starts with.</summary>
internal sealed class NewcomerRow
{
    public List<Item> Items { get; init; } = [];

    /// <summary>Item ids of the starter creatures; the first three form the team.</summary>
    public List<string> Starters { get; init; } = [];

    public string TeamName { get; init; } = "";

    /// <summary>Made-up players who are friends from the beginning, and some who ask to be.</summary>
    public List<string> Friends { get; init; } = [];

    public List<string> FriendRequests { get; init; } = [];
}

internal sealed class MadeUpPlayerRow
{
    public string ID { get; init; } = "";
    public string Name { get; init; } = "";
    public string Avatar { get; init; } = "0;0";
    public int Vstar { get; init; }
    public int Exp { get; init; }

    /// <summary>Creatures of the chain, which only the collectors' ranking counts.</summary>
    public int Collected { get; init; }
    public string? Online { get; init; }
    public int HoursAway { get; init; }
}
