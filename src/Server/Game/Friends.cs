/*
 * Keeps friendships, requests and blocks. A friendship or request is one entry in
 * World.Friendships that both players share, with the one who asked in FromUserID, so removing it
 * ends it for both. Lists and lookups go through Mine, which also accepts requests on behalf of
 * made-up players while it is being read. Ask and Accept change entries and send a push to the
 * other player, while blocks are ids kept with the player who blocks.
 */
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Server;

internal static class Friends
{
    /// <summary>Made-up players take so many seconds to accept a request.</summary>
    private const int hesitation = 5;

    /// <summary>
    /// Asking reads only FriendID, blocking only BlockID.
    /// </summary>
    private sealed record Choice(string? FriendID, string? BlockID);

    public static void Map(Routes game)
    {
        game.Get("/users/me/friends", call => call.Page(Mine(call)));
        game.Get("/users/me/friends/states", call => call.Page(
            Accepted(call).Select(friend => States.Reply(call, friend))));
        game.Post("/users/me/friends", Ask);
        game.Get("/users/me/friends/{id}", call => Entry(call, call.Route("id")));
        game.Put("/users/me/friends/{id}", Accept);
        game.Delete("/users/me/friends/{id}", call =>
        {
            // Pending entries are found as well, so this also withdraws one's own request or turns
            // down another's. The search is over before the removal, as a list mustn't change
            // while it is read.
            var entry = Entry(call, call.Route("id"));
            call.World.Friendships.Remove(entry);
            call.Server.Push.Send(entry.OtherThan(call.Me.ID)!, "unfriended");
            return null;
        });
        game.Delete("/users/me/friends/friend-requests", call =>
        {
            // Drops only requests that others sent to this player; his own and the accepted
            // friendships stay.
            call.World.Friendships.RemoveAll(entry =>
                entry.FriendStatus == FriendStatus.Pending && entry.OtherThan(call.Me.ID) != null && entry.FromUserID != call.Me.ID);
            return null;
        });

        game.Get("/users/me/friends/block", call => call.Page(
            call.Me.Blocked.Where(id => call.Query("userID") is not { Length: > 0 } asked || asked == id)
                .Select(id => new { blockedID = id, name = call.World.Players.GetValueOrDefault(id)?.Name ?? "" })));
        game.Post("/users/me/friends/block", call =>
        {
            var player = Other(call, call.Body<Choice>().BlockID);
            call.Me.Blocked.Add(player.ID);
            // Ends a friendship or request whichever of the two had asked. Unblocking later
            // doesn't bring it back.
            call.World.Friendships.RemoveAll(entry => entry.IsBetween(call.Me.ID, player.ID));
            return null;
        });
        game.Delete("/users/me/friends/unblock/{id}", call =>
            call.Me.Blocked.Remove(call.Route("id")) ? null : throw ApiError.Missing("blocked player"));
    }

    /// <summary>
    /// Each entry's other player must still be in World.Players, since the lookup throws on an
    /// unknown id.
    /// </summary>
    public static IEnumerable<Player> Accepted(Call call) =>
        Mine(call).Where(entry => entry.FriendStatus == FriendStatus.Accepted).Select(entry => call.World.Players[entry.OtherThan(call.Me.ID)!]);

    /// <returns>A player who is a friend of the one who asks.</returns>
    public static Player Find(Call call, string? id) => Accepted(call).FirstOrDefault(friend => friend.ID == id) ?? throw ApiError.Missing("friend");

    private static IEnumerable<Friendship> Mine(Call call)
    {
        // Reads the shared list lazily, so callers must not add or remove entries until they are
        // done. Changing an entry's status, as below, leaves the list itself alone and is allowed.
        foreach (var entry in call.World.Friendships.Where(entry => entry.OtherThan(call.Me.ID) != null))
        {
            // No timer accepts for made-up players: a request made at second 100 is accepted by
            // the first read at 105 or later. Those whose Online is null leave it pending.
            if (entry.FriendStatus == FriendStatus.Pending && entry.FromUserID == call.Me.ID
                && call.World.Players[entry.OtherThan(call.Me.ID)!].MadeUp is { Online: not null }
                && call.Seconds - entry.RequestedAt >= hesitation)
            {
                entry.FriendStatus = FriendStatus.Accepted;
            }
            yield return entry;
        }
    }

    private static Friendship Entry(Call call, string id) =>
        Mine(call).FirstOrDefault(entry => entry.OtherThan(call.Me.ID) == id) ?? throw ApiError.Missing("friend");

    private static Player Other(Call call, string? id)
    {
        var player = Profiles.Find(call, id ?? "");
        return player != call.Me ? player : throw ApiError.Unfit("ERR_THAT_IS_YOU", "That is you.");
    }

    private static object Ask(Call call)
    {
        var friend = Other(call, call.Body<Choice>().FriendID);
        // Looks in both directions, so a request that the other player has sent is found too and
        // accepted below instead of adding a second entry.
        var known = call.World.Friendships.Find(entry => entry.IsBetween(call.Me.ID, friend.ID));
        if (known?.FriendStatus == FriendStatus.Pending && known.FromUserID == friend.ID)
        {
            // Both want the same.
            return Accept(call, known);
        }
        // Keeps it to one entry for two players, which Entry relies on when it takes the first
        // match.
        if (known != null)
        {
            throw new ApiError(409010, "ERR_FRIEND_REQUEST_EXISTS", "You are friends already, or one of you has asked.");
        }
        // A block by either side is enough. Blocking has removed the entry between the two, so
        // this check is what stops a new one.
        if (friend.Blocked.Contains(call.Me.ID) || call.Me.Blocked.Contains(friend.ID))
        {
            throw new ApiError(403010, "ERR_USER_IS_BLOCKED", "This player can't be asked.");
        }
        var entry = Friendship.Ask(call.Me.ID, friend.ID, call.Now);
        call.World.Friendships.Add(entry);
        call.Server.Push.Send(friend.ID, "friend_requested");
        return entry;
    }

    private static object Accept(Call call)
    {
        var entry = Entry(call, call.Route("id"));
        // Without this, a player could make himself anyone's friend by asking and then accepting.
        if (entry.FromUserID == call.Me.ID)
        {
            throw ApiError.NotNow("ERR_OWN_REQUEST", "Only the other player can accept your request.");
        }
        return Accept(call, entry);
    }

    private static Friendship Accept(Call call, Friendship entry)
    {
        entry.FriendStatus = FriendStatus.Accepted;
        // Goes to the one who asked. Both callers have made sure that this isn't the player who
        // accepts.
        call.Server.Push.Send(entry.FromUserID, "friend_accepted");
        return entry;
    }
}
