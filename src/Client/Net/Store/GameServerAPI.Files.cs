/*
 * Keeps the store's states in files, one for each state, and reads them back. Restoring decrypts a
 * file's text and dispatches it as an action, from which the reducer of that name rebuilds its
 * state. In the other direction, StorePersist runs as a middleware that writes a state on
 * PersistData and deletes its file on RemoveData. The login has to be restored first and cleared
 * last, because its user ID leads to the folder of the other states.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Core;
using Engine;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>Brings the login back after a restart, and clears the states when it ends.</summary>
public sealed partial class GameServerAPI
{
    /// <summary>
    /// GetStatePath looks names up here: these files lie directly in the data folder, as they must
    /// be found before a user ID is known. Moving a reducer between the two arrays also moves its
    /// file.
    /// </summary>
    private readonly BaseReducer[] beforeLoginReducers = [new LoginStateReducer(), new ProfileStateReducer()];

    private readonly BaseReducer[] afterLoginReducers =
    [
        new TeamsStateReducer(),
        new CraftingDataReducer(),
        new UserDataReducer(),
        new UserItemsReducer(),
        new UserMailsReducer(),
        new MobusStateReducer(),
        new MobuConfigsReducer(),
        new SeasonLeaderboardStateReducer(),
        new LeaderboardStateReducer(),
        new FriendsStateReducer(),
        new FriendOnlineStateReducer(),
        new BlockedPlayersReducer(),
        new AddressBookStateReducer(),
        new RemoteConfigStateReducer(),
        new ClientDataReducer(),
        new ServerAssetStateReducer(),
        new DailyEventReducer(),
        new UserLevelRewardsReducer(),
    ];

    /// <summary>The saved login and profile have been read back.</summary>
    public bool isBeforeLoginLoaded;
    /// <summary>
    /// Tells that the restoring is over, not that it found anything: it also becomes true when
    /// there was no file.
    /// </summary>
    public bool isAfterLoginLoaded;

    /// <summary>The states of a player lie in a folder of his own. Empty without a player: then there is no file.</summary>
    public static string GetStatePath(string stateName)
    {
        if (Array.Exists(instance.beforeLoginReducers, reducer => reducer.name == stateName))
        {
            return Path.Combine(DataStorageUtils.DataFolder, stateName);
        }
        var user = LoginState?.userID;
        if (string.IsNullOrEmpty(user))
        {
            return "";
        }
        DataStorageUtils.EnsureFolder(user);
        return Path.Combine(DataStorageUtils.GetFolderPath(user), stateName);
    }

    public void RestoreBeforeLoginStates() => Restore(beforeLoginReducers, isLoaded => isBeforeLoginLoaded = isLoaded);

    /// <summary>
    /// Needs the restored login. Without a user ID each path is empty, no file is found, and the
    /// flag turns true with nothing restored.
    /// </summary>
    public void RestoreAfterLoginStates() => Restore(afterLoginReducers, isLoaded => isAfterLoginLoaded = isLoaded);

    /// <returns>Whether there was a file.</returns>
    public static bool RestoreState(string stateName)
    {
        try
        {
            var path = GetStatePath(stateName);
            if (!File.Exists(path))
            {
                return false;
            }
            Logger.Info($"Restoring state: {stateName} - {path}");
            // True means only that the text was dispatched. A reducer that can't read it fails
            // inside the store, which doesn't reach this catch; a failed decryption does, and
            // gives false.
            Dispatch(FluxActions.RestoreData(stateName, Decrypt(File.ReadAllText(path))));
            return true;
        }
        catch (Exception exception)
        {
            Logger.Error($"Can not restore {stateName}\n{exception.Message}");
            return false;
        }
    }

    public void ClearBeforeStates() => Clear(beforeLoginReducers);

    public void ClearAfterLoginStates()
    {
        Clear(afterLoginReducers);
        Array.ForEach(afterLoginReducers, reducer => Logger.Info("Clear after login state: " + reducer.name));
    }

    public void ClearAllStates()
    {
        // The order matters: once the login state is reset, the player's folder can't be found and
        // his files would stay behind.
        ClearAfterLoginStates();
        ClearBeforeStates();
    }

    /// <summary>Ends the login here even when the account service can't be reached.</summary>
    public void Logout(Action onComplete = null)
    {
        RemoveAllListeners();
        ClearAfterLoginStates();
        // The callback runs whether or not the action failed, so the login ends here in both
        // cases. Until then the login state is left in place for the action.
        Dispatch(FluxActions.LogOut(), _ =>
        {
            ClearBeforeStates();
            isBeforeLoginLoaded = false;
            isAfterLoginLoaded = false;
            onComplete?.Invoke();
        });
    }

    public static string Encrypt(string text) => ProtectedText.Encrypt(text);

    /// <summary>Gives back a text that was never protected as it is.</summary>
    public static string Decrypt(string text) => text.AsSpan().TrimStart() is ['{', ..] ? text : ProtectedText.Decrypt(text);

    private static void Restore(BaseReducer[] reducers, Action<bool> setLoaded)
    {
        setLoaded(false);
        // Subscribed before the dispatches, because they can finish, and raise the event, before
        // RestoreState returns.
        DataStore.eventAllWorkDone += () => setLoaded(true);
        // Count visits each reducer, whereas Any would stop at the first file found. At zero
        // nothing was dispatched that would raise the event, so the flag is set directly.
        if (reducers.Count(reducer => RestoreState(reducer.name)) == 0)
        {
            setLoaded(true);
        }
    }

    private static void Clear(BaseReducer[] reducers)
    {
        foreach (var reducer in reducers)
        {
            // The callback comes after the reducers, so the default replaces whatever they
            // returned. It also comes when deleting the file failed, since the store hands a
            // failed action on.
            Dispatch(FluxActions.RemoveData(reducer.name), _ => Store.SetState(reducer.name, reducer.GetDefault(), notify: false));
        }
    }

    private static void StorePersist(StateCollection state, FluxAction action, Action<FluxAction> next)
    {
        var stateName = action.GetValueOrDefault("stateName") as string;
        switch (action.Type)
        {
            case FluxActions.Type.RemoveData:
                Logger.Info("Remove data " + stateName);
                if (GetStatePath(stateName) is { Length: > 0 } path)
                {
                    // A file that doesn't exist is no error for File.Delete, so a state that was
                    // never written can be removed too.
                    File.Delete(path);
                }
                break;
            case FluxActions.Type.PersistData when stateName != null:
                Write(stateName, state.GetState(stateName));
                break;
        }
        // Reached for other action types as well: the store waits until a middleware hands its
        // action on.
        next(action);
    }

    private static void Write(string stateName, ResponseData data)
    {
        try
        {
            var path = GetStatePath(stateName);
            if (path.Length > 0)
            {
                Logger.Info("Write data " + stateName);
                // A missing state throws before the file is touched, so the catch below logs it
                // and an earlier file stays as it was.
                var text = Encrypt(Json.Shared.Write(data ?? throw new InvalidOperationException("There is no such state"), Formatting.Indented));
                AtomicFile.Write(path, text, isPrivate: true);
            }
        }
        catch (Exception exception)
        {
            Logger.Error($"Can not store {stateName}\n{exception.Message}");
        }
    }
}
