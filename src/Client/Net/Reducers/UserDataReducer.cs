using System;
using System.Collections.Generic;
using System.Linq;
using Core;
using Newtonsoft.Json.Linq;

namespace Mobu;

/// <summary>
/// Keeps the player's statistics. It also applies the changes of the player's data that any reply may carry, and queues what opens at
/// home because of them. The reducers behind it see the states that it wrote.
/// </summary>
public sealed partial class UserDataReducer : TheReducer<PlayerStats>
{
    protected override PlayerStats Reduce(PlayerStats state, FluxAction action)
    {
        var next = Next(state, action);
        DataStore.Guard(() => ProcessUserDataChanges(action));
        return next;
    }

    /// <summary>Applies the changes in an action's reply.</summary>
    public static void ProcessUserDataChanges(FluxAction action)
    {
        if (GameServerAPI.ProfileState is not { } profile)
        {
            return;
        }
        var craftingLevel = CraftingService.GetLevel();
        var monitor = new UserDBMonitor();
        monitor.StartMonitor();
        List<UserItem> gains;
        try
        {
            ProcessUserDatas(action);
        }
        finally
        {
            gains = monitor.EndMonitorUserItems();
        }
        ProcessChangeUserItems(action, profile.level, craftingLevel, gains, action.Type);
        SignalHub.Emit(new RewardItemAddSignal { items = gains });
    }

    public static void ProcessUserDatas(FluxAction action)
    {
        if (ReadChanges(action) is { } changes)
        {
            ProcessUserDatas(changes);
        }
    }

    public static void ProcessUserDatas(UserDataChanges changes)
    {
        if (changes.All(part => part.pities) is { Count: > 0 } pities)
        {
            Set(new CraftingStats { pities = pities }.MergeOldPities(GameServerAPI.CraftingStats));
        }
        Merge(changes.All(part => part.userItems), GameServerAPI.UserItems);
        if (changes.All(part => part.userMails) is { Count: > 0 } mails)
        {
            Merge(mails, GameServerAPI.UserMails);
            PlayerNotices.Tell(I2L.noti_new_mail);
        }
        Merge(changes.All(part => part.claimedLevels), GameServerAPI.UserLevelRewards);
    }

    /// <summary>Dispatches an action and tells what the player gained by it.</summary>
    public static void FetchAndMonitor(FluxAction fluxAction, Action<List<UserItem>> onChanged)
    {
        var profile = GameServerAPI.ProfileState;
        var craftingLevel = CraftingService.GetLevel();
        var monitor = new UserDBMonitor();
        monitor.StartMonitor();
        GameServerAPI.Dispatch(fluxAction, _ =>
        {
            // Each starter comes as an item; when the numbers differ, one is missing among the creatures.
            if (GameServerAPI.UserItems.Items.Count(item => item.itemID?.StartsWith("mobu", StringComparison.Ordinal) == true)
                != GameServerAPI.MobusData.Items.Count(mobu => mobu.IsStarter()))
            {
                MobusLoader.LoadStarterMobus();
            }
            var gains = monitor.EndMonitorUserItems();
            ProcessChangeUserItems(fluxAction, profile.level, craftingLevel, gains, fluxAction.Type);
            onChanged?.Invoke(gains);
        });
    }

    private static PlayerStats Next(PlayerStats state, FluxAction action)
    {
        switch (action.Type)
        {
            case FluxActions.Type.GetPlayerStats:
                return action.Reply<PlayerStats>(Json.Plain) ?? state;
            case FluxActions.Type.ClaimAfkReward when JsonHelper.GetLong(action.Reply<JObject>(Json.Plain), "lastClaimed", -1) is not -1 and var lastClaimed:
                var stats = Json.Copy(state);
                stats.lastClaimedAfk = lastClaimed;
                return stats;
            default:
                return state;
        }
    }

    private static UserDataChanges ReadChanges(FluxAction action) => action?.Reply<UserDataChanges>(Json.Plain);

    /// <summary>The changed records come first, then what was there before.</summary>
    private static void Merge<TState, TRecord>(List<TRecord> changed, TState state)
        where TState : UserResponseData<TRecord>, new()
        where TRecord : class, IUserData
    {
        if (changed.Count > 0)
        {
            Set((TState)new TState().AddRange(changed).MergeOld(state));
        }
    }

    private static void Set<TState>(TState state)
        where TState : ResponseData, new() => GameServerAPI.Store.SetState(TheReducer<TState>.StateName, state, notify: true);
}
