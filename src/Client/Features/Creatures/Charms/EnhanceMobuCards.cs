using System;
using System.Collections.Generic;
using System.Linq;
using Engine;
using Home.HomePvE;
using UIManagement;

namespace Mobu;

/// <summary>
/// The six cards of a creature with their charms, and the points that are left for more. It changes the loadout that it was given;
/// whoever gave it saves it.
/// </summary>
public partial class EnhanceMobuCards : Component
{
    public ClassPotentialPoint classPotentialPoint;

    /// <summary>In the order of the parts.</summary>
    public List<CharmSlot> slots = [];

    /// <summary>What a creature that plays for somebody else doesn't show.</summary>
    public List<SceneObject> charmViews = [];
    public SceneObject titleEquip;
    public Label txtTitleEquip;
    public CharmView equipCharmView;
    public Button buttonClear;

    private readonly List<ClassPotentialPoint> potentialPoints = [];
    private ViewData viewData;
    private bool mobuConfigDirty;

    public MobuData mobuData => viewData.mobuData;

    public MobuConfig mobuConfig => viewData.mobuConfig;

    public void Setup(ViewData data)
    {
        (viewData, mobuConfigDirty) = (data, false);
        FillData();
    }

    public void ShowCharmViews(bool isShow) => charmViews.ForEach(view => view.SafeActive(isShow));

    /// <summary>Asked in every frame, so that many changes at once are saved as one.</summary>
    public void CheckChangeAndUpdateConfig()
    {
        if (mobuConfigDirty)
        {
            mobuConfigDirty = false;
            viewData.onConfigChanged?.Invoke(mobuConfig);
        }
    }

    public int GetRemainPotentialPoint(MobuClass mobuClass) => mobuConfig.GetFreePPs().GetValueOrDefault(mobuClass);

    public int GetTotalRemainPotentialPoint() => mobuConfig.GetFreePPs().Values.Sum();

    public void OnClickClear()
    {
        slots.ForEach(SlotOnRemoved);
        UpdateSlotsAlpha();
    }

    public void OnClickPotentialInfo() => UIManager.Open(UINames.Guide.PotentialPoint);

    private void FillData()
    {
        var charm = viewData.charmToEquip;
        titleEquip.SafeActive(charm != null);
        if (charm != null)
        {
            txtTitleEquip.SafeText(I2L.SafeGet("equip_charm_to_card").Replace("{name}", charm.Item().LName()));
            equipCharmView.Setup(charm.Item());
        }
        foreach (var (slot, part) in slots.Zip(mobuData.GetParts()))
        {
            slot.OnSelectCharm = charm == null ? SlotOnSelectCharm : OnEquipCharm;
            slot.OnRemoved = charm == null ? SlotOnRemoved : OnEquipCharm;
            slot.press.SafeActive(charm != null);
            slot.Setup(CardInfoDictionary.Find(part.abilityId, part.stage), MobuTypeUtils.GetString(mobuData.mobuType),
                mobuConfig.GetCharmOfPart(part.type), mobuConfig.charmPoints.GetValueOrDefault(part.type) ?? new(), part);
        }
        UpdateRemainPPUI();
        UpdateSlotsAlpha();
    }

    private void UpdateRemainPPUI()
    {
        ClassPotentialPoint.Show(classPotentialPoint, potentialPoints, mobuConfig.GetFreePPs());
        buttonClear.SafeInteractable(slots.Exists(slot => slot.charmInfo != null));
    }

    /// <summary>Cards that can't take the charm step back.</summary>
    private void UpdateSlotsAlpha()
    {
        foreach (var slot in slots)
        {
            var isValid = IsValidToEquip(slot).isValid;
            slot.buttonRemove.SafeActive(slot.charmInfo != null);
            slot.buttonAdd.SafeActive(isValid || slot.charmInfo == null);
            slot.slotCanvasGroup.Alpha = isValid ? 1 : .4f;
        }
    }

    public class ViewData
    {
        public MobuData mobuData;
        public MobuConfig mobuConfig;
        public Action<MobuConfig> onConfigChanged;

        /// <summary>The player came to place this one.</summary>
        public CharmInfo charmToEquip;
        public Action onLastCharmToEquip;
    }
}
