using Engine;

namespace Mobu;

/// <summary>Chooses portraits, frames or stickers, and tells how many of them are new.</summary>
public class CosmeticToggle : Component
{
    public CosmeticsCollection.CosmeticType cosmeticType;
    public SceneObject noticeNew;
    public Label txtNewQuantity;

    public Toggle Toggle => Get<Toggle>();

    public void SetNoticeNew()
    {
        var count = UserItemService.instance.HaveNewItem(CosmeticsCollection.ItemTypeOf(cosmeticType));
        noticeNew.SafeActive(count > 0);
        txtNewQuantity.SafeText(count);
    }
}
