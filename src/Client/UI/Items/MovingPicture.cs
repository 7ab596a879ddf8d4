using Engine;

namespace Mobu;

/// <summary>Shows a thing as it moves, where the game has that as for some stickers, else as a picture.</summary>
public class MovingPicture : Component
{
    private const float FadeTime = .2f;

    public Image image;

    private SceneObject animated;
    private (string Path, string Prefab) wanted;

    /// <param name="path">The address of the picture, which a sticker without a row has too.</param>
    /// <param name="prefab">The moving one, which fills the room of the picture.</param>
    /// <param name="ready">Called once it is there; not when there is nothing, or something else is wanted by then.</param>
    public void Show(string path, string prefab, Action ready = null)
    {
        if (wanted == (path, prefab) && ready == null)
        {
            return;
        }
        Clear();
        wanted = (path, prefab);
        if (string.IsNullOrEmpty(prefab))
        {
            ShowPicture(path, ready);
            return;
        }
        MasterAssetDB.LoadAsync<SceneObject>(prefab, (_, moving) =>
        {
            if (IsDestroyed || wanted != (path, prefab))
            {
                return;
            }
            if (moving == null)
            {
                ShowPicture(path, ready);
                return;
            }
            animated = moving.Copy(image.Owner.Parent);
            GetAbove<UIGrayScale>()?.Renew();
            ready?.Invoke();
        });
    }

    public void Clear()
    {
        wanted = default;
        animated?.Destroy();
        animated = null;
        Tweens.Kill(image);
        image.Alpha = 0;
    }

    private void ShowPicture(string path, Action ready) => MasterAssetDB.LoadSpriteAsync(path, (_, sprite) =>
    {
        if (IsDestroyed || wanted.Path != path || sprite == null)
        {
            return;
        }
        image.Sprite = sprite;
        image.Get<AspectFitter>().SafeAspecRatio(sprite);
        image.TweenAlpha(1, FadeTime).SetRealTime();
        ready?.Invoke();
    });
}
