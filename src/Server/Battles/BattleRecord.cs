/*
 * Holds the data of one finished battle as a tree: the record, its players, and the fighters and
 * rewards of each. BattleArchive writes it as JSON and reads it back at the next start, so
 * renaming a member loses its value in files already kept.
 */
using System.Collections.Generic;

namespace Mobu.Server;

/// <summary>A battle of the past, as the players' history shows it.</summary>
internal sealed record BattleRecord
{
    /// <summary>
    /// Names the battle's files in the archive, so it must be unique and fit for a file name.
    /// </summary>
    public required string Uuid { get; init; }
    public required string Mode { get; init; }

    /// <summary>Such as "ranked_pvb".</summary>
    public required string Type { get; init; }

    public long StartedAt { get; init; }
    /// <summary>
    /// The archive sorts by this when it loads.
    /// </summary>
    public long EndedAt { get; init; }

    /// <summary>The winner's place among the players; 2 is a draw.</summary>
    public int Winner { get; init; }

    public string EndReason { get; init; } = "Normal";
    public int Turns { get; init; }
    public int Node { get; init; }
    public int ChimeraTeam { get; init; }
    public List<string> Chimeras { get; init; } = [];
    /// <summary>
    /// Winner is a place in this list, so its order must be kept.
    /// </summary>
    public List<RecordedPlayer> Players { get; init; } = [];

    /// <summary>
    /// Follows from Mode and can't be set by itself.
    /// </summary>
    public bool IsAdventure => Mode == "pve";
}

internal sealed record RecordedPlayer
{
    public string UserID { get; init; } = "";
    public bool IsComputer { get; init; }
    public string? Rank { get; init; }
    public int Tier { get; init; }
    public int TopRank { get; init; }
    public int OldVstar { get; init; }
    public int NewVstar { get; init; }
    public int CardsPlayed { get; init; }

    /// <summary>Of the team's health, in percent.</summary>
    public double HealthLeft { get; init; }

    public int TeamID { get; init; }
    public string TeamName { get; init; } = "";
    public List<RecordedFighter> Fighters { get; init; } = [];
    public List<Item> Rewards { get; init; } = [];
}

/// <summary>
/// Members that a kept file lacks take the defaults given here, so texts and lists are then empty
/// and not null.
/// </summary>
internal sealed record RecordedFighter
{
    public long MobuID { get; init; }
    public string MobuType { get; init; } = "";
    public string Name { get; init; } = "";
    public string Genes { get; init; } = "";
    public int Position { get; init; }
    public Dictionary<string, string> Charms { get; init; } = [];
    public IReadOnlyList<string> Runes { get; init; } = [];
}
