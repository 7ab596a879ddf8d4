using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Core;
using Engine;

namespace Mobu;

/// <summary>Statistics and settings of the player.</summary>
public class LoadUserDBJob : CoroutineJob
{
    protected override IEnumerator ExecuteCoroutine()
    {
        while (true)
        {
            var load = GameServerAPI.DispatchListAsync(FluxActions.GetPlayerStats(), FluxActions.GetCraftingStats(), FluxActions.GetClientData());
            yield return load;
            // An answer that is no settings record leaves none, and every screen needs them.
            if (load.Result && ClientData.CommonData != null)
            {
                ClientData.CheckSave();
                yield break;
            }
            yield return Prompt.RetryLoadAsync();
            yield return null;
        }
    }
}

/// <summary>Loads until it works or the player leaves.</summary>
public abstract class InsistingLoadJob : AsyncJob
{
    protected override async Task ExecuteAsync()
    {
        while (!await TryLoadSafely())
        {
            await Prompt.RetryLoadAsync();
        }
    }

    private async Task<bool> TryLoadSafely()
    {
        try
        {
            return await TryLoad();
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception, $"{Name} failed");
            return false;
        }
    }

    protected abstract Task<bool> TryLoad();

    protected static bool IsComplete(Dictionary<int, FluxAction> pages) => pages.Values.All(page => page is { IsSucceed: true });
}

/// <summary>Loads what the game can do without: whatever an answer holds, the start goes on.</summary>
public abstract class OptionalLoadJob : AsyncJob
{
    protected override async Task ExecuteAsync()
    {
        try
        {
            await Load();
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception, $"{Name} is given up");
        }
    }

    protected abstract Task Load();
}

public class LoadMyMobusJob : InsistingLoadJob
{
    public override float Weight => 5;

    protected override Task<bool> TryLoad() => MobusLoader.LoadAll();
}

public class LoadMyTeamsJob : InsistingLoadJob
{
    protected override async Task<bool> TryLoad() => IsComplete(await FluxActions.GetAllTeams());
}

public class LoadUserItemsJob : InsistingLoadJob
{
    public override float Weight => 2;

    protected override async Task<bool> TryLoad()
    {
        if (!IsComplete(await FluxActions.GetAllUserItems()))
        {
            return false;
        }
        // What comes from now on is new to the player.
        UserItemService.instance.checkChange = true;
        return true;
    }
}

public class FetchStartUserData : OptionalLoadJob
{
    protected override Task Load() => Task.WhenAll(Locators.GameAPIService.GetMyRank(), Locators.GameAPIService.GetRankRewards());
}

public class GetMissionListJob : OptionalLoadJob
{
    protected override Task Load() => Locators.GameAPIService.GetMissions();
}

public class LoadBlessingData : OptionalLoadJob
{
    protected override Task Load() => HttpConstants.Current.common.enableBlessings
        ? Task.WhenAll(Locators.GameAPIService.GetBlessingInfos(), Locators.GameAPIService.GetUserBlessingData())
        : Task.CompletedTask;
}

public class PreloadShopDataJob : CoroutineJob
{
    public override float Weight => 3;

    protected override IEnumerator ExecuteCoroutine()
    {
        if (!HttpConstants.Current.common.enableShop)
        {
            yield break;
        }
        var isLoaded = false;
        ShopService.instance.Load(() => isLoaded = true);
        yield return new WaitUntil(() => isLoaded);
    }
}

public class PreloadDailyEventDataJob : CoroutineJob
{
    protected override IEnumerator ExecuteCoroutine()
    {
        var load = GameServerAPI.DispatchAsync(FluxActions.GetListDailyReward());
        yield return load;
        if (load.Result.IsSucceed && Json.TryRead<DailyLoginInfo>(load.Result.response) is { } info)
        {
            Locators.DataSystem.Set(info);
        }
    }
}

public class LoadUserLevelRewardsJob : Job
{
    private const int Rewards = 100;

    public override bool CompleteAfterExecution => false;

    protected override void Execute() => GameServerAPI.Dispatch(FluxActions.GetUserLevelRewards(0, Rewards), _ => Complete());
}

/// <summary>A team that lacks somebody can't play, so it goes.</summary>
public class ValidateTeamsJob : OptionalLoadJob
{
    private const int TeamSize = 3;

    public override float Weight => 0;

    protected override async Task Load()
    {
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
