/*
 * Fills one cell with a cosmetic: its picture, name, rarity, quantity and lock. Setup takes these
 * from the cosmetic and the player's items. The selection, the favourite mark and the tried-on
 * face have their own methods and aren't touched by Setup, so a reused cell keeps them until its
 * user sets them anew.
 */
using Engine;

namespace Mobu;

/// <summary>The cell of a portrait, a frame or a sticker.</summary>
public class CosmeticView : Component, IItemView
{
    public Image picture;
    public UIGrayScale sleep;
    public Label txtName;
    public Image imgRare;
    public Label textQuantity;
    public SceneObject selectedGO;
    public SceneObject lockGO;
    public SceneObject noticeNewGO;

    /// <summary>Only stickers can be favourites.</summary>
    public SceneObject favorite;
    public SceneObject favoriteMark;

    /// <summary>Of a sticker. Those that the player has may move.</summary>
    public MovingPicture moving;

    /// <summary>A frame is tried on by the player's present portrait.</summary>
    public Image face;

    private ICosmetic _cosmetic;

    public ItemInfo Item => _cosmetic?.Item();

    public void Setup(ICosmetic cosmetic, bool isNew)
    {
        _cosmetic = cosmetic;
        var quantity = GameServerAPI.UserItems.GetQuantity(cosmetic.ItemId);
        var isLocked = !cosmetic.CanUse();
        if (cosmetic is StickerInfo sticker)
        {
            // A sticker's picture goes through the moving part; without the prefab a locked one is
            // given only its image.
            moving.Show(sticker.image, isLocked ? null : sticker.prefab);
        }
        else
        {
            picture.AwaitSprite(cosmetic.Image, picture.SafeSprite);
        }
        this.SetItemName(txtName);
        this.SetItemRarity(imgRare);
        txtName.SafeColor(Theme.Current.Color(isLocked ? "lilac" : "cream"));
        textQuantity.SafeText($"x{quantity.Format()}");
        // A single copy shows no number.
        textQuantity.SafeActive(quantity > 1);
        lockGO.SafeActive(isLocked);
        favorite.SafeActive(!isLocked && cosmetic is StickerInfo);
        noticeNewGO.SafeActive(isNew);
        sleep.SetGrayscaleForce(isLocked);
    }

    public void SetSelected(bool isSelected) => selectedGO.SafeActive(isSelected);

    public void ShowFace(AvatarInfo avatar)
    {
        // A cell whose template has no face does nothing here.
        if (!face.IsMissing())
        {
            face.AwaitSprite(avatar?.image, face.SafeSprite);
        }
    }

    public void SetFavorite(bool isFavorite) => favoriteMark.SafeActive(isFavorite);
}
