/*
 * Asks for a team name of 1 to 255 characters and hands the caller a renamed copy, so the team
 * passed in keeps its old name.
 */
using System;
using UIManagement;

namespace Mobu;

public static class TeamNames
{
    public const int Longest = 255;

    /// <param name="rename">Gets a copy of the team with its new name.</param>
    public static void Ask(TeamData team, Action<TeamData> rename) => UIManager.Open(UINames.Dialog.CommonPromt, new CommonPromt.ViewData
    {
        title = I2L.new_team_name,
        defaultValue = team.name,
        minLength = 1,
        maxLength = Longest,
        onOk = name =>
        {
            var renamed = team.Copy();
            renamed.name = name;
            rename(renamed);
        },
    });
}
