/*
 * Turns the text of a QR code into a login. The camera layer and the picture layer both report to
 * OnGotAccessToken, which has the token checked, takes the tokens over, asks for the profile and
 * then tells the opener. Failures end in OnOverideAccesssTokenFailed, which shows a message and
 * brings the intro back.
 */
using System;
using Engine;
using UIManagement;

namespace Mobu.Gameplay.Splash;

/// <summary>Takes over a login from the web by its QR code: an access token, and perhaps a comma and a refresh token.</summary>
public class QRCodeLoginPanel : BaseUIView
{
    public class ViewData
    {
        /// <summary>
        /// Told true only if the profile request failed with "not found". A profile that came and
        /// any other failure both give false.
        /// </summary>
        public Action<bool> onLoggedIn;
    }

    private const string Tag = "qrcode";

    public SceneObject introLayer;
    public SceneObject scaningLayer;
    public SceneObject pickingLayer;
    public RawImage camImage;

    private ReadQRCode _readQRCodeLayer;
    private LoadQRCode _loadQRCodeLayer;
    private ViewData _viewData;

    public void OnLoginButtonClicked()
    {
        introLayer.SafeActive(false);
        // The component is added at the first press and reused later, so the other methods must
        // expect null until then.
        _readQRCodeLayer ??= scaningLayer.Add<ReadQRCode>();
        _readQRCodeLayer.Show(camImage, OnGotAccessToken);
    }

    public void OnPickQRCodeFromGalleryClicked()
    {
        _loadQRCodeLayer ??= pickingLayer.Add<LoadQRCode>();
        _loadQRCodeLayer.Show(OnGotAccessToken, OnOverideAccesssTokenFailed);
    }

    public void OnBackButtonClicked()
    {
        _readQRCodeLayer?.Hide();
        _loadQRCodeLayer?.Hide();
        introLayer.SafeActive(true);
    }

    public void OnGotoDashboardButtonClicked() => Platform.OpenAddress(ServiceSettings.Current["web.app"] + "/profile/dashboard");

    /// <param name="token">Opens an account, so it goes into no log.</param>
    public void OnGotAccessToken(string token)
    {
        if (string.IsNullOrEmpty(token))
        {
            OnOverideAccesssTokenFailed(I2L.qrcode_invalid_qr);
            return;
        }
        // "abc, def" gives "abc" as access token and "def" as refresh token. "abc" alone gives one
        // part, and the refresh token is null.
        var parts = token.Split(',', StringSplitOptions.TrimEntries);
        _readQRCodeLayer?.Hide();
        UIManager.ShowLoading(Tag);
        GameServerAPI.Dispatch(FluxActions.VerifyAccessToken(parts[0]), check =>
        {
            if (!check.IsSucceed)
            {
                UIManager.HideLoading(Tag);
                OnOverideAccesssTokenFailed(check.error.errorMessage2L);
                return;
            }
            // Sent only after the check succeeded, so a refused code doesn't replace the tokens.
            // It goes before the profile request, which is meant for the account of the new
            // tokens.
            GameServerAPI.Dispatch(FluxActions.OverrideTokens(parts[0], parts.Length > 1 ? parts[1] : null));
            GameServerAPI.Dispatch(FluxActions.GetMyProfile(), profile =>
            {
                Hide();
                // A lost answer says nothing about the player.
                _viewData.onLoggedIn(!profile.IsSucceed && profile.error.isNotFound());
                UIManager.HideLoading(Tag);
            });
        });
    }

    public void OnOverideAccesssTokenFailed(string errMsg)
    {
        UIManager.ShowMessagePopup(I2L.error, errMsg);
        introLayer.SafeActive(true);
        // The camera layer is hidden after a bad picture file too, and it may not exist if only
        // the gallery was used.
        _readQRCodeLayer?.Hide();
    }

    protected override void OnBeforeShow(object initData) => _viewData = (ViewData)initData;

    protected override void OnShown()
    {
        introLayer.SafeActive(true);
        _readQRCodeLayer.SafeActive(false);
    }
}
