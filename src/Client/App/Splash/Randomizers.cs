/*
 * Puts random pictures on an image and fits the aspect ratio to them. SpriteRandomizer picks from
 * sprites it already holds. TextureRandomizer loads one by its address: Random starts the load,
 * and Show fades the picture in when it arrives.
 */
using System.Collections.Generic;
using Engine;

namespace Mobu;

/// <summary>Another picture each time.</summary>
public class SpriteRandomizer : Component
{
    public AspectFitter ratioFitter;
    public Image targetImage;
    public List<Sprite> listSprites = [];

    public void Random()
    {
        if (listSprites.Count > 0)
        {
            // Next leaves out its upper bound, so three sprites give an index from 0 to 2.
            var sprite = listSprites[System.Random.Shared.Next(listSprites.Count)];
            targetImage.SafeSprite(sprite);
            ratioFitter.SafeAspecRatio(sprite);
        }
    }

    protected override void Start() => Random();
}

/// <summary>The next picture comes softly over the last one.</summary>
public class TextureRandomizer : Component
{
    public RawImage targetImage;
    public AspectFitter ratioFitter;
    public RawImage fadeImage;
    public AspectFitter fadeRadioFitter;
    public List<string> addresses = [];
    public bool randomOnStart = true;
    public float fadeDuration = .5f;

    public void Random()
    {
        if (addresses.Count > 0)
        {
            MasterAssetDB.LoadAsync<Sprite>(addresses[System.Random.Shared.Next(addresses.Count)], (_, sprite) => Show(sprite));
        }
    }

    protected override void Created()
    {
        if (randomOnStart)
        {
            Random();
        }
    }

    private void Show(Sprite sprite)
    {
        // The load ends later, when this component may be gone. A missing sprite leaves the last
        // picture in place.
        if (sprite == null || this.IsMissing())
        {
            return;
        }
        (fadeImage.Texture, fadeRadioFitter.Ratio, fadeImage.IsEnabled) = (targetImage.Texture, ratioFitter.Ratio, true);
        // Must follow the copy to the fade image above, or the outgoing picture would take on the
        // new one's shape.
        ratioFitter.SafeAspecRatio(sprite);
        (targetImage.Texture, targetImage.Color) = (sprite.Texture, Color.White.WithAlpha(0));
        // The copy of the last picture stays on until the new one is opaque.
        targetImage.TweenAlpha(1, fadeDuration).OnComplete(() => fadeImage.IsEnabled = false);
    }
}
