/*
 * Runs the screen where a player prepares a change of one creature. OnBeforeShow unpacks the
 * creature and calls Show, which refreshes the model, makes the part change the active one and
 * lets Reload redraw all that depends on the creature. The tabs go through Switch, which redirects
 * _model.MorphData and redraws the change alone. Created registers listeners for server data, and
 * each redraws just what its data touches while the screen is open.
 */
using System.Collections.Generic;
using Engine;
using Home.Rewards;
using UIManagement;

namespace Mobu;

/// <summary>All that metamorphosis can do with one creature: choose a part or its body, and what it shall become.</summary>
public partial class MetamorphDetailView : BaseUIView
{
    public Label nameText;
    public CollectableTags tags;
    public PexilRenderer pexilRenderer;
    public MetamorphPetalView morphPetal;
    public MorphClassView classView;

    /// <summary>The way to another body; away where it can't change.</summary>
    public Toggle bodyTab;
    public MorphClassView bodyTabClass;
    public MorphPartTab partTab;
    public DelegationText delegationText;
    public Label delegationLabel;

    private readonly List<MorphPartTab> _tabs = [];
    private readonly Model _model = new();

    public override Opening Opening => Opening.Screen;

    private MobuData Creature => _model.Mobu;

    public void OnClickParts() => UIManager.Open(UINames.Home.MobuParts, Creature);

    public void OnClickGuide() => UIManager.Open(UINames.Metamorph.Guide);

    /// <summary>
    /// Nothing is refreshed here, so a class chosen earlier is still set on coming back, whereas a
    /// click on a part tab starts that part anew.
    /// </summary>
    public void OnClickBody() => Switch(_model.BodyData);

    /// <summary>Another creature of a collection.</summary>
    public void OnChangeMobuClicked()
    {
        var filter = new DataFilter<MobuData>();
        filter.EnsureRule<MobuFilterByCollectible>();
        filter.EnsureRule<MobuFilterByIgnoreList>().ignoreIds = [Creature.id];
        filter.SetItems(GameServerAPI.MobusData.Items);
        // Show is the callback, so the pick is loaded into this same screen.
        UIManager.Open(UINames.Metamorph.MobuPicker, new MetamorphMobuPickerPopup.ViewData { filter = filter, onSelectMobu = Show });
    }

    protected override void Created()
    {
        GameServerAPI.On<AddressBookData>(this, (_, _) =>
        {
            // IsOpen is tested first because Creature reads through MorphData, which is null until
            // the first Show.
            if (IsOpen && Creature != null)
            {
                ShowOther();
            }
        });
        GameServerAPI.On<MobusData>(this, (_, _) =>
        {
            // Setup drops the chosen card and class, so it runs just when the genes differ; other
            // news of the collection leaves the player's choice alone. MorphData keeps pointing at
            // the same object, so part or body stays selected.
            if (IsOpen && Creature != null && GameServerAPI.MobusData.FindKavriById(Creature.id) is { } now && now.genesMetamorph != Creature.genesMetamorph)
            {
                _model.Setup(now);
                Reload();
            }
        });
        GameServerAPI.On<UserItemsData>(this, (_, _) =>
        {
            if (IsOpen && _model.MorphData != null)
            {
                ShowChange();
            }
        });
    }

    protected override void OnBeforeShow(object initData)
    {
        if (HttpConstants.Current.metamorph.enableHomeButton && ClientData.CommonData is { hasViewedMorphedDetail: false } common)
        {
            common.hasViewedMorphedDetail = true;
            ClientData.Save();
        }
        _offersTicket = true;
        Show(((ViewData)initData).mobuData);
    }

    private void Show(MobuData mobu)
    {
        _model.Setup(mobu);
        // Has to come before Reload, which reaches the creature through MorphData.
        _model.MorphData = _model.PartData;
        Reload();
    }

    private void Reload()
    {
        nameText.SafeText(Creature.Name());
        tags.SetMobu(Creature);
        pexilRenderer.RenderAsync(Creature);
        classView.SetClass(Creature.morphOrTovrenClass).HideAllFrames().ShowFrameMorph(Creature.IsClassMorphed());
        morphPetal.Setup(_model.PartData.MaxMagicCard, _model.PartData.TotalMorph);
        bodyTab.SafeActive(Creature.CanMorphBody());
        bodyTabClass.SetClass(Creature.morphOrTovrenClass).HideAllFrames();
        delegationText.SafeActive(Creature.HasDelegation());
        ShowOther();
        if (Creature.IsDelegated())
        {
            delegationText.SetModeDelegated();
        }
        else if (Creature.IsDelegating())
        {
            delegationText.SetModeDelegating();
        }
        Utils.ShowCachedViews(partTab, Creature.GetParts(), _tabs, (tab, part) => tab.Setup(part, () =>
        {
            // The part is set before Switch draws it. The callback holds a part of the present
            // creature, so the tabs must be set up again whenever the creature changes.
            _model.PartData.SetFromPart(part);
            Switch(_model.PartData);
        }));
        ShowChange();
    }

    /// <summary>Who has it, or whose it is. The player's name may come later.</summary>
    private void ShowOther() => delegationLabel.SafeText(DelegationUtils.GetDelegationMessage(Creature, coloringTime: false));

    private void Switch(MorphData data)
    {
        _model.MorphData = data;
        ShowChange();
    }

    public class ViewData
    {
        public MobuData mobuData;
    }
}
