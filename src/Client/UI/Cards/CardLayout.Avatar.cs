using Engine;
using Engine.Figures;

namespace Mobu;

/// <summary>Whose card it is: a still picture of the fighter.</summary>
public partial class CardLayout
{
    public SkeletonGraphic avatar;
    public Image avatarImage;
    [NotInTemplate] public string currentFighterId;

    public void ShowAvatar(bool isShowing)
    {
        avatar.SafeActive(isShowing);
        avatarImage.SafeActive(isShowing);
    }
}
