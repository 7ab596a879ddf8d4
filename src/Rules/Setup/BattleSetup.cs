using System.Collections.Generic;
using System.Linq;

namespace Mobu.Rules;

/// <summary>What a battle begins with. The first player has the first turn.</summary>
public sealed record BattleSetup
{
    public required BattleMode Mode { get; init; }

    /// <summary>Two, or the one who meets chimeras.</summary>
    public required IReadOnlyList<PlayerSetup> Players { get; init; }

    public ulong Seed { get; init; }

    /// <summary>Who waits in the adventure.</summary>
    public ChimeraTeam? Chimeras { get; init; }

    /// <summary>The node of the adventure's map.</summary>
    public int Node { get; init; }

    /// <summary>What clients call the mode, such as "ranked_pvp".</summary>
    public string BattleType { get; init; } = "practice_pvb";

    public string Uuid { get; init; } = "";
    public string CreatedAt { get; init; } = "";
}

public sealed record PlayerSetup
{
    public required IReadOnlyList<FighterSetup> Fighters { get; init; }

    /// <summary>Boons for the whole team, by id.</summary>
    public IReadOnlyList<string> Boons { get; init; } = [];

    public string UserId { get; init; } = "";
    public string Name { get; init; } = "";
    public string TeamId { get; init; } = "";
    public string TeamName { get; init; } = "";
    public string? Rank { get; init; }
    public byte? Tier { get; init; }
}

/// <summary>A creature as it comes into the battle.</summary>
public sealed record FighterSetup
{
    /// <summary>Such as "starter_7_ann": kind, number and owner.</summary>
    public required string Id { get; init; }
    public string Name { get; init; } = "";
    public required string Class { get; init; }
    public int Level { get; init; } = 1;
    public int Stage { get; init; }
    public string Genes { get; init; } = "";
    public string GenesMetamorph { get; init; } = "";

    /// <summary>Of body and parts; runes add theirs.</summary>
    public required int Health { get; init; }

    /// <summary>What is left of it from the battle before; none for all of it.</summary>
    public int? Left { get; init; }

    public required IReadOnlyList<CardSetup> Cards { get; init; }
    public IReadOnlyList<string> Runes { get; init; } = [];
    public IReadOnlyList<string> Boons { get; init; } = [];

    public int HealthWithRunes(BattleTables tables) => Health + Health * Runes.Sum(id => tables.Runes[id].HealthPercent) / 100;
}

/// <param name="Ability">Such as "beast-horn-02".</param>
/// <param name="Charm">The charm that the card wears.</param>
public sealed record CardSetup(string Ability, int Stage, string? Charm = null);
