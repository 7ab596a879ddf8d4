/*
 * Keeps the player's creatures, their configurations and the teams up to date from replies.
 * Creatures and configurations are changed inside the existing state, which is then marked with
 * forceChanges because the same object is returned. Teams are built as a new object into which the
 * old state is merged. A creature that changed is also handed to the teams, which hold fighters of
 * their own and would otherwise show the old values.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Core;
using MobuMixer.Vessa.Helper;

namespace Mobu;

public sealed class MobusStateReducer : TheReducer<MobusData>
{
    protected override MobusData Reduce(MobusData state, FluxAction action)
    {
        switch (action.Type)
        {
            case FluxActions.Type.GetMyMobus:
                return state.With(action.Reply<MobusData>(Json.Shared));
            case FluxActions.Type.GetMyMobu:
                return Renew(state, action.Reply<MobuData>(Json.Shared));
            case FluxActions.Type.UpgradePartMobu:
            case FluxActions.Type.AwakenMobu:
                // These replies wrap the creature in a record of their own. If the wrapper or the
                // creature is missing, Renew gets null and leaves the state alone.
                return Renew(state, action.Reply<RawUpgradeMobuData>(Json.Plain)?.mobu);
            default:
                return state;
        }
    }

    private static MobusData Renew(MobusData state, MobuData mobu)
    {
        if (mobu != null)
        {
            state.Renew(mobu);
            state.forceChanges = true;
            // Goes to the teams only after the creature itself is renewed, and not at all without
            // a creature.
            GameServerAPI.TeamsState.UpdateTeamData(mobu);
        }
        return state;
    }
}

public sealed class MobuConfigsReducer : TheReducer<MobuConfigsData>
{
    protected override MobuConfigsData Reduce(MobuConfigsData state, FluxAction action)
    {
        switch (action.Type)
        {
            case FluxActions.Type.GetMyMobuConfigs:
            case FluxActions.Type.GetMyMobuConfig:
                var configs = action.Reply<MobuConfigsData>(Json.Shared);
                // The empty slots go before the merge, so that no null charm reaches the state. A
                // missing reply skips this, and With then returns the state unchanged.
                configs?.Items.ForEach(DropEmptySlots);
                return state.With(configs);
            case FluxActions.Type.UpsertMobuConfig when action.Reply<MobuConfig>(Json.Shared) is { } config:
                DropEmptySlots(config);
                state.AddOrReplace(config);
                state.forceChanges = true;
                return state;
            default:
                return state;
        }
    }

    /// <summary>The server sends a part without a charm as null.</summary>
    private static void DropEmptySlots(MobuConfig config)
    {
        // ToList collects the matches first, so that the removal doesn't change the collection
        // while it is being walked.
        foreach (var slot in config.charmPoints.Where(slot => slot.Value == null).ToList())
        {
            config.charmPoints.Remove(slot.Key);
        }
    }
}

public sealed class TeamsStateReducer : TheReducer<TeamsData>
{
    protected override TeamsData Reduce(TeamsData state, FluxAction action)
    {
        switch (action.Type)
        {
            case FluxActions.Type.CreateTeam:
            case FluxActions.Type.UpdateTeam:
            case FluxActions.Type.CreateFakeTeam:
            case FluxActions.Type.UpdateFakeTeam:
            case FluxActions.Type.GetMyTeam:
                return action.Reply<TeamData>(Json.Plain) is { } team ? WithTeam(state, team) : state;
            // Needs both an answer with content and the teamID of the request; otherwise the team
            // stays. The id is parsed as a number for the settings, and Without turns it back into
            // text as the key of the list.
            case FluxActions.Type.DeleteTeam when !string.IsNullOrEmpty(action.response) && action.TryGetValue("teamID", out var id):
                return Without(state, int.Parse($"{id}", CultureInfo.InvariantCulture));
            case FluxActions.Type.GetMyTeams when action.Reply<TeamsData>(Json.Plain) is { } teams:
                TakeOver(teams.Items);
                teams.MergeOld(state);
                return teams;
            default:
                return state;
        }
    }

    /// <summary>
    /// The changed team goes into the new object before the old ones are merged, and has its owner
    /// by then.
    /// </summary>
    private static TeamsData WithTeam(TeamsData state, TeamData team)
    {
        TakeOver([team]);
        var teams = new TeamsData();
        teams.Add(team);
        teams.MergeOld(state);
        // Whoever draws these creatures later need not ask for their genes.
        foreach (var fighter in teams.Items.SelectMany(each => each.fighters))
        {
            GeneStore.instance.Cache(fighter.PackedId, fighter.genesBigInt);
        }
        return teams;
    }

    /// <summary>
    /// The settings look at the store and not at a parameter, so the store has to hold the
    /// remaining teams while they choose. Both exchanges are silent, so listeners don't hear of
    /// this state in between.
    /// </summary>
    private static TeamsData Without(TeamsData state, int id)
    {
        var teams = new TeamsData();
        teams.MergeOld(state);
        teams.Remove($"{id}");
        // The settings choose another main team among those that are left.
        GameServerAPI.Store.SetState(StateName, teams, notify: false);
        ClientData.CommonData?.DeleteMyTeam(id);
        ClientData.CommonData?.SetActiveTeamIfNeed();
        // Puts back what the store held when the reducer began; the remaining teams reach it as
        // the return value.
        GameServerAPI.Store.SetState(StateName, state, notify: false);
        // Waits a frame, so that the settings are checked after this reducer has returned.
        Runner.RunAfterFrames(1, ClientData.CheckSave);
        return teams;
    }

    /// <summary>Members come without their owner, by whom creatures are found. A place that nobody takes may come as well.</summary>
    private static void TakeOver(IEnumerable<TeamData> teams)
    {
        var me = GameServerAPI.LoginState.userID;
        foreach (var team in teams)
        {
            // Empty places go first, because the next line writes to each fighter that is left.
            team.fighters.RemoveAll(fighter => fighter == null);
            team.fighters.ForEach(fighter => fighter.userID = me);
        }
    }
}
