/*
 * Loads what belongs to the logged-in player: statistics, settings, mobus, teams and items.
 * LoadUserDBJob is a coroutine with a retry loop of its own, while the others derive from
 * InsistingLoadJob and supply only TryLoad. A failed attempt leads to Prompt.RetryLoadAsync, and
 * the whole load then begins again.
 */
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
            // The three requests are sent again together, even if only one of them failed.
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
            // The await matters: returning the bare task would let its exception slip past the
            // catch below.
            return await TryLoad();
        }
        catch (Exception exception)
        {
            EngineLog.Exception(exception, $"{Name} failed");
            return false;
        }
    }

    /// <summary>
    /// False and an exception both mean another attempt, so an implementation must bear being
    /// called repeatedly.
    /// </summary>
    protected abstract Task<bool> TryLoad();

    /// <summary>
    /// A null page counts as failed. An empty dictionary counts as complete, since All is true for
    /// no elements.
    /// </summary>
    protected static bool IsComplete(Dictionary<int, FluxAction> pages) => pages.Values.All(page => page is { IsSucceed: true });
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
        // One failed page fails the attempt, and checkChange stays untouched until all have come.
        if (!IsComplete(await FluxActions.GetAllUserItems()))
        {
            return false;
        }
        // What comes from now on is new to the player.
        UserItemService.instance.checkChange = true;
        return true;
    }
}
