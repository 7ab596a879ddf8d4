/*
 * Builds the actions around items: listing, crafting, claiming rewards, opening packs, shopping
 * and the cheats for testing. Requests that alter what the player has are marked with the
 * belongings they touch, which is often more than the items, such as crafting records or
 * statistics. Small helpers at the end build shared addresses and turn the callers' collections
 * into the records that are sent. When a reply carries changed items, UserDataReducer merges them
 * and tells the gains, so the methods here needn't do it.
 */
using System.Collections.Generic;
using System.Linq;

namespace Mobu;

/// <summary>Items: what the player has, crafts, opens, buys and is given.</summary>
public static partial class FluxActions
{
    /// <summary>
    /// The quantity for the two bulk unlocks, whose callers don't name one.
    /// </summary>
    private const int CheatQuantity = 20;
    /// <summary>
    /// Crafting uses up and yields items and also moves the crafting records, such as the pities.
    /// Disenchanting marks the items alone.
    /// </summary>
    private const Belongings Crafts = Belongings.Items | Belongings.Crafting;

    /// <summary>
    /// Fetches one page; with the default limit the second page starts at offset 500.
    /// </summary>
    public static FluxAction GetUserItems(int offset = 0, int limit = 500, bool showRewards = true)
    {
        var action = Request(Type.GetUserItems, HttpMethod.Get, $"{Game}/users/me/items?offset={offset}&limit={limit}").Tells(Belongings.Items);
        // Read by UserDataReducer.ProcessChangeUserItems. When it is false, ItemsGained still goes
        // out for gained items, but its Rewards are null.
        action.showRewards = showRewards;
        return action;
    }

    /// <summary>
    /// The limit is fixed and no offset is sent, so pass at most 100 ids at a time.
    /// </summary>
    public static FluxAction GetUserItems(IEnumerable<string> listUserItemId) =>
        Request(Type.GetUserItems, HttpMethod.Get, Game + "/users/me/items?limit=100" + EncodeUrlArray("itemIDs", listUserItemId)).Tells(Belongings.Items);

    public static FluxAction CraftItem(string itemId, int quantity) =>
        Request(Type.CraftItem, HttpMethod.Post, Game + "/users/me/items/craft", new { itemID = itemId, quantity }).Changes(Crafts);

    /// <summary>
    /// Posts to the same address as CraftItem. The body tells them apart, with recipeID and
    /// utilitySlots here and itemID there.
    /// </summary>
    public static FluxAction CraftRuneCharm(string recipeId, int quantity, List<string> utilitySlots) =>
        Request(Type.CraftRuneCharm, HttpMethod.Post, Game + "/users/me/items/craft", new { recipeID = recipeId, quantity, utilitySlots }).Changes(Crafts);

    /// <summary>
    /// Charms and runes go as two separate lists. Pass an empty dictionary for a kind that isn't
    /// used, as null throws in Quantities.
    /// </summary>
    public static FluxAction Disenchant(Dictionary<string, int> listCharms, Dictionary<string, int> listRunes) =>
        Request(Type.Disenchant, HttpMethod.Post, Game + "/users/me/items/disenchant", new { charms = Quantities(listCharms), runes = Quantities(listRunes) })
            .Changes(Belongings.Items);

    public static FluxAction GetCraftingStats() => Request(Type.GetCraftingStats, HttpMethod.Get, Game + "/users/me/crafting/stats").Tells(Belongings.Crafting);

    public static FluxAction GetUserDailyReward(string eventId) =>
        OfEvent(eventId, Request(Type.GetUserDailyReward, HttpMethod.Get, $"{Game}/users/me/events/{Escape(eventId)}")).Tells(Belongings.DailyRewards);

    /// <summary>
    /// Asks for a single event, the first that the server lists.
    /// </summary>
    public static FluxAction GetListDailyReward() => Request(Type.GetListDailyReward, HttpMethod.Get, Game + "/events?limit=1&offset=0");

    /// <summary>
    /// The event is named in the address and the day in the body. Both the state of the event and
    /// the items change by it.
    /// </summary>
    public static FluxAction ClaimDailyReward(string idDay, string eventId) =>
        OfEvent(eventId, Request(Type.ClaimDailyReward, HttpMethod.Post, $"{Game}/users/me/events/{Escape(eventId)}/rewards", new { id = idDay }))
            .Changes(Belongings.DailyRewards | Belongings.Items);

    /// <param name="timeDate">The missed day, in Unix seconds.</param>
    public static FluxAction ReclaimDailyReward(long timeDate, string eventId) =>
        OfEvent(eventId, Request(Type.ReclaimDailyReward, HttpMethod.Post, Game + "/rpc/events/reclaim", new { eventID = eventId, date = timeDate }))
            .Changes(Belongings.DailyRewards | Belongings.Items);

    public static FluxAction GetUserLevelRewards(int offset = 0, int limit = 100) =>
        Request(Type.GetUserLevelRewards, HttpMethod.Get, $"{Game}/users/me/levels/reward?offset={offset}&limit={limit}").Tells(Belongings.LevelRewards);

    /// <param name="level">0 claims all.</param>
    public static FluxAction ClaimUserLevelRewards(int level = 0) =>
        Request(Type.ClaimUserLevelRewards, HttpMethod.Post, Game + "/users/me/levels/reward", level > 0 ? new { level } : null)
            .Changes(Belongings.LevelRewards | Belongings.Items);

    /// <param name="mobuID">The creature that drinks it; none for a potion of the player.</param>
    public static FluxAction ConsumePotion(string itemID, int quantity, long? mobuID, string mobuType) =>
        Request(Type.ConsumePotion, HttpMethod.Post, Game + "/rpc/users/me/items/consume-potion", new { itemID, potionID = itemID, quantity, mobuID, mobuType })
            .Changes(mobuID == null ? Belongings.Items | Belongings.Blessings : Growth);

    /// <summary>
    /// Statistics are marked too, because the time of the last claim is kept there: UserDataReducer
    /// copies lastClaimed from this reply into PlayerStats.
    /// </summary>
    public static FluxAction ClaimAfkReward() => Request(Type.ClaimAfkReward, HttpMethod.Post, Game + "/users/me/items/claim-afk-reward")
        .Changes(Belongings.Items | Belongings.Statistics);

    public static FluxAction ClaimMilestoneReward(int chapterID, int milestone) =>
        Request(Type.ClaimMilestoneReward, HttpMethod.Post, Game + "/users/me/items/claim-milestone-reward", new { chapterID, milestone })
            .Changes(Belongings.Items);

    /// <summary>
    /// The pack is named in the address, and the body holds what the player picked from it. A
    /// random pack sends a quantity instead, as there is nothing to pick.
    /// </summary>
    public static FluxAction ClaimSelectionPack(string itemId, IEnumerable<(string id, int quantity)> selectedItems) =>
        Request(Type.ClaimSelectionPack, HttpMethod.Post, $"{Game}/rpc/users/me/items/{Escape(itemId)}/claim-selection-pack", new { items = Chosen(selectedItems) })
            .Changes(Belongings.Items);

    public static FluxAction ClaimRandomPack(string itemId, int quantity) =>
        Request(Type.ClaimRandomPack, HttpMethod.Post, $"{Game}/rpc/users/me/items/{Escape(itemId)}/claim-random-pack", new { quantity }).Changes(Belongings.Items);

    public static FluxAction ConvertItem(string fromItemId, int fromQuantity, string toItemId, string toPackId, IEnumerable<(string id, int quantity)> selectedItems) =>
        Request(Type.ConvertItem, HttpMethod.Post, Game + "/rpc/users/me/convert-items", new
        {
            fromItemID = fromItemId,
            toPackID = toPackId,
            fromQuantity,
            selectedItems = Chosen(selectedItems),
        }).Changes(Belongings.Items);

    public static FluxAction GetShops(int offset = 0, int limit = 100) =>
        OpenRequest(Type.GetShops, HttpMethod.Get, $"{Game}/shops?offset={offset}&limit={limit}");

    public static FluxAction GetMyProducts(string shop, string tab, int offset = 0, int limit = 100) =>
        Request(Type.GetMyProducts, HttpMethod.Get, $"{ProductAddress(shop, tab)}?limit={limit}&offset={offset}");

    /// <summary>
    /// Posts to the address that lists the products, with the product named in the body. No price
    /// is sent along.
    /// </summary>
    public static FluxAction BuyProduct(string shop, string tab, string product, int quantity) =>
        Request(Type.BuyProduct, HttpMethod.Post, ProductAddress(shop, tab), new { productID = product, quantity }).Changes(Belongings.Items);

    /// <summary>
    /// A quantity without seasonID or itemIDs asks for all items.
    /// </summary>
    public static FluxAction UnlockAllItemsForTest() => UnlockItems(new { quantity = CheatQuantity });

    public static FluxAction UnlockAllItemsOfSeason(int seasonID) => UnlockItems(new { quantity = CheatQuantity, seasonID });

    public static FluxAction UnlockListItemsForTest(List<string> itemIDs, int quantity) => UnlockItems(new { quantity, itemIDs });

    public static FluxAction UnlockOneItemForTest(string itemID, int quantity) => UnlockListItemsForTest([itemID], quantity);

    /// <summary>
    /// Marks the statistics rather than the items, unlike the other cheats.
    /// </summary>
    public static FluxAction UnlockAllNodesForTest() => Request(Type.UnlockAllNodesForTest, HttpMethod.Post, CheatAddress("unlock-pve")).Changes(Belongings.Statistics);

    /// <summary>
    /// The body sets the scope: a quantity alone, a quantity with a season, or a quantity with a
    /// list of items. All three carry the same action type, so a reducer can't tell them apart by
    /// it.
    /// </summary>
    private static FluxAction UnlockItems(object data) => Request(Type.UnlockAllItemsForTest, HttpMethod.Post, CheatAddress("unlock-item"), data).Changes(Belongings.Items);

    /// <summary>
    /// Needs the profile to be loaded, since the player's id is part of the address; without a
    /// profile this throws.
    /// </summary>
    private static string CheatAddress(string cheat) => $"{Game}/rpc/users/{Escape(GameServerAPI.ProfileState.userID)}/cheats/{cheat}";

    /// <summary>
    /// Shop and tab are escaped since a "/" in either would otherwise split into further parts of
    /// the path.
    /// </summary>
    private static string ProductAddress(string shop, string tab) => $"{Game}/users/me/shops/{Escape(shop)}/tabs/{Escape(tab)}/products";

    /// <summary>The reply is filed under the event.</summary>
    private static FluxAction OfEvent(string eventId, FluxAction action)
    {
        // BelongingsLoader asks for several events at once, so their answers may come in any
        // order. The id kept here tells which event an answer belongs to.
        action.requestData = eventId;
        return action;
    }

    /// <summary>
    /// Turns an entry such as "a" with 2 into a record with itemId "a" and quantity 2. The list is
    /// made at once, so later changes to the dictionary don't reach the request.
    /// </summary>
    private static List<ItemQuantity> Quantities(Dictionary<string, int> items) =>
        items.Select(item => new ItemQuantity { itemId = item.Key, quantity = item.Value }).ToList();

    /// <summary>
    /// The names in a tuple exist for the compiler alone and would be written as Item1 and Item2.
    /// Copying into an anonymous object gives the fields the names id and quantity in the JSON.
    /// </summary>
    private static object Chosen(IEnumerable<(string id, int quantity)> items) => items.Select(item => new { item.id, item.quantity }).ToList();
}
