/*
 * Shows a line of speech across the whole width at the height ribbon.y, with the speaker's picture
 * once it has loaded. Show may be called again while a ribbon is up: it first stops the old
 * routine, which would otherwise hide the new words too early.
 */
using System.Collections;
using Engine;

namespace Mobu.Tutorial;

/// <summary>A speaker and his words.</summary>
public class RibbonView : Component
{
    private const float Brief = .001f;

    public Label text;
    public Image avatar;

    /// <summary>Goes with the speaker.</summary>
    public SceneObject ground;

    /// <summary>Shows that a click anywhere goes on, as in a story.</summary>
    public SceneObject corner;

    public void Show(Ribbon ribbon, bool goesOnAnywhere)
    {
        StopRoutines();
        Owner.Active = true;
        Transform.SetAnchors(new(0, ribbon.y), new(1, ribbon.y));
        Transform.AnchoredPosition = default;
        text.SafeText(ribbon.textI2);
        corner.SafeActive(goesOnAnywhere);
        ground.SafeActive(!string.IsNullOrEmpty(ribbon.avatar));
        // Hidden until the new sprite is there, so the last speaker isn't seen beside these words.
        avatar.SafeActive(false);
        if (!string.IsNullOrEmpty(ribbon.avatar))
        {
            MasterAssetDB.LoadSpriteAsync(ribbon.avatarUrl, (_, sprite) =>
            {
                avatar.SafeActive(sprite != null);
                avatar.SafeSprite(sprite);
            });
        }
        // A time of zero leaves the ribbon up until something else hides it.
        if (ribbon.hideAfter > Brief)
        {
            Run(HideLater(ribbon.hideAfter));
        }
    }

    private IEnumerator HideLater(float seconds)
    {
        yield return new WaitSeconds(seconds);
        Owner.Active = false;
    }
}
