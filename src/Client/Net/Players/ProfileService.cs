using System.Linq;
using Core;

namespace Mobu;

/// <summary>Changes the client's copy of the own profile without asking the server.</summary>
public static class ProfileService
{
    /// <summary>The highest rank that the points reach; null for none.</summary>
    public static VstarRankInfo GetVstarRank(int points) =>
        Locators.DataSystem.Get<VstarRankInfos>().Where(row => row.vstar <= points).MaxBy(row => row.vstar);

    public static void SetVstar(int points)
    {
        if (GetVstarRank(points) is { } row)
        {
            Change(profile => (profile.rank, profile.tier) = (row.rank, row.tier));
        }
    }

    /// <param name="exp">All experience that the player has.</param>
    public static void SetExp(int exp)
    {
        if (Locators.DataSystem.Get<ExpLevelInfos>().GetLevelProgress(exp).curLevelInfo is { } row)
        {
            Change(profile => profile.level = row.level);
        }
    }

    private static void Change(System.Action<ProfileData> change)
    {
        if (GameServerAPI.ProfileState is { } known)
        {
            var profile = Json.Copy(known);
            change(profile);
            GameServerAPI.Store.SetState(ProfileStateReducer.StateName, profile, notify: true);
        }
    }
}
