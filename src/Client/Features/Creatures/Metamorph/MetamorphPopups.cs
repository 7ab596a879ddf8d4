/*
 * Covers what surrounds a metamorphosis: the way in, the last question, the outcome and the
 * refund. The intro prepares a filter and hands it to the creature picker, whose callback opens
 * the detail screen. The confirm popup reads the active change from the shared Model and answers
 * true through its base class. The result popup gets its own ViewData and, when closed after a
 * failure, passes that same object on to the redemption popup.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>The way in from home. Creatures that have changed too much come first.</summary>
public class MetamorphIntroPopup : BaseUIView
{
    public SceneObject btnMorph;
    public SceneObject btnUpdate;
    public SceneObject imgNoti;
    public SceneObject txtDesc;
    public Label txtWarningDevolve;

    private readonly DataFilter<MobuData> _filter = new();

    public void OnClickGuide() => UIManager.Open(UINames.Metamorph.Guide);

    public void OnClickMorph()
    {
        HideAndDestroy();
        UIManager.Open(UINames.Metamorph.MobuPicker, new MetamorphMobuPickerPopup.ViewData
        {
            filter = _filter,
            onSelectMobu = mobu => UIManager.Open(UINames.Metamorph.Detail, new MetamorphDetailView.ViewData { mobuData = mobu }),
        });
    }

    protected override void OnBeforeShow(object initData)
    {
        imgNoti.SafeActive(GameServerAPI.MobusData.ShouldShowRedDot());
        _filter.EnsureRule<MobuFilterByCollectible>();
        _filter.EnsureRule<MobuFilterByMorphable>();
        // The items are set twice: first to let the rules sift them, then to put the sifted list
        // back in its new order. True sorts above false and the sort is stable, so A, B, C, D with
        // B and D over the limit become B, D, A, C. ToList finishes the sorting before the
        // filter's items are replaced.
        _filter.SetItems(GameServerAPI.MobusData.Items);
        _filter.SetItems(_filter.FilteredItems.OrderByDescending(mobu => mobu.IsExceedMaxMorph()).ToList());
        var tooMany = _filter.FilteredItems.Count(mobu => mobu.IsExceedMaxMorph());
        // One creature over the limit is enough to swap the morph button and description for the
        // update button and the warning.
        btnMorph.SafeActive(tooMany == 0);
        txtDesc.SafeActive(tooMany == 0);
        btnUpdate.SafeActive(tooMany > 0);
        txtWarningDevolve.SafeActive(tooMany > 0);
        txtWarningDevolve.SafeText(I2L.SafeGet("metamorph_intro_warning_devolve").Replace("{num}", $"{tooMany}"));
    }
}

/// <summary>The last question before a creature changes, or changes back.</summary>
public class MetamorphConfirmPopup : MorphChoicePopup<bool>
{
    public Label textMain;
    public Label textInfo;
    public Label textRate;
    public Label textYes;
    public MorphMaterialView material;

    /// <summary>Tells that its rune and charms come off.</summary>
    public SceneObject takesOff;

    public void OnClickYes() => Answer(true);

    protected override void Fill()
    {
        var (data, hasTicket) = (Model.MorphData, Model.UseTicket);
        // A part without a card gives null here, and Replace then simply removes the placeholder.
        var (from, to) = Model.IsBody
            ? (Model.BodyData.FromClass.LName(), Model.BodyData.ToClass.LName())
            : (Model.PartData.FromPart.ToCard()?.LName(), Model.PartData.ToPart.ToCard()?.LName());
        textMain.SafeText(I2L.SafeGet(data.IsReverting ? "metamorph_revert_text" : "metamorph_confirm_text").Replace("{from}", from).Replace("{to}", to));
        textYes.SafeText(I2L.SafeGet(data.IsReverting ? "metamorph_button_revert" : "metamorph_button_morph"));
        textRate.SafeActive(!data.IsReverting);
        // A ticket counts as certain whatever the rate is; without one, a base of 50 with 10
        // points added shows 60%.
        textRate.SafeText($"{(hasTicket ? 100 : data.Rate)}%");
        textInfo.SafeActive(!data.IsReverting);
        textInfo.SafeText(hasTicket
            ? I2L.SafeGet("metamorph_use_ticket_confirm_notice")
            : I2L.SafeGet("metamorph_confirm_notice").Replace("{rate}", $"{data.MaterialFailureRefundRate}"));
        // Shown just when the setting is on and the creature's config exists and wears something;
        // a creature without a config counts as wearing nothing.
        takesOff.SafeActive(HttpConstants.Current.metamorph.unequipRuneCharmAfterMorph && GameServerAPI.MobuConfigs.Find(Model.Mobu.Id)?.WearsAnything() == true);
        // A ticket stands in for the whole price, so the list is that one item. Otherwise
        // materials come first and currencies after them; for a change back the materials are
        // empty and the currencies hold the revert fee.
        var costs = hasTicket ? [new(data.MorphTicket, 1)] : data.RequiredMaterials.Concat(data.RequiredCurrencies).ToList();
        Utils.ShowCachedViews(material, costs, new List<MorphMaterialView>(), (view, item) => view.Setup(new() { itemId = item.Key, quantity = item.Value }, true));
    }
}

/// <summary>What came of it. After a failure the materials that come back are shown.</summary>
public class MetamorphResultPopup : BaseUIView
{
    public Image imgBanner;
    public Label textInfo;
    public Label textClose;
    public List<SceneObject> petals = [];
    public PexilRenderer pexilRenderer;

    private ViewData _data;

    public void OnClickClose()
    {
        HideAndDestroy();
        if (!_data.result.success)
        {
            UIManager.Open(UINames.Metamorph.MaterialRedemption, _data);
        }
    }

    protected override void OnBeforeShow(object initData)
    {
        _data = (ViewData)initData;
        var isSuccess = _data.result.success;
        petals.ForEach(sheet => sheet.SafeActive(isSuccess));
        textClose.SafeText(I2L.SafeGet(isSuccess ? "lovely" : "ok"));
        UIHelper.LoadSpriteAsync(imgBanner, isSuccess ? "morph/banner-success" : "morph/banner-failed");
        // Failure is tested first, so isMorph matters just after a success, where it tells a
        // change from a change back.
        textInfo.SafeText(I2L.SafeGet(!isSuccess ? "metamorph_morph_failed_desc" : _data.result.isMorph ? "metamorph_morph_success_desc" : "metamorph_revert_success_desc"));
        pexilRenderer.RenderAsync(_data.mobu);
    }

    public class ViewData
    {
        public MobuData mobu;
        public GameAPIService.BaseMorphResponse result;
        /// <summary>
        /// Not shown by this popup itself; it travels along for the redemption popup.
        /// </summary>
        public int refundRate;
    }
}

/// <summary>The materials that come back after a failure.</summary>
public class MetamorphMaterialRedemptionPopup : BaseUIView
{
    public Label textInfo;
    public MorphMaterialView material;

    protected override void OnBeforeShow(object initData)
    {
        var data = (MetamorphResultPopup.ViewData)initData;
        textInfo.SafeText(I2L.SafeGet("metamorph_redemption_desc").Replace("{rate}", $"{data.refundRate}"));
        // The items are coming back, so the player's stock is not checked and no number turns red.
        Utils.ShowCachedViews(material, data.result.RefundItems, new List<MorphMaterialView>(), (view, item) => view.Setup(item, false));
    }
}
