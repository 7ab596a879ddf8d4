/*
 * Collects a name, an e-mail address and a password and hands them to NewAccountDialog.Register,
 * which runs the whole flow and answers through the callbacks it gets. The opener steers the view
 * with a ViewData: its flags decide which buttons appear, and its actions hear how the dialog
 * ended. OnBeforeShow sets the _viewData that the click handlers rely on.
 */
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>A new account from the login popup.</summary>
public class NewAccountDialog_v2 : BaseUIView
{
    public class ViewData
    {
        public Action onSuccess;
        public Action onClose;
        public Action onSkip;
        public bool closable;
        public bool skipable;
        public bool registering;
    }

    public InputField inputName;
    public InputField inputEmail;
    public InputField inputPassword;
    public FieldErrors errors;
    public Label txtTermsOfService;
    public LanguageSelector languageSelector;
    public Button buttonSkip;
    public Button buttonClose;

    private ViewData _viewData;

    public void OnClick_Register()
    {
        if (_viewData.registering)
        {
            // Name and address are trimmed and the address is lowered, but the password goes as
            // typed, since its spaces and capitals count. The last callback runs when the code
            // dialog closes.
            NewAccountDialog.Register(inputName.Text.Trim(), inputEmail.Text.Trim().ToLowerInvariant(), inputPassword.Text, viewProperty, Finish, errors.Show,
                () => languageSelector.OrNull()?.SetupLanguageDropdown());
        }
    }

    public void OnClick_PasswordInfo() => PasswordRules.Show();

    public void OnClick_Skip()
    {
        Hide();
        _viewData.onSkip?.Invoke();
    }

    public void UpdateTOCText(LocalizationUpdateSignal signal) => txtTermsOfService.SafeText(TermsOfService.WithLinks(I2L.terms_of_new_account));

    protected override void Created()
    {
        SignalHub.On<LocalizationUpdateSignal>(this, UpdateTOCText);
        LoginFields.FollowEnter(OnClick_Register, inputName, inputEmail, inputPassword);
    }

    protected override void OnBeforeShow(object initData)
    {
        // Without a ViewData an empty one steps in: both buttons are hidden and no action is told.
        _viewData = initData as ViewData ?? new ViewData();
        buttonClose.SafeActive(_viewData.closable);
        buttonSkip.SafeActive(_viewData.skipable);
        inputPassword.Text = "";
        errors.Follow(inputName, inputEmail, inputPassword);
        // Whoever gives an address is no guest.
        inputName.Text = NameGenerator.Get().ToTitleCase();
        UpdateTOCText(null);
    }

    protected override void OnShown() => LoginFields.SelectFirstEmpty(inputName, inputEmail, inputPassword);

    /// <summary>
    /// Hiding after a skip or a success comes through here too, so onClose means that the dialog
    /// goes away, not that the player gave up.
    /// </summary>
    protected override void OnBeforeHide() => _viewData.onClose?.Invoke();

    private void Finish()
    {
        Hide();
        _viewData.onSuccess?.Invoke();
    }
}
