/*
 * Sets up the rows by which a developer drives the simulation scene, and a list of test cases with
 * their results. Start connects the rows to the scene and tells the list how to fill an item; it
 * loads no cases itself. Update does that whenever the write time of the file has changed, so what
 * writes the file needn't tell the list.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Core;
using Core.UIScrollView;
using Engine;

namespace Mobu.Simulation;

/// <summary>What developers press in the scene, beside the list of cases with their results.</summary>
public class SimulationControls : Component
{
    public SimulationScene scene;
    public ConsoleRows rows;
    public ScrollView list;

    private List<TestCase> cases = [];
    /// <summary>
    /// The write time of the file as last loaded. It starts at the year 1, which no file has, so
    /// the first Update loads.
    /// </summary>
    private DateTime shown;

    public void GoHome() => Run(Leave());

    protected override void Start()
    {
        // One number serves as the place among the names and as the RunMode itself. GetNames sorts
        // by value, so the two agree as long as the values run from 0 without gaps.
        rows.AddChoice("Mode", Enum.GetNames<RunMode>(), (int)scene.mode, mode => scene.mode = (RunMode)mode);
        rows.AddSwitch("Equip runes", scene.equipRune, scene.OnChangeEquipRuneCharm);
        var step = rows.AddField("Step", "0");
        step.Changed.Add(_ => scene.step = Read(step));
        rows.AddButton("Run all cases", scene.RunAllCases);
        var failures = rows.AddField("Failures", "1");
        // The field is read when the button is pressed, whereas a change of the step goes to the
        // scene at once.
        rows.AddButton("Run cases that failed so often", () => scene.RunFailCases(Read(failures)));
        rows.AddButton("Reverse the list", SimulationScene.RevertList);
        rows.AddButton("Forget results from this step on", () => SimulationScene.ClearToStep(scene.step));
        rows.AddButton("New list of all cards", MakeList);
        list.FuncItemType = _ => "case";
        list.ActionItemDisplay = item =>
        {
            // Looks into the field and not into a captured list, so an item shows the cases that
            // Update loaded last.
            var test = cases[item.Index];
            item.Owner.Find("Name").Get<Label>().Text = test.abilityId;
            item.Owner.Find("Results").Get<Label>().Text = string.Join(' ', test.results);
        };
    }

    /// <summary>The file is what counts, whoever has written it.</summary>
    protected override void Update()
    {
        var written = System.IO.File.GetLastWriteTimeUtc(TestCases.FilePath);
        if (written != shown)
        {
            // The time is taken before loading. If the file is written again meanwhile, its time
            // differs at the next Update and it is loaded once more.
            shown = written;
            cases = TestCases.Load();
            list.DataSource = cases;
            list.Rebuild(RebuildType.All);
        }
    }

    private IEnumerator Leave()
    {
        // Waits until the runner has given up, and only then leaves for home.
        yield return scene.runner.GiveUp();
        LoadingController.BackToHome();
    }

    /// <summary>
    /// Digits only: "12" gives 12, while an empty text, "-2" or a number too large for an int gives
    /// 0.
    /// </summary>
    private static int Read(InputField field) => int.TryParse(field.Text, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>Of all parts that creatures of the chain can have.</summary>
    private static void MakeList() => TestCases.Save(
    [
        .. Locators.DataSystem.Get<CardInfos>().Where(card => card.partType != PartType.None && new CardFilterByType { isStarter = false }.IsMatch(card))
            .DistinctBy(card => card.abilityId).Select(card => new TestCase { abilityId = card.abilityId, partType = card.partType }),
    ]);
}
