/*
 * Fills the panel beside the cards whenever a card is chosen. SelectCard picks one of four states:
 * the body can be next, the part is at its highest stage, the part waits for the body, or the part
 * can grow. Each state switches its object group and fills in materials, and cards, stats or roles
 * where it has them. SelectCard then sets the texts and buttons for awakening, which depend on the
 * whole creature. ShowStats also keeps its list in changedStats, which the growing code hands to
 * the result screen.
 */
using System;
using System.Collections.Generic;
using Engine;
using Home.HomePvE;
using Home.UpgradeMobu;

namespace Mobu.Evolution;

/// <summary>What the chosen part would gain and what it takes, or what it waits for.</summary>
public partial class MobuEvolution
{
    /// <summary>
    /// AsleepButton is how grey the awaken button looks while awakening isn't at hand.
    /// </summary>
    private const float CardHeight = 210, AsleepButton = .5f;

    public ActiveObjectGroup _groupEvolvePart;
    public ActiveObjectGroup _groupMaxStage;
    public ActiveObjectGroup _groupRequireBodyLevel;
    public ActiveObjectGroup _groupEvolveBody;
    public Label _txtPartName;
    public Image _imgPartIcon;
    public Label _txtLevelBefore;
    public Label _txtLevelAfter;
    public CommonCard _cardBefore;
    public CommonCard _cardAfter;
    public UIGrayScale _grayscaleBefore;
    public UIGrayScale _grayscaleAfter;
    public UIGrayScale _grayscalePromote;
    public Label _txtPromote;

    /// <summary>Why the chosen part can't grow. The way to awaken is gone once nothing is left to grow.</summary>
    public Label _txtAtItsMost;
    public SceneObject _imgPromoteIcon;
    public Button _awaken;
    public Label _txtPromoteRoleBefore;
    public Label _txtPromoteRoleAfter;
    public StatChangeItem _refStatChange;
    public SceneObject _taken;
    public MorphMaterialView _refConsumedItem;
    public UserItemView _refUserItemView;

    private readonly List<StatChangeItem> statItems = [];
    private readonly List<MorphMaterialView> consumedItems = [];
    private readonly List<UserItemView> heldItems = [];
    /// <summary>
    /// ShowStats replaces this list and doesn't alter it, so a click that has picked it up keeps
    /// its own numbers during the request.
    /// </summary>
    private List<(StatType type, int curValue, int newValue)> changedStats = [];

    /// <summary>
    /// Goes by the class and stage of the body, where MaterialsOf goes by those of the part.
    /// </summary>
    private List<UserItem> AwakenMaterials => MaterialsFor(mobuData.@class, BodyStage, UpgradeMobuAction.Awaken);

    private List<UserItem> MaterialsOf(Part part) => MaterialsFor(part.@class, part.stage, UpgradeMobuAction.UpgradePart);

    /// <summary>All parts have grown as far as the body lets them, and it can still awaken.</summary>
    private bool IsBodyReady => !UpgradeMobuService.IsFullyAwaken(BodyStage) && mobuData.parts.TrueForAll(HasReachedBody);

    /// <summary>It awakens now, on the web, or after boxes have given what is missing.</summary>
    private bool CanPromote => IsBodyReady && (!_data.isStarter || UpgradeMobuService.CanAwakenMobu(mobuData) || HasEnoughBoxes(AwakenMaterials, out _));

    private void SelectCard(SimpleCard card)
    {
        // Comparing with the chosen card also clears the mark on the one chosen before.
        cards.ForEach(other => other.SetSelected(other == card));
        var part = mobuData.parts[cards.IndexOf(card)];
        // Tested first, so that once no part is held back by its own growth, the body panel
        // appears whichever card was chosen.
        if (mobuData.parts.TrueForAll(HasReachedBody))
        {
            ShowBodyPanel();
        }
        else if (part.stage >= MostOf(part))
        {
            // One stage lower, so that the right card is the present one: a part at stage 3 shows
            // 2 and 3.
            ShowWaitingPart(_groupMaxStage, part, part.stage - 1, isGrown: true);
        }
        else if (card.IsUpgraded)
        {
            // Starts from the present stage, so the right card is what the body still holds back.
            ShowWaitingPart(_groupRequireBodyLevel, part, part.stage, isGrown: false);
        }
        else
        {
            ShowPartPanel(part);
        }
        // From here on it is about the body, not the chosen part, so these lines apply to all four
        // panels.
        var isGrown = UpgradeMobuService.IsFullyAwaken(BodyStage);
        _txtPromote.SafeText(I2L.SafeGet(isGrown ? "fully_awakened" : "awaken"));
        _txtAtItsMost.SafeText(I2L.SafeGet(isGrown ? "fully_awakened" : "part_fully_grown"));
        _imgPromoteIcon.SafeActive(!isGrown);
        // Both buttons follow the same condition, which is wider than that of the grey look: boxes
        // or the web page can also make them usable.
        _grayscalePromote.Get<Button>().SafeInteractable(CanPromote);
        _awaken.SafeInteractable(CanPromote);
    }

    private void ShowPartPanel(Part part)
    {
        _groupEvolvePart.Execute(false);
        _grayscalePromote.SetGrayscaleForce(AsleepButton);
        ShowCardInfo(part, part.stage, part.stage + 1);
        (_grayscaleBefore.amount, _grayscaleAfter.amount) = (0, 0);
        ShowMaterials(MaterialsOf(part));
        // Starters get a line for each bonus of the next stage, from the current value to that
        // value plus the gain. For the others, health grows by the stage times the row's baseHp:
        // stage 2 with 10 turns 300 into 320. Without a row, or with a gain below 1, nothing is
        // listed.
        ShowStats(_data.isStarter
            ? (UpgradeMobuService.GetBonusStat((int)mobuData.id, BodyStage, part.type, part.stage + 1) ?? []).ConvertAll(gain => (gain.Item1, Current(gain.Item1), Current(gain.Item1) + gain.Item2))
            : Locators.DataSystem.Get<NftMobuPartStageInfos>().Find(row => row.@class == part.@class && row.partStage == part.stage) is { } row && part.stage * row.baseHp >= 1
                ? [(StatType.Hp, mobuData.stats.hp, mobuData.stats.hp + part.stage * row.baseHp)] : []);
    }

    /// <summary>The part has its highest level, or the body has to awaken first.</summary>
    private void ShowWaitingPart(ActiveObjectGroup group, Part part, int level, bool isGrown)
    {
        group.Execute(false);
        _grayscalePromote.SetGrayscaleForce(AsleepButton);
        ShowCardInfo(part, level, level + 1);
        ShowMaterials([]);
        // Greys the card the creature doesn't have: the left one when the part is fully grown, the
        // right one when it waits for the body.
        _grayscaleBefore.SetGrayscaleForce(isGrown);
        _grayscaleAfter.SetGrayscaleForce(!isGrown);
    }

    private void ShowBodyPanel()
    {
        _groupEvolveBody.Execute(false);
        // Full colour only when awakening is possible at once.
        _grayscalePromote.SetGrayscaleForce(UpgradeMobuService.CanAwakenMobu(mobuData) ? 0 : AsleepButton);
        _txtPromoteRoleBefore.SafeText(RoleAt(BodyStage));
        _txtPromoteRoleAfter.SafeText(RoleAt(BodyStage + 1));
        ShowMaterials(AwakenMaterials);
        if (_data.isStarter)
        {
            // What its parts have gained stays.
            var stages = Locators.DataSystem.Get<StarterMobusStageInfos>();
            // Adds just the difference between the two stage rows to the present health: with 520
            // health and rows of 400 and 500, it shows 620. Both rows must exist, or nothing is
            // listed.
            ShowStats(stages.Get((int)mobuData.id, BodyStage) is { } now && stages.Get((int)mobuData.id, BodyStage + 1) is { } next
                ? [(StatType.Hp, mobuData.stats.hp, mobuData.stats.hp + next.baseHp - now.baseHp)] : []);
        }
    }

    private void ShowCardInfo(Part part, int level, int nextLevel)
    {
        // Stages count from 0, but starters show them from 1, so stage 0 reads as level 1.
        var shown = _data.isStarter ? 1 : 0;
        _txtLevelBefore.SafeText(LevelText(level + shown));
        _txtLevelAfter.SafeText(LevelText(nextLevel + shown));
        // Icons go by the part's real stage, not the level shown, held between 1 and 4: stage 0
        // takes the first and stage 5 the fourth.
        _imgPartIcon.SafeSprite(MasterAssetDB.GetSprite($"part/{(PartLevel)Math.Clamp(part.stage + 1, 1, 4)}_{part.type}.png"));
        var (before, after) = (CardInfoDictionary.Find(part.abilityId, level), CardInfoDictionary.Find(part.abilityId, nextLevel));
        // Either card may be missing, so the name comes from whichever exists.
        _txtPartName.SafeText((before ?? after)?.GetVisualInfo(MobuTypeUtils.GetString(mobuData.mobuType), part.skin).lName);
        Fill(_cardBefore, before);
        Fill(_cardAfter, after);

        void Fill(CommonCard card, CardInfo info)
        {
            // Hides the card when that level has no row, instead of leaving the previous one on
            // show.
            card.SafeActive(info != null);
            if (info != null)
            {
                Utils.FillCard(mobuData, mobuConfig, info, card, CardHeight);
                // It stands below the card, where starters count from one.
                card.layoutLayers[0].SetLevelText(0);
            }
        }
    }

    private void ShowStats(List<(StatType type, int curValue, int newValue)> stats)
    {
        // Kept even when empty, so that gains of a part chosen earlier don't reach the result
        // screen.
        changedStats = stats;
        Utils.ShowCachedViews(_refStatChange, stats, statItems, (item, stat) => item.SetValue($"{stat.type}", stat.curValue, stat.newValue));
    }

    /// <summary>What it takes, and above what the player has of it.</summary>
    private void ShowMaterials(List<UserItem> materials)
    {
        // Hides the whole area when nothing is taken, as for parts that wait.
        _taken.SafeActive(materials.Count > 0);
        Utils.ShowCachedViews(_refConsumedItem, materials, consumedItems, (view, item) => view.Setup(new() { itemId = item.itemID, quantity = item.quantity }, true));
        Utils.ShowCachedViews(_refUserItemView, materials, heldItems, (view, item) =>
        {
            // The id must be set before Reload, or the view would load the item it held before.
            view.itemId = item.itemID;
            view.Reload();
        });
    }

    /// <summary>
    /// Creatures that aren't starters get an empty list, as does a null answer, so callers can
    /// count and loop without a check. HasEnoughBoxes is false for such a list.
    /// </summary>
    private List<UserItem> MaterialsFor(MobuClass mobuClass, int stage, string action) =>
        (_data.isStarter ? UpgradeMobuService.GetMaterialRequired(mobuClass, stage, action) : null) ?? [];

    /// <summary>
    /// Any type not named here reads as wisdom, so a new stat needs a case of its own.
    /// </summary>
    private int Current(StatType type) => type switch
    {
        StatType.Hp => mobuData.stats.hp,
        StatType.Speed => mobuData.stats.speed,
        StatType.Skill => mobuData.stats.skill,
        StatType.Morale => mobuData.stats.morale,
        StatType.Strength => mobuData.stats.strength,
        StatType.Protection => mobuData.stats.protection,
        _ => mobuData.stats.wisdom,
    };

    private static string LevelText(int level) => I2L.SafeGet("level_number").Replace("{number}", $"<color=#FFD27A>{level}</color>");
}
