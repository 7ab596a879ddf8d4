using System.Collections.Generic;
using Newtonsoft.Json;

namespace Mobu;

public interface IRankTier
{
    SeasonRank rank { get; set; }

    int tier { get; set; }
}

public class RankTier : IRankTier
{
    public SeasonRank rank { get; set; }

    public int tier { get; set; }
}

/// <summary>A player as others see him.</summary>
public partial class IProfileData : ResponseData, IRankTier
{
    public string userID;
    public string name;
    public string avatar = "0;0";

    [JsonProperty]
    public SeasonRank rank { get; set; }

    [JsonProperty]
    public int tier { get; set; } = 4;
}

/// <summary>The whole profile, which only its owner gets.</summary>
public partial class ProfileData : IProfileData
{
    public int level = 1;
    public string kavriAddress;
    public int craftingLevel;
    public int timesOfNameChanged;
    public long banUntil;
    public long lastOnline;
    public bool isScholar;
    public List<KavriAddress> addresses;
}

public class KavriAddress
{
    public const string kTypeMPC = "mpc";
    public const string kTypeSeedPhrase = "seedphrase";

    public string address;
    public string type;
}

/// <summary>The profiles of others that were seen lately.</summary>
public partial class AddressBookData : ResponseData
{
    public Dictionary<string, IProfileData> items = [];

    public IProfileData GetProfile(string userId) => userId != null && items.TryGetValue(userId, out var profile) ? profile : null;
}
