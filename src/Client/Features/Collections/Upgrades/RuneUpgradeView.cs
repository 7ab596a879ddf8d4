/*
 * Lets the player choose how many copies of each variant of a rune go into upgrades, shows the
 * outcome and the price, and starts the run. OnBeforeShow sets up the recipe, the list of variants
 * and the plan; the cells then write the chosen numbers into the plan, and ShowPlan redraws what
 * depends on it. Cells find their rune by index in _runes, so that list, the plan and the scroll
 * view must stay in step. When items or creatures change on the server, choices are cut back to
 * the free copies. Upgrade asks for confirmation and hands the plan's batches to RuneUpgrades.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Core;
using Core.UIScrollView;
using Engine;
using Mobu.Shopping;
using UIManagement;

namespace Mobu;

/// <summary>Several copies of a rune become a better one. The player chooses which.</summary>
public class RuneUpgradeView : BaseUIView
{
    private const string CellType = "cell";

    public Button close;
    public Button upgrade;
    public Label itemName;
    public Label rarityFrom;
    public Label rarityTo;
    public Image rarityIconFrom;
    public Image rarityIconTo;
    public Label explanation;
    public SceneObject notice;
    public Label noticeText;
    public ScrollView variants;
    public SimpleRuneView result;
    public UIGrayScale resultSleep;
    public Image burst;
    public SceneObject resultCount;
    public Label resultCountText;
    public SceneObject priceArea;
    public PriceItemView price;
    public BalanceView balance;

    /// <summary>
    /// Filled as the scroll view creates cells, so that ShowPlan can reach them and open or close
    /// their increase buttons.
    /// </summary>
    private readonly List<RuneVariantView> _cells = [];
    private readonly List<PriceItemView> _prices = [];
    private readonly List<BalanceView> _balances = [];
    private List<RuneInfo> _runes;
    private UpgradeRuneInfo _recipe;
    private RuneUpgradePlan _plan;

    public override Opening Opening => Opening.Screen;

    /// <summary>
    /// Compared in UTC; only the notice turns the time into the player's local time.
    /// </summary>
    private bool IsUnlocked => Time.UtcNow >= _recipe.unlockAt;

    private static RuneInfos Runes => Locators.DataSystem.Get<RuneInfos>();

    protected override void Created()
    {
        close.AddClickListener(HideAndDestroy);
        upgrade.AddClickListener(Upgrade);
        variants.FuncItemType = _ => CellType;
        variants.ActionItemCreate = cell =>
        {
            var view = cell.Get<RuneVariantView>();
            _cells.Add(view);
            // The index is read when the event fires and not here, because the cell may show
            // another row by then.
            view.number.ValueChangedEvent.Add(() => OnNumberChanged(view, _runes[cell.Index]));
            view.unequip.AddClickListener(() => UIManager.Open(UINames.Home.MobuUnequipRunePopup, new MobuUnequipRunePopup.ViewData { runeInfo = _runes[cell.Index] }));
        };
        variants.ActionItemDisplay = cell => cell.Get<RuneVariantView>().Show(_runes[cell.Index], _plan[_runes[cell.Index]]);
        // Free copies depend on both: what the player owns, and what the creatures wear.
        GameServerAPI.On<UserItemsData>(this, (_, _) => OnCopiesChanged());
        GameServerAPI.On<MobuConfigsData>(this, (_, _) => OnCopiesChanged());
    }

    protected override void OnBeforeShow(object initData)
    {
        // The opener may pass the rune itself or wrap it in ViewData.
        var rune = initData as RuneInfo ?? ((ViewData)initData).runeInfo;
        var to = Runes.Get(rune.GetUpgradeInfo().upgradeToId);
        _recipe = rune.GetUpgradeInfo();
        // UseLater sorts the least valuable first: a plain rune that can't be disenchanted scores
        // 1, one that can 10, a chain rune 100, and a chain rune that can't be disenchanted 101.
        // The first of the list also stands for the whole group in the confirmation.
        _runes = [.. Runes.Where(variant => variant.upgradeRefId == rune.upgradeRefId && !variant.IsBlockingScholar()).OrderBy(UseLater)];
        itemName.SafeText(rune.Item().LName());
        rarityFrom.SafeText(rune.GetRarityText().WithoutRichText().Trim());
        rarityTo.SafeText(to.GetRarityText().WithoutRichText().Trim());
        rarityIconFrom.SafeSprite(rune.Item().GetRaritySprite());
        rarityIconTo.SafeSprite(to.Item().GetRaritySprite());
        result.Setup(to);
        burst.SafeActive(HttpConstants.Current.common.enableUglyBGOverlayInRuneUpgrade);
        burst.SafeSprite(Pictures.Find($"craft/burst-{to.Item().rarity}"));
        Utils.ShowCachedViews(balance, _recipe.GetUpgradeRequiredMaterials(), _balances, (view, item) => view.Show(item.itemID));
        // The plan has to exist before ShowVariants, which reads and lowers its numbers for each
        // rune.
        _plan = new(_recipe, _runes, HttpConstants.Current.common.maxUpgradedRune);
        ShowVariants();
    }

    /// <summary>What is worth most is used up last: runes of the chain, then those that can be taken apart.</summary>
    private static int UseLater(RuneInfo rune) => (rune.Item().isNft ? 100 : rune.disenchantable ? 10 : 0) + (rune.disenchantable ? 0 : 1);

    private void OnCopiesChanged()
    {
        // The server can report changes while the view isn't open, when there may be no plan to
        // adjust yet.
        if (IsOpen)
        {
            ShowVariants();
        }
    }

    /// <summary>Copies that were chosen may be gone by now, or worn.</summary>
    private void ShowVariants()
    {
        // Choices only go down here: 5 chosen with 3 free become 3, while 2 chosen stay 2.
        _runes.ForEach(rune => _plan[rune] = Math.Min(_plan[rune], rune.GetQuantities().free));
        variants.Show(_runes, _recipe);
        ShowPlan();
    }

    private void OnNumberChanged(RuneVariantView cell, RuneInfo rune)
    {
        // The number is stored first, so that the plan can measure the excess. With 10 chosen and
        // 3 beyond the limit, the selector is set to 7, and its change event is relied on to run
        // this method again, which stores 7 and redraws. That is why the first pass returns early.
        _plan[rune] = cell.number.Value;
        if (_plan.CopiesBeyondLimit > 0)
        {
            cell.number.Value -= _plan.CopiesBeyondLimit;
            return;
        }
        cell.ShowChosen();
        ShowPlan();
    }

    private void ShowPlan()
    {
        var (upgrades, cost) = (_plan.Upgrades, _plan.Cost);
        // Below zero there is room left; at exactly zero the plan is full, and the increase
        // buttons close.
        _cells.ForEach(cell => cell.AllowMore(_plan.CopiesBeyondLimit < 0));
        // With 3 copies for each upgrade and 2 upgrades, the placeholders become 3, 6 and 2.
        explanation.SafeText(I2L.SafeGet(upgrades > 1 ? "upgrade_rune_from_desc" : "upgrade_rune_one_desc")
            .Replace("{number1}", Number(_recipe.copyRequired))
            .Replace("{number2}", Number(upgrades * _recipe.copyRequired))
            .Replace("{number3}", Number(upgrades)));
        upgrade.Interactable = upgrades > 0 && _plan.CanPay && IsUnlocked;
        resultSleep.SetGrayscaleForce(upgrades == 0);
        resultCount.Active = upgrades > 0;
        resultCountText.Text = $"x{upgrades}";
        Utils.ShowCachedViews(price, cost, _prices, (view, item) =>
        {
            view.SetUserItem(item.itemID, item.quantity, false);
            view.SetQuantityText($"<color={(RuneUpgradePlan.IsOwned(item) ? "#A0E900" : "#FA4F45")}>{item.quantity.Format()}</color>");
        });
        priceArea.Active = cost.Count > 0;
        ShowNotice();
    }

    private void ShowNotice()
    {
        var ofChain = _runes.Find(rune => rune.Item().isNft);
        // A recipe that is still locked goes before the warning about chain runes. Null means
        // there is nothing to tell and hides the notice.
        var text = !IsUnlocked ? I2L.SafeGet("upgrade_rune_unlock_at").Replace("{time}", _recipe.unlockAt.ToLocalTime().ToString(CultureInfo.CurrentCulture))
            : ofChain != null && _plan[ofChain] > 0 ? I2L.SafeGet("upgrade_rune_notice").Replace("{num}", Number(_plan[ofChain]))
            : null;
        notice.Active = text != null;
        noticeText.SafeText(text);
    }

    private async void Upgrade()
    {
        // fromQuantity is worked out from whole upgrades and not summed from the selectors: 2
        // upgrades at 3 copies each give 6.
        var question = new RuneUpgradeConfirmPopup.ViewData
        {
            fromRuneInfo = _runes[0], upgradeInfo = _recipe, successRate = _recipe.successRate, toQuantity = _plan.Upgrades, fromQuantity = _plan.Upgrades * _recipe.copyRequired, requiredMaterials = _plan.Cost,
        };
        UIManager.Open(UINames.Home.RuneUpgradeConfirm, question);
        if (!await question.WaitForResult())
        {
            return;
        }
        await RuneUpgrades.Run(_plan.Batches, HttpConstants.Current.common.enableUpgradeRCVfx, () =>
        {
            // The view may be gone by the time the player closes the result.
            if (!this.IsMissing())
            {
                HideAndDestroy();
            }
        });
    }

    private static string Number(int number) => number.ToString(CultureInfo.InvariantCulture);

    public class ViewData
    {
        public RuneInfo runeInfo;
    }
}
