using System.Collections.Generic;
using System.Linq;

namespace Mobu;

/// <summary>
/// What a call changed about the player. Any reply of the game API may carry it, at its top or in a block of its own; both count.
/// </summary>
public class UserDataChanges
{
    public UserDataChanges userData;
    public readonly List<UserPity> pities = [];

    /// <summary>With their new totals.</summary>
    public readonly List<UserItem> userItems = [];
    public readonly List<UserMail> userMails = [];
    public readonly List<UserLevelReward> claimedLevels = [];

    /// <summary>What a craft made.</summary>
    public readonly List<UserItem> deltaCraftingItems = [];

    /// <summary>What the crafting level gave that the craft reached.</summary>
    public readonly List<UserItem> deltaCraftingLevelUpItems = [];

    /// <summary>The records of one kind from both places. What stands there twice counts as it is said last.</summary>
    public List<T> All<T>(System.Func<UserDataChanges, List<T>> kind)
        where T : class, IUserData =>
        [.. kind(this).Concat(userData == null ? [] : kind(userData)).Where(record => record?.Id != null).GroupBy(record => record.Id).Select(same => same.Last())];
}
