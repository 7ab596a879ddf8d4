using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json;

namespace Mobu;

public interface IRankTier
{
    SeasonRank rank { get; set; }

    int tier { get; set; }
}

public class RankTier : IRankTier
{
    [JsonProperty]
    public SeasonRank rank { get; set; }

    [JsonProperty]
    public int tier { get; set; }
}

/// <summary>A player as others see him.</summary>
public partial class IProfileData : ResponseData, IRankTier
{
    private const string Chimera = "chimera";

    public string userID;
    public string name;

    /// <summary>The numbers of the picture and its border.</summary>
    public string avatar = "0;0";

    [JsonProperty]
    public SeasonRank rank { get; set; }

    [JsonProperty]
    public int tier { get; set; } = 4;

    public string avatarIndex => avatar?.Split(';')[0] is { Length: > 0 } index ? index : "0";

    public string borderIndex => avatar?.Split(';')[^1] is { Length: > 0 } index ? index : "0";

    public AvatarInfo avatarInfo => userID == Chimera
        ? new AvatarInfo { image = "avatar/chimera.png" }
        : Find(Locators.DataSystem?.Get<AvatarInfos>(), avatarIndex, AvatarInfoExt.GetIndex);

    public BorderInfo borderInfo => Find(Locators.DataSystem?.Get<BorderInfos>(), borderIndex, BorderInfoExt.GetIndex);

    /// <summary>The highest rank has no tiers.</summary>
    public IProfileData fixTier()
    {
        if (rank == SeasonRank.Challenger)
        {
            tier = 0;
        }
        return this;
    }

    /// <summary>By its number, else by its id, else by a part of its id; the first one for an unknown number.</summary>
    private static T Find<T>(DataDict<T> rows, string index, Func<T, string> getIndex)
        where T : class, IIdentifiable, IItemRef =>
        rows?.Find(row => getIndex(row) == index)
        ?? rows?.Find(row => row.ItemId == index)
        ?? rows?.Find(row => row.ItemId.Contains(index, StringComparison.Ordinal))
        ?? rows?.FirstOrDefault();
}

/// <summary>The whole profile, which only its owner gets.</summary>
public partial class ProfileData : IProfileData
{
    public int level = 1;
    public string kavriAddress;
    public int craftingLevel;
    public int timesOfNameChanged;

    /// <summary>Unix seconds.</summary>
    public long banUntil;
    public long lastOnline;

    /// <summary>Plays with what others lent.</summary>
    public bool isScholar;
    public List<KavriAddress> addresses;

    public string GetSeedPhraseAddress() => AddressOf(KavriAddress.kTypeSeedPhrase) ?? kavriAddress;

    public string GetMPCAddress() => AddressOf(KavriAddress.kTypeMPC);

    /// <summary>Works the level out from the player's experience.</summary>
    /// <returns>Whether it changed.</returns>
    public bool ReloadLevel()
    {
        var before = level;
        if (Locators.DataSystem == null || GameServerAPI.UserItems?.Find(ItemIds.Exp) is not { } exp)
        {
            level = 1;
        }
        else if (Locators.DataSystem.Get<ExpLevelInfos>().GetLevelProgress(exp.quantity) is { curLevelInfo: { } current })
        {
            level = current.level;
        }
        return level != before;
    }

    private string AddressOf(string type) => addresses?.Find(address => address.type == type)?.address;
}

/// <summary>A wallet of the player.</summary>
public class KavriAddress
{
    public const string kTypeMPC = "mpc";
    public const string kTypeSeedPhrase = "seedphrase";

    public string address;
    public string type;
}

/// <summary>A row of a leaderboard.</summary>
public class RankProfileData : IProfileData, IUserData
{
    public int vstar;

    /// <summary>The place on the board.</summary>
    public int topRank;

    public string Id => userID;
}

public class LeaderboardData : UserResponseData<RankProfileData>;

public class SeasonLeaderboardData : LeaderboardData;

/// <summary>The profiles of others that were seen lately.</summary>
public partial class AddressBookData : ResponseData
{
    public Dictionary<string, IProfileData> items = [];

    public IProfileData GetProfile(string userId) => userId == null ? null : items.GetValueOrDefault(userId);

    /// <summary>The own entries are the newer ones.</summary>
    public AddressBookData MergeOld(AddressBookData oldData)
    {
        foreach (var (userId, profile) in oldData.items)
        {
            items.TryAdd(userId, profile);
        }
        return this;
    }
}
