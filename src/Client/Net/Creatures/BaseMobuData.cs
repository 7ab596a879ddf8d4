using System;
using System.Globalization;
using Newtonsoft.Json;

namespace Mobu;

/// <summary>A creature as the game API gives it, with what its genes say.</summary>
public partial class BaseMobuData : IUserData
{
    public long id;
    public MobuType mobuType;

    /// <summary>The owner.</summary>
    public string userID;

    /// <summary>As the server states it.</summary>
    public MobuClass @class;

    /// <summary>Given by the owner; may be empty.</summary>
    public string name;
    public string genes;

    /// <summary>After a metamorphosis; else empty.</summary>
    public string genesMetamorph;
    public Ownership ownership;

    /// <summary>The body's stage of a creature of the chain. A starter has it in its genes.</summary>
    [JsonProperty]
    protected int stage;

    public Stats stats = new();

    /// <summary>Unix seconds; 0 for none.</summary>
    public long playableAt;
    public long giftedAt;
    public MobuBanInfo bannedInfo = new();
    public XP xp = new();

    private string _packedId;

    /// <summary>Type, number and owner: the name of a creature everywhere in the client. It stays as it was first asked for.</summary>
    public string PackedId => _packedId ??= ToPackedId(mobuType, id, userID);

    public string Id => PackedId;

    /// <summary>Only creatures of the chain are locked, for a while after they were given away.</summary>
    public bool IsLocked => this.IsKavri() && UnlockTime > Engine.Time.UtcNow;

    public DateTime UnlockTime => TimeToUnlockMobu();

    public static string ToPackedId(object type, long id, string userID) => string.Create(CultureInfo.InvariantCulture, $"{type}_{id}_{userID}");

    /// <summary>Undoes <see cref="ToPackedId"/>. A type that it does not know counts as a starter.</summary>
    public static (MobuType type, long id, string userID) UnpackId(string packedId)
    {
        var pieces = packedId.Split('_');
        Enum.TryParse(pieces[0], ignoreCase: true, out MobuType type);
        return (type, long.Parse(pieces[1], CultureInfo.InvariantCulture), pieces[2]);
    }

    public DateTime TimeToUnlockMobu() =>
        playableAt > 0 ? DateTimeExtension.FromUnixTimeS(playableAt) : DateTimeExtension.FromUnixTimeS(giftedAt).Date.AddDays(1);

    public string Name()
    {
        if (!this.IsKavri())
        {
            var starter = Locators.DataSystem?.Get<StarterMobuInfos>().Get((int)id);
            if (I2L.SafeGet("Item/item.name." + starter?.itemId) is { Length: > 0 } text)
            {
                return text;
            }
        }
        return string.IsNullOrEmpty(name) ? $"Mobu #{id}" : name;
    }

    public override string ToString() => $"[id={PackedId}, class={@class}, level={xp.currentLevel}, hp={stats.hp}]";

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

/// <summary>Who lent the creature to whom. Times are Unix seconds.</summary>
public class Ownership
{
    public string delegatorID;
    public string delegateeID;
    public long delegationExpireAt;
    public long lastDelegateTime;
    public long lastTransferTime;
    public long updatedAt;

    /// <summary>Whether the borrower may change it. The client asks for that by itself.</summary>
    [JsonIgnore]
    public DelegateeMorphPermission delegateeMorphPermission;

    [JsonIgnore]
    public long morphPermissionFetchTime;

    public long ExpiredTime => delegationExpireAt;
}
