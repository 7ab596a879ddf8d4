/*
 * Maps a TooltipSource, by its type, to the cards and lines of its tooltip. The two request
 * methods are switches whose arms find the subject, by the id in staticText or through a component
 * got from the source, and pass its row to TooltipHelper or to the small helpers below.
 * TooltipView reads Default and calls these two methods directly, so a derived provider changes
 * the tooltip by overriding them. An empty list of lines has a meaning there: the view then shows
 * the source's staticText instead.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using Engine;

namespace Mobu;

/// <summary>Knows what belongs into a tooltip. Scenes derive their own from it, for things that only they have.</summary>
public class TooltipProvider : Component
{
    /// <summary>The one that was made last, so that of the present scene.</summary>
    public static TooltipProvider Default { get; private set; }

    /// <summary>
    /// Goes through the virtual method, so an override holds for callers of this one too.
    /// </summary>
    public List<CardInfo> GetTooltipCard(TooltipSource source) => RequestCardFunction(source);

    public List<string> GetTooltipText(TooltipSource source) => RequestTooltipFunction(source);

    /// <summary>
    /// Types without an arm, such as Status, have lines but no cards. A subject that isn't found
    /// also ends as an empty list, because the helpers accept null.
    /// </summary>
    public virtual List<CardInfo> RequestCardFunction(TooltipSource source) => source.type switch
    {
        TooltipType.Card => TooltipHelper.CardsFromCard(source.GetAbove<CommonCard>()),
        TooltipType.CardView => TooltipHelper.CardsFromCard(source.Get<CardView>()),
        TooltipType.Item => CardsOf(ItemOf(source.staticText)),
        TooltipType.Rune or TooltipType.RuneInCollection => CardsOf(source.GetAbove<IItemView>()?.Item),
        TooltipType.Charm or TooltipType.CharmInCollection => CardsOf(CharmOf(source.GetAbove<IItemView>())),
        _ => [],
    };

    /// <summary>
    /// None takes staticText as a translation key, while Status, Intent and Item take it as an id;
    /// Item falls back on the item of the source's view. MissionPoint without an additionType drops
    /// to the last arm. The empty first line of the collection types only keeps the list from being
    /// empty, and TooltipView filters it out before drawing.
    /// </summary>
    public virtual List<string> RequestTooltipFunction(TooltipSource source) => source.type switch
    {
        TooltipType.None => Lines(I2L.SafeGet(source.staticText ?? "")),
        TooltipType.Card => TooltipHelper.TooltipsFromCard(source.GetAbove<CommonCard>()),
        TooltipType.CardView => TooltipHelper.TooltipsFromCard(source.GetAbove<CardView>()),
        TooltipType.Status => Describe(StatusOf(source.staticText), StatusOf(source.staticText)?.GPHSpriteIcon()),
        TooltipType.Intent => Describe(StatusOf(source.staticText)),
        TooltipType.Item => Describe(ItemOf(source.staticText) ?? source.Get<IItemView>()?.Item),
        TooltipType.Chimera => source.Get<IChimeraView>()?.Chimera is { } chimera ? GetChimeraTooltips(chimera) : [],
        TooltipType.Rune or TooltipType.ItemRecipe or TooltipType.MissionItem => Describe(source.Get<IItemView>()?.Item),
        TooltipType.Charm => Describe(CharmOf(source.Get<IItemView>())),
        // The card says the rest. Without any line, its id would be shown.
        TooltipType.RuneInCollection or TooltipType.CharmInCollection => ["", .. Details(source.GetAbove<IItemView>()?.Item)],
        TooltipType.RuneCharmRecipe => source.Get<IRecipeView>()?.Recipe is { } recipe
            ? [TooltipHelper.format(recipe.LName(), recipe.LDesc(), TooltipHelper.color)]
            : [],
        TooltipType.Cosmetic => source.Get<IItemView>()?.Item is { } cosmetic ? [TooltipHelper.NameLine(cosmetic)] : [],
        TooltipType.LockScholar => [.. I2L.lock_scholar_craft.Split('\n')],
        TooltipType.CraftingPity => Lines(PityText(source.staticText)),
        TooltipType.LiveContestPoint => Lines(TooltipHelper.format(I2L.tooltip_event_point_name,
            I2L.tooltip_event_point_desc, TooltipHelper.color)),
        TooltipType.MissionPoint when source.additionType.IsOk() => Lines(TooltipHelper.format(
            I2L.SafeGet($"Tooltip/tooltip.name.mission_{source.additionType}_point"),
            I2L.SafeGet($"Tooltip/tooltip.description.mission_{source.additionType}_point"), TooltipHelper.color)),
        TooltipType.Blessings => GetBlessings(),
        _ => [],
    };

    /// <summary>
    /// Gives no lines unless a derived provider overrides it.
    /// </summary>
    public virtual List<string> GetChimeraTooltips(ChimeraInfo chimera) => [];

    /// <summary>A line for each blessing that the player has.</summary>
    public static List<string> GetBlessings()
    {
        var owned = Locators.DataSystem.Get<UserBlessingData>();
        var format = I2L.tooltip_blessing_format;
        var lines = new List<string>();
        foreach (var blessing in Locators.DataSystem.Get<BlessingInfos>())
        {
            // A blessing without an entry, or with a stack below 1, gets no line.
            if (owned.Get(blessing.blessingId) is { stack: >= 1 } own)
            {
                // The description goes in last, so braces inside it are not taken for
                // placeholders. The text of the owned stack wins over the general one unless it is
                // empty. A format of "{name} x{stack}: {desc}" with name A, stack 3 and text B
                // gives "A x3: B".
                lines.Add(format
                    .Replace("{id}", blessing.blessingId)
                    .Replace("{name}", blessing.LName())
                    .Replace("{stack}", own.stack.ToString(CultureInfo.InvariantCulture))
                    .Replace("{desc}", own.LDesc() is { Length: > 0 } ofStack ? ofStack : blessing.LDesc()));
            }
        }
        return lines;
    }

    protected override void Created() => Default = this;

    /// <summary>
    /// Empty text must become an empty list, not one empty line, or the view's fallback to
    /// staticText would not apply.
    /// </summary>
    private static List<string> Lines(string text) => text.IsOk() ? [text] : [];

    /// <summary>
    /// The null check is needed here because CardsFromITooltip reads the row at once.
    /// </summary>
    private static List<CardInfo> CardsOf(TooltipRefInfo row) => row == null ? [] : TooltipHelper.CardsFromITooltip(row);

    /// <summary>Name and description, then what they refer to.</summary>
    private static List<string> Describe(TooltipRefInfo row, string icon = "") =>
        row == null ? [] : [icon + TooltipHelper.NameLine(row), .. Details(row)];

    /// <summary>
    /// A null row is allowed: the helper returns early and the list stays empty.
    /// </summary>
    private static List<string> Details(TooltipRefInfo row)
    {
        var lines = new List<string>();
        TooltipHelper.AppendTooltipsFromITooltip(row, lines);
        return lines;
    }

    private static ItemInfo ItemOf(string id) => Locators.DataSystem.Get<ItemInfos>().Get(id);

    /// <summary>
    /// Returns the item only if the charm table has its id. Otherwise null, which leads to neither
    /// lines nor cards.
    /// </summary>
    private static ItemInfo CharmOf(IItemView view) => view?.Item is { } item && Locators.DataSystem.Get<CharmInfos>().Has(item.id) ? item : null;

    private static StatusInfo StatusOf(string id) => Locators.DataSystem.Get<StatusInfos>().Get(id);

    private static string PityText(string rarityName)
    {
        // Only the part after the slash is lowered: a rarity named Abc leads to the key
        // Tooltip/tooltip_abc_moment. The parse is case-sensitive and fails on null; then, or when
        // the key has no text, the general pity text is used.
        var ofRarity = Enum.TryParse<Rarity>(rarityName, out var rarity) ? I2L.SafeGet("Tooltip/" + $"tooltip_{rarity}_moment".ToLowerInvariant()) : null;
        return ofRarity.IsOk()
            ? ofRarity
            : I2L.tooltip_crafting_pity;
    }
}
