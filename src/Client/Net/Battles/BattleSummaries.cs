using System.Collections.Generic;
using Tovren.State;

namespace Mobu;

/// <summary>A fighter in few words.</summary>
public class IFighterInfo
{
    public virtual string packedId { get; set; }
    public virtual MobuClass @class { get; set; }
    public virtual int level { get; set; }
    public virtual uint maxHp { get; set; }

    /// <summary>The seat of its player.</summary>
    public virtual int teamIndex { get; set; }
    public virtual int position { get; set; }
    public virtual uint hp { get; set; }
    public virtual bool alive { get; set; }

    public void CopyBaseInfo(IFighterInfo other)
    {
        packedId = other.packedId;
        @class = other.@class;
        level = other.level;
        maxHp = other.maxHp;
        teamIndex = other.teamIndex;
        position = other.position;
        hp = other.hp;
        alive = other.alive;
    }
}

/// <summary>A battle in few words, whether it is being fought or long over.</summary>
public interface IBattleGameInfo
{
    /// <summary>Who is watched; null for the player himself.</summary>
    string viewerId { get; set; }

    BattleState battleState { get; set; }

    string uuid { get; }

    string firstClientId { get; }

    int firstTeamId { get; }

    string secondClientId { get; }

    int secondTeamId { get; }

    /// <summary>One of the texts of <see cref="BattleType"/>.</summary>
    string battleType { get; }

    IFighterInfo[] GetFighters();

    /// <summary>Null for an unknown place.</summary>
    IFighterInfo GetFighterIndex(int idx);

    int GetTotalFighter();
}

/// <summary>How a recorded battle is shown.</summary>
public class BattleReplayData
{
    /// <summary>The seat that is shown as the player's own.</summary>
    public int MyIndex = -1;
    public int Winner;
    public string ViewerId = "";
    public List<int> TopRanks = [];
}

public enum BattleResultType
{
    None,
    Win,
    Lose,
    Draw,
}

public class BattleResult
{
    public BattleResultType type;
    public string winnerId;

    /// <summary>The player only watched.</summary>
    public bool isLiveView;
}
