/*
 * Shows the button of the gauntlet that FindOpen returns, and hides it when there is none. Setup
 * keeps that gauntlet in open and fills in the fee; ShowTime then renews the countdown each
 * second, and goes back to Setup once the end is reached.
 */
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>The gauntlet opens for some days at a time, and costs something.</summary>
public class GauntletGameModeButton : BaseGameModeButton
{
    private GauntletConfigInfo open;

    protected override void Enabled() => this.RunEachSecond(ShowTime);

    protected override void Setup()
    {
        open = GauntletUtils.FindOpen();
        Owner.Active = open != null;
        if (open == null)
        {
            return;
        }
        ShowTime();
        Get<SceneObject>("ImgNew").SafeActive(HttpConstants.Current.gauntlet.showNewBannerInGameMode);
        Get<Label>("TextEntryCost").SafeText(I2L.gauntlet_button_price.Replace("{currency}", open.currency).Replace("{quantity}", open.entryFeeQuantity.Format()));
        var currency = Locators.DataSystem.Get<ItemInfos>().Get(open.currency);
        var image = Get<Image>("ImgCurrency");
        image.SafeActive(currency != null);
        UIHelper.LoadSpriteAsync(image, currency?.image);
    }

    protected override void OnClick() => UIManager.Open(UINames.PvP.Gauntlet);

    private void ShowTime()
    {
        // The timer starts in Enabled and may tick while no gauntlet is known.
        if (open == null)
        {
            return;
        }
        var now = Time.UtcNow.ToUnixTimeS();
        // Setup looks for the next gauntlet and calls ShowTime again, so this relies on FindOpen
        // no longer returning one that has ended.
        if (now >= open.endTime)
        {
            Setup();
            return;
        }
        // With a start of 1000 and an end of 2000, the time 900 counts 100 seconds to the start,
        // and 1500 counts 500 to the end.
        var (text, time) = now < open.startTime ? (I2L.gauntlet_button_desc_start, open.startTime) : (I2L.gauntlet_button_desc, open.endTime);
        TextDesc.SafeText(text.Replace("{num_win}", open.winPoint.Format()).Replace("{num_lose}", open.losePoint.Format()).Replace("{time}", ExtensionUtils.GetTimeLeft(time - now)));
    }
}
