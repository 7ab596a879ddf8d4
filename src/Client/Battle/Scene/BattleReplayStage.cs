/*
 * Holds what is needed to play a recorded battle again. The base class has no actions;
 * CardBattleReplayStage takes them from a BattleLog. Its two Create methods first settle from
 * which seat the battle is seen and write that into the log's starting state, then call the
 * private constructor, which builds the battle info from that state.
 */
using System.Collections.Generic;
using Tovren.State;

namespace Mobu;

/// <summary>A battle of the past.</summary>
public class BattleReplayStage(IBattleGameInfo battleGameInfo = null) : BattleStage(StageType.BattleReplay, battleGameInfo)
{
    public override bool isReplay => true;

    /// <summary>The seat of the team that won.</summary>
    public virtual int winner { get; set; }

    public virtual IReadOnlyList<ActionMessage> GetActions() => [];
}

public sealed class CardBattleReplayStage : BattleReplayStage
{
    private CardBattleReplayStage(BattleLog battleLog, List<int> topRanks, int winner)
    {
        var state = battleLog.InitiateLog;
        state.startMessageIndex = -1;
        state.ApplyDataToFighters(topRanks);
        replay = battleLog;
        this.winner = winner;
        // The base constructor got no battle info and so skipped SetBattle. It is called once
        // here, after the state is prepared, because it copies the fighters and adds them to a
        // list.
        SetBattle(new BattleGameInfo(state));
        Node = PvEBattleStage.FindNode(state);
    }

    public BattleLog replay { get; }

    public override PvEBattleStage.NodeData Node { get; }

    public override IReadOnlyList<ActionMessage> GetActions() => replay.ActionLogs;

    /// <summary>A battle of the match history, seen from the side of whom the history belongs to.</summary>
    public static CardBattleReplayStage Create(BattleLog battleLog, BattleHistoryInfo battleHistoryInfo)
    {
        var state = battleLog.InitiateLog;
        state.myIndex = FindSide(state, battleHistoryInfo);
        return new(battleLog, battleHistoryInfo.top_ranks, battleHistoryInfo.winner);
    }

    public static CardBattleReplayStage Create(BattleLog battleLog, BattleReplayData replayData)
    {
        // -1 means that no seat is given; seat 0 is taken and also written back into replayData.
        if (replayData.MyIndex == -1)
        {
            replayData.MyIndex = 0;
        }
        battleLog.InitiateLog.myIndex = replayData.MyIndex;
        return new(battleLog, replayData.TopRanks, replayData.Winner);
    }

    /// <summary>
    /// The first rule that fits wins: a single client or the first one sits at 0, the second at 1.
    /// If the viewer is neither, the seat facing a bot is taken, so a bot at 0 gives 1. Failing
    /// that, the state's own index stays.
    /// </summary>
    private static int FindSide(BattleState state, BattleHistoryInfo history)
    {
        bool IsBot(int index) => state.Players.Count > index && state.Players[index].Info.isBot();

        var viewer = history.viewerId ?? GameServerAPI.LoginState?.userID;
        return history.client_ids.Count == 1 || history.firstClientId == viewer ? 0
            : history.secondClientId == viewer || IsBot(0) ? 1
            : IsBot(1) ? 0
            : state.myIndex;
    }
}
