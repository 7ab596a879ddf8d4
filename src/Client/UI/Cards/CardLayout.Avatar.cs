using Engine;
using Engine.Figures;

namespace Mobu;

/// <summary>Whose card it is: a still picture of the fighter.</summary>
public partial class CardLayout
{
    public SkeletonGraphic avatar;
    public Image avatarImage;

    /// <summary>The ring around either.</summary>
    public SceneObject avatarFrame;
    [NotInTemplate] public string currentFighterId;

    public void ShowAvatar(bool isShowing)
    {
        avatarFrame.SafeActive(isShowing);
        avatar.SafeActive(isShowing);
        avatarImage.SafeActive(isShowing);
    }
}
