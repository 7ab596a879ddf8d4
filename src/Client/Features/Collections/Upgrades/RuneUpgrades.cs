using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using UIManagement;

namespace Mobu;

public static class RuneUpgrades
{
    /// <summary>Upgrades and shows what came out. A refused request has already told why.</summary>
    /// <param name="batches">The copies of each upgrade.</param>
    /// <param name="reveals">Lets the new runes fly out of the lantern first.</param>
    /// <param name="onSeen">The player has closed the result.</param>
    public static async Task Run(List<List<UserItem>> batches, bool reveals, Action onSeen)
    {
        if (await AwaitedRequest.Until(Locators.GameAPIService.MassUpgradeRune(batches)) is { Success: true } reply)
        {
            if (reveals && reply.UpgradedUserItems.Count > 0)
            {
                var revealed = new TaskCompletionSource();
                UIManager.Open(UINames.Home.CraftingRewardVFX, new CraftingRewardsView.ViewData { items = reply.UpgradedUserItems, onHide = revealed.SetResult });
                await revealed.Task;
            }
            var result = new RuneUpgradeResultPopup.ViewData { upgradedRuneInfos = reply.upgradedRuneInfos, failed = Count(batches) - reply.upgradedRuneInfos.Sum(rune => rune.count) };
            UIManager.Open(UINames.Home.RuneUpgradeResult, result, _ => onSeen());
        }
    }

    private static int Count(List<List<UserItem>> batches) => batches.SelectMany(copies => copies)
        .GroupBy(copies => Locators.DataSystem.Get<RuneInfos>().Get(copies.itemID).GetUpgradeInfo())
        .Sum(copies => copies.Sum(copy => copy.quantity) / copies.Key.copyRequired);
}
