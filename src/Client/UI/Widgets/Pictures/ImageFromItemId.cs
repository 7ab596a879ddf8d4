using Core;
using Engine;

namespace Mobu;

/// <summary>Shows the picture of an item.</summary>
public class ImageFromItemId : Component
{
    public Image image;
    public string itemId;

    private string _currentItemId;

    public void UpdateItemAndImage()
    {
        _currentItemId = itemId;
        if (Locators.DataSystem?.Get<ItemInfos>().Get(itemId) is { } item)
        {
            var asked = _currentItemId;
            MasterAssetDB.LoadSpriteAsync(item.image, (_, sprite) =>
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
