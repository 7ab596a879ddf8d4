using Core;
using Engine;

namespace Mobu;

/// <summary>A picture on the home screen that leads somewhere.</summary>
public partial class HomeBannerCellView : Component
{
    public Label textTitle1;
    public Label textTitle2;
    public Env.HomeBanner banner;

    public virtual void SetupMainTexts(LocalizationUpdateSignal signal)
    {
        Show(textTitle1, banner.title1);
        Show(textTitle2, banner.title2);
    }

    private static void Show(Label label, string term)
    {
        label.SafeText(I2L.SafeGet(term ?? "", term));
        label.SafeActive(term.IsOk());
    }
}
