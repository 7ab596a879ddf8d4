using System.Collections.Generic;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>A creature of the player.</summary>
public partial class MobuData : BaseMobuData, IIdentifiable
{
}

/// <summary>A creature as a figure in battle.</summary>
public class FighterMobuData : MobuData
{
    public bool isMoprhed;
}

public class MobuCustomRenderData : FighterMobuData
{
    public float accessoryScale = 100;
}

public partial class MobusData : UserResponseData<MobuData>
{
}

/// <summary>A creature with its place in a team.</summary>
public partial class TeamMemberData : MobuData
{
    public int position;
}

public partial class TeamData : IUserData
{
    public int id;
    public string name;
    public string owner;
    public List<TeamMemberData> fighters = [];

    [JsonProperty]
    public string Id => id.ToString(System.Globalization.CultureInfo.InvariantCulture);
}

public partial class TeamsData : UserResponseData<TeamData>
{
}

public enum MobuSortMode
{
    Level,
    ID,
    HP,
}
