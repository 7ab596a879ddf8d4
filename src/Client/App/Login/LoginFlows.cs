/*
 * Holds the login steps that several views start and that report back through callbacks. The
 * e-mail login checks the fields, waits for the captcha, sends the request and sorts the reply
 * into success, second step, unconfirmed address or error. The guest login goes the same way
 * without fields to check, while Register and ShowVerifyCode open dialogs that carry the work on.
 * Every reply first hides the loading indicator, before a callback, dialog or message follows.
 */
using System;
using Core;
using Engine;
using Newtonsoft.Json.Linq;
using UIManagement;

namespace Mobu;

/// <summary>The ways into an account. The views of the login popup and of the sign-in dialog share them.</summary>
public partial class LoginPopup
{
    /// <summary>Ends in one of the three calls, unless the player leaves where his address must be confirmed first.</summary>
    public static async void LoginWithEmailPassword(string email, string password, Action onLogonCallback, Action<string> onRequired2FACallback,
        Action<bool, bool, string> onError)
    {
        // Comes before the captcha, so that a form with faults costs the player no puzzle and the
        // server no request.
        if (!Utils.Validate_EmailAndPassword_ForLogin(email, password, out var isValidEmail, out var isValidPassword, out var errorMessage))
        {
            onError(isValidEmail, isValidPassword, errorMessage);
            return;
        }
        var token = await LoginCaptcha.CheckCaptcha();
        // The puzzle is over by now, so the indicator does not come up while the player still has
        // to turn the picture. A null or empty token is sent on as it is.
        UIManager.ShowLoading();
        GameServerAPI.Dispatch(FluxActions.LoginByEmail(email, password, token), reply =>
        {
            UIManager.HideLoading();
            if (reply.IsSucceed)
            {
                onLogonCallback();
            }
            else if (GetMfaToken(reply.error) is { Length: > 0 } mfaToken)
            {
                // A login that needs a second step arrives as a failure, so this is asked before
                // the error is treated as one. A missing or empty token falls through to the
                // branches below.
                onRequired2FACallback(mfaToken);
            }
            else if (reply.error.errorStatus == ErrorMessage.ERR_EMAIL_IS_NOT_VERIFIED)
            {
                // The callback starts the whole login again with the same address and password,
                // including the captcha, as the token of this attempt is not kept.
                NewAccountDialog.Confirm(email, () => LoginWithEmailPassword(email, password, onLogonCallback, onRequired2FACallback, onError));
            }
            else
            {
                // Both flags are false because nothing here tells which of the two entries was
                // refused; FieldErrors then marks both fields.
                onError(false, false, reply.error.errorMessage2L);
            }
        });
    }

    /// <summary>Makes a new guest.</summary>
    public static async void LoginAsGuest(Action successCallback)
    {
        var token = await LoginCaptcha.CheckCaptcha();
        UIManager.ShowLoading();
        GameServerAPI.Dispatch(FluxActions.LoginAnonymous(token), reply =>
        {
            UIManager.HideLoading();
            if (!reply.IsSucceed)
            {
                UIManager.ShowMessagePopup(I2L.error, reply.error.errorMessage2L);
                return;
            }
            // The caller's own step runs before the signal, so listeners hear of the new user
            // after it. Register keeps the same order.
            successCallback();
            SignalHub.Emit(new UserRegisterSignal(GameServerAPI.LoginState.userID, FluxActions.Type.LoginAnonymous));
        });
    }

    public static void Register(Action successCallback, Action closeCallback) =>
        UIManager.Open(UINames.Home.NewAccount_v2, new NewAccountDialog_v2.ViewData
        {
            closable = true,
            registering = true,
            onSuccess = () =>
            {
                successCallback();
                SignalHub.Emit(new UserRegisterSignal(GameServerAPI.LoginState.userID, FluxActions.Type.RegisterByEmail));
            },
            onClose = closeCallback,
        });

    /// <summary>The second step of an account that has one.</summary>
    public static void ShowVerifyCode(string email, string token, Action onVerifiedCallback) =>
        UIManager.Open(UINames.Home.VerifyCode_v2, new VerifyCodeDialogBase.ViewData
        {
            title = I2L.title_verify_authen,
            description = WhereIsCode(I2L.code_from_app),
            success = I2L.signed_in,
            email = email,
            isShowButtonResend = false,
            isShowRemainTime = false,
            funcSubmit = (dialog, code) =>
            {
                UIManager.ShowLoading();
                // The token from the refused password login ties the code to that attempt. It is
                // held by this closure, so another try in the same dialog sends the same token
                // with a new code.
                GameServerAPI.Dispatch(FluxActions.Verirfy2FA(code, token), reply =>
                {
                    UIManager.HideLoading();
                    if (reply.IsSucceed)
                    {
                        dialog.VerifySucceed(onVerifiedCallback);
                    }
                    else
                    {
                        dialog.VerifyFailed(reply.error.errorMessage2L);
                    }
                });
            },
        });

    /// <summary>A server on this machine sends nothing: its codes lie in a folder.</summary>
    public static string WhereIsCode(string elsewhere) =>
        HttpConstants.Current.outboxFolder is { Length: > 0 } folder ? I2L.code_in_outbox.Replace("{folder}", $"<b><link=\"{TextLinks.Outbox}\">{TextTags.Escape(folder)}</link></b>") : elsewhere;

    /// <summary>With what the second step goes on, when the error asks for one.</summary>
    public static string GetMfaToken(ErrorMessage error) =>
        error.errorCode != HttpConstants.Current.errorCode.require2FA || error.errorDetail == null
            ? null
            : (JToken.FromObject(error.errorDetail) as JObject)?.Value<string>("mfaToken");
}
