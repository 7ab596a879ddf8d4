/*
 * Handles the buttons of the team list. What acts on a team works on currentTeam and does nothing
 * when it is null. Use and favourites are kept in Choices and shown at once, while deleting and
 * renaming go out as requests; the list follows when the TeamsData handler reloads it.
 */
using Core;
using UIManagement;

namespace Mobu;

/// <summary>What the player does with the selected team.</summary>
public partial class MyTeamView
{
    private const string Screen = "lobby_team";

    public void OnSelect()
    {
        if (currentTeam == null)
        {
            return;
        }
        Choices.CurrentTeam = currentTeam.teamData.id;
        // All entries renew their mark, since the team used until now has to lose it.
        caches.ForEach(entry => entry.UpdateIsCurrentTeam());
        Hide(ViewTransitionType.None, TimeToSeeChoice);
        Tell("team_select");
    }

    public void OnNewTeam()
    {
        // Opened without data, the editor starts a new team. The callback is set in onShown
        // because the editor's OnBeforeShow clears onHiden.
        UIManager.Open(UINames.Home.TeamDetail, onShown: editor => ((TeamDetailView)editor).onHiden = id =>
        {
            if (Find(id) is { } entry)
            {
                SelectTeam(entry);
            }
        });
        Tell("team_new");
    }

    public void OnEdit()
    {
        if (currentTeam == null)
        {
            return;
        }
        UIManager.Open(UINames.Home.TeamDetail, new TeamDetailView.ViewData { teamData = currentTeam.teamData });
        Tell("team_edit");
    }

    public void OnToggleFavorite()
    {
        if (currentTeam == null)
        {
            return;
        }
        var id = currentTeam.teamData.id;
        Choices.MarkFavoriteTeam(id, !Choices.IsFavoriteTeam(id));
        // Sorts the list again, as favourites come first, and keeps the same team selected.
        ReloadData();
        Tell("team_like");
    }

    public void OnDelete()
    {
        if (currentTeam == null)
        {
            return;
        }
        // The id is taken before the question, so a selection that changes meanwhile can't change
        // which team is deleted.
        var id = currentTeam.teamData.id;
        UIManager.ShowConfirmPopup(I2L.warning, I2L.confirm_delete_team, closable: false, isYes =>
        {
            if (!isYes)
            {
                return;
            }
            AwaitedRequest.Send(FluxActions.DeleteTeam(id));
            Tell("team_delete");
        });
    }

    public void OnChangeTeamName()
    {
        if (currentTeam != null)
        {
            TeamNames.Ask(currentTeam.teamData, renamed => AwaitedRequest.Send(FluxActions.UpdateTeam(renamed)));
        }
    }

    public void OnClick_TeamGuide() => UIManager.Open(UINames.Home.TeamGuide);

    private static void Tell(string deed) => SignalHub.Emit(new ScreenChangeSignal(deed, Screen));
}
