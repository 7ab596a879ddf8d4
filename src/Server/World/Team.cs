using System.Collections.Generic;

namespace Mobu.Server;

sealed class Team
{
    public int ID { get; init; }
    public string Name { get; set; } = "";
    public List<TeamMember> Fighters { get; set; } = [];
}

sealed record TeamMember(long ID, MobuType MobuType, int Position);
