using Engine;

namespace Mobu;

public static partial class ColorConstants
{
    /// <summary>The ground of a creature's portrait.</summary>
    public static Color GetColorAvatar(string creatureId, bool isEnemy) =>
        creatureId.IsStarterMobuId()
            ? isEnemy ? StarterAvatarFrameEnemy : StarterAvatarFrameAlly
            : isEnemy ? AvatarFrameEnemy : AvatarFrameAlly;
}
