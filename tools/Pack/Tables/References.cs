/*
 * Tells which table a column's ids belong to, so that TablePass can check them. TableOf goes by
 * the column's name alone, save for the "id" of a table whose rows stand for items, and gives null
 * for a column that needs no check. TablePass splits the cell into ids, drops those that IsNone
 * knows, and looks up the rest once all tables are read.
 */
using System.Collections.Generic;

namespace Mobu.Pack;

/// <summary>The columns whose cells name rows of other tables.</summary>
public static class References
{
    /// <summary>
    /// Keys are column names as the sheets write them, in snake case, and hold for every sheet: a
    /// new key makes that column checked wherever it appears. Values have to equal Table.Name, by
    /// which the ids are looked up later; a table that was never read makes each id that points to
    /// it a fault. A cell "a|b" under "members" thus asks for the rows "a" and "b" of ChimeraInfos.
    /// </summary>
    private static readonly Dictionary<string, string> tables = new()
    {
        ["item_id"] = nameof(ItemInfos),
        ["from_id"] = nameof(ItemInfos),
        ["material_id"] = nameof(ItemInfos),
        ["currency"] = nameof(ItemInfos),
        ["reroll_item_id"] = nameof(ItemInfos),
        ["morph_tickets"] = nameof(ItemInfos),
        ["allowed_utility_items"] = nameof(ItemInfos),
        ["rune_upgraded_id"] = nameof(RuneInfos),
        ["upgrade_ref_id"] = nameof(UpgradeRuneInfos),
        ["pack_id"] = nameof(ItemPackInfos),
        ["to_pack_id"] = nameof(ItemPackInfos),
        ["reward"] = nameof(ItemPackInfos),
        ["free_reward"] = nameof(ItemPackInfos),
        ["result"] = nameof(ItemPackInfos),
        ["material_required"] = nameof(ItemPackInfos),
        ["material_pack_required"] = nameof(ItemPackInfos),
        ["milestone_1_reward"] = nameof(ItemPackInfos),
        ["milestone_2_reward"] = nameof(ItemPackInfos),
        ["milestone_3_reward"] = nameof(ItemPackInfos),
        ["milestone_4_reward"] = nameof(ItemPackInfos),
        ["win_reward_pack"] = nameof(ItemPackInfos),
        ["tie_reward_pack"] = nameof(ItemPackInfos),
        ["lose_reward_pack"] = nameof(ItemPackInfos),
        ["reward_pack"] = nameof(ItemPackInfos),
        ["base_reward_pack"] = nameof(ItemPackInfos),
        ["reclaim_reward_pack"] = nameof(ItemPackInfos),
        ["reclaim_fee"] = nameof(ItemPackInfos),
        ["required_item_pack"] = nameof(ItemPackInfos),
        ["assurance_item_pack"] = nameof(ItemPackInfos),
        ["revert_fee_item_pack"] = nameof(ItemPackInfos),
        ["season_id"] = nameof(SeasonInfos),
        ["mobu_id"] = nameof(StarterMobuInfos),
        ["eyes_id"] = nameof(CardInfos),
        ["ears_id"] = nameof(CardInfos),
        ["mouth_id"] = nameof(CardInfos),
        ["horn_id"] = nameof(CardInfos),
        ["back_id"] = nameof(CardInfos),
        ["tail_id"] = nameof(CardInfos),
        ["members"] = nameof(ChimeraInfos),
        ["intent"] = nameof(IntentInfos),
        ["ref_other_cards"] = nameof(CardInfos),
        ["ref_tool_cards"] = nameof(ToolCardInfos),
        ["ref_tooltips"] = nameof(TooltipInfos),
        ["ref_statuses"] = nameof(StatusInfos),
    };

    // Rows that stand for an item and have its id.
    private static readonly HashSet<string> tablesOfItems = [nameof(PotionInfos)];

    /// <summary>Null when the column names nothing.</summary>
    public static string? TableOf(string table, string column) =>
        column == "id" && tablesOfItems.Contains(table) ? nameof(ItemInfos) : tables.GetValueOrDefault(column);

    /// <summary>A number below 0 stands for no season.</summary>
    public static bool IsNone(string id) => id == "-1";
}
