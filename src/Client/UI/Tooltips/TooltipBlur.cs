using Engine;

namespace Mobu;

/// <summary>Chooses the ground of the tooltip: plain night, or the screen behind it, dark and out of focus.</summary>
public class TooltipBlur : Component
{
    private static readonly Material _blur = new(Effects.Blur);

    public Graphic normalFaderImg;
    public Graphic blurFaderImg;

    protected override void Created()
    {
        var common = HttpConstants.Current.common;
        normalFaderImg.SafeEnable(!common.enableTooltipBlur);
        blurFaderImg.SafeEnable(common.enableTooltipBlur);
        if (!blurFaderImg.IsMissing())
        {
            (blurFaderImg.Material, blurFaderImg.Color) = (_blur, common.tooltipBlurBaseColor);
        }
    }
}
