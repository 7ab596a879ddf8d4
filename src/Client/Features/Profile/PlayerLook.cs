using UIManagement;

namespace Mobu;

/// <summary>How others see the player.</summary>
public static class PlayerLook
{
    /// <summary>Tells the server, if he has chosen something else.</summary>
    /// <param name="before">What he saw himself wear. By now the server may have learned of an earlier choice, which stays.</param>
    public static void Wear(AvatarInfo avatar, BorderInfo border, (AvatarInfo, BorderInfo) before)
    {
        if (avatar == null || border == null || (avatar, border) == before || $"{avatar.GetIndex()};{border.GetIndex()}" is var choice && choice == GameServerAPI.ProfileState?.avatar)
        {
            return;
        }
        GameServerAPI.Dispatch(FluxActions.UpdateAvatar(choice), action =>
        {
            if (!action.IsSucceed)
            {
                UIManager.ShowMessagePopup(I2L.error, action.error.errorMessage2L);
            }
        });
    }
}
