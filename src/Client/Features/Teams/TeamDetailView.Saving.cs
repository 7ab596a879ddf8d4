/*
 * Closes the editor, saves the team and renames it. OnSave checks members and name, Save creates
 * or updates depending on isNew, and OnUpsertTeamCallback reports the result. Renaming an existing
 * team takes a separate way, which sends a copy and leaves the editor open. Each request shows the
 * loading sign under the view's name, and its callback hides it under the same name first.
 */
using Core;
using UIManagement;

namespace Mobu;

public partial class TeamDetailView
{
    private const string NewTeamScreen = "team_new";

    public void OnClose()
    {
        if (!hasChanges)
        {
            Hide();
            return;
        }
        UIManager.ShowConfirmPopup(I2L.warning, I2L.discard_changes_question, closable: false, I2L.discard, I2L.cancel, isYes =>
        {
            if (isYes)
            {
                Hide();
                SignalHub.Emit(new ScreenChangeSignal("team_discard", NewTeamScreen));
            }
        });
    }

    public void OnSave()
    {
        // FillPlaces pads the team with empty members, so a single empty one means that the team
        // is not complete.
        if (teamData.fighters.Exists(member => !member.IsValid))
        {
            UIManager.ShowMessagePopup(I2L.error, I2L.invalid_team);
            return;
        }
        // An empty field falls back on its placeholder. For an existing team the field is hidden
        // but still holds the name, set by OnBeforeShow or after a rename.
        var name = inputTeamName.Text.Length > 0 ? inputTeamName.Text : inputTeamName.Placeholder.Text;
        if (string.IsNullOrWhiteSpace(name))
        {
            UIManager.ShowMessagePopup(I2L.error, I2L.invalid_team_name);
            return;
        }
        Save(name);
    }

    /// <summary>
    /// Only a lost answer brings its own message; other failures show the usual one.
    /// </summary>
    private static string Reason(FluxAction failed, string usual) => failed.error?.errorStatus == ErrorMessage.AnswerLost ? failed.error.errorMessage2L : usual;

    private void Save(string name)
    {
        teamData.name = name;
        UIManager.ShowLoading(viewProperty.Name);
        GameServerAPI.Dispatch(isNew ? FluxActions.CreateTeam(teamData) : FluxActions.UpdateTeam(teamData), OnUpsertTeamCallback);
        if (isNew)
        {
            SignalHub.Emit(new ScreenChangeSignal("team_save", NewTeamScreen));
        }
    }

    private void OnUpsertTeamCallback(FluxAction action)
    {
        UIManager.HideLoading(viewProperty.Name);
        // A success whose reply can't be read as a team counts as a failure, since the saved id
        // and members are needed below.
        if (!action.IsSucceed || action.Reply<TeamData>(Json.Plain) is not { } saved)
        {
            UIManager.ShowMessagePopup(I2L.error, Reason(action, I2L.save_team_fail), closable: true, Hide);
            return;
        }
        // Cleared before the popup, so that TeamsData arriving meanwhile may refresh the editor
        // again.
        hasChanges = false;
        UIManager.ShowMessagePopup(I2L.success, I2L.save_team_success).SetOnHidden(_ =>
        {
            // Taken out and cleared before Hide, so it is told only once, and only after the
            // editor was told to close; MyTeamView then selects the team by this id.
            var tell = onHiden;
            onHiden = null;
            Hide();
            tell?.Invoke(saved.id);
        });
        // Goes out at once, without waiting for the popup to close.
        SignalHub.Emit(new MobuTeamCreateSignal { mobus = saved.fighters });
    }

    public void OnClickEditTeamName()
    {
        // A new team has no saved name to change; it gets its name from the input field.
        if (isNew || teamData == null)
        {
            return;
        }
        // Ask hands over a copy, so taking out the empty members below doesn't touch the team on
        // the screen.
        TeamNames.Ask(teamData, renamed =>
        {
            // As where a borrowed creature stood.
            renamed.fighters.RemoveAll(member => !member.IsValid);
            UIManager.ShowLoading(viewProperty.Name);
            GameServerAPI.Dispatch(FluxActions.UpdateTeam(renamed), OnChangeTeamNameCallBack);
        });
    }

    private void OnChangeTeamNameCallBack(FluxAction action)
    {
        UIManager.HideLoading(viewProperty.Name);
        if (!action.IsSucceed || action.Reply<TeamData>(Json.Plain) is not { } saved)
        {
            UIManager.ShowMessagePopup(I2L.error, Reason(action, I2L.edit_team_name_fail));
            return;
        }
        // The new name went with the team as it stands here.
        hasChanges = false;
        // Only the name is taken from the answer; the members on the screen stay as they are.
        teamData.name = saved.name;
        txtTitle.SafeText(saved.name);
        inputTeamName.SetQuietly(saved.name);
        UIManager.ShowMessagePopup(I2L.success, I2L.edit_team_name_success);
    }
}
