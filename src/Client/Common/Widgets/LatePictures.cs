using System;
using System.Runtime.CompilerServices;
using Core;
using Engine;

namespace Mobu;

public static partial class ObjectExtensions
{
    /// <summary>What each image waits for. A row that is used again may ask for its next picture before the last one is there.</summary>
    private static readonly ConditionalWeakTable<Image, string> _awaited = [];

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

    /// <summary>Hands over the picture, or null, unless the image waits for another one by then.</summary>
    internal static void AwaitSprite(this Image image, string spriteName, Action<Sprite> show, Action onComplete = null)
    {
        if (!image.IsMissing())
        {
            _awaited.AddOrUpdate(image, spriteName ?? "");
        }
        MasterAssetDB.LoadSpriteAsync(spriteName, (_, sprite) =>
        {
            if (!image.IsMissing() && _awaited.TryGetValue(image, out var wanted) && wanted == (spriteName ?? ""))
            {
                show(sprite);
            }
            onComplete?.Invoke();
        });
    }
}
