using UIManagement;

namespace Mobu;

/// <summary>How others see the player.</summary>
public static class PlayerLook
{
    /// <summary>Tells the server, unless he wears both already.</summary>
    public static void Wear(AvatarInfo avatar, BorderInfo border)
    {
        if (avatar == null || border == null || $"{avatar.GetIndex()};{border.GetIndex()}" is var choice && choice == GameServerAPI.ProfileState?.avatar)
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
