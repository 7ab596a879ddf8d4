using Engine;
using UIManagement;

namespace Mobu;

/// <summary>Lets the screen behind the popups go out of focus, and not only dark.</summary>
public class PopupFaderBlur : Component
{
    private static readonly Material s_blur = new(Effects.Blur);

    protected override void Enabled()
    {
        var common = HttpConstants.Current.common;
        var fader = Owner.GetBelow<UIFader>(inactive: true);
        if (common.enablePopupBlur && fader != null)
        {
            fader.enableBlur = true;
            (fader.imgFader.Material, fader.imgFader.Color) = (s_blur, common.popupBlurBaseColor);
        }
    }
}
