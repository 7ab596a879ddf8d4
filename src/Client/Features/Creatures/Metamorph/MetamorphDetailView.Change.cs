/*
 * Shows the change that the player puts together, for a part or for the whole body, and lets him
 * choose its target, its chance and whether to use a ticket. The state lies in the model; these
 * methods change it and then draw it anew. A new target goes through ShowChange, which redraws
 * everything and ends in ShowCosts. A new rate or a flip of the ticket toggle needs ShowCosts
 * alone. The pickers answer through a Choice that is awaited here.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Home.HomePvE;
using UIManagement;

namespace Mobu;

/// <summary>The chosen change, its chance and what it takes.</summary>
public partial class MetamorphDetailView
{
    // A part: its card now and then.
    public SceneObject cardGroup;
    public CardView curCardView;
    public CardView toCardView;
    public SceneObject arrow;
    public SceneObject toCard;
    public SceneObject pickCard;

    // The body: its class now and then.
    public SceneObject classGroup;
    public MorphClassView curClassView;
    public MorphClassView toClassView;
    public SceneObject pickClass;

    public SceneObject morphGroup;
    public SceneObject rateGroup;
    public Label textMorphInfo;
    public Label textRate;
    public Label textButtonMorph;
    public Label txtUseTicket;
    public Button btnDecreaseRate;
    public Button btnIncreaseRate;
    public Toggle tglUseTicket;
    public SceneObject ticketGroup;
    public MorphMaterialView material;
    public UserItemView balance;

    /// <summary>
    /// Row views that ShowCachedViews gets anew each time, as the costs are redrawn at each step of
    /// the rate.
    /// </summary>
    private readonly List<MorphMaterialView> _materials = [];
    private readonly List<UserItemView> _balances = [];

    /// <summary>The first time after the screen opens, a ticket offers itself.</summary>
    private bool _offersTicket;

    private static int RateStep => HttpConstants.Current.metamorph.rateStep;

    public void OnIncreaseRate() => AddRate(RateStep);

    public void OnDecreaseRate() => AddRate(-RateStep);

    public void OnToggleTicket() => ShowCosts();

    public async void OnPickCard()
    {
        // Only a total above the limit stops him: with a limit of 3, a total of 3 still opens the
        // picker and 4 doesn't.
        if (_model.PartData.TotalMorph > _model.PartData.MaxMagicCard)
        {
            return;
        }
        var choice = new Choice<CardInfo>(_model);
        UIManager.Open(UINames.Metamorph.CardPicker, choice);
        // Null means that he chose nothing. The screen may also have gone while the picker was
        // open, and then nothing may be drawn any more.
        if (await choice.WaitForResult() is { } card && !this.IsMissing())
        {
            _model.PartData.SetToPart(card.ToPart());
            ShowChange();
        }
    }

    public async void OnPickClass()
    {
        var choice = new Choice<MobuClass>(_model, MobuClass.None);
        UIManager.Open(UINames.Metamorph.ClassPicker, choice);
        // MobuClass.None was given to the Choice as the answer for no choice, so it leaves the
        // target as it is.
        if (await choice.WaitForResult() is not MobuClass.None and var mobuClass && !this.IsMissing())
        {
            _model.BodyData.SetTo(mobuClass);
            ShowChange();
        }
    }

    private void AddRate(int value)
    {
        _model.MorphData.AddRate(value);
        ShowCosts();
    }

    private void ShowChange()
    {
        var (part, body, data) = (_model.PartData, _model.BodyData, _model.MorphData);
        _tabs.ForEach(tab => tab.SetSelected(!_model.IsBody && tab.Part.type == part.FromPart.type));
        bodyTab.SetQuietly(_model.IsBody);
        // The tab that is already chosen can't be clicked again.
        bodyTab.Interactable = !_model.IsBody;
        cardGroup.SafeActive(!_model.IsBody);
        classGroup.SafeActive(_model.IsBody);
        var isLocked = !_model.IsBody && part.IsLocked;
        if (_model.IsBody)
        {
            curClassView.SetClass(body.FromClass).ShowFrameBase(!Creature.IsClassMorphed()).ShowFrameMorph(Creature.IsClassMorphed());
            // The invitation to pick and the chosen class take turns: exactly one of the two is
            // asked to show.
            pickClass.SafeActive(!data.HasMorphObject);
            toClassView.SafeActive(data.HasMorphObject);
            toClassView.SetClass(body.ToClass).ShowFrameBase(body.IsReverting).ShowFrameMorph(!body.IsReverting);
        }
        else
        {
            Fill(curCardView, part.FromPart, part.FromPart.isMorphed);
            // A locked part shows only its present card. Otherwise there is an arrow, followed by
            // the invitation to pick or by the chosen card.
            arrow.SafeActive(!isLocked);
            pickCard.SafeActive(!isLocked && !data.HasMorphObject);
            toCard.SafeActive(!isLocked && data.HasMorphObject);
            if (data.HasMorphObject)
            {
                Fill(toCardView, part.ToPart, !part.IsReverting);
            }
        }
        // Chance and costs make sense only for a chosen target on a part that isn't locked. In the
        // other cases a text says why there are none, and being locked goes before having no
        // target.
        var isChosen = data.HasMorphObject && !isLocked;
        morphGroup.SafeActive(isChosen);
        textMorphInfo.SafeActive(!isChosen);
        textMorphInfo.SafeText(isLocked
            ? I2L.SafeGet("metamorph_info_max_morph").Replace("{num}", $"{part.TotalMorph}").Replace("{max}", $"{part.MaxMagicCard}")
            : I2L.SafeGet(_model.IsBody ? "metamorph_info_pick_class" : "metamorph_info_pick_card"));
        // Going back to the former state takes no ticket, even if the model knows one.
        var hasTicket = data.MorphTicket.IsOk() && !data.IsReverting;
        ticketGroup.SafeActive(hasTicket);
        if (data.HasMorphObject && !data.IsReverting)
        {
            // The first ticket that can be used switches the toggle on, and the next line uses the
            // offer up. If the player then switches it off and picks another card, it stays off.
            // Without a ticket the toggle goes off, but the offer is kept for later.
            tglUseTicket.SetQuietly(hasTicket && (_offersTicket || tglUseTicket.IsOn));
            _offersTicket &= !hasTicket;
        }
        txtUseTicket.SafeText(I2L.SafeGet("use_morph_ticket").Replace("{number}", "1"));
        // Has to come last: the toggle was set quietly, so OnToggleTicket doesn't bring the costs
        // up to date.
        ShowCosts();

        // The present and the new card both get the skin of the present part, and both are drawn
        // as kavri.
        void Fill(CardView view, Part shown, bool isMorphed) => view.SetCardInfo(shown.ToCard(),
            new() { isMorphed = isMorphed, mobuType = MobuTypeUtils.GetString(MobuType.kavri), skin = part.FromPart.skin });
    }

    private void ShowCosts()
    {
        var data = _model.MorphData;
        // Worked out anew each time, because the toggle may still be on from a change that allowed
        // a ticket. OnMorphClicked relies on this flag to skip the checks of the costs.
        _model.UseTicket = tglUseTicket.IsOn && data.MorphTicket.IsOk() && !data.IsReverting;
        rateGroup.SafeActive(!data.IsReverting);
        // A ticket shows 100% but leaves data.Rate alone, so the rate set before is back when the
        // ticket is switched off.
        textRate.SafeText($"{(_model.UseTicket ? 100 : data.Rate)}%");
        btnIncreaseRate.Interactable = !_model.UseTicket && data.CanAddRate;
        // The rate can't be lowered further once it is down at SuccessRate.
        btnDecreaseRate.Interactable = !_model.UseTicket && data.Rate > data.SuccessRate;
        textButtonMorph.SafeText(I2L.SafeGet(data.IsReverting ? "metamorph_button_revert" : "metamorph_button_morph"));
        // With a ticket the materials and currencies stay in view, each with a quantity of 0.
        Utils.ShowCachedViews(material, data.RequiredMaterials.Concat(data.RequiredCurrencies).ToList(), _materials, (view, item) =>
            view.Setup(new() { itemId = item.Key, quantity = _model.UseTicket ? 0 : item.Value }, true));
        // What the player holds is listed with currencies first, then materials, and the ticket at
        // the end if there is one.
        var held = data.RequiredCurrencies.Keys.Concat(data.RequiredMaterials.Keys).Concat(data.MorphTicket.IsOk() ? [data.MorphTicket] : []).ToList();
        Utils.ShowCachedViews(balance, held, _balances, (view, id) =>
        {
            view.itemId = id;
            view.Reload();
        });
    }
}
