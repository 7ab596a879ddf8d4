using System.Collections.Generic;
using Core;

namespace Mobu;

// What this player has seen and set on this machine.

public partial class UserFeatureMarkerData : PersistentData
{
    private const int NoSeason = -999;

    public HashSetList<string> viewedFeatureIds = [];
    public long lastShownDailyReward;
    public long lastShownBlessingDay;
    public long lastShownJugglingDay;
    public long lastShownJugglingDayInMobus;
    public int lastShownExpiredRuneCharmInMyMobuSeasonId = NoSeason;
    public int lastShownExpiredCharmSeasonId = NoSeason;
    public int lastShownExpiredRuneSeasonId = NoSeason;
    public int lastShownBountyBoardNotiWeek = -1;
    public int lastPlayedPvELevel = 1;
    public bool skipRiddleIntro;
    public bool hasSeenHauntedHouseRule;

    /// <summary>The tutorial that leads the player now, and how far he is. The next start goes on with it.</summary>
    public string currentTutorial;
    public int currentTutorialStep;
}

/// <summary>What the creatures wear in esport mode, and what they wore before it.</summary>
public class UserEsportData : PersistentData
{
    public List<MobuConfig> mobuConfigs = [];
    public List<MobuConfig> normalConfigs = [];
}

public class UserNewsData : PersistentData
{
    public HashSetList<int> viewedNewIds = [];
}

public class UserAnalyticData : PersistentData
{
    /// <summary>The wallet that was reported last.</summary>
    public string kavriAddress;
}
