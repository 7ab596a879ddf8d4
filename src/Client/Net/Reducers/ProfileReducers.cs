/*
 * Keeps the player's profile, the two leaderboards and an address book of profiles seen. The book
 * listens to the same replies as the other reducers and reads them for itself, so one reply can
 * change several states. Profiles and rows go through fixTier before they are stored. The profile
 * and the address book are also restored from saved data; the leaderboards are not.
 */
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;

namespace Mobu;

public sealed class ProfileStateReducer() : BaseReducer(StateName, () => new ProfileData())
{
    /// <summary>
    /// Public because the state is also set from outside the reducer, as when the player's level
    /// has risen.
    /// </summary>
    public static readonly string StateName = NameOf("profile");

    public override ResponseData Reduce(ResponseData state, FluxAction action)
    {
        switch (action.Type)
        {
            case FluxActions.Type.RestoreData:
                return Restored<ProfileData>(action) ?? state;
            case FluxActions.Type.CreateProfile:
            case FluxActions.Type.UpdateName:
            case FluxActions.Type.UpdateAvatar:
            case FluxActions.Type.GetMyProfile:
                // A reply without a profile, as after a failure to change the name, keeps the one
                // that is there.
                return action.Reply<ProfileData>(Json.Shared)?.fixTier() ?? state;
            default:
                return state;
        }
    }
}

public sealed class LeaderboardStateReducer() : BaseReducer(StateName, () => new LeaderboardData())
{
    public static readonly string StateName = NameOf("leaderboard");

    public override ResponseData Reduce(ResponseData state, FluxAction action) =>
        action.Type == FluxActions.Type.GetLeaderboard ? Read<LeaderboardData>(action) ?? state : state;

    /// <summary>
    /// Serves both leaderboards, and the address book, which reads either board as the common base
    /// type. Null means that there was no board in the reply, and the callers keep their state.
    /// </summary>
    internal static T Read<T>(FluxAction action)
        where T : LeaderboardData
    {
        var board = action.Reply<T>(Json.Shared);
        board?.Items.ForEach(row => row.fixTier());
        return board;
    }
}

public sealed class SeasonLeaderboardStateReducer() : BaseReducer(StateName, () => new SeasonLeaderboardData())
{
    public static readonly string StateName = NameOf("season_leaderboard");

    public override ResponseData Reduce(ResponseData state, FluxAction action) =>
        action.Type == FluxActions.Type.GetSeasonLeaderboard ? LeaderboardStateReducer.Read<SeasonLeaderboardData>(action) ?? state : state;
}

/// <summary>Remembers everybody whose profile came by.</summary>
public sealed class AddressBookStateReducer() : BaseReducer(StateName, () => new AddressBookData())
{
    public static readonly string StateName = NameOf("address_book");

    public override ResponseData Reduce(ResponseData state, FluxAction action)
    {
        if (action.Type == FluxActions.Type.RestoreData)
        {
            return Restored<AddressBookData>(action) ?? state;
        }
        var seen = new AddressBookData();
        foreach (var profile in Read(action))
        {
            if (!string.IsNullOrEmpty(profile.userID))
            {
                // If a player stands twice in one reply, the first entry counts. Those without an
                // id can't be found again and are left out.
                seen.items.TryAdd(profile.userID, profile);
            }
        }
        // What was just seen is the base and the older entries are merged into it. With nobody
        // seen, the state itself is returned and no new object is made.
        return seen.items.Count > 0 ? seen.MergeOld((AddressBookData)state) : state;
    }

    /// <summary>
    /// Gives an empty list for each action without profiles, so Reduce needs no check for null.
    /// </summary>
    private static IEnumerable<IProfileData> Read(FluxAction action)
    {
        switch (action.Type)
        {
            case FluxActions.Type.GetLeaderboard:
            case FluxActions.Type.GetSeasonLeaderboard:
                return (LeaderboardStateReducer.Read<LeaderboardData>(action)?.Items ?? []).Select(SeenNow);
            case FluxActions.Type.GetProfile when action.Reply<ProfileData>(Json.Plain) is { } other:
                return [SeenNow(other.fixTier())];
            // What others see of the player is asked anew, so a battle shows the name and the portrait that he has just chosen.
            case FluxActions.Type.GetMyProfile or FluxActions.Type.UpdateName or FluxActions.Type.UpdateAvatar when action.Reply<ProfileData>(Json.Plain) is { } own:
                // Passed on without SeenNow, so lastUpdate stays as the reply has it and the entry
                // doesn't pass for fresh.
                return [own.fixTier()];
            default:
                return [];
        }
    }

    /// <summary>
    /// Stamps the profile itself in Unix seconds, and returns the same object.
    /// </summary>
    private static IProfileData SeenNow(IProfileData profile)
    {
        profile.lastUpdate = Time.UtcNow.ToUnixTimeS();
        return profile;
    }
}
