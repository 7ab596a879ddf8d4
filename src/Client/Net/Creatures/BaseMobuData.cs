using System;
using System.Collections.Generic;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>A creature as the game API gives it, with what its genes say.</summary>
public partial class BaseMobuData : IUserData
{
    public long id;
    public MobuType mobuType;
    public string userID;
    public MobuClass @class;
    public string name;
    public string genes;
    public string genesMetamorph;
    public Ownership ownership;

    [JsonProperty]
    protected int stage;

    public Stats stats = new();
    public long playableAt;
    public long giftedAt;
    public MobuBanInfo bannedInfo = new();
    public XP xp = new();

    private string _packedId;

    /// <summary>Type, number and owner: the name of a creature everywhere in the client.</summary>
    public string PackedId => _packedId ??= ToPackedId(mobuType, id, userID);

    public string Id => PackedId;

    public List<Part> parts => throw new NotImplementedException();

    public static string ToPackedId(object type, long id, string userID) => $"{type}_{id}_{userID}";

    public partial class XP
    {
        public int currentXP;
        public int currentLevel;
        public int todayGained;
        public int todayCap;
        public int totalGained;
        public bool evolvable;
        public bool ascendable;

        public bool LimitReached => todayCap > 0 && todayGained >= todayCap;
    }
}

public class Stats
{
    public int hp;
    public int speed;
    public int skill;
    public int morale;
    public int strength;
    public int protection;
    public int wisdom;
}

public class MobuBanInfo
{
    public bool isBanned;
    public long banUntil;
}

public enum DelegateeMorphPermission
{
    Unknown,
    Allow,
    NotAllow,
}

/// <summary>Who lent the creature to whom.</summary>
public class Ownership
{
    public string delegatorID;
    public string delegateeID;
    public long delegationExpireAt;
    public long lastDelegateTime;
    public long lastTransferTime;
    public long updatedAt;

    [JsonIgnore]
    public DelegateeMorphPermission delegateeMorphPermission;

    [JsonIgnore]
    public long morphPermissionFetchTime;

    public long ExpiredTime => delegationExpireAt;
}
