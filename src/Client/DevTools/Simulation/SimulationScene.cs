using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using UIManagement;

namespace Mobu.Simulation;

public enum RunMode
{
    /// <summary>Three creatures with up to eighteen new cards in each battle.</summary>
    AllFastest,

    /// <summary>One card in each battle, on all three creatures.</summary>
    OneFailedPart,
}

/// <summary>Tries out the cards of body parts in battles that play themselves, and writes down which of them can be shown.</summary>
public partial class SimulationScene : Component
{
    /// <summary>After so many battles without a new result, those that are left can't be played at all.</summary>
    private const int MostBarrenBattles = 5;

    /// <summary>The one of the own object unless a template says otherwise.</summary>
    public TestCaseRunner runner;

    private readonly HashSet<string> failedAbilities = [];
    private List<TestCase> testCases = [];
    private double startTime;
    private int fewestFailures;
    private int barrenBattles;
    private int casesLeft;

    [NotInTemplate] public RunMode mode { get; set; }

    [NotInTemplate] public bool equipRune { get; set; }

    [NotInTemplate] public bool equipCharm { get; set; }

    /// <summary>The number of the run: the cases that have as many results are still to be played.</summary>
    [NotInTemplate] public int step { get; set; }

    public static void OpenSimulationScreen()
    {
        UIManager.HideAllButSystem(isDestroy: true);
        Main.PreloadScene(SceneNames.Simulation).AllowActivation = true;
    }

    public static void RevertList()
    {
        TestCases.Change(cases => cases.Reverse());
        Log.Info("[sim] DONE");
    }

    /// <summary>Forgets the results of later runs.</summary>
    public static void ClearToStep(int step)
    {
        TestCases.Change(cases => cases.ForEach(test => test.results.RemoveRange(Math.Min(step, test.results.Count), Math.Max(0, test.results.Count - step))));
        Log.Info("[sim] list cases fixed!");
    }

    public void RunAllCases() => RunFailCases(0);

    /// <summary>Only those that failed so often.</summary>
    public void RunFailCases(int failCount)
    {
        fewestFailures = failCount;
        var shuffled = TestCases.Load().ToArray();
        Random.Shared.Shuffle(shuffled);
        testCases = [.. shuffled];
        Log.Info("[sim] test_cases loaded");
        failedAbilities.Clear();
        casesLeft = int.MaxValue;
        startTime = Time.RealNow;
        Log.Info($"[sim] start run cases: {testCases.Count(IsPending)} cases");
        PickCaseAndRun();
    }

    public void OnChangeEquipRuneCharm(bool isOn) => equipRune = equipCharm = isOn;

    protected override void Created() => runner = runner.OrNull() ?? Get<TestCaseRunner>();

    private void PickCaseAndRun()
    {
        var left = testCases.Count(IsPending);
        barrenBattles = left < casesLeft ? 0 : barrenBattles + 1;
        casesLeft = left;
        var lists = mode == RunMode.OneFailedPart ? PickCasesFail() : PickCases();
        if (barrenBattles < MostBarrenBattles && lists.Exists(list => !list.TrueForAll(IsStable)))
        {
            runner.StopRoutines();
            runner.Run(runner.RunCase(lists[0], lists[1], lists[2], equipRune, equipCharm, OnBattleError, OnBattleComplete));
            return;
        }
        Log.Info($"[sim] Finish all cases: in {Time.RealNow - startTime:0}s, fail {failedAbilities.Count} cases");
        Log.Info("[sim] ================================================");
    }

    private void OnBattleError(IReadOnlyCollection<string> abilities) => OnBattleLog(false, abilities);

    private void OnBattleComplete(bool success, IReadOnlyCollection<string> abilities)
    {
        OnBattleLog(success, abilities);
        PickCaseAndRun();
    }

    private void OnBattleLog(bool success, IReadOnlyCollection<string> abilities)
    {
        var result = success ? 1 : 0;
        foreach (var id in abilities)
        {
            if (testCases.Find(test => test.abilityId == id) is not { } played)
            {
                Log.Error("[sim] null testcase: " + id);
                continue;
            }
            while (played.results.Count <= step)
            {
                played.results.Add(result);
            }
            played.results[step] = result;
        }
        if (!success)
        {
            failedAbilities.UnionWith(abilities);
        }
        TestCases.Save(testCases);
    }
}
