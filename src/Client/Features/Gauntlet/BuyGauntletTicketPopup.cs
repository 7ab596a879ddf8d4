/*
 * Asks the player to confirm the price of a run. OnBeforeShow needs a ViewData and fills in what
 * stays the same while the popup is open. ShowPrice sets the price, its colour and the button, and
 * runs again when items or stats change. The purchase itself is left to the OnConfirm callback.
 */
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>What the way into the gauntlet costs, and whether the player can pay it.</summary>
public class BuyGauntletTicketPopup : BaseUIView
{
    public Label price;
    public Image priceImage;
    public Color payable;
    public Color tooMuch;
    public BalanceView balance;
    public SceneObject stamina;
    public Label staminaCost;
    public SceneObject staminaBalance;
    public Button buttonOk;

    private ViewData _data;

    public sealed record ViewData(GauntletConfigInfo Gauntlet, Action OnConfirm);

    public void OnClick_Ok()
    {
        Hide();
        _data.OnConfirm();
    }

    /// <summary>From here a way leads to the shop, and back with what was missing.</summary>
    protected override void Created()
    {
        GameServerAPI.On<UserItemsData>(this, (_, _) => Refresh());
        GameServerAPI.On<PlayerStats>(this, (_, _) => Refresh());

        void Refresh()
        {
            // Until OnBeforeShow has run, _data is null and ShowPrice would throw.
            if (IsOpen)
            {
                ShowPrice();
            }
        }
    }

    protected override void OnBeforeShow(object initData)
    {
        _data = (ViewData)initData;
        var gauntlet = _data.Gauntlet;
        UIHelper.LoadSpriteAsync(priceImage, Locators.DataSystem.Get<ItemInfos>().Get(gauntlet.currency)?.image);
        balance.Show(gauntlet.currency);
        stamina.SafeActive(gauntlet.entryStaminaCost > 0);
        staminaBalance.SafeActive(gauntlet.entryStaminaCost > 0);
        staminaCost.SafeText(gauntlet.entryStaminaCost);
        ShowPrice();
    }

    private void ShowPrice()
    {
        var gauntlet = _data.Gauntlet;
        // Both costs must be covered, and the exact amount is enough: for a fee of 10 and 2
        // stamina, 10 and 2 will do, 10 and 1 won't. Unknown stamina counts as 0. The price takes
        // the tooMuch colour even if just stamina is short.
        var canPay = GameServerAPI.UserItems.GetQuantity(gauntlet.currency) >= gauntlet.entryFeeQuantity
            && (GameServerAPI.PlayerStats?.stamina?.remaining ?? 0) >= gauntlet.entryStaminaCost;
        price.SafeText(gauntlet.entryFeeQuantity);
        price.Color = canPay ? payable : tooMuch;
        buttonOk.Interactable = canPay;
    }
}
