using System.Collections.Generic;
using System.Linq;
using UIManagement;

namespace Mobu;

/// <summary>Gives the player all that crafting takes.</summary>
public class UnlockItemsForCraftingDebugCommand() : ConsoleCommand("Unlock Items For Crafting", () =>
    // What was unlocked before an error is still the player's.
    GameServerAPI.Dispatch(FluxActions.UnlockListItemsForTest(Items, Quantity), _ => new LoadUserDBJob().Start()))
{
    private const int Quantity = 1_000_000;

    private static readonly List<string> Items =
    [
        "moonshard", "qtl", "crafting_exp", "ancient_crescent", "ancient_crescent_epic", "ancient_crescent_mystic", "moon_crystal", "lunar_blessing", "eclipse_stone",
    ];
}

/// <summary>Gives the player as much as he likes of one item.</summary>
public class UnlockOneForTestViewBuilder : ConsolePage
{
    private const int Usual = 100;
    private const int Most = 50_000;

    public override string Title => "Unlock One Item";

    public override void Build(ConsoleRows rows, LogConsole console)
    {
        var quantity = rows.AddSlider("Quantity", Usual, 1, Most);
        rows.AddText(new('-', 63));
        rows.AddButtons(Locators.DataSystem.Get<ItemInfos>().Select(item => item.id), id =>
        {
            console.ClosePage();
            console.Close();
            AwaitedRequest.Send(FluxActions.UnlockOneItemForTest(id, (int)quantity.Value), () => UIManager.ShowMessagePopup(I2L.success, I2L.success));
        });
    }
}
