using System.Collections;
using System.Collections.Generic;
using Core;
using Engine;
using Mobu.Shopping;

namespace Mobu;

/// <summary>The banner of a shop, with a mark while there is something new in it.</summary>
public class ShopBannerCellView : HomeBannerCellView
{
    private const double Interval = .2;

    /// <summary>Repeat the title, as its shadow or glow.</summary>
    public List<Label> textEffects = [];

    public override void SetupMainTexts(LocalizationUpdateSignal signal)
    {
        base.SetupMainTexts(signal);
        textEffects.ForEach(effect => effect.SafeText(card.title.Text));
    }

    protected override void Enabled()
    {
        base.Enabled();
        Run(RefreshNotification());
    }

    private IEnumerator RefreshNotification()
    {
        while (true)
        {
            var shop = banner == null ? null : ShopService.instance.shopsData?.Find(banner.id);
            card.dot.SafeActive(ShopUtility.HasNotification(shop));
            yield return new WaitSeconds(Interval);
        }
    }
}
