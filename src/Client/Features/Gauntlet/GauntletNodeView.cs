using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>One step of the stairs: a win, and what it brings.</summary>
public class GauntletNodeView : Component
{
    public Image imgNode;
    public GauntletPrizeView prizeTemplate;

    private readonly List<GauntletPrizeView> _prizes = [];

    /// <param name="rewards">Several when they depend on the losses of the run.</param>
    /// <param name="isClaimed">They sleep then, as do those that so many losses have put out of reach.</param>
    public void Show(Sprite step, List<GauntletRewardInfo> rewards, bool isClaimed, int losses)
    {
        imgNode.SafeSprite(step);
        Utils.ShowCachedViews(prizeTemplate, PrizesOf(rewards), _prizes, (view, prize) => view.Show(prize, isClaimed || losses > prize.Row.maxBattleLoseAmount));
    }

    private static List<GauntletPrize> PrizesOf(List<GauntletRewardInfo> rewards)
    {
        if (rewards.Count > 1 && rewards[0].GetRewardItems().Count > 1)
        {
            return rewards.ConvertAll(row => new GauntletPrize(null, row, ConditionOf(row)));
        }
        return rewards.SelectMany(row => row.GetRewardItems().Select(item => new GauntletPrize(item, row, rewards.Count > 1 ? ConditionOf(row) : null))).ToList();
    }

    /// <summary>Only the best of them is named.</summary>
    private static string ConditionOf(GauntletRewardInfo row) => row.maxBattleLoseAmount == 0 ? I2L.gauntlet_no_loss : null;
}

/// <param name="Item">None for a chest with all of the row's items.</param>
public sealed record GauntletPrize(ItemPackEntry Item, GauntletRewardInfo Row, string Condition);

/// <summary>An item, or a chest that shows its contents to the pointer.</summary>
public class GauntletPrizeView : Component, IPointerEnter, IPointerExit
{
    public ItemView single;
    public SceneObject chest;
    public Image chestIcon;
    public SceneObject condition;
    public Label conditionText;
    public SceneObject contents;
    public ItemView contentTemplate;
    public UIGrayScale night;

    private readonly List<ItemView> _contents = [];
    private bool _isChest;

    public void Show(GauntletPrize prize, bool isAsleep)
    {
        _isChest = prize.Item == null;
        single.SafeActive(!_isChest);
        chest.SafeActive(_isChest);
        contents.SafeActive(false);
        condition.SafeActive(prize.Condition != null);
        conditionText.SafeText(prize.Condition);
        if (_isChest)
        {
            UIHelper.LoadSpriteAsync(chestIcon, prize.Row.chestIcon);
            Utils.ShowCachedViews(contentTemplate, prize.Row.GetRewardItems(), _contents, Show);
        }
        else
        {
            Show(single, prize.Item);
        }
        night.SetGrayscaleForce(isAsleep);
    }

    public void OnPointerEnter(PointerEvent pointer) => contents.SafeActive(_isChest);

    public void OnPointerExit(PointerEvent pointer) => contents.SafeActive(false);

    private static void Show(ItemView view, ItemPackEntry entry) => view.Setup(new UserItem { itemID = entry.itemId, quantity = entry.minQuantity });
}
