/*
 * Fills the profile from a ViewData. Opening, leafing and refreshing all go through FillViewData,
 * which draws the head, the experience, the runes and charms, the petal and the loan, in that
 * order. The order matters, because later steps read what earlier ones store and set some of the
 * same views again.
 */
using System.Globalization;
using Engine;
using Home.Rewards;

namespace Mobu;

/// <summary>What the creature is.</summary>
public partial class MobuProfileView
{
    public MorphClassView classView;
    public OpacityGroup groupStats;
    public OpacityGroup groupCharms;
    public SceneObject kavriIcon;
    public Label nameLabel;
    public Label idLabel;
    public Label hpLabel;
    public PexilRenderer pexilRenderer;
    public BanMobuView banMobuView;
    public Toggle toggleFavoriteMobu;
    public ClassBackgrounds classBackgrounds;
    public MetamorphPetalView morphPetal;
    public CollectableTags tags;

    private void FillViewData(ViewData data)
    {
        // Without a creature nothing is touched, neither viewData nor what is on screen.
        if (data?.mobuData is not { } mobu)
        {
            return;
        }
        // Comes before the drawing, since mobuData reads through viewData and the steps below use
        // it.
        viewData = data;
        var hasOthers = data.totalMobus is { Count: > 0 };
        buttonNext.SafeActive(hasOthers);
        buttonPrevious.SafeActive(hasOthers);
        btnAddRune.SafeActive(data.isMine);
        btnAddRune.SetInteractable(data.isMine);
        buttonSelectMobu.SafeActive(data.onSelectMobu != null);
        // Set quietly, because OnToggleFavoriteMobu flips the mark and fills the view again.
        toggleFavoriteMobu.SetQuietly(ClientData.CommonData?.IsFavoriteMobu(mobu.id) == true);
        classBackgrounds.Set(mobu.@class);
        nameLabel.SafeText(mobu.Name());
        // A starter goes by a translated role, so id 3 at stage 2 looks up role_3_02; others show
        // their number.
        idLabel.SafeText(mobu.IsStarter() ? I2L.SafeGet(string.Create(CultureInfo.InvariantCulture, $"role_{mobu.id}_{mobu.BodyStage:00}")) : $"#{mobu.id}");
        kavriIcon.SafeActive(!mobu.IsStarter());
        classView.SetClass(mobu.morphOrTovrenClass).HideAllFrames().ShowFrameMorph(mobu.IsClassMorphed());
        pexilRenderer.RenderAsync(mobu);
        if (!banMobuView.IsMissing())
        {
            banMobuView.BanInfo = mobu.bannedInfo;
        }
        tags.SetMobu(mobuData);
        ShowExperience();
        // A creature without a stored config gets one made from itself, so the steps below have
        // one to work with.
        var config = GameServerAPI.MobuConfigs.Find(mobu.PackedId) ?? new MobuConfig(mobu);
        ShowRuneToEquip(config);
        (groupCharms.Interactable, groupCharms.BlocksHits) = (data.runeToEquip == null, data.runeToEquip == null);
        (groupStats.Interactable, groupStats.BlocksHits) = (data.charmToEquip == null, data.charmToEquip == null);
        // Sets mobuConfig, from which ShowDelegation decides about the rune views.
        FillConfigData(config);
        UpdateMorphPetal();
        ShowDelegation();
        AcknowledgeWarning();
    }

    private void UpdateMorphPetal()
    {
        var isShown = HttpConstants.Current.metamorph.enableButtonInMobuProfile && mobuData.IsCollectible();
        morphPetal.SafeActive(isShown);
        if (!isShown)
        {
            return;
        }
        var canMorph = mobuData.CanMorph();
        morphPetal.Setup(mobuData.GetMaxMorphedPart(), mobuData.GetTotalMorphedPart());
        morphPetal.Button.SetClickListener(OnMorphPetalClicked);
        morphPetal.Button.Interactable = canMorph;
        morphPetal.SafeGetComponent<UIGrayScale>()?.SetGrayscaleForce(canMorph ? 0 : .9f);
        // Emptied when it can morph, or the reason given for an earlier creature would stay.
        morphPetal.Tooltip.staticText = canMorph ? "" : I2L.SafeGet("metamorph_tooltip_can_not_morph");
    }

    private void OnMorphPetalClicked() => UIManagement.UIManager.Open(UINames.Metamorph.Detail, new MetamorphDetailView.ViewData { mobuData = mobuData });

    /// <summary>The player sees now that the creature has lost what it wore.</summary>
    private void AcknowledgeWarning()
    {
        // This runs at each fill, so the client data is saved only when there is a warning to
        // clear.
        if (mobuData.ShouldShowRCWarning())
        {
            ClientData.Delegation.MarkWarning(mobuData, false);
            ClientData.Save();
        }
    }
}
