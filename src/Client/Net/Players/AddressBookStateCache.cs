using System;
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>Gives the profile of any player, from memory while it is fresh.</summary>
public static partial class AddressBookStateCache
{
    private const int UserIdLength = 36;

    /// <summary>Calls back once: with what is known of the player, or null.</summary>
    public static void GetProfile(string userId, Action<IProfileData> callback)
    {
        if (userId is not { Length: UserIdLength } || userId.Contains(' '))
        {
            callback?.Invoke(null);
        }
        else if (GameServerAPI.ProfileState is { } own && own.userID == userId)
        {
            callback?.Invoke(own);
        }
        else if (GameServerAPI.AddressBookState.GetProfile(userId) is { } known && IsFresh(known))
        {
            callback?.Invoke(known);
        }
        else
        {
            GameServerAPI.Dispatch(FluxActions.GetProfile(userId), _ => callback?.Invoke(GameServerAPI.AddressBookState.GetProfile(userId)));
        }
    }

    /// <summary>The same for a widget that may show another player before the answer is there; then it isn't called.</summary>
    public static void GetProfile(Component widget, string userId, Action<IProfileData> callback)
    {
        var isAwaited = LateArrivals.Await(widget);
        GetProfile(userId, profile =>
        {
            if (isAwaited())
            {
                callback(profile);
            }
        });
    }

    /// <summary>Players who were seen and have nothing to do with this one yet.</summary>
    public static List<string> QuerySuggestFriends() => WithoutSettled(GameServerAPI.AddressBookState.items.Keys, userId => userId).ToList();

    /// <summary>Leaves only those who can be asked to be friends: not the player himself, nor whom he is bound to already or has blocked.</summary>
    public static IEnumerable<T> WithoutSettled<T>(IEnumerable<T> players, Func<T, string> idOf)
    {
        HashSet<string> settled =
        [
            GameServerAPI.LoginState.userID,
            .. GameServerAPI.FriendsState.Items.Select(entry => entry.friendId),
            .. GameServerAPI.BlockedPlayers.Items.Select(player => player.blockedID),
        ];
        return players.Where(player => !settled.Contains(idOf(player)));
    }

    private static bool IsFresh(IProfileData profile) =>
        Time.UtcNow.ToUnixTimeS() - profile.lastUpdate <= HttpConstants.Current.common.cacheProfileTimeout;
}
