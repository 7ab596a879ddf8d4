/*
 * Gives developers items, adventure levels and creatures on request. Each handler calls Check
 * before it reads or changes anything. The changes go to the caller's own account, through the
 * same inventory and creature helpers that the rest of the server can use.
 */
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Server;

/// <summary>Requests of the developer tools, for a server that was started to allow them.</summary>
internal static class Cheats
{
    private sealed record Wish(int Quantity, int? SeasonID, List<string>? ItemIDs);
    private sealed record Litter(List<string>? Genes, long? InsteadOf);

    public static void Map(Routes game)
    {
        game.Post("/rpc/users/{id}/cheats/unlock-item", call =>
        {
            Check(call);
            var wish = call.Body<Wish>();
            Items.Checked(wish.Quantity, most: 1_000_000);
            // Listed ids outweigh the season, and with neither given every item is meant. An item
            // that is neither rune nor charm has no season, so asking for one leaves it out.
            var ids = wish.ItemIDs ?? [.. call.Tables.Items.Keys.Where(id => wish.SeasonID == null || SeasonOf(call, id) == wish.SeasonID)];
            // Ids that the tables don't know are dropped without an error.
            call.Items.Add(ids.Where(call.Tables.Items.ContainsKey).Select(id => new Item(id, wish.Quantity)));
            return new { userItems = call.Items.Totals };
        });
        game.Post("/rpc/users/{id}/cheats/unlock-pve", call =>
        {
            Check(call);
            // Jumps to the highest level among the nodes, or to 1 if there are none.
            call.Me.AscensionLevel = call.Tables.Nodes.Select(node => node.Level).DefaultIfEmpty(1).Max();
            return null;
        });
        game.Post("/rpc/users/{id}/cheats/mobus", call =>
        {
            Check(call);
            var litter = call.Body<Litter>();
            // Genes are parsed and written out again, so that Join gets them in one uniform
            // spelling.
            var born = (litter.Genes ?? []).ConvertAll(genes =>
                GeneText.TryParse(genes, out var parsed) ? ChainCreatures.Join(call.World, call.Me, GeneText.Format(parsed), call.Tables) : throw ApiError.Invalid("This is no gene."));
            // The old creature leaves only after the new ones have joined, so a gene that can't be
            // read throws before it is lost. If the player has no such creature, nothing leaves.
            if (litter.InsteadOf is { } id && Creatures.Find(call.Me, MobuType.kavri, id) is { } old)
            {
                ChainCreatures.Leave(call.Me, old);
            }
            return new { mobus = born };
        });
    }

    private static void Check(Call call)
    {
        // Both must hold: the server allows cheats, and the id in the address is the caller's own.
        if (!call.Server.Options.AllowCheats || call.Route("id") != call.Me.ID)
        {
            throw new ApiError(403040, "ERR_FORBIDDEN", "This server allows no cheats.");
        }
    }

    private static int? SeasonOf(Call call, string id) =>
        call.Tables.Runes.GetValueOrDefault(id)?.SeasonID ?? call.Tables.Charms.GetValueOrDefault(id)?.SeasonID;
}
