/*
 * Shows a player's avatar and border, each replaced by the one of a fresh ProfileData when its own
 * can't be loaded. A null profile leaves the pictures as they are.
 */
using Engine;

namespace Mobu;

/// <summary>A player's picture in its border.</summary>
public class UserAvatarView : Component
{
    /// <summary>How far the border reaches over each edge, as a part of the picture.</summary>
    private const float BorderReach = .25f;

    public Image avatar;
    public Image border;

    public void Setup(IProfileData profile)
    {
        if (profile == null)
        {
            return;
        }
        Show(avatar, profile.avatarInfo?.image, new ProfileData().avatarInfo?.image);
        Show(border, profile.borderInfo?.image, new ProfileData().borderInfo?.image);
    }

    protected override void Created()
    {
        if (!border.IsMissing())
        {
            border.Transform.FillParent();
            // Anchors from -0.25 to 1.25 make the border 1.5 times as wide and high as its parent.
            border.Transform.SetAnchors(new(-BorderReach), new(1 + BorderReach));
        }
    }

    private static void Show(Image image, string address, string usual) => image.AwaitSprite(address, sprite =>
    {
        if (sprite != null)
        {
            image.SafeSprite(sprite);
        }
        else if (address != usual)
        {
            // Passing the usual address twice makes both equal, so a second failure ends the
            // attempts.
            Show(image, usual, usual);
        }
    });
}
