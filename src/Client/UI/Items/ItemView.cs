/*
 * Shows one item in a cell, with its icon, name, quantity and marks, and passes clicks on to
 * listeners. Setup with a UserItem leads to Setup with its ItemInfo, which fills the widgets, and
 * then adds what depends on the player's copies. Both are virtual, so a derived cell's override
 * also runs in the middle of that path. Templates may lack widgets, which is why the code uses
 * Safe calls or checks for missing ones.
 */
using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>The cell that shows an item everywhere outside battles. A template leaves out what it doesn't show.</summary>
public partial class ItemView : Component, IItemView, IPointerClick
{
    public static readonly Color colorNormal = Color.Parse("#FAE6C7");
    public static readonly Color colorUp = Color.Parse("#2EB100");
    public static readonly Color colorDown = Color.Parse("#BE2200");

    /// <summary>The frame of the chosen cell.</summary>
    public SceneObject selected;
    public Image rawImage;
    public Label tmpName;
    public Label tmpDescription;
    public Label tmpQuantity;
    public Label tmpType;
    public Image itemTypeImg;
    public Image rarityImg;
    public Image starImg;
    public Image iconClass;
    public Label txtPotentialPoint;

    /// <summary>There while the item can't be used yet.</summary>
    public List<SceneObject> usableLocks = [];
    public SceneObject lockScholarIcon;
    public SceneObject iconExpire;

    /// <summary>Less than a day is left.</summary>
    public SceneObject noticeExpire;

    /// <summary>The player can't hold more of it.</summary>
    public SceneObject noticeMax;
    public SceneObject blockchainImg;

    /// <summary>The sheet below it all, which takes the colour of the rarity.</summary>
    public Face paper;
    public TooltipSource tooltipSource;
    public bool hasTooltip = true;

    [NotInTemplate] public ItemInfo item;
    [NotInTemplate] public UserItem userItem;

    public Listeners<ItemView> OnClicked { get; } = new();

    public ItemInfo Item => item;

    public virtual void OnPointerClick(PointerEvent pointer) => OnClicked.Invoke(this);

    public virtual void Setup(UserItem owned)
    {
        userItem = owned;
        if (owned == null)
        {
            // The cast picks the overload; a bare null would fit both.
            Setup((ItemInfo)null);
            return;
        }
        Setup(owned.Item());
        // Comes after Setup, since an override of it may set a quantity of its own.
        SetQuantity(owned.quantity);
        // Also after Setup, which turns the mark off. With maxCopies 3 it shows from 3 copies on;
        // a limit below 1 counts as none.
        noticeMax.SafeActive(item is { maxCopies: >= 1 } && owned.quantity >= item.maxCopies);
    }

    public virtual void Setup(ItemInfo info)
    {
        // Off first, as a reused cell may still show them; later steps turn them on only for items
        // that need them.
        noticeMax.SafeActive(false);
        starImg.SafeActive(false);
        item = info;
        tooltipSource.OrNull()?.Renew();
        if (info == null)
        {
            tmpName.SafeText("");
            tmpDescription.SafeText("");
            tmpType.SafeText("");
            rawImage.SafeSprite(null);
            iconExpire.SafeActive(false);
            noticeExpire.SafeActive(false);
            return;
        }
        tmpName.SafeText(info.LName());
        tmpDescription.SafeText(info.LDesc());
        tmpType.SafeText("");
        this.SetItemIcon(rawImage);
        this.SetItemRarity(rarityImg);
        this.SetItemType(itemTypeImg);
        if (!itemTypeImg.IsMissing())
        {
            // A type without a picture would leave an empty image, so it is hidden.
            itemTypeImg.SafeActive(itemTypeImg.Sprite != null);
        }
        this.SetItemPaper(paper);
        ShowEquipment(info.id);
        ShowTimes(info);
        blockchainImg.SafeActive(info.isNft);
    }

    /// <summary>A negative number hides it.</summary>
    public virtual void SetQuantity(int quantity)
    {
        tmpQuantity.SafeText(quantity);
        tmpQuantity.SafeActive(quantity >= 0);
    }

    public virtual void SetQuantity(string quantity)
    {
        tmpQuantity.SafeText(quantity);
        tmpQuantity.SafeActive(quantity.IsOk());
    }

    public virtual void SetQuantityColor(Color color) => tmpQuantity.SafeColor(color);

    public void SetQuantityWithLocalize(int quantity, int maxQuantity)
    {
        // The {max} place is filled here; {number} and {color} are filled in QuantityText.
        SetQuantity(QuantityText("rune_quantity", quantity).Replace("{max}", maxQuantity.Format()));
        // Overrules SetQuantity, which shows a text that isn't empty: 0 of 3 is shown, 0 of 0 is
        // not.
        tmpQuantity.SafeActive(maxQuantity > 0 || quantity > 0);
    }

    public void SetQuantityNoLimitWithLocalize(int quantity)
    {
        SetQuantity(QuantityText("rune_quantity_no_limit", quantity));
        tmpQuantity.SafeActive(quantity > 0);
    }

    public void SetActive(bool isSelected) => selected.SafeActive(isSelected);

    /// <summary>Scholars can't spend what lives on the chain.</summary>
    public void CheckLockScholar(bool enable)
    {
        // Without an item, a request to enable leaves the icon as it is.
        if (!enable)
        {
            lockScholarIcon.SafeActive(false);
        }
        else if (item != null)
        {
            lockScholarIcon.SafeActive(item.isNft && GameServerAPI.LoginState?.payload.isScholar == true);
        }
    }

    public bool IsRuneInfo(out RuneInfo rune) => Locators.DataSystem.Get<RuneInfos>().TryGet(item?.id, out rune);

    protected override void Created()
    {
        // A cell without an icon gets no tooltip source added; one from the template is kept.
        if (hasTooltip && !rawImage.IsMissing())
        {
            tooltipSource ??= Owner.GetOrAdd<TooltipSource>();
            // What already says its name and description explains only what these speak of.
            tooltipSource.type = tmpDescription.IsMissing() ? TooltipType.Item : TooltipType.RuneInCollection;
        }
    }

    /// <summary>
    /// Below 1 the number takes the red colour, so a count of 0 stands out.
    /// </summary>
    private static string QuantityText(string term, int quantity) => I2L.SafeGet(term)
        .Replace("{number}", quantity.Format())
        .Replace("{color}", quantity < 1 ? ColorCodeConstants.Red : ColorCodeConstants.White);

    /// <summary>What runes and charms have beyond other items.</summary>
    private void ShowEquipment(string id)
    {
        // The id is looked up in both tables; if it is in neither, the class icon and the points
        // are hidden.
        var charm = Locators.DataSystem.Get<CharmInfos>().Get(id);
        IsRuneInfo(out var rune);
        iconClass.SafeActive(charm != null || rune != null);
        txtPotentialPoint.SafeActive(charm != null);
        if (charm != null || rune != null)
        {
            // One of the two isn't null here, so rune may be read when there is no charm.
            iconClass.SafeSprite((charm?.@class ?? rune.@class).GetSprite());
            txtPotentialPoint.SafeText(charm?.potentialPoint);
        }
        if (rune != null && !starImg.IsMissing())
        {
            starImg.Sprite = MasterAssetDB.GetSprite("rarity/" + rune.starImg);
            // Setup has hidden the stars before; they appear only for a rune whose sprite was
            // found.
            starImg.SafeActive(starImg.Sprite != null);
        }
    }

    private void ShowTimes(ItemInfo info)
    {
        // A seasonal item gets the icon even if CanExpire is false for it.
        iconExpire.SafeActive(info.CanExpire() || info.seasonal);
        noticeExpire.SafeActive(info.WillExpireSoon());
        usableLocks.ForEach(mark => mark.SafeActive(!info.IsUsable()));
    }
}
