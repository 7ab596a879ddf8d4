/*
 * Shows which boxes would be opened for which missing materials, and opens them when the player
 * agrees. OnBeforeShow fills the rows and the balances from the opener's ViewData. Convert then
 * waits for ClaimAll, which cuts the wish into claims by SplitClaims and sends them one after the
 * other. At the end the popup closes, and the player sees either all rewards together or the first
 * error.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Opens boxes for materials that are missing, one for each.</summary>
public class MaterialConversionPopup : BaseUIView
{
    private ComponentLinker _linker;
    private ViewData _data;

    /// <summary>No claim asks for more than the server gives at once.</summary>
    public static List<List<(string itemId, int quantity)>> SplitClaims(IEnumerable<ItemQuantity> items, int most)
    {
        var claims = new List<List<(string itemId, int quantity)>>();
        var room = 0;
        foreach (var item in items)
        {
            // One item may spread over several claims, and one claim may hold several items. With
            // at most 3 at once, 5 of a and 4 of b become (a 3), then (a 2, b 1), then (b 3). A
            // quantity of 0 or less adds nothing.
            for (var left = item.quantity; left > 0;)
            {
                if (room == 0)
                {
                    claims.Add([]);
                    // At least 1, because with a limit of 0 nothing would ever be taken and the
                    // loop wouldn't end.
                    room = Math.Max(most, 1);
                }
                var taken = Math.Min(left, room);
                claims[^1].Add((item.itemId, taken));
                (left, room) = (left - taken, room - taken);
            }
        }
        return claims;
    }

    protected override void Created()
    {
        _linker = Get<ComponentLinker>();
        _linker.UnsafeGet<Button>(0).AddClickListener(HideAndDestroy);
        _linker.UnsafeGet<Button>(1).AddClickListener(Convert);
        _linker.UnsafeGet<Button>(2).AddClickListener(() =>
        {
            HideAndDestroy();
            Main.GoToFeaturePath(HttpConstants.Current.metamorph.openMaterialShopPath);
        });
    }

    protected override void OnBeforeShow(object initData)
    {
        _data = (ViewData)initData;
        var (rows, balances) = (_linker.UnsafeGet<VormBehaviourPool>(4), _linker.UnsafeGet<VormBehaviourPool>(5));
        // Rows from an earlier showing have to go first, or the new ones would be added to them.
        rows.Clear();
        balances.Clear();
        foreach (var item in _data.toItems)
        {
            var row = rows.Get<ComponentLinker>();
            ShowItem(row.UnsafeGet<Image>(0), _data.boxId);
            // The same number stands at the box and at the material, as one box gives one piece.
            row.UnsafeGet<Label>(1).SafeText(item.quantity);
            ShowItem(row.UnsafeGet<Image>(2), item.itemId);
            row.UnsafeGet<Label>(3).SafeText(item.quantity);
        }
        // The box comes first, then each material, with what the player holds of it now.
        foreach (var id in _data.toItems.Select(item => item.itemId).Prepend(_data.boxId))
        {
            var line = balances.Get<ComponentLinker>();
            ShowItem(line.UnsafeGet<Image>(0), id);
            line.UnsafeGet<Label>(1).SafeText(GameServerAPI.UserItems.GetQuantity(id).Format());
        }
    }

    private static void ShowItem(Image image, string id)
    {
        UIHelper.LoadSpriteAsync(image, Locators.DataSystem.Get<ItemInfos>().Get(id)?.image);
        if (image.SafeGetComponent<TooltipSource>() is { } tooltip)
        {
            tooltip.staticText = id;
        }
    }

    private async void Convert()
    {
        var error = await AwaitedRequest.Until(ClaimAll());
        if (!this.IsMissing())
        {
            HideAndDestroy();
        }
        if (error == null)
        {
            // Each claim has its own rewards switched off, so this one popup shows the whole.
            RewardsView.ShowPopup(new RewardsView.ViewData { items = _data.toItems.ToUserItems() });
        }
        else
        {
            UIManager.ShowMessagePopup(I2L.error, error.errorMessage2L);
        }
    }

    /// <returns>The first error; null when all of it came.</returns>
    private async Task<ErrorMessage> ClaimAll()
    {
        var common = HttpConstants.Current.common;
        ErrorMessage error = null;
        var claims = SplitClaims(_data.toItems, common.maxOpenSelectionQuantity);
        for (var i = 0; i < claims.Count; i++)
        {
            // The pause lies between claims, not before the first. The setting is in seconds: .5
            // waits 500 milliseconds.
            if (i > 0)
            {
                await Task.Delay((int)(common.delayPerMaterialConversionRequest * 1000));
            }
            var claim = FluxActions.ClaimSelectionPack(_data.boxId, claims[i]);
            claim.showRewards = false;
            var done = await GameServerAPI.DispatchAsync(claim);
            // Keeps the first error but goes on, so the later claims are still sent after one has
            // failed.
            error ??= done.error;
        }
        return error;
    }

    public class ViewData
    {
        public string boxId;
        public List<ItemQuantity> toItems = [];
    }
}
