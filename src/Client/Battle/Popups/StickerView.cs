/*
 * Hands one sticker's image and prefab to its picture, and on a click passes the image path to the
 * onClick that the list has set.
 */
using System;
using Engine;

namespace Mobu;

/// <summary>A sticker that can be sent.</summary>
public class StickerView : Component
{
    public MovingPicture picture;

    [NotInTemplate] public StickerInfo sticker;
    [NotInTemplate] public Action<string> onClick;

    public void Setup(StickerInfo shown)
    {
        sticker = shown;
        picture.Show(shown.image, shown.prefab);
    }

    public void Release() => picture.Clear();

    public void OnClick() => onClick?.Invoke(sticker?.image);
}
