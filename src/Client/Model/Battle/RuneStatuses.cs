/*
 * Turns the runes a fighter wears into statuses. GetRuneStatuses takes them in order, looks up the
 * game data of each, lets ShowAs write a row for it into the shared status table, and creates an
 * endless status with one stack whose code leads to that row. The fighter must be linked to its
 * battle before, because teammates and the fighter's index come from there.
 */
using System.Collections.Generic;
using System.Linq;
using Mobu;

namespace Tovren.State;

public sealed partial class FighterState
{
    private const int StatusIdsPerFighter = 100;
    private const int FirstRuneStatusId = 1000;

    /// <summary>
    /// A status for each rune that the fighter wears, to be shown with the others. A solo rune works only once in a team;
    /// where a teammate's comes first, neither it nor the runes behind it are listed.
    /// </summary>
    public List<StatusState> GetRuneStatuses()
    {
        var statuses = new List<StatusState>();
        for (int i = 0; i < Info.Runes.Count; i++)
        {
            var row = RowOf(Info.Runes[i]);
            var item = row?.Item();
            if (item == null)
            {
                // A rune without a row or an item is passed over, but its number i stays used, so
                // the ids of later runes do not shift.
                continue;
            }
            var battle = HttpConstants.Current.battle;
            if (!battle.showAllSoloRunes && item.refStatuses.Contains(battle.solo) && IsTakenByTeammate(Info.Runes[i], row))
            {
                break;
            }

            string code = row.itemId.ToTitleCase().Replace("_", "");
            ShowAs(code, item);
            // Rune 1 of fighter 2 gets 1 + 100 * 2 + 1000 = 1201; ids stay distinct between
            // fighters as long as each wears at most 100 runes.
            uint id = (uint)(i + StatusIdsPerFighter * FighterIndex + FirstRuneStatusId);
            statuses.Add(StatusState.Create(
                stacks: 1, deactivated: 0, Duration.NewInfinity(), [(uint)FighterIndex], StatusInfo.Create(id, invisible: false, code)));
        }
        return statuses;
    }

    private bool IsTakenByTeammate(RuneInfo rune, Mobu.RuneInfo row)
    {
        foreach (var teammate in battleState.Fighters.Where(other => other != this && other.PlayerIndex == PlayerIndex))
        {
            var same = teammate.Info.Runes.FirstOrDefault(other => other.runeCode == rune.runeCode);
            if (same == null || RowOf(same) is not { } otherRow)
            {
                continue;
            }
            // The lower tier comes first, and at equal tiers the lower Position: with tiers 1 and
            // 2, the fighter with 1 keeps the rune wherever it stands.
            if (row.tier < otherRow.tier || row.tier == otherRow.tier && teammate.Position < Position)
            {
                return true;
            }
        }
        return false;
    }

    /// <summary>Gives the status the name, picture and tooltip of the rune.</summary>
    private static void ShowAs(string code, ItemInfo item)
    {
        var rows = Locators.DataSystem.Get<StatusInfos>();
        // A row that exists already is changed in place, so all statuses with this code show the
        // new texts.
        var row = rows.Get(code) ?? new();
        row.id = code;
        row.liName = item.liName;
        row.liDesc = item.liDesc;
        row.image = item.image;
        row.refOtherCards = item.refOtherCards;
        row.refToolCards = item.refToolCards;
        row.refStatuses = item.refStatuses;
        row.refTooltips = item.refTooltips;
        row.showTurn = true;
        row.showStack = true;
        rows.Upsert(row);
    }

    private static Mobu.RuneInfo RowOf(RuneInfo rune) => Locators.DataSystem.Get<RuneInfos>().Get(rune.ItemId);
}
