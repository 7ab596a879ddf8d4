/*
 * Takes an e-mail address and a password and hands them to LoginPopup.LoginWithEmailPassword,
 * which answers through the callbacks given to it. Success leads to Finish, a second step opens
 * the code dialog and then leads to Finish too, and a refusal goes to FieldErrors. FieldErrors
 * shows its message and marks until a followed field changes or the language does.
 */
using System;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Sign in with e-mail and password.</summary>
public class LoginDialog_v2 : BaseUIView
{
    public class ViewData
    {
        public Action<bool> onLoggedIn;
        public Action onClose;
    }

    public InputField inputEmail;
    public InputField inputPassword;
    public FieldErrors errors;

    private ViewData _viewData;

    public void OnClick_PasswordInfo() => PasswordRules.Show();

    public void OnClick_SignIn()
    {
        var email = inputEmail.Text.Trim().ToLowerInvariant();
        LoginPopup.LoginWithEmailPassword(email, inputPassword.Text, Finish, token => LoginPopup.ShowVerifyCode(email, token, Finish), errors.Show);
    }

    protected override void Created() => LoginFields.FollowEnter(OnClick_SignIn, inputEmail, inputPassword);

    protected override void OnBeforeShow(object initData)
    {
        _viewData = initData as ViewData ?? new ViewData();
        // Only the password is emptied. An address left from before stays, and SelectFirstEmpty
        // then goes straight to the password.
        inputPassword.Text = "";
        errors.Follow(inputEmail, inputPassword);
    }

    protected override void OnShown() => LoginFields.SelectFirstEmpty(inputEmail, inputPassword);

    /// <summary>
    /// Finish hides the dialog too, so onClose is no sign that the player gave up.
    /// </summary>
    protected override void OnBeforeHide() => _viewData.onClose?.Invoke();

    private void Finish()
    {
        Hide();
        _viewData.onLoggedIn?.Invoke(false);
    }
}

/// <summary>A line below a form and marks beside its fields, until somebody types again.</summary>
public class FieldErrors : Component
{
    public Label txtErrorMessage;
    public Graphic imgEmailValidateIndicator;
    public Graphic imgPasswordValidateIndicator;

    /// <summary>What it says is said in the language of before.</summary>
    protected override void Created() => SignalHub.On<LocalizationUpdateSignal>(this, _ => Clear());

    public void Follow(params InputField[] fields)
    {
        foreach (var field in fields)
        {
            // Follow runs at each opening. Removing the handler first keeps it from being added
            // once more every time.
            field.Changed.Remove(OnInputChanged);
            field.Changed.Add(OnInputChanged);
        }
        Clear();
    }

    public void Show(bool isValidEmail, bool isValidPassword, string message)
    {
        txtErrorMessage.SafeText(message);
        txtErrorMessage.SafeActive(true);
        imgEmailValidateIndicator.SafeActive(!isValidEmail);
        imgPasswordValidateIndicator.SafeActive(!isValidPassword);
    }

    public void Clear()
    {
        txtErrorMessage.SafeActive(false);
        imgEmailValidateIndicator.SafeActive(false);
        imgPasswordValidateIndicator.SafeActive(false);
    }

    private void OnInputChanged(string text) => Clear();
}

public static class PasswordRules
{
    public static void Show() => UIManager.ShowMessagePopup(I2L.title_password_requirements,
        I2L.content_password_requirements, false);
}
