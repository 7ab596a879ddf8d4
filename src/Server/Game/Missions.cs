/*
 * Keeps a MissionBook of counts, claims and points for each mission and starts a fresh one when
 * its day or week turns over. Count raises the quests that match a deed; claiming finished quests
 * adds their points to the book, and those points open the milestones. The other methods get the
 * book through Book, which is what notices a new period, so reading Me.Missions directly could
 * show old progress.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Server;

/// <summary>Quests that begin anew each day or week. Their claimed points open the milestones.</summary>
internal static class Missions
{
    private sealed record QuestChoice(string? QuestID);
    private sealed record MilestoneChoice(int? Milestone);

    public static void Map(Routes game)
    {
        game.Get("/users/me/missions", call =>
        {
            // Opening the list is what counts as logging in here, and it comes first so that the
            // reply already shows it.
            Count(call, Deed.LogIn);
            return new Whole<object>(call.Content.Missions.Select(row => Reply(call, row)));
        });
        game.Post("/rpc/users/me/missions/{id}/claim-quest-reward", call =>
        {
            var row = Asked(call);
            var book = Book(call, row);
            // Without an ID, all finished quests are claimed at once.
            string? chosen = call.BodyOrNone<QuestChoice>()?.QuestID;
            var done = Quests(row)
                .Where(quest => (chosen == null || quest.ID == chosen) && !book.ClaimedQuests.Contains(quest.ID) && book.Counts.GetValueOrDefault(quest.ID) >= quest.Row.Times)
                .ToList();
            if (done.Count == 0)
            {
                throw ApiError.NothingToClaim;
            }
            foreach (var (id, quest) in done)
            {
                book.ClaimedQuests.Add(id);
                // Points come from claiming, not from finishing: a finished quest that wasn't
                // claimed doesn't help towards a milestone.
                book.Point += quest.Point;
                call.Items.Give(quest.Reward);
            }
            return new { mission = Reply(call, row), userItems = call.Items.Quantities };
        });
        game.Post("/rpc/users/me/missions/{id}/claim-milestone-reward", call =>
        {
            var row = Asked(call);
            var book = Book(call, row);
            int? chosen = call.BodyOrNone<MilestoneChoice>()?.Milestone;
            // Points are compared, not spent: with 50 points, milestones at 20 and 40 are both
            // open and one at 60 isn't.
            var reached = row.Milestones
                .Where(milestone => (chosen == null || milestone.Point == chosen) && milestone.Point <= book.Point && !book.ClaimedMilestones.Contains(milestone.Point))
                .ToList();
            if (reached.Count == 0)
            {
                throw ApiError.NothingToClaim;
            }
            foreach (var milestone in reached)
            {
                // The claim is stored by point value, so a milestone whose Point is changed counts
                // as unclaimed.
                book.ClaimedMilestones.Add(milestone.Point);
                call.Items.Give(milestone.Reward);
            }
            return new { mission = Reply(call, row), userItems = call.Items.Quantities };
        });
    }

    /// <summary>Counts something that the player did, and tells the client of the quests that went on.</summary>
    public static void Count(Call call, Deed deed, int times = 1)
    {
        Dictionary<string, int> progress = [];
        foreach (var row in call.Content.Missions)
        {
            var book = Book(call, row);
            // Logging in counts once a day, however often the client asks.
            if (deed == Deed.LogIn && !book.LoginDays.Add(Period.Day.Start(call.Now).ToUnixTimeSeconds()))
            {
                continue;
            }
            // Finished quests are passed over, so the message below lists just those that moved.
            foreach (var (id, quest) in Quests(row).Where(quest => quest.Row.Deed == deed && book.Counts.GetValueOrDefault(quest.ID) < quest.Row.Times))
            {
                // The count stops at the goal: 4 out of 5 with times 3 becomes 5, not 7.
                book.Counts[id] = progress[id] = Math.Min(book.Counts.GetValueOrDefault(id) + times, quest.Times);
            }
        }
        // A login changes counts without sending a message.
        if (progress.Count > 0 && deed != Deed.LogIn)
        {
            call.Server.Push.Send(call.Me.ID, "mission_update", new { context = "completed_quest", payload = new { questProgress = progress } });
        }
    }

    /// <summary>
    /// IDs come from the position, counted from 1: the second quest of a mission "daily" is
    /// "daily_2". Reordering quests or inserting one in between would attach stored counts and
    /// claims to the wrong quests.
    /// </summary>
    private static IEnumerable<(string ID, QuestRow Row)> Quests(MissionRow row) => row.Quests.Select((quest, index) => ($"{row.ID}_{index + 1}", quest));

    private static MissionRow Asked(Call call) => call.Content.Missions.Find(row => row.ID == call.Route("id")) ?? throw ApiError.Missing("mission");

    /// <returns>The player's progress in the present day or week.</returns>
    private static MissionBook Book(Call call, MissionRow row)
    {
        long start = row.Every.Start(call.Now).ToUnixTimeSeconds();
        // A book from another period is replaced whole, so points and finished quests that weren't
        // claimed in time are lost.
        if (!call.Me.Missions.TryGetValue(row.ID, out var book) || book.StartTime != start)
        {
            call.Me.Missions[row.ID] = book = new() { StartTime = start };
        }
        return book;
    }

    /// <summary>
    /// Called after a claim, it shows the new points and flags, since it reads the same book that
    /// the claim changed.
    /// </summary>
    private static object Reply(Call call, MissionRow row)
    {
        var book = Book(call, row);
        long end = row.Every.End(call.Now).ToUnixTimeSeconds();
        return new
        {
            row.ID,
            row.Name,
            row.Description,
            book.Point,
            displayOrder = call.Content.Missions.IndexOf(row),
            book.StartTime,
            endTime = end,
            quests = Quests(row).Select((quest, index) => new
            {
                questID = quest.ID,
                maxCompletion = quest.Row.Times,
                count = book.Counts.GetValueOrDefault(quest.ID),
                quest.Row.Point,
                quest.Row.Reward,
                isClaimed = book.ClaimedQuests.Contains(quest.ID),
                displayOrder = index,
                isBonusQuest = quest.Row.IsBonus,
                endTime = end,
                quest.Row.Action,
            }),
            milestones = row.Milestones.Select((milestone, index) => new
            {
                index,
                milestone.Point,
                milestone.Reward,
                milestone.BoxImage,
                isClaimed = book.ClaimedMilestones.Contains(milestone.Point),
            }),
        };
    }
}
