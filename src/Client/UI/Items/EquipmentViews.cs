/*
 * Shows runes and charms as large cards on top of the general item cell. Setup of each card runs
 * the base Setup first, looks up its own record by the item's id, and then calls ShowEquipment,
 * which reads that record through Equipment for the marks and the background. ShowEquipment also
 * hides the equip buttons and the news mark, so SetupButtonEquips and the methods that show news
 * must be called after Setup. Clicks on the equip buttons pass the card's present record to the
 * actions given there.
 */
using System;
using Engine;
using Mobu;
using UIManagement;

namespace Home.HomePvE;

/// <summary>What the large cards of runes and charms have in common: where they come from, what they do, and buttons to wear them.</summary>
public abstract class EquipmentView<T> : ItemView
    where T : class, IItemRef, ISeasonRef
{
    public OpacityGroup canvasGroup;
    public UIGrayScale grayScale;
    public Label seasonTxt;
    public Image itemBg;

    /// <summary>There while it can't be crafted.</summary>
    public SceneObject uncraftableImg;

    /// <summary>There while it can't be taken apart.</summary>
    public SceneObject disenchantableObj;
    public SceneObject notice;
    public Button btnEquip;
    public Button btnUnequip;
    [NotInTemplate] public Action<T> onClickEquip;
    [NotInTemplate] public Action<T> onClickUnequip;

    /// <summary>Null for an item of another kind.</summary>
    protected abstract T Equipment { get; }

    /// <summary>
    /// Hands over the record shown at the time of the click, not the one at the time the action was
    /// set.
    /// </summary>
    public void OnClickEquip() => onClickEquip?.Invoke(Equipment);

    public void OnClickUnequip() => onClickUnequip?.Invoke(Equipment);

    /// <summary>A button without an action is not there.</summary>
    /// <param name="remain">How many copies nobody wears.</param>
    public void SetupButtonEquips(int remain, int total, Action<T> equip, Action<T> unequip)
    {
        (onClickEquip, onClickUnequip) = (equip, unequip);
        // Given both actions and 3 copies: with 1 free both buttons can be pressed, with 3 free
        // only equip, with none free only unequip.
        btnEquip.SafeActive(equip != null);
        btnEquip.SafeInteractable(remain > 0);
        btnUnequip.SafeActive(unequip != null);
        btnUnequip.SafeInteractable(total > remain);
    }

    public void SetupBg(string itemId)
    {
        // The id is only a check; the picture comes from Equipment. For an item of another kind
        // the former background stays.
        if (itemId.IsOk() && Equipment != null)
        {
            itemBg.SafeSprite(Equipment.GetSeasonalBGSprite());
        }
    }

    /// <summary>
    /// A null season shows the text of season_none.
    /// </summary>
    public void SetSeason(SeasonInfo season) => seasonTxt.SafeText(season?.LShortName() ?? I2L.SafeGet("season_none"));

    public void SetSeasonColor(Color color)
    {
        seasonTxt.SafeColor(color);
        blockchainImg.SafeGetComponent<Graphic>().SafeColor(color);
    }

    public void SetAlpha(float alpha)
    {
        if (!canvasGroup.IsMissing())
        {
            canvasGroup.Alpha = alpha;
        }
    }

    public void SetGrayScale(bool isAsleep) => grayScale.OrNull()?.SetGrayscaleForce(isAsleep);

    /// <summary>A card starts without buttons and news.</summary>
    protected void ShowEquipment(bool isCraftable, bool isDisenchantable, TooltipType tooltip)
    {
        if (!tooltipSource.IsMissing())
        {
            tooltipSource.type = tooltip;
        }
        // An item of another kind has neither mark, though both flags are false for it.
        uncraftableImg.SafeActive(Equipment != null && !isCraftable);
        disenchantableObj.SafeActive(Equipment != null && !isDisenchantable);
        notice.SafeActive(false);
        SetupButtonEquips(0, 0, null, null);
        SetupBg(item?.id);
    }

    /// <summary>The rarity's own colours are too light for paper.</summary>
    protected void Describe(string rarity) => tmpDescription.SafeText($"<b><size=110%>{rarity.WithoutRichText().Trim()}</size></b>\n{item.LDesc()}");
}

/// <summary>The card of a rune.</summary>
public partial class RuneView : EquipmentView<RuneInfo>
{
    public Button btnUpgrade;
    public Label txtUpgrade;

    [NotInTemplate] public RuneInfo runeInfo { get; private set; }

    public Image StarImg => starImg;

    protected override RuneInfo Equipment => runeInfo;

    public override void Setup(ItemInfo info)
    {
        base.Setup(info);
        // Null for an id that isn't a rune; the comparisons with true below then give false.
        runeInfo = info == null ? null : Locators.DataSystem.Get<RuneInfos>().Get(info.id);
        ShowEquipment(runeInfo?.craftable == true, runeInfo?.disenchantable == true, TooltipType.Rune);
    }

    /// <param name="click">What a click on the card does.</param>
    public void SetupRuneView(ItemInfo info, Action<ItemView> click)
    {
        Setup(info);
        // Has to follow Setup, which writes the plain description that this one replaces.
        if (runeInfo != null)
        {
            Describe(runeInfo.GetRarityText());
        }
        // A card may be set up again; without this, each time would add one more listener to a
        // click. A null click leaves the card without one.
        OnClicked.RemoveAll();
        if (click != null)
        {
            OnClicked.Add(click);
        }
    }

    public void SetupRuneNoti(bool isNew) => notice.SafeActive(isNew);

    public void SetClass(MobuClass mobuClass) => iconClass.SafeSprite(mobuClass.GetSprite());

    public void ShowButtonUpgrade(bool isShown) => btnUpgrade.SafeActive(isShown);

    public void SetupButtonUpgrade(string text, bool isInteractable)
    {
        txtUpgrade.SafeText(text);
        btnUpgrade.SafeInteractable(isInteractable);
        // Shown even if it can't be pressed, so hiding it takes ShowButtonUpgrade(false)
        // afterwards.
        ShowButtonUpgrade(true);
    }

    public void OnUpgradeClicked() => UIManager.Open(UINames.Home.RuneUpgrade, runeInfo);
}

/// <summary>The card of a charm.</summary>
public partial class CharmView : EquipmentView<CharmInfo>
{
    private const int NotOwned = -1;

    private int maxItemCopies = NotOwned;

    [NotInTemplate] public CharmInfo CharmInfo { get; private set; }

    public int charmQuantity { get; private set; }

    protected override CharmInfo Equipment => CharmInfo;

    public override void Setup(ItemInfo info)
    {
        base.Setup(info);
        CharmInfo = info == null ? null : Locators.DataSystem.Get<CharmInfos>().Get(info.id);
        // Set before SetQuantity, which reads it; a negative value leaves the limit out of the
        // text.
        maxItemCopies = info?.maxCopies ?? NotOwned;
        // Looked up by id, so a card set up from an ItemInfo alone also knows the player's copies.
        userItem = info == null ? null : GameServerAPI.UserItems?.Find(info.id);
        SetQuantity(userItem?.quantity ?? NotOwned);
        if (info != null)
        {
            SetDescription(info);
            SetSeason(CharmInfo?.Season());
        }
        ShowEquipment(CharmInfo?.craftable == true, CharmInfo?.disenchantable == true, TooltipType.Charm);
    }

    /// <summary>With how many the player can hold, if there is a limit.</summary>
    public override void SetQuantity(int quantity)
    {
        // Negative while the player has none on record; the text is empty then.
        charmQuantity = quantity;
        SetQuantity(quantity < 0 ? "" : maxItemCopies < 0 ? quantity.Format() : $"{quantity.Format()}/{(maxItemCopies + 1).Format()}");
    }

    public void SetDescription(ItemInfo info)
    {
        // A template without a rarity picture gets the bare description; otherwise the rarity is
        // also named in words above it.
        if (rarityImg.IsMissing())
        {
            tmpDescription.SafeText(info.LDesc());
        }
        else
        {
            Describe(I2L.SafeGet("rarity_" + info.rarity.ToString().ToLowerInvariant()));
        }
    }

    public void SetupCharmNoti(bool isNew) => notice.SafeActive(isNew);

    public void SetPotentialPointColor(Color color) => txtPotentialPoint.SafeColor(color);
}
