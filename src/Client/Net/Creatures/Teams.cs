using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Core;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>A creature with its place in a team.</summary>
public partial class TeamMemberData : MobuData
{
    public int position;

    /// <summary>False for a place that nobody takes.</summary>
    public bool IsValid => !string.IsNullOrEmpty(genes);

    /// <summary>The player's list of creatures knows best who has it now.</summary>
    public void RenewOwnership() => ownership = DelegationUtils.GetMyMobuOwnership(Id);

    public static TeamMemberData Clone(MobuData creature) => Json.Plain.Read<TeamMemberData>(Json.Plain.Write(creature));
}

/// <summary>Creatures that go into battle together.</summary>
public partial class TeamData : IUserData
{
    /// <summary>Of the copy that the adventure makes for a run.</summary>
    public const string RunName = "#Roguelike";

    public int id;
    public string name;

    /// <summary>The player's id.</summary>
    public string owner;

    /// <summary>For an owner without a profile, such as the computer.</summary>
    [JsonIgnore]
    public string ownerName;

    /// <summary>For the same; null when nobody told.</summary>
    [JsonIgnore]
    public RankTier ownerRank;
    public List<TeamMemberData> fighters = [];

    [JsonProperty]
    public string Id => id.ToString(CultureInfo.InvariantCulture);

    /// <summary>None to choose. Its name tells it also when the answer with its id was lost.</summary>
    public bool IsForRun => name == RunName;

    /// <summary>How many members of the chain can play.</summary>
    public int kavriSpirit => fighters.Count(fighter => fighter.IsKavri() && !fighter.IsLocked && !fighter.IsBanned());

    public bool haveMobuLocked => fighters.Exists(fighter => fighter.IsLocked);

    public bool haveMobuBanned => fighters.Exists(fighter => fighter.IsBanned());

    public TeamData Copy() => Json.Plain.Read<TeamData>(Json.Plain.Write(this));

    /// <summary>The highest place comes first.</summary>
    public void SortMembers() => fighters.SortDescBy(fighter => fighter.position);
}

public partial class TeamsData : UserResponseData<TeamData>
{
    public List<TeamData> GetTeamsOf(string clientId) => FindAll(team => team.owner == clientId);

    /// <summary>Renews a creature wherever it stands in a team.</summary>
    public void UpdateTeamData(MobuData creature)
    {
        var members = Items.Select(team => team.fighters.Find(fighter => fighter.PackedId == creature.PackedId)).Where(member => member != null).ToList();
        members.ForEach(member => member.UpdateData(creature));
        if (members.Count > 0)
        {
            GameServerAPI.DispatchStateChanged(GameServerAPI.TeamsState);
        }
    }
}
