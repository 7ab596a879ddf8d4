using System.Collections.Generic;

namespace Mobu;

/// <summary>A fighter in few words.</summary>
public class IFighterInfo
{
    public virtual string packedId { get; set; }
    public virtual MobuClass @class { get; set; }
    public virtual int level { get; set; }
    public virtual uint maxHp { get; set; }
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

/// <summary>How a recorded battle is shown.</summary>
public class BattleReplayData
{
    public int MyIndex = -1;
    public int Winner;
    public string ViewerId;
    public List<int> TopRanks;
}
