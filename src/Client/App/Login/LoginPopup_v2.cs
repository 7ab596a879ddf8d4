/*
 * Lets a player start as a guest, sign in, register or use a QR code, and tells the opener how it
 * ended. Guest and QR logins go through Finish, which hides this view and then reports. Signing in
 * and registering open a dialog instead and report from its callback. TermsOfService fills the
 * links into the text that this view shows.
 */
using System;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Where a new player begins, and an old one signs in.</summary>
public class LoginPopup_v2 : BaseUIView
{
    public class ViewData
    {
        /// <summary>Told whether it is a new guest.</summary>
        public Action<bool> onLoggedIn;
    }

    public Button buttonQRCode;
    public Label txtTermsOfService;
    public LanguageSelector languageSelector;

    private Action<bool> _onLoggedIn;

    public void OnClick_Play() => LoginPopup.LoginAsGuest(() => Finish(true));

    /// <summary>
    /// This view is not hidden when the dialog opens, so a player who closes the dialog is back
    /// here. Only a login hides it.
    /// </summary>
    public void OnClick_SignIn() => UIManager.Open(UINames.Home.LoginDialog_v2, new LoginDialog_v2.ViewData
    {
        onLoggedIn = isGuest =>
        {
            _onLoggedIn?.Invoke(isGuest);
            Hide();
        },
        onClose = RefillLanguages,
    });

    public void OnClick_Register() => LoginPopup.Register(
        () =>
        {
            _onLoggedIn?.Invoke(false);
            Hide();
        },
        RefillLanguages);

    public void OnClick_LoginQRCode() => QRCodeLogin.Show(Finish);

    /// <summary>
    /// The signal is not read; the parameter is there to fit SignalHub, and OnBeforeShow passes
    /// null.
    /// </summary>
    public void UpdateTOCText(LocalizationUpdateSignal signal) => txtTermsOfService.SafeText(TermsOfService.Text);

    protected override void Created() => SignalHub.On<LocalizationUpdateSignal>(this, UpdateTOCText);

    protected override void OnBeforeShow(object initData)
    {
        _onLoggedIn = (initData as ViewData)?.onLoggedIn;
        UpdateTOCText(null);
    }

    protected override void OnShown() => buttonQRCode.SafeActive(QRCodeLogin.IsOffered);

    /// <summary>
    /// The selector is optional: where a view has none, nothing happens.
    /// </summary>
    private void RefillLanguages() => languageSelector.OrNull()?.SetupLanguageDropdown();

    private void Finish(bool isGuest)
    {
        Hide();
        _onLoggedIn?.Invoke(isGuest);
    }
}

/// <summary>What a player agrees to, with links to read it.</summary>
public static class TermsOfService
{
    /// <summary>
    /// Stands in where no translation is found. It has the same placeholders that WithLinks
    /// replaces, so both kinds of text are filled alike.
    /// </summary>
    private const string Default = "By pressing Play, you agree with our <color=#009CDF><b><link=\"{term_of_service_url}\">Terms of Service</link></b></color> "
        + "and <color=#009CDF><b><link=\"{privacy_policy_url}\">Privacy Policy</link></b></color>";

    public static string Text => WithLinks(I2L.SafeGet("terms_of_service_and_privacy_policy", Default));

    /// <summary>
    /// A text without the placeholders comes back unchanged.
    /// </summary>
    public static string WithLinks(string text) => text
        .Replace("{term_of_service_url}", HttpConstants.Current.termOfServiceUrl)
        .Replace("{privacy_policy_url}", HttpConstants.Current.privacyPolicyUrl);
}
