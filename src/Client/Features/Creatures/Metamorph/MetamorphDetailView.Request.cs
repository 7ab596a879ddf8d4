/*
 * Takes a change from the click to its result: checks that it can be paid, asks the player, sends
 * the request and opens the result popup. When currency or materials are lacking, a popup offers a
 * way to get them, and the click ends there. Choice is the bridge to the popups that ask: the
 * opener awaits WaitForResult, and the popup answers by Complete or Cancel.
 */
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Asks once more, and then it happens.</summary>
public partial class MetamorphDetailView
{
    private static MetamorphConfig Config => HttpConstants.Current.metamorph;

    /// <summary>
    /// Currency is checked first, and a lack of it ends the check, so that at most one popup tells
    /// of something missing. With a ticket neither is checked.
    /// </summary>
    public async void OnMorphClicked()
    {
        // Nobody shall open boxes for a change that he can't pay.
        if (!_model.UseTicket && !(CheckEnoughCurrency() && CheckEnoughMaterials()))
        {
            return;
        }
        // Remembers the creature that the question was about, to compare it after the wait.
        var (choice, asked) = (new Choice<bool>(_model), Creature);
        UIManager.Open(UINames.Metamorph.MorphConfirm, choice);
        // It may have changed in the meantime, and nothing is chosen any more.
        if (!await choice.WaitForResult() || this.IsMissing() || asked != Creature)
        {
            return;
        }
        var (response, error) = await AwaitedRequest.Until(_model.RequestAsync());
        if (error?.status == HttpConstants.Current.common.morphErrorNotAllowed)
        {
            // Asked for even if the screen is gone by now. The change itself isn't sent again
            // here.
            await AwaitedRequest.Until(_model.RequestMorphPermission());
        }
        if (this.IsMissing())
        {
            return;
        }
        if (response == null)
        {
            if (error?.status == HttpConstants.Current.common.morphErrorNotAllowed)
            {
                // The screen closes only for this error; after any other one it stays open with
                // the player's choice.
                HideAndDestroy();
            }
            return;
        }
        UIManager.Open(UINames.Metamorph.MorphResult, new MetamorphResultPopup.ViewData { mobu = Creature, result = response, refundRate = _model.MorphData.MaterialFailureRefundRate });
    }

    private bool CheckEnoughMaterials()
    {
        if (_model.MorphData.HasEnoughMaterials)
        {
            return true;
        }
        // Boxes are offered only if they are enough for what is missing; otherwise the popup leads
        // to the shop.
        if (Config.showMaterialConversion && _model.MorphData.HasEnoughConvertBox(out var missing))
        {
            UIManager.Open(UINames.Dialog.MaterialConversionPopup, new MaterialConversionPopup.ViewData { boxId = Config.materialConvertBoxId, toItems = missing });
        }
        else
        {
            UIManager.ShowMessagePopup(I2L.SafeGet("metamorph_confirmation"), I2L.SafeGet("metamorph_nec_material"), I2L.SafeGet("metamorph_go_to_shop"), true,
                () => Main.GoToFeaturePath(Config.openMaterialShopPath));
        }
        // False even when the conversion popup was opened, so the player has to click again after
        // he has the materials.
        return false;
    }

    private bool CheckEnoughCurrency()
    {
        if (_model.MorphData.HasEnoughCurrencies)
        {
            return true;
        }
        // Without a shop path the button only says ok, and a click on it leads nowhere.
        var hasShop = Config.openQTLShopPath.IsOk();
        UIManager.ShowMessagePopup(I2L.SafeGet("metamorph_confirmation"), I2L.SafeGet("metamorph_nec_qtl"), hasShop ? I2L.SafeGet("metamorph_purchase_qtl") : I2L.ok, true, () =>
        {
            if (hasShop)
            {
                Platform.OpenAddress(Config.openQTLShopPath);
            }
        });
        return false;
    }

    /// <summary>A question to the player about the change. Whoever asks waits for the answer.</summary>
    public class Choice<T>(Model model, T none = default)
    {
        private readonly System.Threading.Tasks.TaskCompletionSource<T> _answer = new();

        public Model Model => model;

        public System.Threading.Tasks.Task<T> WaitForResult() => _answer.Task;

        /// <summary>
        /// Only the first answer counts. TrySetResult ignores later ones instead of throwing, so a
        /// Cancel after a Complete does no harm.
        /// </summary>
        public void Complete(T result) => _answer.TrySetResult(result);

        /// <summary>The player has chosen nothing.</summary>
        public void Cancel() => Complete(none);
    }
}
