using System;
using Engine;

namespace Mobu;

public static partial class ObjectExtensions
{
    /// <summary>Shows a picture as soon as it is loaded.</summary>
    public static void SetSpriteFromMasterAssetDB(this Image image, string spriteName)
    {
        if (image.IsMissing())
        {
            return;
        }
        image.AwaitSprite(spriteName, sprite =>
        {
            if (sprite == null)
            {
                Log.Error("null sprite: " + spriteName);
            }
            image.SafeSprite(sprite);
        });
    }

    /// <summary>Hands over the picture, or null, unless the image was given something newer by then.</summary>
    internal static void AwaitSprite(this Image image, string spriteName, Action<Sprite> show, Action onComplete = null)
    {
        var isAwaited = LateArrivals.Await(image);
        MasterAssetDB.LoadSpriteAsync(spriteName, (_, sprite) =>
        {
            if (isAwaited())
            {
                show(sprite);
            }
            onComplete?.Invoke();
        });
    }
}
