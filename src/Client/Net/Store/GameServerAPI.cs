using System;
using System.Threading.Tasks;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>The way into the store: everybody sends actions here and reads the player's states.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.CreateOnNewScenode, false)]
public partial class GameServerAPI : VessaSingleton<GameServerAPI>
{
    /// <summary>The saved login and profile have been read back.</summary>
    public bool isBeforeLoginLoaded;

    public static LoginData LoginState => throw new NotImplementedException();
    public static ProfileData ProfileState => throw new NotImplementedException();
    public static TeamsData TeamsState => throw new NotImplementedException();
    public static UserItemsData UserItems => throw new NotImplementedException();
    public static MobusData MobusData => throw new NotImplementedException();
    public static MobuConfigsData MobuConfigs => throw new NotImplementedException();
    public static CraftingStats CraftingStats => throw new NotImplementedException();
    public static AddressBookData AddressBookState => throw new NotImplementedException();

    public static void Dispatch(FluxAction action, Action<FluxAction> callback = null) => throw new NotImplementedException();

    public static Task<FluxAction> DispatchAsync(FluxAction action) => throw new NotImplementedException();

    public static void DispatchList(Action<bool> callback, params FluxAction[] actions) => throw new NotImplementedException();

    public static Task<bool> DispatchListAsync(params FluxAction[] actions) => throw new NotImplementedException();

    public static void RegisterStateChangeEvent<T>(Action<T, T> callback)
        where T : ResponseData => throw new NotImplementedException();

    public static void UnregisterStateChangeEvent<T>(Action<T, T> callback)
        where T : ResponseData => throw new NotImplementedException();
}
