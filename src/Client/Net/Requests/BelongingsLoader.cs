/*
 * Fetches one kind of the player's belongings in full and gives the caller a task to wait on. Load
 * picks the route: some kinds need a single dispatch, some join several tasks, and items, teams,
 * check-ins and the login have a helper here because their answers need an order or follow-up
 * work. The fetched records aren't handed back; callers read them from the state held by
 * GameServerAPI once the task has ended.
 */
using System.Linq;
using System.Threading.Tasks;
using Core;
using Home.Rewards;

namespace Mobu;

/// <summary>How each of the player's belongings is asked for as a whole.</summary>
internal static class BelongingsLoader
{
    private static GameAPIService Service => Locators.GameAPIService;

    /// <summary>
    /// Matches one value at a time. A combination such as Items | Teams equals none of the cases,
    /// so it ends at the default and loads nothing.
    /// </summary>
    public static Task Load(Belongings part) => part switch
    {
        Belongings.Items => LoadItems(),
        Belongings.Creatures => Task.WhenAll(MobusLoader.LoadStarterMobus(), MobusLoader.LoadAllKavriMobus()),
        Belongings.Equipment => MobusLoader.LoadAllMobuConfigs(),
        Belongings.Teams => LoadTeams(),
        Belongings.Crafting => GameServerAPI.DispatchAsync(FluxActions.GetCraftingStats()),
        Belongings.Mails => GameServerAPI.DispatchAsync(FluxActions.GetMails()),
        Belongings.Friends => GameServerAPI.DispatchAsync(FluxActions.GetFriends()),
        Belongings.Blocked => GameServerAPI.DispatchAsync(FluxActions.GetBlockedUsers()),
        Belongings.Profile => GameServerAPI.DispatchAsync(FluxActions.GetMyProfile()),
        Belongings.Login => LoadLogin(),
        Belongings.Statistics => GameServerAPI.DispatchAsync(FluxActions.GetPlayerStats()),
        Belongings.LevelRewards => GameServerAPI.DispatchAsync(FluxActions.GetUserLevelRewards()),
        Belongings.DailyRewards => Task.WhenAll(GameServerAPI.DailyEventData.userDailyEventDatas.Keys.Select(id => GameServerAPI.DispatchAsync(FluxActions.GetUserDailyReward(id)))),
        Belongings.RankRewards => Task.WhenAll(Service.GetMyRank(showError: false), Service.GetRankRewards(showError: false)),
        Belongings.CheckIns => LoadCheckIns(),
        Belongings.Missions => Service.GetMissions(),
        Belongings.Blessings => Task.WhenAll(Service.GetBlessingInfos(), Service.GetUserBlessingData()),
        _ => Task.CompletedTask,
    };

    private static async Task LoadItems()
    {
        // Must end first, since the steps below work from the items it stored.
        await FluxActions.GetAllUserItems(showRewards: false);
        // With no items there is nothing to read the experience from, so the profile keeps what it
        // had.
        if (GameServerAPI.UserItems?.Items.Count > 0)
        {
            ProfileService.SetExp(GameServerAPI.UserItems.GetQuantity(ItemIds.Exp));
        }
        await MobusLoader.LoadMissingStarters();
    }

    /// <summary>A team that the server doesn't name any more was deleted.</summary>
    private static async Task LoadTeams()
    {
        var pages = (await FluxActions.GetAllTeams()).Values;
        // After a failed page a team may be missing from the answers and yet exist, so nothing is
        // forgotten then.
        if (pages.All(page => page.IsSucceed))
        {
            var named = pages.SelectMany(page => page.Reply<TeamsData>(Json.Plain).Items).Select(team => team.id).ToHashSet();
            // If the state holds teams 1, 2 and 3 and the pages name 1 and 3, team 2 is forgotten.
            GameServerAPI.TeamsState.FindAll(team => !named.Contains(team.id)).ForEach(gone => GameServerAPI.Dispatch(FluxActions.ForgetTeam(gone.id)));
        }
    }

    /// <summary>One after the other, since their tabs keep the order of the answers.</summary>
    private static async Task LoadCheckIns()
    {
        // Walks a copy, so that a change to the collection during an await can't break the loop.
        foreach (var info in Locators.DataSystem.Get<MobuCheckinInfos>().ToList())
        {
            await Service.GetMobuCheckin(info.eventId);
        }
    }

    /// <summary>The token tells what kind of account it is.</summary>
    private static Task LoadLogin()
    {
        var end = new TaskCompletionSource();
        // The callback's argument is dropped: the task tells that the refresh ended, not that it
        // succeeded. It relies on being called back exactly once, as a second SetResult would
        // throw and a missing one would leave the caller waiting.
        TokenRefresher.RefreshToken(_ => end.SetResult());
        return end.Task;
    }
}
