/*
 * Describes a player's team: a numbered, renamable list of fighters, each with its own position.
 */
using System.Collections.Generic;

namespace Mobu.Server;

internal sealed class Team
{
    public int ID { get; init; }
    public string Name { get; set; } = "";
    public List<TeamMember> Fighters { get; set; } = [];
}

internal sealed record TeamMember(long ID, MobuType MobuType, int Position);
