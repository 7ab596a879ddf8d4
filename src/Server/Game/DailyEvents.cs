/*
 * Offers rewards for each day of an event's run and remembers which were claimed. Age counts the
 * days since the event began for this player; from it Running tells which events are on, and Days
 * works out the dates of the present run. Only the ids of claimed days are stored, in ClaimedDays,
 * and Status sets them and today's date against each day. Both claim routes end in Claim and
 * differ in how they find the day, the status it must have and the price.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Mobu.Server;

/// <summary>Rewards for coming each day. A run begins on the player's first day, and anew whenever one is over.</summary>
internal static class DailyEvents
{
    /// <summary>
    /// Reply sends these as numbers, 0 to 3 in this order, so moving or inserting one changes what
    /// the client reads.
    /// </summary>
    private enum DayStatus { Claimed, Claimable, UnClaimable, Missed }

    private sealed record Day(string ID, DateTimeOffset Date, IReadOnlyList<Item> Items);
    private sealed record DayChoice(string? ID);
    private sealed record Redemption(string? EventID, long Date);

    public static void Map(Routes game)
    {
        game.Get("/events", call => call.Page(Running(call).Select(row =>
        {
            var days = Days(call, row);
            // eventTo is the last second of the run's last day, hence one day more less one
            // second.
            return new
            {
                eventID = row.ID,
                eventFrom = days[0].Date.ToUnixTimeSeconds(),
                eventTo = days[^1].Date.AddDays(1).ToUnixTimeSeconds() - 1,
                row.EventImage,
                requiredItem = "",
                items = days.Select(day => new { day.ID, date = day.Date.ToUnixTimeSeconds(), day.Items, redemptionItems = row.Redemption }),
            };
        })));
        game.Get("/users/me/events/{id}", call => Reply(call, Find(call, call.Route("id"))));
        game.Post("/users/me/events/{id}/rewards", call =>
        {
            var row = Find(call, call.Route("id"));
            string? id = call.Body<DayChoice>().ID;
            // An id that is absent or not in the present run finds no day, and Claim refuses the
            // null.
            return Claim(call, row, Days(call, row).Find(day => day.ID == id), DayStatus.Claimable, []);
        });
        game.Post("/rpc/events/reclaim", call =>
        {
            var choice = call.Body<Redemption>();
            var row = Find(call, choice.EventID);
            return Claim(call, row, Days(call, row).Find(day => day.Date.ToUnixTimeSeconds() == choice.Date), DayStatus.Missed, row.Redemption);
        });
    }

    /// <summary>
    /// A negative age means that the event hasn't begun for this player. One that IsSingle ends
    /// after its days, so with 7 of them it runs for ages 0 to 6; the others start over.
    /// </summary>
    private static IEnumerable<DailyEventRow> Running(Call call) => call.Content.DailyEvents.Where(row => Age(call, row) is var age && age >= 0 && (!row.IsSingle || age < row.Days.Count));

    private static DailyEventRow Find(Call call, string? id) => Running(call).FirstOrDefault(row => row.ID == id) ?? throw ApiError.Missing("event");

    /// <returns>Days since it began for the player.</returns>
    private static int Age(Call call, DailyEventRow row) =>
        (Period.Day.Start(call.Now) - Period.Day.Start(DateTimeOffset.FromUnixTimeSeconds(call.Me.CreatedAt))).Days + 1 - row.FirstDay;

    private static List<Day> Days(Call call, DailyEventRow row)
    {
        // The remainder is how far the run has come: at age 9 with 7 days it is 2, so the run
        // began two days ago. This needs at least one day in the row and an age that isn't
        // negative, which Running sees to for every caller.
        var first = Period.Day.Start(call.Now).AddDays(-(Age(call, row) % row.Days.Count));
        return [.. row.Days.Select((items, index) => new Day(Periods.Name(first.AddDays(index)), first.AddDays(index), items))];
    }

    private static DayStatus Status(Call call, DailyEventRow row, Day day)
    {
        // Asked first, since a claimed day would otherwise still count as claimable or missed by
        // its date.
        if (call.Me.ClaimedDays.GetValueOrDefault(row.ID)?.Contains(day.ID) == true)
        {
            return DayStatus.Claimed;
        }
        var today = Period.Day.Start(call.Now);
        return day.Date == today ? DayStatus.Claimable : day.Date > today ? DayStatus.UnClaimable : DayStatus.Missed;
    }

    private static object Claim(Call call, DailyEventRow row, Day? day, DayStatus needed, List<Item> price)
    {
        // The status is worked out anew here, before anything is paid, so a day claimed already is
        // refused on either route.
        if (day == null || Status(call, row, day) != needed)
        {
            throw ApiError.NotNow("ERR_DAY_NOT_OPEN", "This day can't be claimed.");
        }
        // The price is empty for today's reward. It is taken before the day's items are added, so
        // these aren't there yet to pay with.
        call.Items.Pay(price);
        call.Items.Add(day.Items);
        if (!call.Me.ClaimedDays.TryGetValue(row.ID, out var claimed))
        {
            call.Me.ClaimedDays[row.ID] = claimed = [];
        }
        claimed.Add(day.ID);
        return Reply(call, row);
    }

    private static object Reply(Call call, DailyEventRow row)
    {
        // By number, since the client reads this record without names.
        var items = Days(call, row).Select(day => new { day.ID, date = day.Date.ToUnixTimeSeconds(), status = (int)Status(call, row, day) });
        return new { _items = items, userItems = call.Items.Totals };
    }
}
