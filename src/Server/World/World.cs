using System.Collections.Generic;
using Newtonsoft.Json;

namespace Mobu.Server;

/// <summary>Everything that changes: what the players own, did and are to each other. Whoever touches it holds its lock.</summary>
internal sealed class World
{
    /// <summary>Signs the access tokens.</summary>
    public string? TokenKey { get; set; }

    public Dictionary<string, Player> Players { get; } = [];
    public Dictionary<string, Account> Accounts { get; } = [];
    public Dictionary<string, Session> Sessions { get; } = [];
    public List<Friendship> Friendships { get; } = [];

    /// <summary>The last number given to a team, a loadout, a mail or a creature.</summary>
    public int LastNumber { get; set; } = 1000;

    /// <summary>Only a damaged file has any. Nobody could log in with them.</summary>
    [JsonIgnore]
    public bool HasGaps => Players.ContainsValue(null!) || Sessions.ContainsValue(null!);

    public int NextNumber() => ++LastNumber;
}
