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
    public static List<string> QuerySuggestFriends()
    {
        var known = GameServerAPI.FriendsState.Items.Select(entry => entry.friendId).Append(GameServerAPI.LoginState.userID).ToHashSet();
        return GameServerAPI.AddressBookState.items.Keys.Where(userId => !known.Contains(userId)).ToList();
    }

    private static bool IsFresh(IProfileData profile) =>
        Time.UtcNow.ToUnixTimeS() - profile.lastUpdate <= HttpConstants.Current.common.cacheProfileTimeout;
}
