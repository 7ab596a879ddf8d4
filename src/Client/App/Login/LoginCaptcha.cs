/*
 * Puts a picture puzzle before a login and turns the player's answer into a token. CheckCaptcha
 * asks for a puzzle, waits on a task while LoginCaptchaPopup is open, and then submits the angle.
 * The popup keeps its state in the Z rotation of the picture and reports it through onCompleted,
 * which ends that task. Ask serves both requests and gives null when one does not succeed.
 */
using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using Core;
using Engine;
using UIManagement;

namespace Mobu;

/// <summary>A puzzle before a login. It never keeps anybody out by itself: the account service decides.</summary>
public static class LoginCaptcha
{
    public class CaptchaInfo
    {
        public string id;
        public string image;
        public string error;

        public bool IsValid => string.IsNullOrEmpty(error) && !string.IsNullOrEmpty(image);
    }

    public class CaptchaResult
    {
        public string token;
        public string error;
        public Dictionary<string, string> result;
    }

    private static Env.LoginCaptcha Settings => HttpConstants.Current.loginCaptcha;

    /// <summary>None without a puzzle, an empty text when its answer brought no token.</summary>
    public static async Task<string> CheckCaptcha()
    {
        // The switch is tested first, so no request goes out while the puzzle is off. The pattern
        // turns down a null reply as well as one with an error or without an image.
        if (!Settings.enable || await GetCaptchaInfo() is not { IsValid: true } info)
        {
            return null;
        }
        var result = await SubmitCaptcha(info, await ShowCaptcha(info));
        return result?.token ?? "";
    }

    public static Task<CaptchaInfo> GetCaptchaInfo() => Ask<CaptchaInfo>(FluxActionCheckCaptcha());

    public static Task<int> ShowCaptcha(CaptchaInfo info)
    {
        // Links the popup's callback to the awaiting login. The first angle ends the task;
        // TrySetResult ignores a later one, where SetResult would throw.
        var answer = new TaskCompletionSource<int>();
        UIManager.Open(UINames.Dialog.LoginCaptchaPopup, new LoginCaptchaPopup.ViewData
        {
            id = info.id,
            image = info.image,
            onCompleted = angle => answer.TrySetResult(angle),
        });
        return answer.Task;
    }

    public static Task<CaptchaResult> SubmitCaptcha(CaptchaInfo info, int angle) => Ask<CaptchaResult>(FluxActionSubmitCaptcha(info.id, angle));

    public static FluxAction FluxActionCheckCaptcha() => new((int)FluxActions.Type.LoginCaptchaCheck)
    {
        method = HttpMethod.Post,
        url = Settings.host + "/captcha-srv/check",
        data = new { app_key = Settings.appKey, context = "login" },
    };

    public static FluxAction FluxActionSubmitCaptcha(string captchaId, int result) => new((int)FluxActions.Type.LogincaptchaSubmit)
    {
        method = HttpMethod.Post,
        url = Settings.host + "/captcha-srv/submit",
        data = new { app_key = Settings.appKey, id = captchaId, result },
    };

    private static async Task<T> Ask<T>(FluxAction action)
        where T : class
    {
        var reply = await AwaitedRequest.Until(GameServerAPI.DispatchAsync(action));
        return reply.IsSucceed ? Json.TryRead<T>(reply.response) : null;
    }
}

/// <summary>Turn the picture until it stands upright.</summary>
public class LoginCaptchaPopup : BaseUIView
{
    public class ViewData
    {
        public string id;
        public string image;
        public Action<int> onCompleted;
    }

    public RawImage captchaImg;
    public Button buttonClose;

    private ViewData _viewData;

    public void OnLeftButtonClicked() => Turn(-HttpConstants.Current.loginCaptcha.rotateStep);

    public void OnRightButtonClicked() => Turn(HttpConstants.Current.loginCaptcha.rotateStep);

    public void OnSubmitClicked()
    {
        // Rounded to whole degrees first, then cut to less than a full turn: 449.6 becomes 450 and
        // then 90.
        _viewData?.onCompleted?.Invoke((int)MathF.Round(captchaImg.Transform.LocalEuler.Z) % 360);
        Hide();
    }

    /// <summary>
    /// Closing hands in the angle as it stands. Without an answer the task from ShowCaptcha would
    /// never end, and the login that awaits it would hang.
    /// </summary>
    public void OnCloseClicked() => OnSubmitClicked();

    protected override void OnBeforeShow(object initData)
    {
        _viewData = initData as ViewData;
        // The turn of the last puzzle would otherwise be added to the answer of this one.
        captchaImg.Transform.LocalEuler = default;
        buttonClose.SafeActive(false);
    }

    protected override void OnShown() => captchaImg.SafeTexture(_viewData == null ? null : Utils.LoadFromBase64String(_viewData.image));

    /// <summary>
    /// Lets go of the picture, so that an old one does not stay on the view until the next opening.
    /// </summary>
    protected override void OnHided() => captchaImg.SafeTexture(null);

    private void Turn(float degrees) => captchaImg.Transform.LocalEuler += new System.Numerics.Vector3(0, 0, degrees);
}
