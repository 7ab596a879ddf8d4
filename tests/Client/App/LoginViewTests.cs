/*
 * Drives the views for registering, signing in, linking a guest, scanning a QR code and solving a
 * captcha by filling their fields and calling their click handlers. Each test begins with Start,
 * waits for a view with Opened and, where a code is mailed, hands it in with Answer.
 * Frames.RunUntil steps the host until a condition holds, so a check that depends on the server
 * comes after such a wait. The login and the profile are read from the static GameServerAPI. The
 * server is shared by the whole class, so the accounts made here have different addresses.
 */
using System;
using Core;
using Engine;
using Mobu.Gameplay.Splash;
using Mobu.Tests.Net;
using SkiaSharp;
using UIManagement;
using Xunit;
using ZXing;

namespace Mobu.Tests.App;

/// <summary>The ways into an account, as a player takes them through the views.</summary>
public sealed class LoginViewTests(RealServerHouse house) : IClassFixture<RealServerHouse>
{
    private const string Password = "Lantern1!";

    [Fact]
    public void A_new_player_registers_with_the_code_from_his_mail()
    {
        using var client = Start();
        UserRegisterSignal? told = null;
        SignalHub.BindOnce<UserRegisterSignal>(signal => told = signal);
        LoginPopup.Register(() => { }, null);
        var form = Opened<NewAccountDialog_v2>(client);
        (form.inputName.Text, form.inputEmail.Text, form.inputPassword.Text) = (" Marlo ", " Marlo@Example.com ", Password);
        // The blanks around the name have to be gone by the end, where the profile must say
        // "Marlo".
        form.OnClick_Register();

        var dialog = Opened<VerifyCodeDialog_v2>(client);
        Assert.Equal(I2L.confirm_mail_title, dialog.txtTitle.Text);
        Assert.False(dialog.buttonResend.Interactable);
        Answer(client, dialog, "no code");
        Frames.RunUntil(client.Host, () => dialog.txtErrorMessage.Owner.Active);
        // Typing alone hides the error; neither a submit nor a step of the host lies between.
        dialog.codeInputField.Text = "12";
        Assert.False(dialog.txtErrorMessage.Owner.Active);
        Answer(client, dialog, house.MailedCode());
        Frames.RunUntil(client.Host, () => dialog.dialogSuccess.Active);
        // An accepted code doesn't finish the registration yet: the signal is sent only after the
        // click on Play.
        Assert.Null(told);
        dialog.OnClick_Play();
        Frames.RunUntil(client.Host, () => told != null);
        Assert.Equal((FluxActions.Type.RegisterByEmail, "Marlo", false), (told!.method, GameServerAPI.ProfileState.name, GameServerAPI.LoginState.payload.isGuest));
    }

    [Fact]
    public void A_lost_answer_or_a_refused_name_keeps_nobody_from_registering()
    {
        using var client = Start();
        var isRegistered = false;
        LoginPopup.Register(() => isRegistered = true, null);
        var form = Opened<NewAccountDialog_v2>(client);
        (form.inputName.Text, form.inputEmail.Text, form.inputPassword.Text) = (new('a', 60), "longname@example.com", Password);
        // The name of sixty letters is refused only after the code has been accepted. The form
        // stays open for another name, and the second click on Register needs no new code.
        form.OnClick_Register();
        var dialog = Opened<VerifyCodeDialog_v2>(client);
        // The code is good a second time when nobody heard that it was.
        house.Server.Troubles.LoseAnswers("verify-otp");
        Answer(client, dialog, house.MailedCode());
        Frames.RunUntil(client.Host, () => dialog.txtErrorMessage.Owner.Active);
        // The troubles belong to the shared server. Left in place, they would swallow the answer
        // to the retry too and reach into later tests.
        house.Server.Troubles.Clear();
        Answer(client, dialog, house.MailedCode());
        Frames.RunUntil(client.Host, () => dialog.dialogSuccess.Active);
        dialog.OnClick_Play();
        Frames.RunUntil(client.Host, () => UIManager.GetTopView(LayerType.Sytem) != null);
        // The popup has to go first, because the wait below also ends when a view is on this
        // layer.
        UIManager.GetTopView(LayerType.Sytem).Hide();
        form.inputName.Text = "Ada";
        form.OnClick_Register();
        // Waiting for a popup as well lets a second refusal end the wait and show up as a failed
        // comparison.
        Frames.RunUntil(client.Host, () => isRegistered || UIManager.GetTopView(LayerType.Sytem) != null);
        Assert.Equal((true, "Ada"), (isRegistered, GameServerAPI.ProfileState?.name));
    }

    [Fact]
    public void The_form_tells_what_breaks_a_rule_and_sends_nothing()
    {
        using var client = Start();
        LoginPopup.Register(() => { }, null);
        var form = Opened<NewAccountDialog_v2>(client);
        // One rule is broken at a time, then both: "lanterns" fails as a password, "marlo" as an
        // address, and the empty pair as both.
        foreach (var (email, password, isValidEmail, isValidPassword) in new[] { ("marlo@example.com", "lanterns", true, false), ("marlo", Password, false, true), ("", "", false, false) })
        {
            (form.inputEmail.Text, form.inputPassword.Text) = (email, password);
            // From the second round on, this shows that typing has hidden the error of the round
            // before.
            Assert.False(form.errors.txtErrorMessage.Owner.Active);
            form.OnClick_Register();
            // The expected text comes from the rule check itself, so new wording doesn't break the
            // test.
            NewAccountDialog.CheckRulesPassword(password, email, out var rules);
            Assert.Equal((rules, true), (form.errors.txtErrorMessage.Text, form.errors.txtErrorMessage.Owner.Active));
            Assert.Equal((!isValidEmail, !isValidPassword), (form.errors.imgEmailValidateIndicator.Owner.Active, form.errors.imgPasswordValidateIndicator.Owner.Active));
        }
        Assert.Empty(client.Answered);
    }

    [Fact]
    public void Enter_leads_to_the_empty_password_and_sends_a_full_form()
    {
        using var client = Start();
        UIManager.Show(UINames.Home.LoginDialog_v2);
        var form = Opened<LoginDialog_v2>(client);
        form.inputEmail.Text = "nobody@example.com";
        // With no password yet, submitting the address only moves the selection. The same event
        // sends the form once both fields are filled.
        form.inputEmail.Submitted.Invoke(form.inputEmail.Text);
        Assert.Same(form.inputPassword.Owner, Selection.Current);
        Assert.Empty(client.Answered);
        form.inputPassword.Text = Password;
        form.inputEmail.Submitted.Invoke(form.inputEmail.Text);
        // Nobody has registered this address, so the error serves as the sign that the form was
        // sent.
        Frames.RunUntil(client.Host, () => form.errors.txtErrorMessage.Owner.Active);
    }

    [Fact]
    public void A_wrong_password_is_told_and_a_second_factor_is_asked_for()
    {
        using var client = Start();
        const string Email = "2fa+ann@example.com";
        // The account is made by actions instead of views. The second step needs the code that the
        // first one had mailed, so their order is fixed.
        client.Do(FluxActions.RegisterStep1(Email, Password));
        client.Do(FluxActions.RegisterStep2(Email, house.MailedCode()));
        // Stays null until onLoggedIn is called, so the check for false below also fails if the
        // call never came.
        bool? isGuest = null;
        UIManager.Show(UINames.Home.LoginDialog_v2, initData: new LoginDialog_v2.ViewData { onLoggedIn = guest => isGuest = guest });
        var form = Opened<LoginDialog_v2>(client);
        (form.inputEmail.Text, form.inputPassword.Text) = (" 2FA+Ann@example.com", "x");
        form.OnClick_SignIn();
        Frames.RunUntil(client.Host, () => form.errors.txtErrorMessage.Owner.Active);
        // Both fields are marked, so the view doesn't tell which of the two was wrong.
        Assert.True(form.errors.imgEmailValidateIndicator.Owner.Active && form.errors.imgPasswordValidateIndicator.Owner.Active);

        form.inputPassword.Text = Password;
        form.OnClick_SignIn();
        var dialog = Opened<VerifyCodeDialog_v2>(client);
        Assert.Equal(I2L.title_verify_authen, dialog.txtTitle.Text);
        Assert.False(dialog.buttonResend.Owner.Active);
        // The right password alone is no login: there is no token until the second code is
        // accepted.
        Assert.Null(GameServerAPI.LoginState.accessToken);
        Answer(client, dialog, house.MailedCode());
        Frames.RunUntil(client.Host, () => dialog.dialogSuccess.Active);
        dialog.OnClick_Play();
        // The host isn't stepped after the click, so onLoggedIn must have been called by the time
        // OnClick_Play returns.
        Assert.False(isGuest);
        Assert.NotNull(GameServerAPI.LoginState.accessToken);
        Frames.RunUntil(client.Host, () => !form.Active);
    }

    [Fact]
    public void Who_had_left_before_he_confirmed_his_address_does_so_when_he_signs_in_and_has_the_name_that_he_chose()
    {
        using var client = Start();
        LoginPopup.Register(() => { }, null);
        var account = Opened<NewAccountDialog_v2>(client);
        (account.inputName.Text, account.inputEmail.Text, account.inputPassword.Text) = ("Léa", "late@example.com", Password);
        account.OnClick_Register();
        // Both views are closed with the code unanswered, which leaves an account whose address is
        // unconfirmed. Signing in must then lead to the same code dialog.
        Opened<VerifyCodeDialog_v2>(client).Hide();
        account.Hide();
        var isIn = false;
        UIManager.Show(UINames.Home.LoginDialog_v2, initData: new LoginDialog_v2.ViewData { onLoggedIn = _ => isIn = true });
        var form = Opened<LoginDialog_v2>(client);
        (form.inputEmail.Text, form.inputPassword.Text) = ("late@example.com", Password);
        form.OnClick_SignIn();
        var dialog = Opened<VerifyCodeDialog_v2>(client);
        Answer(client, dialog, house.MailedCode());
        Frames.RunUntil(client.Host, () => dialog.dialogSuccess.Active);
        dialog.OnClick_Play();
        Frames.RunUntil(client.Host, () => isIn);
        var hasProfile = false;
        // No name is typed here, so "Léa" has to come from the registration form that was filled
        // in before.
        SplashController.ShowCreateProfile(() => { }, () => hasProfile = true);
        Frames.RunUntil(client.Host, () => hasProfile);
        Assert.Equal("Léa", GameServerAPI.ProfileState.name);
    }

    [Fact]
    public void A_guest_keeps_everything_under_an_address_of_his_own()
    {
        using var client = Start().LogIn("Wren");
        // Kept for the comparison at the end: the same id without the guest mark means that the
        // account was converted and not replaced by a new one.
        var guest = GameServerAPI.LoginState.userID;
        var isLinked = false;
        UIManager.Show(UINames.Home.NewAccount, initData: new NewAccountDialog.ViewData { onSuccess = () => isLinked = true });
        var form = Opened<NewAccountDialog>(client);
        Assert.False(form.nameRow.Active);
        (form.inputEmail.Text, form.inputPassword.Text) = ("Wren@example.com", Password);
        form.OnClickSubmit();
        var dialog = Opened<VerifyCodeDialog_v2>(client);
        Answer(client, dialog, house.MailedCode());
        Frames.RunUntil(client.Host, () => dialog.dialogSuccess.Active);
        dialog.OnClick_Play();
        Frames.RunUntil(client.Host, () => isLinked);
        // Fetches the profile anew, so that the name compared below isn't one left over from
        // before the linking.
        client.Do(FluxActions.GetMyProfile());
        Assert.Equal((guest, false, "Wren"), (GameServerAPI.LoginState.userID, GameServerAPI.LoginState.payload.isGuest, GameServerAPI.ProfileState.name));
    }

    [Fact]
    public void A_code_of_the_web_logs_in_only_when_its_token_is_good()
    {
        using var client = Start().LogIn("Ivo");
        // Both tokens must be taken before the anonymous login below replaces Ivo's login state.
        var (token, refresh) = (GameServerAPI.LoginState.accessToken, GameServerAPI.LoginState.refreshToken);
        client.Do(FluxActions.LoginAnonymous());
        // Its token may be renewed meanwhile.
        var guest = GameServerAPI.LoginState.userID;
        bool? isGuest = null;
        QRCodeLogin.Show(isNew => isGuest = isNew);
        var panel = Opened<QRCodeLoginPanel>(client);
        // Has the form of two parts with a comma, but neither is a token. A popup must tell so,
        // the guest must stay logged in and the callback must not be called.
        panel.OnGotAccessToken("somebody,else");
        Frames.RunUntil(client.Host, () => UIManager.GetTopView(LayerType.Sytem) != null);
        Assert.Equal((guest, null), (GameServerAPI.LoginState.userID, isGuest));
        // The blanks around both parts must not end up in the tokens, which are compared exactly
        // below.
        var seen = Draw($" {token} , {refresh} ");
        panel.OnGotAccessToken(QRCodeLogin.Decode(seen, new SKRectI(0, 0, seen.Width, seen.Height)));
        Frames.RunUntil(client.Host, () => isGuest != null);
        Assert.Equal((token, refresh, "Ivo", false), (GameServerAPI.LoginState.accessToken, GameServerAPI.LoginState.refreshToken, GameServerAPI.ProfileState.name, isGuest));
    }

    /// <summary>
    /// Each click turns the picture by 30 degrees, and the answer is kept from 0 to 330. One click
    /// to the left gives -30, told as 330; five to the right give 150; twelve make 360, told as 0.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(-1, 330)]
    [InlineData(5, 150)]
    [InlineData(12, 0)]
    public void The_picture_is_answered_with_the_angle_that_it_was_turned_to(int turns, int angle)
    {
        using var client = Start();
        // The popup is asked for directly, since Start turns the captcha of the login off. The
        // answer is waited for only after the submit.
        var answer = LoginCaptcha.ShowCaptcha(new() { id = "1", image = "data:image/png;base64," + Convert.ToBase64String(Pixel) });
        var popup = Opened<LoginCaptchaPopup>(client);
        Frames.RunUntil(client.Host, () => popup.captchaImg.Texture != null);
        for (var i = 0; i < Math.Abs(turns); i++)
        {
            (turns < 0 ? (Action)popup.OnLeftButtonClicked : popup.OnRightButtonClicked)();
        }
        popup.OnSubmitClicked();
        Assert.Equal(angle, client.Wait(answer));
    }

    private static Texture Draw(string text)
    {
        var code = new BarcodeWriterPixelData { Format = BarcodeFormat.QR_CODE, Options = { Width = 500, Height = 500 } }.Write(text);
        // ZXing delivers four bytes for each pixel, so the image must be described with the same
        // size and a colour type of 32 bits.
        return new Texture("code", SKImage.FromPixelCopy(new SKImageInfo(code.Width, code.Height, SKColorType.Bgra8888), code.Pixels));
    }

    private static byte[] Pixel
    {
        get
        {
            using var picture = new SKBitmap(1, 1);
            return picture.Encode(SKEncodedImageFormat.Png, 100).ToArray();
        }
    }

    /// <summary>
    /// Turns the captcha off in the current configuration, so that none comes between a click on a
    /// form and its outcome. The caller has to dispose the client.
    /// </summary>
    private RunningClient Start()
    {
        var client = new RunningClient(house.Server);
        HttpConstants.Current.loginCaptcha.enable = false;
        return client;
    }

    /// <summary>
    /// Waits until a T is the active top view of the popup layer, then gives it one more step. The
    /// view is read again after that step, so a T that is no longer on top makes the cast fail.
    /// </summary>
    private static T Opened<T>(RunningClient client)
        where T : BaseUIView
    {
        Frames.RunUntil(client.Host, () => UIManager.GetTopView(LayerType.Popup) is T { Active: true });
        client.Host.Step(.02);
        return (T)UIManager.GetTopView(LayerType.Popup);
    }

    /// <summary>
    /// Submits a code and makes a single step. The outcome may take longer, so callers wait for the
    /// error text or for dialogSuccess themselves.
    /// </summary>
    private static void Answer(RunningClient client, VerifyCodeDialogBase dialog, string code)
    {
        dialog.codeInputField.Text = code;
        dialog.OnSubmit();
        client.Host.Step(.02);
    }
}
