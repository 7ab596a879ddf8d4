/*
 * Gets the text of a QR code in two ways: ReadQRCode watches the camera, and LoadQRCode takes one
 * picture file that the player picks. Both decode with QRCodeLogin.Decode and hand the text to the
 * callback given to Show. For the camera, a coroutine opens the feed and looks for a code about
 * twice a second, while Update keeps the preview fresh.
 */
using System;
using System.Collections;
using System.IO;
using Engine;
using SkiaSharp;

namespace Mobu.Gameplay.Splash;

/// <summary>Looks for a QR code in what the camera sees.</summary>
public class ReadQRCode : Component
{
    private const int PicturesPerSecond = 10;

    private ICameraFeed _webCamTexture;
    private Action<string> _onGotAccessToken;
    private RawImage _refCamImage;

    public void Show(RawImage camImage, Action<string> cb)
    {
        (_refCamImage, _onGotAccessToken) = (camImage, cb);
        Owner.Active = true;
        Run(SlowStart());
    }

    public void Hide()
    {
        _webCamTexture?.Dispose();
        // Cleared because SlowStart opens a camera only while this is null, and Update leaves the
        // preview alone without one.
        _webCamTexture = null;
        _refCamImage.SafeActive(false);
        Owner.Active = false;
    }

    protected override void Update()
    {
        if (_webCamTexture?.Refresh() == true)
        {
            _refCamImage.Texture = _webCamTexture.Picture;
            // The preview appears only with the first refreshed picture, not while the camera is
            // still starting.
            _refCamImage.SafeActive(true);
        }
    }

    protected override void Destroyed() => _webCamTexture?.Dispose();

    private IEnumerator SlowStart()
    {
        // With no camera this asks again each second and doesn't give up.
        while (Platform.Cameras.Count == 0)
        {
            yield return new WaitSeconds(1);
        }
        _webCamTexture ??= Platform.Cameras.Open(Screen.Width, Screen.Height, PicturesPerSecond);
        yield return new WaitSeconds(1.25);
        while (true)
        {
            // Only null means that nothing was found. An empty text ends the search too, and the
            // receiver has to judge it.
            if (TryRead() is { } text)
            {
                _onGotAccessToken(text);
                yield break;
            }
            yield return new WaitSeconds(.5);
        }
    }

    private string TryRead()
    {
        try
        {
            if (_webCamTexture.Picture is not { } picture)
            {
                return null;
            }
            // Only the largest square in the middle is searched. A picture of 1280 by 720 gives a
            // length of 720, a left edge of 280 and a top edge of 0.
            var length = Math.Min(picture.Width, picture.Height);
            return QRCodeLogin.Decode(picture, SKRectI.Create((picture.Width - length) / 2, (picture.Height - length) / 2, length, length));
        }
        catch (Exception e)
        {
            // One bad picture is no reason to stop; its text is never told.
            Log.Warning("The camera's picture could not be read: " + e.GetType().Name);
            return null;
        }
    }
}

/// <summary>Reads a QR code from a picture of the player.</summary>
public class LoadQRCode : Component
{
    private Action<string> _onGotAccessToken;
    private Action<string> _onError;

    public void Show(Action<string> onGotAccessToken, Action<string> onError)
    {
        (_onGotAccessToken, _onError) = (onGotAccessToken, onError);
        Owner.Active = true;
        OnPickImage();
    }

    public void Hide() => Owner.Active = false;

    public async void OnPickImage()
    {
        var path = await Platform.PickFile(I2L.qrcode_title, "png", "jpg", "jpeg", "webp");
        if (path == null)
        {
            // No file was picked, which is no error: neither callback is told.
            return;
        }
        if (Texture.TryRead(path, TryReadFile(path)) is not { } picture)
        {
            OnError(I2L.qrcode_invalid_photo);
        }
        else if (QRCodeLogin.Decode(picture, new SKRectI(0, 0, picture.Width, picture.Height)) is { } text)
        {
            _onGotAccessToken(text);
            Hide();
        }
        else
        {
            OnError(I2L.qrcode_invalid_qr);
        }
    }

    public void OnError(string msg)
    {
        _onError(msg);
        Hide();
    }

    /// <summary>
    /// Failures of reading become null instead of an exception, because OnPickImage is async void
    /// and has no caller that could catch one.
    /// </summary>
    private static byte[] TryReadFile(string path)
    {
        try
        {
            return File.ReadAllBytes(path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Exception(e);
            return null;
        }
    }
}
