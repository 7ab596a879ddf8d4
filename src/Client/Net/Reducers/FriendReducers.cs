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
            case FluxActions.Type.GetFriends when !string.IsNullOrEmpty(action.response):
                return Json.Shared.Read<FriendsData>(action.response) ?? state;
            case FluxActions.Type.GetFriend:
            case FluxActions.Type.AddFriend:
            case FluxActions.Type.AcceptFriend:
                return string.IsNullOrEmpty(action.response) || Json.Shared.Read<FriendEntry>(action.response) is not { } entry
                    ? state
                    : (FriendsData)new FriendsData().Add(entry).MergeOld(state);
            case FluxActions.Type.Unfriend:
            case FluxActions.Type.RejectFriend:
                return Without(state, action, entry => entry.friendId == Entry(action, "friendID"));
            case FluxActions.Type.BlockUser:
                return Without(state, action, entry => entry.friendId == Entry(action, "userID"));
            case FluxActions.Type.RejectAllFriendRequests:
                return Without(state, action, entry => entry.friendStatus == FriendStatus.Pending && !entry.isMyRequest);
            default:
                return state;
        }
    }

    private static string Entry(FluxAction action, string key) => $"{action.GetValueOrDefault(key)}";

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
    protected override FriendOnlinesData Reduce(FriendOnlinesData state, FluxAction action) =>
        action.Type == FluxActions.Type.GetFriendsWithState && !string.IsNullOrEmpty(action.response)
            && Json.Plain.Read<FriendOnlinesData>(action.response) is { } reply
            ? (FriendOnlinesData)reply.MergeOld(state)
            : state;
}
