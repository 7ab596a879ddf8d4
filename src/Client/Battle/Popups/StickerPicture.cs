using System;
using Engine;

namespace Mobu;

/// <summary>Shows a sticker: as it moves, where the game has that, else as a picture.</summary>
public class StickerPicture : Component
{
    private const float FadeTime = .2f;

    public Image image;

    /// <summary>Of the moving sticker, beside that of the picture.</summary>
    public float movingScale = 1;

    private SceneObject animated;
    private string wanted;

    /// <param name="path">The address of the picture, which a sticker without a row has too.</param>
    /// <param name="ready">Called once it is there; not when there is nothing, or something else is wanted by then.</param>
    public void Show(string path, string prefab, Action ready = null)
    {
        Clear();
        wanted = path;
        if (string.IsNullOrEmpty(prefab))
        {
            ShowPicture(path, ready);
            return;
        }
        MasterAssetDB.LoadAsync<SceneObject>(prefab, (_, moving) =>
        {
            if (IsDestroyed || wanted != path)
            {
                return;
            }
            if (moving == null)
            {
                ShowPicture(path, ready);
                return;
            }
            animated = moving.Copy(image.Owner.Parent);
            animated.Transform.LocalScale = image.Transform.LocalScale * movingScale;
            ready?.Invoke();
        });
    }

    public void Clear()
    {
        wanted = null;
        animated?.Destroy();
        animated = null;
        Tweens.Kill(image);
        image.Alpha = 0;
    }

    private void ShowPicture(string path, Action ready) => MasterAssetDB.LoadSpriteAsync(path, (_, sprite) =>
    {
        if (IsDestroyed || wanted != path || sprite == null)
        {
            return;
        }
        image.Sprite = sprite;
        image.Get<AspectFitter>().SafeAspecRatio(sprite);
        image.TweenAlpha(1, FadeTime).SetRealTime();
        ready?.Invoke();
    });
}
