/*
 * Lists what the player holds, opens packs and exchanges items for packs. The routes that spend
 * keep one order: they check the quantity and find the pack or exchange row, then take the payment
 * through call.Items, and hand out the contents last. Random packs are given by pack ID, while for
 * selection packs Pick first turns the client's choices into items. A bad quantity or choice
 * therefore throws before anything is paid.
 */
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Server;

/// <summary>The player's items, and what can be opened and exchanged.</summary>
internal static class Items
{
    /// <summary>The most of anything that one request may ask for.</summary>
    private const int mostAtOnce = 1000;

    private sealed record Amount(int Quantity);
    private sealed record Choice(string? ID, int Quantity);
    private sealed record Selection(List<Choice>? Items);
    private sealed record Exchange(string? FromItemID, string? ToPackID, int FromQuantity, List<Choice>? SelectedItems);

    public static void Map(Routes game)
    {
        game.Get("/users/me/items", call =>
        {
            var held = call.Me.Items.Select(item => new Item(item.Key, item.Value));
            string[] asked = call.QueryList("itemIDs");
            // Without itemIDs the whole stock is listed.
            return call.Page(asked.Length == 0 ? held : held.Where(item => asked.Contains(item.ItemID)), defaultLimit: 500);
        });
        game.Post("/rpc/users/me/items/{id}/claim-random-pack", call =>
        {
            int quantity = Checked(call.Body<Amount>().Quantity);
            var pack = PackIn(call, call.Route("id"), PackType.Random);
            call.Items.Pay(call.Route("id"), quantity);
            call.Items.Give(pack.ID, quantity);
            return Opened(call, quantity);
        });
        game.Post("/rpc/users/me/items/{id}/claim-selection-pack", call =>
        {
            // A missing list becomes an empty one, whose sum of 0 is refused in Pick.
            var choices = call.Body<Selection>().Items ?? [];
            var picked = Pick(call, PackIn(call, call.Route("id"), PackType.Selection), choices);
            call.Items.Pay(call.Route("id"), Sum(choices));
            call.Items.Add(picked);
            return Opened(call, Sum(choices));
        });
        game.Post("/rpc/users/me/convert-items", Convert);
    }

    public static int Checked(int quantity, int most = mostAtOnce) =>
        quantity > 0 && quantity <= most ? quantity : throw ApiError.Unfit("ERR_QUANTITY_OUT_OF_RANGE", $"The quantity must lie between 1 and {most}.");

    private static object Opened(Call call, int quantity)
    {
        Missions.Count(call, Deed.OpenPack, quantity);
        return new { userItems = call.Items.Totals };
    }

    /// <summary>
    /// An unknown item, an item without a pack and a pack of another type all end in the same
    /// reply.
    /// </summary>
    private static PackRow PackIn(Call call, string item, PackType type) =>
        call.Tables.Items.GetValueOrDefault(item)?.PackID is { } id && call.Tables.Packs.TryGetValue(id, out var pack) && pack.PackType == type
            ? pack : throw ApiError.Missing("pack");

    /// <returns>What the player picked, each pick as often as its entry holds.</returns>
    private static List<Item> Pick(Call call, PackRow pack, List<Choice> choices)
    {
        Checked(Sum(choices));
        // Each entry must be positive by itself, since 5 and -4 would pass the check on the sum as
        // 1. Three picks of an entry with a MinQuantity of 10 become 30 items.
        return
        [
            .. choices.Select(choice =>
                choice.Quantity > 0 && pack.Entries.Find(entry => entry.ItemID == choice.ID && entry.IsOffered(call.Seconds)) is { } entry
                    ? new Item(entry.ItemID, choice.Quantity * entry.MinQuantity)
                    : throw ApiError.Unfit("ERR_NOT_IN_PACK", "The pack doesn't hold what you chose.")),
        ];
    }

    private static object Convert(Call call)
    {
        var exchange = call.Body<Exchange>();
        var row = call.Tables.Conversions.FirstOrDefault(row => row.FromID == exchange.FromItemID && row.ToPackID == exchange.ToPackID);
        if (row == null || !call.Tables.Packs.TryGetValue(row.ToPackID, out var pack))
        {
            throw ApiError.Unfit("ERR_NO_SUCH_EXCHANGE", "This item can't be exchanged so.");
        }
        // Whole division: 25 offered at 10 each gives 2, and the next test refuses it because 2 *
        // 10 isn't 25. An offer below one unit gives 0 and fails in Checked.
        int times = Checked(exchange.FromQuantity / row.FromQuantity);
        var choices = exchange.SelectedItems ?? [];
        if (times * row.FromQuantity != exchange.FromQuantity || (pack.PackType == PackType.Selection && Sum(choices) != times))
        {
            throw ApiError.Unfit("ERR_EXCHANGE_DOES_NOT_ADD_UP", $"It takes {row.FromQuantity} for each item.");
        }

        // Choices are turned into items before the payment, so one that isn't in the pack costs
        // nothing.
        var picked = pack.PackType == PackType.Selection ? Pick(call, pack, choices) : null;
        call.Items.Pay(row.FromID, exchange.FromQuantity);
        if (picked != null)
        {
            call.Items.Add(picked);
        }
        else
        {
            call.Items.Give(pack.ID, times);
        }
        return new { userItems = call.Items.Totals };
    }

    /// <summary>
    /// A total too large for an int throws instead of wrapping round to a number that might pass
    /// Checked.
    /// </summary>
    private static int Sum(IEnumerable<Choice> choices) => checked(choices.Sum(choice => choice.Quantity));
}
