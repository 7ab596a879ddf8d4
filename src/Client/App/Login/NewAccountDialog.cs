/*
 * Serves two tasks with one form, and the registering flag chooses between them: a new account, or
 * an address and password for the current guest. The flag decides the texts, whether the name row
 * shows and where a submit goes. Both ways end in Finish, which hides the dialog and then calls
 * onSuccess.
 */
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Registers a player, or gives the guest who is playing an e-mail address and a password.</summary>
public partial class NewAccountDialog : BaseUIView
{
    public class ViewData
    {
        public Action onSuccess;
        public Action onSkip;
        public bool closable;
        public bool skipable;
        public bool registering;
    }

    public Label gphTitle;
    public Label gphDescription;
    public Label gphButton;
    public SceneObject nameRow;
    public InputField inputName;
    public InputField inputEmail;
    public InputField inputPassword;
    public Button buttonSkip;
    public Button buttonClose;

    private ViewData _viewData;

    /// <summary>
    /// Brought into the same form as in the sign-in views, so capitals or outer spaces typed here
    /// do not matter at a later login.
    /// </summary>
    private string Email => inputEmail.Text.Trim().ToLowerInvariant();

    public void OnClickSubmit()
    {
        if (_viewData.registering)
        {
            OnClickRegister();
        }
        else
        {
            OnClickLinkAccount();
        }
    }

    /// <summary>
    /// The marks for the single fields are dropped; only the message is shown, in a popup.
    /// </summary>
    public void OnClickRegister() =>
        Register(inputName.Text.Trim(), Email, inputPassword.Text, viewProperty, Finish, (_, _, message) => Tell(message, closable: true), null);

    public void OnClickLinkAccount() => LinkGuest(Email, inputPassword.Text, viewProperty, Finish);

    public void OnClickSkip()
    {
        Hide();
        _viewData.onSkip?.Invoke();
    }

    public void ShowInfoPasswordRequirements() => PasswordRules.Show();

    protected override void Created() => LoginFields.FollowEnter(OnClickSubmit, inputName, inputEmail, inputPassword);

    protected override void OnBeforeShow(object initData)
    {
        // Without view data all flags are false: the dialog then links a guest and offers neither
        // skip nor close.
        _viewData = initData as ViewData ?? new ViewData();
        buttonSkip.SafeActive(_viewData.skipable);
        buttonClose.SafeActive(_viewData.closable);
        inputPassword.Text = "";
        UpdateUI();
    }

    /// <summary>
    /// SelectFirstEmpty passes over fields that are not active, and so over a name field whose row
    /// is hidden.
    /// </summary>
    protected override void OnShown() => LoginFields.SelectFirstEmpty(inputName, inputEmail, inputPassword);

    protected override void Enabled()
    {
        // The component can be enabled before the first OnBeforeShow, when there is no data yet.
        // Later on, this reads the texts again.
        if (_viewData != null)
        {
            UpdateUI();
        }
    }

    private void UpdateUI()
    {
        nameRow.SafeActive(_viewData.registering);
        var (title, tip, button) = _viewData.registering ? ("register_title", "register_tip", "register") : ("link_account_title", "link_account_tip", "link_account");
        gphTitle.SafeText(I2L.SafeGet(title));
        gphDescription.SafeText(I2L.SafeGet(tip));
        gphButton.SafeText(I2L.SafeGet(button));
    }

    private void Finish()
    {
        Hide();
        _viewData.onSuccess?.Invoke();
    }

    private static void Tell(string message, bool closable) => UIManager.ShowMessagePopup(I2L.error, message, closable);
}
