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
    public SceneObject priceArea;
    public PriceItemView price;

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
        var to = Locators.DataSystem.Get<RuneInfos>().Get(_data.upgradeInfo.upgradeToId);
        description.SafeText(I2L.SafeGet("upgrade_rune_confirm_desc")
            .Replace("{from_num}", _data.fromQuantity.ToString(CultureInfo.InvariantCulture))
            .Replace("{from_rarity}", _data.fromRuneInfo.GetRarityText().WithoutRichText().Trim())
            .Replace("{to_num}", _data.toQuantity.ToString(CultureInfo.InvariantCulture))
            .Replace("{to_rarity}", to.GetRarityText().WithoutRichText().Trim()));
        Utils.ShowCachedViews(price, _data.requiredMaterials, _prices, (view, item) => view.SetUserItem(item.itemID, item.quantity, false));
        priceArea.Active = _data.requiredMaterials.Count > 0;
    }

    private void Answer(bool isAccepted)
    {
        HideAndDestroy();
        _data.Complete(isAccepted);
    }

    public class ViewData
    {
        public RuneInfo fromRuneInfo;
        public UpgradeRuneInfo upgradeInfo;
        public int fromQuantity;
        public int toQuantity;
        public List<UserItem> requiredMaterials = [];

        private readonly TaskCompletionSource<bool> _answer = new();

        public void Complete(bool isAccepted) => _answer.TrySetResult(isAccepted);

        public Task<bool> WaitForResult() => _answer.Task;
    }
}
