/*
 * Checks which stages the manager remembers, from which side a replay is seen, and that a scene's
 * launchers wait for the saved login. The replay cases build their log with Battle from indexes
 * into Players, where 0 and 2 are people and 1 is a bot. Bootstrap gives the base class two
 * launchers, so that the test can watch when LoadProcess enables them.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Tovren.State;
using Xunit;

namespace Mobu.Tests;

public sealed class StageTests
{
    private static readonly string[] Players = [Guid.NewGuid().ToString(), "bot", Guid.NewGuid().ToString()];

    /// <summary>
    /// The log is written from seat 1 whatever the players. With a single player that seat doesn't
    /// exist, and the replay is expected to fall back to 0.
    /// </summary>
    private static BattleLog Battle(params int[] players) => new()
    {
        InitiateLog = new BattleState
        {
            myIndex = 1,
            Players = [.. players.Select(player => new PlayerState { Info = new PlayerInfo { UserId = Players[player] } })],
            PlayerSecrets = [.. players.Select(_ => new PlayerSecretState())],
        },
        ActionLogs = [new ActionMessage { Index = 1 }],
    };

    [Fact]
    public void TheLastThreeStagesAreRemembered()
    {
        using var host = new Host();
        var manager = StageManager.instance;
        Assert.Equal((GameStage.StageType.Home, null), (manager.stage.type, manager.lastStage));
        Scenes.Load("CardBattle");
        host.Step();
        host.Step();
        GameStage[] stages = [new PvEBattleStage(null), new HomeStage(), new PvPBattleStage(null), new HomeStage()];
        foreach (var stage in stages)
        {
            StageManager.instance.PushStage(stage);
        }
        // Of four stages pushed, the first has dropped out. The current one is a HomeStage, so the
        // battle before it is found only as the last stage.
        Assert.Equal(stages[1..], manager.stageQueue);
        Assert.Same(stages[2], manager.GetLastStageAs<BattleStage>());
        Assert.Null(manager.GetStageAs<BattleStage>());
        Assert.True(manager.HasLastStage());
    }

    // The viewer sits where the history says, else across from a bot, else where the log was written.
    [Theory]
    [InlineData(new[] { 0, 2 }, 2, 1)]
    [InlineData(new[] { 0, 2 }, 0, 0)]
    [InlineData(new[] { 1, 0 }, -1, 1)]
    [InlineData(new[] { 0, 1 }, -1, 0)]
    [InlineData(new[] { 0, 2 }, -1, 1)]
    [InlineData(new[] { 0 }, -1, 0)]
    public void AReplayIsSeenFromItsViewersSide(int[] players, int viewer, int expected)
    {
        using var host = new Host();
        // A viewer of -1 becomes "somebody", who holds no seat, so the history decides nothing.
        // With players 1 and 0 the bot then sits at 0, and the view is from 1. The single rank is
        // fewer than two players need, and must still reach the first.
        var history = new BattleHistoryInfo
        {
            client_ids = players.Select(player => Players[player]).ToList(),
            viewerId = viewer < 0 ? "somebody" : Players[viewer],
            top_ranks = [7],
            winner = 1,
        };
        var stage = CardBattleReplayStage.Create(Battle(players), history);
        var state = stage.battleInfo.battleState;
        Assert.Equal((expected, -1, 7, 1), (state.myIndex, state.startMessageIndex, state.Players[0].Info.topRank, stage.winner));
        Assert.Equal(1u, Assert.Single(stage.GetActions()).Index);
        // Not every server says what kind of battle it is.
        Assert.False(ViewRules.For(LiveMode.Replay, stage.battleInfo.battleType).AgainstMachine);
    }

    private sealed class Launcher(bool enabled) : IBaseLauncher
    {
        public bool enabled { get; set; } = enabled;

        public string name => "Launcher";
    }

    private sealed class Bootstrap : BaseBoostrapScene
    {
        public readonly List<Launcher> Launchers = [new(true), new(false)];

        protected override IBaseLauncher[] GetLaunchers() => [.. Launchers];

        protected override void Created() => Run(LoadProcess());
    }

    [Fact]
    public void AScenesControllersWaitForTheSavedLogin()
    {
        using var host = new Host();
        // Must be false before the scene is made, or the launchers could be enabled before the
        // first check.
        GameServerAPI.instance.isBeforeLoginLoaded = false;
        var scene = new SceneObject("Scene").Add<Bootstrap>();
        host.Step(.3);
        Assert.False(scene.Launchers[1].enabled);
        GameServerAPI.instance.isBeforeLoginLoaded = true;
        host.Step(.3);
        // The second launcher is the telling one, as the first was enabled from the start. The
        // scene's own component must be disabled by then.
        Assert.Equal((true, false), (scene.Launchers[1].enabled, scene.IsEnabled));
    }
}
