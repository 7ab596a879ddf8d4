/*
 * Looks up the item by its id and requests its picture, at the start and on demand. An unknown id
 * requests nothing.
 */
using Engine;

namespace Mobu;

/// <summary>Shows the picture of an item.</summary>
public class ImageFromItemId : Component
{
    public Image image;
    public string itemId;

    public void UpdateItemAndImage()
    {
        LateArrivals.Forget(image);
        if (Locators.DataSystem?.Get<ItemInfos>().Get(itemId) is { } item)
        {
            image.AwaitSprite(item.image, image.SafeSprite);
        }
    }

    protected override void Start() => UpdateItemAndImage();
}
