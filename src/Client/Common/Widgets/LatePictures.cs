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
        _awaited.AddOrUpdate(image, spriteName ?? "");
        MasterAssetDB.LoadSpriteAsync(spriteName, (_, sprite) =>
        {
            if (sprite == null)
            {
                Log.Error("null sprite: " + spriteName);
            }
            if (_awaited.TryGetValue(image, out var wanted) && wanted == (spriteName ?? ""))
            {
                image.SafeSprite(sprite);
            }
        });
    }
}
