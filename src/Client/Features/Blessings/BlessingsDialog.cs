/*
 * Lists the blessings that are lit or on offer and points out one that the player could light now.
 * Refresh does all the drawing, on opening and whenever the player's blessings or items change,
 * since the items decide which boosters can be used. It sorts the blessings by id, fits the grid
 * to their number and hands each to a BlessingView.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>All blessings: those that are at work, and those that a booster would light.</summary>
public class BlessingsDialog : BaseUIView
{
    private const int MostInRow = 3;

    public SceneObject textAvailableBlessing;
    public SceneObject textNoBlessing;
    public BlessingView template;
    public GridLayout gridLayout;
    public Vector2 singleCelSize;
    public Vector2 multiCellSize;

    private readonly List<BlessingView> blessingViews = [];

    /// <summary>
    /// Passes the method and not its result, so the list is made when the inventory asks for it.
    /// </summary>
    public void OnClickUseBoosters() => UIManager.Open(UINames.Home.Inventory, new InventoryView.ViewData { items = UserBoosters });

    protected override void Created()
    {
        Locators.DataSystem.OnChange.On<UserBlessingData>(this, _ => Refresh());
        GameServerAPI.On<UserItemsData>(this, (_, _) => Refresh());
    }

    protected override void OnBeforeShow(object initData) => Refresh();

    private static List<UserItem> UserBoosters() =>
        [.. Locators.DataSystem.Get<PotionInfos>().Select(potion => GameServerAPI.UserItems.Find(potion.id)).Where(item => item != null)];

    private void Refresh()
    {
        var own = Locators.DataSystem.Get<UserBlessingData>();
        var shown = Locators.DataSystem.Get<BlessingInfos>()
            .Where(blessing => own.Has(blessing.blessingId) || BlessingService.IsOffered(blessing))
            .OrderBy(blessing => blessing.blessingId, StringComparer.Ordinal)
            .ToList();
        // At least one column, even with nothing to show: 0 gives 1, 2 gives 2, and 5 gives 3.
        gridLayout.Columns = Math.Clamp(shown.Count, 1, MostInRow);
        gridLayout.CellSize = shown.Count > 1 ? multiCellSize : singleCelSize;
        textAvailableBlessing.SafeActive(shown.Count > 0);
        textNoBlessing.SafeActive(shown.Count == 0);
        var hasNext = false;
        Utils.ShowCachedViews(template, shown, blessingViews, (view, blessing) =>
        {
            view.Setup(own.Get(blessing.blessingId), blessing);
            // Only the first one that can be lit is recommended. Setup must come before, as
            // CanBeLit depends on it, and Recommend is called for the others too, so that a view
            // used again loses its old mark.
            var isNext = !hasNext && view.CanBeLit;
            hasNext |= isNext;
            view.Recommend(isNext);
        });
    }
}
