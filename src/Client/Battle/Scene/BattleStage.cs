using System.Collections.Generic;
using System.Linq;
using Tovren.State;

namespace Mobu;

/// <summary>A battle that the player plays or watches, and how it ended.</summary>
public abstract class BattleStage : GameStage
{
    private readonly List<IFighterInfo> _fighters = [];

    protected BattleStage(StageType type, IBattleGameInfo battleGameInfo)
        : base(type)
    {
        if (battleGameInfo != null)
        {
            SetBattle(battleGameInfo);
        }
    }

    public IBattleGameInfo battleInfo { get; private set; }

    public BattleResultType result { get; set; }

    /// <summary>As they were at the start.</summary>
    public IReadOnlyList<IFighterInfo> fighters => _fighters;

    public abstract bool isReplay { get; }

    /// <summary>Only a battle of the adventure has one.</summary>
    public virtual PvEBattleStage.NodeData Node => null;

    protected void SetBattle(IBattleGameInfo battle)
    {
        battleInfo = battle;
        for (var i = 0; i < battle.GetTotalFighter(); i++)
        {
            var fighter = new IFighterInfo();
            fighter.CopyBaseInfo(battle.GetFighterIndex(i));
            _fighters.Add(fighter);
        }
    }
}

public sealed class PvPBattleStage(IBattleGameInfo battleGameInfo) : BattleStage(StageType.BattlePvP, battleGameInfo)
{
    public override bool isReplay => false;
}

public sealed class PvEBattleStage(IBattleGameInfo battleGameInfo, PvEBattleStage.NodeData nodeData = null) : BattleStage(StageType.BattlePvE, battleGameInfo)
{
    /// <summary>The place on the map where the battle is fought.</summary>
    public sealed class NodeData
    {
        public int level;
        public int nodeID;
        public int teamID;

        // Addresses of assets.
        public string background;
        public string music;
    }

    public override NodeData Node { get; } = nodeData;

    /// <summary>What the player may choose from after the battle.</summary>
    public GauntletChooseBuffData ChooseBuffData { get; set; }

    public override bool isReplay => false;

    /// <summary>A battle doesn't name the level, but who is met there.</summary>
    public static NodeData FindNode(BattleState state) =>
        BattleType.IsPvE(state.BattleInfo.BattleType) && state.Players.LastOrDefault()?.Info.teamIdInt is { } foes
            && Locators.DataSystem.Get<ChimeraNodeInfos>().Get(ChimeraTeamInfo.NodeOf(foes)) is { } row
            ? new() { level = row.level, nodeID = row.nodeId, background = row.background, music = row.music }
            : null;
}
