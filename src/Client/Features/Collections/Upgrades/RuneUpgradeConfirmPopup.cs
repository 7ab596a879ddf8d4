/*
 * Asks the player to confirm an upgrade and hands the answer back to the code that opened the
 * popup. The opener creates a ViewData, opens the popup with it and awaits WaitForResult.
 * OnBeforeShow fills in texts, chance and price from that object, and either button ends in
 * Answer, which completes the task. A ViewData holds one answer, so each question needs a new one.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Threading.Tasks;
using Engine;
using Mobu.Shopping;
using UIManagement;

namespace Mobu;

/// <summary>Asks before copies are used up.</summary>
public class RuneUpgradeConfirmPopup : BaseUIView
{
    public Button cancel;
    public Button upgrade;
    public Label description;

    /// <summary>Only told where an upgrade may fail.</summary>
    public Label chance;
    public SceneObject priceArea;
    public PriceItemView price;

    /// <summary>
    /// Kept between calls so that ShowCachedViews can reuse the views.
    /// </summary>
    private readonly List<PriceItemView> _prices = [];
    private ViewData _data;

    protected override void Created()
    {
        cancel.AddClickListener(() => Answer(false));
        upgrade.AddClickListener(() => Answer(true));
    }

    protected override void OnBeforeShow(object initData)
    {
        _data = (ViewData)initData;
        // Without a single rune the general text is used. Rarity then returns null, and Replace
        // with null simply removes the placeholder.
        description.SafeText(I2L.SafeGet(_data.fromRuneInfo == null ? "upgrade_runes_confirm_desc" : "upgrade_rune_confirm_desc")
            .Replace("{from_num}", _data.fromQuantity.ToString(CultureInfo.InvariantCulture))
            .Replace("{from_rarity}", Rarity(_data.fromRuneInfo))
            .Replace("{to_num}", _data.toQuantity.ToString(CultureInfo.InvariantCulture))
            .Replace("{to_rarity}", Rarity(Locators.DataSystem.Get<RuneInfos>().Get(_data.upgradeInfo?.upgradeToId))));
        // Hidden at 100 percent, shown for anything below, such as 99.5.
        chance.SafeActive(_data.successRate < 100);
        chance.SafeText(I2L.SafeGet("upgrade_rune_chance").Replace("{rate}", _data.successRate.ToString(CultureInfo.InvariantCulture)));
        Utils.ShowCachedViews(price, _data.requiredMaterials, _prices, (view, item) => view.SetUserItem(item.itemID, item.quantity, false));
        priceArea.Active = _data.requiredMaterials.Count > 0;
    }

    private static string Rarity(RuneInfo rune) => rune?.GetRarityText().WithoutRichText().Trim();

    private void Answer(bool isAccepted)
    {
        // Closes first, because completing the task may run the waiting code at once, and that
        // code may close or open other views.
        HideAndDestroy();
        _data.Complete(isAccepted);
    }

    public class ViewData
    {
        /// <summary>Null for runes of several kinds.</summary>
        public RuneInfo fromRuneInfo;
        public UpgradeRuneInfo upgradeInfo;

        /// <summary>Percent; of several kinds the lowest.</summary>
        public float successRate;
        public int fromQuantity;
        public int toQuantity;
        public List<UserItem> requiredMaterials = [];

        private readonly TaskCompletionSource<bool> _answer = new();

        /// <summary>
        /// The first answer counts; a second press is ignored, where SetResult would throw.
        /// </summary>
        public void Complete(bool isAccepted) => _answer.TrySetResult(isAccepted);

        public Task<bool> WaitForResult() => _answer.Task;
    }
}
