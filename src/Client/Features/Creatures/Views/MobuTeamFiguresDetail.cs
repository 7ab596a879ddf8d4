/*
 * Turns the figures of a team into buttons that open a creature's profile. Setup keeps the team
 * and collects the buttons in slot order; a click finds its button's index and takes the fighter
 * at the same index. The slots must therefore follow the order that SortMembers leaves.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>A click on a creature of a team leads to its profile.</summary>
public class MobuTeamFiguresDetail : Component
{
    [NotInTemplate] public List<Button> listViewMobuButtons = [];

    private TeamData teamData;

    public void Setup(List<PexilRenderer> figureSlots, TeamData team)
    {
        if (team == null)
        {
            return;
        }
        teamData = team;
        team.SortMembers();
        listViewMobuButtons = figureSlots.ConvertAll(slot => slot.Get<Button>());
        foreach (var button in listViewMobuButtons)
        {
            button.Interactable = true;
            button.SetClickListener(() => OnClickViewMobuDetail(button));
        }
    }

    public void OnClickViewMobuDetail(Button button)
    {
        var index = listViewMobuButtons.IndexOf(button);
        // A slot beyond the team finds no fighter, so its click does nothing: index 3 in a team of
        // three gives null.
        if (teamData == null || index < 0 || teamData.fighters.ElementAtOrDefault(index) is not { } member || Find(member) is not { } mobu)
        {
            return;
        }
        // Members that the player has given away by now can't be looked at.
        var members = teamData.fighters.Select(Find).Where(found => found != null).ToList();
        UIManager.Open(UINames.Home.MobuProfile, new MobuProfileView.ViewData { mobuData = mobu, totalMobus = members });
    }

    private static MobuData Find(BaseMobuData member) => GameServerAPI.MobusData.Find(member.Id);
}
