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
        UIManager.ShowConfirmPopup(I2L.SafeGet("warning", "Warning"), I2L.SafeGet("confirm_log_out", "Log out?"), false, I2L.SafeGet("log_out", "Log out"), isConfirmed =>
        {
            if (isConfirmed)
            {
                HomeController.Logout(null);
            }
        });
    }

    public void OnCommandsButtonClicked() => UIManager.Show(UINames.Dialog.CommandPopup);

    /// <summary>The request travels with the player's saved settings; the next login offers to take it back.</summary>
    public void OnClickDeleteAccount() =>
        UIManager.ShowConfirmPopup(I2L.SafeGet("warning", "Warning"), I2L.SafeGet("delete_account_confirm", "Delete your account?"), false, isConfirmed =>
        {
            if (!isConfirmed)
            {
                return;
            }
            ClientData.CommonData.RequestDelete();
            ClientData.Save(reply =>
            {
                if (reply.IsSucceed)
                {
                    UIManager.ShowMessagePopup(I2L.SafeGet("success", "Success"), I2L.SafeGet("success", "Success"), false, () => HomeController.Logout(null));
                }
                else
                {
                    // Otherwise the next settings that are saved would delete the account.
                    ClientData.CommonData.CancelDelete();
                    UIManager.ShowMessagePopup(I2L.SafeGet("error", "Error"), reply.error.errorMessage2L);
                }
            });
        });

    private static void ShowSignIn(SignInPopup.Type type) => UIManager.Show(UINames.Dialog.SignInPopup, initData: new SignInPopup.ViewData { type = type });
}
