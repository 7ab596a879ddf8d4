/*
 * Records of the shop as they travel in JSON, and a persistent note of what the player has viewed
 * there. A Shop brings its tabs along, while products arrive separately in ProductsData and have
 * to be put into the tabs' lists afterwards. The links between the three levels, shopID, tabID and
 * ShopTab.products, are left out of the JSON, so code has to set them after loading.
 */
using System;
using System.Collections.Generic;
using Core;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Mobu;

public class Shop : IUserData
{
    public string id;
    public string name;
    public string icon;
    public string banner;
    public string defaultState;

    /// <summary>The systems that show it: the OS_ texts of <see cref="ShopTab"/>.</summary>
    public List<string> osDisplays = [];
    public List<ShopTab> tabs = [];

    public string Id => id;
}

public class ShopTab
{
    /// <summary>
    /// These are plain texts and not an enum: a value that the client doesn't know still loads, so
    /// code that reads behaviorWhenEmpty has to expect others.
    /// </summary>
    public const string EMPTY_BEHAVIOR__HIDE = "hide";
    public const string EMPTY_BEHAVIOR__SHOW = "show";
    public const string EMPTY_BEHAVIOR__COMING_SOON = "coming_soon";
    public const string OS_PC = "pc";
    public const string OS_ANDROID = "android";
    public const string OS_iOS = "ios";

    public string id;
    public string name;
    public int displayOrder;
    /// <summary>
    /// Stays an empty list when the JSON leaves it out. The tab has its own list beside that of its
    /// Shop.
    /// </summary>
    public List<string> osDisplays = [];
    public string behaviorWhenEmpty;

    /// <summary>
    /// Neither read from JSON nor written to it: null until code sets it to the id of the shop that
    /// holds the tab.
    /// </summary>
    [JsonIgnore]
    public string shopID;

    /// <summary>Filled from the pages of products.</summary>
    [JsonIgnore]
    public List<Product> products = [];
}

public class Product : IUserData
{
    /// <summary>An end before it stands for none.</summary>
    public const int MIN_YEAR = 2020;
    /// <summary>
    /// As with the tab's constants, frameSize, priceType, tags and buyLimitType are loaded as free
    /// text, and nothing here checks them against these values.
    /// </summary>
    public const string FRAME_SIZE__BIG = "feature_big";
    public const string FRAME_SIZE__NORMAL = "feature_normal";
    public const string FRAME_SIZE__COMPACT = "feature_compact";
    public const string FRAME_SIZE__REGULAR = "regular";
    public const string PRICE_TYPE__FREE = "free";
    public const string PRICE_TYPE__GAME_CURRENCY = "game_currency";
    public const string TAG__BEST_VALUE = "best_value";
    public const string TAG__HOT = "hot";
    public const string TAG__NEW = "new";
    public const string TAG__EVENT = "event";
    public const string LIMIT_TYPE__ACCOUNT = "account";
    public const string LIMIT_TYPE__NO_LIMIT = "no_limit";
    public const string LIMIT_TYPE__DAILY = "daily";
    public const string LIMIT_TYPE__WEEKLY = "weekly";

    public string id;
    public string name;
    public string image;
    public string frameSize;
    public List<string> tags = [];
    /// <summary>
    /// A JToken accepts whatever JSON comes, be it a list, a text or an object, so look at its Type
    /// before reading it.
    /// </summary>
    public JToken hashtags;
    public string productType;
    public int displayOrder;
    public string priceType;
    public string buyLimitType;
    public int buyLimit;
    public int remaining;

    [JsonConverter(typeof(UTCDateTimeConverter))]
    public DateTime resetTime;

    /// <summary>What one purchase costs.</summary>
    public List<UserItem> prices = [];

    /// <summary>What one purchase gives.</summary>
    public List<UserItem> items = [];
    public string defaultState;

    [JsonConverter(typeof(UTCDateTimeConverter))]
    public DateTime startTime;

    /// <summary>
    /// When the JSON has no endTime, the field keeps the default DateTime of year 1, which lies
    /// before MIN_YEAR and so means that there is no end.
    /// </summary>
    [JsonConverter(typeof(UTCDateTimeConverter))]
    public DateTime endTime;

    [JsonIgnore]
    public string shopID;

    /// <summary>
    /// Together with shopID this leads back to the tab that lists the product; both are missing on
    /// a freshly loaded product.
    /// </summary>
    [JsonIgnore]
    public string tabID;

    public string Id => id;
}

public class ShopsData : UserResponseData<Shop>;

public class ProductsData : UserResponseData<Product>;

/// <summary>What the player has seen in the shop today.</summary>
public class UserShopData : PersistentData
{
    /// <summary>The day of the year in which the list was begun.</summary>
    public int viewDay;
    /// <summary>
    /// Changed in place like the other PersistentData lists, where MarkDirty follows each change.
    /// </summary>
    public HashSetList<string> viewItemIds = [];
    public string selectingTabId;
}
