/*
 * Loads the shop data through ShopService and lasts until the callback of Load has come, or ends
 * at once when the shop is switched off.
 */
using System.Collections;
using Core;
using Engine;

namespace Mobu;

public class PreloadShopDataJob : CoroutineJob
{
    public override float Weight => 3;

    protected override IEnumerator ExecuteCoroutine()
    {
        if (!HttpConstants.Current.common.enableShop)
        {
            yield break;
        }
        var isLoaded = false;
        ShopService.instance.Load(() => isLoaded = true);
        yield return new WaitUntil(() => isLoaded);
    }
}
