/*
 * Serves an event's daily check-ins: a list of days, today's claim, and making up for one missed
 * day or all of them. Each claim goes through Claim, which checks event and creature, takes a fee
 * for a late day that isn't paid yet, gives the pack and records the day in the player's CheckIns
 * under the event's id. Days are midnights in UTC; Done compares their Seconds with the stored
 * ones, so a day must carry no time of its own. Today, moved by the event's ResetTime, decides
 * which days are late.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Mobu.Server;

/// <summary>Each day of an event the player checks one creature in. A missed day can be made up for.</summary>
internal static class CheckIns
{
    private const int shownDays = 14;

    /// <summary>
    /// EventID is read only by the two reclaim routes, since the PUT route takes the event from its
    /// address; ReclaimDate only by the one for a single day.
    /// </summary>
    private sealed record Choice(long MobuID, MobuType MobuType, string? Collection, int EventID, string? ReclaimDate);

    public static void Map(Routes game)
    {
        game.Get("/users/me/mobu-checkins/{event}", call =>
        {
            var row = Find(call, (int)call.Number("event", "event"));
            return new Whole<object>(Days(call, row).Select(day => Reply(call, row, day)));
        });
        game.Put("/users/me/mobu-checkins/{event}", call =>
        {
            var row = Find(call, (int)call.Number("event", "event"));
            return Claim(call, row, call.Body<Choice>(), Today(call, row));
        });
        game.Post("/rpc/users/me/reclaim-mobu-checkin", call =>
        {
            var choice = call.Body<Choice>();
            var row = Find(call, choice.EventID);
            // Both styles together keep the date at midnight UTC. A conversion to local time could
            // move it, and Contains would then not find it among the missed days. A date that is
            // absent or malformed ends in the same refusal.
            if (!DateTime.TryParseExact(choice.ReclaimDate, "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var date)
                || !Missed(call, row).Contains(date))
            {
                throw ApiError.NotNow("ERR_DAY_NOT_MISSED", "This day can't be made up for.");
            }
            return Claim(call, row, choice, date);
        });
        game.Post("/rpc/users/me/reclaim-all-mobu-checkins", call =>
        {
            var choice = call.Body<Choice>();
            var row = Find(call, choice.EventID);
            // Checked before the payment; Claim checks again, but only after it, and not at all
            // when no day is missed.
            CheckOpen(call, row, choice);
            // Made a list before anything is claimed, since Missed is lazy and asks Done: the fee
            // is thus for just the days claimed below.
            var missed = Missed(call, row).ToList();
            var reward = Reward(call, choice);
            call.Items.Pay(call.Items.Price(reward?.ReclaimFee, missed.Count));
            // ToList runs the claims now, oldest day first, so each reply's streak already counts
            // the days made up before it. isPaid keeps Claim from charging the fee again.
            return new Whole<object>(missed.Select(day => Claim(call, row, choice, day, isPaid: true)).ToList());
        });
    }

    private static CheckInEventRow Find(Call call, int id) =>
        call.Tables.CheckInEvents.FirstOrDefault(row => row.EventID == id) ?? throw ApiError.Missing("event");

    /// <summary>The event's own day, which may begin later than midnight.</summary>
    private static DateTime Today(Call call, CheckInEventRow row) => call.Now.UtcDateTime.AddSeconds(-row.ResetTime).Date;

    private static IEnumerable<DateTime> Days(Call call, CheckInEventRow row)
    {
        var today = Today(call, row);
        // Nobody has missed a day before his first.
        var first = new[] { row.StartTime, call.Me.CreatedAt - row.ResetTime }.Max(time => DateTimeOffset.FromUnixTimeSeconds(time).UtcDateTime.Date);
        // The window begins no earlier than six days before today: with today the 20th it runs
        // from the 14th to the 27th, while a first day on the 18th stays and gives the 18th to the
        // 31st. Missed reads the same window, so older days can't be made up for.
        if (first < today.AddDays(1 - shownDays / 2))
        {
            first = today.AddDays(1 - shownDays / 2);
        }
        // A day counts while its midnight isn't past EndTime, so near the end of an event fewer
        // than 14 are left, or none.
        return Enumerable.Range(0, shownDays).Select(day => first.AddDays(day)).Where(day => Seconds(day) <= row.EndTime);
    }

    private static IEnumerable<DateTime> Missed(Call call, CheckInEventRow row) =>
        Days(call, row).Where(day => day < Today(call, row) && Done(call, row, day) == null);

    private static CheckIn? Done(Call call, CheckInEventRow row, DateTime day) =>
        call.Me.CheckIns.GetValueOrDefault(row.EventID)?.Find(done => done.Day == Seconds(day));

    /// <summary>
    /// Goes from the collection's name to its number, then to the first reward row with that
    /// number. Without such a row the result is null, and callers hand on a null fee and pack.
    /// </summary>
    private static CheckInRewardRow? Reward(Call call, Choice choice)
    {
        int? collection = call.Tables.CheckInCollections.FirstOrDefault(row => row.MobuCollection == choice.Collection)?.CollectionID;
        return call.Tables.CheckInRewards.FirstOrDefault(row => row.CollectionID == collection);
    }

    private static void CheckOpen(Call call, CheckInEventRow row, Choice choice)
    {
        var creature = Creatures.Find(call.Me, choice.MobuType, choice.MobuID) ?? throw ApiError.Missing("creature");
        // A starter may always choose "Starter" and any other creature "Normal"; every other
        // collection must be among the creature's tags.
        if (choice.Collection != (creature.MobuType == MobuType.starter ? "Starter" : "Normal") && !CreatureTags.Of(creature).Contains(choice.Collection ?? ""))
        {
            throw ApiError.Unfit("ERR_OTHER_COLLECTION", "This creature belongs to another collection.");
        }
        if (call.Seconds < row.StartTime || call.Seconds > row.EndTime)
        {
            throw ApiError.NotNow("ERR_EVENT_NOT_RUNNING", "This event isn't running.");
        }
    }

    private static object Claim(Call call, CheckInEventRow row, Choice choice, DateTime day, bool isPaid = false)
    {
        CheckOpen(call, row, choice);
        if (Done(call, row, day) != null)
        {
            throw ApiError.NotNow("ERR_CHECKED_IN_ALREADY", "You have checked in already.");
        }

        bool isLate = day < Today(call, row);
        var reward = Reward(call, choice);
        if (isLate && !isPaid)
        {
            call.Items.Pay(call.Items.Price(reward?.ReclaimFee));
        }
        var gained = call.Items.Give(isLate ? reward?.ReclaimRewardPack : reward?.BaseRewardPack);
        if (!call.Me.CheckIns.TryGetValue(row.EventID, out var done))
        {
            call.Me.CheckIns[row.EventID] = done = [];
        }
        // Recorded before the reply is built, since Reply looks the day up again for its claim
        // time and streak.
        done.Add(new(Seconds(day), call.Seconds, choice.Collection ?? ""));
        return Reply(call, row, day, choice, gained);
    }

    private static object Reply(Call call, CheckInEventRow row, DateTime day, Choice? choice = null, List<Item>? gained = null)
    {
        var done = Done(call, row, day);
        return new
        {
            choice?.MobuID,
            choice?.MobuType,
            collection = done?.Collection ?? "",
            claimedAt = done?.ClaimedAt ?? 0,
            isClaimed = done != null,
            streak = Streak(call, row, day),
            dateTimestamp = Seconds(day),
            items = gained?.Select(item => new ItemQuantity(item.ItemID, item.Quantity)),
        };
    }

    /// <summary>
    /// Counts back from the day itself until one isn't claimed. With the 14th, 15th and 17th
    /// claimed, the 17th gives 1 and the 16th 0; once the 16th is made up for, the 17th gives 4.
    /// </summary>
    private static int Streak(Call call, CheckInEventRow row, DateTime day)
    {
        int days = 0;
        while (Done(call, row, day.AddDays(-days)) != null)
        {
            days++;
        }
        return days;
    }

    private static long Seconds(DateTime day) => new DateTimeOffset(day, TimeSpan.Zero).ToUnixTimeSeconds();
}
