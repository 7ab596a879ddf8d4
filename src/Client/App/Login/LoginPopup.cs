/*
 * Offers login by e-mail, as a guest, by registration or by QR code on one screen that fades in
 * and out. Each way ends in Finish, which hides the screen and tells the opener whether the player
 * is a new guest. Hide and OnShown both animate canvasGroup, so each stops the other's tween
 * before starting its own.
 */
using System;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>All ways in on one screen.</summary>
public partial class LoginPopup : BaseUIView
{
    public class ViewData
    {
        public Action<bool> onLoggedIn;
    }

    private const float FadeDuration = .5f;

    public OpacityGroup canvasGroup;
    public Button buttonQRCode;
    public InputField inputEmail;
    public InputField inputPassword;
    public Toggle toggleShowPassword;

    private Action<bool> _onLoggedIn;

    public void OnLoginEmailPassword()
    {
        var email = inputEmail.Text.Trim().ToLowerInvariant();
        LoginWithEmailPassword(email, inputPassword.Text, () => Finish(false), token => ShowVerifyCode(email, token, () => Finish(false)),
            (_, _, message) => OnLoginFailed(message));
    }

    public void OnLoginAsGuest() => LoginAsGuest(() => Finish(true));

    public void OnRegister() => Register(() => Finish(false), null);

    public void OnLoginQRCode() => QRCodeLogin.Show(Finish);

    public void OnToggleHidePasswordValueChange(bool isShow) => inputPassword.Kind = isShow ? InputKind.Text : InputKind.Password;

    public void OnLoginFailed(string error) => UIManager.ShowMessagePopup(I2L.error, error);

    public override void Hide()
    {
        Tweens.Kill(canvasGroup);
        canvasGroup.TweenAlpha(0, FadeDuration).OnComplete(base.Hide);
    }

    protected override void OnBeforeShow(object initData) => _onLoggedIn = (initData as ViewData)?.onLoggedIn;

    protected override void OnShown()
    {
        // A fade-out that is still running would pull against this one and, once complete, hide
        // the screen that has just opened.
        Tweens.Kill(canvasGroup);
        canvasGroup.Alpha = 0;
        canvasGroup.TweenAlpha(1, FadeDuration);
        toggleShowPassword.IsOn = false;
        buttonQRCode.SafeActive(QRCodeLogin.IsOffered);
    }

    private void Finish(bool isGuest)
    {
        // Hide only starts the fade of half a second, so the opener is told while the screen is
        // still visible.
        Hide();
        _onLoggedIn?.Invoke(isGuest);
    }
}
