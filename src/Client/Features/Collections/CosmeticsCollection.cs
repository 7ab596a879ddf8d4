/*
 * Shows portraits, borders or stickers, one type at a time, narrowed by a search word. Created
 * wires cells, tabs and item changes; OnBeforeShow copies the worn portrait and border from the
 * profile into fields. Choosing one changes only these fields, and OnHided hands them to
 * PlayerLook together with the values from the opening. Stickers aren't worn: choosing one adds it
 * to the favourites or removes it.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Core;
using Engine;
using Mobu.UITransition;
using UIManagement;

namespace Mobu;

/// <summary>The player's portraits, their frames and his stickers. What he chose to wear is sent when he leaves.</summary>
public class CosmeticsCollection : BaseUIView
{
    public ScrollView scrollView;
    public InputField inputSearch;
    public SceneObject empty;
    public List<CosmeticToggle> listCosmeticToggle = [];

    private CosmeticType _type;
    /// <summary>
    /// In the order of the cells: display and selection use the cell's index in this list, so it
    /// must be replaced together with what the scroll view shows.
    /// </summary>
    private List<ICosmetic> _shown = [];
    private AvatarInfo _avatar;
    private BorderInfo _border;
    /// <summary>
    /// What was worn at the opening, untouched by later choices.
    /// </summary>
    private (AvatarInfo, BorderInfo) _before;

    public enum CosmeticType
    {
        Avatar,
        Border,
        Sticker,
    }

    public override Opening Opening => Opening.Screen;

    public static ItemType ItemTypeOf(CosmeticType type) => type switch
    {
        CosmeticType.Avatar => ItemType.Avatar,
        CosmeticType.Border => ItemType.Border,
        _ => ItemType.Sticker,
    };

    public void OnInputSearchChange()
    {
        var word = inputSearch.Text.Trim();
        // Rows without an item drop out, and an item not meant for display appears only if the
        // player has it. The word may stand in the name or the description, in upper or lower
        // case.
        _shown = All().Where(row => row.Item() is { } item && (item.collectionDisplay || GameServerAPI.UserItems.HasItem(row.ItemId))
            && (Has(item.LName(), word) || Has(item.LDesc(), word))).ToList();
        scrollView.Show(_shown, (_type, word));
        empty.SafeActive(_shown.Count == 0);
    }

    public void Choose(ICosmetic cosmetic)
    {
        // What the player can't use is left alone, with neither a signal nor a redraw.
        if (!cosmetic.CanUse())
        {
            return;
        }
        switch (cosmetic)
        {
            case AvatarInfo avatar:
                _avatar = avatar;
                SignalHub.Emit(new ChangeAvatarSignal());
                break;
            case BorderInfo border:
                _border = border;
                SignalHub.Emit(new ChangeBorderSignal());
                break;
            case StickerInfo sticker:
                ToggleFavorite(sticker);
                break;
        }
        // Updates the marks on the visible cells only. The order is worked out in
        // OnInputSearchChange, so a new favourite keeps its place until the list is built again.
        scrollView.ReloadActiveItems();
    }

    protected override void Created()
    {
        // The enum's names serve as cell types, such as "avatar", so renaming a value changes
        // which cell is asked for.
        scrollView.FuncItemType = _ => _type.ToString().ToLowerInvariant();
        scrollView.ActionItemDisplay = OnItemDisplay;
        scrollView.ActionItemSelection = item => Choose(_shown[item.Index]);
        foreach (var tab in listCosmeticToggle)
        {
            tab.Toggle.Changed.Add(isOn => OnValueChangeCosmeticType(tab.cosmeticType, isOn));
        }
        UserItemService.instance.OnItemChange.Add(this, () =>
        {
            // The subscription outlives a closing, but a closed view needs no refresh:
            // OnBeforeShow does it at the next opening.
            if (IsOpen)
            {
                OnItemChange();
            }
        });
    }

    protected override void OnBeforeShow(object initData)
    {
        HomeCentreView.collectionView = UINames.Home.CosmeticCollection;
        (_avatar, _border) = _before = (GameServerAPI.ProfileState?.avatarInfo, GameServerAPI.ProfileState?.borderInfo);
        // Quiet, because OnItemChange on the next line runs the search anyway.
        inputSearch.SetQuietly("");
        OnItemChange();
        Play((initData as ViewData ?? new()).transitionInName);
    }

    protected override void OnHided()
    {
        ClientData.CheckSave();
        // Leaving clears the new marks of all three types, including those whose tab wasn't
        // opened. Until then the badges stay.
        foreach (var type in Enum.GetValues<CosmeticType>())
        {
            UserItemService.instance.RemoveNewItem(ItemTypeOf(type));
        }
        PlayerLook.Wear(_avatar, _border, _before);
    }

    private static bool Has(string text, string word) => text?.Contains(word, StringComparison.OrdinalIgnoreCase) == true;

    private static bool IsFavorite(ICosmetic sticker) => ClientData.CommonData?.IsFavoritItem(sticker.ItemId) == true;

    /// <summary>
    /// Portraits and borders keep the order of their tables. Stickers come with favourites first,
    /// then unlocked ones, then by falling displayOrder.
    /// </summary>
    private IEnumerable<ICosmetic> All() => _type switch
    {
        CosmeticType.Avatar => Locators.DataSystem.Get<AvatarInfos>(),
        CosmeticType.Border => Locators.DataSystem.Get<BorderInfos>(),
        _ => Locators.DataSystem.Get<StickerInfos>().OrderByDescending(IsFavorite).ThenByDescending(sticker => sticker.unlocked)
            .ThenByDescending(sticker => sticker.Item()?.displayOrder),
    };

    private void Play(string transition) => Owner.GetBelow<UITransitionController>()?.TriggerTransition(transition);

    private void OnItemChange()
    {
        listCosmeticToggle.ForEach(tab => tab.SetNoticeNew());
        OnInputSearchChange();
    }

    private void OnValueChangeCosmeticType(CosmeticType type, bool isOn)
    {
        // A switch makes one tab go off and another come on; only the second counts. A tab whose
        // type is already shown neither plays the transition nor searches again.
        if (isOn && type != _type)
        {
            _type = type;
            Play("transition_content_only");
            OnInputSearchChange();
        }
    }

    private void OnItemDisplay(ScrollViewItem item)
    {
        var (cell, row) = (item.Get<CosmeticView>(), _shown[item.Index]);
        cell.Setup(row, UserItemService.instance.IsNew(ItemTypeOf(_type), row.ItemId));
        // Compares references, so the row must be the very object held in the field.
        cell.SetSelected(row == _avatar || row == _border);
        cell.SetFavorite(IsFavorite(row));
        cell.ShowFace(_avatar);
    }

    private static void ToggleFavorite(StickerInfo sticker)
    {
        if (ClientData.CommonData is not { } kept)
        {
            return;
        }
        // Removal comes before the check of the cap, so a full list can still be shortened. With a
        // cap of 10, a sticker is accepted at 9 favourites and refused with a message at 10.
        if (kept.IsFavoritItem(sticker.id))
        {
            kept.RemoveFavoriteItem(sticker.id);
        }
        else if (kept.favStickers.Count < HttpConstants.Current.common.stickerFavoriteCap)
        {
            kept.SetFavoriteItem(sticker.id);
        }
        else
        {
            UIManager.ShowMessagePopup(I2L.notice, I2L.SafeGet("sticker_favorite_cap_limit"));
        }
    }

    public class ViewData
    {
        public string transitionInName = "transition_in";
    }
}
