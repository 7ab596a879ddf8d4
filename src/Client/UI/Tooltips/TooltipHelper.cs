/*
 * Turns a table row, or a card with its optional charm, into the two parts of a tooltip: cards to
 * draw and lines to print. The ids held by a row are looked up in the tables of
 * Locators.DataSystem and become CardInfo rows, or lines with a coloured bold name and a
 * description. The overloads for CommonCard and CardView only extract the card's row and its
 * charm; CardsOf and TooltipsOf then read the row first, the charm's item second, and drop
 * duplicates. There is no state here: GetTooltipFrom and AppendTooltipsFromITooltip add to the
 * caller's list, the others return new values.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>Collects the cards and lines that the tooltip of a row or a card consists of.</summary>
public static class TooltipHelper
{
    public const string color = "ffdd00";

    /// <summary>Of what a charm adds to a card.</summary>
    public const string colorEnhance = "00d0ff";

    /// <summary>
    /// The colour is passed as bare hex digits, because the hash sign is added here.
    /// </summary>
    public static string format(string key, string value, string colour) => $"<color=#{colour}><b>{key}</b></color>: {value}";

    public static List<CardInfo> CardsFromITooltip(TooltipRefInfo row)
    {
        // RowsOf returns a fresh list, so appending the tool cards leaves the table and the row as
        // they are.
        var cards = RowsOf<CardInfos, CardInfo>(row.refOtherCards);
        cards.AddRange(RowsOf<ToolCardInfos, ToolCardInfo>(row.refToolCards));
        return cards;
    }

    public static List<CardInfo> CardsFromCard(CommonCard card) => CardsOf(card.OrNull()?.cardInfo, card.OrNull()?.CharmInfo);

    public static List<CardInfo> CardsFromCard(CardView card) => CardsOf(card.OrNull()?.CardInfo, card.OrNull()?.CharmInfo);

    /// <summary>The terms and statuses that a row refers to.</summary>
    public static void GetTooltipFrom(TooltipRefInfo row, List<string> list)
    {
        foreach (var term in RowsOf<TooltipInfos, TooltipInfo>(row.refTooltips))
        {
            list.Add(NameLine(term));
        }
        foreach (var status in RowsOf<StatusInfos, StatusInfo>(row.refStatuses))
        {
            list.Add(status.GPHSpriteIcon() + NameLine(status));
        }
    }

    /// <summary>The same with the times that hold for items.</summary>
    public static void AppendTooltipsFromITooltip(TooltipRefInfo row, List<string> list)
    {
        // A row whose refTooltips is null gets nothing at all, not even the item lines further
        // down. GetTooltipFrom has no such guard.
        if (list == null || row?.refTooltips == null)
        {
            return;
        }
        GetTooltipFrom(row, list);
        if (row is not ItemInfo item)
        {
            return;
        }
        // The three checks are independent, so one item can get up to three lines, in this order.
        if (!item.IsUsable())
        {
            list.Add(item.UsableString());
        }
        if (item.CanExpire())
        {
            list.Add(item.ExpiredString());
        }
        if (item.seasonal)
        {
            list.Add(I2L.resets_when_next_season_starts);
        }
    }

    public static List<string> TooltipsFromCard(CommonCard card) => TooltipsOf(card.OrNull()?.cardInfo, card.OrNull()?.CharmInfo);

    public static List<string> TooltipsFromCard(CardView card) => TooltipsOf(card.OrNull()?.CardInfo, card.OrNull()?.CharmInfo);

    internal static string NameLine(TooltipRefInfo row) => format(row.LName(), row.LDesc(), color);

    private static List<CardInfo> CardsOf(CardInfo card, IItemRef charm)
    {
        if (card == null)
        {
            return [];
        }
        var cards = CardsFromITooltip(card);
        // The pattern covers both a card without a charm and a charm whose item is null.
        if (charm?.Item() is { } item)
        {
            cards.AddRange(CardsFromITooltip(item));
        }
        // Distinct keeps the first of equal rows, so a card that row and charm both refer to stays
        // at the row's place.
        return cards.Distinct().ToList();
    }

    private static List<string> TooltipsOf(CardInfo card, IItemRef charm)
    {
        var lines = new List<string>();
        if (card == null)
        {
            return lines;
        }
        GetTooltipFrom(card, lines);
        // The first is what the card is; the others stand on it as keywords.
        lines.AddRange(RowsOf<TooltipInfos, TooltipInfo>(card.attributes.Skip(1)).Select(NameLine));
        if (charm?.Item() is { } item)
        {
            // Heads the charm's part in a colour of its own, before the terms and statuses of its
            // item.
            lines.Add(format(I2L.Tooltip.tooltip_name_EnhancedEffect, item.LDesc(), colorEnhance));
            AppendTooltipsFromITooltip(item, lines);
        }
        // Compares finished text: a term that is both referred to and an attribute makes the same
        // line twice, and is shown once.
        return lines.Distinct().ToList();
    }

    /// <summary>In the order of the ids; those without a row are left out.</summary>
    private static List<TRow> RowsOf<TTable, TRow>(IEnumerable<string> ids)
        where TTable : DataDict<TRow>, new()
        where TRow : class, IIdentifiable
    {
        var table = Locators.DataSystem.Get<TTable>();
        return ids.Select(id => table.Get(id)).Where(row => row != null).ToList();
    }
}
