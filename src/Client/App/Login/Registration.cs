/*
 * Takes an e-mail address through the requests that make it an account. Register goes from step 1
 * over the mailed code to the login and the profile, while LinkGuest shares the first two and then
 * ties the address to the guest. Both send through Steps, which goes on after a success or when a
 * handler claims the error. ShowCode opens the code dialog, whose buttons come back to Submit and
 * Resend. What a flow needs later, such as the password, lives in its closures and not in fields.
 */
using System;
using System.Net.Mail;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>The steps from an e-mail address to an account, shared by both dialogs.</summary>
public partial class NewAccountDialog
{
    /// <summary>
    /// Errors that need not end a flow. The first lets both flows go on without a mailed code, the
    /// second only LinkGuest.
    /// </summary>
    private const int AlreadyVerified = 400011;
    private const int AlreadyRegistered = 409002;

    public static async void Register(string username, string email, string password, ViewProperty viewProperty, Action onSuccess,
        Action<bool, bool, string> onError, Action onClose)
    {
        // The name has its own check, as the validation below sees only address and password. Both
        // flags are false here, though neither field was looked at.
        if (string.IsNullOrWhiteSpace(username))
        {
            onError(false, false, I2L.invalid_input);
            return;
        }
        if (!Utils.Validate_EmailAndPassword(email, password, out var isValidEmail, out var isValidPassword, out var errorMessage))
        {
            onError(isValidEmail, isValidPassword, errorMessage);
            return;
        }
        // The captcha comes after the local checks, so a typing error doesn't cost the player one.
        var token = await LoginCaptcha.CheckCaptcha();
        var steps = new Steps(viewProperty.Name);
        // The normal way is the mailed code and then Login. If the address is verified already,
        // the handler calls Login itself and returns true, which keeps Steps from showing the
        // error.
        steps.Send(FluxActions.RegisterStep1(email, password, token, username), () => ShowCode(email, Login, onClose), error =>
        {
            if (IsVerified(error))
            {
                Login();
            }
            return IsVerified(error);
        });

        // A login can fail just because one more code is wanted. Then the error carries a token,
        // the code dialog takes over and CreateProfile follows from there. Without a token the
        // handler returns false and the player sees the error.
        void Login() => steps.Send(FluxActions.RegisterStep3(email, password), CreateProfile, error =>
        {
            if (LoginPopup.GetMfaToken(error) is not { Length: > 0 } mfaToken)
            {
                return false;
            }
            LoginPopup.ShowVerifyCode(email, mfaToken, CreateProfile);
            return true;
        });

        void CreateProfile() => steps.Send(FluxActions.CreateProfile(username), onSuccess);
    }

    /// <summary>Gives an address and a password to the guest who plays. An address that is new here is confirmed by a mailed code first.</summary>
    public static void LinkGuest(string email, string password, ViewProperty viewProperty, Action onLinked)
    {
        // The guest already has a name in his profile, so he isn't asked for one. Without a loaded
        // profile this is null and the flow stops at the check below.
        var username = GameServerAPI.ProfileState?.name;
        if (string.IsNullOrEmpty(username) || email.Length == 0 || password.Length == 0)
        {
            Tell(I2L.invalid_input, closable: false);
            return;
        }
        if (!CheckRulesPassword(password, email, out var errorMessage))
        {
            Tell(errorMessage, closable: false);
            return;
        }
        var steps = new Steps(viewProperty.Name);
        steps.Send(FluxActions.RegisterStep1(email, password), () => ShowCode(email, Link, null), error =>
        {
            // A known address goes straight to Link. 409002, for instance, leads on here, while
            // Register shows it as an error.
            var isKnown = IsVerified(error) || error.errorCode == AlreadyRegistered || error.errorStatus == ErrorMessage.ERR_EMAIL_REGISTERED;
            if (isKnown)
            {
                Link();
            }
            return isKnown;
        });

        // onLinked runs whatever the login answers, because the address is linked by then.
        void Link() => steps.Send(FluxActions.AnonymousLinkEmail(username, email, password),
            () => GameServerAPI.Dispatch(FluxActions.LoginByEmail(email, password), _ => onLinked()));
    }

    /// <summary>For who had left before he typed the code. That one may be void by now, so another one is mailed.</summary>
    public static void Confirm(string email, Action onVerified) => new Steps("").Send(FluxActions.ResendVerifyEmail(email), () => ShowCode(email, onVerified, null));

    /// <summary>Checks the code that was mailed.</summary>
    public static void Submit(string email, string code, VerifyCodeDialogBase verifyDialog, Action callbackSuccess) =>
        GameServerAPI.Dispatch(FluxActions.RegisterStep2(email, code), reply =>
        {
            if (reply.IsSucceed)
            {
                // The dialog decides when the callback runs: VerifyCodeDialogBase calls it at
                // once, VerifyCodeDialog_v2 when the player presses play.
                verifyDialog.VerifySucceed(callbackSuccess);
            }
            else
            {
                verifyDialog.VerifyFailed(reply.error.errorMessage2L);
            }
        });

    public static void Resend(string email, VerifyCodeDialogBase verifyDialog) => GameServerAPI.Dispatch(FluxActions.ResendVerifyEmail(email), reply =>
    {
        // An address that is verified already counts as a success here, so the player sees no
        // error.
        if (reply.IsSucceed || IsVerified(reply.error))
        {
            verifyDialog.ResetTimer();
        }
        else
        {
            ShowError(reply.error);
        }
        // The field is emptied after a failure too, so a code typed before has to be entered
        // again.
        verifyDialog.Clear();
    });

    public static bool CheckRulesPassword(string password, string email, out string errorMessage) =>
        Utils.Validate_EmailAndPassword(email, password, out _, out _, out errorMessage);

    public static bool CheckMailIsValid(string emailAddress) => MailAddress.TryCreate(emailAddress, out _);

    private static void ShowCode(string email, Action onVerified, Action onClose) => UIManager.Open(UINames.Home.VerifyCode_v2, new VerifyCodeDialogBase.ViewData
    {
        title = I2L.confirm_mail_title,
        description = LoginPopup.WhereIsCode(I2L.code_from_mail.Replace("{email}", TextTags.Escape(email))),
        email = email,
        funcResend = dialog => Resend(email, dialog),
        funcSubmit = (dialog, code) => Submit(email, code, dialog, onVerified),
        onClose = onClose,
    });

    private static bool IsVerified(ErrorMessage error) =>
        error.errorCode == AlreadyVerified || error.errorStatus == ErrorMessage.ERR_EMAIL_IS_ALREADY_VERIFIED;

    private static void ShowError(ErrorMessage error) => UIManager.ShowMessagePopup(I2L.error, error.errorMessage2L);

    /// <summary>Requests of one flow: each with its waiting sign, and the flow ends at the first error that nobody takes.</summary>
    private sealed class Steps(string tag)
    {
        public void Send(FluxAction action, Action onSuccess, Func<ErrorMessage, bool> takesError = null)
        {
            UIManager.ShowLoading(tag);
            GameServerAPI.Dispatch(action, reply =>
            {
                // The sign is taken down before the callbacks run, because they may send the next
                // request of the flow, which puts it up again under the same tag.
                UIManager.HideLoading(tag);
                if (reply.IsSucceed)
                {
                    onSuccess();
                }
                else if (takesError?.Invoke(reply.error) != true)
                {
                    ShowError(reply.error);
                }
            });
        }
    }
}
