using System;
using System.Linq;

namespace Mobu;

public enum FriendStatus
{
    Pending,
    Accepted,
}

/// <summary>Two players who are friends, or one of whom asked the other.</summary>
public class FriendEntry : IUserData, IEquatable<FriendEntry>
{
    public string firstUserID;
    public string secondUserID;
    public FriendStatus friendStatus;

    /// <summary>Who asked.</summary>
    public string fromUserID;
    public DateTime createdAt;

    /// <summary>The same whoever of both stands first.</summary>
    public string Id => string.CompareOrdinal(firstUserID, secondUserID) > 0 ? firstUserID + secondUserID : secondUserID + firstUserID;

    /// <summary>The one who is not the player.</summary>
    public string friendId => firstUserID == Me ? secondUserID : firstUserID;

    public bool isMyRequest => fromUserID == Me;

    private static string Me => GameServerAPI.LoginState.userID;

    public bool Equals(FriendEntry other) =>
        other != null
        && firstUserID == other.firstUserID
        && secondUserID == other.secondUserID
        && friendStatus == other.friendStatus
        && fromUserID == other.fromUserID;

    public override bool Equals(object other) => Equals(other as FriendEntry);

    public override int GetHashCode()
    {
        var hash = firstUserID?.GetHashCode() ?? 0;
        hash = unchecked(hash * 397) ^ (secondUserID?.GetHashCode() ?? 0);
        hash = unchecked(hash * 397) ^ (int)friendStatus;
        return unchecked(hash * 397) ^ (fromUserID?.GetHashCode() ?? 0);
    }
}

/// <summary>The player's friends and the open requests. An entry is found by the other player's id.</summary>
public class FriendsData : UserResponseData<FriendEntry>
{
    public override FriendEntry Find(string id) => Items.FirstOrDefault(entry => entry.friendId == id);
}

public class FriendOnlinesData : UserResponseData<RemoteStateData>;

/// <summary>Somebody of whom the player doesn't want to hear.</summary>
public class BlockedPlayer : IUserData
{
    public string blockedID;
    public string name;

    public string Id => blockedID;
}

public class BlockedPlayersData : UserResponseData<BlockedPlayer>;
