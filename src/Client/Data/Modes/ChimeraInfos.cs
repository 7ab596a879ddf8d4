using System.Globalization;

namespace Mobu;

/// <summary>An enemy that the computer plays.</summary>
public sealed class ChimeraInfo : IIdentifiable
{
    public string chimeraId;
    public string asset;
    public string avatar;
    public float scale;
    public string hpBarOffset;
    public string passiveIcon;
    public string passiveDesc;

    public string Id => chimeraId;
}

public sealed class ChimeraInfos : DataDict<ChimeraInfo>;

/// <summary>A place on the map of battles against the computer.</summary>
public sealed class ChimeraNodeInfo : IIdentifiable
{
    public enum NoteTag
    {
        normal,
        elite,
        final_boss,
    }

    public int id;
    public int nodeId;
    public int level;
    public int teamRepeatable;
    public bool isfinalNode;
    public string winRewardPack;
    public string tieRewardPack;
    public string loseRewardPack;
    public NoteTag tags;
    public int consumeStamina;
    public string background;
    public string music;

    public int UniqueId => id;

    public string Id => id.ToString(CultureInfo.InvariantCulture);
}

public sealed class ChimeraNodeInfos : DataDict<ChimeraNodeInfo>;

public sealed class ChimeraTeamInfo : IIdentifiable
{
    public int id;
    public string name;

    /// <summary>Chimera ids and their places, each parted by commas.</summary>
    public string members;
    public string memberPositions;

    public string Id => id.ToString(CultureInfo.InvariantCulture);

    /// <summary>The last digits of a team's number are those of the node where it waits.</summary>
    public static int NodeOf(int team) => team % 1000;
}

public sealed class ChimeraTeamInfos : DataDict<ChimeraTeamInfo>;

/// <summary>What a node gives with and without stamina.</summary>
public sealed class RoguelikeRewardInfo : IIdentifiable
{
    public int id;
    public int node;
    public int level;
    public int mxpStamina;
    public int ticketStamina;
    public int honorMedalStamina;
    public int mxpNoStamina;
    public int ticketNoStamina;
    public int honorMedalNoStamina;

    public string Id => id.ToString(CultureInfo.InvariantCulture);
}

public sealed class RoguelikeRewardInfos : DataDict<RoguelikeRewardInfo>;

/// <summary>What the creatures gather while the player is away.</summary>
public sealed class AfkRewardInfo : IIdentifiable
{
    public string itemId;
    public int minStar;
    public int maxStar;
    public double baseValue = 1;
    public int interval;

    public string Id => itemId;
}

public sealed class AfkRewardInfos : DataDict<AfkRewardInfo>;
