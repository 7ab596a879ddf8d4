/*
 * Puts together the console's menu, mixing pages that open beside it with commands that close the
 * console and run. The tutorial texts are read in full here, so their page shows them as they were
 * when the menu was made.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>The console's menu, from top to bottom.</summary>
internal static class ConsoleEntries
{
    /// <summary>
    /// Makes new entries at each call. They hold state, such as the address last typed, which a
    /// second set wouldn't share.
    /// </summary>
    public static List<ConsoleEntry> All() =>
    [
        new LogSettings(),
        new DeveloperSwitches(),
        new UnlockItemsForCraftingDebugCommand(),
        new UnlockOneForTestViewBuilder(),
        new PlayerReport(),
        new GameTextsViewBuilder([.. Content.List("tutorials").Select(path => new GameText(path, Content.ReadText(path)))], "texts"),
        new ConsoleCommand("Gene Debugger", () => UIManager.Open(UINames.Dialog.MobuDebug)),
        new DirectConnection(),
        new ConsoleCommand("Simulation", Simulation.SimulationScene.OpenSimulationScreen),
        new ConsoleCommand("Effects", Vfx.EffectPreview.Open),
        new ConsoleCommand("Watch Players", () => UIManager.Open(UINames.Dialog.AdminLiveView)),
    ];
}
