using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Core;
using Newtonsoft.Json.Linq;

namespace Mobu;

/// <summary>
/// Keeps the player's statistics. It also applies the changes of the player's data that any reply may carry, and tells what the player
/// gained by them. The reducers behind it see the states that it wrote.
/// </summary>
public sealed class UserDataReducer : TheReducer<PlayerStats>
{
    protected override PlayerStats Reduce(PlayerStats state, FluxAction action)
    {
        var next = Next(state, action);
        CallQueue.Guard(() => ProcessUserDataChanges(action));
        return next;
    }

    /// <summary>Applies the changes in an action's reply.</summary>
    public static void ProcessUserDataChanges(FluxAction action)
    {
        if (GameServerAPI.ProfileState is not { } profile)
        {
            return;
        }
        // Whoever hears of new items may work out the level anew.
        var (level, craftingLevel) = (profile.level, CraftingService.GetLevel());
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
        ProcessChangeUserItems(action, level, craftingLevel, gains, action.Type);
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
        var mails = changes.All(part => part.userMails);
        var hasNewMail = mails.Exists(mail => GameServerAPI.UserMails.Find(mail.Id) == null);
        Merge(mails, GameServerAPI.UserMails);
        if (hasNewMail)
        {
            SignalHub.Emit(new PlayerTold(I2L.noti_new_mail));
        }
        Merge(changes.All(part => part.claimedLevels), GameServerAPI.UserLevelRewards);
    }

    /// <summary>Dispatches an action and tells what the player gained by it.</summary>
    public static void FetchAndMonitor(FluxAction fluxAction, Action<List<UserItem>> onChanged)
    {
        var tellGains = Monitor(fluxAction);
        GameServerAPI.Dispatch(fluxAction, _ =>
        {
            var gains = tellGains();
            onChanged?.Invoke(gains);
        });
    }

    /// <summary>Fetches all items and tells what the player gained since he last had them.</summary>
    public static async Task FetchAllItemsAndMonitor()
    {
        var tellGains = Monitor(FluxActions.Nothing());
        await BelongingsKeeper.instance.Renew(Belongings.Items);
        tellGains();
    }

    /// <param name="oldLevel">The player's level before.</param>
    public static void ProcessChangeUserItems(FluxAction action, int oldLevel, int oldCraftingLevel, List<UserItem> rewardItems, FluxActions.Type actionType)
    {
        var profile = GameServerAPI.ProfileState;
        // Until the items are there only the server knows the level.
        if (GameServerAPI.UserItems?.Items.Count > 0)
        {
            profile.ReloadLevel();
        }
        if (profile.level > oldLevel)
        {
            GameServerAPI.Store.SetState(ProfileStateReducer.StateName, profile, notify: true);
        }
        if (rewardItems.Count == 0)
        {
            return;
        }
        if (rewardItems.Exists(item => item.itemID == ItemIds.Exp))
        {
            ProfileService.SetExp(GameServerAPI.UserItems.GetQuantity(ItemIds.Exp));
        }
        var changes = ReadChanges(action);
        SignalHub.Emit(new ItemsGained
        {
            By = actionType,
            Items = rewardItems,
            Rewards = changes == null || !action.showRewards ? null : changes.deltaCraftingItems.Count > 0 ? changes.deltaCraftingItems : rewardItems,
            CraftingRewards = changes?.deltaCraftingLevelUpItems,
            OldLevel = oldLevel,
            Level = profile.level,
            OldCraftingLevel = oldCraftingLevel,
            CraftingLevel = CraftingService.GetLevel(),
        });
        foreach (var _ in rewardItems.Where(item => item.Item()?.category == ItemCategory.Mobu))
        {
            MobusLoader.LoadStarterMobus();
        }
    }

    /// <returns>Ends the watch, and tells what the player gained since it began.</returns>
    private static Func<List<UserItem>> Monitor(FluxAction fluxAction)
    {
        var (level, craftingLevel) = (GameServerAPI.ProfileState.level, CraftingService.GetLevel());
        var monitor = new UserDBMonitor();
        monitor.StartMonitor();
        return () =>
        {
            MobusLoader.LoadMissingStarters();
            var gains = monitor.EndMonitorUserItems();
            ProcessChangeUserItems(fluxAction, level, craftingLevel, gains, fluxAction.Type);
            return gains;
        };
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
