/*
 * Reads shops and products, buys, and sets the avatar with its border. The shorter GetShopProducts
 * reads a whole tab by letting PagingAPIRequest call the paged one. Nothing here writes to the
 * stores; callers get the reply and must apply it.
 */
using System;
using System.Collections.Generic;
using System.Threading.Tasks;

namespace Mobu;

public partial class GameAPIService
{
    public class BuyProductResponse
    {
        public Product product;
    }

    public Task<APIResult<ShopsData>> GetShopData() =>
        Send<ShopsData>(Get("GetShopData", "/shops").SetParam("offset", 0).SetParam("limit", 100), showError: false);

    /// <summary>All products of a tab. A page that fails is missing.</summary>
    /// <returns>Null when not even one came.</returns>
    public async Task<List<Product>> GetShopProducts(string shopId, string tabId)
    {
        // Pages hold 100 products by default, so a tab of 250 is read at offsets 0, 100 and 200.
        var pages = new PagingAPIRequest<Product>((offset, limit) => GetShopProducts(shopId, tabId, offset, limit));
        await pages.SendAsync();
        // A page that came has an entry even without products. So an empty tab gives an empty
        // list, and null means that no page came.
        return pages.Results.Count == 0 ? null : pages.GetItems();
    }

    /// <returns>Null when the call failed.</returns>
    public async Task<PagingAPI<Product>> GetShopProducts(string shopId, string tabId, int offset, int limit)
    {
        var request = Get("GetShopProducts", ProductsOf(shopId, tabId)).SetParam("offset", offset).SetParam("limit", limit).AuthBearer();
        return (await Send<PagingAPI<Product>>(request, showError: false)).parsedData;
    }

    public Task<APIResult<BuyProductResponse>> BuyShopProduct(string shopId, string tabId, string productId, int quantity) =>
        Send<BuyProductResponse>(Post("BuyShopProduct", ProductsOf(shopId, tabId)).AuthBearer().Changes(Belongings.Items).SetBody(new { productID = productId, quantity }));

    /// <summary>
    /// Both ids travel in one field: "a1" and "b2" become "a1:b2". Neither can be sent alone.
    /// </summary>
    public Task<APIResult<ProfileData>> UpdateAvatarBorder(AvatarInfo avatar, BorderInfo border) =>
        Send<ProfileData>(Patch("UpdateAvatarBorder", "/users/me/profiles").AuthBearer().Changes(Belongings.Profile).SetBody(new { avatar = $"{avatar.itemId}:{border.itemId}" }));

    /// <summary>
    /// Escaped so that a slash in an id can't add a segment to the path.
    /// </summary>
    private static string ProductsOf(string shopId, string tabId) =>
        $"/users/me/shops/{Uri.EscapeDataString(shopId)}/tabs/{Uri.EscapeDataString(tabId)}/products";
}
