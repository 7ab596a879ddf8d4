using System;
using Engine;
using Mobu.Gameplay.Splash;
using SkiaSharp;
using UIManagement;
using ZXing;

namespace Mobu;

/// <summary>Login with a code that the player's browser shows.</summary>
public static class QRCodeLogin
{
    public static bool IsOffered => Screen.IsPhone && HttpConstants.Current.common.enableQRCode;

    public static void Show(Action<bool> onLoggedIn) =>
        UIManager.Open(UINames.Dialog.QRCodeLoginPanel, new QRCodeLoginPanel.ViewData { onLoggedIn = onLoggedIn });

    /// <summary>The text of the code in a part of a picture, or null.</summary>
    public static string Decode(Texture picture, SKRectI part)
    {
        using var pixels = new SKBitmap(new SKImageInfo(part.Width, part.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        if (!picture.PixelsAt(System.Numerics.Vector2.One).ReadPixels(pixels.Info, pixels.GetPixels(), pixels.RowBytes, part.Left, part.Top))
        {
            return null;
        }
        // The search through a photo misses one in a hundred of the codes that a program drew.
        return Read(isDrawn: false) ?? Read(isDrawn: true);

        string Read(bool isDrawn) =>
            new BarcodeReaderGeneric { Options = { PossibleFormats = [BarcodeFormat.QR_CODE], TryHarder = true, PureBarcode = isDrawn } }
                .Decode(pixels.Bytes, part.Width, part.Height, RGBLuminanceSource.BitmapFormat.RGBA32)?.Text;
    }
}
