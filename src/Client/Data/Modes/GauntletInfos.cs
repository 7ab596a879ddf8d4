using System.Collections.Generic;

namespace Mobu;

public sealed class GameModeBuffInfo : IIdentifiable
{
    public string gameMode;

    /// <summary>The seconds that the player has to choose.</summary>
    public int chooseBuffTime;
    public int allowReroll;
    public string rerollItemId;
    public int rerollItemQuantity;
    public int maxRerollTime;

    public string Id => gameMode;

    public bool AllowReroll => allowReroll == 1;
}

public sealed class GameModeBuffInfos : DataDict<GameModeBuffInfo>;

/// <summary>One gauntlet event. Its times are Unix seconds.</summary>
public sealed class GauntletConfigInfo
{
    public string id;
    public string gauntletId;
    public int requiredMinVstar;
    public int requiredMinStamina;

    /// <summary>The seconds that one run lasts.</summary>
    public long sessionLifetime;
    public long startTime;
    public long endTime;
    public int entryFeeQuantity;
    public string currency;
    public int entryStaminaCost;
    public int consumeStaminaPerMatch;
    public int losePoint;
    public int winPoint;
    public int winPointPerWinMatch;
    public float losePointPerDrawMatch;
    public float losePointPerLoseMatch;

    /// <summary>From when the event shows as open; below 1 from its start.</summary>
    public long preopenTime;
    [CSVIgnore]
    public List<string> buffPools = [];
}

public sealed class GauntletConfigInfos : DataList<GauntletConfigInfo>;

public sealed class GauntletBuffInfo
{
    public string id;
    public string code;
    [CSVIgnore]
    public List<string> gameModes = [];
    [CSVIgnore]
    public List<string> pools = [];
    [CSVIgnore]
    public bool showWiki;

    /// <summary>Such as "give self Bubble 7".</summary>
    [CSVIgnore]
    public string effects = "";

    /// <summary>Of the status that it gives.</summary>
    public int Stacks => int.TryParse(effects.Split(' ')[^1], out var stacks) ? stacks : 1;
}

public sealed class GauntletBuffInfos : DataList<GauntletBuffInfo>;

/// <summary>The chest for a range of results.</summary>
public sealed class GauntletRewardInfo : IItemPackRef
{
    public string id;
    public string gauntletId;
    public int battleWinAmount;
    public int requiredWinStreak;
    public int maxBattleLoseAmount;
    public int minBattleLoseAmount;
    public string rewardPack;
    public string chestIcon;

    public string ItemPackId => rewardPack;
}

public sealed class GauntletRewardInfos : DataList<GauntletRewardInfo>;

public static class GauntletRewardInfoExt
{
    public static List<ItemPackEntry> GetRewardItems(this GauntletRewardInfo reward) => reward.ItemPack()?.entries ?? [];
}
