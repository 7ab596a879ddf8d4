using System.Collections.Generic;

namespace Home.Rewards;

/// <summary>The check-ins of creatures. Without events it is empty.</summary>
public partial class MobuCheckinSystem
{
    public List<string> EventIds { get; } = [];
}
