/*
 * Lets a guest tie an address and a password to his account, and warns him before a logout.
 * OnButtonLinkAccount first tries to link directly, and falls back to NewAccountDialog.LinkGuest
 * when the address is unknown, unverified or has another password. ViewData.type picks the texts
 * and decides whether the skip or the logout button is offered. Both ways of linking end in
 * HomeController.AfterLinkAccount.
 */
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Helps a guest to keep his creatures: by an address of his own, before he leaves without one.</summary>
public class SignInPopup : BaseUIView
{
    public enum Type
    {
        SaveProgress,
        SignIn,
        Logout,
    }

    public class ViewData
    {
        public Type type;
        public Action onClosed;
    }

    private const string Tag = "link_account";

    public InputField inputEmail;
    public InputField inputPassword;
    public Label textTitle;
    public Label textDescription;
    public Label textSkip;
    public Button buttonSkip;
    public Button buttonLogout;

    private ViewData _viewData;

    public void OnButtonSkip() => Hide();

    public void OnButtonLinkAccount()
    {
        var (email, password) = (inputEmail.Text.Trim().ToLowerInvariant(), inputPassword.Text);
        // The second test catches an address of spaces only, which is empty just after the trim.
        if (LoginFields.SelectFirstEmpty(inputEmail, inputPassword) || email.Length == 0)
        {
            return;
        }
        UIManager.ShowLoading(Tag);
        // An account that exists and is verified can be linked with this one request, without a
        // mailed code.
        GameServerAPI.Dispatch(FluxActions.AnonymousLinkEmail(GameServerAPI.ProfileState.name, email, password), linked =>
        {
            UIManager.HideLoading(Tag);
            if (linked.IsSucceed)
            {
                // Before the login is there, a second press would link it once more.
                Hide();
                // The answer of the login isn't looked at, since the link is already made.
                GameServerAPI.Dispatch(FluxActions.LoginByEmail(email, password), _ => HomeController.AfterLinkAccount());
            }
            else if (linked.error.errorStatus is ErrorMessage.ERR_WRONG_EMAIL_OR_PASSWORD or ErrorMessage.ERR_EMAIL_IS_NOT_VERIFIED)
            {
                // Most guests come with an address that is new here.
                NewAccountDialog.LinkGuest(email, password, viewProperty, Finish);
            }
            else
            {
                UIManager.ShowMessagePopup(I2L.error, linked.error.errorMessage2L);
            }
        });

        // While LinkGuest runs, the popup stays open behind its dialogs, so a guest who gives up
        // there still has his input. It is hidden only here, at the end.
        void Finish()
        {
            Hide();
            HomeController.AfterLinkAccount();
        }
    }

    /// <summary>
    /// Leads to the dialog for a new account instead of linking the address typed here. Its success
    /// has its own follow-up in HomeController.
    /// </summary>
    public void OnButtonRegister() => UIManager.Open(UINames.Home.NewAccount, new NewAccountDialog.ViewData
    {
        closable = true,
        onSuccess = () => HomeController.AfterRegisterAccount(FluxActions.Type.LoginByEmail),
    });

    public void OnButtonLogout() => HomeController.Logout(null);

    protected override void Created() => LoginFields.FollowEnter(OnButtonLinkAccount, inputEmail, inputPassword);

    protected override void OnBeforeShow(object initData)
    {
        _viewData = (ViewData)initData;
        // Only the password is emptied. An address from an earlier opening stays, and OnShown then
        // selects the password field.
        inputPassword.Text = "";
        var isLogout = _viewData.type == Type.Logout;
        textTitle.SafeText(_viewData.type switch
        {
            Type.SaveProgress => I2L.save_progress,
            Type.SignIn => I2L.sign_in,
            _ => I2L.warning,
        });
        textDescription.SafeText(isLogout
            ? I2L.SafeGet("warning_not_sign_in_player_log_out_description", "You play as a guest. Without an address you can't come back to your creatures.")
            : I2L.SafeGet("request_player_sign_in_description", "Choose a password for your email address. Then nothing gets lost."));
        // The logout variant hides this button, so its text matters only for the other two:
        // "cancel" for SignIn, "skip" for SaveProgress.
        if (!isLogout)
        {
            textSkip.SafeText(_viewData.type == Type.SignIn ? I2L.cancel : I2L.skip);
        }
        buttonSkip.SafeActive(!isLogout);
        buttonLogout.SafeActive(isLogout);
    }

    protected override void OnShown() => LoginFields.SelectFirstEmpty(inputEmail, inputPassword);

    /// <summary>
    /// Runs after any hiding, be it a skip or a finished link, so onClosed doesn't tell whether an
    /// address was linked.
    /// </summary>
    protected override void OnHided() => _viewData.onClosed?.Invoke();
}
