/*
 * Shows a team as an entry in the list, with the faces of its members. SetInfo fills an entry and
 * may be called again with another team, as MyTeamView reuses its entries. A click changes nothing
 * here: it raises OnClickTeam, and the view answers with SetSelected.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu;

public delegate void TeamEntryEvent(HomeTeamEntry entry);

/// <summary>A team in the list of teams.</summary>
public class HomeTeamEntry : Component
{
    public Label nameText;
    public List<TeamFace> faces = [];
    public KavriSpiritView spirit;
    public SceneObject selected;
    public SceneObject favourite;
    public SceneObject inUse;

    public event TeamEntryEvent OnClickTeam;

    [NotInTemplate] public TeamData teamData { get; private set; }

    public void SetInfo(TeamData team)
    {
        teamData = team;
        nameText.SafeText(team.name);
        // The faces follow the sorted order, the same in which MyTeamView shows the members.
        team.SortMembers();
        for (var i = 0; i < faces.Count; i++)
        {
            // A team with fewer members than faces passes null, which hides the face.
            faces[i].Show(team.fighters.ElementAtOrDefault(i));
        }
        favourite.SafeActive(ClientData.CommonData.IsFavoriteTeam(team.id));
        spirit.OrNull()?.SetData(team.kavriSpirit, team.haveMobuLocked);
        UpdateIsCurrentTeam();
    }

    /// <summary>
    /// Separate from SetInfo because the team in use can change while the entry's team stays the
    /// same.
    /// </summary>
    public void UpdateIsCurrentTeam() => inUse.SafeActive(teamData != null && teamData.id == ClientData.CommonData.currentTeam);

    public void SetSelected(bool on) => selected.SafeActive(on);

    public void OnClick() => OnClickTeam?.Invoke(this);
}

/// <summary>The face of a member, with what keeps it from playing.</summary>
public class TeamFace : Component
{
    public CreaturePortrait portrait;
    public BanMobuView banView;
    public LoanMarks loan;
    public MetamorphPetalView morphPetal;
    public SceneObject lostEquipment;

    public void Show(TeamMemberData member)
    {
        // False for null as well as for an empty member, so below this check there is a member to
        // show.
        var isTaken = member is { IsValid: true };
        this.SafeActive(isTaken);
        if (!isTaken)
        {
            return;
        }
        portrait.Show(member);
        banView.BanInfo = member.bannedInfo;
        loan.Show(member);
        morphPetal.SetupIfWarning(member, true);
        lostEquipment.SafeActive(member.ShouldShowRCWarning());
    }
}
