/*
 * Deletes each team of the logged-in player whose count of non-null fighters isn't three, then
 * lets the client data settle on an active team.
 */
using System.Linq;
using System.Threading.Tasks;

namespace Mobu;

/// <summary>A team that lacks somebody can't play, so it goes.</summary>
public class ValidateTeamsJob : OptionalLoadJob
{
    private const int TeamSize = 3;

    public override float Weight => 0;

    protected override async Task Load()
    {
        // ToArray ends the query before any deletion is dispatched.
        var broken = GameServerAPI.TeamsState.GetTeamsOf(GameServerAPI.LoginState.userID)
            .Where(team => team.fighters.Count(fighter => fighter != null) != TeamSize)
            .Select(team => FluxActions.DeleteTeam(team.id)).ToArray();
        if (broken.Length > 0)
        {
            await GameServerAPI.DispatchListAsync(broken);
        }
        ClientData.CommonData?.SetActiveTeamIfNeed();
    }
}
