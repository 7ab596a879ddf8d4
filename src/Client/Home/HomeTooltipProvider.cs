/*
 * Turns the thing that a tooltip stands on into lines of text. A request goes to the base provider
 * first; only when that has nothing are texts built here, from the state of a creature or the
 * season for some types and from a table of localization keys for others. Both sources fill one
 * list, from which empty texts are dropped, so an empty list means that there is nothing to show.
 * When address book data arrives, the tooltip on display is renewed.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Text;
using Engine;

namespace Mobu;

/// <summary>Knows the tooltips of home: its buttons, warnings and creatures.</summary>
public class HomeTooltipProvider : TooltipProvider
{
    /// <summary>
    /// The values go to I2L.SafeGet as they stand, so the "Tooltip/" in front of some belongs to
    /// the key. MenuViewMobuDetail also has a case in RequestTooltipFunction, so its fixed text
    /// follows what is said of the creature.
    /// </summary>
    private static readonly Dictionary<TooltipType, string> _terms = new()
    {
        [TooltipType.MenuMobus] = "tooltip_menu_mobu",
        [TooltipType.MenuTeams] = "tooltip_menu_team",
        [TooltipType.MenuCards] = "tooltip_menu_collection",
        [TooltipType.MenuRunes] = "tooltip_menu_rune",
        [TooltipType.MenuCharms] = "tooltip_menu_enhance_card",
        [TooltipType.MenuFriends] = "tooltip_menu_friend",
        [TooltipType.MenuStartMobus] = "tooltip_menu_start_mobus",
        [TooltipType.MenuLeaderboard] = "tooltip_menu_leader_board",
        [TooltipType.MenuHistory] = "tooltip_menu_history",
        [TooltipType.MenuSettings] = "tooltip_menu_settings",
        [TooltipType.MenuInventory] = "tooltip_menu_inventory",
        [TooltipType.MenuPvE] = "tooltip_menu_pve",
        [TooltipType.MenuPvP] = "tooltip_menu_pvp",
        [TooltipType.MenuMailBox] = "tooltip_menu_mail_box",
        [TooltipType.MenuEvent] = "tooltip_menu_event",
        [TooltipType.MenuAchievement] = "tooltip_menu_achievement",
        [TooltipType.MenuQuest] = "tooltip_menu_quest",
        [TooltipType.MenuChat] = "tooltip_menu_chat",
        [TooltipType.MenuCraft] = "tooltip_menu_crafting",
        [TooltipType.MenuViewMobuDetail] = "tooltip_menu_view_mobu_detail",
        [TooltipType.WarningEndSeason] = "Tooltip/tooltip_end_season_warning",
        [TooltipType.MenuNews] = "Tooltip/tooltip_menu_news",
        [TooltipType.ItemUncraftable] = "Tooltip/tooltip_item_uncraftable",
        [TooltipType.ItemKavri] = "Tooltip/tooltip_item_kavri",
        [TooltipType.BanMobu] = "Tooltip/tooltip_banned_mobu",
        [TooltipType.BanAccount] = "Tooltip/tooltip_banned_account",
        [TooltipType.ExpiredRuneCharm] = "Tooltip/tooltip_expired_rune_charm",
        [TooltipType.ExpiredItemCollection] = "Tooltip/tooltip_expired_rune_charm_collection",
        [TooltipType.ReplayStory] = "tooltip_story_list",
        [TooltipType.ItemUnDisenchantable] = "Tooltip/tooltip_item_undisenchantable",
        [TooltipType.FriendLiveView] = "tooltip_friend_live_view",
        [TooltipType.FriendChat] = "tooltip_friend_chat",
        [TooltipType.FriendChallenge] = "tooltip_friend_challenge",
        [TooltipType.UpgradeRewardInfo] = "upgrade_starter_reward_description",
    };

    public override List<string> RequestTooltipFunction(TooltipSource source)
    {
        // Null and an empty list both fall through to the texts below, since the pattern asks for
        // a Count above 0.
        if (base.RequestTooltipFunction(source) is { Count: > 0 } known)
        {
            return known;
        }
        // Each case yields a fresh list, because the steps below add to it and remove from it. A
        // LocalizedText without a translation shows its staticText as it is.
        List<string> texts = source.type switch
        {
            TooltipType.MenuViewMobuDetail or TooltipType.DelegationMobu => [GetMobuTooltip(source)],
            TooltipType.JugglingDelegationText => GetJugglingDelegated(),
            TooltipType.LocalizedText => [I2L.SafeGet(source.staticText ?? "") is { Length: > 0 } text ? text : source.staticText],
            _ => [],
        };
        if (_terms.TryGetValue(source.type, out var term))
        {
            texts.Add(I2L.SafeGet(term));
        }
        // GetMobuTooltip gives null without a creature and an empty string for one with nothing
        // special; both are dropped here, so that no blank line is shown.
        texts.RemoveAll(string.IsNullOrEmpty);
        return texts;
    }

    /// <summary>
    /// Name and description hang on the Id alone: 7 asks for "Chimera/chimera.name.7" and
    /// "Chimera/chimera.desc.7".
    /// </summary>
    public override List<string> GetChimeraTooltips(ChimeraInfo chimera) =>
        [TooltipHelper.format(I2L.SafeGet("Chimera/chimera.name." + chimera.Id), I2L.SafeGet("Chimera/chimera.desc." + chimera.Id), TooltipHelper.color)];

    /// <summary>What is special about the creature that the source stands on; null for none.</summary>
    public static string GetMobuTooltip(TooltipSource source)
    {
        // A MobuView above the source goes first; else the id of a TooltipMobuView is looked up in
        // the loaded creatures. When neither leads to a creature the answer is null.
        if ((source.GetAbove<MobuView>()?.Mobu ?? GameServerAPI.MobusData?.Find(source.GetAbove<TooltipMobuView>()?.MobuId)) is not { } mobu)
        {
            return null;
        }
        // Both remarks can hold for one creature, the delegation first. Each brings its own line
        // break at the end.
        var lines = new StringBuilder();
        if (mobu.HasDelegation())
        {
            lines.Append(DelegationUtils.GetDelegationTooltip(mobu)).Append('\n');
        }
        if (mobu.IsExceedMaxMorph())
        {
            lines.Append(I2L.SafeGet("tooltip_devolve_mobu_warning").Replace("{num}", mobu.GetMaxMorphedPart().ToString(CultureInfo.InvariantCulture))).Append('\n');
        }
        return lines.ToString();
    }

    /// <summary>How long the creatures that are lent this season stay away.</summary>
    public static List<string> GetJugglingDelegated() => SeasonService.instance.GetCurrentSeason() is { } season
        ? [I2L.SafeGet("text_delegation_juggling").Replace("{time}", ExtensionUtils.GetTimeLeft(season.endDate))]
        : [];

    /// <summary>
    /// The data may come while no tooltip view or no current source exists; the null checks then
    /// make the handler do nothing.
    /// </summary>
    protected override void Created()
    {
        base.Created();
        // The name of the player who has a lent creature may come later.
        GameServerAPI.On<AddressBookData>(this, (_, _) => TooltipView.instance?.CurrentSource.OrNull()?.Renew());
    }
}
