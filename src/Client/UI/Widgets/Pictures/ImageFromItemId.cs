using Core;
using Engine;

namespace Mobu;

/// <summary>Shows the picture of an item.</summary>
public class ImageFromItemId : Component
{
    public Image image;
    public string itemId;

    private string _currentItemId;
    private ItemInfo _item;

    public void UpdateItemAndImage()
    {
        _currentItemId = itemId;
        _item = Locators.DataSystem?.Get<ItemInfos>().Get(itemId);
        if (_item != null)
        {
            var asked = _currentItemId;
            MasterAssetDB.LoadSpriteAsync(_item.image, (_, sprite) =>
            {
                if (_currentItemId == asked)
                {
                    image.SafeSprite(sprite);
                }
            });
        }
    }

    protected override void Start() => UpdateItemAndImage();
}
