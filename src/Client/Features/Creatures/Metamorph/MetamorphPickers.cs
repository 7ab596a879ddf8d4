/*
 * Lets the player pick a creature, a card or a class. The creature popup works on a filter and a
 * callback that its opener hands over. The card and class popups get the shared Model through
 * their base class: Fill builds the choices on opening, and a click on a choice or on revert ends
 * in Answer, which closes the popup and completes the choice. Both leave the present and the
 * inborn value out of their lists, as the revert button is the way back to the latter.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using Home.Rewards;
using UIManagement;

namespace Mobu;

/// <summary>Chooses the creature that shall change.</summary>
public class MetamorphMobuPickerPopup : BaseUIView
{
    public ScrollView scrollView;
    public Label textTotal;
    public SceneObject textInfo;
    public SceneObject nothingFound;
    public SceneObject btnMarketplace;

    private ViewData _data;

    public void OnClickMarketplace() => Platform.OpenAddress(HttpConstants.Current.metamorph.mobuMarketplaceUrl);

    public void OnSearch(string text)
    {
        // The rule goes into the filter object that the opener passed in, not into a copy.
        _data.filter.GetRuleAndModify<MobuFilterByKeyword>().keyword = text.Trim();
        _data.filter.Apply();
        Rebuild();
    }

    protected override void Created()
    {
        scrollView.FuncItemType = _ => "mobu";
        // The callbacks are registered once and read _data when they run, so they follow the
        // latest opening. An index counts within the filtered list, so the list has to be shown
        // again after each Apply.
        scrollView.ActionItemDisplay = item =>
        {
            var mobu = _data.filter.Get(item.Index);
            item.Get<MobuCellView>().Setup(mobu);
            item.Owner.GetBelow<CollectableTags>(inactive: true).SetMobu(mobu);
        };
        scrollView.ActionItemSelection = item =>
        {
            var mobu = _data.filter.Get(item.Index);
            // The popup goes before the callback runs, because the receiver may open or redraw a
            // screen of its own.
            HideAndDestroy();
            _data.onSelectMobu?.Invoke(mobu);
        };
    }

    protected override void OnBeforeShow(object initData)
    {
        _data = (ViewData)initData;
        // Taken before any search, so it tells a player who has no fitting creature from a search
        // without a match. Rebuild reads textInfo.Active, so textInfo has to be set before that
        // call.
        var hasCollectible = _data.filter.Count > 0;
        textInfo.SafeActive(!hasCollectible);
        btnMarketplace.SafeActive(!hasCollectible && HttpConstants.Current.metamorph.mobuMarketplaceUrl.IsOk());
        Rebuild();
    }

    private void Rebuild()
    {
        textTotal.SafeText(I2L.SafeGet("metamorph_select_mobu_total").Replace("{num}", $"{_data.filter.Count}"));
        nothingFound.SafeActive(_data.filter.Count == 0 && !textInfo.Active);
        scrollView.Show(_data.filter);
    }

    public class ViewData
    {
        public DataFilter<MobuData> filter = new();
        public Action<MobuData> onSelectMobu;
    }
}

/// <summary>Chooses the card that a part shall bring: one that a creature of the player was born with.</summary>
public class MetamorphCardPickerPopup : MorphChoicePopup<CardInfo>
{
    public ScrollView scrollView;
    public Label textTotalCard;
    public CardView baseCard;
    public SceneObject btnRevert;
    public SceneObject nothingFound;

    private readonly DataFilter<CardInfo> _filter = new();

    public void OnSearch(string text)
    {
        _filter.GetRuleAndModify<CardFilterByKeyword>().keyword = text;
        _filter.Apply();
        Rebuild();
        // Unlike the creature popup, this one shows the notice just for a search: with an empty
        // text it stays hidden even when the list has no cards.
        nothingFound.SafeActive(_filter.Count == 0 && text.Length > 0);
    }

    /// <summary>Back to the card of the part that the creature was born with.</summary>
    public void OnClickRevert() => Answer(Model.PartData.TovrenPart.ToCard());

    protected override void Created()
    {
        scrollView.FuncItemType = _ => "card";
        // Draws the card as the part would look after the change, marked as morphed and in the
        // skin of the present part.
        scrollView.ActionItemDisplay = item => item.Owner.GetBelow<CardView>().SetCardInfo(_filter.Get(item.Index), new() { isMorphed = true, mobuType = MobuTypeUtils.GetString(MobuType.kavri), skin = Model.PartData.FromPart.skin });
        scrollView.ActionItemSelection = item => Answer(_filter.Get(item.Index));
    }

    protected override void Fill()
    {
        var (from, born) = (Model.PartData.FromPart, Model.PartData.TovrenPart);
        baseCard.SetCardInfo(born.ToCard(), new() { mobuType = MobuTypeUtils.GetString(MobuType.kavri), skin = born.skin });
        btnRevert.SafeActive(from.isMorphed);
        // Reads parts, the inborn ones, and not GetParts, so a card that a creature gained by
        // metamorphosis does not count. The set folds duplicates from several creatures into one.
        var owned = GameServerAPI.MobusData.Items.Where(mobu => mobu.IsKavri()).SelectMany(mobu => mobu.parts)
            .Where(part => part.type == from.type).Select(part => part.abilityId).ToHashSet();
        // With owned abilities a, b and c, an inborn a and a present b, just c is offered. On an
        // unchanged part both ids are the same and one ability goes.
        owned.ExceptWith([from.abilityId, born.abilityId]);
        _filter.SetItems(Locators.DataSystem.Get<CardInfos>().Where(card => card.stage == from.stage && owned.Contains(card.abilityId)).ToList());
        Rebuild();
    }

    private void Rebuild()
    {
        textTotalCard.SafeText(I2L.SafeGet("metamorph_select_card_total").Replace("{num}", $"{_filter.Count}"));
        scrollView.Show(_filter);
    }
}

/// <summary>Chooses the class that a body shall have.</summary>
public class MetamorphClassPickerPopup : MorphChoicePopup<MobuClass>
{
    public MorphClassView baseClassView;
    public Label textClassView;
    public MorphClassCell cell;
    public SceneObject btnRevert;

    /// <summary>
    /// The class of birth as the target is what makes MorphBodyData.IsReverting true.
    /// </summary>
    public void OnClickRevert() => Answer(Model.Mobu.tovrenClass);

    protected override void Fill()
    {
        var mobu = Model.Mobu;
        baseClassView.SetClass(mobu.tovrenClass).HideAllFrames();
        textClassView.SafeText(I2L.SafeGet("class_of_birth").Replace("{class}", mobu.tovrenClass.LName()));
        btnRevert.SafeActive(mobu.IsClassMorphed());
        // An unchanged body has the same class in both places, so one class is taken out; a
        // changed one loses two. The rest is sorted by enum value to keep a steady order.
        var classes = mobu.GetAvailableMorphBodyClasses().Distinct().Except([mobu.morphOrTovrenClass, mobu.tovrenClass]).Order().ToList();
        Utils.ShowCachedViews(cell, classes, new List<MorphClassCell>(), (view, mobuClass) => view.Setup(mobuClass, () => Answer(mobuClass)));
    }
}

public class MorphClassCell : Component
{
    public MorphClassView classView;
    public Label textClass;

    public void Setup(MobuClass mobuClass, Action onClick)
    {
        // The morph frame is on for each cell because the class of birth is not among the choices,
        // so picking any of them leaves the body changed.
        classView.SetClass(mobuClass).HideAllFrames().ShowFrameMorph(true);
        textClass.SafeText(mobuClass.LName());
        Get<Button>().SetClickListener(onClick);
    }
}
