using UIManagement;

namespace Mobu;

public partial class HomeSettingView
{
    public void OnLinkAccountClicked() => ShowSignIn(SignInPopup.Type.SignIn);

    public void OnLogoutButtonClicked()
    {
        if (IsGuest)
        {
            // A guest who leaves without an address never finds his creatures again.
            ShowSignIn(SignInPopup.Type.Logout);
            return;
        }
        UIManager.ShowConfirmPopup(I2L.warning, I2L.confirm_log_out, false, I2L.log_out, isConfirmed =>
        {
            if (isConfirmed)
            {
                HomeController.Logout(null);
            }
        });
    }

    public void OnCommandsButtonClicked() => UIManager.Open(UINames.Dialog.CommandPopup);

    /// <summary>The request travels with the player's saved settings; the next login offers to take it back.</summary>
    public void OnClickDeleteAccount() => UIManager.Open(UINames.Dialog.UserConfirmPopup, new UserConfirmPopup.ViewData
    {
        title = I2L.warning,
        message = I2L.delete_account_confirm,
        yes = I2L.delete_account,
        no = I2L.keep_account,
        buttonsLayout = UserConfirmPopup.ButtonsLayout.NoYes,
        focusYes = true,
        titleColor = PopupFrame.TitleColor.Warning,
        onConfirm = isConfirmed =>
        {
            if (isConfirmed)
            {
                DeleteAccount();
            }
        },
    });

    private static void DeleteAccount()
    {
        ClientData.CommonData.RequestDelete();
        ClientData.Save(reply =>
        {
            if (reply.IsSucceed)
            {
                UIManager.ShowMessagePopup(I2L.success, I2L.delete_account_done, false, () => HomeController.Logout(null));
            }
            else
            {
                // Otherwise the next settings that are saved would delete the account.
                ClientData.CommonData.CancelDelete();
                UIManager.ShowMessagePopup(I2L.error, reply.error.errorMessage2L);
            }
        });
    }

    private static void ShowSignIn(SignInPopup.Type type) => UIManager.Open(UINames.Dialog.SignInPopup, new SignInPopup.ViewData { type = type });
}
