/*
 * Keeps the friends, their online states and the blocked players. A reply with a whole list of
 * friends or blocked players takes the place of the state, while a single change is worked into a
 * new object merged from the old one, so the old state keeps its entries. Blocking a player is
 * handled twice: one reducer drops the friend, the other adds the block.
 */
using System;
using System.Collections.Generic;
using Core;

namespace Mobu;

public sealed class FriendsStateReducer : TheReducer<FriendsData>
{
    protected override FriendsData Reduce(FriendsData state, FluxAction action)
    {
        switch (action.Type)
        {
            case FluxActions.Type.GetFriends:
                return action.Reply<FriendsData>(Json.Shared) ?? state;
            case FluxActions.Type.GetFriend:
            case FluxActions.Type.AddFriend:
            case FluxActions.Type.AcceptFriend:
                // The new entry is added before the old ones are merged in. A reply without an
                // entry keeps the state.
                return action.Reply<FriendEntry>(Json.Shared) is { } entry ? (FriendsData)new FriendsData().Add(entry).MergeOld(state) : state;
            case FluxActions.Type.Unfriend:
            case FluxActions.Type.RejectFriend:
                // The request names the player under "friendID" here and under "userID" for a
                // block; both are compared with friendId.
                return Without(state, action, entry => entry.friendId == Entry(action, "friendID"));
            case FluxActions.Type.BlockUser:
                return Without(state, action, entry => entry.friendId == Entry(action, "userID"));
            case FluxActions.Type.RejectAllFriendRequests:
                // Drops only what others asked of the player. His own open requests and his
                // accepted friends stay.
                return Without(state, action, entry => entry.friendStatus == FriendStatus.Pending && !entry.isMyRequest);
            default:
                return state;
        }
    }

    private static string Entry(FluxAction action, string key) => $"{action.GetValueOrDefault(key)}";

    /// <summary>
    /// Goes by the request alone: the reply isn't read, it only must have come without an error.
    /// The removal works on a merged copy, so the entries are still in the old state.
    /// </summary>
    private static FriendsData Without(FriendsData state, FluxAction action, Predicate<FriendEntry> isGone)
    {
        if (action.error != null)
        {
            return state;
        }
        var friends = (FriendsData)new FriendsData().MergeOld(state);
        friends.RemoveAll(isGone);
        return friends;
    }
}

public sealed class FriendOnlineStateReducer : TheReducer<FriendOnlinesData>
{
    /// <summary>
    /// Unlike the list of friends, the reply doesn't replace the state: the old entries are merged
    /// into it.
    /// </summary>
    protected override FriendOnlinesData Reduce(FriendOnlinesData state, FluxAction action) =>
        action.Type == FluxActions.Type.GetFriendsWithState && action.Reply<FriendOnlinesData>(Json.Plain) is { } reply
            ? (FriendOnlinesData)reply.MergeOld(state)
            : state;
}

public sealed class BlockedPlayersReducer : TheReducer<BlockedPlayersData>
{
    protected override BlockedPlayersData Reduce(BlockedPlayersData state, FluxAction action)
    {
        switch (action.Type)
        {
            case FluxActions.Type.GetBlockedUsers:
                return action.Reply<BlockedPlayersData>(Json.Shared) ?? state;
            case FluxActions.Type.BlockUser when action.error == null:
                // The record is made from the request, so it has only the id until the whole list
                // is loaded again.
                return (BlockedPlayersData)new BlockedPlayersData().MergeOld(state).Add(new() { blockedID = $"{action["userID"]}" });
            case FluxActions.Type.UnblockUser when action.error == null:
                var others = (BlockedPlayersData)new BlockedPlayersData().MergeOld(state);
                others.Remove($"{action["userID"]}");
                return others;
            default:
                return state;
        }
    }
}
